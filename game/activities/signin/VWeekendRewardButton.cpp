#include "game/activities/signin/VWeekendRewardButton.h"

#include "game/activities/signin/VWeekendRewardData.h"
#include "game/activities/signin/VWeekendRewardHelper.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VWeekendRewardButton, "VWeekendRewardButton");
static const HomeButton weekendRewardButton("Button-weekend", HomeColumn::Right, 100, "weekend_reward");

using Weekend = VWeekendRewardHelper;

std::string VWeekendRewardButton::ActivityTag() const { return Weekend::ActivityTag; }

bool VWeekendRewardButton::ShouldShowButton() const {
    return Weekend::Data().IsOpen() && Weekend::IsWeekendRewardOpen() && !Weekend::IsGetAllReward();
}

void VWeekendRewardButton::UpdateCountDownUI() {
    VEventButton::UpdateCountDownUI();
    const bool hasReward = Weekend::HasTodayReward();
    goRedDot->SetActive(hasReward);
    PlayRewardAnim(hasReward);
}

void VWeekendRewardButton::PlayRewardAnim(bool play) {
    if (play == std::exchange(_isPlaying, play)) return;
    if (play)
        PlayObjectAnimation(ani, "weekend_gift_idle");
    else
        StopObjectAnimation(ani);
}

void VWeekendRewardButton::OnWeekendReward() { Send<GameEvents::OpenWeekendRewardDialog>(); }
