/*
 * Runs the frame of text exports and imports, while derived classes supply the columns and say
 * what a row holds or changes. An export walks the selected kinds and manufacturers and hands each
 * loaded object to WriteObjekt. An import reads the whole file first, then takes its rows in
 * blocks, with one transaction for each block. TakeZeile finds the object of a row and passes both
 * to Take; a refusal is thrown and caught there, so it costs only that row.
 */
#include "Sarvelin/jobs/Textjobs.h"

#include "host/base/Z_Error.h"
#include "host/base/Z_Resource.h"

#include <QRegularExpression>

namespace {
// Between two of them others can store.
constexpr size_t zeilenJeTransaktion = 10000;

// The days of the week have letters that set a language apart.
bool IsWestern(const QString &sprache) {
    // Polish fails for the "ś" of "środa", which Windows-1252 lacks, while the German names all
    // fit.
    QString days;
    for (int day = 1; day <= 7; ++day) days += QLocale{sprache}.dayName(day);
    return IsWindows1252(days);
}
} // namespace

bool Textjob::DoWork() {
    ZGetActiveErrorHandler().AddHeadline(ZGetText(titelKey_));
    // Run has to come first: failed_ is set while it works, so a run that reaches its end can
    // still count as failed.
    return Run() && !failed_;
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
            // The loop goes on after a damaged object and the file is still committed, but Fail
            // makes DoWork return false.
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
    // Only this row is missing from the file then; the export goes on and counts as failed.
    if (!text) return Fail(schluessel.namen.join(u" / "_s) + u": "_s + ZGetText("ZST_TEXTDATEI_BACKSLASH"));
    ZGetActiveErrorHandler().AddDetail(*text);
    writer_.Write(QStringList{*text} + felder);
}

bool Textimport::Run() {
    std::vector<QStringList> zeilen;
    const auto read = [&](const QStringList &felder) {
        zeilen.push_back(felder);
        return true;
    };
    if (!ReadTextdatei(GetDatei(), read, &format_)) return false;
    // A first row of 5 fields makes TakeZeile refuse a row with anything in its sixth. With tabs
    // there is no limit.
    if (format_.separator != u'\t') spalten_ = zeilen[0].size();
    ZGetActiveErrorHandler().AddInfo(GetDatei());
    for (size_t first = 0; first < zeilen.size(); first += zeilenJeTransaktion) {
        // The rows of a block that isn't stored must not show in the counts, so they go back to
        // this state.
        const Z_JobResult before = result_;
        const bool stored = ZGuarded([&] {
            Z_Transaction transaction{GetWorkSpace()};
            const size_t end = std::min(first + zeilenJeTransaktion, zeilen.size());
            for (size_t i = first; transaction && i < end; ++i) TakeZeile(i + 1, zeilen[i]);
            return transaction.Commit();
        });
        if (stored) continue;
        result_ = before;
        // The number is that of the first row not stored: 10001 if the second block fails. The
        // first block stays stored, and no later one is tried.
        Fail(EvaluateString(ZGetText("ROLL_TEXTIMPORT_ABBRUCH"), QString::number(first + 1)));
        break;
    }
    return result_.Report();
}

void Textimport::TakeZeile(size_t nummer, const QStringList &felder) {
    const QString text = felder.value(schluesselspalte_ - 1);
    // The titles of the columns, wherever they have been sorted to, and what spreadsheets write for an empty row.
    if (!text.contains(u'\\') && (nummer == 1 || text == ZGetText("ZST_KENNUNG") || felder.join(QString{}).isEmpty())) return;
    try {
        if (!felder.mid(spalten_).join(QString{}).isEmpty()) Refuse("ROLL_TEXTIMPORT_LANGE_ZEILE");
        const auto schluessel = Textschluessel::FromString(text);
        if (!schluessel) Refuse("ROLL_TEXTIMPORT_FEHLT");
        Take(*schluessel, Find(*schluessel), felder) ? result_.AddChanged() : result_.AddUnchanged();
    } catch (const Z_DamageError &reason) {
        const QString zeile = EvaluateString(ZGetText("ROLL_TEXTIMPORT_ZEILE"), QString::number(nummer));
        result_.AddLeftOut(u"%1 \"%2\""_s.arg(zeile, text), QString::fromUtf8(reason.what()));
    }
}

// Loads the objects of a kind and manufacturer at the first row that asks for them. Shared kinds
// go under an empty manufacturer, so whatever the key says there, they are loaded once.
IStorable &Textimport::Find(const Textschluessel &schluessel) {
    const Textart &art = *schluessel.art;
    const QString hersteller = art.IsShared() ? QString{} : schluessel.namen.value(0);
    const auto [found, isNew] = bestaende_.try_emplace({&art, hersteller});
    auto &[objekte, byKurzbez] = found->second;
    if (isNew) {
        objekte = art.LoadObjekte(GetWorkSpace(), hersteller);
        for (const auto &objekt : objekte) {
            const QString kurzbez = objekt->GetName();
            // Of three objects with one name, the second turns the entry to null and the third
            // leaves it so. The lookup below can then tell an ambiguous name from a missing one.
            byKurzbez.insert(kurzbez, byKurzbez.contains(kurzbez) ? nullptr : objekt.get());
        }
    }
    const auto objekt = byKurzbez.constFind(schluessel.namen.value(1));
    if (objekt == byKurzbez.constEnd()) Refuse("ROLL_TEXTIMPORT_FEHLT");
    if (!*objekt) Refuse("ROLL_TEXTIMPORT_MEHRFACH");
    return **objekt;
}

const QString &Textimport::GetFeld(const QStringList &felder, int spalte) {
    if (spalte > felder.size()) Refuse("ROLL_TEXTIMPORT_KURZE_ZEILE");
    return felder[spalte - 1];
}

bool Textimport::HasLostLetters(const QString &sprache, const QString &written, const QString &neu) const {
    static const QRegularExpression replaced{u"\\?(?=[\\p{L}?])"_s}, special{u"[^\\x00-\\x7f]"_s};
    return !format_.isUnicode && (!IsWindows1252(written) || neu.count(replaced) > written.count(replaced) ||
                                  (neu.contains(special) && !IsWestern(sprache)));
}

void Textimport::Log(const Textschluessel &schluessel, const QString &change) {
    ZGetActiveErrorHandler().AddDetail(schluessel.ToString()->section(u'\\', 1) + u": "_s + change);
}

void Textimport::Store(const IStorable &objekt) {
    if (!GetWorkSpace().Update(objekt)) Refuse("ZDI32_COMMIT_ERROR");
}

// Meant for calls beneath TakeZeile, whose catch records the reason with the row.
void Textimport::Refuse(const char *textKey, const QString &subject) {
    throw Z_DamageError{EvaluateString(ZGetText(textKey), subject)};
}
