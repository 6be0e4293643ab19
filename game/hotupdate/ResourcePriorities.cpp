// The order in which bundles are downloaded. What is set to the top last comes first, so each pass begins with what can
// wait longest.
#include "game/activities/VActivityHelper.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/festival/FestivalTimes.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/hotupdate/VResourceLogic.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VGameSettings.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VLocalizationManager.h"

using enum VResourceLogic::PriorityPeriod;
using enum VResourceLogic::PriorityType;
using RoomRow = Row<VTableRoom::Entry>;

int VResourceLogic::GetBasePriority(PriorityPeriod period, PriorityType type) {
    constexpr int ofPeriod = 10'000'000, ofRank = 100'000;
    constexpr int ranks[][3] = {
        // in use, owned, coming
        {0, 0, 0},  // CHARACTER
        {1, 1, 1},  // ROOM
        {2, 2, 7},  // LOCALIZE
        {3, 4, 2},  // FESTVIAL
        {4, 5, 4},  // PALACE
        {5, 3, 3},  // EVENT
        {6, 6, 6},  // BRAND
        {7, 7, 5},  // OTHER
    };
    const auto column = static_cast<int>(period);
    return column * ofPeriod + ranks[static_cast<int>(type)][column] * ofRank;
}

void VResourceLogic::SetPriorityToTop(PriorityPeriod period, PriorityType type, const VAssetBundleName& bundleName) {
    VResourceManagerEx::SetUpdateInfoPriority(bundleName, GetBasePriority(period, type) + --_curPriorityStep);
}

void VResourceLogic::SetPriorityToTop(PriorityPeriod period, PriorityType type, const std::string& assetName) {
    VResourceManagerEx::SetUpdateInfoPriority(assetName, GetBasePriority(period, type) + --_curPriorityStep);
}

// ---- rooms ----
void VResourceLogic::SetRoomPriorityToTop(PriorityPeriod period, int roomId, PriorityType type) {
    Log::Info("room priority to top: {0}", roomId);
    const Assets assets = GetRoomRelatedAssetNames(roomId, false);
    for (auto asset = assets.rbegin(); asset != assets.rend(); ++asset) SetPriorityToTop(period, type, *asset);
    if (auto house = VGameTableTools::FindHouseForRoom(roomId))
        SetPriorityToTop(period, type, VAssetBundleName(Format("house_{0}", house->Id)));
    if (auto petRoom = VPetHelper::GetPetRoomEntry(); petRoom && petRoom->Id == roomId)
        SetPriorityToTop(period, type, VAssetBundleName("pet"));
}

void VResourceLogic::SetFurnitureGroupPriorityToTop(int furGroupId) {
    const auto group = VTableManager::GetFurnitureGroupByID(furGroupId);
    if (!group) return;
    List<int> looks(group->SelectShow.begin(), group->SelectShow.end());
    looks.push_back(group->DefaultShow);
    for (int look : looks)
        if (auto furniture = VTableManager::GetFurnitureByID(look)) SetPriorityToTop(CURRENT, ROOM, furniture->ArtRes);
}

static bool isUnlocked(RoomRow room) { return VUserData::Current()->ownedHouses->isRoomUnlocked(room); }

void VResourceLogic::InitRoomPriority() {
    const int currentRoom = GetCurrentRoomId();
    const auto rooms = Where(VTableManager::GetRoom().entries, [&](RoomRow room) { return room->Id != currentRoom; });
    auto owned = [&](const char* type) {
        return Where(rooms, [&](RoomRow room) { return room->Type == type && isUnlocked(room); });
    };
    for (auto room = rooms.rbegin(); room != rooms.rend(); ++room)
        if (!isUnlocked(*room)) SetRoomPriorityToTop(COMMING, (*room)->Id);
    auto festivalRooms = SortedBy(&VTableRoom::Entry::Id, owned(VGameTableTools::ROOM_TYPE_FESTIVAL));
    std::ranges::reverse(festivalRooms);
    for (RoomRow room : festivalRooms) SetRoomPriorityToTop(OWNED, room->Id);
    for (RoomRow room : SortedBy(&VTableRoom::Entry::Order, owned(VGameTableTools::ROOM_TYPE_MAIN)))
        SetRoomPriorityToTop(OWNED, room->Id);

    for (const char* shared : {"house_common", "rooms_common", "m3background"})
        SetPriorityToTop(CURRENT, ROOM, VAssetBundleName(shared));
    SetRoomPriorityToTop(CURRENT, currentRoom);
    if (_curTopRoomId != -1) SetRoomPriorityToTop(CURRENT, _curTopRoomId, CHARACTER);
}

