#pragma once
#include "game/events/VGameEvent.h"
#include "game/palace/NodeKey.h"
#include "game/palace/VPalaceTimeState.h"
#include "game/story/StoryTypes.h"

class IWorkflowNode;
class IWorkflowNodeController;
class VFurnitureGroupData;
class VFurnitureGroupView;
namespace Palace {
class IPalaceMap;
}
namespace PalaceEvents {
class PalaceJobMapStoryHandle;
}
namespace VMatch3 {
class VEraseRuntimeData;
}

namespace FirstWinEvents {
EVENT(OpenEventDialog){};
}  // namespace FirstWinEvents

namespace JigsawEvents {
// Pieces flew into the collection.
EVENT(AddPuzzleDebrisItem) {
    int count{};
    CREATE(count);
};
EVENT(CheckJigsawButtonRedMark){};
EVENT(PuzzleEventFinish){};
EVENT(RefreshJigsawEventState) {
    bool isOpen{};
    CREATE(isOpen);
};
EVENT(RefreshPuzzleDebrisItem){};
// Neither sent nor heard yet.
EVENT(TriggerPalaceQuestTips) {
    Shared<IWorkflowNodeController> workNode;
    CREATE(workNode);
};
EVENT(UpdatePalacePuzzleState){};
}  // namespace JigsawEvents

namespace Palace {
EVENT(EventUpdateChapterPackageButton){};
// Neither sent nor heard yet.
EVENT(EventUpdatePalaceChapterIapPackageCountDown) {
    int cd{};
    CREATE(cd);
};
}  // namespace Palace

