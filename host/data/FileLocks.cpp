#include "host/data/FileLocks.h"

#include <QSysInfo>

#include <algorithm>
#include <map>
#include <memory>
#include <mutex>
#include <unordered_map>

#include <cstdarg>
#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {

// SQLite counts the locks of all connections of a process together, and may give one back through another descriptor than it took
// it with. So one descriptor holds them all for each file.
struct Holder {
    explicit Holder(int original) : descriptor{fcntl(original, F_DUPFD_CLOEXEC, 0)} {}
    ~Holder() { close(descriptor); }
    Holder(const Holder &) = delete;

    const int descriptor;
};
using HolderPtr = std::shared_ptr<const Holder>;

std::mutex mutex;
std::map<std::pair<dev_t, ino_t>, std::weak_ptr<const Holder>> byFile;
// By the descriptors of SQLite.
std::unordered_map<int, HolderPtr> byDescriptor;

HolderPtr GetHolder(int descriptor) {
    const std::lock_guard lock{mutex};
    HolderPtr &holder = byDescriptor[descriptor];
    if (holder) return holder;
    struct stat file {};
    fstat(descriptor, &file);
    std::erase_if(byFile, [](const auto &entry) { return entry.second.expired(); });
    auto &shared = byFile[{file.st_dev, file.st_ino}];
    holder = shared.lock();
    if (!holder) shared = holder = std::make_shared<const Holder>(descriptor);
    return holder;
}

// In place of fcntl.
int Control(int descriptor, int command, ...) {
    va_list arguments;
    va_start(arguments, command);
    void *const argument = va_arg(arguments, void *);
    va_end(arguments);
    if (command != F_SETLK && command != F_GETLK) return fcntl(descriptor, command, argument);
    static_cast<struct flock *>(argument)->l_pid = 0;
    return fcntl(GetHolder(descriptor)->descriptor, command == F_SETLK ? F_OFD_SETLK : F_OFD_GETLK, argument);
}

int Close(int descriptor) {
    {
        const std::lock_guard lock{mutex};
        byDescriptor.erase(descriptor);
    }
    return close(descriptor);
}

} // namespace

void ZKeepLocksOfSqlite() {
    static std::once_flag once;
    std::call_once(once, [] {
        sqlite3_vfs *const files = sqlite3_vfs_find(nullptr);
        files->xSetSystemCall(files, "fcntl", reinterpret_cast<sqlite3_syscall_ptr>(Control));
        files->xSetSystemCall(files, "close", reinterpret_cast<sqlite3_syscall_ptr>(Close));
    });
}

bool ZLockByte(int descriptor, long place) {
    struct flock lock = {F_WRLCK, SEEK_SET, place, 1};
    return fcntl(descriptor, F_OFD_SETLK, &lock) == 0;
}

bool ZIsForThisComputer(int descriptor, bool isUsing) {
    // The system takes another random number at each start.
    const long own = computersByte + 1 + QSysInfo::bootUniqueId().left(8).toLong(nullptr, 16);
    struct flock lock = {F_RDLCK, SEEK_SET, own, 1};
    // On some networks others lock it for a moment, to see whether it is free.
    if (isUsing) fcntl(descriptor, F_OFD_SETLKW, &lock);
    struct flock others[] = {{F_WRLCK, SEEK_SET, computersByte, own - computersByte}, {F_WRLCK, SEEK_SET, own + 1, 0}};
    return std::ranges::none_of(others, [descriptor](struct flock &other) {
        return fcntl(descriptor, F_OFD_GETLK, &other) == 0 && other.l_type != F_UNLCK;
    });
}
