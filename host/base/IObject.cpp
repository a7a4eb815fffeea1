/*
 * Turns a type's internal name into its bare class name, falling back on the raw name if
 * demangling fails.
 */
#include "host/base/IObject.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

QString IObject::ClassNameOf(const std::type_info &type) {
    const std::unique_ptr<char, decltype(&std::free)> full{abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           &std::free};
    // Template arguments go first, as they can hold colons themselves: a::Box<b::C> gives Box.
    const QString name = QString::fromLatin1(full ? full.get() : type.name()).section(u'<', 0, 0);
    return name.mid(name.lastIndexOf(u':') + 1);
}
