// The end of a story: it is saved, gives its rewards, and leads on to a story, a tutorial or a dialog.
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/quests/PageRewards.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/story/EventStories.h"
#include "game/story/VStoryLogic.h"
#include "game/story/VStoryTriggerEventData.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VCommonMessageImageDialog.h"
#include "game/ui/VUIManager.h"

using GameUtils::IsConfigStringNull, GameUtils::TryToConvertStringToInt;
using Kind = VStoryTriggerType;

static constexpr const char* newRoomDialog = "Main_New_Room_Dialog";

// Only the picture: the item is the player's already.
static void fly(int itemId, const std::string& slot, Vector3 from, double delay) {
    RoutineExtensions::DoDelay(loose([=] { Send(GameEvents::UserAddItemWithAnim::Create(itemId, 0, slot, from)); }),
                               delay);
}

static void showFurnitureGuide(int itemId) {
    auto dialog = VUIManager::PushDialog<VMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog");
    dialog->Init(itemId, {});
}

static void showPetRoomReward(int itemId) {
    auto message = VCommonMessageImageDialog::Show();
    Callback<> flyToCounter = loose([itemId] {
        auto shown = VUIManager::FindDialogByName("Common_Message_Image_Dialog");
        fly(itemId, "", shown ? shown->object->WorldPosition() : Vector3(), 1);
    });
    message->DisableCloseButton();
    message->SetTitle("TID_UI_PET_ROOM_UNLOCK_REWARD_TITLE")->SetDesc("TID_UI_PET_ROOM_UNLOCK_REWARD_DESC");
    message->SetButtonText("TID_UI_CONFIRM")->SetImage("Icon/common/icon_petcoin", true);
    message->SetDoneAction(flyToCounter)->SetCloseAction(flyToCounter);
}

static int itemOf(const StoryEffect& reward) { return ParseInt(reward.param.substr(0, reward.param.find('_'))); }

static void SaveStoryData(const std::string& storyId, int option) {
    auto player = VUserData::Current();
    player->SetStoryPassed(storyId, option, true);
    for (int stepId : VTableManager::GetStoryByID(storyId)->Dialog) {
        StepRow step = VTableManager::GetStoryContentByID(stepId);
        if (!step) continue;
        if (PageOf(step) == StoryPage::ChoiceHub) VStoryLogic::TakeOption(storyId, option);
        if (auto photo = VGameTableTools::GetPhotoByResource(step->UiBgRes)) player->albumData->AddPhoto(photo->Id);
    }
}

void VStoryLogic::EndCurrentStory(Ending how) {
    const StoryRow story = _currentStory;
    auto& saved = VUserData::Current()->currentRunningStory;
    if (*saved == story->Id) saved = std::string();
    Send(GameEvents::StoryEnd::Create(story->Id));
    Send<GameEvents::SetAllMainDialogUiElementVisible>();
    Send(PalaceEvents::SetAllPalaceDialogUiElementActive::Create(true));
    StoryDebug(Format("Story 101 {0}", _hasHiddenUIElements));
    _hasHiddenUIElements = false;
    StoryDebug(Format("EndCurrentStory {0}", how.donotTriggerNext));

    const StoryRow blueprint = BlueprintStoryAfter(story);
    if (!how.donotSave && KindOf(story) != Kind::ReviewStory) SaveStoryData(story->Id, _choiceInCurrentStory);
    ReleaseCurrentStory();
    if (blueprint)
        Delay(0.8, [=, this] { TriggerEvent({StoryEffect::Story, blueprint->Id}, how.donotTriggerNext, story->Id); });
    else if (!how.donotSave)
        RunNextEvents(story, how.donotTriggerNext);

    StoryDebug(Format("Send BI, {0}", m_rewardItemsInAStory.Count()));
    Report(story->Id, BiEvents::VGB_SendStoryBi::STEP_END);
    Send(GameEvents::UpdateAllRoomUis::Create(true));
    _isDebug = false;
}

void VStoryLogic::ReleaseCurrentStory() {
    ReleaseCurrentStep();
    _currentStory = nullptr;
    StoryDebug("Story 007 ");
    _currentStoryStep = nullptr;
    _currentStepIndex = -1;
    _choiceInCurrentStory = 0;
}

