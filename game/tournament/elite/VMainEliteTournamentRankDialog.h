// The ranking of the elite tournament, from which the player goes on to its next level.
#pragma once
#include "game/activities/EventState.h"
#include "game/tournament/UIRankData.h"
#include "game/tournament/elite/VEliteTourRankItem.h"
#include "game/tournament/list/ClimbingRankListView.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VMainEliteTournamentRankDialog : public VGameDialogBase {
public:
    // Right after the push. playAction runs when the player closes the dialog, and gets what really closes it; without
    // one it closes at once.
    void Init(Callback<Callback<>> playAction);
    void OnBackKey() override;
    void OnClose() override;
    CLICK(OnPlay);
    CLICK(OnHelp);
    CLICK(OnClickCoin);
    CLICK(OnClickGem);

protected:
    NODE(ClimbingRankListView, RankListView);
    NODE(SceneObject, WaitingObject, OffLineObject, Mask, GoClock, backdrop);
    NODE(VEliteTourRankItem, SelfOfflineItem);
    NODE(Text, TxtTitle, TxtCountDown, TxtButton);
    NODE(VSimpleRewardBubble, RewardBubble);

private:
    void Start() override;
    void UpdateUI();
    void UpdateCountdown();
    void ShowRewardBubble(const VTournamentRankItem& row);
    Routine ShowRankAnimation();
    Routine PlayEnterAnimation(Shared<UIRankData> board);

    EventState _state = EventState::Close;  // the event's, as the dialog shows it
    Callback<Callback<>> _playAction;
    RoutineHandle _routine;
    bool _settlementComplete = false;  // the rewards were given here
};
