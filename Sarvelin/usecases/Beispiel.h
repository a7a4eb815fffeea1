// A manufacturer with everything that one has, to try the program with: for tests, benchmarks and newcomers.
#pragma once

#include "host/base/Z_ID.h"

#include <QString>

// Builds the manufacturer through the use cases, as a user would. All or nothing; the empty id when it failed.
Z_ID CreateBeispiel(const QString &kurzbez = QStringLiteral("MUSTERWERK"));
