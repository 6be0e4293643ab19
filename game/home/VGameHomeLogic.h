// The player's houses and rooms, and the way through them. NOT THERE YET.
#pragma once
#include "game/shell/maindialog/VMainDialog.h"

class VGameHomeLogic : public VLogicBase {
public:
    Ref<VMainDialog> GetMainDialog() const { return nullptr; }
};
