#include "game/brand/contest/VMainBrandPkEndDialog.h"

#include "game/activities/chests/VChestRewardDialog.h"
#include "game/brand/contest/VBrandRankItem.h"
#include "game/playerdata/VUserData.h"
#include "game/tournament/UIRankData.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandPkEndDialog, "Main_Brand_Pk_End_Dialog");

using Helper = VBrandTourHelper;

void VMainBrandPkEndDialog::Start() {
    Helper::EventData()->CheckScore();  // so that nothing is counted up
    ProgressBarMono->Init();
    ProgressBarMono->ClickInteractive = false;
    VLocalizeLabel::SetText(TrophyLabel, "TID_CODE_BRAND_PK_REWARD_DESC",
                            Helper::TournamentEntry()->RewardRequireScore);
    ResultGo->SetActive(false);
    OfflineGo->SetActive(false);
    auto onLists = loose([dialog = Ref(this)](bool ok, const Shared<VJson::VBrandRankListData>& brands,
                                              const Shared<VJson::VBrandUserRankData>& members) {
        if (!dialog) return;
        const bool isThere = ok && brands && members && !members->rank_data->empty();
        dialog->WaitingGo->SetActive(false);
        dialog->OfflineGo->SetActive(!isThere);
        dialog->ProgressBarMono->ClickInteractive = true;
        if (!isThere) return;
        dialog->ShowResult(*brands, *members);
        Send(VBrandTourEvent::ClaimSettlement::Create(brands, members));
    });
    Send(VBrandTourEvent::RequestBrandSettlementData::Create(onLists));
}

void VMainBrandPkEndDialog::ShowResult(const VJson::VBrandRankListData& brands,
                                       const VJson::VBrandUserRankData& members) {
    const VJson::VBrandRankData* own = brands.OwnBrand();
    const bool isWinner = own && own->rank == 0;
    for (auto& panel : {MyBrandInfoMono, OpBrandInfoMono}) panel->object->SetActive(false);  // it may have met nobody
    for (const VJson::VBrandRankData& brand : *brands.rank_data) {
        const bool isInFront = brand.rank == 0 && (&brand == own || !isWinner);  // the winner; of two, his own
        auto panel = isInFront ? MyBrandInfoMono : OpBrandInfoMono;
        panel->object->SetActive(true);
        panel->Init(brand);
        panel->ShowPkResult(brand.rank == 0);
    }
    ResultGo->SetActive(true);
    TrophyRoot->SetActive(isWinner);
    VLocalizeLabel::SetText(ResultLabel, isWinner ? "TID_CODE_BRAND_PK_WIN" : "TID_CODE_BRAND_PK_LOSE");
    ShowMembers(*members.rank_data);
    ClaimRewards(isWinner);
    ProgressBarMono->Refresh();
}

// The first three, and the player himself.
void VMainBrandPkEndDialog::ShowMembers(const List<VJson::VBrandUserRankItemData>& members) {
    constexpr int podium = 3;
    UIRankData::Rows rows;
    for (int i = 0; i < members.Count(); ++i)
        if (i < podium || members[i].UserId() == VUserData::Current()->GetUserId())
            rows.push_back(VMemberRankItem::RowOf(members[i], static_cast<int>(members[i].rank) + 1));
    VMemberRankItem::Fill(loopListView, rows);
}

void VMainBrandPkEndDialog::ClaimRewards(bool isWinner) {
    const std::string rankSubId = Helper::EventData()->RankSubId();
    List<int> chests;
    for (const auto& row : Helper::GetProcRewardList())
        if (Helper::IsChestClaimable(row)) chests.push_back(row->ChestId);
    auto tournament = Helper::TournamentEntry();
    if (isWinner && Helper::EventData()->Score() >= tournament->RewardRequireScore)
        chests.push_back(tournament->GetChestByIndex(0));

    for (int chestId : chests) Send(VBrandTourEvent::ClaimPkReward::Create(chestId, rankSubId, false));
    if (_paid.empty()) return;
    auto last = VTableManager::GetChestByID(chests.back());
    VChestRewardDialog::Push()->Init(_paid, {.chestIcon = last->Animation,
                                             .title = last->Title,
                                             .desc = isWinner ? "TID_CODE_BRAND_EVENT_REWARD" : "",
                                             .isGranted = true});
}

void VMainBrandPkEndDialog::OnClickTrophy() {
    const int chestId = Helper::TournamentEntry()->GetChestByIndex(0);
    TrophyBubbleMono->ShowChest(chestId, chestId, TrophyBubbleMono->object->WorldPosition());
}
