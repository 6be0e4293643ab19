// A festival comes in bundles: its own, and one for its house.
#include "game/festival/BundleShares.h"
#include "game/festival/VFestivalHelper.h"
#include "game/resources/VResourceManagerEx.h"

bool IsBundleDownloaded(const std::string& bundle) {
    if (bundle.empty()) return false;
    const VResourceStatus status = VResourceManagerEx::CheckAssetState(VAssetBundleName(bundle));
    return status == VResourceStatus::None || status == VResourceStatus::BundleUnuse ||
           status == VResourceStatus::BundleReady;
}

static bool isReady(const std::string& bundle) {
    const VResourceStatus status = VResourceManagerEx::CheckAssetState(VAssetBundleName(bundle));
    return status == VResourceStatus::None || status == VResourceStatus::BundleReady;
}

List<std::string> VFestivalHelper::BundlesOf(const std::string& id) {
    List<std::string> bundles{id};
    if (auto house = HouseQueries::GetFestivalHouse(id)) bundles.push_back("house_" + std::to_string(house->Id));
    return bundles;
}

bool VFestivalHelper::IsNotOtaResource(const std::string& id) {
    auto festival = HouseQueries::GetFestivalByFestivalId(id);
    return festival && festival->ResBundle == 1;
}

bool VFestivalHelper::IsResourceDownloaded() {
    const std::string id = GetRecentFestivalIdThatNeedResource();
    return !id.empty() && (IsNotOtaResource(id) || std::ranges::all_of(BundlesOf(id), IsBundleDownloaded));
}

bool VFestivalHelper::IsResourceLoaded(const std::string& id) {
    const std::string festival = id.empty() ? GetRecentFestivalIdThatNeedResource() : id;
    if (festival.empty()) return false;
    return IsNotOtaResource(festival) ||
           (isReady("character_common") && std::ranges::all_of(BundlesOf(festival), isReady));
}

bool VFestivalHelper::IsUIResourceDownloaded() {
    const std::string id = GetRecentFestivalIdThatNeedResource();
    return !id.empty() && (IsNotOtaResource(id) || IsBundleDownloaded(id));
}

bool VFestivalHelper::IsHouseResourceDownloaded() {
    const std::string id = GetRecentFestivalIdThatNeedResource();
    if (id.empty()) return false;
    const auto bundles = BundlesOf(id);
    return IsNotOtaResource(id) || bundles.Count() == 1 || IsBundleDownloaded(bundles.back());
}

bool VFestivalHelper::IsCharacterDownloaded() { return IsBundleDownloaded("character_common"); }
bool VFestivalHelper::IsRoomIconLoaded() { return VResourceManagerEx::IsLatestReady(VAssetBundleName("room_icon")); }

std::string VFestivalHelper::CurrentFestivalTemplatePath() {
    return "Festival/" + CurrentRunningFestival() + "/Templates/";
}
