// The one place of all offers on the home screen. One or two stand there by themselves; more wait in a list, which a
// button opens.
#pragma once
#include "game/runtime/VComponentBase.h"

class VOffersPlace : public VComponentBase {
public:
    static constexpr int mostInTheOpen = 2;

private:
    void LateFrame() override;
    static void MoveOffers(const Ref<SceneObject>& from, const Ref<SceneObject>& to);  // those that show

    NODE(SceneObject, inTheOpen, offersButton, offersList);
    int _seen = 0;  // in the last frame
};
