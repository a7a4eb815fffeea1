// The use cases stand behind this door; until they do, nothing is behind it.
#pragma once

#include "exchange/Z_ExchangeItem.h"

class IWorkSpace;
class Z_Error;

inline void RegisterUseCases(IWorkSpace *) {}
inline std::unique_ptr<Z_ExchangeItemClass> CallService(const QString &, const Z_ExchangeItemClass &, Z_Error *) { return nullptr; }
inline bool CreateExample(IWorkSpace &) { return false; }
