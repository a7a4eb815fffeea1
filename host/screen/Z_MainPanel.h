// The main window: its title, menus and tool bar, and the panels that it shows.
#pragma once

#include "host/widgets/Z_Widget.h"

#include <QMainWindow>

class Z_MainPanel : public QMainWindow {
public:
    struct Menu {
        const char *captionKey;
        // Commands, and 0 for a line.
        std::vector<int> commands;
    };

    explicit Z_MainPanel(Z_Pac_Basis &pac);
    ~Z_MainPanel() override;

    void SetTitle(const QString &text) { setWindowTitle(text); }
    void SetMenuBar(const std::vector<Menu> &menus);
    // The Alt keys of the menus.
    QString GetMenuKeys() const;
    void SetToolBar(const QString &title, const std::vector<int> &commands);

    // Stands in the status bar for good; tips come before it for a while.
    void SetStatus(const QString &text);

    QRect GetRect() const { return geometry(); }
    // Moved onto a visible screen.
    void SetRect(const QRect &rect);
    void ShowPanel(int id, bool on);
    // The window on top: an open dialog is cancelled, else the main window asks its screens and closes. It happens after
    // the running handler has returned.
    static void Close();

    Z_WidgetContainer &GetContainer() { return *container_; }

protected:
    void closeEvent(QCloseEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;

private:
    Z_Pac_Basis &pac_;
    Z_WidgetContainer *container_;
    QLabel *status_;
};

// Null while there is no main window.
Z_MainPanel *ZGetMainPanel();

// A window's place, moved onto a screen that is there.
void ZSetVisibleRect(QWidget &window, const QRect &rect);
