// The occasions on which stories play, and which one each picks.
#include "engine/data/Json.h"
#include "game/account/VAccountManager.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/juice/VJuiceActiveData.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/festival/FestivalHouse.h"
#include "game/home/records/VFurnitureUnlockExtraInfo.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/VEraseManager.h"
#include "game/palace/PalaceRules.h"
#include "game/palace/VPalaceStoryHelper.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/IMainDialog.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/story/StoryConditions.h"
#include "game/story/StoryTimingData.h"
#include "game/story/VStoryLogic.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

using GameUtils::IsConfigStringNull, GameUtils::TryToConvertStringToInt;
using Kind = VStoryTriggerType;
using namespace StoryConditions;
using Queries = VGameTableTools;

static constexpr int highestOrder = 999999;  // PickOneByOrder only takes stories below it

static List<StoryRow> byOrder(List<StoryRow> stories) {
    return SortedBy(&VTableStory::Entry::Order, std::move(stories));
}

template <class F> static StoryRow lastThat(const List<StoryRow>& stories, F fits) {
    List<StoryRow> fitting =
        Where(stories, [&](StoryRow story) { return fits(story) && story->Order <= highestOrder; });
    return fitting.empty() ? nullptr : fitting.back();
}

// ---- what to pick from ----
static StoryRow FindStoryForFurnitureGroupSet(int groupId, Kind triggerType, int furnitureId) {
    List<StoryRow> stories = Where(VTableManager::GetStory().entries, [&](StoryRow story) {
        if (KindOf(story) != triggerType) return false;
        auto group = Queries::GetFurnitureGroupByItemId(TryToConvertStringToInt(story->TriggerPara));
        if (!group || group->Id != groupId) return false;
        if (IsConfigStringNull(story->Trigger2para)) return true;
        auto furniture = Queries::GetFurnitureEntryFromItemId(TryToConvertStringToInt(story->Trigger2para));
        return furniture && furniture->Id == furnitureId;
    });
    return stories.empty() ? nullptr : byOrder(stories).back();
}

static StoryRow FindStoryForFurnitureGroupUnlocked(int groupId) {
    return FindStoryForFurnitureGroupSet(groupId, Kind::FurnitureShown, -1);
}

static List<StoryRow> FindStoryForBeauty() { return byOrder(Queries::GetUntriggeredStoryForRoomFurnitureOwned()); }

// ---- ways to pick ----
StoryRow VStoryLogic::PickOneByOrder(const Stories& stories) {
    return First(
        byOrder(Where(stories, [this](StoryRow story) { return MayPlay(story) && story->Order < highestOrder; })));
}

void VStoryLogic::TriggerIfItMayPlay(StoryRow story) {
    if (MayPlay(story)) TryToTriggerStory(story);
}

std::string VStoryLogic::TriggerIfPreconditionsHold(StoryRow story) {
    return story && StoryPrecondtionMatched(story) && TryToTriggerStory(story) ? RunningId() : "";
}

bool VStoryLogic::TriggerFirstThatPlays(Stories stories) {
    return bool(First(byOrder(std::move(stories)), [this](StoryRow story) { return TryToTriggerStory(story); }));
}

// Is he at home, also in that of a new player or the palace's, with nothing in front, nothing about to follow, and no
// tutorial that leads him on?
static bool isHomeFree() {
    auto top = VUIManager::GetTop();
    return (!top || top.as<IMainDialog>()) && !IsScreenChanging() && !VGameRuntime::IsIntroRunning();
}

// For a story that he has not tapped for: what he has opened meanwhile goes first. After a level it is due by itself.
static void tellAtHome(Callback<> tell) {
    if (isHomeFree()) return tell();
    RoutineExtensions::DoUntil(std::move(tell), [] { return isHomeFree() || VMatch3::VEraseManager::IsInM3(); });
}

// The occasion says which story is due: one that follows another may become so while this waits, but is meant for a
// later occasion.
void VStoryLogic::TriggerAtHome(Kind type, int para) {
    const StoryRow story = Queries::GetStoryByTriggerTypeAndPara(static_cast<int>(type), std::to_string(para));
    if (story && IsPreStoryPassed(story)) tellAtHome(own([=, this] { TryToTriggerStory(type, para); }));
}

// The player first sees what he has done.
void VStoryLogic::TriggerLater(StoryRow story) {
    Delay(1, [=, this, due = Expect(Due::Story), same = SamePlayer()] {
        tellAtHome(own([=, this] {
            due.End();
            if (same) TryToTriggerStory(story);
        }));
    });
}

