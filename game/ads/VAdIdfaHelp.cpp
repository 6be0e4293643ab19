#include "game/ads/VAdIdfaHelp.h"

#include "game/platform/VelTrackingWrapper.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/VGameRuntime.h"

TrackingPlatform::TrackingPlatform()
    : isStoreReview(VGameRuntime::IOSAudit),
      asksForPermission(&GameUtils::CheckIOSVersionForIDFA),
      status(&VelTracking::VelTrackingWrapper::GetTrackingAuthorizationStatus),
      request(&VelTracking::VelTrackingWrapper::RequestTrackingAuthorizationWithCompletionHandler) {}

bool VAdIdfaHelp::IsFeatureIdfaRequestOpen() { return VGameRuntime::Feature()->IsIdfaRequestOpen == 1; }

void VAdIdfaHelp::Report(const char* step, bool result) {
    VBiPlayer::Current().tracking = GetTrackingAuthorizationStatus();
    Send(BiEvents::VGB_Ads_Privacy::Create(step, result));
}

void VAdIdfaHelp::ReportPermission() {
    Report("", GetTrackingAuthorizationStatus() == ATTrackingManagerAuthorizationStatus::Authorized);
}
