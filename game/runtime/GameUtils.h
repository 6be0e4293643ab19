// Small operations for all features, one header for each theme. Some still wait for the first that needs them.
#pragma once
#include "game/runtime/GameUtils/Data.h"      // lists, names of enumerations, ids written in tables, key-value texts
#include "game/runtime/GameUtils/Device.h"    // what the device has and can do
#include "game/runtime/GameUtils/Geometry.h"  // directions, curves, tolerances
#include "game/runtime/GameUtils/Images.h"    // avatars and their frames, pictures from paths and from the web
#include "game/runtime/GameUtils/Random.h"    // picks, shuffles, groups
#include "game/runtime/GameUtils/Rects.h"     // measures and moves of rectangles, layouts that slide
#include "game/runtime/GameUtils/Scene.h"     // searches and changes in the tree, clips, particles, timers
#include "game/runtime/GameUtils/Text.h"      // tips, durations, dates, numbers, what players type
