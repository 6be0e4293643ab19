#include "game/palace/VPalaceRoomHelper.h"

#include "game/events/Ask.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/GoWhenDownloaded.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/VMainPalaceStarDialogs.h"
#include "game/playerdata/VUserData.h"

using RoomHelper = VPalaceRoomHelper;

static VOwnedHousesData& houses() { return *VUserData::Current()->ownedHouses; }
static bool isOfPalace(Row<VTableRoom::Entry> room) { return room && room->Type == RoomHelper::PALACE_ROOM_TYPE; }

// ---- a room whose season is over ----
bool RoomHelper::IsEventExpired(int roomId) {
    if (!isOfPalace(VTableManager::GetRoomByID(roomId))) return false;
    return !VPalaceHelper::IsPalaceRunning() ||
           VPalaceHelper::GetPalaceIdByRoomId(roomId) != VPalaceHelper::CurPalaceId();
}

bool RoomHelper::ShouldReplaceSelectId(Row<VTableRoom::Entry> room, Row<VTableFurnitureGroup::Entry> group, int look) {
    return room && look == 1 && group->SelectShowReplace1 > 0 && IsEventExpired(room->Id);
}

Ref<VRoomData> RoomHelper::CheckReplacePlaceRoomData(Ref<VRoomData> room) {
    if (!room || !isOfPalace(room->entry())) return nullptr;
    auto last = houses().getUnlockedRoom(VPalaceHelper::PalaceData().LastEnterNotPalaceRoomId);
    return last ? last : houses().MainNewRoomData();
}

void RoomHelper::GoToRoom(int roomId) {
    GoWhenDownloaded([roomId] { return IsRoomResourceDownloadedOrReady(roomId, false); }, loose([roomId] {
        auto arrived = loose([] { Send(PopDialogEvents::PopCondition::Create(VPopCondition::switch_palace_room)); });
        Send(PalaceEvents::ShowPalaceRoom::Create(roomId, false, arrived));
    }));
}

int RoomHelper::GetRoomToReturnTo(bool isJumNewestRoom) {
    constexpr int firstRoom = 1;
    auto room = isJumNewestRoom ? houses().MainNewRoomData() : houses().currentRoom();
    if (auto replacement = CheckReplacePlaceRoomData(room)) room = replacement;
    return room && Ask<GameEvents::CheckRoomBundleIsReadyForId>(room->id()) ? room->id() : firstRoom;
}

bool RoomHelper::IsRoomResourceDownloadedOrReady(int roomId, bool checkReady) {
    auto status = VResourceStatus::None;
    auto answer = loose([&status](VResourceStatus now, float, float, bool) { status = now; });  // comes at once
    Send(GameEvents::CheckRoomDownloadState::Create(roomId, answer));
    return IsThere(status, checkReady);
}

// ---- what he has there ----
bool RoomHelper::AnyPalaceFurnitureGroupUnlocked() {
    return std::ranges::any_of(houses().GetAllUnlockRoomDatas(), [](auto& room) {
        return isOfPalace(room->entry()) && !room->decoratedFurnitureGroups().empty();
    });
}

bool RoomHelper::IsAllPalaceRoomDecorated() {
    return !First(VTableManager::GetHouse().entries, [](auto house) {
        auto room = house->HouseType == PALACE_HOUSE_TYPE ? houses().getUnlockedRoom(house->Room[0]) : nullptr;
        return room && !room->allDecorated();
    });
}

// ---- his stars ----
bool RoomHelper::IsShowPalaceStarLabelInMainDialog() {
    return VPalaceHelper::PalaceData().StarData.StarNum() > 0 && !IsAllPalaceRoomDecorated();
}

int RoomHelper::GetCanUnlockFurnitureCount(int roomId) {
    auto room = houses().getUnlockedRoom(roomId);
    if (!room || room->allDecorated()) return 0;
    List<int> prices;
    for (auto& group : room->furnitureGroups())
        if (group->unlocked()) prices.push_back(group->entry()->PriceNum);
    return CountAffordable(prices, VPalaceHelper::PalaceData().StarData.StarNum());
}

std::optional<RoomHelper::Price> RoomHelper::PriceOf(Row<VTableFurnitureGroup::Entry> group) {
    const int stars = VPalaceHelper::PalaceData().StarData.StarNum(), missing = group->PriceNum - stars;
    if (missing <= 0 || !IsEventExpired(group->RoomId)) return Price{group->PriceNum, 0};
    auto chapter = VTableManager::GetPalaceChapterByID(VPalaceHelper::GetPalaceChapterIdByRoomId(group->RoomId));
    if (!chapter) return std::nullopt;
    return Price{stars, static_cast<int>(chapter->DiamondRatio * static_cast<float>(missing))};
}

void RoomHelper::ShowPalaceGetStarDialog(int roomId) {
    if (!IsEventExpired(roomId))
        VPalaceDialogHelper::PushPalaceDialog<VMainPalaceGetStarDialog>(VMainPalaceGetStarDialog::TemplateName);
}
