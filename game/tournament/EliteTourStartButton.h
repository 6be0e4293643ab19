// What covers the play button while the elite levels are still to come (AllowPlay: false): a sign, or the tournament's
// own button, which shows how the player stands. No template has one of them yet.
#pragma once
#include "game/tournament/EliteStartButtonBase.h"

class EliteTourStartButton : public EliteStartButtonBase {
    void OnRefresh(bool haveNewVersion) override;
    NODE(SceneObject, Load, Wait);
};

class EliteTourStartButton2 : public EliteStartButtonBase {
    void OnRefresh(bool haveNewVersion) override;
    Ref<SceneObject> _button;
};
