/*
 * Writes records of the predecessor into its tables, runs TakeOverLegacyData and checks what the
 * database then holds. For the conversions, Expect prints the loaded objects as lines, with names
 * in place of ids, and compares them with a table in the test. Many of the values written are
 * their own byte offsets, so a line shows which place of the record a field came from. The later
 * tests cover failure, repetition, damaged records and the question when there is something to
 * take over.
 */
#include "tests/upgrade/LegacyTables.h"

#include "Sarvelin/frame/Constants.h"
#include "Sarvelin/upgrade/Datenpflege.h"
#include "Sarvelin/upgrade/legacy/LegacyObjects.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "tests/usecases/UseCaseTest.h"

namespace {

using SystemTest = UseCaseTest<Z_Uc_Sarvelin, Z_Uc_Ausfuehrungspaletten, Z_Uc_Ausfuehrungstabellen>;

// Creates the predecessor's main table, empty, before each test; GetLines, Name and Describe turn
// the objects taken over into the text that Expect compares.
class LegacyTakeOver : public SystemTest {
protected:
    // All objects of these tables, a line each: their values, and for record ids the names behind them.
    template <class... T> void Expect(const std::string &lines) {
        ASSERT_TRUE(TakeOverLegacyData(*database));
        // The newlines at both ends match those just inside the parentheses of the raw strings.
        // The types' lines follow in the order of the template arguments.
        EXPECT_EQ('\n' + (GetLines<T>() + ...).join(u'\n').toStdString() + '\n', lines);
    }

    LegacyTable records{*database, BTR_TABLE_ROLLADEN};

private:
    template <class T> QStringList GetLines() {
        // Starts anew for each type. The null id prints as -, an id of no type named below as ?.
        // All names share one map, so with equal ids the later type's would win.
        names_ = {{Z_ID{}, u"-"_s}};
        Name<Z_Sarvell_Hersteller, Z_Sarvel_Rabattgruppe, Z_Sarvel_AusfGruppe, Z_Sarvel_AusfPalette, Z_Sarvel_AusfTabelle,
             Z_Sarvel_ProfileAllg, Z_Sarvel_RollladenleistenHolz, Z_Sarvel_BedienSystem, Z_Sarvel_PanzerSystem,
             Z_Sarvel_KastenSystem>();
        QStringList lines;
        const auto liste = database->LoadObjects(T{});
        for (const T &object : *liste) lines << Describe(object);
        return lines;
    }

    template <class... T> void Name() {
        const auto name = [this](const auto &liste) {
            for (const auto &object : *liste) names_[object.GetZid()] = object.GetName();
        };
        (name(database->LoadObjects(T{})), ...);
    }

    // Turns a value into text by its shape, calling itself for the parts. The first branch that
    // fits wins: an object with a table becomes columns joined by |, a struct with Fields goes in
    // round brackets, a range in square ones. A null value becomes empty, so a null number differs
    // from 0.
    template <class T> QString Describe(const T &value) const {
        QStringList parts;
        const auto describe = [&](const auto &...part) { ((parts << Describe(part)), ...); };
        if constexpr (requires { T::table; }) {
            std::apply([&](const auto &...column) { describe(value.*column.member...); }, EntriesOf<T>());
            return parts.join(u'|');
        } else if constexpr (requires { value.template Get<0>(); }) {
            [&]<size_t... index>(std::index_sequence<index...>) { describe(value.template Get<index>()...); }
            (std::make_index_sequence<T::partCount>{});
        } else if constexpr (requires { T::Fields(value); }) {
            std::apply(describe, T::Fields(value));
            return u'(' + parts.join(u' ') + u')';
        } else if constexpr (requires { value.begin(); } && !std::same_as<T, QString> && !std::same_as<T, QByteArray>) {
            for (const auto &element : value) describe(element);
            return u'[' + parts.join(u' ') + u']';
        } else if constexpr (requires { typename T::Plain; }) return value.IsNull() ? QString{} : Describe(value.Get());
        else if constexpr (std::same_as<T, Z_ID>) return names_.value(value, u"?"_s);
        else if constexpr (std::same_as<T, Z_MultiLanguageText>) return value.GetText(u"de"_s);
        else if constexpr (std::is_arithmetic_v<T>) return QString::number(value);
        else return value;
        return parts.join(u' ');
    }

    QHash<Z_ID, QString> names_;
};

} // namespace

