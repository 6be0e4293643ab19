/*
 * Expands TABLE_LOADER once for each table in the TABLES list.
 */
#include "game/tables/Tables.h"

#define LOADER(Name) TABLE_LOADER(VTable##Name);
TABLES(LOADER)
