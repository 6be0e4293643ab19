// What new and furnished rooms of a festival bring: currency to begin with, stories, the reward for the whole house.
// Also moves the player to the festival's rooms when he prolongs it, and away from them when it is over.
#include "game/events/Ask.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/VFestivalLogic.h"
#include "game/festival/VMainFestivalRoomCompleteDialog.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

static VOwnedHousesData& houses() { return *VUserData::Current()->ownedHouses; }

// Moves the player into a room, unless there is none or its bundle is still missing.
static bool goTo(const Ref<VRoomData>& room) {
    if (!room || !Ask<GameEvents::CheckRoomBundleIsReadyForId>(room->id())) return false;
    houses().setCurrentRoom(room->entry());
    Send(GameEvents::GoToRoomForId::Create(room->id()));
    return true;
}

// ---- a new room ----
static bool hasUnlockStory(int roomId) {
    const std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(roomId);
    if (festivalId.empty() || VFestivalHelper::GetFestivalFirstRoomId(festivalId) == roomId) return false;
    return festivalId == VFestivalHelper::CurrentRunningFestival() ||
           VHouseReturnHelper::CheckIsPlayHouseReturnFestival(festivalId);
}

void VFestivalLogic::On(GameEvents::NewRoomUnlocked& e) {
    if (!e.roomData) return;
    const int roomId = e.roomData->id();
    auto festival = HouseQueries::GetFestivalByFestivalId(VFestivalHelper::CurrentRunningFestival());
    if (festival && roomId == VFestivalHelper::CurrentFestivalFirstRoom1())
        Send(GameEvents::UserAddItem::Create(festival->CurrencyId, festival->FestivalInitialCurNum, "festival_start"));
    if (_unlockRoomId == -1 && hasUnlockStory(roomId)) _unlockRoomId = roomId;
}

// ---- a furnished room ----
void VFestivalLogic::On(GameEvents::FestivalCheckStory&) {
    auto room = houses().currentRoom();
    if (!room || !room->entry() || !room->IsFestivalRoomReserve()) return;
    const bool isLast = !VTableManager::GetRoomByID(room->entry()->NextRoom);
    if (_unlockRoomId == -1 && (isLast || HouseQueries::GetFestivalForRoom(room->entry())))
        Send(GameEvents::FestivalTriggerStoryReserveRoom::Create(room->id()));
    Send(GameEvents::FestivalTryShowNewUnlock::Create(room->id()));
}

static bool isStoryDue() {
    auto stories = VGameRuntime::GetLogic<VStoryLogic>();
    const bool runs = stories->HasStoryRunning(), later = stories->TriggerStoryLater(),
               itemLater = stories->TriggerDialogItemLater();
    Log::Info(Format("FestivalTryShowNewUnlock HasStoryRunning:{0} TriggerStoryLater:{1} TriggerDialogItemLater:{2}",
                     runs, later, itemLater));
    return runs || later || itemLater;
}

void VFestivalLogic::On(GameEvents::FestivalTryShowNewUnlock& e) {
    const std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(e.roomId);
    const std::string running = VFestivalHelper::CurrentRunningFestival();
    const bool isRunning = !festivalId.empty() && festivalId == running;
    if (_unlockRoomId >= 1 && (isRunning || VHouseReturnHelper::CheckIsPlayHouseReturnFestival(festivalId)))
        return Send(GameEvents::FestivalTriggerStoryUnlockRoom::Create(std::exchange(_unlockRoomId, -1)));
    if (isRunning && VFestivalHelper::GetFestivalSecondRoomUnlockCountdown(festivalId) > 0)
        return Send(GameEvents::FestivalTriggerStorySecondRoomNotUnlockable::Create(
            VFestivalHelper::CurrentFestivalFirstRoom2()));
    if (isStoryDue()) return;
    auto room = houses().currentRoom();
    const std::string here = room ? VFestivalHelper::GetFestivalIdForRoomId(room->id()) : "";
    if (here.empty() || CheckTriggerAllRoomFurGroupAndFurBuyComplete(here, room->id())) return;
    Send(GameEvents::CheckShowNotificationDialog::Create(RequestNotificationType::FestivalBuyFurGroup, {}));
}

