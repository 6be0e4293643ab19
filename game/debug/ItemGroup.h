// The tabs of the debug dialog, whose names stand in the same order in Controls.cpp. A control may stand under several.
#pragma once
#include "engine/core/NamedEnum.h"

// Default: what is needed most. Group3: clocks. Group4: rooms, stories, tutorials. Group5: features. Group6: festivals
// and other timed events. Group7: what comes and goes with the dialogs of a level. GroupShow: what a visitor may want
// to see. None: all the rest.
NAMED_ENUM(ItemGroup, None = 1, Default = 2, M3 = 4, Group3 = 8, Group4 = 16, Group5 = 32, Group6 = 64, Group7 = 128,
           GroupPalace = 256, GroupShow = 512)
FLAGS(ItemGroup)
