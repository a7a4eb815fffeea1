#include "host/base/Z_Report.h"

QString Z_Report::ToPlainText() const {
    QString text;
    for (const Z_ReportEntry &entry : entries_) {
        text += entry.texts.join(u'\t');
        if (entry.endsLine) text += u'\n';
    }
    return text;
}

QString Z_Report::ToHtml() const {
    QString html;
    bool inTable = false, afterText = false;
    for (const Z_ReportEntry &entry : entries_) {
        const bool isRow = entry.texts.size() > 1;
        const bool heading = entry.formats.contains(Z_ReportEntry::Ueberschrift);
        // The titles of columns stand on every page.
        const bool isHead = isRow && !inTable && heading;
        // Qt rounds the columns: with all of the width they could be wider than the window.
        if (isRow != inTable) html += isRow ? u"<table width=\"99%\" cellspacing=\"0\" cellpadding=\"3\">"_s : u"</table>"_s;
        inTable = isRow;
        const bool section = entry.formats.contains(Z_ReportEntry::Abschnitt);
        if (isRow) html += isHead ? u"<thead><tr>"_s : u"<tr>"_s;
        // Sections stand apart, whether the report has an empty line there or not.
        else if (section && afterText) html += u"<br>"_s;
        afterText = !entry.texts.isEmpty();
        for (const QString &text : entry.texts) {
            QString part = text.toHtmlEscaped();
            if (heading || section) part = u"<b>%1</b>"_s.arg(part);
            if (heading && !isRow) part = u"<big>%1</big>"_s.arg(part);
            html += isRow ? u"<td>%1</td>"_s.arg(part) : part;
        }
        if (isRow) html += isHead ? u"</tr></thead>"_s : u"</tr>"_s;
        else if (entry.endsLine) html += u"<br>"_s;
    }
    return inTable ? html + u"</table>"_s : html;
}
