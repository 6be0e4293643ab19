// Reports how far new players come. NOT THERE YET: nothing is reported.
#pragma once
#include "game/runtime/VLogicBase.h"

class VFunnelLogic : public VLogicBase {
public:
    static void appLaunch() {}
    static void newPlayerStartMovie() {}
    static void newPlayerEndMovie() {}
    static void startAntiAddiction() {}
    static void endAntiAddiction() {}
};