// A table entry prints as its kind and number: the records AR, AK, AP, AE and AZ become kinds 0 to
// 4, so that AZ 7 is 4/0007.
TEST_F(LegacyTakeOver, Ausfuehrungen) {
    // The key 5 is padded to 05, and " 12,5 " gives 12.5 despite its blanks and comma, while the
    // blank after the name stays.
    records.Add(LegacyBytes{"RB", 140}.Text(4, u"5"_s).Text(48, u"Gruppe 5 "_s).Text(108, u" 12,5 "_s));
    records.Add(LegacyBytes{"AG", 140}.Text(4, u"A "_s).Text(48, u"Holz"_s));
    records.Add(LegacyBytes{"AF", 140}.Text(4, u"12 "_s).Text(48, u"Eiche"_s),
                {{u"11"_s, u"Tanne"_s}, {u"12"_s, u"Eichentext"_s}});
    // Adds no line of its own: 000 is the palette farbneutral, to which the AR record below refers
    // at 108.
    records.Add(LegacyBytes{"AF", 140}.Text(4, u"000"_s));
    records.Add(LegacyBytes{"AZ", 220}.Text(4, u"7  "_s).Text(108, u"12 "_s).Text(114, u"A "_s));
    records.Add(LegacyBytes{"AR", 220}.Text(4, u"1"_s).Text(108, u"000"_s).Text(114, u"A"_s).Text(118, u" 7"_s));
    records.Add(LegacyBytes{"AK", 220}.Text(4, u"2"_s).Text(108, u"99"_s));
    records.Add(LegacyBytes{"AP", 220}.Text(4, u"3"_s));
    records.Add(LegacyBytes{"AE", 220}.Text(4, u"4"_s));
    records.Add(LegacyBytes{"AK", 220}.Text(4, u"  0"_s).Text(114, u"A"_s));
    Expect<Z_Sarvel_Rabattgruppe, Z_Sarvel_AusfGruppe, Z_Sarvel_AusfPalette, Z_Sarvel_AusfTabelle>(R"(
STANDARD|05|Gruppe 5 |12.5|
STANDARD|A|Holz|
STANDARD|1|farbneutral|farbneutral|1||||||
STANDARD||12|Eiche|1|||||Eichentext|
STANDARD|1|1|0000|A|-|-|
STANDARD|2|1|0000||farbneutral||
STANDARD|4|1|0000||farbneutral||
STANDARD|5|1|0000||farbneutral||
STANDARD|4||0007|A|12||
STANDARD|0||0001|A|farbneutral|4/0007|
STANDARD|1||0002|-|-|-|
STANDARD|2||0003|-|-|-|
STANDARD|3||0004|-|-|-|
)");
}