void VStoryLogic::DoSkipStory(StoryRow story) {
    constexpr int skipped = 10;  // in place of an option
    if (KindOf(story) != Kind::ReviewStory) SaveStoryData(story->Id, skipped);
}

// ---- what follows ----
// The opening of a festival goes on in its first room.
StoryRow VStoryLogic::BlueprintStoryAfter(StoryRow story) const {
    if (KindOf(story) != Kind::Festival) return nullptr;
    StoryRow blueprint = VGameTableTools::GetUntriggeredBlueprintStoryForFestivalId(story->FestivalId);
    return blueprint && StoryPrecondtionMatched(blueprint) ? blueprint : nullptr;
}

void VStoryLogic::RunNextEvents(StoryRow story, bool donotTriggerNext) {
    const StoryEffect first = NextEventOf(story, 0);
    if (first.kind == StoryEffect::Item && NextEventOf(story, 1).kind == StoryEffect::Dialog)
        return GrantAndShow(story, 1.5, [first] { showFurnitureGuide(itemOf(first)); });
    if (first.kind == StoryEffect::Items)
        return GrantAndShow(story, 0.5, [first] { showPetRoomReward(itemOf(first)); });

    const List<StoryEffect> events = NextEventsOf(story);
    for (const StoryEffect& event : events) TriggerEvent(event, donotTriggerNext, story->Id);
    if (events.empty() && KindOf(story) == Kind::Event)
        Send(GameEvents::ActivityStoryTriggerEventEnd::Create(story->Id));
}

void VStoryLogic::GrantAndShow(StoryRow story, double delay, Action show) {
    const Hold due = Expect(Due::RewardDialog);
    TriggerEvent(NextEventOf(story, 0), false, story->Id);
    Delay(delay, [due, show, screen = ProtectScreen()] {
        due.End();
        screen.End();
        show();
    });
}

void VStoryLogic::TriggerEvent(const StoryEffect& event, bool donotTriggerNext, const std::string& storyId) {
    if (IsConfigStringNull(event.param)) return;
    if (event.kind == StoryEffect::Item || event.kind == StoryEffect::Items) {
        auto [itemId, count] = AddRewardItemsInAStory(event);
        Send(GameEvents::UserAddItem::Create(itemId, count, "story_" + storyId, event.kind == StoryEffect::Items));
        constexpr double homeIsBack = 0.8;
        if (!TriggerDialogItemLater()) fly(itemId, "", {}, homeIsBack);  // else a dialog shows it
    }
    if (donotTriggerNext) return;
    if (event.kind == StoryEffect::Story) TriggerStory(VTableManager::GetStoryByID(event.param), "Story 006 ");
    if (event.kind == StoryEffect::Tutorial)
        Delay(0.1, [event] { Send(GameEvents::FteTriggerNextOne::Create(event.param)); });
    if (event.kind == StoryEffect::Dialog) OpenDialog(event.param, VTableManager::GetStoryByID(storyId));
}

std::pair<int, int> VStoryLogic::AddRewardItemsInAStory(const StoryEffect& reward) {
    int itemId = itemOf(reward);
    int count = reward.kind == StoryEffect::Items ? ParseInt(reward.param.substr(reward.param.find('_') + 1)) : 1;
    m_rewardItemsInAStory[itemId] += count;
    return {itemId, count};
}

// ---- the dialog that follows ----
static void SaveTriggerEventData(const std::string& storyId) {
    VUserData::Current()->StoryTriggerEventData->SaveTriggerDialogStory(storyId);
    Send(GameEvents::ActivityStoryTriggerEventEnd::Create(storyId));
}

static bool isInItsFestival(StoryRow story) {
    if (KindOf(story) != Kind::Festival) return false;
    auto house = VGameTableTools::GetFestivalHouse(story->FestivalId);
    int roomId = VUserData::Current()->ownedHouses->currentRoom()->id();
    return house && VGameTableTools::GetRoomIndexOfHouse(house->Id, roomId) >= 0;
}

static bool isOfTimedEvent(StoryRow story) {
    return KindOf(story) == Kind::BakeCakeEvent || KindOf(story) == Kind::Event;
}

