#include "game/activities/weekly/VMainWeeklyChallengeBigChestDialog.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainWeeklyChallengeBigChestDialog, "Main_Weekly_Challenge_Big_Chest_Dialog");

void VMainWeeklyChallengeBigChestDialog::Init(int weeklyChestId) {
    VUserChallengeData& challenge = VChallengeHelper::Data();
    auto box = VTableManager::GetWeeklyChChestByID(weeklyChestId);
    const auto items = VChestUtils::GenerateChestItems(box->ChestId);
    for (const VChestRewardItem& item : items) {
        auto cell = Clone(compRewardTemplate, compRewardTemplate->object->Parent());
        cell->object->SetActive(true);
        cell->Init(item);
    }
    compRewardTemplate->object->SetActive(false);
    VLocalizeLabel::SetText(textStatistics, "TID_CODE_WEEKLY_CHALLENGE_DONE_DESC_2", VChallengeHelper::PassedLevels(),
                            *challenge.stepUsed, challenge.ticketsInChallenge());
    ClosedEvent +=
        loose([weeklyChestId] { Send(GameEvents::ChestDialogClosed::Create(VChestType::CHALLENGE, weeklyChestId)); });
    if (challenge.IsRewardClaimed(weeklyChestId)) return;
    challenge.ClaimReward(weeklyChestId);
    ChestRewards::FlyAfter(this, ChestRewards::Grant(items, "challenge_chest"));
}