TEST_F(LegacyTakeOver, Profile) {
    records.Add(LegacyBytes{"RB", 140}.Text(4, u"05"_s));
    records.Add(LegacyBytes{"AZ", 220}.Text(4, u"7"_s));
    records.Add(LegacyBytes{"AR", 220}.Text(4, u"1"_s));
    records.Add(LegacyBytes{"AK", 220}.Text(4, u"2"_s));
    records.Add(LegacyBytes{"AE", 220}.Text(4, u"4"_s));

    const auto profil = [](const char *kind, int size, const QString &kurzbez, std::initializer_list<int> numbers) {
        return LegacyBytes{kind, size}.Text(4, kurzbez).Text(48, kurzbez + u" lang"_s).Text(142, u"S142"_s).Numbers(numbers);
    };
    // Writes one variant block at start, and the text at bestellnummer, which lies 72 or 74 bytes
    // behind start depending on the record. With start 54 the numbers land at 74, 102 and 112,
    // printed as 102|112|74; @123 becomes @0123.
    const auto ausfuehrung = [](LegacyBytes record, int start, int bestellnummer) {
        return record.Text(start, u"@123"_s)
            .Numbers({start + 20, start + 48, start + 58})
            .Text(start + 44, u"5"_s)
            .Text(start + 68, u"17"_s)
            .Text(bestellnummer, u"B1"_s);
    };
    const auto of = [](const char *kind, int size, const QString &kurzbez, const QString &nummer) {
        return LegacyBytes{kind, size}.Text(4, kurzbez).Text(26, nummer);
    };
    records.Add(ausfuehrung(profil("VP", 466, u"V"_s, {158, 168}), 194, 266), {{u"V"_s, u"V Text"_s}});
    // Texts lie 60 bytes apart from 204, their numbers 8 apart from 1104 and 6 apart from 1224.
    // The blank second text is left out; the third moves up to position 1 but keeps its own
    // numbers, at 1104 + 2 * 8 and 1224 + 2 * 6, which gives (1 4 3 B).
    records.Add(profil("ZP", 1320, u"Z"_s, {184, 194})
                    .Text(166, u"1"_s)
                    .Text(204, u"L*1.5"_s)
                    .Text(1104, u"0.5"_s)
                    .Text(1224, u"12"_s)
                    .Text(264, u"  "_s)
                    .Text(324, u"B"_s)
                    .Text(1120, u"3"_s)
                    .Text(1236, u"4"_s));
    records.Add(ausfuehrung(of("ZA", 326, u"Z"_s, u"7"_s), 54, 126));
    records.Add(profil("PP", 264, u"P"_s, {174, 184, 194, 204, 214, 224}).Text(166, u"2"_s).Text(170, u"2"_s));
    records.Add(ausfuehrung(of("PA", 322, u"P"_s, u" 4"_s), 48, 122).Text(120, u"8"_s));
    records.Add(profil("KP", 264, u"K"_s, {174, 184, 194, 204, 214, 224}).Text(166, u"1"_s).Text(170, u"1"_s));
    // The 9 at 120 is expected in its line, while the 8 at the same place of PA and RA is expected
    // as 0.
    records.Add(ausfuehrung(of("KA", 322, u"K"_s, u"2"_s), 48, 122).Text(120, u"9"_s));
    records.Add(LegacyBytes{"KZ", 2010}.Text(4, u"K"_s).Text(108, u"X"_s).Text(130, u"Z"_s).Text(608, u"2.5"_s));
    // Numbers lie 10 bytes apart from 48, so 78 is place 3 and 168 place 12. Both are expected in
    // one table, as its first two rows, which puts the rows of a table nine places apart. Empty
    // rows are kept as (0 -), up to ten in all.
    records.Add(LegacyBytes{"KV", 2960}.Text(4, u"K "_s).Text(78, u"1000"_s).Text(1014, u"V"_s).Text(48 + 120, u"2000"_s));
    records.Add(profil("RP", 278, u"R"_s, {158, 168, 178, 188, 198, 208, 218, 228}));
    records.Add(ausfuehrung(of("RA", 322, u"R "_s, u"1"_s), 48, 122).Text(120, u"8"_s));
    // Not there: a profile, and an entry of a variant table.
    records.Add(of("RA", 322, u"X"_s, u"1"_s));
    records.Add(of("RA", 322, u"R"_s, u"9"_s));
    // Gets its variants anew.
    records.Add(profil("RP", 278, u"Q"_s, {}));
    // No RA record names Q, yet it is expected with one variant: 0/0001, the only entry of that
    // kind, its other fields empty.
    Expect<Z_Sarvel_ProfileAllg, Z_Sarvel_ProfileAusfuehrung>(R"(
STANDARD|V|V lang|5|1|0|0|158|168|S142|0|0|0|0|0|0||V Text|[] [] []
STANDARD|Z|Z lang|4|1|5|1|184|194|S142|0|0|0|0|0|0|||[(0 12 0.5 L*1,5) (1 4 3 B)] [] []
STANDARD|P|P lang|3|1|4|0|174|184|S142|204|214|224|194|0|0|||[] [] []
STANDARD|K|K lang|2|1|2|1|174|184|S142|204|214|224|0|0|0|||[] [(0 Z 2,5)] [(3 4 Verstärkungstabelle 4 [(1000 V) (2000 -) (0 -) (0 -) (0 -) (0 -) (0 -) (0 -) (0 -) (0 -)])]
STANDARD|R|R lang|1|1|1|0|158|168|S142|208|218|228|178|188|198|||[] [] []
STANDARD|Q|Q lang|1|1|1|0|0|0|S142|0|0|0|0|0|0|||[] [] []
STANDARD|V|5|5/0000|@0123|B1|17|0|242|252|214|05|
STANDARD|Z|4|4/0007|@0123|B1|17|0|102|112|74|05|
STANDARD|P|3|3/0004|@0123|B1|17|0|96|106|68|05|
STANDARD|K|1|1/0002|@0123|B1|17|9|96|106|68|05|
STANDARD|R|0|0/0001|@0123|B1|17|0|96|106|68|05|
STANDARD|Q|0|0/0001|||||||||
)");
}

