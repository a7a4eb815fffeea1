// What is done to all data at once: the take-over of the predecessor's, and the check of what neighbours know.
#pragma once

class IWorkSpace;
class Z_Report;

// Whether any of the module's tables has a record.
bool HoldsData(IWorkSpace &workspace);
// Whether there is anything to take over from the predecessor; then it takes the place of all that the module holds, and
// its own table goes, unless something in it could not be read. All or nothing.
bool HasLegacyData(IWorkSpace &workspace);
bool TakeOverLegacyData(IWorkSpace &workspace);
// Reports the article and profile numbers that the neighbours don't know, and damaged records; true when there are any.
bool FindInvalidReferences(IWorkSpace &workspace, Z_Report &report);
