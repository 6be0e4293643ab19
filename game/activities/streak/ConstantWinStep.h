// A level of the win streak in its dialogs: how many wins it takes, and what the next board starts with.
#pragma once
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/level/dialogs/VBoosterUIItem.h"
#include "game/runtime/VComponentBase.h"

class ConstantWinStep : public VComponentBase {
public:
    static void ShowAll(const List<Ref<ConstantWinStep>>& steps, const List<VConstantWinHelper::Entry>& rows,
                        int reachedLevel);  // hides those without a row
    void Show(VConstantWinHelper::Entry row, int reachedLevel, int level);
    void ShowWins(int count);
    void ShowCurrent(bool isCurrent);  // the current step has a mark in place of its tick
    void ShowBoostersWithoutColours(bool isGrey);

private:
    NODES(VBoosterUIItem, boosters);
    NODE(Text, wins);
    NODE(SceneObject, finish, lock, current);
};