TEST_F(LegacyTakeOver, Systeme) {
    records.Add(LegacyBytes{"KP", 264}.Text(4, u"Welle"_s));
    records.Add(LegacyBytes{"PP", 264}.Text(4, u"Lamelle"_s));
    records.Add(LegacyBytes{"RP", 278}.Text(4, u"Schiene"_s));
    // It has no name, and stands in no empty place.
    records.Add(LegacyBytes{"RP", 278});

    records.Add(LegacyBytes{"BS", 2580}
                    .Text(4, u" B "_s)
                    .Text(48, u"B lang"_s)
                    .Text(108, u"S108"_s)
                    .Numbers({124, 134, 144})
                    .Text(154, u"x"_s)
                    .Text(340, u"Gurt"_s)
                    .Text(362, u"Gurt lang"_s)
                    .Numbers({422, 432, 442, 452})
                    .Text(462, u"G"_s)
                    .Text(464, u"x"_s)
                    .Text(500, u"Motor"_s),
                {{u"B"_s, u"B Text"_s}, {u"B/.\\Gurt"_s, u"Gurttext"_s}});
    // Completes the entry Gurt of system B. Its blocks are 178 bytes apart, A1 at 278 and A2 at
    // 456, so the 9 at 612 has the place of the 2 at 434; it is expected as 0, as is the -5.
    records.Add(LegacyBytes{"BE", 5462}
                    .Text(4, u"B"_s)
                    .Text(26, u"Gurt"_s)
                    .Text(48, u"Welle"_s)
                    .Numbers({70, 80})
                    .Text(90, u"-5"_s)
                    .Text(278, u"A1"_s)
                    .Text(378, u"3,00"_s)
                    .Text(434, u"2"_s)
                    .Text(456, u"A2"_s)
                    .Text(612, u"9"_s));
    records.Add(LegacyBytes{"PS", 1780}
                    .Text(4, u"P"_s)
                    .Text(48, u"P lang"_s)
                    .Text(180, u"Alu"_s)
                    .Text(202, u"Alu lang"_s)
                    .Numbers({262, 272, 282, 292})
                    .Text(302, u"x"_s));
    records.Add(LegacyBytes{"PE", 4300}
                    .Text(4, u"P"_s)
                    .Text(26, u"Alu"_s)
                    .Text(48, u"1"_s)
                    .Text(50, u"1"_s)
                    .Text(52, u"Lamelle"_s)
                    .Text(74, u"H/1.5"_s)
                    .Numbers({144})
                    .Text(188, u"5"_s)
                    .Text(190, u"2"_s)
                    .Text(192, u"fehlt"_s));
    // Choices count from 1 in the record and from 0 in the result: the 2 at 154 and the 4 at 166
    // become 1 and 3.
    records.Add(LegacyBytes{"KS", 1800}
                    .Text(4, u"K"_s)
                    .Text(48, u"K lang"_s)
                    .Text(138, u"S138"_s)
                    .Text(154, u"2"_s)
                    .Text(166, u"4"_s)
                    .Numbers({156, 168})
                    .Text(200, u"K25"_s)
                    .Text(222, u"K25 lang"_s)
                    .Numbers({282, 292, 302, 314})
                    .Text(312, u"x"_s)
                    .Text(324, u"Aussen"_s));
    // The rows are 82 bytes apart: 130 = 48 + 82 and 180 = 98 + 82. The second has only these two
    // codes and is expected without a profile.
    records.Add(LegacyBytes{"KE", 2500}
                    .Text(4, u"K"_s)
                    .Text(26, u"K25"_s)
                    .Text(48, u"1"_s)
                    .Text(50, u"Welle"_s)
                    .Numbers({72, 82})
                    .Text(92, u"x"_s)
                    .Text(96, u"1"_s)
                    .Text(98, u"M"_s)
                    .Text(102, u"x"_s)
                    .Text(130, u"Z"_s)
                    .Text(180, u"2"_s));
    records.Add(LegacyBytes{"KG", 1700}
                    .Text(4, u"K"_s)
                    .Text(26, u"K25"_s)
                    .Numbers({48, 58})
                    .Text(90, u"P"_s)
                    .Text(750, u"Alu"_s)
                    .Numbers({1398}));

    LegacyBytes system{"RS", 1634};
    system.Text(4, u"R"_s)
        .Text(48, u"R lang"_s)
        .Text(160, u"3"_s)
        .Text(214, u"2"_s)
        .Text(216, u"0"_s)
        .Numbers({218, 274, 284, 294, 304, 314});
    // Nine marks lie two bytes apart from 228. Every second one is set, so they print as
    // 1|0|1|0|1|0|1|0|1 and a shift by one would show.
    for (const int mark : {228, 232, 236, 240, 244}) system.Text(mark, u"x"_s);
    system.Text(324, u"2"_s)
        .Text(348, u"Schiene"_s)
        .Text(392, u"Z392"_s)
        .Text(454, u"Schiene"_s)
        .Text(564, u"Z564"_s)
        .Text(604, u"Z604"_s)
        .Text(644, u"3"_s)
        .Text(734, u"Schiene"_s)
        .Text(778, u"Z778"_s)
        .Text(818, u"Z818"_s)
        .Text(858, u"2"_s)
        .Text(916, u"K"_s)
        .Text(1006, u"x"_s)
        .Text(1034, u"P"_s)
        .Text(1174, u"fehlt"_s)
        .Text(1482, u"B"_s)
        .Text(1532, u"x"_s);
    records.Add(system, {{u"R"_s, u"R Text"_s}, {u"R/./oben"_s, u"obentext"_s}});
    records.Add(LegacyBytes{"RO", 200}
                    .Text(4, u"R"_s)
                    .Text(26, u"oben"_s)
                    .Text(48, u"1"_s)
                    .Text(54, u"HAM4"_s)
                    .Numbers({64, 108, 150, 160})
                    .Text(74, u"2"_s)
                    .Text(76, u"Schiene"_s)
                    .Text(98, u"BLM3"_s)
                    .Text(140, u"BAM2"_s),
                {{u"R/./oben"_s, u"obentext"_s}});
    records.Add(
        LegacyBytes{"RU", 120}.Text(4, u"R"_s).Text(26, u"unten"_s).Text(48, u"2"_s).Text(54, u"HAM3"_s).Numbers({64, 74}));
    Expect<Z_Sarvel_BedienSystem, Z_Sarvel_PanzerSystem, Z_Sarvel_KastenSystem, Z_Sarvel_RollladenSystem>(R"(
STANDARD|B|B lang|0|1||S108|124|134|144|1|B Text|[(0 Gurt Gurt lang 1 Gurttext 422 432 442 452 1 G  Welle  70 80 0 [(0 A1 3 2) (1 A2 0 0)]) (1 Motor  1  0 0 0 0 0   -  0 0 0 [])]
STANDARD|P|P lang|0|1|||[(0 Alu Alu lang 1  262 272 282 1 292 [(0 3 Lamelle  1 H/1,5 144) (1 5 -  5  0)])]
STANDARD|K|K lang|0|1||S138|1|3|156|168||[(0 K25 K25 lang 1  282 292 302 314 1 48 58 Aussen [(0 2 Welle  2 M 72 82 1 1) (1 4 -  5  0 0 0 0)] [(0 P Alu 1398)])]
STANDARD|R|R lang|0|1|||1|0|2|218|314|304|1|0|1|0|1|0|1|0|1|R Text|(1 274 284 294 0 - Schiene -    Z392 - Schiene - - - -       Z564 Z604 2 - - - - Schiene -       Z778 Z818 1) [(0 1 oben oben obentext 3 64 0 (Schiene ) 1 108 (- ) 3 150 160)] [(1 unten unten  3 64 74)] [(0 K 1)] [(0 P 0)] [(0 - 0) (1 B 1)]
)");
}

