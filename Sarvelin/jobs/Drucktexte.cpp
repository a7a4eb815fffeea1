/*
 * Writes print texts as rows with a column per language, and takes changed ones back into the
 * stored objects. Both jobs walk an object and its parts with the visit function of its kind, so
 * that a key from the export leads the import to the same text. The import first compares a row
 * with the object it was handed. Only when they differ does it load the stored one, change and
 * store that, and copy the text back into the object at hand.
 */
#include "Sarvelin/jobs/Drucktexte.h"

#include "host/base/Z_Resource.h"

QStringList Z_WorkerThread_ExportDrucktext::GetTitel() const {
    return QStringList{ZGetText("ZST_BEZEICHNUNG")} + GetAuftrag().sprachnamen;
}

void Z_WorkerThread_ExportDrucktext::WriteObjekt(const Textart &art, const QString &hersteller, IStorable &objekt) {
    // The object comes first, then its parts.
    QStringList namen{hersteller};
    art.visit(objekt, [&](const Texttraeger &traeger) {
        if (traeger.code == 0) namen << traeger.kurzbez;
        QStringList felder{traeger.bezeichnung};
        for (const QString &sprache : GetAuftrag().sprachen) felder << traeger.drucktext.GetText(sprache);
        WriteZeile({&art, traeger.code, traeger.code == 0 ? namen : namen + QStringList{traeger.kurzbez}}, felder);
    });
}

bool Z_WorkerThread_ImportDrucktext::Take(const Textschluessel &schluessel, IStorable &objekt, const QStringList &felder) {
    Z_MultiLanguageText &known = FindDrucktext(schluessel, objekt);
    if (FindChanges(known, felder).empty()) return false;
    // Others may have changed something else of it.
    const auto stored = schluessel.art->loadOne(GetWorkSpace(), objekt.GetZid());
    if (!stored) Refuse("ROLL_TEXTIMPORT_FEHLT");
    Z_MultiLanguageText &drucktext = FindDrucktext(schluessel, *stored);
    QStringList changes;
    // Compared anew with the stored text, whose present wording is also what the log shows as the
    // old one.
    for (const auto &[sprache, neu] : FindChanges(drucktext, felder)) {
        changes << u"%1 \"%2\" → \"%3\""_s.arg(sprache, drucktext.GetText(sprache), neu);
        drucktext.SetText(sprache, neu);
    }
    if (changes.isEmpty()) return false;
    Store(*stored);
    known = drucktext;
    Log(schluessel, changes.join(u", "_s));
    return true;
}

Z_MultiLanguageText &Z_WorkerThread_ImportDrucktext::FindDrucktext(const Textschluessel &schluessel, IStorable &objekt) {
    // An object is named by manufacturer and short name, a part by its own short name behind them.
    if (schluessel.namen.size() != (schluessel.code > 0 ? 3 : 2)) Refuse("ROLL_TEXTIMPORT_FEHLT");
    Z_MultiLanguageText *found = nullptr;
    schluessel.art->visit(objekt, [&](const Texttraeger &traeger) {
        if (traeger.code != schluessel.code || traeger.kurzbez != schluessel.namen.last()) return;
        if (found) Refuse("ROLL_TEXTIMPORT_MEHRFACH");
        found = &traeger.drucktext;
    });
    if (!found) Refuse("ROLL_TEXTIMPORT_FEHLT");
    return *found;
}

std::vector<std::pair<QString, QString>> Z_WorkerThread_ImportDrucktext::FindChanges(const Z_MultiLanguageText &drucktext,
                                                                                     const QStringList &felder) const {
    std::vector<std::pair<QString, QString>> changes;
    for (const auto &[sprache, spalte] : sprachen_) {
        if (spalte < 1) continue;
        // Brought into the form of the export, so a text of two lines equals its field of one line
        // and keeps its break.
        const QString written = ToFeld(drucktext.GetText(sprache));
        // Some spreadsheets leave out empty cells at the end of a row.
        if (written.isEmpty() && spalte > felder.size()) continue;
        const QString &neu = GetFeld(felder, spalte);
        // Reading a row strips blanks around fields, so a text that differs only by these is
        // unchanged.
        if (neu == written || neu == written.trimmed()) continue;
        if (HasLostLetters(sprache, written, neu)) Refuse("ROLL_TEXTIMPORT_ZEICHENSATZ");
        changes.emplace_back(sprache, neu);
    }
    return changes;
}
