#include "game/festival/VFestivalIapPackageHelper.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/tables/VGameTableTools.h"

static List<int> contentsOf(Row<VTableIapStore::Entry> pack) {
    List<int> ids;
    auto item = pack ? VTableManager::GetItemByID(pack->ItemId) : nullptr;
    if (!item || VUserDataUtils::GetSubType(item) != VItemType::FURNITURE_PACKAGE) return ids;
    for (const std::string& cell : Split(item->TypeParam, ';')) ids.push_back(ParseInt(cell));
    return ids;
}

int VFestivalIapPackageHelper::FurniturePackageCount(Room room, Festival festival) {
    const int index = IndexOf(festival->FestivalRoomId, room->Id);
    if (index < 0) return 0;
    auto& packs = index == 0 ? festival->FurniturePackageRoom1Id : festival->FurniturePackageRoom2Id;
    return static_cast<int>(std::ranges::count_if(packs, [](int id) { return id > 0; }));
}

bool VFestivalIapPackageHelper::IsFurnitureBelongsToFurniturePackage(int furnitureId, int packId) {
    return contentsOf(VTableManager::GetIapStoreByID(packId)).Contains(furnitureId);
}

bool VFestivalIapPackageHelper::IsFurnitureObtained(Festival, const Rows<VTableIapStore>& packs) {
    for (auto pack : packs)
        for (int itemId : contentsOf(pack))
            if (bool isOwned = false; !VGameTableTools::IsItemFurnitureOrGroup(itemId, isOwned) || !isOwned)
                return false;
    return true;
}

bool VFestivalIapPackageHelper::IsFurniturePackageSoldOut(Room, Festival, const Rows<VTableIapStore>& packs) {
    return std::ranges::all_of(packs, VGameTableTools::IsSoldOut);
}
