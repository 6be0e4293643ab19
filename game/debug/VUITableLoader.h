// Texts and tables for a dialog that is looked at outside the game: put it on an object of the template. It changes the
// language there and back in each frame, so that every label is always translated anew.
#pragma once
#include "game/runtime/VBehaviourBase.h"

class VUITableLoader : public VelSDK::VBehaviourBase {
private:
    void Wake() override;
    void Frame() override;
};
