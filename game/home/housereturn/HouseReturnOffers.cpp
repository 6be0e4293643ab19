// What the VHouseReturnLogic sells: the currency of the festival that has come back, and its packs of furniture.
#include "engine/scene/Application.h"
#include "game/festival/VMainFestivalCurrencyCompleteDialog.h"
#include "game/festival/packs/FurniturePacks.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnLogic.h"
#include "game/home/housereturn/VMainReturnGouseCoinPackageDialog.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/story/VStoryLogic.h"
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

// Tells him once that he needs no more of the currency.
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

static Ref<VRoomData> currentRoom() { return VUserData::Current()->ownedHouses->currentRoom(); }

void VHouseReturnLogic::OnTryToShowFurniturePackageDialog(Callback<> closeCallback, int furnitureId, int roomId) {
    if (!Application::hasNetwork)
        GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
    else if (Helper::IsEventPlay() && !Helper::IsResourceForOpenReady())
        PreloadFestivalResource();
    else if (Helper::IsEventPlay() && ShowFurniturePackageDialog(closeCallback, furnitureId, roomId, "click"))
        return;
    closeCallback();
}

Dialog VHouseReturnLogic::ShowFurniturePackageDialog(Callback<> closeCallback, int furnitureId, int roomId,
                                                     const std::string& popSlot) {
    auto festival = Helper::GetCurFestivalEntry();
    if (festival)
        return FurniturePacks::Show(festival, roomId == FurniturePacks::NONE ? currentRoom()->id() : roomId,
                                    furnitureId, std::move(closeCallback), popSlot);
    Log::Error("No entry found for festival id '{0}'!", Helper::GetCurFestivalId());
    return nullptr;
}

Dialog VHouseReturnLogic::TryPopFurniturePackageDialogCallback(const std::string& popSlot) {
    if (!Helper::IsInHouseReturnRoom()) return nullptr;
    auto room = currentRoom();
    List<FurniturePacks::Offer> offers;
    for (auto [shownId, soldId] : Helper::GetFesRoomFurnitureIapIdMapping(room->id()))
        offers.push_back({shownId, soldId, Helper::GetFurniturePackagePanelPopupKey(shownId)});
    return FurniturePacks::ShowDue(Helper::GetCurFestivalEntry(), *room, offers, popSlot);
}
