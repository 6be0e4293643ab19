#include "game/activities/pet/VPetHelper.h"

#include "game/activities/pet/VPetData.h"
#include "game/events/Ask.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/BundleShares.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using Pet::EPetUnlockState;

static VPetData& record() { return *VUserData::Current()->PetData; }
static VOwnedHousesData& homes() { return *VUserData::Current()->ownedHouses; }

// ---- how far he is ----
bool VPetHelper::IsPetEnabled() { return VGameRuntime::Feature()->IsLoginPet == 1; }

EPetUnlockState VPetHelper::GetCurPetState() {
    if (!IsPetEnabled()) return EPetUnlockState::Lock;
    if (record().OwnerPetFurniture) return GetCurPetStateForOwnerPetFur();
    auto user = VUserData::Current();
    if (!user->IsStoryPassed(PRE_NOTICE_STORY_ID) && !user->IsStoryPassed(GET2_PET_STORY_ID))
        return EPetUnlockState::Lock;
    if (IsActivityPrenoticing()) return EPetUnlockState::PreViewPet;
    if (IsActivityClaiming() && !record().HasClaimed) return EPetUnlockState::PetUnlockAndUnreceive;
    if (homes().isHouseUnlocked(GetPetHouseEntry())) return EPetUnlockState::UnlockPetRoom;
    return record().HasClaimed ? EPetUnlockState::UnlockPetLockRoom : EPetUnlockState::None;
}

EPetUnlockState VPetHelper::GetCurPetStateForOwnerPetFur() {
    if (!record().HasClaimed) return EPetUnlockState::PetUnlockAndUnreceive;
    return homes().isHouseUnlocked(GetPetHouseEntry()) ? EPetUnlockState::UnlockPetRoom
                                                       : EPetUnlockState::UnlockPetLockRoom;
}

static int dayIn(const std::string& text) {
    int day = 0;
    TryParse(text, day);
    return day;
}

static int claimDay(Row<VTableStory::Entry> story) {
    constexpr int never = 99999;
    const int day = dayIn(story->Trigger2para);
    return day < 0 ? never : day;
}

int VPetHelper::ActivityPrenoticingCountdown() {
    auto story = VTableManager::GetStoryByID(PRE_NOTICE_STORY_ID);
    if (!story) return -1;
    const float days = VUserData::Current()->UserLocalLifeTimeDays();
    if (days < dayIn(story->TriggerPara) || days >= claimDay(story) ||
        !VUserData::Current()->IsStoryPassed(PRE_NOTICE_STORY_ID))
        return -1;
    return ToInt((claimDay(story) - days) * VTimeUtils::One_Day_Second);
}

bool VPetHelper::IsActivityClaiming() {
    auto story = VTableManager::GetStoryByID(PRE_NOTICE_STORY_ID);
    return story && VUserData::Current()->UserLocalLifeTimeDays() >= claimDay(story);
}

// ---- its room ----
Row<VTableRoom::Entry> VPetHelper::GetPetRoomEntry() {
    auto room =
        First(VTableManager::GetRoom().entries, [](auto row) { return row->Type == VGameTableTools::ROOM_TYPE_PET; });
    if (!room) Log::Warning("未找到宠物Room");
    return room;
}

Row<VTableHouse::Entry> VPetHelper::GetPetHouseEntry() {
    auto house = First(VTableManager::GetHouse().entries,
                       [](auto row) { return row->HouseType == VGameTableTools::HOUSE_TYPE_PET; });
    if (!house) Log::Warning("未找到宠物House");
    return house;
}

void VPetHelper::TryUnlockPetRoom() {
    if (GetCurPetState() != EPetUnlockState::UnlockPetLockRoom) return;
    auto room = GetPetRoomEntry();
    auto house = GetPetHouseEntry();
    if (!room || !house || homes().isRoomUnlocked(room)) return;
    record().IsPetRoomUnlockShow = false;
    homes().tryUnlockHouse(house->Id, room->Id);
    RefreshFurnitureGroupData();
}

