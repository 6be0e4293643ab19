// Loads by path what the game shows and plays. NOT THERE YET: downloaded bundles; all of it ships with the game.
//
//   auto card = VResourceManager::CreateSync<VRankCard>("Buttons/Rank_Card", list);
//   VResourceManager::CreateAsync<AudioClip>("Music/music_home", own([this](auto clip) { ... }));
#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/scene/Template.h"
#include "game/runtime/RoutineExtensions.h"

class VResourceManager {
    template <class T> static constexpr bool isObject = std::is_convertible_v<T*, Object*>;

public:
    // Templates become new objects, the rest is shared; none when there is no such file.
    template <class T> using Asset = std::conditional_t<isObject<T>, Ref<T>, Shared<T>>;

    template <class T>
    static Asset<T> CreateSync(const std::string& pathName, [[maybe_unused]] const Ref<SceneObject>& parent = nullptr) {
        if constexpr (std::is_same_v<T, AudioClip>)
            return AudioClip::Load(pathName);
        else if (!HasTemplate(pathName))
            return nullptr;
        else if constexpr (std::is_same_v<T, SceneObject>)
            return engine::instantiate(pathName, parent, [](SceneObject&) -> Component* { return nullptr; });
        else
            return Instantiate<T>(pathName, parent);
    }
    template <class T> static void CreateAsync(const std::string& pathName, Callback<Asset<T>> callback) {
        if (pathName.empty()) return callback(nullptr);
        Log::Info("Create resource async: {0}", pathName);
        RoutineExtensions::ExecuteNextFrame(loose([=] { callback(CreateSync<T>(pathName)); }));
    }
};
