// Beside the board of a weekly level: how many moves are left of the recommended number. Each of them brings a ticket
// in the end, which flies from here.
#pragma once
#include "game/runtime/VComponentBase.h"

class VChallengeRecommendMoves : public VComponentBase {
    void Start() override;
    ON(GameEvents::GetChallengeRecomendUI, e) { e.component = counter->object; }

    NODE(SceneObject, savedMoves);
    NODE(Text, counter);
};
