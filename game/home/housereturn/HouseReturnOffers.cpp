// What the event sells: the festival's currency, and its packs of furniture.
#include "engine/scene/Application.h"
#include "game/festival/VFestivalIapPackageHelper.h"
#include "game/festival/VMainFestivalCurrencyCompleteDialog.h"
#include "game/festival/VMainFestivalFurniturePackageDialog.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnLogic.h"
#include "game/home/housereturn/VMainReturnGouseCoinPackageDialog.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/story/VStoryLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using Helper = VHouseReturnHelper;
using Dialog = Ref<VGameDialogBase>;

// ---- its currency ----

void VHouseReturnLogic::On(HouseReturnEvents::TryAutoShowReturnCoinPackage&) {
    if (!Helper::CanOpenCoinPackageDialog(true)) return;
    Helper::HouseReturnData()->LastAutoShowCoinPackageSec = Helper::LocalSeconds();
    Send<HouseReturnEvents::ShowHouseReturnCoinPackage>();
}

void VHouseReturnLogic::On(HouseReturnEvents::ShowHouseReturnCoinPackage&) {
    VMainReturnGouseCoinPackageDialog::Show(Helper::GetCurHouseReturnEntry(), Helper::GetCurFestivalEntry());
}

// Once: he needs no more of it.
Dialog VHouseReturnLogic::ShowFestivalCurrencyCompleteDialog() {
    if (!Helper::IsEventPlay()) return nullptr;
    const std::string festivalId = Helper::GetCurFestivalId();
    if (Helper::IsCurrencyEnough(festivalId) || !Helper::CheckFestivalCurrencyEnough()) return nullptr;
    auto dialog = VUIManager::PushDialog<VMainFestivalCurrencyCompleteDialog>("Main_Festival_Currency_Complete_Dialog",
                                                                              {.bundleName = festivalId});
    dialog->InitHouseReturn(festivalId);
    Helper::HouseReturnData()->RecordCurrencyEnoughId(festivalId);
    return dialog;
}

void VHouseReturnLogic::On(GameEvents::OnPurchaseSuccessDialogClose& e) {
    if (!Helper::IsInHouseReturnFestival() || Helper::GetCurFestivalEntry()->CurrencyPackageId != e.IapId) return;
    if (VUIManager::GetTop().as<VMainDialog>() && !VStoryLogic::IsRunningOrDue() && !VGameRuntime::IsIntroRunning())
        ShowFestivalCurrencyCompleteDialog();
}

// ---- its furniture ----

namespace {
using Festival = Helper::Festival;
using Packs = std::array<int, 2>;  // below 1: none
constexpr int NONE = -1;
constexpr const char* BIG_DIALOG = "Main_Festival_Furniture_Package_Big_Dialog";  // of a room's only pack
constexpr const char* SMALL_DIALOG = "Main_Festival_Furniture_Package_Small_Dialog";
constexpr const char* DOUBLE_DIALOG = "Main_Festival_Furniture_Package_Double_Dialog";

Ref<VRoomData> currentRoom() { return VUserData::Current()->ownedHouses->currentRoom(); }

bool isOnSale(int packId) {
    auto pack = VTableManager::GetIapStoreByID(packId);
    return pack && !VGameTableTools::IsSoldOut(pack);
}

Ref<VMainFestivalFurniturePackageDialog> showPacks(Festival festival, const char* name, Packs packs, int furnitureId,
                                                   Callback<> closeCallback, const std::string& popSlot) {
    auto dialog = VUIManager::PushDialogIfNotExist<VMainFestivalFurniturePackageDialog>(
        name, {.bundleName = festival->PlatformId});
    if (dialog) dialog->Init(festival->PlatformId, packs[0], packs[1], furnitureId, std::move(closeCallback), popSlot);
    return dialog;
}

// The groups after which the pack is offered: "7;8".
std::string panelOf(Festival festival, int packId) {
    int index = IndexOf(festival->FurniturePackageRoom1Id, packId);
    if (index >= 0) return festival->GetFurniturePackageRoom1PanelByIndex(index);
    return festival->GetFurniturePackageRoom2PanelByIndex(IndexOf(festival->FurniturePackageRoom2Id, packId));
}

bool isDue(Festival festival, const VRoomData& room, int shownId, int soldId) {
    if (!isOnSale(soldId) || Preferences.GetInt(Helper::GetFurniturePackagePanelPopupKey(shownId)) != 0) return false;
    return std::ranges::all_of(Split(panelOf(festival, shownId), ';'), [&](const std::string& cell) {
        int groupId = 0;
        auto group = TryParse(cell, groupId) ? room.getFurnitureGroup(groupId) : nullptr;
        return group && group->decorated();
    });
}
}  // namespace

bool VHouseReturnLogic::OnTryToShowFurniturePackageDialog(Callback<> closeCallback, int furnitureId, int roomId) {
    if (!Application::hasNetwork)
        GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
    else if (Helper::IsEventPlay() && !Helper::IsResourceForOpenReady())
        PreloadFestivalResource();
    else if (Helper::IsEventPlay() && ShowFurniturePackageDialog(closeCallback, furnitureId, roomId, "click"))
        return true;
    closeCallback();
    return false;
}

static std::optional<Packs> packsOfRoom(Festival festival, int roomId) {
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

Dialog VHouseReturnLogic::ShowFurniturePackageDialog(Callback<> closeCallback, int furnitureId, int roomId,
                                                     const std::string& popSlot) {
    Festival festival = Helper::GetCurFestivalEntry();
    if (!festival) {
        Log::Error("No entry found for festival id '{0}'!", Helper::GetCurFestivalId());
        return nullptr;
    }
    const auto packs = packsOfRoom(festival, roomId == NONE ? currentRoom()->id() : roomId);
    if (!packs) return nullptr;
    const int first = (*packs)[0], second = (*packs)[1];
    const bool hasTwo = first > 0 && second > 0;
    auto showOne = [&](int packId) {
        return showPacks(festival, hasTwo ? SMALL_DIALOG : BIG_DIALOG, {packId, NONE},
                         furnitureId < 1 ? NONE : furnitureId, closeCallback, popSlot);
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
    return showPacks(festival, DOUBLE_DIALOG, *packs, NONE, closeCallback, popSlot);
}

// Each pack once in a period, when he has bought the groups that it has looks for.
Dialog VHouseReturnLogic::TryPopFurniturePackageDialogCallback(const std::string& popSlot) {
    if (!Helper::IsInHouseReturnRoom()) return nullptr;
    auto room = currentRoom();
    Festival festival = Helper::GetCurFestivalEntry();
    auto packs = Helper::GetFesFurniturePackage(room->entry(), true);
    if (VFestivalIapPackageHelper::IsFurniturePackageSoldOut(room->entry(), festival, packs)) return nullptr;
    for (auto [shownId, soldId] : Helper::GetFesRoomFurnitureIapIdMapping(room->id())) {
        if (!isDue(festival, *room, shownId, soldId)) continue;
        Preferences.SetInt(Helper::GetFurniturePackagePanelPopupKey(shownId),
                           VTimeUtils::TimeToDateInt(VTimeUtils::GetNormalRefreshTime()));
        const bool isOnlyPack = VFestivalIapPackageHelper::FurniturePackageCount(room->entry(), festival) == 1;
        auto dialog = showPacks(festival, isOnlyPack ? BIG_DIALOG : SMALL_DIALOG, {shownId, NONE}, NONE, {}, popSlot);
        if (dialog) dialog->SetIntervalBeforePreview();
        return dialog;
    }
    return nullptr;
}
