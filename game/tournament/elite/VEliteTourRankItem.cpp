#include "game/tournament/elite/VEliteTourRankItem.h"

#include "game/resources/VResourceManager.h"
#include "game/tournament/VEliteTournamentHelper.h"

TYPE_NAME(VEliteTourRankItem, "VEliteTourRankItem");

int VEliteTourRankItem::GetRankHasReward() { return VEliteTournamentHelper::GetRankHasReward(); }

Row<VTableTournament::Entry> VEliteTourRankItem::GetTournamentEntry() {
    return VEliteTournamentHelper::TournamentEntry();
}

void VEliteTourRankItem::SetRewardIcon(int rank) {
    auto chest = VTableManager::GetChestByID(VEliteTournamentHelper::GetChestOfRank(rank));
    for (int i = 0; i < rewards.Count(); ++i) rewards[i]->SetActive(chest && i == 0);
    if (!chest) return;
    rewards[0]->Get<Image>()->sprite = VResourceManager::CreateSync<Sprite>(chest->Icon);
    txtRewardNum->text = Format("X{0}", chest->GetNumByIndex(0));
}

void VEliteTourRankItem::ShowSelfOffline() {
    VTournamentRankItem::ShowSelfOffline();
    auto record = VEliteTournamentHelper::EventData();
    score->text = std::to_string(record->Score());
    if (record->CurSelfRank() >= 1)
        ShowPlace(record->CurSelfRank());
    else
        place->ShowUnknown();
}
