/*
 * Loads and unloads bundles through the resource loader and preloads several of them with one
 * progress. The two preloading routines differ in how they find the names, by bundle or by asset;
 * both then hand a set to preload, which calls LoadBundle for each name and waits until the last
 * has answered. Names that are not installed are passed over without an error.
 */
#include <set>

#include "engine/view/Pictures.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/loading/VResourceLoader.h"

void VResourceManagerEx::LoadBundle(const VAssetBundleName& name, VLoadAssetCallbacks callbacks) {
    const double since = Clock::realTime;
    auto succeed = loose([name, since, callback = callbacks.m_LoadAssetSuccessCallback] {
        Log::Info("LoadBundle success assetName:{0} duration:{1}", name.Name, Clock::realTime - since);
        callback();
    });
    auto fail = loose([name, callback = callbacks.m_LoadAssetFailureCallback](VLoadResourceStatus status,
                                                                              const std::string& message) {
        // Just the log is spared; the caller's callback hears of NotReady, too.
        if (status != VLoadResourceStatus::NotReady)  // NotReady: nobody has fetched it yet
            Log::Warning("LoadBundle fail assetName:{0} status:{1} errorMessage:{2}", name.Name, NameOf(status),
                         message);
        callback(status, message);
    });
    ResourceLoader().LoadBundle(name, {succeed, fail});
}

void VResourceManagerEx::UnloadAsset(const VAssetBundleName& name, bool unloadAllLoadedObjects) {
    ResourceLoader().UnloadAsset(name, unloadAllLoadedObjects);
}

void VResourceManagerEx::UnloadAsset(const std::string& assetName, bool unloadAllLoadedObjects) {
    // The name may be that of an asset or of a bundle, and the asset is tried first. If neither is
    // known, nothing happens.
    VAssetBundle bundle = GetResourceInfoForAssetName(assetName);
    if (!bundle) bundle = GetABInfoForBundleName(VAssetBundleName(assetName));
    if (bundle) UnloadAsset(bundle->AssetBundleName, unloadAllLoadedObjects);
}

// Objects go with the last who holds them; what is left are pictures that were painted.
void VResourceManagerEx::UnloadUnusedAssets() { Pictures::ForgetUnseen(); }

// ---- several at once ----
List<VAssetBundleName> VResourceManagerEx::GetAssetBundleNames(const List<std::string>& assetNames) {
    List<VAssetBundleName> names;
    // Two assets of one bundle give its name twice; preload takes a set and so loads it once.
    for (const std::string& assetName : assetNames) {
        if (auto asset = ResourceRecord().GetAssetInfo(assetName))
            names.push_back(*asset->AssetBundleName);
        else if (const VAssetBundleName name(assetName); ResourceRecord().GetABInfo(name))
            names.push_back(name);
    }
    return names;
}

static Routine preload(std::set<VAssetBundleName> names, Callback<float> progress) {
    // Shared, because finish is copied for success and failure of each load, and the copies must
    // count together.
    const auto finished = std::make_shared<size_t>(0);
    const size_t count = names.size();
    // It takes whatever arguments come, so it serves both callbacks. A failed load counts as
    // finished, or the wait below would never end. The third of four answers tells 0.75.
    auto finish = loose([=](auto&&...) {
        ++*finished;
        progress(static_cast<float>(*finished) / static_cast<float>(count));
    });
    for (const VAssetBundleName& name : names) VResourceManagerEx::LoadBundle(name, {finish, finish});
    // If the loads have answered at once, there is nothing to wait for. With no names this ends
    // without telling any progress.
    if (*finished < count) co_await Until([=] { return *finished == count; });
}

Routine VResourceManagerEx::PreloadResources(List<std::string> bundleNames, Callback<float> progress) {
    std::set<std::string> wanted(bundleNames.begin(), bundleNames.end());
    std::set<VAssetBundleName> installed;
    // Erasing the name makes further variants of it find nothing here.
    for (auto& [name, info] : ResourceRecord().AssetBundleInfos())
        if (wanted.erase(name.Name) > 0) installed.insert(name);  // one variant is enough
    co_await preload(std::move(installed), std::move(progress));
}

Routine VResourceManagerEx::PreloadResourcesForAssetNames(List<std::string> assetNames, Callback<float> progress) {
    const List<VAssetBundleName> names = GetAssetBundleNames(assetNames);
    co_await preload({names.begin(), names.end()}, std::move(progress));
}
