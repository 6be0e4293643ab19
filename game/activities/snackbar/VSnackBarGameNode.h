// What a level brings for the snack bar, in a pot beside the board.
#pragma once
#include "game/activities/VEventPot.h"
#include "game/match3/game/VEraseMapExtraData.h"

class VSnackBarGameNode : public VEventPot {
public:
    void Init(VMatch3::VEraseMapExtraData::Recipe target);
    void AddScore();  // for every move

    NODE(Text, TxtMaterialNum);
};
