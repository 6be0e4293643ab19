#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/PayUnasked.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/brand/contest/ContestPaid.h"
#include "game/brand/contest/VBrandTourHelper.h"
#include "game/brand/contest/VBrandTourLogic.h"
#include "game/brand/members/VBrandHelper.h"

using Helper = VBrandTourHelper;

void VBrandTourLogic::Settle(const BrandList& brands, const MemberList& members) {
    if (brands && members && Helper::IsBrandPk()) ReportPkEnd(*brands, *members);
    PayChestsOnTheWay();
    EventData()->CompleteSettlement();
    Send<VBrandTourEvent::SettlementCompleted>();
}

// These chests are for what the player has brought himself: they are his also when he has left the club, or when the
// server never heard of his points.
void VBrandTourLogic::PayChestsOnTheWay() {
    if (!Helper::IsBrandPk()) return;
    List<int> chests;
    for (const auto& row : Helper::GetProcRewardList()) {
        if (!Helper::IsChestClaimable(row)) continue;
        EventData()->ReceiveProcReward(row->ChestId);
        chests.push_back(row->ChestId);
    }
    PayUnasked(chests, Helper::GetBiSlotName());
}

void VBrandTourLogic::On(VBrandTourEvent::ClaimBrandTournamentReward& e) {
    if (e.type != BrandTournamentType::brand_tournament || !Helper::IsEventSettling()) return;
    if (e.haveReward) {
        const ChestRewards::Items items = Helper::RewardOfPlace(e.rank + 1);
        ChestRewards::FlyAfterTop(ChestRewards::Grant(items, "guild_tournament"));
        Send(VBrandTourEvent::ContestPaid::Create(items));
    }
    Settle();
}

// Whoever sends it has checked that the player has earned the chest.
void VBrandTourLogic::On(VBrandTourEvent::ClaimPkReward& e) {
    if (EventData()->IsProcRewardClaimed(e.ChestId)) return;
    EventData()->ReceiveProcReward(e.ChestId);
    const ChestRewards::Items items = ChestRewards::Draw({e.ChestId});
    ChestRewards::FlyAfterTop(ChestRewards::Grant(items, Helper::GetBiSlotName()));
    Send(VBrandTourEvent::ContestPaid::Create(items));

    const auto chests = Helper::GetProcRewardList();
    const auto place = std::ranges::find(chests, e.ChestId, [](const auto& row) { return row->ChestId; });
    auto tournament = Helper::TournamentEntry();
    const bool isOfWinners = tournament && tournament->GetChestByIndex(0) == e.ChestId;
    const std::string slot = isOfWinners             ? "guild_success"
                             : place == chests.end() ? ""
                                                     : std::to_string(place - chests.begin() + 1);
    Send(BiEvents::VGB_GuildCombatReward::Create(std::to_string(EventData()->EventId()),
                                                 std::to_string(EventData()->UniqueId()), e.RankSubId,
                                                 EventData()->TotalScore(), slot));
    Send(VBrandTourEvent::RecordPkReward::Create(e.ChestId));
    if (e.Display) VChestRewardDialog::Push()->Init(items, {.isGranted = true});
}

void VBrandTourLogic::ReportPkEnd(const VJson::VBrandRankListData& brands, const VJson::VBrandUserRankData& members) {
    const auto* club = brands.OwnBrand();
    const auto* player = members.Player();
    Send(BiEvents::VGB_GuildCombatEnd::Create(std::to_string(EventData()->EventId()),
                                              std::to_string(EventData()->UniqueId()), EventData()->RankSubId(),
                                              EventData()->TotalScore(), club ? static_cast<int>(club->score) : 0,
                                              player ? static_cast<int>(player->rank) : -1, members.rank_data->Count(),
                                              !club             ? ""
                                              : club->rank == 0 ? "success"
                                                                : "fail"));
}
