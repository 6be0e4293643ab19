#include "game/brand/contest/VBrandRankItem.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/brand/contest/VBrandTourHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VBrandRankItem, "VBrandRankItem");
TYPE_NAME(VMemberRankItem, "VMemberRankItem");

// ---- a club ----

Shared<UIRankItemData> VBrandRankItem::RowOf(const VJson::VBrandRankData& brand) {
    auto row = Shared<UIRankItemData>::Make(brand.BrandId(), brand.score, brand.rank + 1, brand.name.value_or(""));
    row->iconId = brand.badge_id;
    row->frameId = static_cast<int>(brand.LastRank());
    return row;
}

bool VBrandRankItem::IsOwn(const UIRankItemData& data) const {
    return data.uid == VBrandHelper::BrandData()->GuildId();
}

static std::string shortened(const std::string& name) {
    constexpr size_t most = 6;
    const std::u32string letters = Characters(name);
    return letters.size() <= most ? name : Utf8(letters.substr(0, most)) + "...";
}

void VBrandRankItem::ShowWho(const UIRankItemData& data) {
    club->Show(data.iconId, shortened(data.userName), data.frameId);
}

int VBrandRankItem::GetRankHasReward() {
    constexpr int places = 10;
    auto row = VBrandTourHelper::TournamentEntry();
    int paid = 0;
    while (row && paid < places && row->GetChestByIndex(paid) > 0) ++paid;
    return paid;
}

void VBrandRankItem::SetRewardIcon(int rank) {
    const bool isPaid = rank > 0 && rank <= GetRankHasReward();
    const int shown = isPaid ? std::min(rank, rewards.Count()) - 1 : -1;
    for (int i = 0; i < rewards.Count(); ++i) rewards[i]->SetActive(i == shown);
    if (!isPaid) return;
    const auto items = ChestRewards::Draw({VBrandTourHelper::TournamentEntry()->GetChestByIndex(rank - 1)});
    const int members = VGameRuntime::GameConfig()->BrandMemberMax;
    rewardLabel->text = items.empty() ? "" : std::to_string(items[0].Count * members);
}

// ---- a member ----

static int numberIn(const std::string& text) {
    int number = -1;
    TryParse(text, number);
    return number;
}

Shared<UIRankItemData> VMemberRankItem::RowOf(const VJson::VBrandUserRankItemData& member, int place) {
    auto row = Shared<UIRankItemData>::Make(member.UserId(), member.score, place, member.nick_name.value_or(""));
    row->iconId = numberIn(member.Avatar());
    row->frameId = numberIn(member.avatar_frame.value_or(""));
    row->hasBattlePass = member.IsBoughtCredit();
    return row;
}
