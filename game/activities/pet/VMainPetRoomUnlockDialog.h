// The pet has a room now. Whoever sees this has been told.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainPetRoomUnlockDialog : public VGameDialogBase {
public:
    void OnAppearFinished() override;
    void OnClose() override;

private:
    void Start() override;

    NODE(Text, descLabel);
    bool _appearFinished = false;
};
