#pragma once
#include "game/events/VGameEvent.h"
#include "game/match3/model/VCoordinate.h"
#include "game/palace/NodeKey.h"
#include "game/playerdata/PlayerTypes.h"
#include "game/story/StoryTypes.h"

class VGameDialogBase;

namespace IntroEvents {
EVENT(Intro0_WelcomeFinished){};  // neither sent nor heard yet
}  // namespace IntroEvents

namespace GameEvents {
EVENT(BlockIntro){};  // neither sent nor heard yet
// Nobody sends this: it turns over what may be as it should. The automatic player says it with SetBlockStory.
EVENT(BlockStory){};
// Plays again what was interrupted; answers with its id, empty when there is none.
EVENT(CheckReTriggerPalaceStory) {
    int palaceId{}, palaceChapterId{};
    Callback<std::string> callBack;
    CREATE(palaceId, palaceChapterId, callBack);
    UNHEARD(callBack({}));
};
EVENT(CheckRectListForStory){};  // the places to point at have moved
EVENT(CheckTriggerBakeCakeStory){};
// Plays the story that is due in this activity, if there is one.
EVENT(CheckTriggerEventStory) {
    std::string activityTag;
    CREATE(activityTag);
};
EVENT(CheckTriggerLevelPalaceLevelStory) {
    int palaceId{};
    std::optional<Palace::NodeKey> nodeKey;
    VStoryTriggerType storyTriggerType{};
    Callback<std::string> callBack;  // the story that plays; empty when there is none
    CREATE(palaceId, nodeKey, storyTriggerType, callBack);
    UNHEARD(callBack({}));
};
EVENT(CheckTriggerPalaceChapterStory) {
    int palaceId{}, palaceChapterId{};
    VStoryTriggerType storyTriggerType{};
    bool isNewChapter{};
    Callback<VStoryTriggerType, std::string> callBack;  // the story that plays; empty when there is none
    CREATE(palaceId, palaceChapterId, storyTriggerType, isNewChapter, callBack);
    UNHEARD(callBack({}, {}));
};
// Nobody sends this: who comes home is told that story. It is for who tells it elsewhere.
EVENT(CheckTriggerPalaceEventEndStory){};
EVENT(CheckTriggerPalaceEventStartStory) {
    int palaceId{}, palaceChapterId{};
    Callback<bool> callBack;  // whether one plays; also true where there never is one
    CREATE(palaceId, palaceChapterId, callBack);
    UNHEARD(callBack(false));
};
// Does this level start with a tutorial?
EVENT(CouldTriggerLevelFte) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(DebugTriggerStory) {
    std::string storyId;
    CREATE(storyId);
};
// Plays a story of limited time, if one is due.
EVENT(ForceCheckLTStory) {
    Callback<> callback;  // when none plays
    CREATE(callback);
    UNHEARD(callback());
};
EVENT(ForcePushHomeAnimCompletedFte){};
EVENT(FteEnd) {
    std::string fteId;
    VIntroGroup introGroup{};
    std::string introGameObjName;  // the loaded template
    CREATE(fteId, introGroup, introGameObjName);
};
EVENT(FteForceFinishAll){};
EVENT(FteStart) {
    std::string fteId;
    VIntroGroup introGroup{};
    std::string introGameObjName;  // the loaded template
    CREATE(fteId, introGroup, introGameObjName);
};
EVENT(FteStepFinishBi) {
    std::string fteStepId;
    CREATE(fteStepId);
};
// Another tutorial or a story leads into this one.
EVENT(FteTriggerNextOne) {
    std::string fteName;
    CREATE(fteName);
};
// What the story's step points at, on the screen.
EVENT(GetRectListForStory) {
    int stepId{};
    Callback<List<Box>> callback;
    CREATE(stepId, callback);
    UNHEARD(callback({}));
};
EVENT(HasStoryRunning) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
// One of the things that tutorials wait for was pressed.
EVENT(IntroClickTarget) {
    List<std::string> intros;
    bool isMask{};
    CREATE(intros, isMask);
};
// Nobody sends this: it is for a feature that can be without its tutorial for a while.
EVENT(IntroEnable) {
    VIntroGroup group{};
    bool enable{};
    CREATE(group, enable);
};
EVENT(IntroPause) {
    bool clear{};  // forgets the step as well
    CREATE(clear);
};
EVENT(IntroResume){};
EVENT(IntroReverseStep){};  // Nobody sends this: no step of a tutorial can be taken back yet.
EVENT(IntroSpecialEvent) {
    VIntroSpecialEvent eventName{};
    CREATE(eventName);
};
EVENT(IntroTrigger) {
    VIntroTrigger trigger{};
    VIntroGroup group{};  // of a finished step
    std::string info, info2;
    Ref<VGameDialogBase> dialog;  // that closed
    MAKER Create(VIntroTrigger trigger, std::string info = {}, std::string info2 = {}, VIntroGroup group = {},
                 Ref<VGameDialogBase> dialog = {}) {
        return FILL(trigger, group, info, info2, dialog);
    }
    MAKER StepFinished(std::string name, VIntroGroup group) {
        return Create(VIntroTrigger::StepFinished, std::move(name), {}, group);
    }
    MAKER DialogPopFinish(std::string name, Ref<VGameDialogBase> dialog) {
        return Create(VIntroTrigger::DialogPopFinish, std::move(name), {}, {}, dialog);
    }
    MAKER DialogPush(std::string name) { return Create(VIntroTrigger::DialogPush, std::move(name)); }
    MAKER RoomLoaded() { return Create(VIntroTrigger::RoomLoaded); }
    MAKER MainDecorationSelectOpened(int furGroupId) {
        return Create(VIntroTrigger::MainDecorationSelectOpened, std::to_string(furGroupId));
    }
    MAKER MainDecorationBuyOpened(int furGroupId) {
        return Create(VIntroTrigger::MainDecorationBuyOpened, std::to_string(furGroupId));
    }
    MAKER MainDecorationBuyWillOpen(int furGroupId) {
        return Create(VIntroTrigger::MainDecorationBuyWillOpen, std::to_string(furGroupId));
    }
    MAKER BridgeTriggered(std::string name) { return Create(VIntroTrigger::BridgeTriggered, std::move(name)); }
    MAKER GamePageEntered(std::string pageId) { return Create(VIntroTrigger::GamePageEntered, std::move(pageId)); }
    MAKER PhotoButtonShown() { return Create(VIntroTrigger::PhotoButtonShown); }
    MAKER BoosterItemExpanded() { return Create(VIntroTrigger::BoosterItemExpanded); }
    MAKER HomeAnimDone() { return Create(VIntroTrigger::HomeAnimDone); }
    MAKER FurnitureUpdated() { return Create(VIntroTrigger::FurnitureUpdated); }
    MAKER FurnitureOwnedCountAchieved() { return Create(VIntroTrigger::FurnitureOwnedCountAchieved); }
    MAKER GroupFinished(std::string groupName) { return Create(VIntroTrigger::GroupFinished, std::move(groupName)); }
    MAKER PropAnimDone(VItemType kind) {
        return Create(VIntroTrigger::PropAnimDone, std::to_string(static_cast<int>(kind)));
    }
    MAKER DecorationModeEntered() { return Create(VIntroTrigger::DecorationModeEntered); }
    MAKER LuckyDrawJackpotRefreshed() { return Create(VIntroTrigger::LuckyDrawJackpotRefreshed); }
    MAKER PalaceNodeUnlocked(int levelId) { return Create(VIntroTrigger::PalaceNodeUnlocked, std::to_string(levelId)); }
    MAKER PalaceSubNodeUnlocked(int chapterId) {
        return Create(VIntroTrigger::PalaceSubNodeUnlocked, std::to_string(chapterId));
    }
    MAKER PalaceEnterMain(int chapterId, int levelIndex) {
        return Create(VIntroTrigger::PalaceEnterMain, std::to_string(chapterId), std::to_string(levelIndex));
    }
    MAKER PalaceKeyExtraOpen() { return Create(VIntroTrigger::PalaceKeyExtraTrigger); }
    MAKER PalaceEnterRoom(int chapterId) { return Create(VIntroTrigger::PalaceEnterRoom, std::to_string(chapterId)); }
};
// Nobody sends this: it is for a tutorial that points at what comes only after its step has begun.
EVENT(IntroUpdateHighlight) {
    Ref<SceneObject> area;
    List<std::string> intros;
    CREATE(intros, area);
};
// Nobody sends this: it is for a tutorial that lets him touch what comes only after its step has begun.
EVENT(IntroUpdateTouchable) {
    Ref<SceneObject> area;
    List<std::string> intros;
    CREATE(intros, area);
};
// Nobody asks this: a swap asks for both of its cells.
EVENT(IsCoordValidInFTE) {
    VMatch3::VCoordinate coord;
    Callback<bool> validCallback;
    CREATE(coord, validCallback);
    UNHEARD(validCallback(true));
};
// May the player use these cells? A tutorial allows only its own.
EVENT(IsCoordsValidInFTE) {
    List<VMatch3::VCoordinate> coords;
    Callback<bool> validCallback;
    CREATE(coords, validCallback);
    UNHEARD(validCallback(true));
};
// Does the story open a dialog when this step is over?
EVENT(IsOpenDialogInStoryEnd) {
    int currentStep{};
    Callback<bool> callback;
    CREATE(currentStep, callback);
    UNHEARD(callback(false));
};
EVENT(IsThereStoryRunning) {
    Callback<std::string> callback;  // its id, or empty
    CREATE(callback);
    UNHEARD(callback({}));
};
EVENT(IsUIElementsHiddenByStory) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(KickToFirstRoom){};  // the player's current room cannot be shown
EVENT(QueryBoosterForFte) {
    int levelId{};
    Callback<std::string> callback;  // the booster that a tutorial explains in this level; empty when there is none
    CREATE(levelId, callback);
    UNHEARD(callback({}));
};
// Where a dialog comes from that a story opens.
EVENT(RegisterDialogBundleNameForStoryTrigger) {
    std::string Dialog, ResBundle;
    bool IsFullPath{};
    CREATE(Dialog, ResBundle, IsFullPath);
};
EVENT(ResetFestivalInitFte) {
    std::string storyName;
    int roomId{};
    std::string fesId;
    CREATE(storyName, roomId, fesId);
};
// The level's tutorials may play again.
EVENT(ResetLevelFte) {
    bool isExtra{}, isMain{}, isPalace{};
    CREATE(isExtra, isMain, isPalace);
    MAKER CreateExtra() { return Create(true, false, false); }
    MAKER CreateMain() { return Create(false, true, false); }
    MAKER CreatePalace() { return Create(false, false, true); }
};
EVENT(RetriggerAchievementStory) {
    int AchievementId{};
    CREATE(AchievementId);
};
EVENT(RetriggerEnterHomeStory){};
EVENT(SetBlockStory) {
    bool BlockStory{};
    CREATE(BlockStory);
};
EVENT(ShowStoryAlbum){};
EVENT(StoryCloseCurrentDialog){};
EVENT(StoryContentFinishBi) {
    int storyContentId{};
    CREATE(storyContentId);
};
EVENT(StoryEnd) {
    std::string storyId;
    CREATE(storyId);
};
EVENT(StoryForceFinishAll) {
    bool donotSave{};
    CREATE(donotSave);
};
EVENT(StoryJumpToLastStep){};  // Nobody sends this: a story is skipped with StorySkip.
EVENT(StoryNextStep){};
EVENT(StoryNextStory) {
    int optId{};  // the player's choice
    CREATE(optId);
};
EVENT(StorySkip){};
EVENT(StoryStart) {
    std::string storyId;
    CREATE(storyId);
};
// The dialog behind the story follows it.
EVENT(StoryStepTriggered) {
    int step{};
    CREATE(step);
};
EVENT(TriggerStoryByStoryID) {
    std::string StoryId;
    Callback<bool> TriggerCallback;  // whether it plays
    CREATE(StoryId, TriggerCallback);
    UNHEARD(TriggerCallback(false));
};
// Has the opening story of the weekly challenge still to play?
EVENT(WeeklyOpenStoryNeeded) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
}  // namespace GameEvents