void VStoryLogic::TriggerLatestLater(Stories candidates) {
    std::erase_if(candidates, [](StoryRow story) {
        return (story->RoomId != 0 && !IsInRoom(story->RoomId)) || (story->HouseId != 0 && !IsInHouse(story->HouseId));
    });
    if (!candidates.empty()) TriggerLater(byOrder(candidates).back());
}

// ---- the home ----
static bool ConstantWinStoryNeeded() {
    auto player = VUserData::Current();
    StoryRow story = Queries::GetStoryForConstantWin();
    return story && !player->IsStoryPassed(story) && player->constantWinData->state() == VPeriodState::OPEN;
}

void VStoryLogic::ListenForTheHome() {
    using namespace GameEvents;
    Listen<PopDialogEvents::PopCondition>([this](auto& event) {
        if (event.condition != VPopCondition::enter_home) return;
        if (!PalaceRules::CheckJumpRoomNotTriggerStory(event.enterHomeReason)) TriggerEnterHomeStroies();
    });
    Listen<RetriggerEnterHomeStory>([this](auto&) { TriggerEnterHomeStroies(); });
    Listen<UserDataStableFromServer>([this](auto& event) {
        if (!event.success) TellOfEvents();
    });
    OfferPopDialog(this, "pet_comes", [this] { return BringThePet(); });
    OfferPopDialog(this, "event_story", [this] {
        TellOfEvents();
        return Ref<VGameDialogBase>();  // the story ends the queue
    });
    Listen<FteEnd>([this](auto& event) { TryToTriggerStory(Kind::FteDone, event.fteId); });
    Listen<VUIEvents::DialogPopFinish>([this](auto& event) { OnDialogClosed(event.dialogName); });
    Listen<VUIEvents::DialogPush>([this](auto& event) { OnDialogPushed(event.dialogName); });
    Listen<MainDialogBecameTop>([this](auto&) { OnMainDialogBecameTop(); });
    Listen<StoryEnd>([this](auto& event) { OnStoryEnded(event.storyId); });
    Listen<UserDataLoaded>([this](auto&) { OnUserDataLoaded(); });
    Listen<EraseStartGame>([this](auto&) { PutOff(); });
    Listen<EraseStartChallenge>([this](auto&) { PutOff(); });
    Listen<KickToFirstRoom>([this](auto&) {
        if (_currentStory && _currentStory->RoomId != VOwnedHousesData::FIRST_ROOM_ID)
            EndCurrentStory({.donotTriggerNext = true, .donotSave = true});
    });
    Listen<NewRoomUnlocked>([this](NewRoomUnlocked& event) {
        const int roomId = event.roomData->id();
        if (VUIManager::FindDialogByName("Main_Dialog"))  // a festival's opens at midnight
            return TriggerAtHome(Kind::NewRoomUnlocked, roomId);
        _roomToTellOf = roomId;
    });

    Listen<AllDecorationAnimFinished>([this](auto& event) { OnAllDecorationPlayed(event.roomId); });
    Listen<FurnitureGroupUnlocked>([this](FurnitureGroupUnlocked& event) {
        int groupId = event.furnitureGroupData->id();
        StoryDebug(Format("Story trigger 9: {0}", groupId));
        if (StoryRow story = FindStoryForFurnitureGroupUnlocked(groupId)) TriggerLater(story);
    });
    Listen<UserDataProps::Beauty>([this](auto&) { TriggerLatestLater(FindStoryForBeauty()); });
    Listen<VGH_FurnitureSetInFurnitureGroup>(
        [this](auto& event) { TriggerLatestLater(FindStoryForFurnitureSet(event.FurnitureEntry)); });
    Listen<VGH_FirstFurnitureSetInFurnitureGroup>([this](auto& event) { OnFirstFurnitureSet(event.furnitureEntry); });
    Listen<ObtainFurnitureGroup>([this](auto& event) { OnGroupObtained(event.furnitureGroupId); });
}

// A story of no room tells of an event. With the dialog that follows it is a window which he has not asked for.
static bool tellsOfAnEvent(StoryRow story) { return story && story->RoomId == 0; }
static bool mayTellOfEvents() { return !VPopDialogLogic::HasOpenedEnough() && !VPopDialogLogic::IsLoginRunDue(); }

