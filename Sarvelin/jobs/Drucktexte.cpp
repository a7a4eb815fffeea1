#include "Drucktexte.h"

#include "module/Z_Resource.h"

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
    const bool isTeil = schluessel.code > 0;
    if (schluessel.namen.size() != (isTeil ? 3 : 2)) return false;
    bool found = false;
    schluessel.art->visit(objekt, [&](const Texttraeger &traeger) {
        if (found || traeger.code != schluessel.code || (isTeil && traeger.kurzbez != schluessel.namen[2])) return;
        found = true;
        TakeDrucktext(traeger.drucktext, felder);
    });
    return found;
}

void Z_WorkerThread_ImportDrucktext::TakeDrucktext(Z_MultiLanguageText &text, const QStringList &felder) {
    for (const auto &[sprache, spalte] : sprachen_) {
        if (spalte < 1 || spalte > felder.size()) continue;
        const QString &neu = felder[spalte - 1], written = ToFeld(text.GetText(sprache));
        if (neu == written || neu == written.trimmed()) continue;
        text.SetText(sprache, neu);
        SetChanged();
    }
}