// The dialog invites into a room that is open and has not been entered yet.
static bool isNewRoomWorthShowing(StoryRow story) {
    int roomId = -1;
    if (KindOf(story) == Kind::NewRoomUnlocked) roomId = TryToConvertStringToInt(story->TriggerPara);
    if (KindOf(story) == Kind::AllDecorationPlayed) roomId = TryToConvertStringToInt(story->Trigger2para);
    Log::Info("Debug log for MainNewRoom: 002, unlockedRoomId = {0}", roomId);
    auto room = VTableManager::GetRoomByID(roomId);
    if (!room) return true;
    auto record = VUserData::Current()->ownedHouses->getUnlockedRoom(room);
    if (record && record->NeedDisplayBlueprint()) return true;
    Log::Info("Debug log for MainNewRoom: {0}, doNotPopup = True", record ? "004" : "003");
    return false;
}

static void openFor(StoryRow story, const std::string& dialogName, const std::string& bundleName = {}) {
    if (auto dialog = VUIManager::PushDialogIfNotExist<VGameDialogBase>(dialogName, {.bundleName = bundleName}))
        dialog->InitForFTE(story->Id);
}

void VStoryLogic::OpenDialog(const std::string& dialogName, StoryRow story) {
    Log::Info("Debug log for MainNewRoom: 000");
    if (isInItsFestival(story)) return;
    Log::Info("Debug log for MainNewRoom: 001, dialogId = {0}", dialogName);
    if (dialogName == "Main_Name_Change_Dialog" || dialogName == "Main_Weekly_Challenge_Start_Dialog") {
        openFor(story, dialogName);
    } else if (dialogName == "Main_Achievement_Reward_Big_Dialog") {
        openFor(story,
                VAchievementHelper::IsResourceLoadedAndLatest() ? dialogName : "Main_Achievement_Reward_Small_Dialog");
    } else if (isOfTimedEvent(story) && !Ask<GameEvents::HookCheckStoryPushEventDialog>(story->Id)) {
        if (KindOf(story) == Kind::Event) SaveTriggerEventData(story->Id);
    } else if (dialogName != newRoomDialog || isNewRoomWorthShowing(story)) {
        OpenDialogSoon(dialogName, story);
    }
    _blockStory = true;  // a story would close the dialog at once
    Delay(3, [this] { _blockStory = false; });
}

void VStoryLogic::OpenDialogSoon(const std::string& dialogName, StoryRow story) {
    const Hold due = dialogName == newRoomDialog ? Expect(Due::NewRoom) : Hold();
    Delay(0.5, [=, bundle = TryGetBundleName(dialogName, story), screen = ProtectScreen()] {
        Log::Info("Debug log for MainNewRoom: 005");
        screen.End();
        engine::guard("the dialog after a story", [&] {
            if (bundle.IsFullPath)
                VUIManager::PushDialogWithFullName<VGameDialogBase>(bundle.BundleName)->InitForFTE(story->Id);
            else
                openFor(story, dialogName, bundle.BundleName);
            if (KindOf(story) == Kind::Event) SaveTriggerEventData(story->Id);
        });
        due.End();
    });
}

void VStoryLogic::RegisterDialogToBundle(const std::string& dialogName, const std::string& bundleName,
                                         bool isFullPath) {
    if (!DialogToBundle.Has(dialogName)) DialogToBundle[dialogName] = {bundleName, isFullPath};
}

VStoryLogic::UIBundleDes VStoryLogic::TryGetBundleName(const std::string& dialogName, StoryRow story) const {
    if (!IsConfigStringNull(story->FestivalId)) return {story->FestivalId};  // it may be one that returned
    if (!isOfTimedEvent(story)) return DialogToBundle.Get(dialogName);
    auto event = VTableManager::GetEventByID(EventIdOf(story));
    return {event && !IsConfigStringNull(event->OtaBundle) ? event->OtaBundle : ""};
}

// ---- the album ----
void VStoryLogic::ClaimAlbumChest(int chestId) {
    for (const VChestRewardItem& reward : VChestUtils::GenerateChestItems(chestId)) {
        if (!reward.ItemEntry) continue;
        GrantOnPage(reward.ItemEntry->Id, reward.Count, "photo");
    }
}

void VStoryLogic::FlyReward(int itemId, float delay, int index) {
    fly(itemId, "daily_quest", VUserDataUtils::GetAddItemPosOffset(index), delay);
}
