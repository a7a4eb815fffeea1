// Locks on parts of a file against other programs. The system's usual ones belong to the whole process, which loses them all as
// soon as it closes that file anywhere: a file dialog that has looked what the file is would be enough, and other programs would
// take the database for closed. These end only with the descriptor that took them. Both kinds respect each other.
#pragma once

// SQLite takes its locks so from now on.
void ZKeepLocksOfSqlite();

// False while somebody else has locked this byte.
bool ZLockByte(int descriptor, long place);
