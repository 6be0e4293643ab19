#include "game/ads/VRvGemComp.h"

#include "game/account/VChannelInfo.h"
#include "game/events/Ask.h"

TYPE_NAME(VRvGemComp, "VRvGemComp");

void VRvGemComp::Start() {
    FollowRoomUis();
    Listen<GameEvents::QueryRvStatus>([this](auto& e) { e.Callback(ShownStatus()); });
    RvStatusButton::Start();
}

RvStatusButton::Texts VRvGemComp::StatusTexts() const {
    return {"TID_UI_FREE_GEM", "TID_CODE_GEMVIDEO_LOADING", "TID_CODE_GEM_VIDEO_CD_DESC",
            "TID_CODE_GEM_VIDEO_LOADING_DESC"};
}

RvStatusButton::State VRvGemComp::CurrentState() {
    if (!VChannelInfo::HaveAds() || !Ask<GameEvents::VGA_CheckRvDayUnlock>(VRvType::gem)) return {RvStatus::NoRv};
    if (!HasViewsLeft()) return {RvStatus::NoRemain};
    const int countdown = Ask<GameEvents::GetWatchGemRvCountdown, int>();
    if (countdown >= 1) return {RvStatus::Cooldown, countdown};
    return {StatusOfVideo()};
}
