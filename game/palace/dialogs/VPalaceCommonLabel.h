// The counters of a palace screen, each where the screen has a place for it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPalaceCommonLabel : public VComponentBase {
    void Wake() override { InitResourceLabel(); }
    void Start() override { TryHideStarRoot(); }
    ON(GameEvents::RoomDecoratedMark) { TryHideStarRoot(); }
    void InitResourceLabel();
    void TryHideStarRoot();  // in a room that lacks nothing there is nothing left to pay for

    OPTIONAL_NODE(SceneObject, EnergyRoot, StarRoot, TicketRoot, GemRoot);
};
