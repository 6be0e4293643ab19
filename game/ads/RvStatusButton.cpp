#include "game/ads/RvStatusButton.h"

#include "engine/scene/Application.h"
#include "game/ads/VAdLogic.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RepeatAlsoHidden.h"
#include "game/ui/text/VLocalizeLabel.h"

void RvStatusButton::Start() {
    FollowAdverts();
    RepeatAlsoHidden(this, 0.5, [this] { Update(); });
    Update();
}

bool RvStatusButton::HasViewsLeft() const {
    return Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(OfferedType()).remainingCount >= 1;
}

VRvStatus RvStatusButton::StatusOfVideo() {
    if (!Application::hasNetwork) return RvStatus::NoNetwork;
    CheckRvAvailability();
    return m_available ? RvStatus::Ok : RvStatus::Loading;
}

void RvStatusButton::Update() {
    if (!VUserData::Current()) return;
    _state = CurrentState();
    UpdateUi();
}

void RvStatusButton::UpdateUi() {
    auto row = VAdLogic::GetEntryFromRvType(OfferedType());
    const bool isUnlocked = row && VUserData::Current()->GetLevel() >= row->UnlockLevel;
    object->SetActive(isUnlocked);
    if (!isUnlocked) return;

    const bool showsOffline = goOffline && _state.status == RvStatus::NoNetwork;
    if (goOffline) goOffline->SetActive(showsOffline);
    if (_state.status == RvStatus::NoRemain || _state.status == RvStatus::NoRv) return goRoot->SetActive(false);
    if (ShowsRootAgain()) goRoot->SetActive(true);
    goAvailable->SetActive(_state.status == RvStatus::Ok);
    goUnavailable->SetActive(_state.status != RvStatus::Ok && !showsOffline);

    if (_state.status == RvStatus::Cooldown)
        VLocalizeLabel::SetPlainText(txtStatus, GameUtils::DurationToHMSOrDayUnified(_state.countdown));
    else if (_state.status == RvStatus::NoNetwork)
        VLocalizeLabel::SetText(txtStatus, "TID_CODE_GEM_VIDEO_NO_CONNECT");
    else
        VLocalizeLabel::SetText(txtStatus, _state.status == RvStatus::Ok ? StatusTexts().ok : StatusTexts().loading);
}

void RvStatusButton::OnClicked() {
    switch (_state.status) {
        case RvStatus::Ok: return ShowIfAvailable();
        case RvStatus::Cooldown: return GameUtils::Prompt(StatusTexts().cooldownTip);
        case RvStatus::Loading: return GameUtils::Prompt(StatusTexts().loadingTip);
        case RvStatus::NoNetwork: return GameUtils::Prompt("TID_CODE_GEM_VIDEO_NO_CONNECT_DESC");
        default: return;
    }
}
