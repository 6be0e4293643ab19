// Sets up where resources come from. NOT THERE YET.
#pragma once
#include "game/runtime/VComponentBase.h"

class VResourceComponent : public VComponentBase {};