void VFestivalLogic::On(GameEvents::StoryEnd& e) {
    auto story = VTableManager::GetStoryByID(e.storyId);
    if (!story || story->Trigger != static_cast<int>(VStoryTriggerType::FestivalDecorationDoneLast)) return;
    CheckTriggerAllRoomFurGroupAndFurBuyComplete(VFestivalHelper::GetFestivalIdForRoomId(story->RoomId), story->RoomId);
}

// ---- a furnished house ----
static void showRoomComplete(const std::string& festivalId, const char* dialogName) {
    auto dialog = VUIManager::PushDialog<VMainFestivalRoomCompleteDialog>(dialogName);
    if (dialog) dialog->Init(festivalId);
}

bool VFestivalLogic::CheckTriggerAllRoomFurGroupAndFurBuyComplete(const std::string& festivalId, int roomId) {
    static constexpr const char* COMMON_DIALOG = "Main_Festival_Room_Complete_Common_Dialog";
    auto room = houses().getUnlockedRoom(roomId);
    if ((room && room->IsRoomReturn()) || festivalId.empty()) return false;
    if (VUserData::Current()->festivalData->IsReceiveCompleteReward(festivalId) ||
        VFestivalHelper::CheckFilterCompleteFestivalId(festivalId) ||
        !VFestivalHelper::CheckAllRoomFurGroupAndFurBuyComplete(festivalId))
        return false;
    Send(GameEvents::DebugSetValue::Create("festivalAllBuy fail ", ""));
    if (!VFestivalHelper::FestivalActive()) {
        showRoomComplete(festivalId, COMMON_DIALOG);
        return true;
    }
    Send(GameEvents::LoadFesivalResAndDo::Create(loose([festivalId](bool isLoaded) {
        const bool hasOwnDialog = isLoaded && festivalId == VFestivalHelper::CurrentRunningFestival();
        showRoomComplete(festivalId, hasOwnDialog ? "Main_Festival_Room_Complete_Dialog" : COMMON_DIALOG);
    })));
    return true;
}

// ---- where the player is ----
Ref<VRoomData> VFestivalLogic::GetFestivalInCurRoomData() {
    if (!VRoomChapterHelper::IsInMySweetHome()) return nullptr;
    auto room = houses().currentRoom();
    if (!room || !room->IsOfType(VGameTableTools::ROOM_TYPE_FESTIVAL)) return nullptr;
    const std::string id = VFestivalHelper::GetFestivalIdForRoomId(room->id());
    const bool isRunning = !VFestivalHelper::IsFestivalExpired(id) && id == VFestivalHelper::CurrentRunningFestival();
    return id.empty() || isRunning ? room : nullptr;  // empty: the tables have forgotten whose room it is
}

void VFestivalLogic::On(GameEvents::FestivalInGetCurRoomData& e) { e.callBack(GetFestivalInCurRoomData().get()); }

void VFestivalLogic::OnFestivalOTPurchased() {
    goTo(VFestivalHelper::GetNewestUnlockedRoom(VFestivalHelper::LatestFestivalId()));
}

void VFestivalLogic::OnFestivalOverDlgClosed(GameEvents::FestivalOverDlgClosed& e) {
    auto festival = VTableManager::GetFestivalByID(e.fesId);
    auto room = houses().currentRoom();
    if (!festival || !room || room->IsFestivalRoomReserve()) return;
    if (VFestivalHelper::GetFestivalIdForRoomId(room->id()) != festival->PlatformId) return;
    if (goTo(houses().newestMainRoom())) return;
    houses().setFirstRoomAsCurrentOne();
    Send<GameEvents::BackToMainRoom>();
}
