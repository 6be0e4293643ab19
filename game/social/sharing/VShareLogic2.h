// Hands shares to the apps of other companies. It is the second of two logics, and the start-up knows it by this name:
// the VShareLogic makes the pictures and decides what is shared.
#pragma once

class VShareLogic2 : public VLogicBase {
    ON(GameEvents::Test::ShareToPlatform, e);
};
