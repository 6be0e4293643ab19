/*
 * Applies TABLE_LOADER to VTableItem, whose columns and rows the header declares.
 */
#include "game/tables/defs/VTableItem.h"

TABLE_LOADER(VTableItem);
