// The reward for a full album. NOT THERE YET.
#pragma once
#include "game/runtime/VComponentBase.h"

class VAlbumProgressRewardNode : public VComponentBase {};
