#include "game/resources/records/VResourceRecord.h"

#include <future>

#include "engine/io/Files.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/records/RecordBytes.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VPath.h"

static constexpr const char* ASSET_ROOT = "assets/resources/";

// To free a long record takes longer than a frame has: that goes on beside the game.
std::shared_ptr<VResourceRecord::Maps> VResourceRecord::makeMaps() {
    return {new Maps, [](Maps* maps) {
        constexpr size_t fewAssets = 1000;
        static std::future<void> freeing;
        if (Files::HasThread() && maps->assets.size() > fewAssets)
            freeing = std::async(std::launch::async, [maps] { delete maps; });
        else
            delete maps;
    }};
}

// ---- what it holds ----
Shared<VAssetBundleInfo> VResourceRecord::GetABInfo(const VAssetBundleName& name) const {
    auto i = maps_->bundles.find(name);
    return i == maps_->bundles.end() ? nullptr : i->second;
}

Ptr<const VAssetInfo> VResourceRecord::GetAssetInfo(const std::string& assetName) const {
    std::string key = Lower(assetName);
    if (!key.starts_with(ASSET_ROOT)) key = ASSET_ROOT + key;
    auto i = maps_->assets.find(VPath::WithoutEnding(key));
    return i == maps_->assets.end() ? nullptr : &i->second;
}

Ptr<const List<std::string>> VResourceRecord::GetAssetDependencyInfo(const std::string& assetKey) const {
    if (assetKey.empty()) throw Error("Asset name is invalid.");
    auto i = maps_->dependencies.find(assetKey);
    return i == maps_->dependencies.end() ? nullptr : &i->second;
}

List<std::string> VResourceRecord::AssetsOf(const VAssetBundleName& name) const {
    auto i = maps_->assetsOf.find(name);
    return i == maps_->assetsOf.end() ? List<std::string>() : List<std::string>(i->second.begin(), i->second.end());
}

// ---- changes ----
void VResourceRecord::CopyFrom(const VResourceRecord& other) {
    maps_ = other.maps_;
    Version = other.Version;
    NativeVersion = other.NativeVersion;
}

void VResourceRecord::Clear() { *maps_ = {}; }

void VResourceRecord::SetBundle(const Shared<VAssetBundleInfo>& info) {
    maps_->bundles.insert_or_assign(info->AssetBundleName, info);
}

void VResourceRecord::SetAsset(const std::string& assetKey, const VAssetBundleName& name) {
    auto bundle = maps_->assetsOf.try_emplace(name).first;
    auto asset = maps_->assets.try_emplace(maps_->assets.end(), assetKey);  // mostly they come in order
    VAssetInfo& info = asset->second;
    if (info.AssetBundleName) std::erase(maps_->assetsOf[*info.AssetBundleName], asset->first);
    info.AssetBundleName = &bundle->first;
    bundle->second.push_back(asset->first);
}

void VResourceRecord::SetDependencies(const std::string& assetKey, List<std::string> names) {
    maps_->dependencies[assetKey] = std::move(names);
}

void VResourceRecord::RemoveAssetForResourceName(const VAssetBundleName& name) {
    for (const std::string& key : AssetsOf(name)) {
        maps_->assets.erase(key);
        maps_->dependencies.erase(key);
    }
    maps_->assetsOf.erase(name);
}

void VResourceRecord::RefreshStreamingBundles() {
    for (auto& [name, info] : maps_->bundles)
        if (info->BundleVersion <= VOTAConfig::OTAVersion && VResourceManagerEx::IsShipped(name.Name))
            info->LoadType = VLoadType::LoadFromFile;
}

// ---- reading ----
int VResourceRecord::ResourceRecordVersion(const std::string& header) {
    if (header == VGameConfig::RESOURCE_LIST_HEADER) return 0;
    return header == VGameConfig::RESOURCE_LIST_HEADER_INCLUDE_VERSION ? 1 : -1;
}

// The name of a bundle becomes a path.
VAssetBundleName VResourceRecord::ListedName(std::string name, std::string variant) {
    VAssetBundleName bundle(std::move(name), std::move(variant));
    if (!Files::StaysInside(bundle.FullName())) throw Error("unfit bundle name: " + bundle.FullName());
    return bundle;
}

// A list does not say where a bundle is opened from: the VResourceChecker finds out.
void VResourceRecord::AddListedBundle(const VAssetBundleName& name, int64_t length, const Hash128& hash, int version) {
    if (length < 0) throw Error("unfit length of the bundle " + name.FullName());
    if (GetABInfo(name)) throw Error("the bundle " + name.FullName() + " is there twice");
    SetBundle(Shared<VAssetBundleInfo>::Make(name, VLoadType::LoadFromCache, length, hash, true, version));
}

// Reads one entry after the other, so that it can be done in pieces. What it reads may come from a damaged download.
class VResourceRecord::Reader {
public:
    Reader(VResourceRecord& record, std::string bytes) : record_(record), bytes_(std::move(bytes)) {}

