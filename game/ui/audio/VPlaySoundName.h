// Lets a clip play a sound: "events": {"0.1": "PlayAudioName ui_tips"}. No screen has one yet.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPlaySoundName : public VComponentBase {
public:
    CALLED(PlayAudioName, audioName);
};
