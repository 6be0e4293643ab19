#include "game/activities/pass/VBattlePassDoublePointNode.h"

#include "game/activities/pass/VBattlePassDoublePointHelper.h"

TYPE_NAME(VBattlePassDoublePointNode, "VBattlePassDoublePointNode");

void VBattlePassDoublePointNode::Start() {
    countdownLabel->Init(VBattlePassDoublePointHelper::ActivityCountDown, own([this] {
        if (!gone()) object->SetActive(false);
    }));
}

void VBattlePassDoublePointNode::OnDetail() {
    if (VBattlePassDoublePointHelper::IsActivityOpen()) VBattlePassDoublePointHelper::ShowMainDialog(false);
}
