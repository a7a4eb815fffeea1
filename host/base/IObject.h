// Root of everything that is found, listed or reported by the name of its class.
#pragma once

#include <QString>

#include <typeinfo>

class IObject {
public:
    virtual ~IObject() = default;

    QString ClassName() const { return ClassNameOf(typeid(*this)); }

    // The bare name of a type: no namespace, no template arguments.
    static QString ClassNameOf(const std::type_info &type);
};

template <class T> const QString &ClassNameOf() {
    static const QString name = IObject::ClassNameOf(typeid(T));
    return name;
}
