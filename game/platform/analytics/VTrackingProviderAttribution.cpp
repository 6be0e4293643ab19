/*
 * Turns a record into a token of the attribution service. The record's name is translated first,
 * then looked up in the registered map, and an event without a token is dropped. Only the token is
 * sent on, none of the record's keys.
 */
#include "game/platform/analytics/VTrackingProviderAttribution.h"

#include "engine/data/Json.h"
#include "game/platform/VelAdWrapper.h"
#include "game/platform/analytics/VAttribution.h"
#include "game/runtime/VTimerManager.h"

namespace VelSDK {
static bool tellAdvertsTheId() {
    const std::string id = VAttribution::GetDeviceId();
    if (!id.empty()) VelAd::VelAdWrapper::SetAdjustId(id);
    return !id.empty();
}

// The service must be started before it is asked for the device id. The id may still be empty
// then, so the adverts' side is served by another try five seconds later.
void VTrackingProviderAttribution::Init() {
    constexpr double secondsToSecondTry = 5;
    Log::Info("Init tracking provider Attribution");
    VAttribution::Start(m_appToken);
    if (tellAdvertsTheId()) return;
    VTimerManager::Instance()->ScheduleTimedCallback(secondsToSecondTry, [] {
        tellAdvertsTheId();
        return true;
    });
}

// An end_level record with level 49, as a number or as text, becomes "level50_achieved". Without a
// level it keeps its name. The sum is made in 64 bits, so the largest int does not overflow.
static std::string nameAtTheService(const VTrackingArgs& args) {
    if (args.Name == VTracking::EVENT_TYPE_BOOSTER_USE) return VTracking::EVENT_TYPE_USE_ITEM;
    if (args.Name != VTracking::EVENT_TYPE_FUNNEL_END_LEVEL || !args.ToDic().contains(VTracking::KEY_LEVEL))
        return args.Name;
    int level = 0;
    if (!TryParse(VTrackingArgs::TextForm(args.Get(VTracking::KEY_LEVEL)), level))
        throw Error("the level of end_level is no number");
    return Format("level{0}_achieved", int64_t{level} + 1);  // who has won level 49 is at level 50
}

void VTrackingProviderAttribution::LogEvent(const VTrackingArgs& args) {
    if (auto token = GetTokenByEventName(nameAtTheService(args))) VAttribution::TrackEvent(*token);
}

std::optional<std::string> VTrackingProviderAttribution::GetTokenByEventName(const std::string& eventName) const {
    if (auto token = m_registeredEventMap.Find(eventName)) return *token;
    return std::nullopt;
}
}  // namespace VelSDK
