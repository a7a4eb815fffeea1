/*
 * Throws the error for damaged bytes; its record text stays empty without SetRecord.
 */
#include "host/base/Z_PackedBlob.h"

#include "host/base/Z_Resource.h"

void Z_PackedBlob::ThrowDamaged() const {
    const QString record = table_ ? ZGetRecordText(*table_, name_) : QString{};
    throw Z_DamageError{EvaluateString(ZGetText(u"ZST_MSG_BESCHAEDIGT"_s), record)};
}
