// Lists that no server has sent, so that testers see a contest on any day.
#include "engine/data/Codec.h"
#include "game/brand/BrandMessages.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/playerdata/VUserDataUtils.h"

namespace VJson {
// Counted from 0 in the order of making, so the fourth row is the player's; where a list is sorted
// afterwards, he moves to wherever his score puts him.
static constexpr int PLACE_OF_PLAYER = 3;

static int64_t anyScore(int least) { return Random::Range(least, 100); }

// ---- clubs ----

VBrandRankData VBrandRankData::RandomCreate(const std::string& guildId, bool isSelf) {
    constexpr int members = 30;
    VBrandRankData brand;
    if (isSelf) {
        // The player must have a brand here, since its id is read from BrandData(). The rank and
        // score of 0 are replaced below.
        brand = CreateSelfBrandRankData(VBrandHelper::BrandData()->GuildId(), 0, 0);
    } else {
        brand.guild_id = guildId;
        brand.name = VUserDataUtils::GetRandomName();
        brand.badge_id = 1;
        brand.member_count = members;
    }
    // Only a start value: DebugCreate() has the brands numbered again by PutInOrder() after
    // sorting.
    brand.rank = 1;
    brand.score = anyScore(0);
    brand.isDebug = true;
    return brand;
}

VBrandRankListData VBrandRankListData::DebugCreate(const std::string& rankId) {
    constexpr int places = 20;
    VBrandRankListData list;
    list.rank_id = rankId;
    list.rank_sub_id = rankId + rankId;
    auto& brands = list.rank_data.emplace();
    // The brands other than the player's share the id "test", so the id cannot tell these rows
    // apart.
    for (int i = 0; i < places; ++i) brands.push_back(VBrandRankData::RandomCreate("test", i == PLACE_OF_PLAYER));
    PutInOrder(brands);
    return list;
}

// ---- members ----

VBrandUserRankItemData VBrandUserRankItemData::RandomCreate(const std::string& role, bool isSelf) {
    VBrandUserRankItemData member;
    if (isSelf) {
        member = CreateSelf(0);
    } else {
        member.user_id = "uid";
        member.nick_name = VUserDataUtils::GetRandomName();
        member.avatar = member.avatar_frame = "1";
    }
    member.role = role;
    member.can_join = true;
    member.score = anyScore(0);
    member.isDebug = true;
    return member;
}

VBrandUserRankItemData VBrandUserRankItemData::DebugCreate(int rank) {
    VBrandUserRankItemData member;
    member.user_id = member.nick_name = "test_" + std::to_string(rank);
    member.avatar = member.avatar_frame = "1";
    member.role = "member";
    member.rank = rank;
    member.score = anyScore(1);
    return member;
}

VBrandUserRankData VBrandUserRankData::DebugCreate(const std::string& rankId) {
    constexpr int places = 30;
    VBrandUserRankData list;
    list.rank_id = rankId;
    auto& members = list.rank_data.emplace();
    // The leader is chosen before the scores are sorted, so he need not end at rank 0.
    for (int i = 0; i < places; ++i)
        members.push_back(VBrandUserRankItemData::RandomCreate(i == 0 ? "leader" : "member", i == PLACE_OF_PLAYER));
    PutInOrder(members);
    return list;
}

VBrandActivityRankInfo VBrandActivityRankInfo::DebugCreateSelf(int count) {
    VBrandActivityRankInfo info;
    for (int i = 0; i < count; ++i) {
        // The player is added before the row for i, not instead of it: a count of 5 gives 6 rows,
        // and with a count of 3 or less he is missing.
        if (i == PLACE_OF_PLAYER) info.rank_data.push_back(VBrandUserRankItemData::CreateSelf(0));
        info.rank_data.push_back(VBrandUserRankItemData::DebugCreate(i));
    }
    // The added row shifts the later ones by one, so ranks are counted anew: "test_3" is made with
    // rank 3 and ends with 4.
    for (int i = 0; i < info.rank_data.Count(); ++i) info.rank_data[i].rank = i;
    return info;
}
}  // namespace VJson
