// Rows of the clubs' contest: a club among the others, and a member of the player's own.
#pragma once
#include "game/brand/VBrandFace.h"
#include "game/tournament/list/VTournamentRankItem.h"

namespace VJson {
struct VBrandRankData;
struct VBrandUserRankItemData;
}  // namespace VJson

class VBrandRankItem : public VTournamentRankItem {
public:
    // Its badge takes the place of a picture, and its last place that of a frame.
    static Shared<UIRankItemData> RowOf(const VJson::VBrandRankData& brand);

protected:
    NODE(VBrandFace, club);
    NODE(Text, rewardLabel);  // what all members get together
    bool IsOwn(const UIRankItemData& data) const override;
    void ShowWho(const UIRankItemData& data) override;
    int GetRankHasReward() override;
    void SetRewardIcon(int rank) override;
};

class VMemberRankItem : public VTournamentRankItem {
public:
    static Shared<UIRankItemData> RowOf(const VJson::VBrandUserRankItemData& member, int place);

protected:
    int GetRankHasReward() override { return 0; }
};
