// The handbook's first system, made as it is written there, and all that its pictures show.
#include "tests/screens/MainScreen.h"

#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

namespace {

constexpr int bearbeiten = 1, loeschen = 2, neu = 3;

// Takes pictures also of the dialogs that no step sees.
class Photographer : public ScriptedUser {
public:
    QString picture;

private:
    bool Use(QDialog &dialog) override {
        // As small as it gets, so that it can be read on a page.
        dialog.resize(dialog.size().boundedTo({720, 720}));
        // The exchange empties the name, so one name gives one picture. It is taken before the
        // base class runs the step, which may change or close the dialog.
        if (!picture.isEmpty()) Window::SavePicture(dialog, std::exchange(picture, {}));
        return ScriptedUser::Use(dialog);
    }
};

class Handbuch : public MainScreenWithNeighbours, public testing::WithParamInterface<const char *> {
protected:
    Handbuch() {
        // The language is set before Start, so that the screen is built with the texts and the
        // number format of the parameter.
        SetLanguage(QString::fromLatin1(GetParam()));
        Start();
        ZGetMainPanel()->SetRect({0, 0, 800, 580});
    }
    // Both settings outlast the test, so the next one would otherwise start in English after the
    // en run.
    ~Handbuch() override { SetLanguage(u"de"_s); }

    static void SetLanguage(const QString &language) {
        ZGetResource().SetLanguage(language);
        QLocale::setDefault(QLocale{language});
    }
    static QString Name(const char *picture) {
        return u"Handbuch_%1_%2"_s.arg(QString::fromLatin1(GetParam()), QString::fromLatin1(picture));
    }
    // Uses the default locale that SetLanguage has set, so 37.5 is typed as 37,5 in German and as
    // 37.5 in English.
    static QString Number(double value) { return QLocale{}.toString(value); }

    // The list behind a node of the tree.
    static Window Open(int node, Z_ID id) {
        Select(node, id);
        return GetWindow().Panel(GetShownPanels().front());
    }
    // In the first row of the list.
    static void Edit(Window list, int rows = 5, int button = bearbeiten, int row = 0) {
        list.Get<Z_ListView>(rows).SelectIndex(row);
        list.Press(button);
    }
    // With one element, which the next step fills in.
    void BuildSystem(const QString &kurzbez) {
        // The step runs later, when the caller opens the dialog, so kurzbez is captured by value.
        // Button 3 opens the dialog of the element, and the step for it has to be queued right
        // after this one.
        user.Does([kurzbez](Window system) {
            system.Type(8, kurzbez);
            system.Press(3);
            system.Press(Z_Dialog::ok);
        });
    }
    void TakeRow(const QString &kurzbez) {
        user.Does([kurzbez](Window chooser) {
            const Z_ListItemList rows = chooser.Get<Z_ListView>(1).GetItems();
            // If no row matches, the search ends at Anzahl() and the assertion leaves the step
            // before it selects a row that does not exist.
            int row = 0;
            while (row < rows.Anzahl() && rows.pElement(row)->GetColumnText(0) != kurzbez) ++row;
            ASSERT_LT(row, rows.Anzahl()) << kurzbez.toStdString();
            chooser.Get<Z_ListView>(1).SelectIndex(row);
            chooser.Press(Z_Dialog::ok);
        });
    }
    // Walks to the right one tab at a time, so page has to lie to the right of the current one or
    // be it; the key does not go round at the last tab, and the loop would not end.
    static void GoTo(Window editor, int tabs, int page) {
        auto &container = editor.Get<Z_TabContainer>(tabs);
        while (container.GetCurrentPage() != page) QTest::keyClick(container.tabBar(), Qt::Key_Right);
    }

