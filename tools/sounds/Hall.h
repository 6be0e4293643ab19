// The room around what is played, and how loud an ear finds it.
#pragma once
#include "tools/sounds/Sound.h"

void AddHall(Sound& sound, bool isMusic);

float LoudnessOfMusic(const Sound& sound);  // in LUFS, as broadcasters measure it
float LoudestOnAPhone(const Sound& sound);  // its strongest tenth of a second, without what a small speaker swallows
float PeakOf(const Sound& sound);
