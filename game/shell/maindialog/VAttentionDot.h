// On each red dot, so that whoever folds buttons away can tell that something waits behind them.
#pragma once
#include "engine/scene/Component.h"

class VAttentionDot : public Component {
public:
    static bool AnyBelow(const Ref<SceneObject>& list);  // also while the list itself is closed
};
