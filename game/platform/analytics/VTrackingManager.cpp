/*
 * Passes records on to the list of providers in VTracking and adds two things of its own: the
 * token table of the attribution provider and the events that are logged once. Providers must be
 * registered before the records they are to see, since nothing is stored here for later ones.
 */
#include "game/platform/analytics/VTrackingManager.h"

#include "engine/io/Store.h"
#include "game/platform/analytics/VBiDef.h"
#include "game/platform/analytics/VTrackingProviderAttribution.h"
#include "game/runtime/VGameConfig.h"

using VelSDK::VTracking;

// The keys are the names that the provider looks up after its own renaming, not always those that
// the game logs. The level names must match the pattern made there: an end_level record with level
// 4 arrives as "level5_achieved". A level that has no entry here is not reported.
void VTrackingManager::RegisterAttributionProvider() {
    using Provider = VelSDK::VTrackingProviderAttribution;
    const Dict<std::string, std::string> tokens{
        {Provider::PURCHASE_EVENT, VGameConfig::AttributionPurchase},
        {"level5_achieved", VGameConfig::AttributionLevel5},
        {"level10_achieved", VGameConfig::AttributionLevel10},
        {"level20_achieved", VGameConfig::AttributionLevel20},
        {"level30_achieved", VGameConfig::AttributionLevel30},
        {"level50_achieved", VGameConfig::AttributionLevel50},
        {"level100_achieved", VGameConfig::AttributionLevel100},
        {"level200_achieved", VGameConfig::AttributionLevel200},
        {"level300_achieved", VGameConfig::AttributionLevel300},
        {"level500_achieved", VGameConfig::AttributionLevel500},
        {"level1000_achieved", VGameConfig::AttributionLevel1000},
        {VTracking::EVENT_TYPE_USE_ITEM, VGameConfig::AttributionUseItem},
        {VBiDef::EVENT_TYPE_DOWNLOAD_ASSET_SUCCESS, VGameConfig::AttributionDownloadAssetsSuccess},
        {VBiDef::EVENT_TYPE_DOWNLOAD_ASSET_FAIL, VGameConfig::AttributionDownloadAssetsFail},
        {VTracking::EVENT_TYPE_GENERAL_EVENT, VGameConfig::AttributionGeneralEvent}};
    RegisterProvider<Provider>(VGameConfig::AttributionToken, tokens);
}

void VTrackingManager::AddProvider(std::shared_ptr<VelSDK::VTrackingProvider> provider) {
    VTracking::Instance().AddProvider(std::move(provider));
}

void VTrackingManager::LogEvent(const VTrackingArgs& args) { VTracking::Instance().LogEvent(args); }

// Providers are picked by their Name(). A name that no registered provider has is passed over
// silently.
void VTrackingManager::LogEventToProviders(const VTrackingArgs& args, const List<std::string>& providers) {
    VTracking::Instance().LogEventToProviders(args, providers);
}

// Only the name decides what is fresh: a second record with the same name is refused even if its
// keys differ.
bool VTrackingManager::LogFreshEvent(const VTrackingArgs& args) {
    const std::string key = "tracking.fresh." + args.Name;
    if (Preferences.GetInt(key) == 1) return false;
    // The mark is saved before the event is logged, so a game that ends in between loses the event
    // and does not log it twice.
    Preferences.SetInt(key, 1);
    Preferences.Save();
    LogEvent(args);
    return true;
}

void VTrackingManager::LogPurchase(float amount, const std::string& currency, const Json& parameters) {
    VTracking::Instance().LogPurchase(amount, currency, parameters);
}
