#pragma once

// What he has reached in a day or a period that is over, and has not come for. It flies at once, and is no play of his.
void PayUnasked(const List<int>& chestIds, const std::string& slot);
