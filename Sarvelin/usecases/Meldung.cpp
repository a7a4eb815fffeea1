/*
 * Turns two Latin-1 text keys into QString and passes them to ZRefuse.
 */
#include "Meldung.h"

#include "screen/Z_MessageBox.h"

void Refuse(const char *textKey, const char *captionKey) { ZRefuse(QString::fromLatin1(textKey), QString::fromLatin1(captionKey)); }
