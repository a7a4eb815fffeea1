// The data that measuring applications need of roller shutters: one XML file a manufacturer, with its roller-shutter
// systems, their box systems and the heights of the boxes.
#pragma once

#include "host/exchange/Z_ExchangeItem.h"

class IWorkSpace;

class Z_Sarvelin_ExportAufmass {
public:
    Z_Sarvelin_ExportAufmass(IWorkSpace &workspace, QString folder) : workspace_{workspace}, folder_{std::move(folder)} {}

    // Writes the files into a folder of their own below the given one. Answers when that has ended.
    std::unique_ptr<Z_ExchangeItemClass> Run() const;

private:
    IWorkSpace &workspace_;
    const QString folder_;
};
