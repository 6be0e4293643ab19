/*
 * Passes the tracking calls on to the Android native functions with their arguments unchanged,
 * after writing a line to the log. The three calls about the tracking permission differ: they
 * reach no native function and answer with fixed values, false or NotDetermined. No state is kept
 * here, and nothing in this class checks that Init ran before the other calls.
 */
#include "game/platform/VelTrackingWrapper.h"

#include "game/platform/native/Externs.h"

using VelTracking::VelTrackingWrapper;
using TrackingExterns = VelTracking::Android::Externs;

void VelTrackingWrapper::Init(bool isProduction) {
    Log::Info("VelTracking Init {0}", isProduction);
    TrackingExterns::init(isProduction);
}

void VelTrackingWrapper::SetUserId(const std::string& userId) {
    Log::Info("VelTracking SetUserId {0}", userId);
    TrackingExterns::setUserId(userId);
}

// Revenue and currency travel as arguments of their own, not inside param. A float holds about
// seven significant digits, so an amount like 4.99 is passed on as the nearest value it can hold.
void VelTrackingWrapper::TrackStandardPurchase(float revenue, const std::string& currency, const std::string& param) {
    Log::Info("VelTracking TrackStandardPurchase {0} {1} {2}", revenue, currency, param);
    TrackingExterns::trackStandardPurchase(revenue, currency, param);
}

void VelTrackingWrapper::TrackStandardLevelAchieved(int level, const std::string& param) {
    Log::Info("VelTracking TrackStandardLevelAchieved {0} {1}", level, param);
    TrackingExterns::trackStandardLevelAchieved(level, param);
}

void VelTrackingWrapper::TrackStandardTutorialBegin(const std::string& contentId, const std::string& param) {
    Log::Info("VelTracking TrackStandardTutorialBegin {0} {1}", contentId, param);
    TrackingExterns::trackStandardTutorialBegin(contentId, param);
}

void VelTrackingWrapper::TrackStandardTutorialComplete(const std::string& contentId, const std::string& param) {
    Log::Info("VelTracking TrackStandardTutorialComplete {0} {1}", contentId, param);
    TrackingExterns::trackStandardTutorialComplete(contentId, param);
}

void VelTrackingWrapper::TrackStandardUnlockAchievement(const std::string& achievementId, const std::string& param) {
    Log::Info("VelTracking TrackStandardUnlockAchievement {0} {1}", achievementId, param);
    TrackingExterns::trackStandardUnlockAchievement(achievementId, param);
}

void VelTrackingWrapper::TrackEvent(const std::string& name, const std::string& param) {
    Log::Info("VelTracking TrackEvent {0} {1}", name, param);
    TrackingExterns::trackEvent(name, param);
}

// The native function has its words in another order, trackOnlyOnceEvent. This class remembers no
// names, so a repeated call is handed on like the first one.
void VelTrackingWrapper::TrackEventOnlyOnce(const std::string& name, const std::string& param) {
    Log::Info("VelTracking TrackEventOnlyOnce {0} {1}", name, param);
    TrackingExterns::trackOnlyOnceEvent(name, param);
}

bool VelTrackingWrapper::HasIDFAAccess() {
    Log::Info("VelTracking HasIDFAAccess works only on iOS");
    return false;
}

// The answer is the same on each call, so code that waited for it to change would never go on.
ATTrackingManagerAuthorizationStatus VelTrackingWrapper::GetTrackingAuthorizationStatus() {
    Log::Info("VelTracking GetTrackingAuthorizationStatus works only on iOS");
    return ATTrackingManagerAuthorizationStatus::NotDetermined;
}

// The callback runs once and before this method returns, so whatever it relies on must be ready
// before the call.
void VelTrackingWrapper::RequestTrackingAuthorizationWithCompletionHandler(
    const Callback<ATTrackingManagerAuthorizationStatus>& onResult) {
    Log::Info("VelTracking RequestTrackingAuthorization: on Android the answer is NotDetermined");
    onResult(ATTrackingManagerAuthorizationStatus::NotDetermined);
}
