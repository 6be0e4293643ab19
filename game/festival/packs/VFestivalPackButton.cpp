#include "game/festival/packs/VFestivalPackButton.h"

#include "game/festival/VFestivalHelper.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/festival/packs/VPackageGroupData.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VFestivalOvertimePackButton, "VFestivalOvertimePackButton");
TYPE_NAME(VFestivalCurrencyPackButton, "VFestivalCurrencyPackButton");
TYPE_NAME(VFestivalIapGroupButton, "VFestivalIapGroupButton");
TYPE_NAME(VFestivalPackageGroupButton, "VFestivalPackageGroupButton");
TYPE_NAME(VFestivalFurniturePackButton, "VFestivalFurniturePackButton");
TYPE_NAME(VFestivalFurniturePackSpecifiedRoomButton, "VFestivalFurniturePackSpecifiedRoomButton");
static const HomeButton festivalPackButtons[] = {
    {"Button-festival-iap", HomeColumn::Left, 60, HomeButton::WithFestival},
    {"Button-festival-package-group", HomeColumn::Left, 70, HomeButton::WithFestival},
    {"Button-festival-currency", HomeColumn::Left, 80, HomeButton::WithFestival},
    {"Button-festival-furniture", HomeColumn::Left, 90, HomeButton::WithFestival},
    // Always: who has a festival's room has reached its level.
    {"Button-festival-furniture-1", HomeColumn::Left, 100, HomeButton::Always},
    {"Button-festival-furniture-2", HomeColumn::Left, 110, HomeButton::Always},
    {"Button-festival-overtime", HomeColumn::Left, 120, HomeButton::WithFestival},
};

void VFestivalPackButton::Start() {
    initOn<GameEvents::FestivalStateUpdated, GameEvents::FestivalResLoadSuccess,
           GameEvents::FestivalIapPackageStateChanged, GameEvents::IAP_PurchaseSuccessFinal, UserDataProps::Level>();
    VTimedPackButton::Start();
}

VFestivalPackButton::Festival VFestivalPackButton::festival() const {
    return VFestivalHelper::FestivalActive()
               ? HouseQueries::GetFestivalByFestivalId(VFestivalHelper::CurrentRunningFestival())
               : nullptr;
}

bool VFestivalPackButton::isOffered() const {
    Festival shown = festival();
    return shown && hasPack(shown);
}

bool VFestivalPackButton::isLoaded() const { return VFestivalHelper::IsResourceLoaded(); }
bool VFestivalPackButton::isDownloaded() const { return VFestivalHelper::IsResourceDownloaded(); }
std::string VFestivalPackButton::icon() const { return iconOf(festival()); }
int VFestivalPackButton::secondsLeft() const { return ToInt(VFestivalHelper::CurrentRunningFestivalLeftSecs()); }

// ---- the overtime ----
VFestivalPackButton::Festival VFestivalOvertimePackButton::festival() const {
    return VTableManager::GetFestivalByID(VFestivalHelper::LatestFestivalId());
}

bool VFestivalOvertimePackButton::hasPack(Festival) const {
    return VFestivalHelper::ShouldDisplayOvertimeSalePack(true);
}

int VFestivalOvertimePackButton::secondsLeft() const { return VFestivalHelper::FestivalOverTimePackCountdown(); }
void VFestivalOvertimePackButton::showPack() const { VFestivalHelper::ShowFestivalOvertimePack(true, "click"); }

static int noticeOf(int productId) {
    auto product = VTableManager::GetIapStoreByID(productId);
    return product ? product->LimitedTimeNotice : 0;
}

// ---- its currency ----
bool VFestivalCurrencyPackButton::hasPack(Festival) const {
    return VFestivalCurrencyHelper::IsFestivalCurrencyOnSale();
}

int VFestivalCurrencyPackButton::reminderFrom() const {
    return noticeOf(VFestivalCurrencyHelper::GetCurrencyPckIapByIndex(festival(), 0));
}

// ---- the larger packs ----
bool VFestivalIapGroupButton::hasPack(Festival) const { return VFestivalIapPackageHelper::IsIapGroupPackageOffered(); }

// ---- the group ----
static Row<VTableJigsawPackageGroup::Entry> packageGroupOf(Row<VTableFestival::Entry> festival) {
    return festival ? VTableManager::GetJigsawPackageGroupByID(festival->JigsawPackageGroupId1) : nullptr;
}

bool VFestivalPackageGroupButton::hasPack(Festival) const {
    return VFestivalCurrencyHelper::HaveFestivalJigsawPackage();
}

std::string VFestivalPackageGroupButton::iconOf(Festival festival) const {
    return Format("Festival/{0}/Icon/{1}", festival->PlatformId, packageGroupOf(festival)->PckIcon);
}

int VFestivalPackageGroupButton::reminderFrom() const {
    auto group = packageGroupOf(festival());
    auto package = group ? VTableManager::GetJigsawPackageByID(group->PckId[0]) : nullptr;
    return package ? noticeOf(package->IapParam) : 0;
}

void VFestivalPackageGroupButton::showMarks() {
    redPoint->SetActive(
        VUserData::Current()->PackageGroupData->GetGroupData(packageGroupOf(festival())->Id)->HasFreePackage());
}

// ---- furniture ----
static Row<VTableRoom::Entry> roomWherePacksAreSold() {
    return VFestivalIapPackageHelper::HasFurnitureToSellInCurrentRoom() ? VRoomChapterHelper::OwnShownRoom()->entry()
                                                                        : nullptr;
}

static std::string iconOfRoom(Row<VTableFestival::Entry> festival, int roomIndex) {
    return roomIndex == 0 ? festival->FurniturePackRoom1Icon : festival->FurniturePackRoom2Icon;
}

bool VFestivalFurniturePackButton::hasPack(Festival) const { return bool(roomWherePacksAreSold()); }

std::string VFestivalFurniturePackButton::iconOf(Festival festival) const {
    return iconOfRoom(festival, IndexOf(festival->FestivalRoomId, roomWherePacksAreSold()->Id));
}

int VFestivalFurniturePackButton::reminderFrom() const {
    const auto packs = VFestivalIapPackageHelper::GetCurrentFestivalFurniturePackage(roomWherePacksAreSold());
    return packs.empty() ? 0 : packs[0]->LimitedTimeNotice;
}

bool VFestivalFurniturePackSpecifiedRoomButton::hasPack(Festival festival) const {
    auto room = VTableManager::GetRoomByID(festival->GetFestivalRoomIdByIndex(roomIndex));
    return room && VUserData::Current()->ownedHouses->isRoomUnlocked(room) &&
           !VFestivalIapPackageHelper::IsInCurrentFestivalRoom() && VFestivalIapPackageHelper::HasFurnitureToSell(room);
}

std::string VFestivalFurniturePackSpecifiedRoomButton::iconOf(Festival festival) const {
    return iconOfRoom(festival, roomIndex);
}

void VFestivalFurniturePackSpecifiedRoomButton::showPack() const {
    Send(GameEvents::ShowFestivalFurniturePackage::Create({}, -1, festival()->GetFestivalRoomIdByIndex(roomIndex)));
}
