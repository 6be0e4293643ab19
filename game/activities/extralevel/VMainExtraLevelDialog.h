// The screen of the extra levels: a picture that grows with each level won, the way to its chests, and the next level.
#pragma once
#include "game/activities/extralevel/VMainExtraLevelPage.h"
#include "game/activities/extralevel/VMainExtraLevelRewardProgress.h"
#include "game/ui/VFaceElementView.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainExtraLevelDialog : public VGameDialogBase {
public:
    static constexpr const char* TEMPLATE = "Main_Extra_Level_Dialog";

    // levelIndex is everywhere how many levels were won.
    void Init(int levelIndex);
    void UpdateDefaultUi(int levelIndex);
    void UpdateLevelNumUi(int levelIndex);
    // Show what a level has changed since Init. Nothing calls back when the player is led home or offered energy.
    void PlayLevelPass(int levelIndex, Callback<> finishCallBack) {
        StartRoutine(PassLevel(levelIndex, finishCallBack));
    }
    void PlayLevelFail(int levelIndex, Callback<> finishCallBack) {
        StartRoutine(FailLevel(levelIndex, finishCallBack));
    }

    void ShowCounters(bool shown) { faceView->PlayAllElementAnimation(shown, 0, {}); }

    CLICK(OnClickStartLevel) { Send<ExtraLevelEvents::CheckStartExtraLevel>(); }
    CLICK(OnClickBackMain);
    CLICK(OnClickHelp);
    CLICK(OnClickGem);
    void OnClose() override { OnClickBackMain(); }

private:
    void Start() override;
    ON(ExtraLevelEvents::MainExtraLevelDialogFromInterrupting, e) { UpdateButtonBlockRaycast(e.protecting); }
    void UpdateButtonBlockRaycast(bool protecting);  // true: its buttons cannot be touched
    void Welcome(int levelIndex);
    Routine PassLevel(int levelIndex, Callback<> next);
    Routine FailLevel(int levelIndex, Callback<> next);
    Routine GiveChests(List<int> chestIds);

    NODE(VFaceElementView, faceView);
    NODE(Text, levelText);
    NODE(VCountdownLabel, TxtTime);
    NODE(VMainExtraLevelPage, extraLevelPage);
    NODE(VMainExtraLevelRewardProgress, rewardProgress);
    PROP(std::string, failAnimClip) = "extra_level_lost";
    PROP(std::string, drawLostAudioName) = "extra_level_lose";
    int _oldIndex = 0;
};
