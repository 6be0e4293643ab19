// Numbers of tables that a screen tells as they stand, though they follow from what is given: discounts, say. A source
// leaves them to the build with the word "computed". Whoever types one is told when it promises too much.
#pragma once
#include "game/tables/Table.h"

namespace Promises {
constexpr const char* COMPUTED = "computed";

// The rows with 0 in place of "computed": tables can be loaded so, and what is right is computed from them.
std::string WithoutComputed(const std::string& text);
// The rows with the right numbers, once all tables are loaded. What is false is an error that names table, row and the
// right number.
std::string Complete(const Table& table, const std::string& text);
void Check();  // what several tables say together
}  // namespace Promises