void VPetHelper::RefreshFurnitureGroupData() {
    auto row = GetPetRoomEntry();
    auto room = homes().getUnlockedRoom(row);
    if (!room) return;
    const List<int> owned = homes().GetRoomOwnedFurnitureIds(row->Id);
    for (auto group : VGameTableTools::GetFurGroupsByRoomId(row->Id)) {
        for (int look = 0; look < group->SelectShowCount; ++look) {
            const int furnitureId = group->GetSelectShowByIndex(look);
            if (!owned.Contains(furnitureId) || !IsForPets(PriceKindOf(group, look))) continue;
            auto place = room->getFurnitureGroup(group->Id);
            if (!place) continue;
            place->addNewFurnitureIndex(look);
            auto furniture = VTableManager::GetFurnitureByID(furnitureId);
            if (furniture && furniture->IsEarlyShow == 1) place->ForceDecorate();
        }
    }
}

void VPetHelper::GotoPetRoom() {
    auto room = GetPetRoomEntry();
    if (!room) return;
    if (!Ask<GameEvents::CheckRoomBundleIsReadyForId>(room->Id)) return GameUtils::Prompt("TID_CODE_ROOM_DOWNLOADING");
    VRoomChapterHelper::OwnedHouses()->setCurrentRoom(room);
    Send(GameEvents::GoToRoomForId::Create(room->Id));
    Send(GameEvents::VGH_TryClearNewRoomHintWhenEnterRoom::Create(room->Id));
}

void VPetHelper::DecoPetHouse() {
    for (auto row : VTableManager::GetRoom().entries) {
        if (row->Type != VGameTableTools::ROOM_TYPE_PET) continue;
        if (!homes().isRoomUnlocked(row))
            homes().addHouse(VGameTableTools::FindHouseForRoom(row->Id), row->Id, false, true);
        for (auto& group : homes().getUnlockedRoom(row)->furnitureGroups()) {
            group->unlock(true);
            group->decorate();
            for (int look = 1; look <= group->entry()->SelectShowCount; ++look) group->decorateWith(look, false);
        }
    }
}

// ---- what has to be downloaded for it ----
List<std::string> VPetHelper::GetPetRoomRelatedBundleNames() {
    List<std::string> names{"pet"};
    if (auto room = GetPetRoomEntry()) {
        names.push_back("room" + std::to_string(room->Id));
        if (auto house = VGameTableTools::FindHouseForRoom(room->Id))
            names.push_back("house_" + std::to_string(house->Id));
    }
    return names;
}

List<std::string> VPetHelper::DownloadedResourceNames() {
    return Where(GetPetRoomRelatedBundleNames(), &IsLatestDownloaded);
}

bool VPetHelper::IsRoomDownloaded() {
    return DownloadedResourceNames().Count() == GetPetRoomRelatedBundleNames().Count();
}

bool VPetHelper::ResourcesAllDownloaded() {
    if (!_allResourceDownloaded) _allResourceDownloaded = IsRoomDownloaded();
    return _allResourceDownloaded;
}

bool VPetHelper::IsUIResourceDownloaded() { return IsLatestDownloaded("pet"); }
bool VPetHelper::IsUIResourceLoaded() { return VResourceManagerEx::IsLatestReady(VAssetBundleName("pet")); }

bool VPetHelper::ShouldPopUnlockDialogConsideringResource() {
    const EPetUnlockState state = GetCurPetState();
    const bool hasPet = state == EPetUnlockState::UnlockPetLockRoom || state == EPetUnlockState::UnlockPetRoom;
    return hasPet && !record().IsPetRoomUnlockShow && ResourcesAllDownloaded();
}

// ---- its toys ----
void VPetHelper::CacheToyConfig() {
    furToToy.Clear();
    for (auto toy : VTableManager::GetToy().entries)
        if (VTableManager::GetFurnitureByID(toy->FurnitureId)) furToToy[toy->FurnitureId] = toy->Id;
}

bool VPetHelper::IsPetToyFurnitureGroup(int groupId) {
    auto group = VTableManager::GetFurnitureGroupByID(groupId);
    return group && std::ranges::any_of(group->SelectShow, IsPetToyFurniture);
}

void VPetHelper::ShowPetCoinGetDialog() {
    const bool isForAchievements = VGameRuntime::Feature()->PetUiDisplayMode != 0;
    VUIManager::PushDialogIfNotExist<VGameDialogBase>(isForAchievements ? "Main_Pet_Coin_Get_2_Dialog"
                                                                        : "Main_Pet_Coin_Get_Dialog");
}
