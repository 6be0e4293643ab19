// The flag on the play button: which level of the win streak the next board starts with.
#pragma once
#include "game/activities/streak/VConstantWinFlagsUI.h"
#include "game/activities/streak/VConstantWinType.h"

class VEraseBtnConstantWin : public VComponentBase {
public:
    void HideAllFlagsUi();

private:
    ON(GameEvents::PlayConstantWinTip);
    ON(GameEvents::HideConstantWinTip, e);
    ON(PopDialogEvents::PopDialogsFinish);
    void Start() override;
    void ShowFlag();
    static int ShownLevel();
    Ref<VConstantWinFlagsUI> GetCurrentFlagsUI();  // each kind of streak has some of its own; none: it has not

    Ref<VConstantWinFlagsUI> _flags;
    VConstantWinType _kind = VConstantWinType::INVALID;
};