    // Hides the user of the base class, so the steps of these tests go to the one that takes
    // pictures.
    Photographer user;
};

INSTANTIATE_TEST_SUITE_P(Sprachen, Handbuch, testing::Values("de", "en"));

// Parts come before what is made of them: first the profiles, then ALU and VORBAU, which take
// them, then GURT, and last VORBAU-ALU, which joins these three. Steps are queued in the order in
// which the dialogs open, where an inner dialog finishes before the outer one goes on.
TEST_P(Handbuch, AFirstSystemIsMadeAsItIsWritten) {
    Run(Befehl::editmodus);
    Select(Knotenart::Alle, {});
    user.Does([](Window dialog) {
        dialog.Type(3, u"MEINWERK"_s);
        dialog.Press(Z_Dialog::ok);
    });
    Run(Befehl::neu);
    const Z_ID eigener = GetNode().GetID();

    const struct {
        int node;
        const char *kurzbez, *bezeichnung;
        double breite;
        const char16_t *farbkennzeichen = u"";
    } profile[]{{13, "FS-53", "Schiene", 53},
                {14, "SW-60", "Achtkantwelle", 60},
                {15, "AL-37", "Lamelle", 37},
                {15, "ES-8", "Endstab", 52, u"ROLL_FARBKZ_AUSF_ENDSTAEBE"}};
    for (const auto &profil : profile) {
        // The profile can be captured by reference, since the press on neu below runs the step
        // within the same turn of the loop.
        user.Does([&](Window editor) {
            editor.Type(2, QString::fromUtf8(profil.kurzbez));
            editor.Type(4, QString::fromUtf8(profil.bezeichnung));
            editor.Type(15, Number(profil.breite));
            if (*profil.farbkennzeichen)
                editor.Choose(31, editor.Get<Z_ComboBox>(31).findText(ZGetText(QString::fromUtf16(profil.farbkennzeichen))));
            if (profil.node == 13) editor.SavePicture(Name("profil"));
            editor.Press(Z_Dialog::ok);
        });
        Open(profil.node, eigener).Press(neu);
    }

    BuildSystem(u"ALU"_s);
    user.Does([](Window panzer) {
        panzer.Type(8, u"ALU-37"_s);
        panzer.Type(24, u"3000"_s);
        panzer.Press(3);
        // Button 3 has opened the dialog of the lamelle step, and button 4 on row 0 of list 6
        // opens that of the endstab step, so the two are queued in this order.
        Edit(panzer, 6, 4, 0);
        panzer.Press(Z_Dialog::ok);
    });
    user.Does([](Window lamelle) {
        lamelle.Press(10);
        // Goes by the text in the current language, not by a fixed index; the entry has to lie
        // below the current one for the loop to end.
        while (lamelle.Get<Z_ComboBox>(7).currentText() != ZGetText(u"ROLL_PANZERPROFIL_VW_LAMELLEVARIABEL"_s))
            lamelle.Key(7, Qt::Key_Down);
        lamelle.Type(13, u"RPH/37"_s);
        lamelle.Press(Z_Dialog::ok);
    });
    TakeRow(u"AL-37"_s);
    user.Does([](Window endstab) {
        endstab.Press(10);
        endstab.Press(Z_Dialog::ok);
    });
    TakeRow(u"ES-8"_s);
    Open(20, eigener).Press(neu);

    BuildSystem(u"VORBAU"_s);
    user.Does([](Window kasten) {
        kasten.Type(8, u"V-165"_s);
        kasten.Type(25, u"165"_s);
        kasten.Type(27, u"165"_s);
        kasten.Press(3);
        kasten.SavePicture(Name("kasten"));
        kasten.Press(Z_Dialog::ok);
    });
    user.Does([](Window welle) {
        welle.Press(11);
        welle.Type(9, u"1"_s);
        welle.Press(Z_Dialog::ok);
    });
    TakeRow(u"SW-60"_s);
    Open(19, eigener).Press(neu);

    BuildSystem(u"GURT"_s);
    user.Does([](Window bedienung) {
        bedienung.Type(8, u"GURT"_s);
        bedienung.Press(Z_Dialog::ok);
    });
    Open(21, eigener).Press(neu);

    user.Does([](Window system) {
        system.Type(3, u"VORBAU-ALU"_s);
        system.Press(Z_Dialog::ok);
    });
    const Window systeme = Open(22, eigener);
    systeme.Press(neu);
    user.Does([](Window system) {
        GoTo(system, 5000, 2);
        const Window leisten = system.Panel(5200);
        while (leisten.Get<Z_ComboBox>(12).currentText() != ZGetText(u"ROLL_MATERIALBEZUGFUEHRUNGEN_STAMMDATEN_PROFILE"_s))
            leisten.Key(12, Qt::Key_Down);
        // Each press opens a chooser and uses up one of the three steps that take FS-53, queued
        // below.
        for (const int fuehrungsleiste : {13, 24, 44}) leisten.Press(fuehrungsleiste);
        GoTo(system, 5000, 4);
        for (const int list : {3, 9, 15}) system.Panel(5400).Press(list);
        system.SavePicture(Name("zuordnung"));
        system.Press(Z_Dialog::ok);
    });
    for (int i = 0; i < 3; ++i) TakeRow(u"FS-53"_s);
    // The same order as the lists 3, 9 and 15 above: VORBAU goes to the first, ALU to the second
    // and GURT to the third.
    for (const auto *const name : {u"VORBAU", u"ALU", u"GURT"}) {
        user.Does([](Window zuordnung) {
            zuordnung.Press(2);
            zuordnung.Press(Z_Dialog::ok);
        });
        TakeRow(QString::fromUtf16(name));
    }
    systeme.Key(5, Qt::Key_Return);

    EXPECT_TRUE(user.IsDone());
    EXPECT_EQ(user.GetMessages(), QStringList{});
    const auto system = UseCase<Z_Uc_RollladenSystem>()->Load(eigener, u"VORBAU-ALU"_s);
    ASSERT_TRUE(system);
    for (const auto *const liste :
         {&system->GetKastenSystemListe(), &system->GetPanzerSystemListe(), &system->GetBedienSystemListe()})
        EXPECT_EQ(liste->Anzahl(), 1);
}

TEST_P(Handbuch, ItsPicturesShowTheExample) {
    Open(22, hersteller);
    GetWindow().SavePicture(Name("hauptfenster"));
    Run(Befehl::editmodus);
    Open(22, hersteller).Get<Z_ListView>(5).SelectIndex(0);
    GetWindow().SavePicture(Name("bearbeitungsmodus"));
    Open(6, hersteller);
    GetWindow().SavePicture(Name("farben"));

    user.Does([](Window profil) {
        GoTo(profil, 4200, 2);
        Edit(profil.Panel(4700), 2, 4);
    });
    user.Does([](Window preis) { preis.SavePicture(Name("preis")); });
    Edit(Open(13, hersteller));

    const Window kaesten = Open(19, hersteller);
    kaesten.Get<Z_ListView>(5).selectAll();
    // No step is queued for this dialog, so the name is left for the next one that opens.
    user.picture = Name("massenaenderung");
    Run(Befehl::massenaenderung);
    user.picture = Name("verwendet");
    kaesten.Get<Z_ListView>(5).SelectIndex(0);
    user.Answers(Z_MessageBox::Yes);
    kaesten.Press(loeschen);

    user.Does([](Window texte) {
        texte.Type(6, u"texte.txt"_s);
        texte.SavePicture(Name("drucktexte"));
    });
    Run(Befehl::drucktexteExport);
    user.Does([](Window xml) {
        xml.Type(1, u"Export"_s);
        xml.SavePicture(Name("xml"));
    });
    Run(Befehl::xmlExport);
    EXPECT_TRUE(user.IsDone());
}

QString ReadFile(const QString &path) {
    QFile file{path};
    // An ASSERT needs a function that returns nothing, so a file that does not open is reported
    // here and reads as empty.
    EXPECT_TRUE(file.open(QIODevice::ReadOnly)) << path.toStdString();
    return QString::fromUtf8(file.readAll());
}

QString ReadText(const QString &name) { return ReadFile(QStringLiteral(SARVELIN_SOURCE) + u"/resources/texts/"_s + name); }

// Whoever renames a command or a field is reminded.
TEST_P(Handbuch, ItNamesWhatStandsOnTheScreen) {
    const QString language = QString::fromLatin1(GetParam());
    QStringList texts;
    // Drops the first word of a line, the key, and the marks of the shortcut keys: X &Neu becomes
    // Neu.
    for (const QString &line : ReadText(language + u".txt"_s).split(u'\n')) texts << line.section(u' ', 1).remove(u'&');
    static const QRegularExpression name{u"\\*\\*(.+?)\\*\\*"_s};
    for (auto found = name.globalMatch(ReadText(language + u".md"_s)); found.hasNext();) {
        const QString text = found.next().captured(1);
        EXPECT_TRUE(texts.contains(text)) << text.toStdString();
    }
}

// So that the numbers of pages in its text are right.
TEST_P(Handbuch, EachChapterHasItsPage) {
    const QString language = QString::fromLatin1(GetParam()), text = ReadText(language + u".md"_s);
    // The word boundary keeps /Type /Pages, the node above the pages of a PDF, out of the count.
    static const QRegularExpression chapter{u"^# (.+)$"_s, QRegularExpression::MultilineOption}, page{u"/Type /Page\\b"_s};
    int chapters = 0;
    for (auto found = chapter.globalMatch(text); found.hasNext();)
        EXPECT_TRUE(text.contains(u"\n%1. %2\n"_s.arg(++chapters).arg(found.next().captured(1)))) << chapters;
    const QString pdf = ReadFile(u"%1/help/%2/%2_Sarvelin.pdf"_s.arg(QCoreApplication::applicationDirPath(), language));
    // With one page for each chapter, the number of a chapter is also that of its page; a chapter
    // that runs over makes the counts differ.
    EXPECT_EQ(pdf.count(page), chapters);
}

} // namespace
