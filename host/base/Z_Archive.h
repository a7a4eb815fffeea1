// A growing byte buffer with one position: the form of data blobs, print texts and stored layouts.
// Loads past the end give empty values and are remembered, so damaged bytes can neither crash nor
// allocate more than they hold.
#pragma once

#include "host/base/Z_ID.h"

#include <QByteArray>
#include <QRect>
#include <QString>
#include <QtEndian>

#include <algorithm>
#include <cstring>

class Z_Archive {
public:
    Z_Archive() = default;
    // Whoever knows the size saves the growing. It is a hint: one that came from outside must not order memory.
    explicit Z_Archive(int sizeHint) : bytes_{std::clamp(sizeHint, 0, 1 << 20), Qt::Uninitialized} {}
    explicit Z_Archive(QByteArray bytes) : bytes_{std::move(bytes)}, end_{bytes_.size()} {}

    void StoreUByte(quint8 value) { Put(value); }
    void StoreBool(bool value) { Put(quint8(value)); }
    void StoreInt32(qint32 value) { Put(value); }
    void StoreDouble(double value) { Put(std::bit_cast<quint64>(value)); }
    void StoreBytes(const QByteArray &bytes) { Put(bytes.constData(), size_t(bytes.size())); }

    quint8 LoadUByte() { return Take<quint8>(); }
    bool LoadBool() { return Take<quint8>() != 0; }
    qint32 LoadInt32() { return Take<qint32>(); }
    double LoadDouble() { return std::bit_cast<double>(Take<quint64>()); }

    void Store(quint8 value) { StoreUByte(value); }
    void Store(bool value) { StoreBool(value); }
    void Store(qint32 value) { StoreInt32(value); }
    void Store(double value) { StoreDouble(value); }
    void Store(Z_ID value) { Put(value.ToInt64()); }
    void Store(const QString &value);
    void Store(const QRect &value);

    void Load(quint8 &value) { value = LoadUByte(); }
    void Load(bool &value) { value = LoadBool(); }
    void Load(qint32 &value) { value = LoadInt32(); }
    void Load(double &value) { value = LoadDouble(); }
    void Load(Z_ID &value) { value = Z_ID{Take<qint64>()}; }
    void Load(QString &value);
    void Load(QRect &value);

    static int ArchiveSize(quint8) { return 1; }
    static int ArchiveSize(bool) { return 1; }
    static int ArchiveSize(qint32) { return 4; }
    static int ArchiveSize(double) { return 8; }
    static int ArchiveSize(Z_ID) { return 8; }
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
    static void VersionError(const QString &className, const QString &sourcePath, int line, int found,
                             int lowest, int highest);

private:
    template <class T> void Put(T value) {
        const T little = qToLittleEndian(value);
        Put(&little, sizeof little);
    }
    void Put(const void *source, size_t size) {
        if (size_t(bytes_.size() - end_) < size) bytes_.resize(2 * end_ + qsizetype(size));
        std::memcpy(bytes_.data() + end_, source, size);
        end_ += qsizetype(size);
    }
    template <class T> T Take() {
        if (GetLeft() < qsizetype(sizeof(T))) return Fail(), T{};
        const T value = qFromLittleEndian<T>(bytes_.constData() + position_);
        position_ += sizeof(T);
        return value;
    }
    qsizetype GetLeft() const { return end_ - position_; }

    // What is stored reaches to the end mark, the buffer beyond it.
    QByteArray bytes_;
    qsizetype end_ = 0, position_ = 0;
    bool failed_ = false;
};
