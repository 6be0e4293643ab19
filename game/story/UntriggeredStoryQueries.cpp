#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/bakecake/VBakeCakeEventData.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/juice/VJuiceActiveData.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/records/VFurnitureUnlockExtraInfo.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceResources.h"
#include "game/palace/VPalaceStoryHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/story/VIntroManager.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"

using GameUtils::IsConfigStringNull, GameUtils::TryToConvertStringToInt;
using Kind = VStoryTriggerType;
using Queries = UntriggeredStoryQueries;
using Stories = Queries::Stories;

// A parameter that cannot be read fails the whole query.
template <class F = EveryRow> static Stories unpassed(Kind kind, F isDue = {}) {
    return Where(VTableManager::GetStory().entries, [&](StoryRow story) {
        if (KindOf(story) != kind || VUserData::Current()->IsStoryPassed(story)) return false;
        try {
            return bool(isDue(story));
        } catch (const Error& error) {
            Log::Warning("story {0}: {1}", story->Id, error.what());
            throw;
        }
    });
}

// For stories of rooms and furniture. The others take what is no number for 0.
static int strictNumber(const std::string& para) { return IsConfigStringNull(para) ? 0 : ParseInt(para); }

static Ref<VRoomData> unlockedRoom(int roomId) { return VUserData::Current()->ownedHouses->getUnlockedRoom(roomId); }

static bool isDecorated(int roomId) {
    auto room = unlockedRoom(roomId);
    return room && room->decorated();
}

static Ref<VFurnitureGroupData> groupOf(StoryRow story) {
    int groupId = strictNumber(story->TriggerPara);
    auto row = VGameTableTools::FindRoomForFurnitureGroup(groupId);
    auto room = row ? unlockedRoom(row->Id) : nullptr;
    return room ? room->GetFurGroupDataById(groupId) : nullptr;
}

static Stories listOf(StoryRow story) { return story ? Stories{story} : Stories(); }

static Stories joined(std::initializer_list<Stories> parts) {
    Stories all;
    for (const Stories& part : parts) all.insert(all.end(), part.begin(), part.end());
    return all;
}

static Stories highestOrderFirst(Stories stories) {
    std::ranges::stable_sort(stories, std::greater(), [](StoryRow story) { return story->Order; });
    return stories;
}

// ---- by the player's progress ----
Stories Queries::GetUntriggeredStoryForHomeEntered() {
    return unpassed(Kind::GameToHome, [level = std::to_string(VUserData::Current()->GetLevel())](StoryRow story) {
        return IsConfigStringNull(story->TriggerPara) || story->TriggerPara == level;
    });
}

Stories Queries::GetUntriggeredStoryForFte() {
    return unpassed(Kind::FteDone, [](StoryRow story) {
        return VUserData::Current()->IsFTEPassed(VIntroManager::TemplateNameToType(story->TriggerPara));
    });
}

Stories Queries::GetUntriggeredStoryForRoomFurnitureOwned() {
    return unpassed(Kind::FurnitureOwned, [](StoryRow story) {
        auto room = unlockedRoom(strictNumber(story->TriggerPara));
        return room && room->FurnitureOwnedCount() >= strictNumber(story->Trigger2para);
    });
}

Stories Queries::GetUntriggeredStoryForNFurUnlockCondtion() {
    return listOf(First(VGameTableTools::IsFurnitureActionRecordNeeded(), [](StoryRow story) {
        VFurnitureUnlockExtraInfo record;
        record.FromJson(*VUserData::Current()->GetStoryExtraRecords(story->Id));
        return record.MatchCondition(strictNumber(story->TriggerPara));
    }));
}

Stories Queries::GetUntriggeredStoryForRoomUnlocked() {
    return unpassed(Kind::NewRoomUnlocked, [](StoryRow story) {
        auto room = unlockedRoom(strictNumber(story->TriggerPara));
        return room && room->FurnitureOwnedCount() == 0;
    });
}

Stories Queries::GetUntriggeredStoryForFurGroupUnlocked() {
    return unpassed(Kind::FurnitureSet, [](StoryRow story) {
        auto group = groupOf(story);
        if (!group || !group->decorated()) return false;
        if (IsConfigStringNull(story->Trigger2para)) return true;
        int look = IndexOf(group->entry()->SelectShow, ParseInt(story->Trigger2para)) + 1;
        return look > 0 && group->hasOwnedSelectShowId(look) && group->selectShowId() == look;
    });
}

Stories Queries::GetUntriggeredStoryForFurGroupShown() {
    return unpassed(Kind::FurnitureShown, [](StoryRow story) {
        auto group = groupOf(story);
        return group && (group->decorated() || (group->unlocked() && group->PreFurDecorated()));
    });
}

Stories Queries::GetUntriggeredStoryForDecorationAnimFinished(int curRoom) {
    return unpassed(Kind::AllDecorationPlayed, [&](StoryRow story) {
        return strictNumber(story->TriggerPara) == curRoom && isDecorated(curRoom);
    });
}

