/*
 * Fills a bubble with a chest's rewards, or with none and perhaps a button, and places it.
 * KeepWithin belongs after Init, once the layout is settled and can be measured.
 */
#include "game/activities/pass/VBattlePassBubble.h"

#include "engine/ui/layout/LayoutGroup.h"

TYPE_NAME(VBattlePassBubble, "VBattlePassBubble");

void VBattlePassBubble::Init(Vector3 pos, bool showDetail) {
    InitReward(List<VChestRewardItem>{});
    btnWatch->SetActive(showDetail);
    PlaceAt(pos);
}

void VBattlePassBubble::Init(Vector3 pos, int chestId) {
    InitReward(chestId);
    btnWatch->SetActive(false);
    PlaceAt(pos);
}

void VBattlePassBubble::PlaceAt(Vector3 pos) {
    object->SetActive(true);
    SetWorldPos(pos);
    bubble->object->position = arrowImg->position = {};
    LayoutGroup::Settle(*object);
}

void VBattlePassBubble::KeepWithin(const Box& area) {
    const Box own = bubble->WorldArea();
    // A left edge 30 outside the area gives a shift of 30, and the arrow gets -30 to make up for
    // it. The shift is set, not added, so it counts from the zero that PlaceAt leaves.
    const float shift = std::max(0.f, area.Min().x - own.Min().x) - std::max(0.f, own.Max().x - area.Max().x);
    bubble->object->position.x = shift;
    arrowImg->position.x = -shift;
}
