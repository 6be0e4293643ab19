// Which tutorials the player has seen. NOT THERE YET: all of them.
#pragma once
#include "game/story/StoryTypes.h"

class VIntroManager {
public:
    static bool IsGroupFinished(VIntroGroup) { return true; }
};
