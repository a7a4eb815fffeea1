// Makes the PDF of the handbook: handbook TEXT.md FILE.pdf. Pictures stand beside this file; each "# " begins a page.
#include <QAbstractTextDocumentLayout>
#include <QDir>
#include <QGuiApplication>
#include <QPainter>
#include <QPdfWriter>
#include <QRegularExpression>
#include <QSaveFile>
#include <QSvgRenderer>
#include <QTextBlock>
#include <QTextDocument>

#include <cstdio>
#include <cstdlib>

using namespace Qt::StringLiterals;

namespace {

// In millimetres.
constexpr int margin = 18, footer = 8;
// Points of a drawing's picture for each point on the screen.
constexpr int sharpness = 3;

// Ends the program from any depth, so callers need no error path of their own. std::exit doesn't
// run the destructors of local objects.
[[noreturn]] void Fail(const QString &text) {
    std::fprintf(stderr, "%s\n", qUtf8Printable(text));
    std::exit(1);
}

QString ReadText(const QString &path) {
    QFile file{path};
    if (!file.open(QIODevice::ReadOnly)) Fail(path + u": "_s + file.errorString());
    return QString::fromUtf8(file.readAll());
}

// A drawing says each text in both languages: "deutsch|English".
QImage Draw(const QString &path, bool isGerman) {
    // ">Kasten|Box<" becomes ">Kasten<" in German and ">Box<" otherwise. A text without a bar
    // doesn't match and stays as it is.
    static const QRegularExpression both{u">([^<|]*)\\|([^<]*)<"_s};
    QSvgRenderer drawing{ReadText(path).replace(both, isGerman ? u">\\1<"_s : u">\\2<"_s).toUtf8()};
    QImage image{drawing.defaultSize() * sharpness, QImage::Format_ARGB32_Premultiplied};
    // A new QImage holds arbitrary memory, so the ground has to be filled before anything is drawn
    // on it.
    image.fill(Qt::white);
    QPainter painter{&image};
    drawing.render(&painter);
    return image;
}

// Three quarters of its size on the screen, but no wider than the text.
void Place(QTextDocument &document, const QTextFragment &picture, const QString &folder, bool isGerman, double widest) {
    QTextImageFormat format = picture.charFormat().toImageFormat();
    const QString path = folder + u'/' + format.name();
    const bool isDrawing = path.endsWith(u".svg"_s);
    const QImage image = isDrawing ? Draw(path, isGerman) : QImage{path};
    // A new one is taken by a build that has to end first.
    if (image.isNull()) {
        // A missing picture gives a message but doesn't stop the PDF.
        std::fprintf(stderr, "%s is missing; handbook/pictures takes it\n", qUtf8Printable(path));
        return;
    }
    // Stored under the name that the text uses, so that the layout finds this image when it asks
    // for the name.
    document.addResource(QTextDocument::ImageResource, QUrl{format.name()}, image);
    // An image of 1,200 points is 400 wide as a drawing (a third) and 900 as a screenshot (three
    // quarters), before widest cuts it. The height follows from the final width, so the picture
    // keeps its shape.
    const double width = std::min(widest, image.width() * (isDrawing ? 1.0 / sharpness : 0.75));
    format.setWidth(width);
    format.setHeight(width * image.height() / image.width());
    QTextCursor cursor{&document};
    cursor.setPosition(picture.position());
    cursor.setPosition(picture.position() + picture.length(), QTextCursor::KeepAnchor);
    cursor.setCharFormat(format);
}

// Markdown brings structure but not the wanted look, so each block gets its distances, letters and
// page breaks here. It runs before the pages are counted, as all of this moves the text.
void Style(QTextDocument &document, const QString &folder, bool isGerman, double widest) {
    for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
        QTextCursor cursor{block};
        QTextBlockFormat format = block.blockFormat();
        const int level = format.headingLevel();
        // The first block is left out, or the document would begin with an empty page.
        if (level == 1 && block.position() > 0) format.setPageBreakPolicy(QTextFormat::PageBreak_AlwaysBefore);
        // The first fragment decides. An empty block has none, hence the question for the end.
        const bool isPicture = !block.begin().atEnd() && block.begin().fragment().charFormat().isImageFormat();
        const auto isCode = [](const QTextBlock &some) { return some.blockFormat().hasProperty(QTextFormat::BlockCodeFence); };
        const int space = isPicture ? 10 : block.textList() ? 2 : 6;
        // Each line of a code listing is a block of its own. Between two of them the margin is 0:
        // three lines get 6, 0, 0 above and 0, 0, 6 below, so the listing holds together.
        format.setTopMargin(level == 2 ? 16 : isCode(block) && isCode(block.previous()) ? 0 : space);
        format.setBottomMargin(isCode(block) && isCode(block.next()) ? 0 : space);
        // The height is a percentage of the line, and a picture is as high as its line: 120 would
        // add a fifth of the picture as empty space.
        format.setLineHeight(isPicture ? 100 : 120, QTextBlockFormat::ProportionalHeight);
        cursor.setBlockFormat(format);

        cursor.select(QTextCursor::BlockUnderCursor);
        // Holds just what is set below; merging leaves the rest, such as bold words, alone.
        QTextCharFormat letters;
        if (level) letters.setForeground(QColor{u"#1f4e86"_s});
        if (level) letters.setFontPointSize(level == 1 ? 18 : 12);
        if (isCode(block)) letters.setFontPointSize(8.5);
        cursor.mergeCharFormat(letters);
        if (isPicture) Place(document, block.begin().fragment(), folder, isGerman, widest);
    }
}

