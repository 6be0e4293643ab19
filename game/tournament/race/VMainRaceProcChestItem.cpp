#include "game/tournament/race/VMainRaceProcChestItem.h"

#include "game/tournament/VTournamentHelper.h"

TYPE_NAME(VMainRaceProcChestItem, "VMainRaceProcChestItem");

void VMainRaceProcChestItem::Init(int chestIndex, int points, Callback<int> callback) {
    _chestIndex = chestIndex;
    _callback = std::move(callback);
    num->text = std::to_string(points);
    const bool isClaimed = VTournamentHelper::IsProcChestClaimed(chestIndex);
    const bool canClaim = VTournamentHelper::IsProcChestCanClaim(chestIndex);
    object->Get<Button>()->interactable = !isClaimed;
    chestOpen->SetActive(isClaimed);
    chestClose->SetActive(!isClaimed);
    FxFull->SetActive(canClaim);
    if (canClaim) PlayObjectAnimation(chestClose, "chest_full");
}
