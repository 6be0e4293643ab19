// The ranking of all clubs in the contest, and who has brought how much to the player's own. After the end it shows the
// last one, and leads to the reward.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/tournament/UIRankData.h"
#include "game/tournament/list/ClimbingRankListView.h"
#include "game/tournament/list/VTournamentRankItem.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

namespace VJson {
struct VBrandRankListData;
struct VBrandUserRankData;
}  // namespace VJson

class VMainBrandTourDetailDialog : public VEventDialog {
public:
    MEMBER_ENUM(BrandTournamentRankType, Brand, Member)
    CLICK(OnHelp);
    CLICK(OnBrand) { SelectTab(BrandTournamentRankType::Brand); }
    CLICK(OnMember) { SelectTab(BrandTournamentRankType::Member); }
    CLICK(OnPlay);

protected:
    // By their BrandTournamentRankType.
    NODES(SceneObject, chosenTabs, otherTabs);
    NODES(ClimbingRankListView, rankListView);
    NODE(SceneObject, noRank, waiting, mask);
    NODE(Text, countDownLabel, tip, buttonDesc);
    NODE(VSimpleRewardBubble, bubble);

private:
    std::string ActivityTag() const override;
    void ShowNewPeriod() override;
    void ShowContest();
    void Start() override;
    ON(BrandEvents::BrandKickedOut);
    ON(GameEvents::TournamentClickRankReward, e);
    void UpdateCountdown();
    void SelectTab(BrandTournamentRankType type);
    void AskForBrands();
    void AskForMembers();
    void ShowBrands(const Shared<VJson::VBrandRankListData>& list);
    void ShowMembers(const Shared<VJson::VBrandUserRankData>& list);
    Routine ShowRows(BrandTournamentRankType type, UIRankData::Rows rows, std::string self);

    BrandTournamentRankType _currentType = BrandTournamentRankType::Brand;
    bool _isFinished = false;
    std::string _finishedRankId, _finishedRankPeriod;  // kept: the settlement empties the record
};
