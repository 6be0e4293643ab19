// On the home screen while a pack is on offer: its look, its time, and the way to its dialog.
#pragma once
#include "game/runtime/VComponentBase.h"

class VBeginnerPackLineButton : public VComponentBase {
public:
    CLICK(OnBuy) { Send(PackageLineEvents::ShowPackageLineDialog::Create("icon")); }

private:
    static constexpr const char *AnimIdle = "UI_main_beginnerpack_idle", *AnimRotate = "A_rotation_idle";
    void Start() override;
    void InitButton();
    void InitEntry();
    void CheckButton();  // shows the time left, and hides the button when that is over
    Routine Idle();

    NODE(Text, leftTimeLabel);
    NODES(SceneObject, animRotateList);  // a look for each number that ends a pack's Template
    NODE(SceneObject, animRoot, FxObj, ExpireObj);
    OPTIONAL_NODE(SceneObject, IconObj);
    RoutineHandle _idle;
    Row<VTableIapStore::Entry> _beginnerEntry;
    Ref<SceneObject> _curAnimRotate;
    int _lastRemainTime = -1;
    bool delayUpdate = false;  // until the processor has heard of the purchase
};
