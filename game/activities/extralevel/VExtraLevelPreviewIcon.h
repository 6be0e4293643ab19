// On the screen of an edition whose chests bring something for the pet's room: shows how that may look.
#pragma once
#include "game/runtime/VComponentBase.h"

class VExtraLevelPreviewIcon : public VComponentBase {
public:
    CLICK(OnClickPreview);

private:
    void Start() override;
    static std::string PreviewRes();  // the dialog; none: there is nothing to show
};
