#include "game/brand/ranks/VBrandRankLogic.h"

#include "game/brand/members/VBrandHelper.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/Clocks.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBrandResidentRanking.h"

LOGIC(VBrandRankLogic, 890);

// The player's own club has a row also below the last place. In the ranking for ever that shows no points.
static void addOwnClub(VJson::VBrandRankListData& list, BrandRankType rankType) {
    const std::string own = VBrandHelper::BrandData()->GuildId();
    const auto known = VBrandHelper::DetailData();
    if (own.empty() || !list.rank_data || !list.self_data || !known) return;
    auto isOwn = [&](const VJson::VBrandRankData& row) { return row.BrandId() == own; };
    if (std::ranges::any_of(*list.rank_data, isOwn)) return;
    const int64_t score = rankType == BrandRankType::brand_weekly_ranking ? list.self_data->score : 0;
    list.rank_data->push_back(VJson::VBrandRankData::CreateSelfBrandRankData(own, list.self_data->rank, score));
}

void VBrandRankLogic::RequestBrandRank(const std::string& rankId, BrandRankType rankType, const Answer& callback) {
    constexpr int goodFor = 9, patience = 30;
    auto row =
        First(VTableManager::GetBrandResidentRanking().entries, [&](auto entry) { return entry->RankId == rankId; });
    if (!row) return callback(nullptr);
    const PhoneTime now = PhoneTime::Now();
    Cached& cached = _cache[static_cast<size_t>(rankType)];
    if (cached.list && std::abs(now - cached.askedAt) <= goodFor) return callback(cached.list);

    auto answer = Shared<Owed<Shared<VJson::VBrandRankListData>>>::Make(callback, nullptr);
    Delay(patience, [this, answer, rankType] { (*answer)(_cache[static_cast<size_t>(rankType)].list); });
    auto onReply = own([=, this](bool ok, const VJson::VBrandRankListData& reply) {
        Cached& kept = _cache[static_cast<size_t>(rankType)];
        if (ok) {
            kept = {Shared<VJson::VBrandRankListData>::Make(reply), now};
            addOwnClub(*kept.list, rankType);
        }
        (*answer)(kept.list);
    });
    VGameNetwork::RequestBrandRankList(rankId, 0, row->RankingShowNum - 1, onReply);
}
