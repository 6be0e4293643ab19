// What the palace needs is loaded while its season lasts.
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"

using Palaces = VPalaceHelper;

static bool seasonNeedsBundles() {
    const VPalaceTimeData& season = Palaces::PalaceData().CurPalaceTime();
    return season.IsInit() && (season.IsRunning() || season.IsPreNotice());
}

void VPalaceLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    const bool isBackHome = e.condition == VPopCondition::m3_pass || e.condition == VPopCondition::m3_fail ||
                            e.condition == VPopCondition::switch_room;
    if (e.isEnter && isBackHome) CheckPreloadResource();
}

void VPalaceLogic::CheckPreloadResource() {
    if (!VUserData::Current() || !Palaces::PalaceData().CurPalaceTime().IsInit()) return;
    if (seasonNeedsBundles() && !_preloadSeason.Running() && Palaces::IsPreloadResourceDownloadedOrReady(false) &&
        !Palaces::IsPreloadResourceDownloadedOrReady(true))
        _preloadSeason = StartRoutine(Preload(Palaces::GetPreloadResourceBundleNames(), true));

    const bool hasPieces = !Palaces::PalaceData().CollectionData.CollectionIds().Empty();
    const bool isWanted = hasPieces || !Palaces::IsPalaceExpired(Palaces::CurPalaceId());
    if (isWanted && !_preloadCollection.Running() && Palaces::IsCollectionResourceDownloadedOrReady(false) &&
        !Palaces::IsCollectionResourceDownloadedOrReady(true))
        _preloadCollection = StartRoutine(Preload({Palaces::CollectionBundleName()}, false));
}

Routine VPalaceLogic::Preload(List<std::string> bundles, bool isForSeason) {
    co_await VResourceManagerEx::PreloadResources(bundles, {});
    if (isForSeason) Send<PalaceEvents::PalacePreloadBundleLoaded>();
}

// A newer version of what is in use takes its place.
void VPalaceLogic::On(GameEvents::ResourceBundleDownloadDone& e) {
    if (!VUserData::Current() || e.bundleName.empty()) return;
    List<std::string> inUse{Palaces::CollectionBundleName()};
    if (seasonNeedsBundles())
        for (const std::string& bundle : Palaces::GetPreloadResourceBundleNames()) inUse.push_back(bundle);
    if (!inUse.Contains(e.bundleName)) return;
    VResourceManagerEx::UnloadAsset(VAssetBundleName(e.bundleName), true);
    CheckPreloadResource();
}
