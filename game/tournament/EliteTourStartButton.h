// What covers the play button while the elite levels are still to come (AllowPlay: false): a sign, or the tournament's
// own button, which shows how the player stands. Neither tells whether a new version brings the levels. No template has
// one of them yet.
#pragma once
#include "game/tournament/EliteStartButtonBase.h"

class EliteTourStartButton : public EliteStartButtonBase {
    void OnRefresh(bool haveNewVersion) override;
    NODE(SceneObject, Load, Wait);  // only Wait is ever seen
};

class EliteTourStartButton2 : public EliteStartButtonBase {
    void OnRefresh(bool haveNewVersion) override;
    Ref<SceneObject> _button;
};