void VStoryLogic::TriggerEnterHomeStroies() {
    if (!TryToTriggerStory(Kind::GameToHome, VUserData::Current()->GetLevel())) ResumeInterruptedStory();
    if (!_currentStory) TriggerDueStory();
    if (tellsOfAnEvent(_currentStory) && std::exchange(_lastOfAnEvent, _currentStory) != _currentStory)
        VPopDialogLogic::CountWindow();
}

// At a start stories of events wait for their turn among the login's windows: the welcome of who was away for long goes
// first.
void VStoryLogic::TellOfEvents() {
    if (!_currentStory && isHomeFree()) TriggerEnterHomeStroies();
}

// The pet comes on the day that its first story has promised.
Ref<VGameDialogBase> VStoryLogic::BringThePet() {
    const StoryRow arrival = VTableManager::GetStoryByID(VPetHelper::GET2_PET_STORY_ID);
    const bool isDue = Queries::GetUntriggeredStoryWhenEnterHome(CurrentRoomId(), true).Contains(arrival);
    if (isDue && MayPlay(arrival) && !_currentStory && isHomeFree()) TryToTriggerStory(arrival);
    return nullptr;  // the story ends the queue
}

void VStoryLogic::TriggerDueStory() {
    const Stories due = Where(Queries::GetUntriggeredStoryWhenEnterHome(CurrentRoomId(), true),
                              [this](StoryRow story) { return MayPlay(story); });
    // A room's first story is due only while nothing is furnished. What tells of an event can wait.
    const StoryRow ofTheRoom = lastThat(due, [](StoryRow story) { return story->RoomId != 0; });
    if (ofTheRoom || mayTellOfEvents())
        TryToTriggerStory(ofTheRoom ? ofTheRoom : lastThat(due, [](StoryRow) { return true; }));
}

static bool IsStoryCanRetrigger(const std::string& storyId) {
    StoryRow story = VTableManager::GetStoryByID(storyId);
    return story && KindOf(story) != Kind::ReviewStory;
}

// An interrupted story begins again at its first step: it has given nothing yet.
void VStoryLogic::ResumeInterruptedStory() {
    auto& saved = VUserData::Current()->currentRunningStory;
    const std::string storyId = saved->value_or("");
    if (storyId.empty() || (tellsOfAnEvent(VTableManager::GetStoryByID(storyId)) && !mayTellOfEvents())) return;
    if (!IsStoryCanRetrigger(storyId)) saved = std::string();
    Send(GameEvents::CheckStoryReTriggerHandle::Create(storyId, [](bool isTakenOver) {
        if (isTakenOver) VUserData::Current()->currentRunningStory = std::string();
    }));
    TryToTriggerStory(VTableManager::GetStoryByID(saved->value_or("")));
}

// A level that begins while the screen fades takes the story's page away. A story over a dialog begins again when that
// opens, any other at home.
void VStoryLogic::PutOff() {
    if (!_currentStory) return;
    const StoryRow story = _currentStory;
    EndCurrentStory({.donotTriggerNext = true, .donotSave = true});
    if (!IsSpecialStory(story)) VUserData::Current()->currentRunningStory = story->Id;  // resumes at home
}

// Entering the home takes a page away too: the back key closes what lies under it. Between two pages there is none.
void VStoryLogic::PutOffWithoutPage() {
    const bool hasLostBefore = std::exchange(_hasLostPage, _currentStory && !_currentDialog);
    if (_hasLostPage && hasLostBefore) PutOff();
}

void VStoryLogic::OnDialogPushed(const std::string& dialogName) {
    StoryDebug("GetEvent");
    if (dialogName == "Main_Dialog") {
        if (_roomToTellOf && TryToTriggerStory(Kind::NewRoomUnlocked, *_roomToTellOf)) _roomToTellOf = std::nullopt;
    } else if (dialogName == "Main_Weekly_Challenge_Dialog") {
        if (WeeklyOpenStoryNeeded()) TryToTriggerStory(Queries::GetStoryForWeeklyChallenge());
    } else if (dialogName == "Main_Constant_Win_Dialog" || dialogName == "Main_Reduce_Constant_Dialog") {
        if (ConstantWinStoryNeeded()) TryToTriggerStory(Queries::GetStoryForConstantWin());
    }
}

