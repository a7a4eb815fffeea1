// The commands that write master data into text files and read them back: each asks in its dialog, then runs its job.
#pragma once

class Z_Pac_Basis;

void ExportDrucktexte(Z_Pac_Basis &pac);
void ImportDrucktexte(Z_Pac_Basis &pac);
void ExportPreise(Z_Pac_Basis &pac);
void ImportPreise(Z_Pac_Basis &pac);
