// How the module shows its numbers: with the units and the currency of the client. The formats are there also when
// the neighbour that knows them does not answer, and stay the same until the module ends.
#pragma once

#include "Sarvelin/frame/ModuleSingleton.h"
#include "host/base/Z_NumberFormat.h"

class Z_ZSarvelinFormatFactory : public IObject, public ModuleSingleton<Z_ZSarvelinFormatFactory> {
public:
    Z_ZSarvelinFormatFactory();

    const Z_UnitFormat &GetMillimeterFormat() const { return millimeter_; }
    const Z_UnitFormat &GetMeterFormat() const { return meter_; }
    const Z_UnitFormat &GetSquareMeterFormat() const { return squareMeter_; }
    const Z_UnitFormat &GetCubicMeterFormat() const { return cubicMeter_; }
    const Z_UnitFormat &GetPieceFormat() const { return piece_; }
    const Z_UnitFormat &GetFieldFormat() const { return field_; }
    const Z_UnitFormat &GetKilogramFormat() const { return kilogram_; }
    const Z_UnitFormat &GetFaFormat() const { return fa_; }
    const Z_UnitFormat &GetMinuteFormat() const { return minute_; }
    const Z_UnitFormat &GetDegreeFormat() const { return degree_; }
    const Z_UnitFormat &GetPercentFormat() const { return percent_; }
    const Z_UnitFormat &GetKilogramPerSquareMeterFormat() const { return kilogramPerSquareMeter_; }
    const Z_UnitFormat &GetNumberFormat() const { return number_; }
    // Amounts as they are typed and listed; the currency format groups them, as price files do.
    const Z_UnitFormat &GetPriceFormat() const { return price_; }
    const Z_UnitFormat &GetPriceListFormat() const { return price_; }
    const Z_CurrencyFormat &GetCurrencyFormat() const { return currency_; }

    QString GetPieceUnit() const { return piece_.GetSymbol(); }
    QString GetMeterUnit() const { return meter_.GetSymbol(); }
    // The symbol of a profile's stored quantity unit: 1 is the piece, everything else the metre.
    static QString GetMengeneinheit(int mengeneinheit) {
        return mengeneinheit == 1 ? GetInstance()->GetPieceUnit() : GetInstance()->GetMeterUnit();
    }

private:
    Z_UnitFormat millimeter_, meter_, squareMeter_, cubicMeter_, piece_, field_, kilogram_, fa_, minute_;
    Z_CurrencyFormat currency_;
    Z_UnitFormat price_, degree_, percent_, kilogramPerSquareMeter_, number_;
};
