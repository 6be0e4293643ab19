// What the pages of the manage dialog hand out. It is granted at once, and flies when that dialog closes.
#pragma once
#include "game/activities/chests/ChestRewards.h"

void GrantOnPage(int itemId, int count, const std::string& slot);
// Grants what the chest holds, and answers with how many of each item.
Dict<int, int> GrantPointChest(Row<VTableQuestActivityReward::Entry> chest, bool isDoubled, const std::string& slot);