Stories Queries::GetUntriggeredStoryForBlueprintShown(int roomId) {
    auto room = unlockedRoom(roomId);
    return room && !room->NeedDisplayBlueprint() ? unpassed(Kind::BlueprintShown) : Stories();
}

Stories Queries::GetUntriggeredStoryForNewPlayerLifeTime(int roomId) {
    constexpr int never = 99999;
    if (!unlockedRoom(roomId)) return {};
    return unpassed(Kind::NewPlayerLifeTime, [days = VUserData::Current()->UserLocalLifeTimeDays()](StoryRow story) {
        int first = TryToConvertStringToInt(story->TriggerPara), end = TryToConvertStringToInt(story->Trigger2para);
        return days >= static_cast<float>(first) && days < static_cast<float>(end < 0 ? never : end);
    });
}

Stories Queries::GetUnTriggeredStoryForPetFurniture() {
    auto none = [](const char* reason) {
        Log::Info("[PetStoryDebug] GetUnTriggeredStoryForPetFurniture {0}", reason);
        return Stories();
    };
    const VPetData& pet = *VUserData::Current()->PetData;
    if (!pet.OwnerPetFurniture) return none("OwnerPetFurniture = false");
    if (VPetHelper::GetCurPetState() == Pet::EPetUnlockState::UnlockPetRoom)
        return none("GetCurPetState == EPetUnlockState.UnlockPetRoom");
    if (pet.HasClaimed) return none("HasClaimed == true");
    Stories stories = unpassed(Kind::GameToHomeWithPetFur);
    return stories.empty() ? none("list count == 0") : highestOrderFirst(stories);
}

StoryRow Queries::GetUntriggeredStoryForAchievement(int achievementId) {
    if (!VTableManager::GetAchievementByID(achievementId)) return nullptr;
    return First(unpassed(Kind::AchievementAcquired, [&](StoryRow story) {
        return TryToConvertStringToInt(story->TriggerPara) == achievementId;
    }));
}

// ---- of festivals ----
// Only on a day on which the festival has shown its dialog.
Stories Queries::GetUntriggeredStoryForFestival() {
    if (!VFestivalHelper::FestivalActive() || !VFestivalHelper::IsResourceLoaded()) return {};
    return listOf(First(unpassed(Kind::Festival, [](StoryRow story) {
        int shownOn = Preferences.GetInt(VFestivalHelper::GetStoryTriggerKey(story->FestivalId));
        return shownOn == GameDate::Now().DayOfYear();
    })));
}

Stories Queries::GetUntriggeredStoryForFestivalDecorationDoneNotLast(int curRoom) {
    auto festival = VGameTableTools::GetFestivalForRoom(VTableManager::GetRoomByID(curRoom));
    if (!festival || !isDecorated(curRoom) || VFestivalHelper::IsFestivalExpired(festival->PlatformId)) return {};
    return unpassed(Kind::FestivalDecorationDoneNotLast, [&](StoryRow story) { return story->RoomId == curRoom; });
}

Stories Queries::GetUntriggeredStoryForFestivalDecorationDoneLast(int curRoom) {
    auto festival = VGameTableTools::GetFestivalForRoom(VTableManager::GetRoomByID(curRoom));
    if (!festival || !isDecorated(curRoom)) return {};
    auto house = VTableManager::GetHouseByID(festival->FestivalHouseId);
    bool hasSecondRoom = bool(VTableManager::GetRoomByID(house->GetRoomByIndex(1)));
    if (curRoom != house->GetRoomByIndex(hasSecondRoom ? 1 : 0)) return {};
    return unpassed(Kind::FestivalDecorationDoneLast, [&](StoryRow story) { return story->RoomId == curRoom; });
}

StoryRow Queries::GetUntriggeredBlueprintStoryForFestivalId(const std::string& fesId) {
    auto firstRoom = First(VGameTableTools::GetFestivalRooms(fesId));
    if (!firstRoom) return nullptr;
    return First(unpassed(Kind::BlueprintShown, [&](StoryRow story) { return story->RoomId == firstRoom->Id; }));
}

StoryRow Queries::GetUntriggeredFesStoryForFestivalId(const std::string& fesId) {
    return First(unpassed(Kind::Festival, [&](StoryRow story) { return story->FestivalId == fesId; }));
}

// ---- of timed events ----
static StoryRow firstWith(Kind kind, int para, int secondPara) {
    return First(unpassed(kind, [&](StoryRow story) {
        return TryToConvertStringToInt(story->TriggerPara) == para &&
               TryToConvertStringToInt(story->Trigger2para) == secondPara;
    }));
}

StoryRow Queries::GetUntriggeredStoryForJuiceActivity(int roomId, StoryTiming timing) {
    auto event = VTableManager::GetEventByID(VUserData::Current()->JuiceActiveData->RecentEventId());
    if (!unlockedRoom(roomId) || !event || !VJuiceActiveHelper::IsResourceReady(event->OtaBundle)) return nullptr;
    return firstWith(Kind::JuiceActivity, event->Id, static_cast<int>(timing));
}

