// The base of every feature logic: one component for the life of the process, which hears events and keeps the rules.
#pragma once
#include "game/runtime/VComponentBase.h"

class VLogicBase : public VComponentBase {
protected:
    // What ON marks cannot say: properties, timers, listeners that come and go.
    virtual void registerEvents() {}
    void Wake() override { registerEvents(); }
};