// Rooms that the player has come before the locked ones. The room that he is in keeps its place.
void VResourceLogic::SetHousePriority(Row<VTableHouse::Entry> house, bool onlyLocked) {
    const int currentRoom = GetCurrentRoomId();
    const auto rooms = VGameTableTools::GetRoomsOfHouse(house);
    for (auto room = rooms.rbegin(); room != rooms.rend(); ++room)
        if ((*room)->Id != currentRoom && !isUnlocked(*room)) SetRoomPriorityToTop(OWNED, (*room)->Id);
    if (onlyLocked) return;
    for (RoomRow room : rooms)
        if (room->Id != currentRoom && isUnlocked(room)) SetRoomPriorityToTop(OWNED, room->Id);
}

// ---- the rest ----
void VResourceLogic::InitLocalizationPriority() {
    auto bundleOf = [](const std::string& code) { return VAssetBundleName("localize_" + Lower(code)); };
    for (const auto& column : VTableManager::GetString().Columns().members())
        if (column.value > VTableString::ID_STATUS)  // the languages, as ID_CHS
            SetPriorityToTop(COMMING, LOCALIZE, bundleOf(column.name.substr(std::size("ID_") - 1)));
    SetPriorityToTop(CURRENT, LOCALIZE,
                     bundleOf(VLocalizationManager::IsInited() ? VLocalizationManager::Instance()->CurrentLang()
                                                               : VGameSettings::GetSavedLanguage()));
}

void VResourceLogic::InitEventPriority() {
    auto events = SortedBy(&VTableEvent::Entry::Order, Where(VTableManager::GetEvent().entries));
    std::ranges::reverse(events);
    for (auto event : events) {
        if (event->OtaBundle.empty()) continue;
        const VAssetBundleName bundle(event->OtaBundle);
        if (VActivityHelper::IsActivityRunning(event->Id) || VActivityHelper::IsActivityPreNoticing(event->Id))
            SetPriorityToTop(CURRENT, EVENT, bundle);
        else if (VActivityHelper::IsActivityComming(event->Id))
            SetPriorityToTop(COMMING, EVENT, bundle);
    }
    for (const std::string& bundle : VActivityHelper::BundlesAskedFor())
        if (!bundle.empty()) SetPriorityToTop(CURRENT, EVENT, VAssetBundleName(bundle));
}

void VResourceLogic::InitFestivalPriority(std::string festivalId) {
    if (festivalId.empty()) festivalId = NeededFestivalId();
    if (festivalId.empty()) {
        for (auto festival : VTableManager::GetFestival().entries)
            if (!FestivalTimes::IsFestivalExpired(festival->PlatformId))
                SetPriorityToTop(COMMING, FESTVIAL, VAssetBundleName(festival->PlatformId));
        return;
    }
    if (auto festival = VGameTableTools::GetFestivalByFestivalId(festivalId)) {
        const auto house = VTableManager::GetHouseByID(festival->FestivalHouseId);
        if (!house) return;
        SetHousePriority(house, false);
    }
    const VAssetBundleName bundle(festivalId);
    VResourceManagerEx::MoveFromWaitToUpdateList(bundle);
    SetPriorityToTop(CURRENT, FESTVIAL, bundle);
    SetRoomPriorityToTop(CURRENT, GetCurrentRoomId());
}

void VResourceLogic::InitPalacePriority() {
    if (VPalaceHelper::IsPalacePreNotice() || VPalaceHelper::IsPalaceRunning())
        InitPriorityOfPresentPalace();
    else
        InitPriorityBetweenPalaces();
}

