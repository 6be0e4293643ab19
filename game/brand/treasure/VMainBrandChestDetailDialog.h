// How full the treasure is, and who has brought how much of it.
#pragma once
#include "engine/motion/Tween.h"
#include "game/brand/VBrandFace.h"
#include "game/brand/contest/VBrandRankItem.h"
#include "game/tournament/list/ClimbingRankListView.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"
#include "game/ui/widgets/VCountdownLabel.h"

namespace VJson {
struct VBrandActivityRankInfo;
}

// Only the first ones have a chest of their own, once they have brought anything.
class VBrandChestRankItem : public VMemberRankItem {
protected:
    NODE(SceneObject, noScore);
    void ShowWho(const UIRankItemData& data) override;
    int GetRankHasReward() override;
    void SetRewardIcon(int rank) override;
};

class VMainBrandChestDetailDialog : public VGameDialogBase {
public:
    CLICK(OnClickBigBubble);
    CLICK(OnClickHelp);
    CLICK(OnClickStart);

    // Testers let the player's row climb between places of their choice.
    static inline bool DebugOpenRankAnim = false;
    static inline int DebugLastIndex = -1;
    static inline int DebugSelfIndex = 0;

protected:
    NODE(ClimbingRankListView, listView);
    NODE(VSimpleRewardBubble, rewardBubble);
    NODE(VBrandFace, club);
    NODE(VCountdownLabel, time);
    NODE(Image, bar);
    NODE(Text, progress);
    NODE(SceneObject, waiting, mask, offline, bigBubbleTrans);

private:
    void Start() override;
    void OnAppearFinished() override;
    ON(GameEvents::TournamentClickRankReward, e);
    Routine ShowRank();
    void ShowRankData(const Shared<VJson::VBrandActivityRankInfo>& rankData);
    void ShowProgress(int64_t score);
    void ShowRewardBubble(Vector3 position, int chestId);
    void GoToReward();
    Routine RankAnimation(int self, int rows);
};
