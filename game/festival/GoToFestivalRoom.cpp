#include "game/festival/GoToFestivalRoom.h"

#include "game/events/Ask.h"
#include "game/festival/FestivalHouse.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"

bool GoToFestivalRoom(int roomId, bool tipIfMissing) {
    if (!VTableManager::GetRoomByID(roomId)) return false;
    if (!Ask<GameEvents::CheckRoomBundleIsReadyForId>(roomId)) {
        if (tipIfMissing) GameUtils::Prompt("TID_CODE_ROOM_DOWNLOADING");
        return false;
    }
    Callback<Ref<VRoomView>> loaded = loose([](Ref<VRoomView> view) {
        if (view && VRoomChapterHelper::IsInMySweetHome()) Send<GameEvents::ForceCheckFestivalRoom>();
    });
    Send(GameEvents::GoToRoomForId::Create(roomId, true, false, {}, {}, loaded));
    Send(GameEvents::VGH_TryClearNewRoomHintWhenEnterRoom::Create(roomId));
    return true;
}

void GoToFestivalHouse(const std::string& festivalId) {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    if (room && FestivalHouse::GetFestivalIdForRoomId(room->id()) == festivalId) return;
    GoToFestivalRoom(FestivalHouse::GetFestivalFirstRoomId(festivalId), false);
}
