// What the game reads.
#pragma once
#include <string>

#include "tools/sounds/Sound.h"

std::string WaveFile(const Sound& sound);
std::string PackedFile(const Sound& sound);  // Ogg Vorbis, a tenth as long
