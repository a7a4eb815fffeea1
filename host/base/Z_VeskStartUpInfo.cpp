#include "host/base/Z_VeskStartUpInfo.h"

#include "host/base/Z_LStringW.h"

#include <QCryptographicHash>
#include <QtEndian>

#include <pwd.h>
#include <unistd.h>

Z_VeskStartUpInfo::Z_VeskStartUpInfo() {
    // Asked for once: the system has one place for the answers to all threads.
    static const QString login = [] {
        const auto *const user = getpwuid(getuid());
        return user ? QString::fromLocal8Bit(user->pw_name) : u"user"_s;
    }();
    login_ = login;
}

Z_ID Z_VeskStartUpInfo::GetUserId() const {
    const QByteArray hash = QCryptographicHash::hash(login_.toUtf8(), QCryptographicHash::Sha256);
    return Z_ID{qint64(qFromLittleEndian<quint64>(hash.constData()) >> 2 | quint64{1} << 32)};
}
