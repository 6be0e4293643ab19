// The base of every feature logic: one component for the life of the process, which hears events and keeps the rules.
//
//   LOGIC(VPicnicLogic);       in its .cpp: the start makes it
//   LOGIC(VTurnLogic, 480);    lower places come first; without one it has LogicPlace::anywhere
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

struct LogicPlace {
    static constexpr int anywhere = 10000, last = 20000;
    explicit LogicPlace(const char* type, int place = anywhere);
    static List<std::string> All();  // the names of their types, in their order
};
#define LOGIC(Class, ...)     \
    TYPE_NAME(Class, #Class); \
    static const LogicPlace ENGINE_CAT(placeOfLogic, __COUNTER__)(#Class __VA_OPT__(, ) __VA_ARGS__)
