// Lines with formats: what lists print and where-used checks show.
#pragma once

#include "host/base/Z_LStringW.h"

#include <set>
#include <vector>

struct Z_ReportEntry {
    enum AT_Format { Abschnitt = 1, Ueberschrift = 6, Singleton = 12 };

    std::set<int> formats;
    // One text, or the cells of a table's row.
    QStringList texts;
    bool endsLine = false;
};

class Z_Report {
public:
    void AddFormat(int format, bool on) {
        if (on) formats_.insert(format);
        else formats_.erase(format);
    }
    void AddString(const QString &text) { entries_.push_back({formats_, {text}}); }
    void AddNewLine() { entries_.push_back({{}, {}, true}); }
    void AddRow(const QStringList &cells) { entries_.push_back({formats_, cells, true}); }
    // A whole line in one format.
    void AddLine(const QString &text, int format = 0) {
        entries_.push_back({format ? std::set{format} : std::set<int>{}, {text}, true});
    }

    bool IsEmpty() const { return entries_.empty(); }
    QString ToPlainText() const;
    QString ToHtml() const;

private:
    std::set<int> formats_;
    std::vector<Z_ReportEntry> entries_;
};
