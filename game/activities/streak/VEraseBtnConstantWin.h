// The flag on the play button: which level of the win streak the next board starts with.
#pragma once
#include "game/activities/streak/VConstantWinFlagsUI.h"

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
    Ref<VConstantWinFlagsUI> GetCurrentFlagsUI();  // each kind of streak has its own; none while they are missing

    Ref<VConstantWinFlagsUI> _flags;
    std::string _template;  // from which _flags were made
};
