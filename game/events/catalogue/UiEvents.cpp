/*
 * Turns a ButtonSound into the audio name that the other Create takes; the name is empty when the
 * table lacks that sound.
 */
#include "game/events/catalogue/UiEvents.h"

#include "game/tables/defs/VTableAudio.h"

Event<GameEvents::PlaySound> GameEvents::PlaySound::Create(ButtonSound soundType, float volum, Callback<> callback,
                                                           bool loop) {
    auto sound = VTableManager::GetAudioByID(static_cast<int>(soundType));
    return Create(sound ? sound->Resource : "", volum, std::move(callback), loop);
}
