// The lottery: a red packet for each of its days, of which today's opens by itself, more for videos, and the ticket for
// the draw at its end.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/activities/lottery/VGiftMoneyPacket.h"
#include "game/activities/lottery/VLotteryHelper.h"

class VGiftMoneyDialog : public VEventDialog {
public:
    void Init();
    void SetFinalResult(bool isLucky);
    CLICK(OnClickHelp);
    CLICK(OnClickShowResult) { VLotteryHelper::ShowKoiDialog(_hasWon); }
    void OnAppearFinished() override;

private:
    ON(GameEvents::FinishCommitLottery) { Init(); }
    ON(GameEvents::InstantlyRefreshLotteryInfo, e);
    ON(GameEvents::ShowNewDay);
    std::string ActivityTag() const override { return VLotteryHelper::activityTag; }
    void ShowNewPeriod() override { Init(); }
    void Start() override;
    void Enabled() override;
    void OnClickGiftMoney(int index);
    void TryCommitTodayLottery();
    void ShowPackets();
    void ShowTimes();
    bool HasNothingLeft() const;
    void AwaitResult();
    void UpdateLotteryInfo();
    void AwaitNextWinner();
    void ShowWinner(const std::string& id, int itemId);

    NODES(VGiftMoneyPacket, goGiftMoneyRoot);  // as many as the lottery has days
    NODE(Text, txtOngoingTime, txtEndTime, txtFinalId, txtFakeRewardInfo);
    NODE(SceneObject, goOngoing, goEnd, goNoResult, goCheckResult, winners);
    bool _hasWon = false;  // the draw at the end
    double _nextQuestion = 0;
    List<VLotteryHelper::FakeLotteryInfo> _winners;  // as they were when it opened
    RoutineHandle _ticker;
};
