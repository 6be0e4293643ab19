// The cake that a won level has baked.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainBakeCakeGetDialog : public VGameDialogBase {
public:
    void Init(int cakeId);

private:
    NODE(Image, CakeImg);
};
