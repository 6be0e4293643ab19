#include "game/brand/treasure/VMainBrandChestDetailDialog.h"

#include "game/brand/members/VBrandHelper.h"
#include "game/brand/treasure/VBrandTreasureHelper.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tournament/UIRankData.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBrandChestRankItem, "VBrandChestRankItem");
TYPE_NAME(VMainBrandChestDetailDialog, "Main_Brand_Chest_Detail_Dialog");

using Helper = VBrandTreasureHelper;

// ---- a row ----

void VBrandChestRankItem::ShowWho(const UIRankItemData& data) {
    VMemberRankItem::ShowWho(data);
    place->object->SetActive(data.score > 0);
    noScore->SetActive(data.score == 0);
}

// Each place is asked for itself: the one before it may have no chest.
int VBrandChestRankItem::GetRankHasReward() {
    const int place = static_cast<int>(_thisRank);
    return _data && _data->score > 0 && Helper::GetRankHasReward(place - 1) ? place : 0;
}

void VBrandChestRankItem::SetRewardIcon(int rank) {
    for (int i = 0; i < rewards.Count(); ++i) rewards[i]->SetActive(i == rank - 1 && Helper::GetRankHasReward(i));
}

// ---- the dialog ----

void VMainBrandChestDetailDialog::Start() {
    club->Show(*VBrandHelper::DetailData());
    time->Init(&Helper::GetCountDown,
               own([this] { VLocalizeLabel::SetText(time->CountdownLabel, "TID_CODE_BEGINNER_EVENT_END"); }));
    for (auto& node : {offline, mask, listView->object}) node->SetActive(false);
    ShowProgress(*Helper::EventData()->LastShowScore);
    StartRoutine(ShowRank());
}

void VMainBrandChestDetailDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    const int period = Helper::EventData()->UniqueId();
    if (Helper::IsCheckSettlementState() || Preferences.GetInt(Helper::KEY_FIRST_OPEN_DETAiL_DIALOG, -1) == period)
        return;
    Preferences.SetInt(Helper::KEY_FIRST_OPEN_DETAiL_DIALOG, period);
    OnClickHelp();
}

void VMainBrandChestDetailDialog::OnClickHelp() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Brand_Chest_Help_Dialog",
                                                      {.bundleName = Helper::BundleName()});
}

void VMainBrandChestDetailDialog::OnClickStart() {
    VGameStartButton::CloseAndPrepareNextLevel(Ref<VGameDialogBase>(this));
}

void VMainBrandChestDetailDialog::ShowProgress(int64_t score) {
    const int target = Helper::TargetScore();
    const auto shown = static_cast<int>(std::min<int64_t>(score, target));
    const std::string text = target > 0 ? Format("{0}/{1}", shown, target) : "";
    const float full = target > 0 ? static_cast<float>(shown) / static_cast<float>(target) : 0;
    if (shown <= *Helper::EventData()->LastShowScore) {
        bar->fill = full;
        progress->text = text;
        return;
    }
    constexpr float seconds = 0.5f;
    Helper::EventData()->LastShowScore = shown;
    Tween::Value(this, bar->fill, full, seconds, [this](float fill) { bar->fill = fill; });
    Delay(seconds, [this, text] { progress->text = text; });
}

// ---- the list ----

// It may turn out that the treasure is full: then the reward takes the place of this dialog.
Routine VMainBrandChestDetailDialog::ShowRank() {
    constexpr double untilItStands = 0.5;
    waiting->SetActive(true);
    co_await Seconds(untilItStands);
    Send(BrandTreasureEvent::GetGuildActivityGetUserInfo::Create(loose([dialog = Ref(this)](bool ok) {
        if (!dialog) return;
        if (ok && Helper::IsCheckSettlementState()) return dialog->GoToReward();
        auto show = [dialog](const Shared<VJson::VBrandActivityRankInfo>& list) {
            if (dialog) dialog->ShowRankData(list);
        };
        Send(BrandTreasureEvent::GetGuildActivityGetRankInfo::Create(loose(show)));
    })));
}

void VMainBrandChestDetailDialog::GoToReward() {
    if (auto help = VUIManager::FindDialogByName("Main_Brand_Chest_Help_Dialog")) help->OnClose();
    CloseAndPreserveMask(loose([] { Send<BrandTreasureEvent::OpenBrandChestRewardDialog>(); }));
}

// For testers: the player's row stands where they say.
static void moveOwnRow(List<VJson::VBrandUserRankItemData>& members, int place) {
    auto own = std::ranges::find(members, VUserData::Current()->GetUserId(), &VJson::VBrandUserRankItemData::UserId);
    if (own == members.end()) return;
    auto target = members.begin() + std::clamp(place, 0, members.Count() - 1);
    if (target < own)
        std::rotate(target, own, own + 1);
    else
        std::rotate(own, own + 1, target + 1);
}

void VMainBrandChestDetailDialog::ShowRankData(const Shared<VJson::VBrandActivityRankInfo>& rankData) {
    waiting->SetActive(false);
    offline->SetActive(!rankData);
    List<VJson::VBrandUserRankItemData> members;
    if (rankData) members = rankData->rank_data;
    if (DebugOpenRankAnim) moveOwnRow(members, DebugSelfIndex);
    UIRankData::Rows rows;
    int self = -1;
    for (const auto& member : members) {
        if (member.UserId() == VUserData::Current()->GetUserId()) self = rows.Count();
        rows.push_back(VMemberRankItem::RowOf(member, rows.Count() + 1));
    }
    if (!rankData) {
        self = 0;
        rows.push_back(VMemberRankItem::OwnRow(Helper::EventData()->Score()));
    }
    listView->object->SetActive(true);
    listView->Init(rows, self);
    if (!rankData) return;
    StartRoutine(RankAnimation(self, rows.Count()));
    ShowProgress(rankData->guild_score);
}

Routine VMainBrandChestDetailDialog::RankAnimation(int self, int rows) {
    const int before =
        DebugOpenRankAnim ? std::exchange(DebugLastIndex, DebugSelfIndex) : *Helper::EventData()->LastRank;
    Helper::EventData()->LastRank = self;
    if (!HasClimbed(before, self, rows)) {
        constexpr int rowsAbove = 1;
        listView->ScrollTo(std::max(0, self - rowsAbove));
        co_return;
    }
    mask->SetActive(true);
    co_await listView->Climb(before, SecondsToClimb(before, self, rows));
    mask->SetActive(false);
}

// ---- what is in the chests ----

void VMainBrandChestDetailDialog::OnClickBigBubble() {
    if (const int chest = Helper::CommonChest(); chest > 0) ShowRewardBubble(bigBubbleTrans->WorldPosition(), chest);
}

void VMainBrandChestDetailDialog::On(GameEvents::TournamentClickRankReward& e) {
    auto row = Helper::BrandTreasureChestReward();
    if (row && e.item)
        ShowRewardBubble(e.item->GetRewardPosition(), row->GetChestByIndex(static_cast<int>(e.item->GetRank()) - 1));
}

void VMainBrandChestDetailDialog::ShowRewardBubble(Vector3 position, int chestId) {
    rewardBubble->ShowChest(chestId, chestId, position);
}
