// A button for a video of any kind; its mark shows while one can be watched.
#pragma once
#include "game/ads/RvButton.h"
#include "game/ads/VRvType.h"

class VRvComp : public RvButton {
public:
    CLICK(OnClicked);
    PROP(VRvType, rvType) = VRvType::levelChest;

private:
    void Wake() override;
    void Start() override;
    VRvType OfferedType() const override { return rvType; }
    void SetAvailability(bool available) override;

    OPTIONAL_NODE(Button, button);  // for templates whose button does not call OnClicked by name
    NODE(SceneObject, rvGo);
};
