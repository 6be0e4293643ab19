#include "game/brand/contest/VMainBrandTourRewardDialog.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/brand/contest/VBrandTourHelper.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandTourRewardDialog, "Main_Brand_Tour_Reward_Dialog");

void VMainBrandTourRewardDialog::Open(int rank, int score) {
    auto dialog = VUIManager::PushDialogIfNotExist<VMainBrandTourRewardDialog>(
        "Main_Brand_Tour_Reward_Dialog", {.bundleName = VBrandTourHelper::GetBundleName()});
    if (dialog) dialog->Init(rank, score);
}

void VMainBrandTourRewardDialog::Init(int rank, int score) {
    auto row = VBrandTourHelper::TournamentEntry();
    const int chestId = row->GetChestByIndex(rank);
    const auto items = chestId > 0 ? ChestRewards::Draw({chestId}) : ChestRewards::Items();
    const bool hasWon = !items.empty() && score >= row->RewardRequireScore;
    win->SetActive(hasWon);
    lose->SetActive(!hasWon);
    if (hasWon) reward->Init(items[0].ItemEntry->Id, items[0].Count);
    VLocalizeLabel::SetText(btnLabel, hasWon ? "TID_CODE_COLLECT" : "TID_UI_RATING_B_BUTTON_2");
    VLocalizeLabel::SetText(desc, hasWon ? "TID_CODE_BRAND_TOUR_REWARD_DESC_1" : "TID_CODE_BRAND_TOUR_REWARD_DESC_2",
                            rank + 1);
    Send(VBrandTourEvent::ClaimBrandTournamentReward::Create(BrandTournamentType::brand_tournament, rank, hasWon));
}