void VResourceLogic::SetPalaceBundleToTop(PriorityPeriod period, const std::string& bundle) {
    if (!bundle.empty()) SetPriorityToTop(period, PALACE, VAssetBundleName(bundle));
}

void VResourceLogic::InitPriorityBetweenPalaces() {
    const bool hasCollection = !VUserData::Current()->PalaceData->CollectionData.CollectionIds().Empty();
    for (auto palace : VTableManager::GetPalace().entries)
        if (!VPalaceHelper::IsPalaceExpired(palace->Id))
            SetPalaceBundleToTop(COMMING, palace->OtaBundle);
        else if (hasCollection)
            SetPalaceBundleToTop(CURRENT, palace->CollectionOtaBundle);
}

void VResourceLogic::InitPriorityOfPresentPalace() {
    VPalaceData& record = *VUserData::Current()->PalaceData;
    const int palaceId = VPalaceHelper::CurPalaceId();
    Assets inUse{VPalaceHelper::CurrentPlaceBundleName(), VPalaceHelper::CollectionBundleName()};
    for (auto chapter : VPalaceHelper::GetTryEnterPalaceChapters(palaceId)) inUse.push_back(chapter->ChapterOtaBundle);
    if (auto announced = record.GetPreNoticePalaceChapter())
        if (auto chapter = VTableManager::GetPalaceChapterByID(announced->PalaceChapterId()))
            inUse.push_back(chapter->ChapterOtaBundle);
    for (const std::string& bundle : inUse) SetPalaceBundleToTop(CURRENT, bundle);
    if (auto first = VPalaceHelper::GetFirstPalaceChapterEntry(palaceId); first && first->HouseId > 0)
        SetPalaceBundleToTop(CURRENT, Format("house_{0}", first->HouseId));
    for (auto running : record.GetRunningPalaceChapters())
        if (auto chapter = VTableManager::GetPalaceChapterByID(running->PalaceChapterId());
            chapter && !inUse.Contains(chapter->ChapterOtaBundle))
            SetPalaceBundleToTop(OWNED, chapter->ChapterOtaBundle);

    for (auto chapter : VPalaceHelper::GetPalaceChapterEntries(palaceId)) {
        const auto time = record.GetPalaceChapter(chapter->Id);
        if (!time || time->State() == VPalaceTimeState::NotYetCome || time->State() == VPalaceTimeState::Expired ||
            chapter->HouseId == -1)
            continue;
        const auto house = VTableManager::GetHouseByID(chapter->HouseId);
        if (!house) return;  // the tables are incomplete: nothing more is raised
        SetHousePriority(house, true);
    }
    SetRoomPriorityToTop(CURRENT, GetCurrentRoomId());
}

void VResourceLogic::InitBundlePriority() {
    SetPriorityToTop(CURRENT, CHARACTER, VAssetBundleName("character_common"));
    InitRoomPriority();
    InitLocalizationPriority();
    InitEventPriority();
    InitFestivalPriority();
    InitPalacePriority();
    SetPriorityToTop(COMMING, OTHER, VAssetBundleName("music"));
    SetPriorityToTop(CURRENT, ROOM, VAssetBundleName("room_icon"));
    SetRoomPriorityToTop(CURRENT, GetCurrentRoomId());
    if (VBrandHelper::IsBrandShown()) SetPriorityToTop(CURRENT, BRAND, VAssetBundleName("brand"));
}

void VResourceLogic::SetResourceInitPriority() {
    Log::Info("VResourceManager SetResourceInitPriority");
    InitBundlePriority();
    VResourceManagerEx::UpdateInfoSort();
    FilterUpdateResourceListForRoom();
    FilterUpdateResourceListForInPackageResource();
    FilterPalaceResource();
    Send<GameEvents::ResourcePrintUpdatePriority>();
}

void VResourceLogic::FixPriorityForAudition() {
    const Assets festivals = FestivalsForReviewers();
    if (festivals.empty()) return;
    // All are queued first: raising one festival may also raise bundles of the others.
    for (const std::string& festival : festivals) VResourceManagerEx::MoveFromWaitToUpdateList(festival);
    for (const std::string& festival : festivals) InitFestivalPriority(festival);
    VResourceManagerEx::UpdateInfoSort();
}
