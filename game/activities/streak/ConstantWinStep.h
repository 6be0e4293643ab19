// A level of the win streak in its dialogs: how many wins it takes, and what the next board starts with.
#pragma once
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/level/dialogs/VBoosterUIItem.h"
#include "game/runtime/VComponentBase.h"

class ConstantWinStep : public VComponentBase {
public:
    void Show(VConstantWinHelper::Entry row, int reachedLevel, int level);

private:
    NODES(VBoosterUIItem, boosters);
    NODE(Text, wins);
    NODE(SceneObject, finish, lock, current);
};
