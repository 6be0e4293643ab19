#include "game/festival/FestivalResources.h"

#include "game/festival/FestivalNow.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/tables/queries/HouseQueries.h"

bool FestivalResources::IsBundleDownloaded(const std::string& bundle) {
    return !bundle.empty() && IsThere(VResourceManagerEx::CheckAssetState(VAssetBundleName(bundle)), false);
}

static bool isReady(const std::string& bundle) {
    return IsThere(VResourceManagerEx::CheckAssetState(VAssetBundleName(bundle)), true);
}

List<std::string> FestivalResources::BundlesOf(const std::string& id) {
    List<std::string> bundles{id};
    if (auto house = HouseQueries::GetFestivalHouse(id)) bundles.push_back("house_" + std::to_string(house->Id));
    return bundles;
}

bool FestivalResources::IsNotOtaResource(const std::string& id) {
    auto festival = HouseQueries::GetFestivalByFestivalId(id);
    return festival && festival->ResBundle == 1;
}

bool FestivalResources::IsResourceDownloaded() {
    const std::string id = FestivalNow::GetRecentFestivalIdThatNeedResource();
    return !id.empty() && (IsNotOtaResource(id) || std::ranges::all_of(BundlesOf(id), IsBundleDownloaded));
}

bool FestivalResources::IsResourceLoaded(const std::string& id) {
    const std::string festival = id.empty() ? FestivalNow::GetRecentFestivalIdThatNeedResource() : id;
    if (festival.empty()) return false;
    return IsNotOtaResource(festival) ||
           (isReady("character_common") && std::ranges::all_of(BundlesOf(festival), isReady));
}

bool FestivalResources::IsUIResourceDownloaded() {
    const std::string id = FestivalNow::GetRecentFestivalIdThatNeedResource();
    return !id.empty() && (IsNotOtaResource(id) || IsBundleDownloaded(id));
}

bool FestivalResources::LoadUnlessThere(const std::string& id) {
    if (IsResourceLoaded(id)) return true;
    Send(GameEvents::LoadFesivalResAndDo::Create());
    return false;
}

bool FestivalResources::IsHouseResourceDownloaded() {
    const std::string id = FestivalNow::GetRecentFestivalIdThatNeedResource();
    if (id.empty()) return false;
    const auto bundles = BundlesOf(id);
    return IsNotOtaResource(id) || bundles.Count() == 1 || IsBundleDownloaded(bundles.back());
}

bool FestivalResources::IsCharacterDownloaded() { return IsBundleDownloaded("character_common"); }
bool FestivalResources::IsRoomIconLoaded() { return VResourceManagerEx::IsLatestReady(VAssetBundleName("room_icon")); }

std::string FestivalResources::CurrentFestivalTemplatePath() {
    return "Festival/" + FestivalNow::CurrentRunningFestival() + "/Templates/";
}
