// A reward as players see it: its picture and how many. NOT THERE YET: it keeps what the template shows.
#pragma once
#include "game/runtime/VComponentBase.h"

class VSimpleRewardItem : public VComponentBase {
public:
    virtual void Init(int /*itemId*/, int /*count*/, bool /*showPlus*/ = false, bool /*showX*/ = true,
                      bool /*setNative*/ = false) {}
};
