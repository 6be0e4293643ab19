// Tells beside a level's dialog that the battle pass pays more today. NOT THERE YET: its contents.
#pragma once
#include "game/runtime/VComponentBase.h"

class VBattlePassDoublePointNode : public VComponentBase {};
