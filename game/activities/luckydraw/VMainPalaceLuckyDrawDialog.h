// The lucky draw's screen: a ring of sixteen rewards, and the buttons that let the light run. What was paid for is
// drawn and granted at once; the light only shows it, and all of it flies to his things when the screen closes.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/luckydraw/VLuckyDrawAnim.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainPalaceLuckyDrawDialog : public VEventDialog {
public:
    static Ref<VMainPalaceLuckyDrawDialog> Show();
    void SetCloseCallback(Callback<> callback) { ClosedEvent += std::move(callback); }

    CLICK(OnBtnDrawOnce) { TryDraw(false); }
    CLICK(OnBtnDrawFive) { TryDraw(true); }
    CLICK(OnBtnHelp);
    CLICK(OnGem);
    void OnBackKey() override;

private:
    using Reward = VLuckyDrawHelper::Reward;
    using Rewards = VLuckyDrawHelper::Rewards;

    // ---- what it shows ----
    void Start() override;
    void InitView();
    void InitJackpot();
    void InitDrawButton();
    void SetRewardItem(int index, Reward reward);
    void UpdateLotteryUI();
    std::string ActivityTag() const override { return VLuckyDrawHelper::ActivityTag; }
    void ShowNewPeriod() override;
    ON(EventBase::UpdateState, e);

    // ---- a draw ----
    void TryDraw(bool isContinuous);
    void OfferTickets(bool isContinuous);
    void PayOut(bool isContinuous, int cost);
    Routine ShowDraw(Rewards drawn, ChestRewards::Items items, bool isContinuous, int cost);
    Routine FlyTickets(bool isContinuous, int cost);
    Hold BlockClickEvent();
    ON(LuckyDrawEvents::SpinEndOnce, e);

    // ---- the way to the next special reward ----
    void RefreshGuaranteedProgress();
    void SetGuaranteedProgress(bool needPlayAnimation);
    void TryPopGetAllRewardDialog();
    ON(LuckyDrawEvents::RefreshJackpot) {
        if (!_isDrawing) StartRoutine(TurnOver());
    }
    Routine TurnOver();

    NODE(SceneObject, openNode, closeNode, startTimeNode, endTimeNode, btnHelp, maskLayer);
    NODE(VCountdownLabel, endCountdownLabel, startCountdownLabel);
    NODE(Text, descLabel, jackpotTitle, progressDesc, drawOnceNum, drawFiveNum, drawOnceDesc, drawFiveDesc);
    NODE(SceneObject, progressRoot, costOne, costFive, oneAnim, fiveAnim);
    NODES(SceneObject, progressObj);  // a lantern for each draw before the one that is sure to be special
    NODE(VLuckyDrawAnim, drawAnim);
    Shared<int> _wonFurniture = Shared<int>::Make(0);  // the last item; read when the screen has gone
    int _guaranteedTimes = 0;                          // as far as the light has shown it
    bool _isDrawing = false;
};