namespace PalaceEvents {
NAMED_ENUM(PalaceEnterReason, NONE, HOME, SUCCESS, FAILED, ChapterChanged)

EVENT(AddPalaceEnergy) {
    int AddNum{};
    bool Animating{};
    Callback<> FinishCallback;
    CREATE(AddNum, Animating, FinishCallback);
    UNHEARD(FinishCallback());
};
EVENT(BuyPalaceEnergy) {
    bool Animating{};
    Callback<bool> FinishCallback;
    CREATE(Animating, FinishCallback);
    UNHEARD(FinishCallback(false));
};
EVENT(ChangChapterMap) {
    int palaceChapterId{};
    Ref<Palace::IPalaceMap> palaceMap;
    bool unloadAllLoadedObjects{};
    std::optional<Palace::NodeIndexKey> lookAt;  // where to scroll to
    CREATE(palaceChapterId, palaceMap, lookAt, unloadAllLoadedObjects);
};
EVENT(CheckBuyPalaceEnergyGemEnough) {
    Callback<bool> callBack;
    CREATE(callBack);
    UNHEARD(callBack(false));
};
// A level of a side line was pressed: its story comes first.
EVENT(CheckClickSubTriggerStory) {
    std::optional<Palace::NodeKey> NodeKey;
    Callback<> PlayStoryFinish;
    VStoryTriggerType triggerType{};
    CREATE(NodeKey, triggerType, PlayStoryFinish);
    UNHEARD(PlayStoryFinish());
};
EVENT(CheckCollectionRedPoint){};
EVENT(ClearCurPalaceBundle){};
EVENT(ClickPalaceCollectionItem) {
    int collectionId{};
    CREATE(collectionId);
};
EVENT(ClosePalaceDialog) {
    ::Callback<> Callback;
    bool isJumNewestRoom{};
    std::string reason;
    bool blockPopDialog{};
    MAKER Create(::Callback<> Callback = {}, bool isJumNewestRoom = false, std::string reason = {},
                 bool blockPopDialog = false) {
        return FILL(Callback, isJumNewestRoom, reason, blockPopDialog);
    }
    UNHEARD(Callback());
};
// The room is finished: the keys hidden in it go to the player.
EVENT(CollectAllPalaceKeys) {
    Callback<> callback;
    CREATE(callback);
    UNHEARD(callback());
};
EVENT(CollectPalaceKeyInRoom){};
EVENT(CollectionChestIsOpen) {
    Callback<bool> callBack;
    CREATE(callBack);
    UNHEARD(callBack(false));
};
EVENT(CollectionEntranceAppearAnim){};  // the first time only
EVENT(CollectionEntranceHintAnim){};
EVENT(CollectionTargetUpdatePos){};
EVENT(CostPalaceEnergy) {
    int CostNum{};
    Callback<bool> FinishCallback;
    CREATE(CostNum, FinishCallback);
    UNHEARD(FinishCallback(false));
};
EVENT(EnterPalaceMain) {
    Callback<> onQuit;
    Callback<> onInited;  // the map stands: whoever covered the screen waits for it
    bool showFade{};
    PalaceEnterReason reason{};
    int palaceChapterId{};
    std::optional<Palace::NodeKey> playedLocator;  // the level that was just played
    CREATE(onQuit, reason, palaceChapterId, showFade, onInited, playedLocator);
    MAKER Create(PalaceEnterReason reason, int palaceChapterId, Callback<> onInited = {}, bool showFade = true) {
        return Create({}, reason, palaceChapterId, showFade, std::move(onInited), {});
    }
    UNHEARD(onInited(); onQuit());
};
EVENT(FillPalaceEnergyDone) {
    bool Success{};
    CREATE(Success);
};
EVENT(OpenChapterCollectionChest) {
    int chapterId{};
    CREATE(chapterId);
};
EVENT(OpenCollectionChest) {
    int chapterId{}, collectionId{};
    CREATE(chapterId, collectionId);
};
EVENT(OpenPalaceSectionChest){};
EVENT(PalaceChapterPreNoticeStart) {
    int palaceChapterId{};
    CREATE(palaceChapterId);
};
EVENT(PalaceChapterStart) {
    int palaceChapterId{};
    CREATE(palaceChapterId);
};
EVENT(PalaceChapterStateUpdated) {
    int palaceChapterId{};
    VPalaceTimeState lastState{}, curState{};
    CREATE(palaceChapterId, curState, lastState);
};
// A main level was pressed: its story comes first, then the level.
EVENT(PalaceClickMainLevel) {
    std::optional<Palace::NodeKey> NodeKey;
    CREATE(NodeKey);
};
// Keeps a reward to show it when the collection's dialog closes. Neither sent nor heard yet.
EVENT(PalaceCollectionDialogStoreReward) {
    int itemId{}, itemCount{};
    CREATE(itemId, itemCount);
};
EVENT(PalaceEnd) {
    int palaceId{};
    CREATE(palaceId);
};
EVENT(PalaceEnterRoom) {
    int ChapterId{};
    CREATE(ChapterId);
};
// The map stands: plays what is due.
EVENT(PalaceEventEnterMapStory) {
    PalaceEnterReason Reason{};
    bool IsNewMap{};
    Shared<PalaceEvents::PalaceJobMapStoryHandle> storyHandle;  // finish it when the stories are over
    int palaceChapterId{};
    std::optional<Palace::NodeKey> nodeKey;
    bool IsLevelPassed{};
    CREATE(Reason, palaceChapterId, nodeKey, IsNewMap, IsLevelPassed, storyHandle);
};
EVENT(PalaceEventOnChestOpen) {
    Palace::NodeKey Key;
    CREATE(Key);
};
EVENT(PalaceEventScreenFadeOut) {
    PalaceEnterReason Reason{};
    std::optional<Palace::NodeKey> NodeKey;
    CREATE(Reason, NodeKey);
};
EVENT(PalaceEventSubLineUnlockAnim) {
    int PalaceChapterId{};
    Palace::NodeIndexKey IndexKey;
    Callback<Shared<IWorkflowNode>> OnAnimCompleted;  // the step of the map that played it
    bool autoOpen{};
    CREATE(PalaceChapterId, IndexKey, autoOpen, OnAnimCompleted);
    UNHEARD(OnAnimCompleted(nullptr));
};
// The map asks for the tutorials that are due.
EVENT(PalaceEventTriggerIntro) {
    MEMBER_ENUM(EIntroType, None, Enter, LevelNode)
    Shared<IWorkflowNodeController> WorkNode;  // the step of the map that waits for the tutorials
    PalaceEnterReason Reason{};
    Palace::NodeIndexKey LevelNode = Palace::NodeIndexKey::Error;
    Ref<Palace::IPalaceMap> Map;
    EIntroType IntroType{};
    int PassedMainIndex{};
    CREATE(IntroType, Reason, WorkNode, LevelNode, Map, PassedMainIndex);
    Self& Clear() { return *this = {}; }
};
EVENT(PalaceLevelFinished){};
EVENT(PalaceMainDialogClosed){};
EVENT(PalaceMainInitialized){};
EVENT(PalacePreNoticeStart) {
    int palaceId{};
    CREATE(palaceId);
};
EVENT(PalacePreloadBundleLoaded){};
EVENT(PalaceStart) {
    int palaceId{};
    CREATE(palaceId);
};
EVENT(PalaceStateUpdated) {
    int palaceId{};
    VPalaceTimeState lastState{}, curState{};
    CREATE(palaceId, curState, lastState);
};
EVENT(RefreshPalaceKeyInRoom){};
EVENT(SetAllPalaceDialogUiElementActive) {
    bool isActive{};
    CREATE(isActive);
};
// Neither sent nor heard yet.
EVENT(SetCollectionChestOpen) {
    bool isOpen{};
    CREATE(isOpen);
};
EVENT(ShowCollectionEntrance){};
EVENT(ShowPalaceRoom) {
    int RoomId{};
    bool showWaiting{};
    Callback<> onFinish;
    CREATE(RoomId, showWaiting, onFinish);
    UNHEARD(onFinish());
};
EVENT(TryBuyPalaceFurnitureGroup) {
    bool confirmed{};
    Ref<VFurnitureGroupView> furnitureGroupView;
    CREATE(confirmed, furnitureGroupView);
};
// A group was finished: its piece for the collection, once.
EVENT(TryPalaceFurReceiveCollectionChestReward) {
    Ptr<VFurnitureGroupData> furnitureGroupData;
    Callback<> closeCallBack;
    float delay{};
    CREATE(delay, furnitureGroupData, closeCallBack);
    UNHEARD(closeCallBack());
};
}  // namespace PalaceEvents

namespace VPalaceQuizEvent {
EVENT(AnswerQuiz) {
    bool IsCorrect{};
    CREATE(IsCorrect);
};
EVENT(ClaimQuiz){};
EVENT(OpenMainDialog){};
EVENT(OpenStartDialog){};
EVENT(QuizResultUpdated){};
EVENT(QuizRewardClaimed){};
EVENT(QuizUpdated){};
EVENT(ShareQuiz){};
}  // namespace VPalaceQuizEvent

namespace GameEvents {
// An interrupted story: does the palace take care of it?
EVENT(CheckStoryReTriggerHandle) {
    std::string storyId;
    Callback<bool> callBack;
    CREATE(storyId, callBack);
    UNHEARD(callBack(false));
};
EVENT(PalaceMainLevelUpdated) {
    int palaceChapterId{};
    CREATE(palaceChapterId);
};
// The level is won, its dialogs are still to come.
EVENT(PrepareGameSuccess) {
    Shared<VMatch3::VEraseRuntimeData> runtime;
    CREATE(runtime);
};
}  // namespace GameEvents
