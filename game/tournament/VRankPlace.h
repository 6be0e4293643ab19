// The place in a ranking: a medal for the first three, a number for the others. The kit's piece is {Place: name}.
#pragma once
#include "game/runtime/VComponentBase.h"

class VRankPlace : public VComponentBase {
public:
    void ShowUnknown();
    void Show(int64_t place, int most);  // from 1; beyond `most` it is written as "50+"

protected:
    NODES(SceneObject, marks);  // gold, silver, bronze, the others
    NODES(Text, numbers);
};