TEST_F(LegacyTakeOver, Leisten) {
    LegacyTable leisten{*database, BTR_TABLE_STD};
    LegacyBytes leiste{296};
    // Records of this table have no two-letter kind but the character 203 at their start.
    leiste.Text(0, QString{QChar{203}})
        .Text(4, u" L1 "_s)
        .Text(32, u"Leiste 1"_s)
        .Text(92, u"S92"_s)
        .Text(198, u"A198"_s)
        .Numbers({108, 118, 128, 138, 148, 158, 168, 178, 188, 266, 276, 286});
    // The print text here is the bare text, not the archive of named ones that the other Add
    // writes.
    leisten.Add(leiste.Get(), LegacyTable::ToBytes(u"Leistentext"_s));
    // This and the next two must yield no slat: 298 bytes instead of 296, a blank name, a first
    // character other than 203. Each starts from the good record, so one rule is tested at a time.
    leisten.Add(leiste.Get() + "xx");
    leisten.Add(LegacyBytes{leiste}.Text(4, u"    "_s).Get());
    leisten.Add(LegacyBytes{leiste}.Text(0, u"x"_s).Get());
    records.Add(LegacyBytes{"RS", 1634}.Text(4, u"R"_s).Text(324, u"1"_s).Text(326, u"L1"_s));
    Expect<Z_Sarvel_RollladenleistenHolz, Z_Sarvel_RollladenSystem>(R"(
-|L1|Leiste 1|1|S92|108|118|128|138|168|148|178|158|188|A198|266|276|286|Leistentext|
STANDARD|R||0|1|||0|0|0|0|0|0|0|0|0|0|0|0|0|0|0||(0 0 0 0 0 L1 - -     - - - - - -         0 - - - - - -         0) [] [] [] [] []
)");
}

