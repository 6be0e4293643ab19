#include "game/debug/DebugCommands.h"
#include "game/home/TestRooms.h"
#include "game/home/logic/VRoomNewsLogic.h"
#include "game/home/records/VHouseData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VLocalizationManager.h"

// Two labels below end with a space, and are meant to.
static constexpr auto atHome = ItemGroup::Group4, seldom = ItemGroup::None;
static VOwnedHousesData& testersHouses() { return *VUserData::Current()->ownedHouses; }

static const DebugCommands emptyRoomCommands(27, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清空房屋数据", [] { Send<GameEvents::ClearCurrentRoomData>(); }, atHome);
});

// ---- rooms ----
static void unlockRooms(int highestId, bool isFurnished) {
    for (TestRooms::RoomRow room : VTableManager::GetRoom().entries) {
        if (room->Id > highestId) continue;
        testersHouses().forceUnlockRoom(room->Id, false, false);
        if (isFurnished) TestRooms::Furnish(room, 1);
    }
    VUserData::Current()->NotifyDataChange();
    TestRooms::ShowChanges();
}

static const DebugCommands allRoomCommands(77, [](VCommonDebugDialog& dialog) {
    static constexpr int all = std::numeric_limits<int>::max();
    dialog.AddButton("解锁所有并装修", [] { unlockRooms(all, true); }, atHome);
    dialog.AddButton("解锁所有", [] { unlockRooms(all, false); }, atHome);
});

// ---- looks that a video and a wait earn ----
template <class Change> static void changeWaitingLooks(Change change) {
    for (auto& house : testersHouses().houses())
        for (auto& room : house->RoomDatas())
            for (auto& group : room->decoratedFurnitureGroups())
                if (!group->CountDownGetIdsDic().Empty()) change(*room, *group);
}

static void forgetWaitingLook(const VRoomData&, VFurnitureGroupData& group) {
    const int look = (*group.CountDownGetIdsDic().begin()).first;
    group.UpdateCountDownGetIds(look, StableTime(-1));
    group.DebugRemoveOwnedSelectShowId();
    if (!group.IsCurrentSelectId(look)) return;
    group.decorateWith(1, false);
    Send(GameEvents::FrunitureGroupViewUpdate::Create(group.id()));
}

// Shortens the wait for the first look of the group that is still to come.
static void shortenWait(const VRoomData& room, VFurnitureGroupData& group, int seconds) {
    for (auto [look, start] : Dict(group.CountDownGetIdsDic())) {
        if (start <= 0) continue;
        const bool isOver = start + room.entry()->FurnitureVideoWaiting - seconds < StableTime::Now();
        group.UpdateCountDownGetIds(look, isOver ? StableTime(-1) : start - seconds);
        if (isOver) group.addOwnedSelectShowId(look, true);
        return;
    }
}

static void shortenWaits(int seconds) {
    changeWaitingLooks([=](const VRoomData& room, VFurnitureGroupData& group) { shortenWait(room, group, seconds); });
    Send<GameEvents::CheckCountDownFurniture>();
}

static const DebugCommands roomCommands(98, [](VCommonDebugDialog& dialog) {
    int& highest = dialog.Keep(0);
    dialog.AddInputField("解锁到房间", Typed(highest, {.empty = Unread::Fails}), atHome);
    dialog.AddButton("解锁到房间", [&] { unlockRooms(highest, true); }, atHome);
    dialog.AddButton("删除视频家具数据 ", [] { changeWaitingLooks(&forgetWaitingLook); }, seldom);
    dialog.AddButton("倒计时减10分钟", [] { shortenWaits(600); }, seldom);
    dialog.AddButton("倒计时减1分钟", [] { shortenWaits(60); }, seldom);
});

// The dialog for new rooms compares them with the last ones that this device has seen.
using RoomNews = VRoomNewsLogic;

static void pretendOldVersion(int newestRoom) {
    constexpr int oldVersion = VGameConfig::NativeVersion - 1;
    Preferences.SetString(RoomNews::KEY_LATEST_VER_ROOM_INFO,
                          Format(RoomNews::VAL_LATEST_VER_ROOM_INFO, oldVersion, newestRoom));
    Preferences.SetInt(RoomNews::KEY_LATEST_ROOM, newestRoom);
    Preferences.SetInt(RoomNews::KEY_PRE_LATEST_ROOM, 1);
    Preferences.Save();
}

static void forgetNewestRooms() {
    for (const char* key :
         {RoomNews::KEY_LATEST_VER_ROOM_INFO, RoomNews::KEY_LATEST_ROOM, RoomNews::KEY_PRE_LATEST_ROOM})
        Preferences.Delete(key);
    Preferences.Save();
}

static const DebugCommands newestRoomCommands(227, [](VCommonDebugDialog& dialog) {
    int& room = dialog.Keep(1);
    dialog.AddInputField("最新房间信息", Typed(room, {.empty = Unread::Fails}), seldom);
    dialog.AddButton("最新房间信息 ", [&] { pretendOldVersion(room); }, seldom);
    dialog.AddButton("清空最新房间调试信息", &forgetNewestRooms, seldom);
});

// ---- furniture ----
static void logLockedFurniture() {
    const auto prices = VGameTableTools::GetAllRoomLockFurConsumeCurrency(VGameTableTools::ROOM_TYPE_MAIN, 0);
    std::string text = Format("RoomLockFur coinTotalNum:{0} mainNum:{1} recordMainNum:{2}\n",
                              VGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum(),
                              VGameTableTools::GetAllRoomCount(VGameTableTools::ROOM_TYPE_MAIN),
                              Preferences.GetInt(VMatch3::VEraseGameLogic::KEY_SHOW_ALL_MAIN_FUR_COIN_COMPLETE));
    for (auto& [roomId, price] : prices)
        if (auto room = VTableManager::GetRoomByID(roomId))
            text +=
                Format("{0}[{1}] -> {2}   ", VLocalizationManager::Instance()->Translate(room->Title), roomId, price);
    Log::Info(text);
}

static const DebugCommands furniturePriceCommands(274, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("主线未解锁家具货币", &logLockedFurniture, seldom);
    dialog.AddButton("全金币标志",
                     [] { Preferences.Delete(VMatch3::VEraseGameLogic::KEY_SHOW_ALL_MAIN_FUR_COIN_COMPLETE); }, seldom);
});

static const DebugCommands furnitureLookCommands(384, [](VCommonDebugDialog& dialog) {
    for (int look = 1; look <= 4; ++look)  // the fourth only logs that it cannot be had in this way
        dialog.AddButton(Format("完成第{0}套家具", look), [look] { TestRooms::DebugDecorateWith(look); }, atHome);
});
