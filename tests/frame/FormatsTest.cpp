/*
 * Checks how the formats for units and amounts are made from built-in defaults and the answers of
 * the module ZCS32, and that validators use the same formats. The factory keeps what it has
 * learned, so a test that changes the answers has to call Release before it asks for the instance
 * again. FormatsTest covers missing and failing answers, UnitsNeighbour covers given ones.
 */
#include "Sarvelin/frame/Z_SarvelinValidatorFactory.h"
#include "tests/frame/Neighbour.h"

namespace {

using Formats = Z_ZSarvelinFormatFactory;

QStringList ShowOne(const Formats &formats) {
    QStringList texts;
    // The order has to match the list of defaults below, because the two are compared position by
    // position.
    for (const auto *format :
         {&formats.GetMillimeterFormat(), &formats.GetMeterFormat(), &formats.GetSquareMeterFormat(),
          &formats.GetCubicMeterFormat(), &formats.GetPieceFormat(), &formats.GetFieldFormat(), &formats.GetKilogramFormat(),
          &formats.GetFaFormat(), &formats.GetMinuteFormat(), &formats.GetDegreeFormat(), &formats.GetPercentFormat(),
          &formats.GetKilogramPerSquareMeterFormat(), &formats.GetNumberFormat(), &formats.GetPriceFormat(),
          &formats.GetPriceListFormat(), &formats.GetCurrencyFormat()})
        texts << format->ToString(1);
    return texts;
}

const QStringList defaults{u"1,00 mm"_s,  u"1,00 m"_s,  u"1,000 m2"_s, u"1,000 m3"_s, u"1 Stck"_s, u"1 Feld"_s,
                           u"1,000 kg"_s, u"1,00 fa"_s, u"1,00 min"_s, u"1,00 °"_s,   u"1,00 %"_s, u"1,000 kg/m2"_s,
                           u"1,000"_s,    u"1,00 €"_s,  u"1,00 €"_s,   u"1,00 €"_s};

} // namespace

using FormatsTest = NeighbourTest;

TEST_F(FormatsTest, AreAllThereWithoutAnAnswer) {
    EXPECT_EQ(ShowOne(*Formats::GetInstance()), defaults);
    // The instance from the line above was made without the module. Without this release the newly
    // registered one would never be asked.
    Formats::Release(false);
    Register(u"ZCS32"_s);
    EXPECT_EQ(ShowOne(*Formats::GetInstance()), defaults);

    QStringList codes;
    // Keeps what follows the first equals sign, without the closing bracket: a request ending in
    // "(key=10104)" becomes "10104". The last request has nothing there and gives an empty text.
    for (const QString &request : TakeRequests()) codes << request.section(u'=', 1).remove(u')');
    EXPECT_EQ(codes, (QStringList{u"10104"_s, u"10102"_s, u"10105"_s, u"10106"_s, u"10101"_s, u"10110"_s, u"10107"_s, u"10108"_s,
                                  u"10112"_s, QString{}}));

    Formats::Release(false);
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    fail = true;
    EXPECT_EQ(ShowOne(*Formats::GetInstance()), defaults);
    // Each failed request leaves one line in the log, and the remaining ones are made nonetheless.
    // The formats fall back to their defaults.
    EXPECT_EQ(int(log.GetLines().size()), codes.size());
}

// Every unit request gets the same answer.
class UnitsNeighbour : public NeighbourTest {
protected:
    struct Units : IForeignServiceProvider {
        bool Init(const QString &, IWorkSpace *, Z_Error &) override { return true; }
        bool IsInitialised() const override { return true; }
        bool TakeExchangeContainer(const QString &, const Z_ExchangeItemClass &, Z_Error *) override { return true; }
        std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &,
                                                                   Z_Error *) override {
            // Returns copies, because the caller takes ownership while the test goes on changing
            // the originals. Any request other than the one for units gets the currency.
            if (name != u"$ZBS_FILL_UNIT") return std::make_unique<Z_ExchangeItemClass>(*currency);
            return std::make_unique<Z_ExchangeItemClass>(*unit);
        }
        std::unique_ptr<Z_ExchangeItemClass> unit = std::make_unique<Z_ExchangeItemClass>(u"u"_s),
                                             currency = std::make_unique<Z_ExchangeItemClass>(u"c"_s);
    };

    UnitsNeighbour() {
        auto provider = std::make_unique<Units>();
        // The registry owns the provider from the next line on. This pointer is for changing the
        // answers and is valid until the destructor unregisters the module.
        units = provider.get();
        Z_ServiceController::Register(u"ZCS32"_s, std::move(provider));
    }
    ~UnitsNeighbour() override { Z_ServiceController::Register(u"ZCS32"_s, nullptr); }

    Units *units;
};

