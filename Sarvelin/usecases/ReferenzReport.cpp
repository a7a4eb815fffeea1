#include "Sarvelin/usecases/ReferenzReport.h"

#include "host/base/Z_MessageBox.h"
#include "host/base/Z_Resource.h"

QString Benannt(const char *key, const QString &name) {
    const QString text = ZGetText(key);
    return text.isEmpty() ? name : text + u": "_s + name;
}

ReferenzReport::ReferenzReport(const Referenztexte &texte, const QString &name)
    : title_{EvaluateString(ZGetText(texte.titel), name)} {
    report_.AddLine(Benannt(texte.beschriftung, name), Z_ReportEntry::Ueberschrift);
}

void ReferenzReport::AddReference(const Reference &reference, const QString &owner) {
    // The rails of each roller-shutter system stand under captions of their own.
    if (reference.placeKeys[0] && owner != lastOwner_) section_.clear();
    lastOwner_ = owner;
    const QString place = reference.GetPlaceText();
    const QString line = place.isEmpty() ? owner : owner + u" / "_s + place;
    // A roller-shutter system is named once, however often it has the same system assigned.
    if (place.isEmpty() && line == lastLine_) return;
    AddLine(reference.section, line);
}

void ReferenzReport::AddLine(const char *sectionKey, const QString &line) {
    if (const QString section = ZGetText(sectionKey); section != section_) {
        section_ = section;
        if (!section.isEmpty()) report_.AddLine(section, Z_ReportEntry::Abschnitt);
    }
    report_.AddLine(line);
    lastLine_ = line;
    used_ = true;
}

void ReferenzReport::EndSection() {
    if (lastLine_.isEmpty()) return;
    report_.AddNewLine();
    section_.clear();
    lastLine_.clear();
}

bool ReferenzReport::Confirm() const {
    if (used_) {
        Z_DetailMessageBox box{title_};
        box.SetReport(report_);
        box.RunModal();
    }
    return !used_;
}
