#include "Sarvelin/jobs/Textjobs.h"

#include "host/base/Z_Error.h"
#include "host/base/Z_Resource.h"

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
        for (auto &objekt : art->LoadObjekte(GetWorkSpace(), hersteller)) {
            if (!ZLeaveOutDamaged([&] { WriteObjekt(*art, hersteller, *objekt); })) Fail();
            // Its unpacked texts would pile up.
            objekt.reset();
        }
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
    const auto commit = [&] { return !transaction || transaction->Commit(); };
    bool stored = true;
    int zeile = 0;
    const bool read = ReadTextdatei(GetDatei(), [&](const QStringList &felder) {
        // The titles of the columns.
        if (zeile++ == 0) return ZGetActiveErrorHandler().AddInfo(GetDatei()), true;
        if (zeile % zeilenJeTransaktion == 2) {
            stored = commit();
            if (stored) stored = bool(transaction.emplace(GetWorkSpace()));
        }
        if (stored && !ZLeaveOutDamaged([&] { TakeZeile(felder); })) Fail();
        return stored;
    });
    return read && stored && commit();
}

void Textimport::TakeZeile(const QStringList &felder) {
    if (felder.size() < 3 || schluesselspalte_ < 1 || schluesselspalte_ > felder.size()) return;
    const auto schluessel = Textschluessel::FromString(felder[schluesselspalte_ - 1]);
    if (!schluessel || schluessel->namen.size() < 2) return;
    if (IStorable *const objekt = Find(*schluessel)) Take(*schluessel, *objekt, felder);
}

IStorable *Textimport::Find(const Textschluessel &schluessel) {
    const Textart &art = *schluessel.art;
    const QString hersteller = art.IsShared() ? QString{} : schluessel.namen[0];
    const auto [found, isNew] = bestaende_.try_emplace({&art, hersteller});
    auto &[objekte, byKurzbez] = found->second;
    if (isNew) {
        objekte = art.LoadObjekte(GetWorkSpace(), hersteller);
        // Of equal names the first one counts.
        for (const auto &objekt : objekte)
            if (const QString kurzbez = objekt->GetName(); !byKurzbez.contains(kurzbez)) byKurzbez.insert(kurzbez, objekt.get());
    }
    return byKurzbez.value(schluessel.namen[1]);
}

void Textimport::Log(const Textschluessel &schluessel) const {
    ZGetActiveErrorHandler().AddDetail(schluessel.ToString()->section(u'\\', 1));
}

void Textimport::Store(const IStorable &objekt, const Textschluessel &schluessel) {
    if (!GetWorkSpace().Update(objekt)) Fail(*schluessel.ToString() + u": "_s + ZGetText("ZDI32_COMMIT_ERROR"));
}
