#include "game/home/housereturn/VHouseReturnPackButton.h"

#include "engine/scene/Application.h"
#include "game/account/VPrivilegeManager.h"
#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/housereturn/VMainReturnGouseCoinPackageDialog.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VHouseReturnCoinPackageButton, "VHouseReturnCoinPackageButton");
TYPE_NAME(VHouseReturnFurniturePackageBtn, "VHouseReturnFurniturePackageBtn");
TYPE_NAME(VHouseReturnCoinPackageButtonForAudition, "VHouseReturnCoinPackageButtonForAudition");
static const HomeButton houseReturnPackButtons[] = {
    {"Button-house-return-furniture", HomeColumn::Left, 130, "house_return"},
    {"Button-house-return-coin", HomeColumn::Left, 140, "house_return"},
    {"Button-house-return-coin-1", HomeColumn::Left, 150, "house_return"},
};

using Helper = VHouseReturnHelper;

void VHouseReturnPackButton::Start() {
    initOn<HouseReturnEvents::UpdateState, GameEvents::FestivalIapPackageStateChanged, GameEvents::ObtainFurniture,
           UserDataProps::Level>();
    VTimedPackButton::Start();
}

bool VHouseReturnPackButton::isLoaded() const { return Helper::IsResourceForOpenReady(); }
int VHouseReturnPackButton::secondsLeft() const { return Helper::GetEventCountdown(); }
int VHouseReturnPackButton::reminderFrom() const { return GameUtils::ONE_DAY - 1; }  // when less than a day is left

// ---- currency ----

void VHouseReturnCoinPackageButton::Start() {
    initOn<GameEvents::IAP_PurchaseSuccessFinal, HouseReturnEvents::UpdateHouseReturnCurrencyEnoughData>();
    VHouseReturnPackButton::Start();
}

bool VHouseReturnCoinPackageButton::isOffered() const { return Helper::CanOpenCoinPackageDialog(false); }
std::string VHouseReturnCoinPackageButton::icon() const { return Helper::CurrentFestivalCurrencyIcon(); }

// ---- furniture ----

static Helper::Room currentRoomEntry() { return VUserData::Current()->ownedHouses->currentRoom()->entry(); }

bool VHouseReturnFurniturePackageBtn::isOffered() const {
    if (!Helper::IsInHouseReturnRoom()) return false;
    using Packs = VFestivalIapPackageHelper;
    auto room = currentRoomEntry();
    return !Packs::IsFurnitureObtained(Helper::GetFesFurniturePackage(room, false)) &&
           !Packs::IsFurniturePackageSoldOut(Helper::GetFesFurniturePackage(room, true));
}

// Only the festival's two rooms have packs.
std::string VHouseReturnFurniturePackageBtn::icon() const {
    auto festival = Helper::GetCurFestivalEntry();
    const bool isFirst = currentRoomEntry()->Id == festival->FestivalRoomId[0];
    return isFirst ? festival->FurniturePackRoom1Icon : festival->FurniturePackRoom2Icon;
}

// ---- for reviewers ----

static bool isReviewer() { return VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenHouseReturn); }

void VHouseReturnCoinPackageButtonForAudition::InitEntry() {
    object->SetActive(false);
    if (!isReviewer()) return;
    ForceReloadRes();
    const VResourceStatus status = VResourceManagerEx::CheckAssetState(VAssetBundleName(festivalId));
    if (!Application::hasNetwork || !IsThere(status, true)) return;
    if (!VGameTableTools::GetFestivalByFestivalId(festivalId))
        return Log::Info("cant find house return festival entry");
    if (!Helper::GetCurCoinPackageIapEntry()) return;
    if (currencyIcon) currencyIcon->sprite = VResourceManagerEx::LoadImageOrRaw(Helper::CurrentFestivalCurrencyIcon());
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

// Reviewers always see the offer of the event's first row, whichever period it is.
void VHouseReturnCoinPackageButtonForAudition::OnShowDetailDialog() {
    VMainReturnGouseCoinPackageDialog::Show(Helper::GetHouseReturnEntry(1),
                                            VGameTableTools::GetFestivalByFestivalId(festivalId));
}
