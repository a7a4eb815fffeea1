/*
 * Finds pictures in the program's resources by key and draws vector drawings centred in a widget.
 * Z_EnhancedMetaFile turns the bytes of a metafile into SVG and keeps a shared renderer of it;
 * Z_PictureViewer takes that renderer, or makes one from a key, and paints it. As the renderer is
 * shared, a viewer keeps its drawing when the metafile object loads another or is gone.
 */
#include "host/widgets/Z_Picture.h"

#include "host/base/Z_Archive.h"

#include <QFile>
#include <QIcon>
#include <QPainter>
#include <QSvgRenderer>

#include <emf2svg.h>
#include <locale.h>

namespace {

// Resource paths are case-sensitive, so the key is lowered: BOLD leads to :/pictures/bold.svg.
QString PicturePath(const QString &key) { return u":/pictures/%1.svg"_s.arg(key.toLower()); }

} // namespace

QIcon ZGetIcon(const QString &key, const QString &selectedKey) {
    QIcon icon;
    if (const QString path = PicturePath(key); QFile::exists(path)) icon.addFile(path);
    if (const QString path = PicturePath(selectedKey); QFile::exists(path)) icon.addFile(path, {}, QIcon::Selected);
    return icon;
}

Z_EnhancedMetaFile::Z_EnhancedMetaFile() = default;
Z_EnhancedMetaFile::~Z_EnhancedMetaFile() = default;

bool Z_EnhancedMetaFile::LoadFromArchiveRaw(const Z_Archive &archive) {
    // Dropped first, so that a failed load leaves no earlier drawing behind.
    drawing_.reset();
    QByteArray bytes = archive.GetBytes();
    // A metafile names itself in the 41st byte; what does not is never given to the converter.
    constexpr qsizetype headerSize = 88, signaturePlace = 40;
    if (bytes.size() < headerSize || bytes.mid(signaturePlace, 4) != " EMF") return false;

    generatorOptions options{};
    options.svgDelimiter = true;
    options.emfplus = true;
    char *svg = nullptr;
    size_t size = 0;
    // It writes numbers as the system's language does: "4,5" would be two of them.
    static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
    // This changes the locale of the calling thread alone, and it is put back before any return.
    const locale_t before = uselocale(plain);
    const bool converted = emf2svg(bytes.data(), size_t(bytes.size()), &svg, &size, &options) != 0;
    uselocale(before);
    // Frees the converter's buffer on each way out, also after a failure; the QByteArray below
    // takes its own copy.
    const std::unique_ptr<char, decltype(&std::free)> owner{svg, &std::free};
    if (!converted || !svg) return false;
    auto drawing = std::make_shared<QSvgRenderer>(QByteArray{svg, qsizetype(size)});
    if (!drawing->isValid()) return false;
    drawing_ = std::move(drawing);
    return true;
}

Z_PictureViewer::Z_PictureViewer() { setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Preferred); }

void Z_PictureViewer::SetPictureKey(const QString &key) {
    const QString path = PicturePath(key);
    drawing_ = !key.isEmpty() && QFile::exists(path) ? std::make_shared<QSvgRenderer>(path) : nullptr;
    update();
}

void Z_PictureViewer::SetMetaFile(const Z_EnhancedMetaFile *metaFile) {
    drawing_ = metaFile ? metaFile->GetDrawing() : nullptr;
    update();
}

void Z_PictureViewer::SetBackground(const QColor &colour) {
    background_ = colour;
    update();
}

void Z_PictureViewer::paintEvent(QPaintEvent *) {
    QPainter painter{this};
    if (background_.isValid()) painter.fillRect(rect(), background_);
    if (!drawing_) return;
    // A drawing of 100 x 50 in a field of 220 x 160 becomes 220 x 110 and starts at (0, 25).
    const QSize size = drawing_->defaultSize().scaled(this->size(), Qt::KeepAspectRatio);
    drawing_->render(&painter, QRectF{QPointF(width() - size.width(), height() - size.height()) / 2, QSizeF(size)});
}
