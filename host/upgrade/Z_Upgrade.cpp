#include "host/upgrade/Z_Upgrade.h"

#include "host/upgrade/Z_Uc_UpgradeBasis.h"

#include "host/base/Z_Resource.h"
#include "host/data/Z_WorkSpace.h"
#include "host/module/IForeignServiceProvider.h"
#include "host/module/Z_Settings.h"

#include <QDeadlineTimer>

#include <thread>

using namespace std::chrono_literals;

namespace {

struct Step {
    QString request, owner, name;
    // Of a structure step: the version that it leads to.
    int version = 0;
};

class Upgrade {
public:
    Upgrade(Z_WorkSpace &workspace, IForeignServiceProvider &provider) : workspace_{workspace}, provider_{provider} {}

    bool Run() {
        if (!FetchSteps()) return false;
        // What most starts ask for, with one question.
        const QHash<QString, QString> stored = workspace_.GetConfigs();
        if (std::ranges::all_of(steps_, [&](const Step &step) { return stored.contains(KeyOf(step)); })) return true;
        // Nothing is missing but the note of it.
        if (IsCurrent() && !workspace_.IsWritable()) return true;
        if (!EnterVersion()) return false;
        if (std::ranges::all_of(steps_, [this](const Step &step) { return IsFinished(step); })) return true;
        const auto editMode = TakeEditMode();
        return editMode && std::ranges::all_of(steps_, [this](const Step &step) { return Run(step); });
    }

private:
    bool FetchSteps() {
        for (const auto &requests : Z_Uc_UpgradeBasis::requests) {
            const auto answer = provider_.FillExchangeContainer(requests.fetch, Z_ExchangeItemClass{requests.fetch}, nullptr);
            if (!answer) return false;
            for (const auto *record : answer->GetRecords(u"steps")) {
                Step step{requests.run};
                record->Read(u"owner", step.owner);
                record->Read(u"name", step.name);
                record->Read(u"version", step.version);
                steps_.push_back(step);
            }
        }
        return true;
    }

    // A database without a version is as old as its tables: each structure step has raised the version of one by one. This
    // program makes them as they should be.
    int GetVersionOfTables() {
        Z_DataContainerDefList tables;
        provider_.EnumOwnedTables(tables);
        size_t finished = 0;
        for (const Z_DataContainerDef *def : tables)
            if (def->GetVersionNumber() > 1)
                finished += size_t(workspace_.GetStatementExecutor().GetTableVersion(def->GetTableName()) - 1);
        return finished == 0 ? 0 : steps_.at(finished - 1).version;
    }
    bool IsCurrent() { return GetVersion().isEmpty() && GetVersionOfTables() == GetNewestVersion(); }
    int GetNewestVersion() const { return std::ranges::max(steps_, {}, &Step::version).version; }

    // What the database was before the first step is what all of them ask for, also after a kill in between.
    bool EnterVersion() {
        Z_Transaction transaction{workspace_};
        if (!transaction) return false;
        if (!GetVersion().isEmpty()) return true;
        const bool entered = IsCurrent() ? std::ranges::all_of(steps_, [this](const Step &step) { return Finish(step); })
                                         : SetVersion(GetVersionOfTables());
        return entered && transaction.Commit();
    }

    // Whoever has it changes the data with a program that doesn't know these steps. Only who runs them, too, is soon done.
    std::shared_ptr<Z_Connection> TakeEditMode() {
        QStringList others;
        for (const QDeadlineTimer patience{2s}; !patience.hasExpired(); std::this_thread::sleep_for(100ms)) {
            others.clear();
            auto editMode = workspace_.TakeEditMode(ZGetSettings().GetUser(), others);
            if (editMode || others.isEmpty()) return editMode;
        }
        ZGetActiveErrorHandler().AddError(EvaluateString(ZGetText(u"ZST_MSG_UPGRADE_BELEGT"_s), others[0]));
        return nullptr;
    }

    bool Run(const Step &step) {
        Z_Transaction transaction{workspace_};
        if (!transaction) return false;
        if (IsFinished(step)) return true;
        Z_ExchangeItemClass arguments{step.request};
        arguments.Add(u"name"_s, step.name);
        arguments.Add(u"version"_s, GetVersion().toInt());
        return provider_.TakeExchangeContainer(step.request, arguments, nullptr) && Finish(step) && transaction.Commit();
    }

    static QString KeyOf(const Step &step) { return u"UPGRADE_%1_%2"_s.arg(step.owner, step.name); }
    bool IsFinished(const Step &step) { return !workspace_.GetConfig(KeyOf(step)).isEmpty(); }
    // With the last one the database has the version of this program.
    bool Finish(const Step &step) {
        const bool isLast = &step == &steps_.back();
        return workspace_.SetConfig(KeyOf(step), u"1"_s) && (!isLast || SetVersion(GetNewestVersion()));
    }

    QString GetVersion() { return workspace_.GetConfig(versionKey + steps_[0].owner); }
    bool SetVersion(int version) { return workspace_.SetConfig(versionKey + steps_[0].owner, QString::number(version)); }

    static inline const QString versionKey = u"MODULE_VERSION_"_s;

    Z_WorkSpace &workspace_;
    IForeignServiceProvider &provider_;
    std::vector<Step> steps_;
};

} // namespace

bool ZRunUpgrade(Z_WorkSpace &workspace, IForeignServiceProvider &provider) { return Upgrade{workspace, provider}.Run(); }