    bool Begin() {  // false when this is no record
        if (bytes_.IsEmpty()) throw Error("record path  data is null");
        format_ = ResourceRecordVersion(bytes_.Text(4));
        if (format_ < 0) return false;
        if (format_ == 1) record_.NativeVersion = bytes_.Number<int32_t>();
        record_.Version = bytes_.Number<uint32_t>();
        bundles_ = bytes_.Count();
        return true;
    }

    bool Next() {  // false when all is read
        if (bundlesRead_ < bundles_) {
            readBundle();
            ++bundlesRead_;
            return true;
        }
        if (assets_ < 0) assets_ = bytes_.Count();
        if (assetsRead_ == assets_) return false;
        readAsset();
        ++assetsRead_;
        return true;
    }

    bool IsTimeToWait(bool smooth) const {
        return assetsRead_ > 0 ? assetsRead_ % (smooth ? 50 : 1000) == 0 : bundlesRead_ % (smooth ? 10 : 100) == 0;
    }
    float Progress() const { return (part(bundlesRead_, bundles_) + part(assetsRead_, assets_)) / 2; }

private:
    static float part(int read, int all) { return all > 0 ? static_cast<float>(read) / static_cast<float>(all) : 0; }

    VAssetBundleName readName() {
        std::string name = bytes_.Text(bytes_.Count()), variant = bytes_.Text(bytes_.Number<uint8_t>());
        return ListedName(std::move(name), std::move(variant));
    }
    void readBundle() {
        const VAssetBundleName name = readName();
        const auto length = bytes_.Number<int64_t>();
        const auto hash = Hash128::Parse(bytes_.Text(bytes_.Count()));
        const int version = format_ == 1 ? bytes_.Number<int32_t>() : 0;
        record_.AddListedBundle(name, length, hash, version);
    }
    void readAsset() {
        const VAssetBundleName bundle = readName();
        const std::string key = VPath::WithoutEnding(bytes_.Text(bytes_.Count()));
        if (!record_.maps_->assets.contains(key)) record_.SetAsset(key, bundle);
    }

    VResourceRecord& record_;
    RecordBytes bytes_;
    int format_ = -1, bundles_ = 0, bundlesRead_ = 0, assetsRead_ = 0;
    int assets_ = -1;  // their number stands behind the bundles
};

bool VResourceRecord::Init(const std::string& bytes) {
    try {
        Reader reader(*this, bytes);
        if (!reader.Begin()) return false;
        while (reader.Next()) {}
        return true;
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return false;
    }
}

Routine VResourceRecord::InitCo(Shared<VResourceRecord> record, std::string bytes, RoutineRetWrapper<bool> isRead,
                                bool smooth, Callback<float> progress) {
    isRead.ret = false;
    try {
        Reader reader(*record, std::move(bytes));
        if (!reader.Begin()) co_return;
        while (reader.Next()) {
            if (!reader.IsTimeToWait(smooth)) continue;
            progress(reader.Progress());
            co_await NextFrame();
        }
        isRead.ret = true;
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
}

// ---- writing ----
std::string VResourceRecord::Bytes() const {
    constexpr size_t usualEntry = 90;
    RecordBytes bytes;
    bytes.Reserve((maps_->bundles.size() + maps_->assets.size()) * usualEntry);
    auto addText = [&](const std::string& text) {
        bytes.Add(static_cast<int32_t>(text.size()));
        bytes.AddText(text);
    };
    auto addName = [&](const VAssetBundleName& name) {
        if (name.Variant.size() > 255) throw Error("the variant of the bundle " + name.FullName() + " is too long");
        addText(name.Name);
        bytes.Add(static_cast<uint8_t>(name.Variant.size()));
        bytes.AddText(name.Variant);
    };
    bytes.AddText(VGameConfig::RESOURCE_LIST_HEADER_INCLUDE_VERSION);
    bytes.Add<int32_t>(VGameConfig::NativeVersion);
    bytes.Add(Version);
    bytes.Add(static_cast<int32_t>(maps_->bundles.size()));
    for (auto& [name, info] : maps_->bundles) {
        addName(name);
        bytes.Add(info->Length);
        addText(info->ResourceHash128.Text());
        bytes.Add<int32_t>(info->BundleVersion);
    }
    bytes.Add(static_cast<int32_t>(maps_->assets.size()));
    for (auto& [key, info] : maps_->assets) {
        addName(*info.AssetBundleName);
        addText(key);
    }
    return bytes.Take();
}

bool VResourceRecord::Save(const std::string& fileName) const {
    Log::Info("DelayDiff: ResourceRecord.Save {0}", fileName);
    if (Files::WriteBehind(ReadWritePath + "/" + fileName, Bytes())) return true;  // no frame waits for the disk
    Log::Warning("resource record save fail!!. e:{0}", fileName);
    return false;
}
