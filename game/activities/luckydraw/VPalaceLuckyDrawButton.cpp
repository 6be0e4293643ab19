/*
 * Ties the entry on the palace's map to the state of the lucky draw. An event id above zero shows
 * it, the countdown runs to the end of a period or to the next start, and the red hint is checked
 * again when the tickets change.
 */
#include "game/activities/luckydraw/VPalaceLuckyDrawButton.h"

#include "game/activities/luckydraw/LuckyDrawDialogs.h"
#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/luckydraw/VMainPalaceLuckyDrawDialog.h"

TYPE_NAME(VPalaceLuckyDrawButton, "VPalaceLuckyDrawButton");

using Draw = VLuckyDrawHelper;

std::string VPalaceLuckyDrawButton::ActivityTag() const { return Draw::ActivityTag; }
std::string VPalaceLuckyDrawButton::BundleName() const { return Draw::BundleName; }
bool VPalaceLuckyDrawButton::ShouldShowButton() const { return Draw::EventData().EventId() > 0; }
int VPalaceLuckyDrawButton::GetCountDown() const {
    if (Draw::IsEventRunning()) return Draw::GetEndCountdown();
    const int start = Draw::GetStartCountdown();
    // NoStart is only a marker, so it becomes -1 rather than being handed on as a countdown.
    return start == Draw::NoStart ? -1 : start;
}
void VPalaceLuckyDrawButton::Start() {
    VEventButtonOTA::Start();
    Listen<UserDataProps::PalaceTicket>([this](auto&) { CheckRedHint(); });
}
void VPalaceLuckyDrawButton::CheckRedHint() { redObj->SetActive(Draw::CanLottery()); }

void VPalaceLuckyDrawButton::ClickAction() {
    // Between two periods a click goes straight to the draw's own dialog, whether or not the start
    // dialog has been shown.
    if (Draw::IsEventRunning() && !Draw::EventData().AlreadyShowStartDialog)
        VMainPalaceLuckyDrawStartDialog::Show();
    else
        VMainPalaceLuckyDrawDialog::Show();
}
