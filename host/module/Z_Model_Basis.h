// What screens show and are told of: models belong to their use case, outlive every screen and need no display.
//
//     model.SetChanged(u"M8"_s);   // the profile list reloads
#pragma once

#include "host/base/IObject.h"
#include "host/base/Z_LStringW.h"

#include <vector>

class IMvcMsg {
public:
    // Without a name: a screen has just been opened.
    IMvcMsg() = default;
    IMvcMsg(QString name) : name_{std::move(name)} {}
    bool Find(const QString &name) const { return name_ == name; }

private:
    QString name_;
};

class Z_Observer {
public:
    virtual ~Z_Observer() = default;
    virtual void Update(const IMvcMsg &message) = 0;
};

class Z_Observable : public IObject {
public:
    Z_Observable() = default;
    Z_Observable(const Z_Observable &) = delete;

    void AddObserver(Z_Observer *observer) { observers_.push_back(observer); }
    void RemoveObserver(Z_Observer *observer) { std::erase(observers_, observer); }

    // Every observer has been told when it returns. They may open and close screens meanwhile.
    void SetChanged(const IMvcMsg &message);

private:
    std::vector<Z_Observer *> observers_;
};

using Z_Model_Basis = Z_Observable;
