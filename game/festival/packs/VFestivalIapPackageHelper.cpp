#include "game/festival/packs/VFestivalIapPackageHelper.h"

#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/VGameTableTools.h"

static VFestivalIapPackageHelper::Festival runningFestival() {
    return HouseQueries::GetFestivalByFestivalId(VFestivalHelper::CurrentRunningFestival());
}

// ---- the larger packs ----
bool VFestivalIapPackageHelper::HaveIapGroupPackage() {
    auto festival = runningFestival();
    return festival && std::ranges::any_of(festival->IapGroupId, [](int id) { return id != 0; });
}

bool VFestivalIapPackageHelper::IsIapGroupPackageSoldOut() {
    auto festival = runningFestival();
    return !festival || std::ranges::all_of(festival->IapGroupId, [](int id) {
        auto pack = VTableManager::GetIapStoreByID(id);
        return !pack || VGameTableTools::IsSoldOut(pack);
    });
}

bool VFestivalIapPackageHelper::IsIapGroupPackageOffered() {
    return HaveIapGroupPackage() && !IsIapGroupPackageSoldOut() &&
           !FestivalPrices::HoldsEnoughForAll(runningFestival()->PlatformId);
}

bool VFestivalIapPackageHelper::IsSingleGroupPackage() {
    auto festival = runningFestival();
    return festival && Holds(festival->IapGroupId, 0);
}

// ---- furniture ----
List<int> VFestivalIapPackageHelper::FurnitureIn(int packId) {
    auto pack = VTableManager::GetIapStoreByID(packId);
    auto item = pack ? VTableManager::GetItemByID(pack->ItemId) : nullptr;
    if (!item || VUserDataUtils::GetSubType(item) != VItemType::FURNITURE_PACKAGE) return {};
    return GameUtils::SplitStringToIds(item->TypeParam, ';');
}

// Also packs that the shop no longer has.
static List<int> packIdsOf(VFestivalIapPackageHelper::Room room, VFestivalIapPackageHelper::Festival festival) {
    List<int> ids;
    if (!festival) festival = runningFestival();
    const int index = festival && room ? IndexOf(festival->FestivalRoomId, room->Id) : -1;
    if (index < 0) return ids;
    for (int id : index == 0 ? festival->FurniturePackageRoom1Id : festival->FurniturePackageRoom2Id)
        if (id > 0) ids.push_back(id);
    return ids;
}

VFestivalIapPackageHelper::Packs VFestivalIapPackageHelper::GetCurrentFestivalFurniturePackage(Room room,
                                                                                               Festival festival) {
    Packs packs;
    for (int id : packIdsOf(room, festival))
        if (auto pack = VTableManager::GetIapStoreByID(id)) packs.push_back(pack);
    return packs;
}

int VFestivalIapPackageHelper::FurniturePackageCount(Room room, Festival festival) {
    return packIdsOf(room, festival).Count();
}

bool VFestivalIapPackageHelper::IsFurnitureBelongsToFurniturePackage(int furnitureId, int packId) {
    return FurnitureIn(packId).Contains(furnitureId);
}

bool VFestivalIapPackageHelper::IsFurnitureObtained(const Packs& packs) {
    for (auto pack : packs)
        for (int itemId : FurnitureIn(pack->Id))
            if (bool isOwned = false; !VGameTableTools::IsItemFurnitureOrGroup(itemId, isOwned) || !isOwned)
                return false;
    return true;
}

bool VFestivalIapPackageHelper::IsFurniturePackageSoldOut(const Packs& packs) {
    return std::ranges::all_of(packs, VGameTableTools::IsSoldOut);
}

// ---- where he is ----
static VFestivalIapPackageHelper::Room currentFestivalRoom() {
    auto room = VRoomChapterHelper::OwnShownRoom();
    const std::string id = room ? VFestivalHelper::GetFestivalIdForRoomId(room->id()) : "";
    return !id.empty() && id == VFestivalHelper::CurrentRunningFestival() ? room->entry() : nullptr;
}

bool VFestivalIapPackageHelper::IsInCurrentFestivalRoom() { return bool(currentFestivalRoom()); }

bool VFestivalIapPackageHelper::HasFurnitureToSellInCurrentRoom() { return HasFurnitureToSell(currentFestivalRoom()); }

bool VFestivalIapPackageHelper::HasFurnitureToSell(Room room) {
    const Packs packs = GetCurrentFestivalFurniturePackage(room);
    return !IsFurniturePackageSoldOut(packs) && !IsFurnitureObtained(packs);
}
