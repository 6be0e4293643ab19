#include "game/tournament/race/VMainRaceRankItemInfo.h"

#include "engine/motion/Tween.h"
#include "game/playerdata/VUserData.h"

TYPE_NAME(VMainRaceRankItemInfo, "VMainRaceRankItemInfo");

void VMainRaceRankItemInfo::Init(const Shared<UIRankItemData>& row) {
    object->SetActive(bool(row));
    if (!row) return;
    player->Show(*row);
    num->text = std::to_string(row->score);
    selfBgObj->SetActive(row->uid == VUserData::Current()->GetUserId());
}

void VMainRaceRankItemInfo::RunTo(float part) {
    const Vector3 there{LengthOfLane * part, runner->position.y, runner->position.z};
    Tween::Move(runner, there, 0.5f).Ease(Ease::OutSine);
}
