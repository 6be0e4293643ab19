#include "game/brand/treasure/VMainBrandChestDialogs.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/brand/treasure/VBrandTreasureHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandChestBeginDialog, "Main_Brand_Chest_Begin_Dialog");
TYPE_NAME(VMainBrandChestRewardDialog, "Main_Brand_Chest_Reward_Dialog");
TYPE_NAME(VGameDialogBase, "Main_Brand_Chest_Help_Dialog");

using Helper = VBrandTreasureHelper;

std::string VMainBrandChestBeginDialog::ActivityTag() const { return Helper::ActivityTag; }

// ---- how it begins ----

void VMainBrandChestBeginDialog::Start() {
    const bool isWithoutClub = Helper::IsNotJoinEvent();
    if (isWithoutClub)
        VLocalizeLabel::SetText(descText, "TID_CODE_BRAND_EVENT_DESC_2",
                                GameUtils::Localization(Helper::EventEntry()->Title));
    else
        VLocalizeLabel::SetText(descText, "TID_CODE_BRAND_CHEST_EVENT_DESC_1");
    VLocalizeLabel::SetText(btnText, isWithoutClub ? "TID_CODE_JOIN_BRAND" : "TID_UI_CONFIRM");
    countDownText->Init([] { return Helper::GetCountDown(); });
}

void VMainBrandChestBeginDialog::OnClick() {
    if (!Helper::IsNotJoinEvent())
        return CloseAndPreserveMask(loose([] { Send<BrandTreasureEvent::OpenBrandChestDetailDialog>(); }));
    if (VBrandHelper::IsResourceDownloaded())
        return CloseAndPreserveMask(loose([] { Send(BrandEvents::TryOpenBrandDialog::Open()); }));
    GameUtils::Prompt("TID_CODE_BRAND_DOWNLOADING");
    OnClose();
}

// ---- what it has given ----

void VMainBrandChestRewardDialog::Start() {
    for (auto& node : {itemTemplate->object, desc->object, opened, unFinish, offline, waiting}) node->SetActive(false);
    VLocalizeLabel::SetText(btnDesc, "TID_UI_CONFIRM");
    if (TryShowResult()) return;
    waiting->SetActive(true);
    Send(BrandTreasureEvent::GetGuildActivityGetUserInfo::Create(loose([dialog = Ref(this)](bool ok) {
        if (dialog) dialog->OnAnswer(ok);
    })));
}

bool VMainBrandChestRewardDialog::TryShowResult() {
    if (Helper::IsHaveReward())
        ShowReward();
    else if (Helper::IsNotJoinCurrentGuildEvent())
        ShowWithout("TID_CODE_BRAND_CHEST_REWARD_DESC_4");
    else
        return false;
    return true;
}

void VMainBrandChestRewardDialog::OnAnswer(bool ok) {
    waiting->SetActive(false);
    if (!ok) {
        offline->SetActive(true);
        desc->object->SetActive(true);
        VLocalizeLabel::SetText(desc, "TID_UI_TOURNAMENT_RANK_NETWORK_ERROR");
        return;
    }
    if (TryShowResult()) return;
    const bool hasTakenPart = *Helper::EventData()->IsJoinFirstRequest;
    ShowWithout(hasTakenPart ? "TID_CODE_BRAND_CHEST_REWARD_DESC_1" : "TID_CODE_BRAND_CHEST_REWARD_DESC_4");
    Send(BrandTreasureEvent::ClaimChestReward::Create(List<int>()));
    Send(BrandTreasureEvent::SettlementCompleted::Create({}, {}));
}

void VMainBrandChestRewardDialog::ShowWithout(const std::string& textId) {
    unFinish->SetActive(true);
    desc->object->SetActive(true);
    VLocalizeLabel::SetText(desc, textId);
}

void VMainBrandChestRewardDialog::ShowReward() {
    const int rank = Helper::EventData()->RewardRank();
    const bool hasPlaceChest = Helper::GetRankHasReward(rank);
    opened->SetActive(true);
    desc->object->SetActive(true);
    if (hasPlaceChest)
        VLocalizeLabel::SetText(desc, "TID_CODE_BRAND_CHEST_REWARD_DESC_2", rank + 1);
    else
        VLocalizeLabel::SetText(desc, "TID_CODE_BRAND_CHEST_REWARD_DESC_3");
    VLocalizeLabel::SetText(btnDesc, "TID_CODE_COLLECT");

    List<int> chests{Helper::CommonChest()};
    if (hasPlaceChest) chests.push_back(Helper::BrandTreasureChestReward()->GetChestByIndex(rank));
    const ChestRewards::Items items = ChestRewards::Draw(chests);
    ChestRewards::FlyAfter(Ref<VGameDialogBase>(this), ChestRewards::Grant(items, Helper::BundleName()));
    Send(BrandTreasureEvent::ClaimChestReward::Create(chests));
    ChestRewards::FillCells(items, itemTemplate, partner);
    Send(BrandTreasureEvent::SettlementCompleted::Create({}, {}));
}
