// Celebrates the last level, and then flies to the button that starts them.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAllClearCelebrateDialog : public VGameDialogBase {
public:
    float OnPop(Callback<> callback) override;
    static Ref<SceneObject> GetFlyTarget();  // none when no button waits for it

private:
    void Start() override;
};
