// The module's process-wide objects: made on first use, from any thread, and released by the singleton manager.
//
//     class Z_SarvelinValidatorFactory : public IObject, public ModuleSingleton<Z_SarvelinValidatorFactory> { ... };
#pragma once

#include "Sarvelin/frame/Constants.h"
#include "host/module/Z_SingletonManager.h"

#include <memory>
#include <mutex>

template <class T> class ModuleSingleton {
public:
    static T *GetInstance() {
        const std::lock_guard lock{mutex_};
        if (!instance_) {
            instance_ = std::make_unique<T>();
            Z_SingletonManager::RegisterSingleton(&Release, GetModuleKey(), instance_.get(), &Report);
        }
        return instance_.get();
    }

    static void Release(bool managerReleases) {
        std::unique_ptr<T> released;
        {
            const std::lock_guard lock{mutex_};
            released = std::move(instance_);
        }
        if (released && !managerReleases) Z_SingletonManager::UnRegisterSingleton(&Release, GetModuleKey(), released.get());
    }

    static void Report(Z_Report &report) {
        const std::lock_guard lock{mutex_};
        Z_SingletonManager::WriteReport(report, instance_.get());
    }

private:
    static inline std::mutex mutex_;
    static inline std::unique_ptr<T> instance_;
};
