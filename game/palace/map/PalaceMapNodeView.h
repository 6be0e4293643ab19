// The look of a place on the map. Levels show their number in one of the groups; a chest stands on one of two plinths.
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/runtime/VComponentBase.h"

namespace Palace {
class PalaceMapNodeView : public VComponentBase {
public:
    NODE(Button, btnClick);
    NODES(Text, txtContent);
    OPTIONAL_NODE(SceneObject, passedGroup, activatedGroup, lockedGroup, waitOpenGroup);
    OPTIONAL_NODE(SceneObject, mainChestGroup, subChestGroup, imgContent, imgSubContent);  // the chest closed, and open
};
}  // namespace Palace
