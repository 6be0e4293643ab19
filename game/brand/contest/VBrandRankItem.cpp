#include "game/brand/contest/VBrandRankItem.h"

#include "game/brand/contest/VBrandTourHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VBrandRankItem, "VBrandRankItem");
TYPE_NAME(VMemberRankItem, "VMemberRankItem");

static std::string targetSprite() {
    return VBrandTourHelper::GetTournamentTargetSprite(VBrandTourHelper::TournamentEntry());
}

// ---- a club ----

void VBrandRankItem::Init() {
    _maxRank = NOBODY_KNOWS;
    scoreIcon->sprite = targetSprite();
    GameUtils::ShowBrandLogoFrame(frameReward, VBrandHelper::TourRankBrandLogoFrame);
}

Shared<UIRankItemData> VBrandRankItem::RowOf(const VJson::VBrandRankData& brand) {
    auto row = Shared<UIRankItemData>::Make(brand.BrandId(), brand.score, brand.rank + 1, brand.name.value_or(""));
    row->iconId = brand.badge_id;
    row->frameId = static_cast<int>(brand.LastRank());
    return row;
}

bool VBrandRankItem::IsOwn(const UIRankItemData& data) const {
    return data.uid == VBrandHelper::BrandData()->GuildId();
}

void VBrandRankItem::ShowWho(const UIRankItemData& data) { club->Show(data.iconId, data.userName, data.frameId); }

int VBrandRankItem::GetRankHasReward() {
    constexpr int places = 10;
    auto row = VBrandTourHelper::TournamentEntry();
    int paid = 0;
    while (row && paid < places && row->GetChestByIndex(paid) > 0) ++paid;
    return paid;
}

List<VChestRewardItem> VBrandRankItem::ForTheClub(List<VChestRewardItem> ofEach) {
    for (VChestRewardItem& item : ofEach) item.Count *= VGameRuntime::GameConfig()->BrandMemberMax;
    return ofEach;
}

void VBrandRankItem::SetRewardIcon(int rank) {
    const bool isPaid = rank > 0 && rank <= GetRankHasReward();
    const int shown = isPaid ? std::min(rank, rewards.Count()) - 1 : -1;
    for (int i = 0; i < rewards.Count(); ++i) rewards[i]->SetActive(i == shown);
    frameReward->object->SetActive(rank == 1);
    forAll->SetActive(isPaid);
    if (!isPaid) return;
    const auto items = ForTheClub(VBrandTourHelper::RewardOfPlace(rank));
    if (items.empty()) return;
    rewardIcon->sprite = items[0].ItemEntry->Icon;
    rewardLabel->text = std::to_string(items[0].Count);
}

// While the player's club climbs it shows the reward of each place that it passes.
void VBrandRankItem::ShowSelfRank(int rank) {
    VTournamentRankItem::ShowSelfRank(rank);
    rewardRoot->SetActive(rank < GetRankHasReward());
    SetRewardIcon(rank + 1);
}

bool HasClimbed(int before, int now, int rows) { return now > 0 && now < before && now < rows - 1; }

float SecondsToClimb(int before, int now, int rows) {
    constexpr float shortClimb = 0.4f, perPlace = 0.1f, longest = 1;
    constexpr int lastRows = 3;  // on the way to them the list hardly scrolls
    const int places = before - now;
    if (places == 1 || rows - now <= lastRows) return shortClimb;
    return std::min(longest, static_cast<float>(places) * perPlace);
}

// ---- a member ----

void VMemberRankItem::Init() {
    _maxRank = NOBODY_KNOWS;
    if (scoreIcon) scoreIcon->sprite = targetSprite();
}

Shared<UIRankItemData> VMemberRankItem::RowOf(const VJson::VBrandUserRankItemData& member, int place) {
    auto row = Shared<UIRankItemData>::Make(member.UserId(), member.score, place, member.nick_name.value_or(""));
    row->iconId = VJson::LookId(member.Avatar());
    row->frameId = VJson::LookId(member.avatar_frame.value_or(""));
    row->hasBattlePass = member.IsBoughtCredit();
    return row;
}

Shared<UIRankItemData> VMemberRankItem::OwnRow(int64_t score) {
    return RowOf(VJson::VBrandUserRankItemData::CreateSelf(score), NOBODY_KNOWS);
}

void VMemberRankItem::ShowWho(const UIRankItemData& data) {
    VTournamentRankItem::ShowWho(data);
    leader->SetActive(VBrandHelper::IsLeader(data.uid));
}

void VMemberRankItem::Fill(const Ref<ListView>& list, const List<Shared<UIRankItemData>>& rows) {
    list->Init(rows.Count(), [rows](ListView& view, int index) {
        auto row = view.NewRow("Item1");
        auto item = row->object->Get<VMemberRankItem>();
        if (!std::exchange(row->isInitHandlerCalled, true)) item->Init();
        item->SetItemData(index, rows[index]);
        return row;
    });
}
