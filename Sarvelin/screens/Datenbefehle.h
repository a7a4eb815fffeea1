// The commands that work on all data at once: packages, the take-over and the check of references. Each asks the user first.
#pragma once

#include "host/base/Z_ID.h"

// A data package of these manufacturers, without any of everything, in a folder that the user chooses.
bool DatenpaketErstellen(const Z_Zid_Array &hersteller);
// One that the user chooses.
bool DatenpaketEinspielen();
// The predecessor's data are offered where there are any, or where the settings say so.
bool IsDataOvertakeOffered();
// After a question. False when it has failed.
bool RunDataOvertake();
void CheckInvalidReferences();
