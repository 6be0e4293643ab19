// Speaks with the game server. NOT THERE YET: it never answers.
#pragma once
#include "game/runtime/VComponentBase.h"

class VGameNetwork : public VComponentBase {};
