#include "game/tournament/leaderboards/ChallengeRankItem.h"

#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableM3StageWeekly.h"
#include "game/tournament/leaderboards/VRankHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(ChallengeRankItem, "ChallengeRankItem");

static int lastStage() {
    int last = 0;
    for (const auto& stage : VTableManager::GetM3StageWeekly().entries) last = std::max(last, stage->Id);
    return last;
}

// Late in the challenge whoever has no moves counts as finished, though some may still come back to him. The last stage
// is only recognised on a map of at most 15: scores name no further one.
static bool isMarkedFinished(int stage, int stepLeft) {
    constexpr int firstLateStage = 10;
    return stage == lastStage() || (stage >= firstLateStage && stepLeft == 0);
}

void ChallengeRankItem::SetItemData(int index, Shared<UIRankItemData> data) {
    RankItemBase::SetItemData(index, data);
    if (!data) return;
    const auto result = VRankHelper::ParseChallengeRankScore(data->score);
    VLocalizeLabel::SetText(score, "TID_CODE_RANK_WEEKLY_STAGE", result.stage);
    stepLabel->text = std::to_string(result.usedStep);
    if (stepOverFlag) stepOverFlag->SetActive(isMarkedFinished(result.stage, data->stepLeft));
}
