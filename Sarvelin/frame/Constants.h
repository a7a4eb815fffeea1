// Texts that several parts of the module share.
#pragma once

#include "host/base/Z_LStringW.h"

// The name under which the host and its other modules know this one.
inline const QString &GetModuleKey() {
    static const QString key = u"sarvelin32"_s;
    return key;
}

// Tables of the predecessor's data.
inline const Z_LStringW BTR_TABLE_ROLLADEN = u"BTR_ROLLADEN.DAT_U"_s;
inline const Z_LStringW BTR_TABLE_STD = u"BTR_STD.XH0_U"_s;
