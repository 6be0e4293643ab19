#include "game/home/housereturn/VHouseReturnPackButton.h"

#include "engine/scene/Application.h"
#include "game/account/VPrivilegeManager.h"
#include "game/festival/VFestivalIapPackageHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/housereturn/VMainReturnGouseCoinPackageDialog.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VHouseReturnCoinPackageButton, "VHouseReturnCoinPackageButton");
TYPE_NAME(VHouseReturnFurniturePackageBtn, "VHouseReturnFurniturePackageBtn");
TYPE_NAME(VHouseReturnCoinPackageButtonForAudition, "VHouseReturnCoinPackageButtonForAudition");

using Helper = VHouseReturnHelper;

static void showCurrency(const Ref<Image>& icon) {
    if (icon) icon->sprite = VResourceManagerEx::LoadImageOrRaw(Helper::CurrentFestivalCurrencyIcon());
}

void VHouseReturnPackButton::Start() {
    initOn<HouseReturnEvents::UpdateState, GameEvents::FestivalIapPackageStateChanged, GameEvents::ObtainFurniture,
           UserDataProps::Level>();
    InitEntry();
}

void VHouseReturnPackButton::InitEntry() {
    const bool isShown = Application::hasNetwork && isOffered();
    object->SetActive(isShown);
    if (!isShown) return;
    showIcon();
    CheckButton();
}

void VHouseReturnPackButton::CheckButton() {
    const int seconds = Helper::GetEventCountdown();
    if (expire) expire->SetActive(seconds < GameUtils::ONE_DAY);
    txtCountdown->text = GameUtils::DurationToHMSOrDayUnified(seconds);
    if (seconds < 1) object->SetActive(false);
}

void VHouseReturnPackButton::OnShowDetailDialog() {
    Send<GameEvents::CheckMainDialogMenu>();
    if (Helper::IsResourceForOpenReady())
        showPack();
    else
        GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
}

// ---- currency ----

void VHouseReturnCoinPackageButton::Start() {
    initOn<GameEvents::IAP_PurchaseSuccessFinal, HouseReturnEvents::UpdateHouseReturnCurrencyEnoughData>();
    VHouseReturnPackButton::Start();
}

bool VHouseReturnCoinPackageButton::isOffered() const { return Helper::CanOpenCoinPackageDialog(false); }
void VHouseReturnCoinPackageButton::showIcon() { showCurrency(currencyIcon); }

// ---- furniture ----

static Helper::Room currentRoomEntry() { return VUserData::Current()->ownedHouses->currentRoom()->entry(); }

bool VHouseReturnFurniturePackageBtn::isOffered() const {
    if (!Helper::IsInHouseReturnRoom()) return false;
    using Packs = VFestivalIapPackageHelper;
    auto festival = Helper::GetCurFestivalEntry();
    auto room = currentRoomEntry();
    return !Packs::IsFurnitureObtained(festival, Helper::GetFesFurniturePackage(room, false)) &&
           !Packs::IsFurniturePackageSoldOut(room, festival, Helper::GetFesFurniturePackage(room, true)) &&
           Helper::IsResourceForOpenReady();
}

// Only the festival's two rooms have packs.
void VHouseReturnFurniturePackageBtn::showIcon() {
    auto festival = Helper::GetCurFestivalEntry();
    const bool isFirst = currentRoomEntry()->Id == festival->FestivalRoomId[0];
    imgIcon->sprite = VResourceManagerEx::LoadImageOrRaw(isFirst ? festival->FurniturePackRoom1Icon
                                                                 : festival->FurniturePackRoom2Icon);
}

// ---- for reviewers ----

static bool isReviewer() { return VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenHouseReturn); }

void VHouseReturnCoinPackageButtonForAudition::InitEntry() {
    object->SetActive(false);
    if (!isReviewer()) return;
    ForceReloadRes();
    const VResourceStatus status = VResourceManagerEx::CheckAssetState(VAssetBundleName(festivalId));
    if (!Application::hasNetwork || (status != VResourceStatus::None && status != VResourceStatus::BundleReady)) return;
    if (!VGameTableTools::GetFestivalByFestivalId(festivalId))
        return Log::Info("cant find house return festival entry");
    if (!Helper::GetCurCoinPackageIapEntry()) return;
    showCurrency(currencyIcon);
    object->SetActive(true);
}

void VHouseReturnCoinPackageButtonForAudition::ForceReloadRes() {
    if (_requestLoaded || !VResourceManagerEx::diffInited || !isReviewer()) return;
    _requestLoaded = true;
    Send<GameEvents::ForceDownloadFesUIForAudition>();
    RoutineExtensions::Execute(VResourceManagerEx::PreloadResources({festivalId}, {}), own([this] {
                                   if (!gone()) InitEntry();
                               }));
}

void VHouseReturnCoinPackageButtonForAudition::OnShowDetailDialog() {
    VMainReturnGouseCoinPackageDialog::Show(Helper::GetHouseReturnEntry(1),
                                            VGameTableTools::GetFestivalByFestivalId(festivalId));
}
