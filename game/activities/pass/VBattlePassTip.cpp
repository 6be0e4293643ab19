#include "game/activities/pass/VBattlePassTip.h"

TYPE_NAME(VBattlePassTip, "VBattlePassTip");

void VBattlePassTip::Start() {
    PlayAnimation("form_mid1_open");
    Delay(2 * timeScale, [this] { PlayAnimation("form_mid1_close", [this] { object->SetActive(false); }); });
}
