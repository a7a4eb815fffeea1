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

void Z_WorkerThread_ImportDrucktext::Take(const Textschluessel &schluessel, IStorable &objekt, const QStringList &felder) {
    if (schluessel.namen.size() != (schluessel.code > 0 ? 3 : 2)) return;
    Log(schluessel);
    if (!TakeDrucktexte(schluessel, objekt, felder)) return;
    // Others may have changed something else of it.
    const auto stored = schluessel.art->loadOne(GetWorkSpace(), objekt.GetZid());
    if (stored && TakeDrucktexte(schluessel, *stored, felder)) Store(*stored, schluessel);
}

bool Z_WorkerThread_ImportDrucktext::TakeDrucktexte(const Textschluessel &schluessel, IStorable &objekt,
                                                    const QStringList &felder) const {
    bool found = false, changed = false;
    schluessel.art->visit(objekt, [&](const Texttraeger &traeger) {
        if (found || traeger.code != schluessel.code) return;
        if (schluessel.code > 0 && traeger.kurzbez != schluessel.namen[2]) return;
        found = true;
        for (const auto &[sprache, spalte] : sprachen_) {
            if (spalte < 1 || spalte > felder.size()) continue;
            const QString &neu = felder[spalte - 1], written = ToFeld(traeger.drucktext.GetText(sprache));
            if (neu == written || neu == written.trimmed()) continue;
            traeger.drucktext.SetText(sprache, neu);
            changed = true;
        }
    });
    return changed;
}
