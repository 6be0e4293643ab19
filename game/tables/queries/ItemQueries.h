// Items, and the pictures and frames that players show themselves with.
#pragma once
#include "game/playerdata/PlayerTypes.h"
#include "game/tables/queries/Search.h"

struct ItemQueries {
    static int GetItemId(VItemType type, const std::string& param);  // 0: none
    static int GetItemIdOfType(VItemType type);                      // of the currencies and their like; 0 for others
    static std::string GetItemIcon(int itemId);
    static Row<VTableBooster::Entry> GetBoosterForItem(int itemId);
    static Row<VTableItem::Entry> GetBoosterItemCfg(VItemType type, const std::string& booster);  // also unlimited ones

    static int GetItemIdForHeadSculpture(int id);  // -1: none
    static int GetItemIdForHeadFrame(int id);      // -1: none
    static std::string GetAvatarIconPath(Row<VTableItem::Entry> item);
    static bool IsAvatarTemplate(const std::string& path, std::string& fileName);  // an animated one, not a picture
    static int GetDefaultHeadIconId();                                             // 0: none
    static int GetDefaultHeadFrameId(const std::string& type);
};
