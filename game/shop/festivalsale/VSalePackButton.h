// Opens the running festival's sale package from the home, while it is on offer.
#pragma once
#include "engine/ui/Image.h"
#include "game/runtime/VComponentBase.h"
#include "game/runtime/VTimerManager.h"

namespace GameEvents::view::widget {
class VSalePackButton : public VComponentBase {
public:
    CLICK(OnShowDetailDialog);

private:
    void Start() override;
    void Removed() override { _tickCallback.Stop(); }
    void InitEntry();
    bool CheckButton();  // true when the festival is over

    NODE(Text, leftTimeLabel);
    NODE(Image, Icon);
    NODE(SceneObject, animRoot, ExpireObj);
    VelSDK::LoopedCallback _tickCallback;  // not its own: it goes on while the button is hidden
};
}  // namespace GameEvents::view::widget
