#include "game/festival/packs/VFestivalIapPackageLogic.h"

#include "game/activities/chests/VChestRewardDialog.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/packs/FestivalOffers.h"
#include "game/festival/packs/FurniturePacks.h"
#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/festival/packs/VMainFestivalIapPackageDialog.h"
#include "game/festival/packs/VPackageGroupData.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shop/ProductFace.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VFestivalIapPackageLogic, "VFestivalIapPackageLogic");

using Dialog = Ref<VGameDialogBase>;

void VFestivalIapPackageLogic::registerEvents() {
    OfferFestivalDialog(this, VPopEvent::festival_iap_group, [](VPopCondition) { return offerPackages(); });
    OfferFestivalDialog(this, VPopEvent::festival_furniture_package,
                        [](VPopCondition occasion) { return TryPopFurniturePackageDialog(NameOf(occasion)); });
    OfferNotice(this, Notice::FurniturePack, [] { return bool(TryPopFurniturePackageDialog("furniture")); });
    OfferNotice(this, Notice::FestivalPackages, &PayFreePackages);
}

// ---- the larger packs ----
static bool isOnSale() {
    return VFestivalIapPackageHelper::HaveIapGroupPackage() && !VFestivalIapPackageHelper::IsIapGroupPackageSoldOut();
}

bool VFestivalIapPackageLogic::OnTryToShowDialog() { return CanOpenFestivalPack(isOnSale(), true) && ShowDialog(); }

Dialog VFestivalIapPackageLogic::ShowDialog() {
    const char* name = VFestivalIapPackageHelper::IsSingleGroupPackage() ? "Main_Festival_Iap_Group_Pck_2_Dailog"
                                                                         : "Main_Festival_Iap_Group_Pck_Dailog";
    auto dialog = VUIManager::PushDialogIfNotExist<VMainFestivalIapPackageBase>(
        name, {.bundleName = VFestivalHelper::CurrentRunningFestival()});
    if (dialog) dialog->Init();
    return dialog;
}

// Once in a festival.
Dialog VFestivalIapPackageLogic::offerPackages() {
    const std::string key = Format("festival_iap_group_pop_date_for {0}", VFestivalHelper::CurrentRunningFestival());
    if (Preferences.GetInt(key) != 0 || !CanOpenFestivalPack(isOnSale(), false)) return nullptr;
    Preferences.SetInt(key, VTimeUtils::TimeToDateInt(VTimeUtils::GetLocalNow()));
    return ShowDialog();
}

// Whether furniture that comes with a pack can be bought now. With only one of the larger packs any such furniture can.
static bool sells(Row<VTableFestival::Entry> festival, int packId) {
    return std::ranges::any_of(festival->IapGroupId,
                               [packId](int id) { return id == packId || !VTableManager::GetIapStoreByID(id); });
}

void VFestivalIapPackageLogic::On(GameEvents::OpenDialogIfPackageIsOnSale& e) {
    const auto answer = e.callback;
    const bool shows = e.showDialog;
    auto festival = HouseQueries::GetFestivalByFestivalId(VFestivalHelper::CurrentRunningFestival());
    if (e.type == VFurnitureGroupGetWay::festival_iap_group) {
        if (festival && VFestivalIapPackageHelper::HaveIapGroupPackage() && sells(festival, e.packId))
            return answer(!shows || OnTryToShowDialog());
        if (shows) GameUtils::Prompt("TID_CODE_PACK_TIME_OVER");
        answer(false);
    } else if (e.type == VFurnitureGroupGetWay::furniture_iap_pck) {
        auto room = VRoomChapterHelper::OwnShownRoom();
        const auto packs =
            VFestivalIapPackageHelper::GetCurrentFestivalFurniturePackage(room ? room->entry() : nullptr);
        const bool isSold = festival && !VFestivalIapPackageHelper::IsFurniturePackageSoldOut(nullptr, festival, packs);
        answer(isSold && (!shows || OnTryToShowFurniturePackageDialog({}, FurniturePacks::NONE, FurniturePacks::NONE)));
    }
}

// An order may arrive long after its dialog was closed. So the package is his here, and not there.
static void takeBoughtPackage(int productId) {
    for (auto group : VTableManager::GetJigsawPackageGroup().entries)
        if (const int index = ShopQueries::GetIndexByIapId(group, productId); index != -1)
            VUserData::Current()->PackageGroupData->TakePackageReward(group->Id, index);
}

void VFestivalIapPackageLogic::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    takeBoughtPackage(e.id);
    auto festival = ProductFace::RunningFestival();
    if (festival && (Holds(festival->IapGroupId, e.id) || Holds(festival->FurniturePackageRoom1Id, e.id) ||
                     Holds(festival->FurniturePackageRoom2Id, e.id)))
        Send<GameEvents::FestivalIapPackageStateChanged>();
}

// ---- of furniture ----
bool VFestivalIapPackageLogic::OnTryToShowFurniturePackageDialog(const Callback<>& closeCallback, int furnitureId,
                                                                 int roomId) {
    auto room = VRoomChapterHelper::OwnShownRoom();
    if (roomId == FurniturePacks::NONE && room) roomId = room->id();
    if (CanOpenFestivalPack(true, true) &&
        FurniturePacks::Show(ProductFace::RunningFestival(), roomId, furnitureId, closeCallback, "click"))
        return true;
    closeCallback();  // somebody's buttons wait for it
    return false;
}

Dialog VFestivalIapPackageLogic::TryPopFurniturePackageDialog(const std::string& popSlot) {
    if (!VFestivalHelper::FestivalActive() || !VFestivalIapPackageHelper::IsInCurrentFestivalRoom()) return nullptr;
    auto room = VRoomChapterHelper::OwnShownRoom();
    List<FurniturePacks::Offer> offers;
    for (auto pack : VFestivalIapPackageHelper::GetCurrentFestivalFurniturePackage(room->entry()))
        offers.push_back({pack->Id, pack->Id, Format("festival_furniture_package_popup_for {0}", pack->Id)});
    if (offers.empty() || !CanOpenFestivalPack(true, false)) return nullptr;
    return FurniturePacks::ShowDue(ProductFace::RunningFestival(), *room, offers, popSlot);
}

// ---- the groups ----
void VFestivalIapPackageLogic::On(GameEvents::JigsawPackageGroupIsAllClaimed& e) {
    auto festival = HouseQueries::GetFestivalByFestivalId(VFestivalHelper::CurrentRunningFestival());
    auto group = festival ? VTableManager::GetJigsawPackageGroupByID(festival->JigsawPackageGroupId1) : nullptr;
    e.callback(!group || VUserData::Current()->PackageGroupData->GetGroupData(group->Id)->IsAllClaimed());
}

// What was free and unlocked when its festival ended. Nobody loses it, however long he was away.
bool VFestivalIapPackageLogic::PayFreePackages() {
    if (!VGameRuntime::HasLoggedIn) return false;  // the device's date proves nothing
    const List<int> chests = VUserData::Current()->PackageGroupData->TakeFreePackagesOfPastFestivals();
    if (chests.empty()) return false;
    VChestRewardDialog::Push()->Init(chests, {.slot = "festival_package_group",
                                              .title = "TID_CODE_INBOX_JIGSAW_TITLE",
                                              .desc = "TID_CODE_INBOX_JIGSAW_DESC"});
    return true;
}
