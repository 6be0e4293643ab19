// The list of a tournament: who leads while it runs, and what the player gets once it is over.
#pragma once
#include "game/shell/profile/VPlayerFace.h"
#include "game/tournament/TournamentTypes.h"
#include "game/tournament/UIRankData.h"
#include "game/tournament/list/ClimbingRankListView.h"
#include "game/tournament/list/VTournamentRankItem.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VMainTournamentRankDialog : public VGameDialogBase {
public:
    void ShowLastRank(const Shared<UIRankData>& uiRankData);  // right after the push: one that is known already
    void OnClose() override;
    CLICK(OnHelp);
    CLICK(OnClickHandle);

protected:
    void Start() override;
    virtual void Init();
    void ShowRewardBubble(Vector3 pos, int rank);

    NODE(ClimbingRankListView, tournamentRankListView);
    NODE(SceneObject, waiting, offline, countDownObj, endTextObj, blocker);
    NODE(VTournamentRankItem, selfOfflineItem);
    NODE(Text, countDownLabel, descLabel, normalText);
    NODE(VSimpleRewardBubble, rewardBubble);
    NODES(VPlayerFace, podium);  // the first three

private:
    void UpdateCountdown();
    void AskForRank();
    void ShowRank(const Shared<UIRankData>& uiRankData, bool isLastRank);
    void ShowPodium(const UIRankData::Rows& rows);
    void ShowOffline(bool isLastRank);
    Routine Present(Shared<UIRankData> uiRankData, bool isLastRank);
    void ShowJoinRankReward();
    void DoTournamentComplete(const UIRankData& list);
    static int GetSelfIndex(const UIRankData::Rows& rows);  // -1: he is not there
    bool CanShare() const;

    bool _request = true;  // nobody brought a list
    VTournamentState _showDialogState = VTournamentState::OPEN;
    bool _isUpdateState = false;  // the logic looks for the next tournament when this closes
};