void VStoryLogic::OnDialogClosed(const std::string& dialogName) {
    StoryDebug("GetEvent");
    if (dialogName == "Main_Name_Change_Dialog")
        TryToTriggerStory(Kind::RenameFteDone, VUserData::Current()->GetLevel());
    if (dialogName != "Main_Blueprint_Dialog") return;
    int roomId = CurrentRoomId();
    std::string festivalId = FestivalHouse::GetFestivalIdForRoomId(roomId);
    if (StoryRow story = festivalId.empty() ? nullptr : Queries::GetUntriggeredFesStoryForFestivalId(festivalId))
        TryToTriggerStory(story);
    else
        TryToTriggerStory(Kind::BlueprintShown, roomId);
}

void VStoryLogic::OnMainDialogBecameTop() {
    StoryDebug("MainDialogBecameTop");
    StoryRow story = First(Queries::GetUntriggeredStoryForFestival());
    if (!story) return;
    Delay(0.3, [this, story] {
        if (VUIManager::FindDialogByName("Main_Dialog") && VUIManager::GetDialogDepth() == 1)
            tellAtHome(own([this, story] { TryToTriggerStory(story); }));
    });
}

void VStoryLogic::OnStoryEnded(const std::string& storyId) {
    StoryRow story = VTableManager::GetStoryByID(storyId);
    if (!story || IsConfigStringNull(story->FestivalId)) return;
    auto house = Queries::GetFestivalHouse(story->FestivalId);
    if (!house || !IsInRoom(house->GetRoomByIndex(0))) return;
    Delay(1, [this, room = house->GetRoomByIndex(0)] { TriggerAtHome(Kind::BlueprintShown, room); });
}

void VStoryLogic::OnUserDataLoaded() {
    auto player = VUserData::Current();
    if (_currentStory && VAccountManager::Instance()->lastTimeMergeResult() != VRecordMergeResult::UseLocal) {
        const std::optional<std::string> interrupted = player->currentRunningStory;  // he may resume the same one
        EndCurrentStory({.donotTriggerNext = true, .donotSave = true});
        player->currentRunningStory = interrupted;
    }
    // By now the table may rule out more stories than when he passed these.
    for (const std::string& storyId : player->GetPassedStories()) {
        StoryRow story = VTableManager::GetStoryByID(storyId);
        if (!story || IsConfigStringNull(story->RepelId)) continue;
        for (const std::string& repelled : Split(story->RepelId, ';'))
            if (!player->IsStoryPassedOrigin(repelled)) player->SetStoryPassed(repelled, 0, false);
    }
    Delay(10, [] { VUserData::Current()->albumData->CheckAlbumData(); });  // the start needs no album
}

// ---- furniture ----
List<StoryRow> VStoryLogic::FindStoryForFurnitureSet(Furniture furniture) {
    StoryDebug(Format("Story trigger 8: {0}", furniture->Id));
    auto group = Queries::FindGroupForFurniture(furniture->Id);
    StoryRow story = group ? FindStoryForFurnitureGroupSet(group->Id, Kind::FurnitureSet, furniture->Id) : nullptr;
    if (!story) return {};
    auto room = Queries::FindRoomForFurnitureGroup(group->Id);
    auto record = VUserData::Current()->ownedHouses->getUnlockedRoom(room);
    if (!record || room->Type == Queries::ROOM_TYPE_PET || !record->AllDecoratedAndSelectId()) return {story};
    _lastPieceOfItsRoom = furniture;
    return {};
}

static bool hasChestToOpen(int roomId) {
    auto room = VUserData::Current()->ownedHouses->getUnlockedRoom(roomId);
    return room && room->RoomDecorationProgress() >= 0;  // without a chest, one of VRoomData's negative constants
}

// The last piece may have a story of its own, after which the room's chest is opened. The story that opens the next
// room follows both, or nothing would.
void VStoryLogic::OnAllDecorationPlayed(int roomId) {
    constexpr double untilAskedAgain = 0.5;
    const bool isStoryRunning = _currentStory && !VUserData::Current()->IsStoryPassed(_currentStory);
    if (isStoryRunning || VGameRuntime::IsIntroRunning() || hasChestToOpen(roomId)) {
        Delay(untilAskedAgain, [=, this, same = SamePlayer()] {
            if (same) OnAllDecorationPlayed(roomId);
        });
        return;
    }
    StoryDebug(Format("Story trigger 13: {0}", roomId));
    if (TryToTriggerStory(Kind::AllDecorationPlayed, roomId) || !_lastPieceOfItsRoom) return;
    int furnitureId = _lastPieceOfItsRoom->Id;
    StoryRow story =
        FindStoryForFurnitureGroupSet(Queries::FindGroupForFurniture(furnitureId)->Id, Kind::FurnitureSet, furnitureId);
    if (!story) return;
    _lastPieceOfItsRoom = nullptr;
    TryToTriggerStory(story);
}

