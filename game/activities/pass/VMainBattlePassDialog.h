// The look with a lock behind the last level that is open. Its strip begins with the names of the tracks.
#pragma once
#include "game/activities/pass/VMainBaseBattlePassDialog.h"

class VMainBattlePassDialog : public VMainBaseBattlePassDialog {
public:
    static constexpr const char* LAST_OPEN_LEVEL = "battle_pass_last_open_level";

private:
    void Init() override;
    Shared<ListRow> OnGetItemByIndex(ListView& list, int index) override;
    void ShowBar(float part) override;
    void ShowRewardList(int level, int score, bool showScore);
    void MovePanel(int level, float seconds = 0);

    Routine PlayUnlockAnimation(int index, int count);
    Routine OpenLock(int lockRow);
    Routine MoveOnTo(int level);
    Routine SlidePastLock(int lockRow);
    Routine CloseLock(int lockRow);
    void FlyTrailTo(const Ref<SceneObject>& lockLine);
    Routine CountDownScore();
    static Ref<SceneObject> BodyOf(const Shared<ListRow>& row);  // the strip places the row, so only this can slide

    float _scoreProgressWidth = 0;
};
