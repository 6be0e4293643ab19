#include "game/story/StoryConditions.h"

#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/VEraseManager.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/VGameTableTools.h"

using GameUtils::IsConfigStringNull;
using Kind = VStoryTriggerType;

int StoryConditions::CurrentRoomId() {
    Ref<VRoomData> room = VRoomChapterHelper::OwnShownRoom();
    return room ? room->id() : -1;
}

bool StoryConditions::IsInRoom(int roomId) { return roomId != -1 && CurrentRoomId() == roomId; }

bool StoryConditions::IsInHouse(int houseId) {
    if (!VTableManager::GetHouseByID(houseId)) return true;  // stories of no house play in any
    Ref<VRoomData> room = VRoomChapterHelper::OwnShownRoom();
    return room && room->houseData()->id() == houseId;
}

bool StoryConditions::StoryPrecondtionMatched(StoryRow story) {
    auto delay = [](const std::string& reason) {
        Log::Info("TriggerStory, delay because " + reason);
        return false;
    };
    if (VMatch3::VEraseManager::IsInM3()) return delay("in a level");  // it would clear the level away
    if (VUserData::Current()->GetLevel() < story->Level) return delay("level");
    if (story->HouseId != -1 &&
        !VResourceManagerEx::IsLatestReady(VAssetBundleName(Format("house_{0}", story->HouseId))))
        return delay("bundle not ready");
    if (IsConfigStringNull(story->FestivalId)) {
        if (!IsInHouse(story->HouseId)) return delay(Format("not in house {0}", story->HouseId));
        return story->RoomId == 0 || IsInRoom(story->RoomId) || delay(Format("not in room {0}", story->RoomId));
    }
    if (VHouseReturnHelper::CheckIsPlayHouseReturnFestival(story->FestivalId)) return true;  // it came with its bundles
    if (!VFestivalHelper::FestivalActive()) {
        const bool mayComeLater = KindOf(story) == Kind::FestivalDecorationDoneLast;  // he keeps the house
        return mayComeLater || delay("not festival is not active");
    }
    return VFestivalHelper::IsResourceLoaded() || delay("not festival bundle is not loaded");
}

// A story that follows an option which the player did not choose stays due for ever. It must not keep others from
// playing.
bool StoryConditions::IsPreStoryPassed(StoryRow story) {
    const std::string& preStory = story->PreStoryId;
    if (IsConfigStringNull(preStory)) return true;
    auto player = VUserData::Current();
    if (!player->IsStoryPassed(preStory)) {
        Log::Info("Story 002 " + story->Id + ", " + preStory);
        return false;
    }
    int option = story->PreStoryOption;
    if (option <= 0 || player->GetPassedStoryOptionId(preStory) == option) return true;
    Log::Info("Story 003 ");
    return false;
}

// A story that announces a festival's second room comes too late when he has been there, or never can be.
bool StoryConditions::CheckStoryRetriggerability(StoryRow story) {
    if (KindOf(story) != Kind::FestivalDecorationDoneNotLast || VUserData::Current()->IsStoryPassed(story)) return true;
    auto room = VTableManager::GetRoomByID(GameUtils::TryToConvertStringToInt(story->TriggerPara));
    auto festival = room ? VGameTableTools::GetFestivalForRoom(room) : nullptr;
    auto house = festival ? VTableManager::GetHouseByID(festival->FestivalHouseId) : nullptr;
    auto firstRoom = house ? VTableManager::GetRoomByID(house->GetRoomByIndex(0)) : nullptr;
    auto secondRoom = house ? VTableManager::GetRoomByID(house->GetRoomByIndex(1)) : nullptr;
    if (!firstRoom || !secondRoom) return true;

    auto player = VUserData::Current();
    auto first = player->ownedHouses->getUnlockedRoom(firstRoom);
    bool neverOpens = first && first->AllDecoratedAndSelectId() && !first->SecondFestivalRoomUnlockable();
    auto second = player->ownedHouses->getUnlockedRoom(secondRoom);
    const bool hasSeenIt = second && !second->NeedDisplayBlueprint();
    if (!neverOpens && !hasSeenIt) return true;
    player->SetStoryPassed(story->Id, 0, true);
    return false;
}
