// What the dialogs that explain a win streak share: while its story runs over them they stay.
#pragma once
#include "game/activities/VEventDialog.h"

class VMainConstantWinBaseDialog : public VEventDialog {
public:
    CLICK(OnPlay);
    void OnClose() override;

private:
    static bool IsStoryRunning();
    bool _hasClickPlay = false;
};