TEST_F(LegacyTakeOver, ReplacesEverythingOrNothing) {
    auto *const useCase = UseCase<Z_Uc_Sarvelin>();
    Z_Sarvell_Hersteller alt;
    alt.SetKurzbez(u"ALT"_s);
    Insert(alt);
    Insert(Z_Sarvel_RollladenleistenHolz{});
    // 1ALT means that the old slat and the old manufacturer are still there, 0STANDARD that the
    // slat has gone and STANDARD stands first.
    const auto getState = [&] {
        return QString::number(Count<Z_Sarvel_RollladenleistenHolz>()) + useCase->GetHerstellerListe()->GetAt(0)->GetKurzbez();
    };

    // An empty table is nothing to take over.
    EXPECT_FALSE(HasLegacyData(*database));
    EXPECT_TRUE(TakeOverLegacyData(*database));
    EXPECT_EQ(getState(), u"1ALT"_s);

    records.Add(LegacyBytes{"RP", 278}.Text(4, u"R"_s));
    EXPECT_TRUE(HasLegacyData(*database));
    // Lets the profile's insertion fail midway; whatever was changed before it must be undone, so
    // the state has to be 1ALT again.
    LetFail(u"INSERT ON ROLL_PROFILEALLG"_s);
    EXPECT_FALSE(TakeOverLegacyData(*database));
    EXPECT_EQ(getState(), u"1ALT"_s);
    LetSucceed();
    EXPECT_TRUE(TakeOverLegacyData(*database));
    EXPECT_EQ(getState(), u"0STANDARD"_s);
    EXPECT_EQ(useCase->GetHerstellerID(u"STANDARD"_s), Z_Sarvell_Hersteller::standard);

    // Its table is gone.
    EXPECT_FALSE(HasLegacyData(*database));
    EXPECT_TRUE(TakeOverLegacyData(*database));
    EXPECT_EQ(getState(), u"0STANDARD"_s);
}

// Short, damaged and foreign records.
TEST_F(LegacyTakeOver, ReadsWhatIsThere) {
    records.Add(QByteArray{"R\0B", 3});
    records.Add(LegacyBytes{"rb", 140}.Get());
    // Ends after the key, so the name is expected as 30 blanks and the number as 0; print texts
    // that are no archive do not stop the record.
    records.Add(LegacyBytes{"RB", 8}.Text(4, u"5"_s).Get(), "no print texts");
    records.Add(LegacyBytes{"AG", 8}.Text(4, u"AB"_s).Get());
    // Ends after three characters of the name, which is filled up to 30. The four bytes of print
    // texts, read as a little-endian count, promise 2147483647 entries, though none follow.
    records.Add(LegacyBytes{"AF", 54}.Text(4, u"1"_s).Text(48, u"Eic"_s).Get(), QByteArray::fromHex("ffffff7f"));
    records.Add(LegacyBytes{"AR", 218}.Text(4, u"1"_s).Get());
    records.Add(LegacyBytes{"AZ", 400}.Text(4, u"1"_s).Get());
    const std::string blanks(30, ' ');
    Expect<Z_Sarvel_Rabattgruppe, Z_Sarvel_AusfGruppe>("\nSTANDARD|05|" + blanks + "|0|\nSTANDARD|AB||\n");
    EXPECT_EQ(database->LoadObjects(Z_Sarvel_AusfPalette{})->GetAt(1)->GetBezeichnung(), u"Eic"_s + u" "_s.repeated(27));
    Z_Sarvel_AusfTabelle own;
    own.SetAusfNr(u"0001"_s);
    EXPECT_EQ(Count(own), 1);
}

