// Names of files and folders. They reach the host with "\\" and "/", with and without a separator at the end, and
// sometimes with two in a row; all of these name the same.
#pragma once

#include "host/base/Z_Error.h"

// The form that the operating system understands.
QString ToNativePath(const QString &path);

class Z_FileName {
public:
    Z_FileName() = default;
    explicit Z_FileName(const QString &path);
    // The extension with or without its point.
    Z_FileName(const QString &folder, const QString &name, const QString &extension);

    QString GetFileName() const { return folder_ + name_ + extension_; }
    // Folder with a separator at its end, name without extension, extension with its point: joined they are a path.
    const QString &GetDir() const { return folder_; }
    const QString &GetName() const { return name_; }
    const QString &GetExtenstion() const { return extension_; }

    // A file or a folder.
    bool Exists() const;

private:
    QString folder_, name_, extension_;
};

class Z_Directory {
public:
    explicit Z_Directory(const QString &path) : path_{ToNativePath(path)} {}

    // With all folders above it. True when it exists afterwards.
    bool CreateIfNotExist(bool withParents, Z_Error &error) const;

private:
    QString path_;
};
