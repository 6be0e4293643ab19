// The one place of all offers on the home screen: a list, which a button opens. Beside the tiles they would cover the
// room's furniture.
#pragma once
#include "game/runtime/VComponentBase.h"

class VOffersPlace : public VComponentBase {
private:
    void LateFrame() override;

    NODE(SceneObject, arrivals, offersButton, offersList);
    int _seen = 0;  // in the last frame
};
