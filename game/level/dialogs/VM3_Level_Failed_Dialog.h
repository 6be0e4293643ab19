// Tells for a moment that the level is lost, and whether that costs energy.
#pragma once
#include "game/ui/VUIManager.h"

class VM3_Level_Failed_Dialog : public VGameDialogBase {
public:
    void Init(float showtime, bool isUnlimited, Callback<> callback);

private:
    NODE(SceneObject, normal, unlimited);
};
