// Shows tips above everything else. NOT THERE YET.
#pragma once
#include "game/runtime/VComponentBase.h"

class VCommonPromptLayer : public VComponentBase {};
