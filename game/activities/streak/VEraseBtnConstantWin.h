// The flag on the play button: which level of the win streak the next board starts with.
#pragma once
#include "game/runtime/VComponentBase.h"

class VEraseBtnConstantWin : public VComponentBase {
public:
    void HideAllFlagsUi();

private:
    ON(GameEvents::PlayConstantWinTip, e);
    ON(GameEvents::HideConstantWinTip, e);
    void Start() override;
    void ShowFlag();
    void ShowFlagOf(int level);

    NODES(SceneObject, flags);
};
