// How a bot plays a level that is measured.
#pragma once
#include "game/match3/bots/VBotTask.h"

using Page = Shared<VMatch3::VEraseMapData>;
using Settings = Shared<VMatch3::VEraseMapExtraData>;
using Boosters = List<VMatch3::ReplaceBooster>;
using Look = Function<void(VMatch3::VBotTask&)>;  // sees a play when it is over

constexpr int weakest = 1, strongest = 5;

Page PageOf(const std::string& file);        // below content/Levels
int Given(const char* name, int otherwise);  // by the environment, as in STREAK=3 levels 200
Boosters BoostersOfStreak(int wins);         // what a win streak places on the board
// Whether the energy meter fills there yet. Levels outside the road have the number 0, and always have it.
bool HasEnergy(int level);

void PlayWith(const Settings& settings, bool hasEnergy, int seed, const Boosters& boosters, int strength,
              const Look& look);
void Play(const Page& page, bool hasEnergy, int seed, const Look& look);  // as LOSSES, STREAK and STRENGTH say
