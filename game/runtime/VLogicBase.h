// The base of every feature logic: one component for the life of the process, which hears events and keeps the rules.
#pragma once
#include "game/runtime/VComponentBase.h"

class VLogicBase : public VComponentBase {
protected:
    // What ON marks cannot say: properties, timers, listeners that come and go.
    virtual void registerEvents() {}

private:
    static void wakened(Component&, void* self) { static_cast<VLogicBase*>(self)->registerEvents(); }
    ENGINE_MARK{this, &wakened};  // also when a derived Wake forgets this class's
};
