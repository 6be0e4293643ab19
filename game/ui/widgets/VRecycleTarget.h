// Marks what the items of a cleared board may fly to.
#pragma once
#include "game/ui/counters/VUserResourceTarget.h"

class VRecycleTarget : public VUserResourceTarget {};
