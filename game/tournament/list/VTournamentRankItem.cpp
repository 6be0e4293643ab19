#include "game/tournament/list/VTournamentRankItem.h"

#include "game/playerdata/VUserData.h"
#include "game/shell/profile/VMainRaceChangeNameDialog.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/leaderboards/VRankHelper.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VTournamentRankItem, "VTournamentRankItem");

void VTournamentRankItem::Init() { _maxRank = VRankHelper::GetLastRankRegion(); }

void VTournamentRankItem::SetItemData(int index, Shared<UIRankItemData> data) {
    if (!data) return;
    BaseRankItemComponent::SetItemData(index, data);
    StandStill();
    constexpr int64_t lastWithMedal = 3;
    SetRankSubItemShow(IsOwn(*data)                  ? RankSubType::Self
                       : data->rank <= lastWithMedal ? RankSubType::TopThree
                                                     : RankSubType::Other);
    _thisRank = data->rank;
    ShowPlace(_thisRank);
    ShowWho(*data);
    score->text = std::to_string(data->score);
    rewardRoot->SetActive(GetRankHasReward() >= _thisRank);
    SetRewardIcon(static_cast<int>(_thisRank));
}

bool VTournamentRankItem::IsOwn(const UIRankItemData& data) const {
    return data.uid == VUserData::Current()->GetUserId();
}

void VTournamentRankItem::SetRankSubItemShow(RankSubType type) {
    for (int i = 0; i < plates.Count(); ++i) plates[i]->SetActive(i == static_cast<int>(type));
}

void VTournamentRankItem::ShowPlace(int64_t rank) {
    if (_maxRank == NOBODY_KNOWS && rank >= NOBODY_KNOWS) return place->ShowUnknown();
    place->Show(rank, _maxRank);
}

// ---- its reward ----

int VTournamentRankItem::GetRankHasReward() { return VTournamentHelper::GetRankHasReward(); }

Row<VTableTournament::Entry> VTournamentRankItem::GetTournamentEntry() {
    return VTournamentHelper::GetTournamentTableEntry();
}

void VTournamentRankItem::SetRewardIcon(int rank) {
    auto row = GetTournamentEntry();
    const bool isPaid = row && rank > 0 && rank <= row->ChestCount;
    const int shown = isPaid ? std::min(rank, rewards.Count()) - 1 : -1;
    for (int i = 0; i < rewards.Count(); ++i) rewards[i]->SetActive(i == shown);
}

Vector3 VTournamentRankItem::GetRewardPosition() const {
    const int64_t icon = std::clamp<int64_t>(_thisRank, 1, rewards.Count()) - 1;
    return rewards[static_cast<int>(icon)]->WorldPosition();
}

void VTournamentRankItem::OnClickReward() {
    Send(GameEvents::TournamentClickRankReward::Create(Ref<VTournamentRankItem>(this)));
}

void VTournamentRankItem::OnClickInfo() {
    Ref<VUserData> self = VUserData::Current();
    if (!_data || _data->uid != self->GetUserId()) return;
    VUIManager::PushDialog<VMainRaceChangeNameDialog>("Main_Race_Change_Name_Dialog")->Init();
    Send(BiEvents::VGB_SendChangeName::Create(false, "tournament_open", self->PlayerHeadIconId(), "role"));
}

// ---- the player himself ----

void VTournamentRankItem::ShowSelfOffline() {
    rewardRoot->SetActive(false);
    SetRankSubItemShow(RankSubType::Self);
    player->Show({VUserData::Current()->GetUserId(), ""});
    score->text = std::to_string(VTournamentHelper::TournamentData()->score());
    place->Show(NOBODY_KNOWS, NOBODY_KNOWS);
}

void VTournamentRankItem::ShowSelfRank(int rank) {
    SetRankSubItemShow(RankSubType::Self);
    ShowPlace(rank + 1);
}

// ---- what it does before the player's eyes ----

void VTournamentRankItem::StandStill() {
    _counting.Kill();
    StopAllAnimation();
    Root->SetActive(true);
    PlayAnimation("main_tournament_rank_root_rest");
}

void VTournamentRankItem::Reveal() {
    Root->SetActive(true);
    PlayAnimation("main_tournament_rank_root_rise");
}

float VTournamentRankItem::Lift() { return PlayAnimation("main_tournament_rank_root_show"); }
float VTournamentRankItem::PutDown() { return PlayAnimation("main_tournament_rank_root_hide"); }
void VTournamentRankItem::PlayJoinEffect() { PlayAnimation("main_tournament_rank_join"); }

void VTournamentRankItem::SetFakeScore(int addScore) {
    if (_data) score->text = std::to_string(_data->score - addScore);
}

float VTournamentRankItem::PlayAddScoreAnimation(int addScore) {
    constexpr float seconds = 0.7f;
    if (addScore <= 0 || !_data) return 0;
    _counting = Tween::Value(this, _data->score - addScore, _data->score, seconds,
                             [this](int64_t shown) { score->text = std::to_string(shown); });
    return seconds;
}
