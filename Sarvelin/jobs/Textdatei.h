// Text files that a spreadsheet opens and saves: a line a row, with tabs between the fields. What it saves may have semicolons
// or commas for them.
#pragma once

#include "host/base/Z_LStringW.h"

#include <QSaveFile>

#include <functional>

// A text as it stands in a field: tabs and line breaks are blanks.
QString ToFeld(QString text);

// Nobody sees the file before it is whole; until then an older one stays.
class TextdateiWriter {
public:
    explicit TextdateiWriter(const QString &path);
    bool IsOpen() const { return file_.isOpen(); }
    void Write(const QStringList &felder);
    // False, with an error line that names the file.
    bool Commit();

private:
    QSaveFile file_;
};

struct Textdateiformat {
    // As far as that can be seen.
    bool isUnicode = false;
    QChar separator;
};

// Hands over the rows until one is answered with false. False, with an error line that names the file, when it can't be read.
bool ReadTextdatei(const QString &path, const std::function<bool(const QStringList &felder)> &row,
                   Textdateiformat *format = nullptr);

// Whether a file that isn't Unicode has all letters of the text. Spreadsheets save others in place of those that it lacks.
bool IsWindows1252(const QString &text);
