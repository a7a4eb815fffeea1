/*
 * Gathers, for each registered object, the lines that say where it is used, and shows them to the
 * user. Objects must be added before a search, which finds them through places_, passes each hit
 * to AddReference and closes with EndSection. An object without lines counts as unused, and both
 * GetReport and Confirm go by that.
 */
#include "Sarvelin/usecases/ReferenzReport.h"

#include "host/base/Z_MessageBox.h"
#include "host/base/Z_Resource.h"

QString Benannt(const char *key, const QString &name) {
    const QString text = ZGetText(key);
    return text.isEmpty() ? name : text + u": "_s + name;
}

void ReferenzReport::Add(Z_ID id, const Referenztexte &texte, const QString &name) {
    // The size before push_back is the index of the new entry: 0 for the first object.
    places_[id] = objekte_.size();
    objekte_.push_back({id, texte, name});
}

void ReferenzReport::AddReference(Objekt &objekt, const Reference &reference, const QString &owner) {
    // The rails of each roller-shutter system stand under captions of their own.
    if (reference.placeKeys[0] && owner != objekt.lastOwner) objekt.section.clear();
    objekt.lastOwner = owner;
    const QString place = reference.GetPlaceText();
    const QString line = place.isEmpty() ? owner : owner + u" / "_s + place;
    // A roller-shutter system is named once, however often it has the same system assigned.
    if (place.isEmpty() && line == objekt.lastLine) return;
    // The caption of a section stands before its first line only; null for none.
    if (const QString section = ZGetText(reference.section); section != objekt.section) {
        objekt.section = section;
        if (!section.isEmpty()) objekt.lines.push_back({section, Z_ReportEntry::Abschnitt});
    }
    objekt.lines.push_back({line});
    objekt.lastLine = line;
}

void ReferenzReport::EndSection() {
    for (Objekt &objekt : objekte_) {
        // lastLine is empty when this object got no line since the last EndSection, so a search
        // without hits adds no blank line.
        if (objekt.lastLine.isEmpty()) continue;
        objekt.lines.push_back({});
        // Lets the next search put its caption before its first line, even when it is the same
        // caption again.
        objekt.section.clear();
        objekt.lastLine.clear();
    }
}

Z_Report ReferenzReport::GetReport() const {
    Z_Report report;
    for (const Objekt &objekt : objekte_) {
        if (objekt.lines.empty()) continue;
        report.AddLine(Benannt(objekt.texte.beschriftung, objekt.name), Z_ReportEntry::Ueberschrift);
        for (const auto &[text, format] : objekt.lines)
            if (text.isEmpty()) report.AddNewLine();
            else report.AddLine(text, format);
    }
    return report;
}

bool ReferenzReport::Confirm() const {
    const auto isUsed = [](const Objekt &objekt) { return !objekt.lines.empty(); };
    const auto count = std::ranges::count_if(objekte_, isUsed);
    if (count == 0) return true;
    // There is a match to dereference, because a count of 0 has already returned.
    const Objekt &first = *std::ranges::find_if(objekte_, isUsed);
    Z_DetailMessageBox box{count == 1 ? EvaluateString(ZGetText(first.texte.titel), first.name)
                                      : EvaluateString(ZGetText(u"ROLL_REFERENZEN_MEHRERE"_s), QString::number(count))};
    box.SetReport(GetReport());
    box.RunModal();
    return false;
}
