// The server's calendar of events. NOT THERE YET: it never comes, unless a test says so.
#pragma once
#include "game/runtime/VLogicBase.h"

class VCalenderLogic : public VLogicBase {
public:
    static inline bool Initialized = false;
};
