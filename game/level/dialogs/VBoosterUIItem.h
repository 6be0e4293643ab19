// A booster's icon, and how many when they are several.
#pragma once
#include "game/level/dialogs/DialogParts.h"

class VBoosterUIItem : public Component {
public:
    void Init(const std::string& boosterName, int count) {
        icon->sprite = LevelDialogs::BoosterIcon(boosterName);
        LevelDialogs::ShowIf(num, count > 1);
        LevelDialogs::Write(num, count);
    }

private:
    NODE(Image, icon);
    OPTIONAL_NODE(Text, num);
};
