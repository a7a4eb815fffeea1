/*
 * Edits one text per language in a single editor, with a tab for each language and buttons for
 * bold, italic and underlined. value_ holds all languages, while the editor holds the one at
 * shown_, whose changes stay in the document until GetValue merges them into a copy. A change of
 * tab stores that merged copy, moves shown_ and shows the new language. The document's modified
 * flag decides whether the editor's text counts, so it must be cleared whenever a text is shown.
 * GetMarkup and SetMarkup translate between the document and a small set of tags.
 */
#include "host/widgets/Z_PrintTextEdit.h"

#include "host/base/Z_LanguageSettings.h"
#include "host/widgets/Z_Picture.h"

#include <QBoxLayout>
#include <QRegularExpression>
#include <QTabBar>
#include <QTextBlock>
#include <QTextEdit>
#include <QToolButton>

namespace {

// The text with its bold, italic and underlined parts; empty when it has none.
QString GetMarkup(const QTextDocument &document) {
    // Each block becomes one line, put together from fragments, which are stretches of text in one
    // format.
    QStringList lines;
    bool formatted = false;
    for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
        QString line;
        for (auto part = block.begin(); !part.atEnd(); ++part) {
            const QTextCharFormat format = part.fragment().charFormat();
            // Escaped before the tags are added, so a typed "<b>" stays text. A line break within
            // a block gets the same <br> as the end of a block, so it comes back from SetMarkup as
            // a new block.
            QString text = part.fragment().text().toHtmlEscaped().replace(QChar::LineSeparator, u"<br>"_s);
            const auto wrap = [&](bool on, const QString &tag) {
                // Each call wraps what the one before it made: a bold and italic "a" ends as
                // <i><b>a</b></i>. Both arguments go in at once, so a "%1" in the text is left
                // alone.
                if (on) text = u"<%1>%2</%1>"_s.arg(tag, text);
                formatted = formatted || on;
            };
            wrap(format.fontWeight() > QFont::Normal, u"b"_s);
            wrap(format.fontItalic(), u"i"_s);
            wrap(format.fontUnderline(), u"u"_s);
            line += text;
        }
        lines << line;
    }
    return formatted ? lines.join(u"<br>"_s) : QString{};
}

// Shows what GetMarkup gives. A text may come from anywhere, and Qt's own reader would open the files that it names: any
// other element goes, and its text stays.
void SetMarkup(QTextDocument &document, const QString &markup) {
    // The first alternative captures the slash and the name. An element that only the second one
    // matches has an empty name, so no branch below takes it and it is dropped.
    static const QRegularExpression element{u"<(/?)(b|i|u|br)>|<[^<>]*>"_s};
    QTextCursor cursor{&document};
    QTextCharFormat format;
    const auto write = [&](qsizetype from, qsizetype to) {
        QString text = markup.sliced(from, to - from);
        // &amp; comes last: "&amp;lt;" stands for the text "&lt;" and would end as "<" if the
        // ampersand were replaced first.
        for (const auto &[name, sign] :
             {std::pair{u"&lt;"_s, u"<"_s}, {u"&gt;"_s, u">"_s}, {u"&quot;"_s, u"\""_s}, {u"&amp;"_s, u"&"_s}})
            text.replace(name, sign);
        cursor.insertText(text, format);
    };
    cursor.beginEditBlock();
    qsizetype from = 0;
    for (const QRegularExpressionMatch &found : element.globalMatch(markup)) {
        // Writes what stands before the tag in the format so far, then the tag changes the format.
        // "a<b>c</b>" writes "a" plain, then "c" bold.
        write(from, found.capturedStart());
        from = found.capturedEnd();
        const QStringView name = found.capturedView(2);
        const bool on = found.capturedView(1).isEmpty();
        if (name == u"b") format.setFontWeight(on ? QFont::Bold : QFont::Normal);
        else if (name == u"i") format.setFontItalic(on);
        else if (name == u"u") format.setFontUnderline(on);
        else if (name == u"br") cursor.insertText(u"\n"_s);
    }
    // What follows the last tag, or the whole text if there is no tag.
    write(from, markup.size());
    cursor.endEditBlock();
}

} // namespace

