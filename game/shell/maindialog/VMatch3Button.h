// The caption of the play button: the level, or a sign that all levels are won.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMatch3Button : public VComponentBase {
public:
    void Refresh(bool cleared);
    void Hide();

private:
    void Start() override;
    void RefreshUnlessElite(bool cleared);

    NODE(SceneObject, goCurrentLevel, goRecycleIcon);
};
