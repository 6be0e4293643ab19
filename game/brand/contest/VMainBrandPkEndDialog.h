// How a contest between two clubs has ended. It pays what the player has earned, then settles it.
#pragma once
#include "game/brand/contest/ContestPaid.h"
#include "game/brand/contest/VMainBrandPkDialog.h"

class VMainBrandPkEndDialog : public VGameDialogBase {
public:
    CLICK(OnClickTrophy);

protected:
    NODE(VBrandTourBrandInfo, MyBrandInfoMono, OpBrandInfoMono);
    NODE(VBrandTourProgressBar, ProgressBarMono);
    NODE(VSimpleRewardBubble, TrophyBubbleMono);
    NODE(ListView, loopListView);
    NODE(SceneObject, WaitingGo, OfflineGo, ResultGo, TrophyRoot);
    NODE(Text, TrophyLabel, ResultLabel);

private:
    void Start() override;
    ON(VBrandTourEvent::ContestPaid, e) { _paid.insert(_paid.end(), e.items.begin(), e.items.end()); }
    void ShowResult(const VJson::VBrandRankListData& brands, const VJson::VBrandUserRankData& members);
    void ShowMembers(const List<VJson::VBrandUserRankItemData>& members);
    void ClaimRewards(bool isWinner);
    List<VChestRewardItem> _paid;
};
