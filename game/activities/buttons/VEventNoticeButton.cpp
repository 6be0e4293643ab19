#include "game/activities/buttons/VEventNoticeButton.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/beginner/VNewBeginnerEventHelper.h"
#include "game/activities/buttons/VMainEventPreNotifceDescDialog.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VEventNoticeButton, "VEventNoticeButton");
static const HomeButton eventNoticeButton("Button-tournament-preview", HomeColumn::Right, 40, HomeButton::Always);

void VEventNoticeButton::Start() {
    auto init = [this](auto&) { Init(); };
    Listen<GameEvents::LoginFinished>(init);
    Listen<GameEvents::CalenderInitialized>(init);  // it may come after the login, and announces nothing itself
    Listen<GameEvents::ActivityPreNoticing>(init);
    if (activityTag == VGameTableTools::EVENT_TYPE_CONSTANT_WIN) Listen<ConstantWinProp::State>(init);
    if (activityTag == VGameTableTools::EVENT_TYPE_TOURNAMENT) {
        Listen<GameEvents::TournamentUpdateState>(init);
        Listen<GameEvents::TournamentRefreshEndShowRank>(init);
    }
    Init();
}

bool VEventNoticeButton::MayAnnounce() const {
    if (activityTag.empty() || !VBeginnerEventHelper::BeginnerEventsFinished() ||
        !VNewBeginnerEventHelper::IsFinished())
        return false;
    if (activityTag == VGameTableTools::EVENT_TYPE_CONSTANT_WIN)
        return VUserData::Current()->constantWinData->state() == VPeriodState::CLOSE;
    return activityTag != VGameTableTools::EVENT_TYPE_TOURNAMENT || !VTournamentHelper::IsOpen();
}

// Until the last tournament is settled nothing new is announced, but what is announced already stays.
void VEventNoticeButton::Init() {
    int countdown = 0;
    const int next = MayAnnounce() ? VActivityHelper::GetNextStartEventId(activityTag, countdown) : 0;
    const bool isLastOpen = activityTag == VGameTableTools::EVENT_TYPE_TOURNAMENT &&
                            (VTournamentHelper::IsSettlementNotCompleted() || VTournamentHelper::IsEndShowRank());
    if (next == 0 || (isLastOpen && _eventId == 0)) return object->SetActive(false);
    if (isLastOpen) return;
    _eventId = next;
    object->SetActive(true);
    imageIcon->sprite = VResourceManager::CreateSync<Sprite>(VTableManager::GetEventByID(next)->IconPreNotice);
    _loopCallback.Stop();
    if (!UpdateCountdown()) _loopCallback = Repeat(0.5, [this] { return UpdateCountdown(); });
}

bool VEventNoticeButton::UpdateCountdown() {
    const int seconds = std::max(0, VActivityHelper::GetActivityIdStartCountdownPreNotice(_eventId));
    VLocalizeLabel::SetText(timeLable, GameUtils::DurationToHMSOrDayUnified(seconds));
    if (seconds == 0) object->SetActive(false);
    return seconds == 0;
}

void VEventNoticeButton::OnClickEventPreDetail() {
    VUIManager::PushDialog<VMainEventPreNotifceDescDialog>("Main_Event_Pre_Notice_Dialog")->Init(_eventId);
}