// What it holds is nowhere else, and nobody knows what all of it looks like.
TEST_F(LegacyTakeOver, KeepsTheOldTableWhenSomethingInItIsLost) {
    Z_Archive noText;
    noText.StoreInt32(1);
    noText.Store(u"Q"_s);
    noText.StoreInt32(2);
    noText.StoreBytes("??");
    // P is whole. The next four each lose something: an unreadable text, texts that are no
    // archive, 1.2,3 that is no number, and an unknown kind. That makes the 4 in the single
    // message.
    records.Add(LegacyBytes{"RP", 278}.Text(4, u"P"_s), {{u"P"_s, u"Text"_s}});
    records.Add(LegacyBytes{"RP", 278}.Text(4, u"Q"_s).Get(), noText.GetBytes());
    records.Add(LegacyBytes{"RP", 278}.Text(4, u"R"_s).Get(), "no print texts");
    records.Add(LegacyBytes{"RP", 278}.Text(4, u"S"_s).Text(158, u"1.2,3"_s));
    records.Add(LegacyBytes{"XX", 278});
    ASSERT_TRUE(TakeOverLegacyData(*database));
    QStringList profile;
    const auto liste = database->LoadObjects(Z_Sarvel_ProfileAllg{});
    for (const auto &profil : *liste) profile << profil.GetKurzbez() + profil.GetDrucktext().GetText(u"de"_s);
    EXPECT_EQ(profile, (QStringList{u"PText"_s, u"Q"_s, u"R"_s, u"S"_s}));
    ASSERT_EQ(log.GetLines().size(), 1u);
    EXPECT_EQ(log.GetLines()[0].text, EvaluateString(ZGetText("ROLL_MSG_LEGACY_UNVOLLSTAENDIG"), u"4"_s));
    EXPECT_TRUE(HasLegacyData(*database));
}

TEST_F(LegacyTakeOver, SlatsAloneReplaceNothing) {
    LegacyTable leisten{*database, BTR_TABLE_STD};
    leisten.Add(LegacyBytes{296}.Text(0, QString{QChar{203}}).Text(4, u"L1"_s).Get());
    // While the database holds data of its own, slats alone are no reason to replace them: the
    // call succeeds and takes nothing.
    const Z_ID group = Insert(Z_Sarvel_Rabattgruppe{});
    EXPECT_FALSE(HasLegacyData(*database));
    EXPECT_TRUE(TakeOverLegacyData(*database));
    EXPECT_EQ(Count<Z_Sarvel_RollladenleistenHolz>(), 0);

    // With the group gone, the same slats count as data to take over.
    Z_Sarvel_Rabattgruppe key;
    key.SetZid(group);
    ASSERT_TRUE(database->Delete(key));
    EXPECT_TRUE(HasLegacyData(*database));
    EXPECT_TRUE(TakeOverLegacyData(*database));
    EXPECT_EQ(Count<Z_Sarvel_RollladenleistenHolz>(), 1);
    EXPECT_FALSE(HasLegacyData(*database));
}

// Whoever brought the tables here may have changed that.
TEST_F(LegacyTakeOver, FindsNamesInAnyCase) {
    const QString name = BTR_TABLE_ROLLADEN.toLower();
    const auto execute = [&](const QString &sql) { ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(sql)); };
    // The fixture's own table goes first, so that only the one in lower case can be found.
    execute(u"DROP TABLE \"dbo\".\"%1\""_s.arg(BTR_TABLE_ROLLADEN));
    LegacyTable other{*database, name};
    other.Add(LegacyBytes{"AG", 140}.Text(4, u"A"_s));
    if (TestWorkSpace::GetPlace() == TestWorkSpace::Server)
        execute(
            u"DO $$ BEGIN EXECUTE format('ALTER TABLE dbo.%I RENAME btr_daten TO %I', '%1', 'BTR_DATEN'); END $$"_s.arg(name));
    EXPECT_TRUE(HasLegacyData(*database));
    EXPECT_TRUE(TakeOverLegacyData(*database));
    EXPECT_EQ(Count<Z_Sarvel_AusfGruppe>(), 1);
    EXPECT_FALSE(database->GetStatementExecutor().HasTable(name));
}
