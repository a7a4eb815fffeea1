/*
 * Holds release and report callbacks in the order of their registration. They run on a list that
 * was taken out or copied under the mutex, but not under the mutex itself, because a callback may
 * register or unregister singletons and the mutex isn't recursive.
 */
#include "host/module/Z_SingletonManager.h"

#include <mutex>
#include <utility>
#include <vector>

namespace {

struct Entry {
    Z_SingletonManager::Release release;
    // Only compared to find the entry again; deleting the object is left to the release callback.
    IObject *object;
    Z_SingletonManager::Report report;
};

std::mutex mutex;
std::vector<Entry> entries;

std::vector<Entry> Detached() {
    const std::lock_guard lock{mutex};
    return std::exchange(entries, {});
}

} // namespace

void Z_SingletonManager::RegisterSingleton(Release release, const QString &, IObject *object, Report report) {
    const std::lock_guard lock{mutex};
    entries.push_back({release, object, report});
}

void Z_SingletonManager::UnRegisterSingleton(Release release, const QString &, IObject *object) {
    const std::lock_guard lock{mutex};
    std::erase_if(entries, [&](const Entry &entry) { return entry.release == release && entry.object == object; });
}

// A destructor may touch a singleton that is gone, which makes a new one: go on until none is left.
void Z_SingletonManager::ReleaseAll() {
    // A, B and C go in the order C, B, A; a D that one of them registers meanwhile waits for the
    // next round.
    for (auto released = Detached(); !released.empty(); released = Detached())
        for (auto entry = released.rbegin(); entry != released.rend(); ++entry) entry->release(true);
}

Z_Report Z_SingletonManager::GetReport() {
    const auto registered = [] {
        const std::lock_guard lock{mutex};
        return entries;
    }();
    Z_Report report;
    for (const Entry &entry : registered) entry.report(report);
    return report;
}

void Z_SingletonManager::WriteReport(Z_Report &report, const IObject *object) {
    report.AddFormat(Z_ReportEntry::Singleton, true);
    report.AddString(object ? object->ClassName() : u"<empty>"_s);
    report.AddString(u"0x%1"_s.arg(quintptr(object), 0, 16));
    report.AddFormat(Z_ReportEntry::Singleton, false);
}
