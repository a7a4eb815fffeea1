#include "host/module/Z_NeighbourStandIns.h"

#include "host/exchange/Z_XMLDOMDocument.h"
#include "host/module/IForeignServiceProvider.h"

#include <algorithm>
#include <mutex>

namespace {

enum class Answers { FirstRow, WhetherThereIsOne, ChosenRow };

struct Request {
    QStringView name, table;
    // ChosenRow needs title, key and text as well; the other kinds don't read them.
    Answers answers;
    // What the user sees of a row: its key and its name.
    QStringView title = {}, key = {}, text = {};
};

// A row meets a request when it has the values of the request's arguments, as far as it has such columns.
constexpr Request requests[] = {
    {u"$ZBS_FILL_UNIT", u"einheiten", Answers::FirstRow},
    {u"$ZBS_FILL_MANDANTEN_WAEHRUNG", u"waehrung", Answers::FirstRow},
    {u"#$GRIVA_GET_MANDATENDATEN", u"mandantendaten", Answers::FirstRow},
    {u"$GRIVA_GET_ARBEITSPLATZLISTE", u"arbeitsplaetze", Answers::FirstRow},
    {u"PROFILGRUPPE", u"profilgruppen", Answers::ChosenRow, u"ZST_PROFILGRUPPE_WAEHLEN", u"Kurzbezeichnung", u"Langbezeichnung"},
    {u"SERIE", u"serien", Answers::ChosenRow, u"ZST_SERIE_WAEHLEN", u"Kurzbezeichnung", u"Langbezeichnung"},
    {u"PROFILE_NEUPRF", u"profile", Answers::ChosenRow, u"ZST_PROFIL_WAEHLEN", u"Kurzbezeichnung", u"Langbezeichnung"},
    {u"$PROFILBEZEICHNUNG", u"profile", Answers::FirstRow},
    {u"$PROFILDATEN_FOR_ROLLADEN", u"profile", Answers::FirstRow},
    {u"$CHECK_PROFIL", u"profile", Answers::WhetherThereIsOne},
    {u"ZBS_CHOOSE_BASISARTIKEL_TEIL", u"artikel", Answers::ChosenRow, u"ZST_ARTIKEL_WAEHLEN", u"key", u"kurzbezeichnung"},
    {u"$ZBS_FILL_BASISARTIKEL_FT_STANDARD", u"artikel", Answers::FirstRow},
    {u"CadSelectDrw_XML7X", u"zeichnungen", Answers::ChosenRow, u"ZST_ZEICHNUNG_WAEHLEN", u"DrwKey", u"Bezeichnung"},
    {u"CadGetDrwEmf_XML7X", u"zeichnungen", Answers::FirstRow},
    {u"H0", u"kurznamen", Answers::FirstRow},
    {u"H9", u"kurznamen", Answers::ChosenRow, u"ZST_KURZBEZEICHNUNG_WAEHLEN", u"KURZBEZ", u"Bezeichnung"},
};

std::mutex chooserMutex;
Z_RowChooser chooser;

int Choose(const QString &titleKey, const Z_ListItemList &rows) {
    // Copied under the lock and called without it, so a dialog that stays open doesn't block
    // ZSetRowChooser.
    const auto choose = [] {
        const std::lock_guard lock{chooserMutex};
        return chooser;
    }();
    return choose ? choose(titleKey, {u"ROLL_KURZBEZEICHNUNG"_s, u"ROLL_BEZEICHNUNG"_s}, rows) : -1;
}

const Z_ExchangeItemClass &SampleData() {
    static const auto data = [] {
        Z_XMLDOMDocument document;
        Z_Error error;
        auto read = document.Load(u":/neighbours/nachbarn.xml"_s, error) ? CreateFromXML(document, error) : nullptr;
        // A failed load is reported once and leaves an empty record, since the reference returned
        // below needs an object in every case.
        if (!read || !read->GetExchangeItemClass()) {
            ZGetActiveErrorHandler().AddError(error);
            read = std::make_unique<Z_ExchangeItemClass>(QString{});
        }
        return read;
    }();
    return *data->GetExchangeItemClass();
}

QString Column(const Z_ExchangeItemClass &row, QStringView name) {
    QString text;
    row.Read(name, text);
    return text;
}

// True when the argument doesn't rule the row out. A list is met when one of its items is: with
// the values A and B a row with B stays and one with C goes. An empty list rules nothing out.
bool Meets(const Z_ExchangeItemClass &row, const Z_ExchangeItem &argument, bool emptyMeetsAll) {
    if (const auto *const list = argument.GetExchangeItemSequence()) {
        if (list->GetCount() == 0) return true;
        for (int i = 0; i < list->GetCount(); ++i)
            if (Meets(row, *list->GetItemByIdx(i), emptyMeetsAll)) return true;
        return false;
    }
    const auto *const wanted = argument.GetExchangeValue();
    const auto *const column =
        row.GetItemValue(argument.GetName() == u"Profilnummer" ? u"Kurzbezeichnung"_s : argument.GetName());
    // An argument without a plain value, or one the row has no column for, doesn't filter.
    if (!wanted || !column) return true;
    // An empty value stands for any row only while the user chooses; for the other kinds it meets
    // just an empty column.
    return wanted->GetStringValue() == column->GetStringValue() || (emptyMeetsAll && wanted->GetStringValue().isEmpty());
}

class StandIn : public IForeignServiceProvider {
public:
    explicit StandIn(QString module) : module_{std::move(module)} {}

