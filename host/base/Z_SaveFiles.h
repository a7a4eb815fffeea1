// Files that come together: none takes its place before all are written.
#pragma once

#include "host/base/Z_Error.h"

#include <QSaveFile>

#include <memory>

class Z_SaveFiles {
public:
    // Writes beside the file's place. A failure is told with the path.
    bool Add(const QString &path, const QByteArray &bytes, Z_Error &error);
    // Puts all files in their places.
    bool Commit(Z_Error &error);

private:
    std::vector<std::unique_ptr<QSaveFile>> files_;
};
