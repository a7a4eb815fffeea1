#include "ReferenzReport.h"

#include "module/Z_Resource.h"
#include "screen/Z_MessageBox.h"

namespace {
QString TextOf(const char *key) { return ZGetText(QString::fromLatin1(key)); }
}

ReferenzReport::ReferenzReport(const Referenztexte &texte, const QString &name)
    : title_{EvaluateString(TextOf(texte.titel), name)} {
    report_.AddLine(TextOf(texte.beschriftung) + u": "_s + name, Z_ReportEntry::Ueberschrift);
}

void ReferenzReport::AddReference(const Reference &reference, const char *ownerKey, const QString &owner) {
    const QString place = reference.GetPlaceText();
    const QString line = TextOf(ownerKey) + u": "_s + owner + (place.isEmpty() ? QString{} : u" / "_s + place);
    // A roller-shutter system is named once, however often it has the same system assigned.
    if (place.isEmpty() && line == lastLine_) return;
    AddLine(reference.section, line);
}

void ReferenzReport::AddLine(const char *sectionKey, const QString &line) {
    if (const QString section = TextOf(sectionKey); section != section_) {
        section_ = section;
        report_.AddLine(section, Z_ReportEntry::Abschnitt);
    }
    report_.AddLine(line);
    lastLine_ = line;
    used_ = true;
}

void ReferenzReport::EndSection() {
    if (section_.isEmpty()) return;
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
    return !used_ && !failed_;
}
