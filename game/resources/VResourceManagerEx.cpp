#include "game/resources/VResourceManagerEx.h"

#include "engine/io/Files.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/loading/VResourceLoader.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/VGameConfig.h"

// Made at the first question, and kept as long as the game runs.
namespace {
struct Manager {
    VResourceRecord installed, update;
    VResourceLoader loader;
    std::string updatePrefixUri;
};
Manager& manager() {
    static auto* one = new Manager;
    return *one;
}
}  // namespace

VResourceRecord& VResourceManagerEx::ResourceRecord() { return manager().installed; }
VResourceRecord& VResourceManagerEx::UpdateResourceRecord() { return manager().update; }
VResourceLoader& VResourceManagerEx::ResourceLoader() { return manager().loader; }
Ptr<VResourceUpdater> VResourceManagerEx::ResourceUpdater() { return nullptr; }

std::string VResourceManagerEx::ReadOnlyPath() { return Resources::Folder() + "/" + VGameConfig::OtaName; }
std::string VResourceManagerEx::ReadWritePath() { return Files::DataFolder(); }
bool VResourceManagerEx::IsShipped(const std::string& fileName) {
    return GameUtils::IsFileExistInStreamingAssetsPath(ReadOnlyPath() + "/" + fileName);
}

const std::string& VResourceManagerEx::UpdatePrefixUri() { return manager().updatePrefixUri; }
void VResourceManagerEx::UpdatePrefixUri(const std::string& uri) { manager().updatePrefixUri = uri; }

void VResourceManagerEx::SwitchDownloadServer() {
    Log::Info("Too many download retry, switching download server...");
    VOTAConfig::SwitchOTAServerRoot();
    UpdatePrefixUri(VOTAConfig::OTAServer());
}

// ---- the installed record ----
void VResourceManagerEx::ProcessABRemoveInfo(const VAssetBundleName& name) {
    ResourceRecord().RemoveBundle(name);
    ResourceRecord().RemoveAssetForResourceName(name);
}

void VResourceManagerEx::ProcessABInfo(const VAssetBundleName& name, int64_t length, const Hash128& hash,
                                       VLoadType loadType, bool storageInReadOnly, int bundleVer) {
    ProcessABRemoveInfo(name);
    VResourceRecord &record = ResourceRecord(), &update = UpdateResourceRecord();
    record.SetBundle(Shared<VAssetBundleInfo>::Make(name, loadType, length, hash, storageInReadOnly, bundleVer));
    for (const std::string& key : update.AssetsOf(name)) {
        record.SetAsset(key, name);
        if (auto needed = update.GetAssetDependencyInfo(key)) record.SetDependencies(key, *needed);
    }
}
