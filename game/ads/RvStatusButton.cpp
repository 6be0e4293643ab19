#include "game/ads/RvStatusButton.h"

#include "engine/scene/Application.h"
#include "game/ads/VAdLogic.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

void RvStatusButton::Start() {
    FollowAdverts();
    KeepUpdated(0.5, [this] { UpdateCountdown(); });
    UpdateCountdown();
}

bool RvStatusButton::HasViewsLeft() const {
    return Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(OfferedType()).remainingCount >= 1;
}

VRvStatus RvStatusButton::StatusOfVideo() {
    if (!Application::hasNetwork) return RvStatus::NoNetwork;
    CheckRvAvailability();
    return m_available ? RvStatus::Ok : RvStatus::Loading;
}

void RvStatusButton::UpdateCountdown() {
    if (!VUserData::Current()) return;
    _rvStatus = CurrentStatus();
    UpdateUi();
}

void RvStatusButton::UpdateUi() {
    auto row = VAdLogic::GetEntryFromRvType(OfferedType());
    const bool isUnlocked = row && VUserData::Current()->GetLevel() >= row->UnlockLevel;
    object->SetActive(isUnlocked);
    if (!isUnlocked) return;

    const bool showsOffline = goOffline && _rvStatus == RvStatus::NoNetwork;
    if (goOffline) goOffline->SetActive(showsOffline);
    if (_rvStatus == RvStatus::NoRemain || _rvStatus == RvStatus::NoRv) return goRoot->SetActive(false);
    if (ShowsRootAgain()) goRoot->SetActive(true);
    goAvailable->SetActive(_rvStatus == RvStatus::Ok);
    goUnavailable->SetActive(_rvStatus != RvStatus::Ok && !showsOffline);

    if (_rvStatus == RvStatus::Cooldown)
        VLocalizeLabel::SetPlainText(txtStatus, GameUtils::DurationToHMSOrDayUnified(_countdown));
    else if (_rvStatus == RvStatus::NoNetwork)
        VLocalizeLabel::SetText(txtStatus, "TID_CODE_GEM_VIDEO_NO_CONNECT");
    else
        VLocalizeLabel::SetText(txtStatus, _rvStatus == RvStatus::Ok ? StatusTexts().ok : StatusTexts().loading);
}

void RvStatusButton::OnClicked() {
    switch (_rvStatus) {
        case RvStatus::Ok: return ShowIfAvailable();
        case RvStatus::Cooldown: return GameUtils::Prompt(StatusTexts().cooldownTip);
        case RvStatus::Loading: return GameUtils::Prompt(StatusTexts().loadingTip);
        case RvStatus::NoNetwork: return GameUtils::Prompt("TID_CODE_GEM_VIDEO_NO_CONNECT_DESC");
        default: return;
    }
}