Z_PrintTextEdit::Z_PrintTextEdit()
    : languages_{Z_MultilanguageRTF::EnumAvailableLanguageCodes()},
      tabs_{new QTabBar},
      buttons_{new QWidget},
      edit_{new Z_TextFieldOf<QTextEdit>} {
    tabs_->setDrawBase(false);
    tabs_->setFocusPolicy(Qt::TabFocus);
    // Their names would not fit beside each other.
    const QStringList names = Z_MultilanguageRTF::EnumAvailableLanguageNames();
    // Tabs stand in the order of languages_, so the index of a tab is also the place of its
    // language, which shown_ relies on. A missing name gives an empty tooltip.
    for (int i = 0; i < languages_.size(); ++i) tabs_->setTabToolTip(tabs_->addTab(languages_[i].toUpper()), names.value(i));
    tabs_->setVisible(tabs_->count() > 1);
    // Pasted text comes in plain, so it brings no formats that GetMarkup could not write.
    edit_->setAcceptRichText(false);
    edit_->setTabChangesFocus(true);
    setFocusProxy(edit_);
    // Otherwise its caption would not lead here.
    setFocusPolicy(Qt::StrongFocus);

    auto *const format = new QHBoxLayout{buttons_};
    format->setContentsMargins({});
    format->setSpacing(2);
    AddFormatButton(u"BOLD"_s, QKeySequence::Bold,
                    [](QTextEdit &edit, bool on) { edit.setFontWeight(on ? QFont::Bold : QFont::Normal); });
    AddFormatButton(u"ITALIC"_s, QKeySequence::Italic, [](QTextEdit &edit, bool on) { edit.setFontItalic(on); });
    AddFormatButton(u"UNDERLINE"_s, QKeySequence::Underline, [](QTextEdit &edit, bool on) { edit.setFontUnderline(on); });

    auto *const top = new QHBoxLayout;
    top->addWidget(tabs_);
    top->addStretch();
    top->addWidget(buttons_);
    auto *const layout = new QVBoxLayout{this};
    layout->setContentsMargins({});
    layout->setSpacing(2);
    layout->addLayout(top);
    layout->addWidget(edit_);
    edit_->setMinimumSize(240, 56);
    // On its way to the text, Tab passes by the languages.
    setTabOrder(edit_, tabs_);
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);

    // Connected after the tabs were added, as the first tab added already raises this signal.
    connect(tabs_, &QTabBar::currentChanged, this, [this](int language) {
        // Must come before shown_ changes: GetValue files the editor's text under the language
        // that shown_ names.
        value_ = GetValue();
        shown_ = language;
        ShowLanguage();
    });
    // What is typed next belongs into this language.
    connect(tabs_, &QTabBar::tabBarClicked, edit_, [this] { edit_->setFocus(); });
}

void Z_PrintTextEdit::AddFormatButton(const QString &picture, const QKeySequence &key, void (*toggle)(QTextEdit &, bool)) {
    auto *const button = new QToolButton;
    button->setIcon(ZGetIcon(picture));
    button->setAutoRaise(true);
    button->setCheckable(true);
    // The text keeps the focus while a button is clicked.
    button->setFocusPolicy(Qt::NoFocus);
    button->setShortcut(key);
    buttons_->layout()->addWidget(button);
    // clicked is raised by the user and not by setChecked, so the update of the button below does
    // not format the text again.
    connect(button, &QToolButton::clicked, edit_, [this, toggle](bool on) { toggle(*edit_, on); });
    // Keeps the button in step with the format at the cursor. Any picture other than BOLD and
    // ITALIC is treated as underlined.
    connect(edit_, &QTextEdit::currentCharFormatChanged, button, [button, picture](const QTextCharFormat &format) {
        button->setChecked(picture == u"BOLD"     ? format.fontWeight() > QFont::Normal
                           : picture == u"ITALIC" ? format.fontItalic()
                                                  : format.fontUnderline());
    });
}

QString Z_PrintTextEdit::GetLanguage() const { return languages_.value(shown_); }

void Z_PrintTextEdit::ShowLanguage() {
    QString text = value_.GetText(GetLanguage()), markup;
    // markup stays empty when the language has no entry or an unformatted one; then the plain text
    // is shown.
    for (const auto &entry : value_.GetEntries())
        if (EqualNoCase(entry.language, GetLanguage())) markup = entry.markup;
    // A plain text would take over the format at the cursor.
    edit_->setCurrentCharFormat({});
    // With markup the editor is only emptied here, and SetMarkup fills it.
    edit_->setPlainText(markup.isEmpty() ? text : QString{});
    if (!markup.isEmpty()) SetMarkup(*edit_->document(), markup);
    edit_->moveCursor(QTextCursor::Start);
    // Showing a text can't be taken back.
    edit_->document()->clearUndoRedoStacks();
    // Otherwise GetValue would take the text just shown for the user's change and write an entry
    // for it.
    edit_->document()->setModified(false);
}

void Z_PrintTextEdit::SetValue(const Z_MultiLanguageText &value) {
    value_ = value;
    ShowLanguage();
}

Z_MultiLanguageText Z_PrintTextEdit::GetValue() const {
    Z_MultiLanguageText value = value_;
    // An untouched language is not written back, so its entry stays exactly as it was given.
    if (edit_->document()->isModified()) value.SetEntry({GetLanguage(), edit_->toPlainText(), GetMarkup(*edit_->document())});
    return value;
}

QString Z_PrintTextEdit::GetEntry() const {
    QStringList texts;
    const Z_MultiLanguageText value = GetValue();
    // Goes through all languages, so a change under a tab that is no longer shown counts too, as
    // does a change of format alone.
    for (const auto &[language, text, markup] : value.GetEntries()) texts << language << text << markup;
    return texts.join(QChar::ParagraphSeparator);
}

void Z_PrintTextEdit::SetReadOnly(bool on) {
    edit_->setReadOnly(on);
    // Starts from the palette of the whole widget and not of the editor, so switching back finds
    // the normal base colour. The tabs stay usable, so each language can still be read.
    QPalette colours = palette();
    colours.setColor(QPalette::Base, colours.color(on ? QPalette::Window : QPalette::Base));
    edit_->setPalette(colours);
    buttons_->setVisible(!on);
}
