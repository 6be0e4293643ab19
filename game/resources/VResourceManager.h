// Loads by path what the game shows and plays, from its bundle or from the app's own files. What is asked for says what
// comes:
//
//   auto card = VResourceManager::CreateSync<VRankCard>("Buttons/Rank_Card", list);     a new object of that template
//   icon->sprite = VResourceManager::CreateSync<Sprite>(row->Icon);                     the rest is shared
//   VResourceManager::CreateAsync<AudioClip>("Music/music_home", own([this](auto clip) { ... }));
//
// Something that is missing, or of another kind, comes as none and raises no error.
#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/scene/Template.h"
#include "engine/view/Material.h"
#include "game/resources/records/VAssetBundleInfo.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/tables/defs/VTableRoom.h"

struct Sprite {};     // comes as the name that images show it by; empty when there is none
struct TextAsset {};  // comes as an optional text

class VResourceManager {
    template <class T> static constexpr bool isTemplate = std::is_convertible_v<T*, Object*>;

public:
    // None also while its bundle is not loaded.
    template <class T>
    static auto CreateSync(const std::string& pathName, [[maybe_unused]] const Ref<SceneObject>& parent = nullptr) {
        const bool isThere = isAtHand(pathName);
        if constexpr (!isTemplate<T>) {
            using Loaded = decltype(load(std::type_identity<T>(), pathName));
            return isThere ? load(std::type_identity<T>(), pathName) : Loaded();
        } else if constexpr (std::is_same_v<T, SceneObject>) {
            return isThere && isTemplateFile(pathName) ? instantiate(pathName, parent) : nullptr;
        } else {
            return isThere && isTemplateFile(pathName) ? Instantiate<T>(pathName, parent) : nullptr;
        }
    }
    template <class T> using Asset = decltype(CreateSync<T>(""));

    // Loads its bundle first. It calls back later; at once when there is no path, or its bundle is not installed.
    template <class T> static void CreateAsync(const std::string& pathName, Callback<Asset<T>> callback) {
        if (pathName.empty()) return callback({});
        Log::Info("Create resource async: {0}", pathName);
        auto asset = std::make_shared<Asset<T>>();
        auto fetch = [asset, pathName] {
            *asset = CreateSync<T>(pathName);
            return *asset != Asset<T>();
        };
        loadAsset(pathName, fetch, loose([asset, callback] { callback(*asset); }));
    }

    // ---- bundles; isLatest: in the newest version that the server has ----
    // False only while it waits for its download or comes; so true for one that is not to be fetched at all.
    static bool IsAssetDownloaded(const VAssetBundle& info, bool isLatest);
    static bool IsAssetNotReady(const VAssetBundle& info, bool isLatest);
    static std::string GetRoomHouseABName(Row<VTableRoom::Entry> entry);  // empty when no house holds it
    static List<VAssetBundle> GetRoomRelatedAssetNamesWithoutFurniture(int roomId);

private:
    static bool isAtHand(const std::string& pathName);
    static void loadAsset(const std::string& pathName, Function<bool()> fetch, Callback<> done);

    static bool isTemplateFile(const std::string& pathName);
    static Ref<SceneObject> instantiate(const std::string& pathName, const Ref<SceneObject>& parent);
    static std::string load(std::type_identity<Sprite>, const std::string& pathName);
    static std::optional<std::string> load(std::type_identity<TextAsset>, const std::string& pathName);
    static Shared<Texture> load(std::type_identity<Texture>, const std::string& pathName);
    static Shared<Material> load(std::type_identity<Material>, const std::string& pathName);
    static Shared<AudioClip> load(std::type_identity<AudioClip>, const std::string& pathName);
};
