// How a bot plays a level that is measured.
#pragma once
#include "game/match3/bots/VBotTask.h"

using Page = Shared<VMatch3::VEraseMapData>;
using Settings = Shared<VMatch3::VEraseMapExtraData>;
using Boosters = List<VMatch3::ReplaceBooster>;
using Look = Function<void(VMatch3::VBotTask&)>;  // at a play that is over

constexpr int weakest = 1, strongest = 5;

Page PageOf(const std::string& file);        // below content/Levels
int Given(const char* name, int otherwise);  // as in STREAK=3 levels ...
Boosters BoostersOfStreak(int wins);         // what a win streak places on the board
// A level outside the road has the number 0, and is played by who knows all that comes on it.
bool HasEnergy(int level);

void PlayWith(const Settings& settings, bool hasEnergy, int seed, const Boosters& boosters, int strength,
              const Look& look);
void Play(const Page& page, bool hasEnergy, int seed, const Look& look);  // in the circumstances that are given
