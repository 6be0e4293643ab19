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

void VAdIdfaHelp::Report(const char* step, bool result) { Send(BiEvents::VGB_Ads_Privacy::Create(step, result)); }

Event<BiEvents::VGB_Ads_Privacy> BiEvents::VGB_Ads_Privacy::Create(BiText step, bool allowed) {
    BiText result = Format("{0}", allowed), slot = NameOf(VAdIdfaHelp::GetTrackingAuthorizationStatus());
    return FILL(step, result, slot);
}

void VAdIdfaHelp::ReportPermission() {
    Report("", GetTrackingAuthorizationStatus() == ATTrackingManagerAuthorizationStatus::Authorized);
}
