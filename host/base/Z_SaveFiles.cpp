/*
 * Writes each file to a temporary one through QSaveFile and renames them in the order of Add.
 */
#include "host/base/Z_SaveFiles.h"

#include "host/base/Z_FileName.h"

namespace {

bool Check(bool done, const QSaveFile &file, Z_Error &error) {
    if (!done) error.AddTailDetailError(u"%1: %2"_s.arg(file.fileName(), file.errorString()));
    return done;
}

} // namespace

bool Z_SaveFiles::Add(const QString &path, const QByteArray &bytes, Z_Error &error) {
    QSaveFile &file = *files_.emplace_back(std::make_unique<QSaveFile>(ToNativePath(path)));
    // Flushes so that a full disk shows here, before Commit has replaced anything. After false,
    // Commit must not follow.
    return Check(file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() && file.flush(), file, error);
}

bool Z_SaveFiles::Commit(Z_Error &error) {
    for (; !files_.empty(); files_.erase(files_.begin()))
        if (!Check(files_.front()->commit(), *files_.front(), error)) return false;
    return true;
}