// Lays out the text for the PDF's own resolution and paints it page by page. QSaveFile replaces
// the target at commit(), so a failure before that leaves an older PDF as it was.
void Write(const QString &textPath, const QString &target) {
    const QString text = ReadText(textPath);
    QSaveFile file{target};
    if (!QDir{}.mkpath(QFileInfo{target}.path()) || !file.open(QIODevice::WriteOnly)) Fail(target + u": "_s + file.errorString());
    {
        // The inner block ends painter and writer before commit(), as the end of the PDF is
        // written when they finish.
        QPdfWriter writer{&file};
        // The first line, without its "# ".
        writer.setTitle(text.section(u'\n', 0, 0).mid(2));
        writer.setPageSize(QPageSize{QPageSize::A4});
        writer.setPageMargins({margin, margin, margin, margin}, QPageLayout::Millimeter);
        const double millimetre = writer.resolution() / 25.4;
        // The writer's size is already without the margins. On A4 that leaves 297 - 36 = 261 mm,
        // of which the lowest 8 are kept for the page number and 253 for text.
        const QSizeF page{double(writer.width()), writer.height() - footer * millimetre};

        QTextDocument document;
        document.setDefaultFont(QFont{u"DejaVu Sans"_s, 10});
        // Makes the layout measure in the writer's resolution; on screen measures, the text would
        // be far too small for the page.
        document.documentLayout()->setPaintDevice(&writer);
        document.setDocumentMargin(0);
        document.setIndentWidth(22);
        document.setMarkdown(text);
        document.setPageSize(page);
        // The width in points of 96 to the inch, as picture sizes are given: 174 mm are about 657.
        // The end of the file name decides the language of the drawings.
        Style(document, QStringLiteral(PICTURES), textPath.endsWith(u"de.md"_s), page.width() * 96 / writer.resolution());

        QPainter painter{&writer};
        painter.setFont(QFont{u"DejaVu Sans"_s, 8});
        for (int number = 0; number < document.pageCount(); ++number) {
            // The writer starts with a page open, so a new one is needed just between pages.
            if (number > 0) writer.newPage();
            painter.setPen(Qt::gray);
            painter.drawText(QRectF{0, page.height(), page.width(), footer * millimetre}, Qt::AlignRight | Qt::AlignBottom,
                             QString::number(number + 1));
            painter.save();
            // The document is one long strip in which page n begins at n times the page height.
            // Moving it up brings that part to the top, and the rectangle below keeps the
            // neighbouring pages out.
            painter.translate(0, -number * page.height());
            document.drawContents(&painter, {0, number * page.height(), page.width(), page.height()});
            painter.restore();
        }
    }
    if (!file.commit()) Fail(target + u": "_s + file.errorString());
}

} // namespace

int main(int argc, char **argv) {
    // Without a display, and without its complaints about a session that isn't there.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    // Like the platform, this has to be set before the application object is made, which reads it.
    qputenv("QT_LOGGING_RULES", "default.warning=false");
    const QGuiApplication application{argc, argv};
    const QStringList arguments = QGuiApplication::arguments();
    if (arguments.size() != 3) Fail(u"expected: handbook TEXT.md FILE.pdf"_s);
    Write(arguments[1], arguments[2]);
}
