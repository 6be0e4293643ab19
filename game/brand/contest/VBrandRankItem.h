// Rows of the clubs' contest: a club among the others, and a member of the player's own.
#pragma once
#include "engine/ui/ListView.h"
#include "game/brand/VBrandFace.h"
#include "game/tournament/list/VTournamentRankItem.h"

namespace VJson {
struct VBrandRankData;
struct VBrandUserRankItemData;
}  // namespace VJson

// Whether a better place than at the last visit is shown by climbing to it. Whoever is first or last now never climbs:
// that is meant.
bool HasClimbed(int before, int now, int rows);
float SecondsToClimb(int before, int now, int rows);

class VBrandRankItem : public VTournamentRankItem {
public:
    void Init() override;
    void ShowSelfRank(int rank) override;
    static List<VChestRewardItem> ForTheClub(List<VChestRewardItem> ofEach);  // what all its members get together
    // The club's badge takes the place of a picture, and its last place that of a frame.
    static Shared<UIRankItemData> RowOf(const VJson::VBrandRankData& brand);

protected:
    NODE(VBrandFace, club);
    NODE(SceneObject, forAll);  // what all members get together
    NODE(Text, rewardLabel);
    NODE(Image, rewardIcon, scoreIcon);
    NODE(Image, frameReward);  // which only the first club wins
    bool IsOwn(const UIRankItemData& data) const override;
    void ShowWho(const UIRankItemData& data) override;
    int GetRankHasReward() override;
    void SetRewardIcon(int rank) override;
};

class VMemberRankItem : public VTournamentRankItem {
public:
    void Init() override;
    static Shared<UIRankItemData> RowOf(const VJson::VBrandUserRankItemData& member, int place);
    static Shared<UIRankItemData> OwnRow(int64_t score);  // while nobody knows the others
    static void Fill(const Ref<ListView>& list, const List<Shared<UIRankItemData>>& rows);

protected:
    NODE(SceneObject, leader);
    OPTIONAL_NODE(Image, scoreIcon);  // where the contest's points are shown
    void ShowWho(const UIRankItemData& data) override;
    int GetRankHasReward() override { return 0; }
};
