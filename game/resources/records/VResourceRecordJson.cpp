// The record as a text that people can read.
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/resources/records/VResourceRecord.h"
#include "game/runtime/VPath.h"

bool VResourceRecord::SaveJson(const std::string& fileName) const {
    if (IsEmpty()) return true;
    Json bundles = Json::array();
    for (auto& [name, info] : maps_->bundles) {
        Json bundle{{"Name", name.Name}};
        if (name.IsVariant()) bundle["Variant"] = name.Variant;
        bundle["Length"] = info->Length;
        bundle["Hash"] = info->ResourceHash128.Text();
        bundle["BundleVer"] = std::to_string(info->BundleVersion);
        Json& assets = bundle["Assets"] = Json::array();
        for (const std::string& key : AssetsOf(name)) {
            Json& asset = assets.emplace_back(Json{{"Name", key}});
            auto needed = GetAssetDependencyInfo(key);
            if (needed && !needed->empty()) asset["DependencyAssets"] = static_cast<std::vector<std::string>>(*needed);
        }
        bundles.push_back(std::move(bundle));
    }
    if (Files::Write(ReadWritePath + "/" + fileName, PrintJson({{"Version", Version}, {"AssetBundles", bundles}})))
        return true;
    Log::Warning("resource record save fail!!. e:{0}", fileName);
    return false;
}

bool VResourceRecord::LoadJson(const std::string& text, bool withoutExt) {
    if (text.empty()) return false;
    try {
        const Json all = Json::parse(text);
        Version = all.at("Version").get<uint32_t>();
        const Json& bundles = all.at("AssetBundles");
        if (!bundles.is_array()) return true;  // whatever else stands there means that there are none
        for (const Json& bundle : bundles) {
            const VAssetBundleName name = ListedName(TextOf(bundle, "Name"), TextOf(bundle, "Variant"));
            AddListedBundle(name, IntOf(bundle, "Length"), Hash128::Parse(TextOf(bundle, "Hash")),
                            static_cast<int>(IntOf(bundle, "BundleVer")));
            for (const Json& asset : ChildOf(bundle, "Assets")) {
                std::string key = TextOf(asset, "Name");
                if (withoutExt) key = VPath::WithoutEnding(key);
                if (!maps_->assets.contains(key)) SetAsset(key, name);
                if (!asset.contains("DependencyAssets")) continue;
                if (GetAssetDependencyInfo(key)) throw Error("the asset " + key + " is there twice");
                SetDependencies(key, asset.at("DependencyAssets").get<List<std::string>>());
            }
        }
        return true;
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return false;
    }
}
