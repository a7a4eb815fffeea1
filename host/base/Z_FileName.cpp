/*
 * Brings paths to one form with single "/" and splits them into folder, name and extension, which
 * joined give the path again.
 */
#include "host/base/Z_FileName.h"

#include <QDir>

QString ToNativePath(const QString &path) {
    static const QRegularExpression separators{u"[\\\\/]+"_s};
    return QString{path}.replace(separators, u"/"_s);
}

Z_FileName::Z_FileName(const QString &path) {
    const QString native = ToNativePath(path);
    const qsizetype name = native.lastIndexOf(u'/') + 1;
    // A point at its beginning belongs to the name.
    const qsizetype point = native.lastIndexOf(u'.');
    // A point in a folder doesn't count: in "a.b/c" it is at 1 and the name begins at 4, so the
    // extension is empty.
    const qsizetype extension = point > name ? point : native.size();
    folder_ = native.left(name);
    name_ = native.mid(name, extension - name);
    extension_ = native.mid(extension);
}

// The separator added here may double one already there, which ToNativePath folds into one. An
// empty folder stays empty, as "/" would mean the root.
Z_FileName::Z_FileName(const QString &folder, const QString &name, const QString &extension)
    : folder_{folder.isEmpty() ? folder : ToNativePath(folder + u'/')},
      name_{name},
      extension_{extension.isEmpty() || extension.startsWith(u'.') ? extension : u'.' + extension} {}

bool Z_FileName::Exists() const { return QFileInfo::exists(GetFileName()); }

bool Z_Directory::CreateIfNotExist(bool withParents, Z_Error &error) const {
    // Existence is tested first because mkdir answers false for a folder that is already there.
    if (QDir{path_}.exists() || (withParents ? QDir{}.mkpath(path_) : QDir{}.mkdir(path_))) return true;
    error.AddTailDetailError(u"%1: the folder can't be created"_s.arg(path_));
    return false;
}
