/*
 * Tells whether a passed story is really finished: it either opens no dialog or has its entry in
 * _triggerDialogMap. CheckResetStoryTrigger resets a story that is passed but lacks the entry.
 */
#include "game/story/VStoryTriggerEventData.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/story/StoryRows.h"

VStoryTriggerEventData::VStoryTriggerEventData(Ref<VUserData> userData) : SaveRecord(userData) {}

bool VStoryTriggerEventData::IsStoryTriggerDialog(const std::string& storyId) {
    StoryRow story = VTableManager::GetStoryByID(storyId);
    auto opensDialog = [](const StoryEffect& next) {
        return next.kind == StoryEffect::Dialog && !GameUtils::IsConfigStringNull(next.param);
    };
    return story && (opensDialog(NextEventOf(story, 0)) || opensDialog(NextEventOf(story, 1)));
}

void VStoryTriggerEventData::SaveTriggerDialogStory(const std::string& storyId) {
    // The story must be passed before this call, or nothing is recorded.
    if (!_userData->IsStoryPassed(storyId) || _triggerDialogMap.Has(storyId)) return;
    _triggerDialogMap[storyId] = 1;
    NotifyDataChange();
}

bool VStoryTriggerEventData::IsStoryTriggerPass(const std::string& storyId) const {
    return _userData->IsStoryPassed(storyId) && (!IsStoryTriggerDialog(storyId) || _triggerDialogMap.Get(storyId) > 0);
}

bool VStoryTriggerEventData::CheckResetStoryTrigger(const std::string& storyId) {
    // The first test is needed because IsStoryTriggerPass is also false for a story not passed
    // yet.
    if (!_userData->IsStoryPassed(storyId) || IsStoryTriggerPass(storyId)) return false;
    ResetStory(storyId);
    return true;
}

void VStoryTriggerEventData::ResetStory(const std::string& storyId) {
    _userData->ResetStory(storyId);
    // An entry left behind would make the replayed story count as finished as soon as it is
    // passed.
    _triggerDialogMap.Remove(storyId);
    NotifyDataChange();
}
