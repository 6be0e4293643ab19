// The parts of the panels of the second confirmation. A panel's template names one of these as its class.
#pragma once
#include "game/ui/widgets/ControlGroup.h"

namespace VM3GameContinueRepromptBinder {
struct ConstantWinBinder : Component {
    NODE(SceneObject, status1Root, status2Root);  // the streak would end; it would drop
    NODE(ControlGroup, constWinStatus, constWinStatusFrom, constWinStatusTo);
    PROP(List<std::string>, rankImages);  // by tier
};

struct BattlePassBinder : Component {
    NODE(SceneObject, status1Root, status2Root);  // a win would raise its level; a later one pays less
    NODE(Text, txtDesc, txtStatus1Progress);
    NODE(Image, slrStatus1Progress);
    NODE(ControlGroup, itemInfo, chestInfo, status2From, status2To);
};

struct BeatLevelBinder : Component {
    NODE(ControlGroup, from, to);
};

struct OtherEventBinder : Component {
    NODE(ControlGroup, target);
};
}  // namespace VM3GameContinueRepromptBinder

struct VM3GameContinueRepromptBinderFirstWin : Component {
    NODE(ControlGroup, Target);
};

struct VM3GameContinueRepromptBinderConstantWinPalace : Component {
    NODES(SceneObject, ConstantWinGos);  // by tier
};
