#include "game/ads/RvButton.h"

#include "engine/scene/Application.h"
#include "game/ads/VAdLogic.h"
#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/home/chapters/VRoomChapterHelper.h"

void RvButton::FollowRoomUis() {
    if (!isInRoom) return;
    m_allRoomUisHidden = Ask<GameEvents::HasStoryRunning>();
    Listen<GameEvents::HideAllRoomUis>([this](auto& e) {
        if (!e.needAction) return;
        m_allRoomUisHidden = true;
        SetAvailability(false);
    });
    Listen<GameEvents::UpdateAllRoomUis>([this](auto& e) {
        if (!e.needAction) return;
        m_allRoomUisHidden = false;
        CheckRvAvailability();
    });
}

void RvButton::FollowAdverts() {
    Listen<GameEvents::VGA_InformRvAvailability>(
        [this](auto& e) { SetAvailability(getAvailability(e.availability.Get(OfferedType()))); });
    Listen<GameEvents::VGA_NetworkReachabilityChanged>([this](auto&) { CheckRvAvailability(); });
    Listen<GameEvents::UpdateGemRvCooldownStatus>([this](auto&) { CheckRvAvailability(); });
    Listen<UserDataProps::Level>([this](auto&) { CheckRvAvailability(); });
    if (VAdLogic::IsValidRvType(OfferedType())) Send(GameEvents::VGA_PrepareRvForRvType::Create(OfferedType()));
    CheckRvAvailability();
}

void RvButton::CheckRvAvailability() {
    SetAvailability(getAvailability(Ask<GameEvents::VGA_CheckRvAvailability>(OfferedType())));
}

bool RvButton::getAvailability(bool rvAvailable) const {
    if (!rvAvailable || !Application::hasNetwork) return false;
    if (OfferedType() == VRvType::gem && !Ask<GameEvents::CheckWatchGemRvAvailable>()) return false;
    return !isInRoom || (!m_allRoomUisHidden && VRoomChapterHelper::IsInMySweetHome());
}

VRvExtra RvButton::GetExtra() const {
    VRvExtra extra;
    if (OfferedType() == VRvType::gem) extra.fromClickIcon = true;
    return extra;
}

void RvButton::ShowIfAvailable() {
    CheckRvAvailability();
    if (m_available) Send(GameEvents::VGA_TryShowRv::Create(OfferedType(), GetExtra()));
}
