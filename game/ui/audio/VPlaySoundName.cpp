/*
 * Turns the name from a clip's event into a GameEvents::PlaySound, without touching the audio
 * manager.
 */
#include "game/ui/audio/VPlaySoundName.h"

TYPE_NAME(VPlaySoundName, "VPlaySoundName");

void VPlaySoundName::PlayAudioName(const std::string& audioName) { Send(GameEvents::PlaySound::Create(audioName)); }