// Notes what the player has done since the story before this one, and tells whether that is enough for it to play.
static bool recordFor(StoryRow story, List<int> VFurnitureUnlockExtraInfo::* ids, int id) {
    auto player = VUserData::Current();
    VFurnitureUnlockExtraInfo record;
    record.FromJson(*player->GetStoryExtraRecords(story->Id));
    if (!(record.*ids).Contains(id)) (record.*ids).push_back(id);
    player->SetStoryExtraRecords(story->Id, ToJson(record));
    return record.MatchCondition(ParseInt(story->TriggerPara));
}

void VStoryLogic::OnGroupObtained(int groupId) {
    for (StoryRow story : Queries::IsFurnitureActionRecordNeeded())
        if (recordFor(story, &VFurnitureUnlockExtraInfo::furnitureGroupIds, groupId)) return TriggerLater(story);
}

void VStoryLogic::OnFirstFurnitureSet(Furniture furniture) {
    Stories candidates = FindStoryForBeauty();
    for (StoryRow story : Queries::IsFurnitureActionRecordNeeded())
        if (recordFor(story, &VFurnitureUnlockExtraInfo::furnitureIds, furniture->Id)) candidates.push_back(story);
    for (StoryRow story : FindStoryForFurnitureSet(furniture)) candidates.push_back(story);
    TriggerLatestLater(candidates);
}

// ---- timed events ----
bool VStoryLogic::WeeklyOpenStoryNeeded() {
    constexpr int firstWeeklyRoom = 101;
    auto player = VUserData::Current();
    StoryRow story = Queries::GetStoryForWeeklyChallenge();
    auto room = VTableManager::GetRoomByID(firstWeeklyRoom);
    return story && !player->IsStoryPassed(story) && player->challengeData->state == VPeriodState::OPEN &&
           !(room && player->ownedHouses->getUnlockedRoom(room));
}

void VStoryLogic::ListenForTimedEvents() {
    using namespace GameEvents;
    Listen<FestivalSecondRoomUnlocked>(
        [this](auto& event) { TriggerAtHome(Kind::FestivalSecondRoomLocked, event.unlockRoomId); });
    Listen<FestivalTriggerStoryUnlockRoom>(
        [this](auto& event) { TryToTriggerStory(Kind::FestivalDecorationDoneNotLast, event.roomId); });
    Listen<FestivalTriggerStorySecondRoomNotUnlockable>(
        [this](auto& event) { TryToTriggerStory(Kind::FestivalSecondRoomNotUnlockable, event.roomId); });
    Listen<FestivalTriggerStoryReserveRoom>(
        [this](auto& event) { TryToTriggerStory(Kind::FestivalDecorationDoneLast, event.roomId); });
    Listen<RetriggerAchievementStory>([this](auto& event) { TriggerAchievementStory(event.AchievementId); });
    Listen<CloseJuiceStationDialog>([this](auto&) { tellAtHome(own([this] { TriggerJuiceStories(); })); });
    Listen<CheckTriggerBakeCakeStory>([this](auto&) { tellAtHome(own([this] { TriggerBakeCakeStories(); })); });
    Listen<TotalRechargeEvent::NotifyNeedPlayStory>(
        [this](auto& event) { TriggerTotalRechargeStories(event.GearIndex); });
    Listen<ForceCheckLTStory>(
        [this](auto& event) { tellAtHome(own([this, otherwise = event.callback] { TriggerLTStroies(otherwise); })); });
    Listen<OnPurchaseSuccessDialogClose>([this](auto&) {
        tellAtHome(own([this] { TriggerFirstThatPlays(Queries::GetUnTriggeredStoryForPetFurniture()); }));
    });
    Listen<CheckTriggerEventStory>(
        [this](auto& event) { tellAtHome(own([this, tag = event.activityTag] { TriggerEventStories(tag); })); });
}

void VStoryLogic::TriggerAchievementStory(int achievementId) {
    TriggerIfItMayPlay(Queries::GetUntriggeredStoryForAchievement(achievementId));
}

