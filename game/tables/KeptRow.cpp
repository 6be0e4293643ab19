/*
 * Stores the cells of a row that differ from the table's empty row, and builds a full row from
 * them on demand. Cells without a stored value come from EmptyRow, and stored columns that the
 * table no longer has are skipped. Built rows are shared: records with equal cells for the same
 * table get the same pointer.
 */
#include "game/tables/KeptRow.h"

#include "engine/data/Codec.h"

KeptRow::KeptRow() = default;

KeptRow::KeptRow(const Table& table, const TableRow& row, const List<std::string>& columns) {
    const List<std::string> empty = table.EmptyRow();
    for (const auto& column : table.Columns().members()) {
        const auto index = static_cast<size_t>(column.value);
        const bool isWanted = columns.empty() || columns.Contains(std::string(column.name));
        if (isWanted && row.strCol[index] != empty[index]) cells[std::string(column.name)] = row.strCol[index];
    }
}

// Makes each row once. It stays as long as the game runs, as a table's own rows do.
const TableRow* KeptRow::find(const Table& table, const Function<TableRow*(const List<std::string>&)>& make) const {
    static Dict<std::string, std::unique_ptr<const TableRow>> made;
    std::string key = table.GetInstanceFile();
    // Tabs can separate the parts because LoadTable cuts its cells at tabs.
    for (const auto& [column, cell] : cells) key += '\t' + column + '\t' + cell;
    auto& row = made[key];
    // Also true after an earlier make that threw, so the row is then tried again.
    if (!row) {
        List<std::string> all = table.EmptyRow();
        for (const auto& [column, cell] : cells)
            if (const int index = table.ColumnIndex(column); index >= 0) all[static_cast<size_t>(index)] = cell;
        row.reset(make(all));
    }
    return row.get();
}
