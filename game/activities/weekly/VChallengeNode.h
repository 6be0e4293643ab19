#pragma once
#include "engine/core/NamedEnum.h"

// A place on the map of the weekly challenge.
struct VChallengeNode {
    MEMBER_ENUM(NodeType, NONE, LEVEL, GIFT_BOX, END)
    int position = 0;
    NodeType type{};
    int id = 0;  // of the level's row, or the number of the gift box
};

// Why the player stands at another place now.
NAMED_ENUM(VChallengeChangePositionReason, NONE, INIT, LEVEL_FINISH, GIFT_OPEN, RESET)
