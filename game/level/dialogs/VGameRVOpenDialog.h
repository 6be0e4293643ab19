// Reveals the booster that a video has won.
#pragma once
#include "game/ui/VUIManager.h"

class VGameRVOpenDialog : public VGameDialogBase {
public:
    void DisplayBooster(const VMatch3::ReplaceBooster& booster, Callback<> callback);

private:
    NODE(Image, finalIcon);
};
