// Offers another try of a palace level that was lost.
#pragma once
#include "game/palace/dialogs/VMainPalaceGameStartDialog.h"

class VGamePalaceRestartDialog : public VMatch3::VMainPalaceGameStartDialog {
public:
    void InitForPalace(VMatch3::VGameMode mode, int levelId, const std::optional<Palace::NodeKey>& node,
                       const std::string& boosterId);
    void OnClose() override;  // the level ends
};
