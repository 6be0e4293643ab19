// How many mails wait to be read.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMailCountLabel : public VComponentBase {
    void Wake() override;
    NODE(SceneObject, numRoot);
    NODE(Text, numLabel);
};
