// A row of a table as it stood, in a record: what it promised then holds, though the table has changed or lost it
// since.
#pragma once
#include "engine/data/Record.h"
#include "game/tables/Table.h"

class KeptRow : public PlainRecord<KeptRow> {
public:
    KeptRow();
    KeptRow(const Table& table, const TableRow& row, const List<std::string>& columns = {});  // none named: all

    template <class T> Row<typename T::Entry> In(const T& table) const {
        auto make = [&table](const List<std::string>& cells) { return table.makeRow(cells); };
        return static_cast<const typename T::Entry*>(find(table, make));
    }

private:
    const TableRow* find(const Table& table, const Function<TableRow*(const List<std::string>&)>& make) const;

    SAVED(Dict<std::string, std::string>, cells);  // by the names of their columns; empty ones are left out
};
