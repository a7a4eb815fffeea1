/*
 * Stores and loads texts and rectangles, and checks counts before anyone relies on them. The bytes
 * carry no types, so loads must follow the order of the stores. A length that can't be right ends
 * in Fail(), which moves the position to the end, so later loads come out empty.
 */
#include "host/base/Z_Archive.h"

#include "host/base/Z_Error.h"

static_assert(Q_BYTE_ORDER == Q_LITTLE_ENDIAN, "all values are stored as they lie in memory");

void Z_Archive::Store(const QString &value) {
    StoreInt32(qint32(value.size()));
    if (!value.isEmpty()) Put(value.constData(), size_t(value.size()) * 2);
}

void Z_Archive::Load(QString &value) {
    // Two bytes for each UTF-16 unit: with 10 bytes left, a length of 5 passes and 6 fails, before
    // any memory is ordered.
    const int length = LoadCount(2);
    value.clear();
    if (length == 0) return;
    value = QString{length, Qt::Uninitialized};
    std::memcpy(value.data(), bytes_.constData() + position_, size_t(length) * 2);
    position_ += qsizetype(length) * 2;
}

void Z_Archive::SkipText() {
    const int length = LoadCount(2);
    position_ += qsizetype(length) * 2;
}

void Z_Archive::Store(const QRect &value) {
    for (const int side : {value.x(), value.y(), value.width(), value.height()}) StoreInt32(side);
}

void Z_Archive::Load(QRect &value) {
    int sides[4];
    for (int &side : sides) side = LoadInt32();
    constexpr int widest = 1 << 24;
    // Sides within 2^24 can be added without overflowing an int. Too large a side gives an empty
    // rectangle, but the archive reads on behind it.
    const bool damaged = failed_ || std::ranges::any_of(sides, [](int side) { return side < -widest || side > widest; });
    value = damaged ? QRect{} : QRect{sides[0], sides[1], sides[2], sides[3]};
}

int Z_Archive::LoadCount(int smallestElement) {
    const qint32 count = LoadInt32();
    // Dividing what is left, rather than multiplying the count, can't overflow.
    if (count >= 0 && count <= GetLeft() / smallestElement) return count;
    Fail();
    return 0;
}

QByteArray Z_Archive::LoadBytes(int count) {
    if (count < 0 || count > GetLeft()) return Fail(), QByteArray{};
    position_ += count;
    return bytes_.mid(position_ - count, count);
}

void Z_Archive::VersionError(const QString &className, const QString &sourcePath, int line, int found, int lowest, int highest) {
    ZGetActiveErrorHandler().AddError(u"%1 (%2:%3): version %4 found, %5 to %6 expected"_s.arg(className, sourcePath)
                                          .arg(line)
                                          .arg(found)
                                          .arg(lowest)
                                          .arg(highest));
}
