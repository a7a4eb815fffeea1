// Pictures: our own by key, and drawings that arrive as metafiles.
#pragma once

#include "host/widgets/Z_Widget.h"

class QSvgRenderer;
class Z_Archive;

// Empty for a key without picture. Of a selected node the second one is shown.
QIcon ZGetIcon(const QString &key, const QString &selectedKey = {});

// A drawing, scalable without loss.
class Z_EnhancedMetaFile {
public:
    Z_EnhancedMetaFile();
    ~Z_EnhancedMetaFile();

    // False for anything that is no metafile.
    bool LoadFromArchiveRaw(const Z_Archive &archive);
    std::shared_ptr<QSvgRenderer> GetDrawing() const { return drawing_; }

private:
    std::shared_ptr<QSvgRenderer> drawing_;
};

class Z_PictureViewer : public Z_WidgetOf<QWidget> {
public:
    Z_PictureViewer();

    // An empty key shows nothing.
    void SetPictureKey(const QString &key);
    // Null shows nothing.
    void SetMetaFile(const Z_EnhancedMetaFile *metaFile);
    void SetBackground(const QColor &colour);
    void SetReadOnly(bool) override {}

    QSize sizeHint() const override { return {220, 160}; }

protected:
    void paintEvent(QPaintEvent *event) override;

private:
    std::shared_ptr<QSvgRenderer> drawing_;
    QColor background_;
};
