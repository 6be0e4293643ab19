#include "game/palace/VPalaceStoryData.h"

#include "engine/data/Codec.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

void VPalaceStoryData::Reset() {
    _reTriggerStoryId.clear();
    _notFirstEnterChapterLastTime = 0;
    NotifyDataChange();
}

int VPalaceStoryData::GetNotFirstEnterChapterTriggerCountDown() const {
    return std::max(_notFirstEnterChapterLastTime - StableTime::Now(), 0);
}

void VPalaceStoryData::RecordNotFirstEnterChapter() {
    _notFirstEnterChapterLastTime = StableTime::Now() + VGameRuntime::GameConfig()->PalaceStoryCd;
    NotifyDataChange();
}

void VPalaceStoryData::RecordReTrigger(const std::string& storyId) {
    if (_reTriggerStoryId.Contains(storyId)) return;
    _reTriggerStoryId.push_back(storyId);
    NotifyDataChange();
}

void VPalaceStoryData::RemoveReTrigger(const std::string& storyId) {
    if (_reTriggerStoryId.Remove(storyId)) NotifyDataChange();
}
