// The battle pass: its levels in a strip, with what each pays on the free and the paid track. Here stands what both
// looks of the dialog share; the template of a season's bundle says which it is.
#pragma once
#include "engine/ui/ListView.h"
#include "game/activities/VEventDialog.h"
#include "game/activities/pass/PassDialogs.h"
#include "game/activities/pass/VBattlePassBubble.h"
#include "game/activities/pass/VBattlePassItem.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainBaseBattlePassDialog : public VEventDialog {
public:
    CLICK(OnCredit) { PassDialogs::Open("Main_Battle_Pass_Buy_Dialog"); }
    CLICK(OnDetail);
    CLICK(OnHelp) { PassDialogs::Open("Main_Battle_Pass_Help_Dialog"); }
    CLICK(OnSkipShow) { _isShowSkipped = true; }
    CLICK(OnClickScore) { PassDialogs::Open("Main_Battle_Pass_Level_Help_Dialog"); }

protected:
    void Start() override;
    virtual void Init() = 0;
    virtual Shared<ListRow> OnGetItemByIndex(ListView& list, int index) = 0;

    // ---- level and score ----
    struct Progress {
        int have = 0, need = 0;
        float Part() const { return need > 0 ? std::min(1.f, static_cast<float>(have) / static_cast<float>(need)) : 1; }
    };
    static Progress ProgressTo(int level, int score);  // from the level before
    void ShowProgress(const Progress& progress);       // "3/10"
    void ShowCompletion();                             // there is no further level
    virtual void ShowBar(float part) = 0;              // 0 to 1
    int Level() const;                                 // that he has reached
    int MaxLevel() const;

    // ---- the strip ----
    static constexpr int ROW_OF_LEVEL_0 = 1;
    int RowCount() const { return MaxLevel() + 3; }  // level 0, all others, and a row at each end
    void ShowRows(int level, int count);             // as they look at that level
    Ref<VBattlePassItem> ItemAt(int row) const;
    void Sweep(int row);  // a light over a row that has opened
    void EndUnlocking();
    Routine Moment(double seconds);  // a wait in the show of new levels, which a tap cuts short
    bool _isShowSkipped = false;
    void UpdateUI();

    NODE(ListView, loopListView);
    NODE(Text, scoreLabel, levelLabel);
    NODE(VCountdownLabel, countdownLabel);
    NODE(Image, scoreProgress);
    NODE(SceneObject, creditActiveFlag, creditNotActiveFlag, whiteMask, saoguang, tuowei, unlocked);
    NODE(VBattlePassBubble, bubble1, bubbleReward1);
    OPTIONAL_NODE(SceneObject, scoreIcon, doubleScoreIcon);
    NODE(Text, buyBtnLabel);
    OPTIONAL_NODE(Text, battlePassNameLabel, battlePassTitle, cardName, battlePassFreeTitle);

    int _currentRewardIndex = 0;  // the level that the rows are made for

private:
    std::string ActivityTag() const override;
    ON(GameEvents::RefreshBattlePassUI) { UpdateUI(); }
    ON(GameEvents::ShowBattlePassBubble, e);
    ON(GameEvents::BattlePassBuy);

    void ShowTexts();
    void ShowCredit();
    void OnAppeared();
    bool CheckIntroRunning();  // despite its name true when none runs: that ends the repetition
    void HideBubbles();

    Ref<SceneObject> _bubbleOwner;  // the reward whose bubble is shown: it gets another chest when its row is reused
    int _bubbleIndex = -1;          // the chest in that bubble, which other rewards may hold too
    bool _isListCreated = false;
};
