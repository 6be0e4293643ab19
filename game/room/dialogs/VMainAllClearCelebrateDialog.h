// Celebrates that all levels are won, and then flies to the crown on the button that starts levels.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAllClearCelebrateDialog : public VGameDialogBase {
public:
    float OnPop(Callback<> callback) override;
    static Ref<SceneObject> GetFlyTarget();  // none when no crown is shown

private:
    void Start() override;
};
