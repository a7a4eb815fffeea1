// Edits a print text in all languages that are offered: plain text, which may be bold, italic and underlined.
#pragma once

#include "host/base/Z_MultiLanguageText.h"
#include "host/widgets/Z_Widget.h"

#include <QGuiApplication>
#include <QMimeData>

class QTabBar;
class QTextEdit;

// Qt's editors of long texts, without two faults of Qt 6.4: it crashes when the clipboard is empty, and a word that is dragged
// out of the field is dragged again and again, because the scrolling pretends a pressed button.
template <class Base> class Z_TextFieldOf : public Base {
public:
    using Base::Base;

protected:
    void insertFromMimeData(const QMimeData *source) override {
        if (source->hasText()) Base::insertFromMimeData(source);
    }
    void mouseMoveEvent(QMouseEvent *event) override {
        if (QGuiApplication::mouseButtons() & Qt::LeftButton) Base::mouseMoveEvent(event);
    }
};

class Z_PrintTextEdit : public Z_WidgetOf<QWidget> {
public:
    Z_PrintTextEdit();

    void SetValue(const Z_MultiLanguageText &value);
    // Languages that nobody touched come back as they were, also those that are not offered.
    Z_MultiLanguageText GetValue() const;
    void SetReadOnly(bool on) override;
    QString GetEntry() const override;

    QSize sizeHint() const override { return {300, 120}; }

private:
    QString GetLanguage() const;
    void ShowLanguage();
    void AddFormatButton(const QString &picture, const QKeySequence &key, void (*toggle)(QTextEdit &edit, bool on));

    QStringList languages_;
    QTabBar *tabs_;
    QWidget *buttons_;
    QTextEdit *edit_;
    Z_MultiLanguageText value_;
    int shown_ = 0;
};
