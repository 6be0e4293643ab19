// The line in a division's ranking that says who moves up, or down.
#pragma once
#include "game/runtime/VComponentBase.h"

class VTourDivisionTitleItem : public VComponentBase {
public:
    void Show(bool isUp, int place);  // the last one that moves up, or the first one that moves down

protected:
    NODE(SceneObject, upMark, downMark);
    NODE(Text, title);
};
