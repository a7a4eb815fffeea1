// Locks on parts of a file against other programs. The system's usual ones belong to the whole process, which loses them all as
// soon as it closes that file anywhere: a file dialog that has looked what the file is would be enough, and other programs would
// take the database for closed. These end only with the descriptor that took them. Both kinds respect each other.
#pragma once

// SQLite takes its locks so from now on.
void ZKeepLocksOfSqlite();

// False while somebody else has locked this byte.
bool ZLockByte(int descriptor, long place);

// Each computer that uses a file has locked a byte of its own from here on, far behind the end of any file.
constexpr long computersByte = 1L << 60;

// False while another one does: then the file is in a folder on the network. "isUsing" takes this one's lock.
bool ZIsForThisComputer(int descriptor, bool isUsing);