TEST_F(UnitsNeighbour, RefinesTextsAndDecimals) {
    units->unit->Add(u"key"_s, u"x"_s);
    const auto &formats = *Formats::GetInstance();
    // Known without decimals means two, whatever the default.
    EXPECT_EQ(formats.GetSquareMeterFormat().ToString(1), u"1,00 x"_s);
    // The text is put together from two units, hence x/x, and this format stays at three decimals.
    EXPECT_EQ(formats.GetKilogramPerSquareMeterFormat().ToString(1), u"1,000 x/x"_s);

    Formats::Release(false);
    // With decimals given as 0, metres lose theirs, while millimetres and minutes still show two.
    units->unit->Add(u"nkstellen"_s, 0);
    EXPECT_EQ(Formats::GetInstance()->GetMeterFormat().ToString(1), u"1 x"_s);
    EXPECT_EQ(Formats::GetInstance()->GetMillimeterFormat().ToString(1), u"1,00 x"_s);
    EXPECT_EQ(Formats::GetInstance()->GetMinuteFormat().ToString(1), u"1,00 x"_s);
}

TEST_F(UnitsNeighbour, GroupsAmountsOnlyWhenThatIsUnambiguous) {
    const struct {
        QString symbol, grouping, decimalSeparator, text;
    } cases[] = {{u"."_s, u"IEZIFFERNGRUPP_GROUPSIZE_3"_s, u""_s, u"1.234,50 CHF"_s},
                 {u"."_s, u"IEZIFFERNGRUPP_NONE"_s, u""_s, u"1234,50 CHF"_s},
                 {u""_s, u"IEZIFFERNGRUPP_GROUPSIZE_3"_s, u""_s, u"1234,50 CHF"_s},
                 {u","_s, u"IEZIFFERNGRUPP_GROUPSIZE_3"_s, u""_s, u"1234,50 CHF"_s},
                 {u","_s, u"IEZIFFERNGRUPP_GROUPSIZE_3"_s, u"."_s, u"1,234.50 CHF"_s},
                 {u"."_s, u"IEZIFFERNGRUPP_GROUPSIZE_3"_s, u"."_s, u"1234.50 CHF"_s}};
    for (const auto &[symbol, grouping, decimalSeparator, text] : cases) {
        units->currency = std::make_unique<Z_ExchangeItemClass>(u"c"_s);
        units->currency->Add(u"symbol"_s, u"CHF"_s);
        units->currency->Add(u"gruppierungssymbol"_s, symbol);
        units->currency->Add(u"zifferngruppierung"_s, grouping);
        units->currency->Add(u"dezimaltrennzeichen"_s, decimalSeparator);
        EXPECT_EQ(Formats::GetInstance()->GetCurrencyFormat().ToString(1234.5), text);
        // The price format takes over the currency symbol but neither the grouping nor the
        // separator.
        EXPECT_EQ(Formats::GetInstance()->GetPriceFormat().ToString(1234.5), u"1234,50 CHF"_s);
        // Makes the next case ask for the currency again instead of seeing the formats of this
        // one.
        Formats::Release(false);
    }
}

TEST_F(FormatsTest, ValidatorsOfAUnitShareItsFormat) {
    const auto &validators = *Z_SarvelinValidatorFactory::GetInstance();
    const auto first = validators.CreatePercentValidator(-100000, 99.99), second = validators.CreatePercentValidator();
    // Compares addresses: the validator points to the factory's own format and has no copy.
    EXPECT_EQ(first->GetFormat(), &Formats::GetInstance()->GetPercentFormat());
    EXPECT_EQ(first->GetFormat(), second->GetFormat());
    EXPECT_EQ(std::pair(first->GetLowest(), first->GetHighest()), std::pair(-100000.0, 99.99));
    // Created without limits, the validator accepts a value far below the lower limit of the first
    // one, and the unit may be typed along with it.
    EXPECT_EQ(second->Check(u"-1000000 %"_s), IValidator::State::Valid);
    EXPECT_EQ(validators.CreateStringValidator()->Check(u"a|b"_s), IValidator::State::Impossible);
    EXPECT_EQ(validators.GetDecimalSeparator(), u',');
    // The number is filled up with zeros to four digits after the blank is dropped. An empty text
    // stays empty and does not become 0000.
    EXPECT_EQ(validators.CreateAusfNrValidator()->Read(u" 7"_s), u"0007"_s);
    EXPECT_EQ(validators.CreateAusfNrValidator()->Read(u""_s), u""_s);
}
