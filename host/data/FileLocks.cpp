#include "host/data/FileLocks.h"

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
    struct flock lock {};
    lock.l_type = F_WRLCK;
    lock.l_whence = SEEK_SET;
    lock.l_start = place;
    lock.l_len = 1;
    return fcntl(descriptor, F_OFD_SETLK, &lock) == 0;
}
