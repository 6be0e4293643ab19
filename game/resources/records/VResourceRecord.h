// The catalogue of bundles: which there are, and which of them holds an asset. The list that ships with the app, the
// server's and the one of what is installed are all such records, in one file format.
//
// Assets have keys: "assets/resources/rooms/room4/sofa", in lower case and without an ending.
#pragma once
#include <map>

#include "engine/scene/Routine.h"
#include "game/resources/records/VAssetBundleInfo.h"
#include "game/runtime/RoutineExtensions.h"

struct VAssetInfo {
    Ptr<const VAssetBundleName> AssetBundleName;  // as long as it stays in that bundle
};

class VResourceRecord {
public:
    using Assets = std::map<std::string, VAssetInfo>;
    using Dependencies = std::map<std::string, List<std::string>>;
    using Bundles = std::map<VAssetBundleName, Shared<VAssetBundleInfo>>;

    // ---- files ----
    // Adds what the bytes hold. False when they are no record, or damaged: what came before the damage stays.
    bool Init(const std::string& bytes);
    // Does what Init does over many frames, in smaller steps when the game is being played meanwhile.
    static Routine InitCo(Shared<VResourceRecord> record, std::string bytes, RoutineRetWrapper<bool> isRead,
                          bool smooth, Callback<float> progress);
    std::string Bytes() const;                     // without dependencies; equal content gives equal bytes
    bool Save(const std::string& fileName) const;  // into ReadWritePath
    static int ResourceRecordVersion(const std::string& header);  // of the format; -1 for what is no record

    // ---- as a text that people can read; nobody calls these yet ----
    bool LoadJson(const std::string& text, bool withoutExt);  // withoutExt: the endings of its assets are cut
    bool SaveJson(const std::string& fileName) const;         // no file for an empty record

    // ---- what it holds ----
    uint32_t Version = 0;
    int NativeVersion = 0;  // of the app that wrote the file
    std::string ReadWritePath;

    const Assets& AssetInfos() const { return maps_->assets; }
    const Dependencies& AssetDependencyInfos() const { return maps_->dependencies; }
    const Bundles& AssetBundleInfos() const { return maps_->bundles; }
    bool IsEmpty() const { return maps_->assets.empty() && maps_->dependencies.empty() && maps_->bundles.empty(); }

    Shared<VAssetBundleInfo> GetABInfo(const VAssetBundleName& name) const;
    Ptr<const VAssetInfo> GetAssetInfo(const std::string& assetName) const;  // by its path, in any case
    Ptr<const List<std::string>> GetAssetDependencyInfo(const std::string& assetKey) const;
    List<std::string> AssetsOf(const VAssetBundleName& name) const;  // keys

    // ---- changes ----
    // Both hold the same from now on: a change in one is seen in the other.
    void CopyFrom(const VResourceRecord& other);
    void Clear();
    void SetBundle(const Shared<VAssetBundleInfo>& info);
    void RemoveBundle(const VAssetBundleName& name) { maps_->bundles.erase(name); }
    void SetAsset(const std::string& assetKey, const VAssetBundleName& name);
    void SetDependencies(const std::string& assetKey, List<std::string> names);
    void RemoveAssetForResourceName(const VAssetBundleName& name);  // all assets of that bundle
    void RefreshStreamingBundles();                                 // those of the app's own version are opened from it

private:
    struct Maps {  // there are tens of thousands of assets: each key is kept once
        Assets assets;
        Dependencies dependencies;
        Bundles bundles;
        std::map<VAssetBundleName, std::vector<std::string_view>> assetsOf;
    };
    class Reader;
    static VAssetBundleName ListedName(std::string name, std::string variant);
    void AddListedBundle(const VAssetBundleName& name, int64_t length, const Hash128& hash, int version);
    static std::shared_ptr<Maps> makeMaps();
    Shared<Maps> maps_ = makeMaps();
};
