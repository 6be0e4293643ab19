// Making a row reads all its columns: much code, so it is compiled here once.
#include "game/tables/Tables.h"

#define MAKE_ROW(Name) \
    TableRow* VTable##Name::makeRow(List<std::string> cells) const { return new Entry(std::move(cells)); }
TABLES(MAKE_ROW)
