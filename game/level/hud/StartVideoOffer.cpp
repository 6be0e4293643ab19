#include "game/level/hud/StartVideoOffer.h"

#include "game/ads/VMainVideoConfirmDialog.h"
#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/level/VEraseManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMatch3::StartVideoOffer, "StartVideoOffer");

namespace VMatch3 {
constexpr VRvType VIDEO = VRvType::gameStartAddStep;

void StartVideoOffer::CheckRvAvailability() {
    if (rvStatus != RvStatus::NeverShown || !Ask<GameEvents::VGA_CheckRvAvailability>(VIDEO)) return;
    rvStatus = RvStatus::Shown;
    watchRv->SetActive(true);
    VEraseManager::PlayAnimationIgnoreTimeScale(watchRv->GetOrAdd<Animation>(), "video_appear");
    Send(GameEvents::VGA_PrepareRvForRvType::Create(VIDEO));
    const auto offer = Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(VIDEO);
    rvAddSteps->text = Format("+{0}", offer.rewardCount);
    VLocalizeLabel::SetText(rvRemainingCount, "TID_CODE_ADD_STEPS", offer.remainingCount);
}

void StartVideoOffer::DismissRv() {
    if (rvStatus != RvStatus::Shown) return;
    rvStatus = RvStatus::Dismissed;
    auto hide = loose([offer = watchRv] {
        if (offer) offer->SetActive(false);
    });
    VEraseManager::PlayAnimationIgnoreTimeScale(watchRv->GetOrAdd<Animation>(), "video_disappear", hide);
}

void StartVideoOffer::OnWatchRv() {
    if (rvStatus != RvStatus::Shown) return;
    if (VMainVideoConfirmDialog::IsRvDebug)
        Send(GameEvents::VGA_GameStartRvAddStep::Create(Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(VIDEO).rewardCount));
    else if (Ask<GameEvents::VGA_CheckRvAvailability>(VIDEO))
        Send(GameEvents::VGA_TryShowRv::Create(VIDEO, {}));
    else
        GameUtils::Prompt("TID_UI_NO_VIDEO");
}
}  // namespace VMatch3
