// What may be typed into the module's edits. Each call makes a new validator; the edit that gets it owns it.
#pragma once

#include "Sarvelin/frame/Z_ZSarvelinFormatFactory.h"
#include "host/base/Z_Validator.h"

class Z_SarvelinValidatorFactory : public IObject, public ModuleSingleton<Z_SarvelinValidatorFactory> {
public:
    using Number = std::unique_ptr<Z_NumberValidator>;
    using Formats = Z_ZSarvelinFormatFactory;

    // Free text: transfer files separate their fields with "|".
    std::unique_ptr<Z_StringValidator> CreateStringValidator() const { return std::make_unique<Z_StringValidator>(u"|"_s); }

    // With the lowest and the highest number, or without limits.
    Number CreateMillimeterValidator(auto... range) const { return Create(&Formats::GetMillimeterFormat, range...); }
    Number CreateMeterValidator(auto... range) const { return Create(&Formats::GetMeterFormat, range...); }
    Number CreateSquareMeterValidator(auto... range) const { return Create(&Formats::GetSquareMeterFormat, range...); }
    Number CreateKilogramValidator(auto... range) const { return Create(&Formats::GetKilogramFormat, range...); }
    Number CreateMinuteValidator(auto... range) const { return Create(&Formats::GetMinuteFormat, range...); }
    Number CreatePercentValidator(auto... range) const { return Create(&Formats::GetPercentFormat, range...); }
    Number CreatePriceValidator(auto... range) const { return Create(&Formats::GetPriceFormat, range...); }
    Number CreateDegreeValidator(auto... range) const { return Create(&Formats::GetDegreeFormat, range...); }
    Number CreateNumberValidator(auto... range) const { return Create(&Formats::GetNumberFormat, range...); }

    // Pieces are counted.
    Number CreatePieceValidator(int lowest = Z_IntValidator::least, int highest = Z_IntValidator::most) const {
        return std::make_unique<Z_IntValidator>(Formats::GetInstance()->GetPieceFormat(), lowest, highest);
    }
    // Red, green or blue.
    Number CreateFarbwertValidator() const { return std::make_unique<Z_IntValidator>(0, 255); }
    Number CreateAusfNrValidator() const { return std::make_unique<AusfNr>(); }

    // Of typed numbers.
    QChar GetDecimalSeparator() const { return Formats::GetInstance()->GetNumberFormat().GetDecimalSeparator(); }

private:
    // Of a variant: "7" is stored as "0007".
    struct AusfNr : Z_IntValidator {
        AusfNr() : Z_IntValidator{0, 9999} {}
        QString ToStored(const QString &valid) const override {
            const QString number = Z_IntValidator::ToStored(valid);
            return number.isEmpty() ? number : number.rightJustified(4, u'0');
        }
    };

    static Number Create(const Z_UnitFormat &(Formats::*format)() const, auto... range) {
        return std::make_unique<Z_NumberValidator>((Formats::GetInstance()->*format)(), double(range)...);
    }
};
