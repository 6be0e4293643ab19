// Explains a run in which something grows: each of its chests has a picture of its own, and drops on the way to it.
#pragma once
#include "engine/ui/ScrollRect.h"
#include "game/activities/beatlevel/VBeatLevelDialog.h"
#include "game/activities/beatlevel/VFlowerItem.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VMainBeatLevelFlowerDialog : public VBeatLevelDialog {
public:
    // In a run of five flowers the last two come into view when the player has the third.
    static constexpr int LATE_FLOWER = 2;                                       // the third one's chest
    static constexpr const char* SHOWN_RUN_KEY = "BeatLevel_Auto_Pop_Five_Id";  // the last run in which he saw that

    void OnClose() override;
    CLICK(OnHelp);

private:
    ON(GameEvents::ClickFlowerItem, e);
    void Start() override;
    void ShowProgress();
    void RevealLateFlowers();

    NODES(VFlowerItem, flowerItems);
    NODE(SceneObject, btnPlayRoot, finishedTip, progressRoot);
    NODE(Text, progressText);
    NODE(Image, progressImage, curFlowerImage);
    NODE(ScrollRect, scroll);
    NODE(VSimpleRewardBubble, bubble);
    bool _canClose = true;
};
