// What others ask about the weekly challenge. NOT THERE YET: the player is nowhere on its map, unless a test says so.
#pragma once
#include "game/activities/ActivityTypes.h"

class VChallengeHelper {
public:
    static inline VChallengeNode currentNode;
    static VChallengeNode GetCurrentNode() { return currentNode; }
    static inline int currentStageId = 0;
    static int GetCurrentStageId() { return currentStageId; }
};
