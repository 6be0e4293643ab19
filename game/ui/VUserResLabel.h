// A counter that follows a balance. NOT THERE YET: all but what its animations call.
#pragma once
#include "game/ui/VUserResourceTarget.h"

class VUserResLabel : public VUserResourceTarget {
public:
    virtual void OnRunLabelSyncAnim() {}
};
