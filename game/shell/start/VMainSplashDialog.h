// The first scene: the logos, while the game's own scene loads behind them.
#pragma once
#include "engine/ui/CanvasGroup.h"

class VMainSplashDialog : public Component {
    void Start() override;
    Routine Show();
    Routine ReadAhead();

    NODE(CanvasGroup, logo, copyRightBg);
    OPTIONAL_NODE(CanvasGroup, bilibiliLogo);  // that channel wants to be named first
};