void VStoryLogic::TriggerJuiceStories() {
    bool isFinished = VJuiceActiveHelper::IsJuiceActivityFinished();
    bool hasEnded =
        VUserData::Current()->JuiceActiveData->state() == VJuiceState::Close && VJuiceActiveHelper::NeedPlayEndStory();
    if (!isFinished && !hasEnded) return;
    StoryTiming timing = isFinished ? StoryTiming::Finish : StoryTiming::End;
    TriggerIfItMayPlay(Queries::GetUntriggeredStoryForJuiceActivity(CurrentRoomId(), timing));
}

void VStoryLogic::TriggerBakeCakeStories() {
    if (VBakeCakeHelper::IsShowCloseStory(false))
        TriggerIfItMayPlay(Queries::GetUntriggeredStoryForBakeCakeEvent(CurrentRoomId(), StoryTiming::End));
}

void VStoryLogic::TriggerTotalRechargeStories(int gearIndex) {
    if (auto recharge = VTotalRechargeHelper::CurrentRechargeEntry())
        TriggerIfItMayPlay(Queries::GetUntriggeredStoryForTotalRecharge(recharge->Id, gearIndex));
}

void VStoryLogic::TriggerLTStroies(const Callback<>& otherwise) {
    Stories stories = Queries::GetUntriggeredStoryForNewPlayerLifeTime(CurrentRoomId());
    for (StoryRow story : Queries::GetUnTriggeredStoryForPetFurniture()) stories.push_back(story);
    if (!TriggerFirstThatPlays(stories)) otherwise();
}

void VStoryLogic::TriggerEventStories(const std::string& activityTag) {
    if (activityTag.empty()) return;
    Stories due = VEventHelper::GetUntriggeredStoryForEventHandle(CurrentRoomId(), false, activityTag, false);
    TryToTriggerStory(lastThat(due, [this](StoryRow story) { return StoryPrecondtionMatched(story); }));
}

// ---- the palace; it asks for a story, and goes on by itself when none plays ----
void VStoryLogic::ListenForThePalace() {
    using namespace GameEvents;
    Listen<CheckTriggerPalaceEventStartStory>(
        [this](auto& event) { event.callBack(TriggerPalaceEventStartStories(event.palaceId, event.palaceChapterId)); });
    Listen<CheckTriggerPalaceEventEndStory>([this](auto&) { TriggerPalaceEventEndStories(); });
    Listen<CheckTriggerPalaceChapterStory>([this](auto& event) {
        if (event.callBack) event.callBack(event.storyTriggerType, TriggerPalaceChapterStories(event));
    });
    Listen<CheckTriggerLevelPalaceLevelStory>([this](auto& event) {
        if (event.callBack) event.callBack(TriggerClickPalaceLevelStories(event));
    });
    Listen<CheckReTriggerPalaceStory>([this](auto& event) {
        if (event.callBack) event.callBack(TriggerReTriggerPalaceStory(event.palaceId, event.palaceChapterId));
    });
}

// The palace's button shows a preview when this is false: not where there is no story to wait for.
bool VStoryLogic::TriggerPalaceEventStartStories(int palaceId, int chapterId) {
    if (!VPalaceStoryHelper::GetPalaceEventStartStory(palaceId, chapterId)) return true;
    return !TriggerIfPreconditionsHold(VPalaceStoryHelper::GetUntriggeredPalaceEventStartStory(chapterId)).empty();
}

void VStoryLogic::TriggerPalaceEventEndStories() {
    TriggerIfPreconditionsHold(VPalaceStoryHelper::GetUntriggeredPalaceEventEndStory());
}

std::string VStoryLogic::TriggerPalaceChapterStories(const GameEvents::CheckTriggerPalaceChapterStory& event) {
    Kind kind = event.storyTriggerType;
    if (kind != Kind::PalaceChapterFirstEnter && kind != Kind::PalaceChapterNotFirstEnter) return {};
    return TriggerIfPreconditionsHold(VPalaceStoryHelper::GetUntriggeredEnterPalaceChapterStory(
        event.palaceId, event.palaceChapterId, kind, event.isNewChapter));
}

std::string VStoryLogic::TriggerClickPalaceLevelStories(const GameEvents::CheckTriggerLevelPalaceLevelStory& event) {
    if (!event.nodeKey) return {};
    return TriggerIfPreconditionsHold(VPalaceStoryHelper::GetUntriggeredClickPalaceLevelStory(
        event.palaceId, *event.nodeKey, event.storyTriggerType));
}

std::string VStoryLogic::TriggerReTriggerPalaceStory(int palaceId, int chapterId) {
    return TriggerIfPreconditionsHold(VPalaceStoryHelper::GetReTriggeredStory(palaceId, chapterId));
}
