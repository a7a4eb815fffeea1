// A growing byte buffer with one position: the form of data blobs, print texts and stored layouts.
// Loads past the end give empty values and are remembered, so damaged bytes can neither crash nor
// allocate more than they hold.
#pragma once

#include "host/base/Z_ID.h"

#include <QByteArray>
#include <QRect>
#include <QString>

#include <algorithm>
#include <cstring>

// Numbers and record ids.
template <class T> concept ArchiveValue = std::is_arithmetic_v<T> || std::same_as<T, Z_ID>;

class Z_Archive {
public:
    Z_Archive() = default;
    // Whoever knows the size saves the growing. It is a hint: one that came from outside must not order memory.
    explicit Z_Archive(int sizeHint) : bytes_{std::clamp(sizeHint, 0, 1 << 20), Qt::Uninitialized} {}
    explicit Z_Archive(QByteArray bytes) : bytes_{std::move(bytes)}, end_{bytes_.size()} {}

    void StoreUByte(quint8 value) { Store(value); }
    void StoreBool(bool value) { Store(value); }
    void StoreInt32(qint32 value) { Store(value); }
    void StoreBytes(const QByteArray &bytes) { Put(bytes.constData(), size_t(bytes.size())); }

    quint8 LoadUByte() { return Take<quint8>(); }
    bool LoadBool() { return Take<quint8>() != 0; }
    qint32 LoadInt32() { return Take<qint32>(); }

    template <ArchiveValue T> void Store(T value) { Put(&value, sizeof value); }
    void Store(const QString &value);
    void Store(const QRect &value);

    template <ArchiveValue T> void Load(T &value) { value = Take<T>(); }
    void Load(bool &value) { value = LoadBool(); }
    void Load(QString &value);
    void Load(QRect &value);

    template <ArchiveValue T> static int ArchiveSize(T) { return sizeof(T); }
    static int ArchiveSize(const QString &value) { return 4 + 2 * int(value.size()); }

    // A number of elements, never more than could still follow.
    int LoadCount(int smallestElement = 1);
    QByteArray LoadBytes(int count);
    void SkipText();

    void Reset() { position_ = 0; }
    int GetPosition() const { return int(position_); }
    int GetBufferSize() const { return int(end_); }
    QByteArray GetBytes() const { return bytes_.left(end_); }
    // What has been read can't be right: nothing more is.
    void Fail() {
        failed_ = true;
        position_ = end_;
    }
    bool HasFailed() const { return failed_; }
    // Up to the end, and never past it.
    bool IsReadWhole() const { return !failed_ && GetLeft() == 0; }

    // Reports the version to the active error handler; the caller reads on as if it were the expected one.
    static void VersionError(const QString &className, const QString &sourcePath, int line, int found, int lowest, int highest);

private:
    void Put(const void *source, size_t size) {
        if (size_t(bytes_.size() - end_) < size) bytes_.resize(2 * end_ + qsizetype(size));
        std::memcpy(bytes_.data() + end_, source, size);
        end_ += qsizetype(size);
    }
    template <class T> T Take() {
        T value{};
        if (GetLeft() < qsizetype(sizeof value)) return Fail(), value;
        std::memcpy(&value, bytes_.constData() + position_, sizeof value);
        position_ += sizeof value;
        return value;
    }
    qsizetype GetLeft() const { return end_ - position_; }

    // What is stored reaches to the end mark, the buffer beyond it.
    QByteArray bytes_;
    qsizetype end_ = 0, position_ = 0;
    bool failed_ = false;
};
