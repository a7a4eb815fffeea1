// A cabinet file (.cab) with the files in it. It is made and read in memory, so nothing that a damaged or hostile one
// names ever reaches the disk.
#pragma once

#include "host/base/Z_Error.h"

#include <QMap>

class Z_Cabinet {
public:
    void AddFile(const QString &name, QByteArray content) { files_.insert(name, std::move(content)); }
    // Null when there is none of that name.
    const QByteArray *GetFile(const QString &name) const;

    // Replaces an older cabinet only when the new one is complete.
    bool Save(const QString &path, Z_Error &error) const;
    bool Load(const QString &path, Z_Error &error);

private:
    QMap<QString, QByteArray> files_;
};
