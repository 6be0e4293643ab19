#pragma once
#include "game/tables/Table.h"

namespace VMatch3 {
// The rules read some tables so often that they keep them in a form of their own. True once after each reload, when
// that has to be made anew: a reload leaves the old rows where they are, so the first row tells.
template <class T> bool NoticeChange(const T& table, const TableRow*& seen) {
    const TableRow* first = table.entries.Count() ? table.entries[0].get() : nullptr;
    return std::exchange(seen, first) != first;
}
}  // namespace VMatch3
