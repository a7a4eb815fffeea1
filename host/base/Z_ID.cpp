#include "host/base/Z_ID.h"

#include <QRandomGenerator>

#include <atomic>

// Each process counts on from a random place of the 63-bit range, so that two installations
// do not meet and the rows of one run lie side by side in the file.
Z_ID Z_ZidFactory::GetNewZid() {
    constexpr qint64 lowest = qint64{1} << 32;
    constexpr qint64 span = (qint64{1} << 62) - lowest;
    static std::atomic<qint64> next{lowest + qint64(QRandomGenerator::system()->generate64() % quint64(span))};
    return Z_ID{next.fetch_add(1, std::memory_order_relaxed)};
}
