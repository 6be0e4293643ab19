// Where keys of the palace fly to.
#pragma once
#include "game/ui/counters/VUserResourceTarget.h"

class VPalaceKeyFlyTarget : public VUserResourceTarget {};
