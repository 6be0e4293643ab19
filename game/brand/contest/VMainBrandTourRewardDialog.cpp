#include "game/brand/contest/VMainBrandTourRewardDialog.h"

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
    const bool isOwed = row->GetChestByIndex(rank) > 0 && score >= row->RewardRequireScore;
    Send(VBrandTourEvent::ClaimBrandTournamentReward::Create(BrandTournamentType::brand_tournament, rank, isOwed));
    const bool hasWon = !_paid.empty();
    win->SetActive(hasWon);
    lose->SetActive(!hasWon);
    if (hasWon) reward->Init(_paid[0].ItemEntry->Id, _paid[0].Count);
    VLocalizeLabel::SetText(btnLabel, hasWon ? "TID_CODE_COLLECT" : "TID_UI_RATING_B_BUTTON_2");
    VLocalizeLabel::SetText(desc, hasWon ? "TID_CODE_BRAND_TOUR_REWARD_DESC_1" : "TID_CODE_BRAND_TOUR_REWARD_DESC_2",
                            rank + 1);
}
