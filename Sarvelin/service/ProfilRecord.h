// The records of profiles and wooden slats, which the answers about systems and connections contain.
#pragma once

#include "Sarvelin/service/Answer.h"

class Z_Sarvel_RollladenleistenHolz;

// The kind says which values the record gets, whatever the profile itself is stored as: 1 roller-shutter, 2 box,
// 3 curtain, 4 additional, 5 reinforcement profile. The first two have no formula.
void BuildProfilRecord(Z_ExchangeItemClass &record, int profilart, Z_ID profil, const QString &formel, ServiceContext &context);

// With the aluminium part that goes with the slat.
void BuildRollladenleisteHolzRecord(Z_ExchangeItemClass &record, const Z_Sarvel_RollladenleistenHolz &leiste,
                                    ServiceContext &context);
