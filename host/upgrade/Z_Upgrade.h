// Brings a module's data up to date, before anything else works with them.
#pragma once

class IForeignServiceProvider;
class Z_WorkSpace;

// Sends the module the steps that this database has not seen yet. Each is all or nothing, and comes again next time when it
// fails: then the answer is false, with a report, and nobody may work with the data.
bool ZRunUpgrade(Z_WorkSpace &workspace, IForeignServiceProvider &provider);
