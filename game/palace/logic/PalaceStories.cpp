// When the palace's stories play, and who waits for them: the steps of the map, or a level that was pressed.
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceStoryHelper.h"
#include "game/palace/logic/PalaceJobMapStoryHandle.h"
#include "game/palace/logic/VPalaceMapLogic.h"
#include "game/playerdata/VUserData.h"

using Handle = PalaceEvents::PalaceJobMapStoryHandle;
using Kind = VStoryTriggerType;
using Stories = VPalaceStoryHelper;

static void wait(Shared<Handle>& handle, const std::string& storyId) {
    if (storyId.empty()) return Handle::StopHandle(handle);
    if (handle) handle->StoryId = storyId;
}

// ---- the map is entered ----
void VPalaceMapLogic::On(PalaceEvents::PalaceEventEnterMapStory& e) {
    using enum PalaceEvents::PalaceEnterReason;
    _enterStoryHandle = e.storyHandle;
    const bool isWon = e.IsLevelPassed && e.nodeKey;  // perhaps in an earlier run, which ended before the map
    const bool isVisit = e.Reason == HOME || e.Reason == ChapterChanged;
    if (!isWon && isVisit) return PlayStoryOfChapter(e.palaceChapterId, e.IsNewMap);
    if (!isWon) return Handle::StopHandle(_enterStoryHandle);
    const Kind kind = e.nodeKey->IsMain() ? Kind::PalaceFinishMainLevel : Kind::PalaceFinishExtraLevel;
    Send(GameEvents::CheckTriggerLevelPalaceLevelStory::Create(
        SavedPalace::CurPalaceId(), e.nodeKey, kind,
        own([this](const std::string& storyId) { wait(_enterStoryHandle, storyId); })));
}

// When he has seen all that later visits bring, they begin anew.
static void renewLaterStories(int palaceId, int chapterId) {
    if (!Stories::GetNotFirstEnterPalaceChapterStoryNotPassedForId(palaceId, chapterId).empty()) return;
    for (StoryRow story : Stories::GetNotFirstEnterPalaceChapterStoryForId(palaceId, chapterId))
        VUserData::Current()->ResetStory(story->Id);
}

void VPalaceMapLogic::PlayStoryOfChapter(int palaceChapterId, bool isNewMap) {
    const int palaceId = SavedPalace::CurPalaceId();
    const Kind kind = isNewMap ? Kind::PalaceChapterFirstEnter : Kind::PalaceChapterNotFirstEnter;
    Callback<> playDue = own([=, this] {
        auto answered = [this](Kind played, const std::string& storyId) {
            wait(_enterStoryHandle, storyId);
            if (!storyId.empty() && played == Kind::PalaceChapterNotFirstEnter)
                SavedPalace::PalaceData().StoryData.RecordNotFirstEnterChapter();
        };
        Send(GameEvents::CheckTriggerPalaceChapterStory::Create(palaceId, palaceChapterId, kind, isNewMap,
                                                                own(answered)));
    });
    if (isNewMap) return playDue();
    renewLaterStories(palaceId, palaceChapterId);
    auto answered = [this, playDue](const std::string& storyId) {
        if (storyId.empty()) return playDue();
        wait(_enterStoryHandle, storyId);
        SavedPalace::PalaceData().StoryData.RemoveReTrigger(storyId);
    };
    Send(GameEvents::CheckReTriggerPalaceStory::Create(palaceId, palaceChapterId, own(answered)));
}

// ---- a level is pressed ----
void VPalaceMapLogic::On(PalaceEvents::CheckClickSubTriggerStory& e) {
    OnCheckClickLevelTriggerStory(e.triggerType, e.NodeKey, e.PlayStoryFinish);
}

void VPalaceMapLogic::OnCheckClickLevelTriggerStory(VStoryTriggerType triggerType, const Node& nodeKey,
                                                    Callback<> callBack) {
    _clickLevelStoryHandle = nullptr;
    if (!nodeKey) return callBack();
    auto answered = [this, callBack](const std::string& storyId) {
        if (storyId.empty()) return callBack();
        _clickLevelStoryHandle = Shared<Handle>::Make();
        _clickLevelStoryHandle->StoryId = storyId;
        _clickLevelStoryHandle->finishAction = callBack;
    };
    Send(GameEvents::CheckTriggerLevelPalaceLevelStory::Create(SavedPalace::CurPalaceId(), nodeKey, triggerType,
                                                               own(answered)));
}

// ---- a story is over ----
void VPalaceMapLogic::On(GameEvents::StoryEnd& e) {
    if (_enterStoryHandle && _enterStoryHandle->StoryId == e.storyId) return Handle::StopHandle(_enterStoryHandle);
    if (!_clickLevelStoryHandle || _clickLevelStoryHandle->StoryId != e.storyId) return;
    const Callback<> finish = std::exchange(_clickLevelStoryHandle->finishAction, nullptr);
    Handle::StopHandle(_clickLevelStoryHandle);
    Delay(0, finish);  // the story has to be gone before a level opens
}

// One was cut off when the game was left. Only a chapter's first is told again, at the next visit.
void VPalaceMapLogic::On(GameEvents::CheckStoryReTriggerHandle& e) {
    auto story = VTableManager::GetStoryByID(e.storyId);
    const bool isToldAgain = story && Stories::CheckReTriggerForType(KindOf(story));
    if (isToldAgain) SavedPalace::PalaceData().StoryData.RecordReTrigger(e.storyId);
    if (story && Stories::CheckNotReTriggerForType(KindOf(story)))
        VUserData::Current()->SetStoryPassed(e.storyId, 0, true);
    e.callBack(isToldAgain);
}
