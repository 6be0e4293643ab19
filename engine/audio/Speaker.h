// The device's sound card. Without a player nothing is heard, and everything else happens all the same.
#pragma once
#include "engine/audio/Mixer.h"

class Speaker {
public:
    static void Open();  // for players, once
    static void Close();
    static void Record(const std::string& file);  // in place of a card, for tests: as it is in a .wav, without its head
    static bool IsOpen();
    static Mixer& Output();
};
