// Plays the sounds and the music by their rows in the audio table. NOT THERE YET: it plays none.
#pragma once
#include "game/runtime/Singleton.h"

class VAudioManager : public Singleton<VAudioManager> {
public:
    void MusicSetting(bool /*on*/) {}
    void StopAudios() {}
};
