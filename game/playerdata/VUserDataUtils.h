// Kinds of items, and names for players who have none.
#pragma once
#include "engine/core/Vector.h"
#include "game/playerdata/PlayerTypes.h"

class VUserDataUtils {
public:
    static Vector3 GetAddItemPosOffset(int index);  // of the flying rewards: one in the middle, six around it
    static VItemType GetSubType(Row<VTableItem::Entry> item);
    static std::string GetRandomName();
    static int GetIndexInPlayerName(const std::string& lang);  // the column; of the Chinese names for other languages
};
