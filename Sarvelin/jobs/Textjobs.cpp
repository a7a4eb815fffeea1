#include "Textjobs.h"

#include "base/Z_Error.h"
#include "module/Z_Resource.h"

namespace {
// Between two of them others can store.
constexpr int zeilenJeTransaktion = 1000;
} // namespace

int Textjob::DoWork() {
    ZGetActiveErrorHandler().AddHeadline(ZGetText(titelKey_));
    return Run() && !failed_ ? 0 : 1;
}

void Textjob::Fail(const QString &text) {
    ZGetActiveErrorHandler().AddError(text);
    Fail();
}

bool Textexport::Run() {
    // All of one moment.
    const Z_Snapshot snapshot{GetWorkSpace()};
    if (!writer_.IsOpen()) return writer_.Commit();
    writer_.Write(QStringList{ZGetText("ZST_KENNUNG")} + GetTitel());
    for (const auto &[nummer, hersteller] : auftrag_.auswahl) {
        const auto art = std::ranges::find(GetTextarten(), nummer, &Textart::art);
        for (const auto &objekt : art->LoadObjekte(GetWorkSpace(), hersteller))
            if (!ZLeaveOutDamaged([&] { WriteObjekt(*art, hersteller, *objekt); })) Fail();
    }
    if (!writer_.Commit()) return false;
    ZGetActiveErrorHandler().AddHeadline(GetDatei());
    return true;
}

void Textexport::WriteZeile(const Textschluessel &schluessel, const QStringList &felder) {
    const auto text = schluessel.ToString();
    if (!text) return Fail(schluessel.namen.join(u" / "_s) + u": "_s + ZGetText("ZST_TEXTDATEI_BACKSLASH"));
    ZGetActiveErrorHandler().AddDetail(*text);
    writer_.Write(QStringList{*text} + felder);
}

bool Textimport::Run() {
    std::optional<Z_Transaction> transaction;
    const auto commit = [&] {
        Close();
        return !transaction || transaction->Commit();
    };
    bool stored = true;
    int zeile = 0;
    const bool read = ReadTextdatei(GetDatei(), [&](const QStringList &felder) {
        // The titles of the columns.
        if (zeile++ == 0) return ZGetActiveErrorHandler().AddInfo(GetDatei()), true;
        if (zeile % zeilenJeTransaktion == 2) {
            stored = commit();
            if (stored) stored = bool(transaction.emplace(GetWorkSpace()));
        }
        if (stored) TakeZeile(felder);
        return stored;
    });
    return read && stored && commit();
}

void Textimport::TakeZeile(const QStringList &felder) {
    if (felder.size() < 3 || schluesselspalte_ < 1 || schluesselspalte_ > felder.size()) return;
    const auto schluessel = Textschluessel::FromString(felder[schluesselspalte_ - 1]);
    if (!schluessel || schluessel->namen.size() < 2) return;
    Open(*schluessel);
    Open({schluessel->art, 0, schluessel->namen.mid(0, 2)});
    if (objekt_ && Take(*schluessel, *objekt_, felder))
        ZGetActiveErrorHandler().AddDetail(felder[schluesselspalte_ - 1].section(u'\\', 1));
}

void Textimport::Open(const Textschluessel &schluessel) {
    if (schluessel == schluessel_) return;
    Close();
    schluessel_ = schluessel;
    auto objekte = schluessel.art->LoadObjekte(GetWorkSpace(), schluessel.namen[0], &schluessel.namen[1]);
    if (!objekte.empty()) objekt_ = std::move(objekte.front());
}

void Textimport::Close() {
    if (objekt_ && std::exchange(changed_, false)) Store(*objekt_, schluessel_);
    objekt_.reset();
    schluessel_ = {};
}

void Textimport::Store(const IStorable &objekt, const Textschluessel &schluessel) {
    if (!GetWorkSpace().Update(objekt)) Fail(*schluessel.ToString() + u": "_s + ZGetText("ZDI32_COMMIT_ERROR"));
}
