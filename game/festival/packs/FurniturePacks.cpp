#include "game/festival/packs/FurniturePacks.h"

#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/festival/packs/VMainFestivalFurniturePackageDialog.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

namespace {
using FurniturePacks::Festival;
using FurniturePacks::NONE;
using PackDialog = Ref<VMainFestivalFurniturePackageDialog>;
using Packs = std::array<int, 2>;                                                     // below 1: none
constexpr const char* BIG_DIALOG = "Main_Festival_Furniture_Package_Big_Dialog";      // of a room's only pack
constexpr const char* SMALL_DIALOG = "Main_Festival_Furniture_Package_Small_Dialog";  // of one of two
constexpr const char* DOUBLE_DIALOG = "Main_Festival_Furniture_Package_Double_Dialog";

bool isOnSale(int packId) {
    auto pack = VTableManager::GetIapStoreByID(packId);
    return pack && !VGameTableTools::IsSoldOut(pack);
}

PackDialog push(Festival festival, const char* name, Packs packs, int furnitureId, Callback<> closeCallback,
                const std::string& popSlot) {
    auto dialog = VUIManager::PushDialogIfNotExist<VMainFestivalFurniturePackageDialog>(
        name, {.bundleName = festival->PlatformId});
    if (dialog) dialog->Init(festival->PlatformId, packs[0], packs[1], furnitureId, std::move(closeCallback), popSlot);
    return dialog;
}

std::optional<Packs> packsOfRoom(Festival festival, int roomId) {
    const int index = IndexOf(festival->FestivalRoomId, roomId);
    if (index < 0) {
        Log::Error("Current room is not a festival room!");
        return std::nullopt;
    }
    const Packs packs = index == 0 ? festival->FurniturePackageRoom1Id : festival->FurniturePackageRoom2Id;
    if (packs[0] > 0 || packs[1] > 0) return packs;
    Log::Error("Both iap id is null!");
    return std::nullopt;
}

// The groups after which the pack is offered: "7;8".
std::string panelOf(Festival festival, int packId) {
    const int index = IndexOf(festival->FurniturePackageRoom1Id, packId);
    if (index >= 0) return festival->GetFurniturePackageRoom1PanelByIndex(index);
    return festival->GetFurniturePackageRoom2PanelByIndex(IndexOf(festival->FurniturePackageRoom2Id, packId));
}

bool isDue(Festival festival, const VRoomData& room, const FurniturePacks::Offer& offer) {
    const std::string panel = panelOf(festival, offer.shownId);
    if (panel.empty() || !isOnSale(offer.soldId) || Preferences.GetInt(offer.shownKey) != 0) return false;
    return std::ranges::all_of(Split(panel, ';'), [&](const std::string& cell) {
        int groupId = 0;
        auto group = TryParse(cell, groupId) ? room.getFurnitureGroup(groupId) : nullptr;
        return group && group->decorated();
    });
}
}  // namespace

Ref<VGameDialogBase> FurniturePacks::Show(Festival festival, int roomId, int furnitureId, Callback<> closeCallback,
                                          const std::string& popSlot) {
    const auto packs = packsOfRoom(festival, roomId);
    if (!packs) return nullptr;
    const int first = (*packs)[0], second = (*packs)[1];
    const bool hasTwo = first > 0 && second > 0;
    auto showOne = [&](int packId) {
        return push(festival, hasTwo ? SMALL_DIALOG : BIG_DIALOG, {packId, NONE}, furnitureId < 1 ? NONE : furnitureId,
                    closeCallback, popSlot);
    };
    if (furnitureId >= 1) {
        for (int packId : *packs)
            if (VFestivalIapPackageHelper::IsFurnitureBelongsToFurniturePackage(furnitureId, packId))
                return showOne(packId);
        Log::Error("furniture {0} does not belong to both iap {1} and {2}!", furnitureId, first, second);
        return nullptr;
    }
    if (!hasTwo) return showOne(std::max(first, second));
    if (!isOnSale(first)) return showOne(second);
    if (!isOnSale(second)) return showOne(first);
    return push(festival, DOUBLE_DIALOG, *packs, NONE, closeCallback, popSlot);
}

Ref<VGameDialogBase> FurniturePacks::ShowDue(Festival festival, const VRoomData& room, const List<Offer>& offers,
                                             const std::string& popSlot) {
    auto offer = std::ranges::find_if(offers, [&](const Offer& offer) { return isDue(festival, room, offer); });
    if (offer == offers.end()) return nullptr;
    Preferences.SetInt(offer->shownKey, VTimeUtils::TimeToDateInt(GameDate::Now()));
    const bool isOnlyPack = VFestivalIapPackageHelper::FurniturePackageCount(room.entry(), festival) == 1;
    PackDialog dialog =
        push(festival, isOnlyPack ? BIG_DIALOG : SMALL_DIALOG, {offer->shownId, NONE}, NONE, {}, popSlot);
    if (dialog) dialog->SetIntervalBeforePreview();
    return dialog;
}
