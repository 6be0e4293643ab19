#include "game/ads/VRvGemComp.h"

#include "game/account/VChannelInfo.h"
#include "game/events/Ask.h"

TYPE_NAME(VRvGemComp, "VRvGemComp");

void VRvGemComp::Start() {
    FollowRoomUis();
    Listen<GameEvents::QueryRvStatus>([this](auto& e) { e.Callback(_rvStatus); });
    RvStatusButton::Start();
}

RvStatusButton::Texts VRvGemComp::StatusTexts() const {
    return {"TID_UI_FREE_GEM", "TID_CODE_GEMVIDEO_LOADING", "TID_CODE_GEM_VIDEO_CD_DESC",
            "TID_CODE_GEM_VIDEO_LOADING_DESC"};
}

VRvStatus VRvGemComp::CurrentStatus() {
    if (!VChannelInfo::HaveAds() || !Ask<GameEvents::VGA_CheckRvDayUnlock>(VRvType::gem)) return RvStatus::NoRv;
    if (!HasViewsLeft()) return RvStatus::NoRemain;
    _countdown = Ask<GameEvents::GetWatchGemRvCountdown, int>();
    return _countdown >= 1 ? RvStatus::Cooldown : StatusOfVideo();
}
