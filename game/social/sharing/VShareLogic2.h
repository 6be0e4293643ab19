// Hands shares to the apps of other companies.
#pragma once

class VShareLogic2 : public VLogicBase {
    ON(GameEvents::Test::ShareToPlatform, e);
};
