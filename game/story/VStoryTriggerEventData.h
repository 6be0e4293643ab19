// Some stories end by opening a dialog. One whose dialog never came, as the app was closed in between, plays again.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VStoryTriggerEventData : public SaveRecord<VStoryTriggerEventData, OfPlayer> {
public:
    explicit VStoryTriggerEventData(Ref<VUserData> userData = nullptr);

    static bool IsStoryTriggerDialog(const std::string& storyId);
    void SaveTriggerDialogStory(const std::string& storyId);  // its dialog was dealt with
    bool IsStoryTriggerPass(const std::string& storyId) const;
    bool CheckResetStoryTrigger(const std::string& storyId);  // true: its dialog never came, and it was reset
    void ResetStory(const std::string& storyId);

private:
    SAVED(Dict<std::string, int>, _triggerDialogMap);
};
