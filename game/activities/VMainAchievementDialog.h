// The page of the achievements. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAchievementDialog : public VGameDialogBase {
public:
    void Init() {}
};
