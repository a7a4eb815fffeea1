/*
 * Sets up the formats for units, currency and plain numbers when the factory is constructed. Unit
 * and Currency ask the client data for symbols and decimals, and their defaults stay where no
 * answer comes. Some formats are built from others, price_ from currency_ for instance, so those
 * must be declared earlier in the class: members are initialized in order of declaration.
 */
#include "Sarvelin/frame/Z_ZSarvelinFormatFactory.h"

#include "Sarvelin/frame/Auswaehler.h"
#include "host/base/Z_Resource.h"

namespace {

// Fixed keeps the decimals given here; the symbol may still come from the client.
enum class Decimals { Client, Fixed };

// The defaults hold where the client's units say nothing. A unit that is known without its decimals has two.
Z_UnitFormat Unit(int requestCode, QString text, int decimals, Decimals whose = Decimals::Client) {
    if (const auto answer = Ask(u"ZCS32"_s, u"$ZBS_FILL_UNIT"_s, u"request"_s, {{u"id"_s, Z_ID{requestCode}}})) {
        answer->Read(u"key", text);
        // Kilograms have 3 decimals without an answer, 2 if the answer lacks them, otherwise the
        // client's number. Millimetres keep 2 throughout.
        if (whose == Decimals::Client && !answer->Read(u"nkstellen", decimals)) decimals = 2;
    }
    return Z_UnitFormat{text, decimals};
}

Z_CurrencyFormat Currency() {
    QString symbol = u"€"_s, decimalSeparator, groupSymbol, grouping;
    int decimals = 2;
    if (const auto answer = Ask(u"ZCS32"_s, u"$ZBS_FILL_MANDANTEN_WAEHRUNG"_s, u"request"_s)) {
        answer->Read(u"symbol", symbol);
        answer->Read(u"nkstellen", decimals);
        answer->Read(u"dezimaltrennzeichen", decimalSeparator);
        answer->Read(u"gruppierungssymbol", groupSymbol);
        answer->Read(u"zifferngruppierung", grouping);
    }
    Z_CurrencyFormat format{symbol, decimals};
    // This has to precede the grouping test, which compares with the separator now in force.
    if (!decimalSeparator.isEmpty()) format.SetDecimalSeparator(decimalSeparator[0]);
    // One sign can't do both: 1.234 would be read as 1,234.
    if (grouping == u"IEZIFFERNGRUPP_GROUPSIZE_3" && !groupSymbol.isEmpty() && groupSymbol[0] != format.GetDecimalSeparator())
        format.SetThousandSeparator(groupSymbol[0]);
    return format;
}

} // namespace

// clang-format off
Z_ZSarvelinFormatFactory::Z_ZSarvelinFormatFactory()
    : millimeter_{Unit(10104, u"mm"_s, 2, Decimals::Fixed)},
      meter_{Unit(10102, u"m"_s, 2)},
      squareMeter_{Unit(10105, u"m2"_s, 3)},
      cubicMeter_{Unit(10106, u"m3"_s, 3)},
      piece_{Unit(10101, u"Stck"_s, 0)},
      field_{Unit(10110, u"Feld"_s, 0)},
      kilogram_{Unit(10107, u"kg"_s, 3)},
      fa_{Unit(10108, u"fa"_s, 2)},
      minute_{Unit(10112, u"min"_s, 2, Decimals::Fixed)},
      currency_{Currency()},
      price_{currency_.GetSymbol(), currency_.GetNbrOfDecimals()},
      degree_{ZGetText(u"ZST_GRAD"_s), 2},
      percent_{u"%"_s, 2},
      kilogramPerSquareMeter_{kilogram_.GetSymbol() + u'/' + squareMeter_.GetSymbol(), 3},
      number_{QString{}, 3} {}
// clang-format on
