// Tables as people edit them: content/Tables/<table>.txt. Columns go by their names without ID_, in lower case. A row
// names only what it holds, one column a line:
//
//   id: 1
//   init_coin: 1000
//
// or many rows share a line of names:
//
//   id | name | unlock_level
//   7  | pear | 12
//
// "id: 7, 8" makes two rows that hold the same. The row with the id * gives what the rows below it leave out. Lines
// with # are for readers.
#pragma once
#include "game/tables/Table.h"

// As the game reads it. Raises Error, with the line, for what the table cannot hold.
std::string TableFromSource(const Table& table, const std::string& source);
