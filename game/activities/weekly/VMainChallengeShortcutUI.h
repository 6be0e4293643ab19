// Leads from the home screen to the room of the weekly challenge, once that has opened it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainChallengeShortcutUI : public VComponentBase {
public:
    bool Visible = false;

private:
    void Start() override;
    void Refresh();
    NODE(SceneObject, roomGo);
};
