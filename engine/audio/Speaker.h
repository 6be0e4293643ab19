// The device's sound card. Without a player nothing is heard, and everything else happens all the same.
#pragma once
#include "engine/audio/Mixer.h"

class Speaker {
public:
    static void Open();  // for players, once
    static void Close();
    static bool IsOpen();
    static Mixer& Output();
};
