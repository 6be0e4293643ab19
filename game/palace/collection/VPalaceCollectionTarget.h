// Where pieces of the collection fly to: its entrance.
#pragma once
#include "game/ui/counters/VUserResourceTarget.h"

class VPalaceCollectionTarget : public VUserResourceTarget {};
