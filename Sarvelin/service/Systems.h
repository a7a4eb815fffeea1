// The records of box, curtain and operation systems, with their active boxes, curtains and operations.
#pragma once

#include "Sarvelin/service/Answer.h"

class Z_Sarvel_BedienSystem;
class Z_Sarvel_KastenSystem;
class Z_Sarvel_PanzerSystem;

void BuildKastenSystemRecord(Z_ExchangeItemClass &record, const Z_Sarvel_KastenSystem &system, ServiceContext &context);
void BuildPanzerSystemRecord(Z_ExchangeItemClass &record, const Z_Sarvel_PanzerSystem &system, ServiceContext &context);
void BuildBedienSystemRecord(Z_ExchangeItemClass &record, const Z_Sarvel_BedienSystem &system, ServiceContext &context);
