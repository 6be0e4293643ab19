// What a player hears, for tests.
#pragma once
#include "game/ui/audio/VAudioManager.h"

// The names of the sources of the audio manager that play, in the order of the alphabet.
inline std::string Heard() {
    List<std::string> names;
    for (auto& source : VAudioManager::Instance()->object->GetBelow<AudioSource>())
        if (source->IsPlaying()) names.push_back(source->object->name);
    std::ranges::sort(names);
    return Join(names, " ");
}

inline int SourcesNamed(std::string_view name) {
    auto sources = VAudioManager::Instance()->object->Children();
    return static_cast<int>(std::ranges::count_if(sources, [&](auto& source) { return source->name == name; }));
}
