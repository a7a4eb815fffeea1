#include "Meldung.h"

#include "base/Z_Error.h"
#include "module/Z_Resource.h"

void Refuse(const char *textKey, const char *) { ZGetActiveErrorHandler().AddInfo(ZGetText(QString::fromLatin1(textKey))); }