StoryRow Queries::GetUntriggeredStoryForBakeCakeEvent(int roomId, StoryTiming timing) {
    auto event = VTableManager::GetEventByID(VUserData::Current()->BakeCakeData->EventId());
    if (!unlockedRoom(roomId) || !event || !VBakeCakeHelper::IsOtaBundleReady(event->Id)) return nullptr;
    return firstWith(Kind::BakeCakeEvent, event->Id, static_cast<int>(timing));
}

StoryRow Queries::GetUntriggeredStoryForTotalRecharge(int rechargeId, int gearIndex) {
    return firstWith(Kind::TotalRecharge, rechargeId, gearIndex + 1);
}

static StoryRow firstOf(Kind kind) {
    return First(VTableManager::GetStory().entries, [&](StoryRow story) { return KindOf(story) == kind; });
}

StoryRow Queries::GetStoryForWeeklyChallenge() { return firstOf(Kind::WeeklyOpen); }
StoryRow Queries::GetStoryForConstantWin() { return firstOf(Kind::ConstantWinOpen); }

static StoryRow dueOfJuiceStation(int roomId) {
    bool isOpen = VUserData::Current()->JuiceActiveData->state() == VJuiceState::Open;
    if (!isOpen && !VJuiceActiveHelper::NeedPlayEndStory()) return nullptr;
    return Queries::GetUntriggeredStoryForJuiceActivity(roomId, isOpen ? StoryTiming::Start : StoryTiming::End);
}

static StoryRow dueOfBakeCake(int roomId) {
    if (!VBakeCakeHelper::IsShowCloseStory(true)) return nullptr;
    return Queries::GetUntriggeredStoryForBakeCakeEvent(roomId, StoryTiming::End);
}

// No event opens with its story while another's closing one is due, even if that still waits for its bundle.
static Stories dueOfEvents(int roomId) {
    Stories ready = VEventHelper::GetUntriggeredStoryForEventHandle(roomId, true, "", false);
    bool isAnyDue = !ready.empty() || !VEventHelper::GetUntriggeredStoryForEventHandle(roomId, true, "", true).empty();
    return highestOrderFirst(isAnyDue ? ready : VActivityHelper::GetUntriggeredStoryForRunningActivity(roomId));
}

static StoryRow dueOfPalace() {
    if (StoryRow end = VPalaceStoryHelper::GetUntriggeredPalaceEventEndStory()) return end;
    int chapter = PalaceResources::CheckCurEnterResourceDownloadedOrReady(true, false);
    return VPalaceStoryHelper::GetUntriggeredPalaceEventStartStory(chapter);
}

// ---- all of them ----
void Queries::UpdateUntriggeredStoryGeneral() {
    QueryCaches::kept._cacheStoryList = joined({
        GetUntriggeredStoryForHomeEntered(),
        GetUntriggeredStoryForFte(),
        GetUntriggeredStoryForRoomFurnitureOwned(),
        GetUntriggeredStoryForNFurUnlockCondtion(),
        GetUntriggeredStoryForRoomUnlocked(),
        GetUntriggeredStoryForFurGroupUnlocked(),
        GetUntriggeredStoryForFurGroupShown(),
    });
}

Stories Queries::GetUntriggeredStorySpecific(int currentRoomId, bool includeFestivalStory) {
    return joined({
        includeFestivalStory ? GetUntriggeredStoryForFestival() : Stories(),
        GetUntriggeredStoryForDecorationAnimFinished(currentRoomId),
        GetUntriggeredStoryForFestivalDecorationDoneNotLast(currentRoomId),
        GetUntriggeredStoryForFestivalDecorationDoneLast(currentRoomId),
        GetUntriggeredStoryForBlueprintShown(currentRoomId),
        GetUntriggeredStoryForNewPlayerLifeTime(currentRoomId),
        listOf(dueOfJuiceStation(currentRoomId)),
        GetUnTriggeredStoryForPetFurniture(),
        listOf(dueOfBakeCake(currentRoomId)),
        dueOfEvents(currentRoomId),
        listOf(dueOfPalace()),
    });
}

static Stories generalAndSpecific(int roomId, bool includeFestivalStory) {
    return joined(
        {QueryCaches::kept._cacheStoryList, Queries::GetUntriggeredStorySpecific(roomId, includeFestivalStory)});
}

Stories Queries::GetUntriggeredStoryWhenEnterHome(int currentRoomId, bool includeFestivalStory) {
    UpdateUntriggeredStoryGeneral();
    return Where(generalAndSpecific(currentRoomId, includeFestivalStory),
                 [&](StoryRow story) { return story->RoomId == 0 || story->RoomId == currentRoomId; });
}

bool Queries::HasUntriggeredStoryForRoomList(int currentRoomId, bool includeFestivalStory, const List<int>& blackList) {
    auto player = VUserData::Current();
    if (!player || currentRoomId == 0) return false;
    return std::ranges::any_of(generalAndSpecific(currentRoomId, includeFestivalStory), [&](StoryRow story) {
        return story->RoomId == currentRoomId && player->GetLevel() >= story->Level &&
               !blackList.Contains(story->Trigger);
    });
}
