// Texts and tables for a dialog that is looked at outside the game. Put it on an object of the template, and a label
// that does not follow the language is seen at once: it changes in each frame.
#pragma once
#include "game/runtime/VBehaviourBase.h"

class VUITableLoader : public VelSDK::VBehaviourBase {
private:
    void Wake() override;
    void Frame() override;
};
