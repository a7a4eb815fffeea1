// A kind of formula: a subclass that names the variables that it may use. Formulas are checked and kept as they were
// typed; whoever evaluates them stands outside.
#pragma once

#include "host/base/IObject.h"
#include "host/base/Z_Validator.h"

#include <memory>

class Z_Formel : public IObject {
public:
    const QStringList &GetVarNames() const { return variables_; }
    std::unique_ptr<IValidator> CreateValidator() const;

protected:
    explicit Z_Formel(QStringList variables) : variables_{std::move(variables)} {}

private:
    QStringList variables_;
};

// Accepts numbers, the variables, + - * /, brackets and functions, without regard to case; also the empty text.
// Keeps its own copy of the names, for it outlives the formula.
class Z_FormelValidator : public IValidator {
public:
    explicit Z_FormelValidator(QStringList variables) : variables_{std::move(variables)} {}
    State Check(const QString &text) const override { return FindFault(text).isEmpty() ? State::Valid : State::Unfinished; }
    bool KeepsAllKeys() const override { return true; }
    const char *GetFaultKey() const override { return "ZST_MSG_FORMEL_UNGUELTIG"; }
    QString GetExample() const override { return variables_.join(u", "_s); }
    // Why the text is no formula, for logs; empty when it is one.
    QString FindFault(const QString &text) const;

private:
    QStringList variables_;
};
