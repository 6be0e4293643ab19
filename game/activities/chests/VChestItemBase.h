// A chest that opens for points: of quests, or of achievements.
#pragma once
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VChestItemBase : public VComponentBase {
public:
    using Chest = Row<VTableQuestActivityReward::Entry>;

    void SetChestState(bool openable, bool opened, Chest row);
    void UpdateAnimation();
    void UpdateRewardBubble();
    void ShowBubble() { rewardBubble->Show(); }
    Chest Config() const { return _cfg; }

protected:
    virtual bool IsRvAvailable() const { return false; }  // a video could double it
    void ShowBubbleUnlessShown();
    void PlayOpening(const std::string& clip, Action afterwards);

    PROP(std::string, chestIdleName) = "UI_Daily_quest_chest_idle";
    PROP(std::string, chestFullName) = "UI_Daily_quest_chest_full";
    NODE(Image, imgChestIconOpen, imgChestIconClose, imgChestIconClaimed);
    NODE(Text, txtChestPoint);
    NODE(VSimpleRewardBubble, rewardBubble);
    NODE(SceneObject, FxFull);
    OPTIONAL_NODE(SceneObject, videoObj);

    bool _openable = false;  // there are points enough
    bool _opened = false;
    Chest _cfg;
};