    bool Init(const QString &, IWorkSpace *, Z_Error &) override { return true; }
    bool IsInitialised() const override { return true; }
    bool TakeExchangeContainer(const QString &, const Z_ExchangeItemClass &, Z_Error *) override { return true; }
    std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments,
                                                               Z_Error *) override {
        const auto *const request = std::ranges::find(requests, name, [](const Request &r) { return r.name; });
        const auto *const data = SampleData().GetRecord(module_);
        if (request == std::end(requests) || !data) return nullptr;

        const bool choosing = request->answers == Answers::ChosenRow;
        auto rows = data->GetRecords(request->table);
        // Only pointers are dropped here; the shared sample records stay as they are.
        std::erase_if(rows, [&](const auto *row) {
            return !std::ranges::all_of(arguments.GetItems(),
                                        [&](const auto &argument) { return Meets(*row, *argument, choosing); });
        });
        if (request->answers == Answers::WhetherThereIsOne) {
            auto answer = std::make_unique<Z_ExchangeItemClass>(name);
            // No rows gives a record with false here, whereas FirstRow answers null.
            answer->Add(u"return"_s, !rows.empty());
            return answer;
        }
        if (!choosing) return rows.empty() ? nullptr : std::make_unique<Z_ExchangeItemClass>(*rows.front());

        Z_ListItemList shown;
        // Same order as in rows, since the chooser answers a place in this list. With three rows 0
        // to 2 pick one, while -1 and 3 count as cancelled.
        for (const auto *row : rows) shown.Add({Column(*row, request->key), Column(*row, request->text)});
        const int chosen = Choose(request->title.toString(), shown);
        return chosen >= 0 && chosen < int(rows.size()) ? std::make_unique<Z_ExchangeItemClass>(*rows[size_t(chosen)])
                                                        : Cancelled(name);
    }

private:
    // The CAD module says "-", the short names say false, all others leave the key out.
    static std::unique_ptr<Z_ExchangeItemClass> Cancelled(const QString &name) {
        // Cancelling gives a record and not null, so a caller has to look at the key that its
        // module uses.
        auto answer = std::make_unique<Z_ExchangeItemClass>(name);
        answer->Add(u"MolrixDT"_s, u"-"_s);
        answer->Add(u"call_return"_s, false);
        return answer;
    }

    const QString module_;
};

} // namespace

void ZSetRowChooser(Z_RowChooser newChooser) {
    const std::lock_guard lock{chooserMutex};
    chooser = std::move(newChooser);
}

void ZRegisterNeighbourStandIns() {
    // The name is also that of the module's record in the sample data. A provider registered
    // before under the same name is replaced.
    for (const auto *module : {u"ZCS32", u"Plomer32", u"Torvik32", u"DEMBO", u"PLANIX", u"PLANIXSRV", u"HubrexServer32"})
        Z_ServiceController::Register(QString::fromUtf16(module), std::make_unique<StandIn>(QString::fromUtf16(module)));
}
