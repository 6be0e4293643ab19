// Offers another try of a palace level. NOT THERE YET: it only leads back.
#pragma once
#include "game/ui/VUIManager.h"

class VGamePalaceRestartDialog : public VGameDialogBase {
public:
    void InitForPalace(VMatch3::VGameMode mode, int /*levelId*/, std::optional<Palace::NodeKey> node,
                       const std::string& /*boosterId*/) {
        ClosedEvent += loose([=] { Send(GameEvents::EraseEndLevel::Create(mode, {}, node)); });
    }
};
