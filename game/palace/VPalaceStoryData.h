// What the palace's stories remember.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VPalaceStoryData : public SaveRecord<VPalaceStoryData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    void Reset();

    // Seconds until entering a chapter once more may bring a story again.
    int GetNotFirstEnterChapterTriggerCountDown() const;
    void RecordNotFirstEnterChapter();

    // Stories that were interrupted: the next visit to their chapter plays them.
    const List<std::string>& ReTriggerStoryId() const { return _reTriggerStoryId; }
    void RecordReTrigger(const std::string& storyId);
    void RemoveReTrigger(const std::string& storyId);

private:
    SAVED(StableTime, _notFirstEnterChapterLastTime);
    SAVED(List<std::string>, _reTriggerStoryId);
};
