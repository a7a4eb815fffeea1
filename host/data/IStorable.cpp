/*
 * Copies through a row, which FromDataContainer ignores if the tables differ.
 */
#include "host/data/IStorable.h"

bool IStorable::CopyFrom(const IStorable &source) {
    Z_DataContainer row{source.GetDataContainerDef()};
    source.ToDataContainer(row);
    FromDataContainer(row);
    return true;
}
