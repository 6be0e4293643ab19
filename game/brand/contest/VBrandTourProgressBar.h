// The chests of a contest between two clubs, which the player's own points open.
#pragma once
#include "engine/motion/Tween.h"
#include "game/brand/contest/VBrandTourHelper.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VBrandTourProgressBar;

class VBrandTourChest : public VComponentBase {
public:
    void Init(const Ref<VBrandTourProgressBar>& bar, const Row<VTableCumulativeReward::Entry>& row);
    void Refresh();
    CLICK(OnClick);

protected:
    NODE(Text, Score);
    NODE(SceneObject, OpenIcon, CloseIcon, FxFull);

private:
    Ref<VBrandTourProgressBar> _bar;
    Row<VTableCumulativeReward::Entry> _entry;
};

class VBrandTourProgressBar : public VComponentBase {
public:
    void Init();
    void Refresh();
    void ShowBubble(const Ref<VBrandTourChest>& chest, int chestId);
    bool ClickInteractive = false;

protected:
    NODE(Image, ProgressFiller);
    NODES(VBrandTourChest, ChestList);
    NODE(VSimpleRewardBubble, RewardBubble);

private:
    void PlayAddScoreAnimation(float to);
};
