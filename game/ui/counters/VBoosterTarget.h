#pragma once
#include "game/ui/counters/VUserResourceTarget.h"

// Where boosters fly.
class VBoosterTarget : public VUserResourceTarget {};
