#include <QApplication>
#include <QFileInfo>
#include <QLocale>
#include <QTemporaryDir>

#include <gtest/gtest.h>

int main(int argc, char **argv) {
    // Their databases need not outlive the machine: in memory nothing waits for a disk.
    const char *const memory = "/dev/shm";
    if (qEnvironmentVariableIsEmpty("TMPDIR") && QFileInfo{QString::fromLatin1(memory)}.isWritable()) qputenv("TMPDIR", memory);
    // Settings and data of the tests are their own.
    const QTemporaryDir home;
    for (const char *name : {"XDG_CONFIG_HOME", "XDG_DATA_HOME", "XDG_RUNTIME_DIR"}) qputenv(name, home.path().toLocal8Bit());
    // The screen that Qt offers without a display is smaller than any that people have.
    const QString screen = home.filePath(QStringLiteral("screen.json"));
    if (QFile file{screen}; file.open(QFile::WriteOnly)) file.write(R"({"screens": [{"width": 1420, "height": 840}]})");
    if (qEnvironmentVariable("QT_QPA_PLATFORM", QStringLiteral("offscreen")) == QStringLiteral("offscreen"))
        qputenv("QT_QPA_PLATFORM", "offscreen:configfile=" + screen.toLocal8Bit());
    // Places and sizes go by letters and scale, which are the same here on every desktop.
    for (const char *name : {"QT_FONT_DPI", "QT_QPA_PLATFORMTHEME", "QT_SCALE_FACTOR", "QT_SCREEN_SCALE_FACTORS"})
        qunsetenv(name);
    testing::InitGoogleTest(&argc, argv);

    QCoreApplication::setOrganizationDomain(QStringLiteral("sarvelin"));
    QCoreApplication::setApplicationName(QStringLiteral("sarvelin"));
    const QApplication application{argc, argv};
    QApplication::setFont(QFont{QStringLiteral("DejaVu Sans"), 9});
    QLocale::setDefault(QLocale{QLocale::German});
    return RUN_ALL_TESTS();
}
