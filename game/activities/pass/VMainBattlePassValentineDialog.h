// The look of the themed seasons: a bar runs along the strip to the level that is open, and a card beside it shows what
// comes next. The bar of the score fills from where it stood at the last visit.
#pragma once
#include "game/activities/pass/VBattlePassSpeicalRewardItem.h"
#include "game/activities/pass/VMainBaseBattlePassDialog.h"

class VMainBattlePassValentineDialog : public VMainBaseBattlePassDialog {
public:
    static constexpr const char* LOCAL_BATTLE_PASS_LAST_OPEN_LEVEL = "LOCAL_BATTLE_PASS_LAST_OPEN_LEVEL";
    static constexpr const char* LOCAL_BATTLE_PASS_LAST_OPEN_SCORE = "LOCAL_BATTLE_PASS_LAST_OPEN_SCORE";
    static constexpr float RewardItemSpace = 15;  // before level 0

    void OnLoseTop() override;
    void OnBecomeTop(bool push) override;

private:
    struct Visit {
        int level = 0, score = 0;
    };

    ON(GameEvents::ClickSpecialReward, e) { MoveTo(e.rewardLevel, 0.5f); }
    ON(GameEvents::ClaimBattlePassReward);
    void Init() override;
    static Visit LastVisit(const Visit& now);  // of this season
    Shared<ListRow> OnGetItemByIndex(ListView& list, int index) override;
    void ShowBar(float part) override { scoreProgress->fill = part; }
    void ShowRewardList(int level);
    void ShowScore(int level, int score);
    void MoveTo(int level, float seconds = 0);
    void SetRail(float levels);

    // ---- what has happened since the last visit ----
    Routine ShowNewScore(Visit last, Visit now);
    Routine UnlockLevels(Visit last, Visit now);
    Routine ReprogressScore(int level, Progress from, Progress to, double delay);
    Routine PlayUnlockAnimation(int index, int count);

    void OnScroll();
    void ShowScrollMask(const Ref<SceneObject>& mask, bool& isShown, bool shall);

    NODE(SceneObject, rail);  // lies below the strip and moves with it
    NODE(Rect, progressBarBg, progressBar);
    NODE(SceneObject, progressLight);
    NODE(VBattlePassSpeicalRewardItem, specialReward);
    OPTIONAL_NODE(SceneObject, leftScrollMask, rightScrollMask, extraRewardObj, scoreProgressFX);
    OPTIONAL_NODE(Image, moreStepImg);

    float _itemWidth = 0;
    int _currentSpecialLevel = -1;
    bool _isLeftMaskShown = false, _isRightMaskShown = false;
    bool _onLoseTopCalled = false;
};
