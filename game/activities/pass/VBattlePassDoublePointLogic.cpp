#include "game/activities/pass/VBattlePassDoublePointLogic.h"

#include "game/activities/TurnEvents.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/pass/VMainBattlePassDoublePointsDialog.h"
#include "game/level/VEraseManager.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"

LOGIC(VBattlePassDoublePointLogic, 670);

using DoublePoints = VBattlePassDoublePointHelper;

void VBattlePassDoublePointLogic::Init() {
    Repeat(1, [this] { UpdateEverySecond(); });
    OfferPopDialog(this, VPopEvent::battle_pass_double_points, CheckAndShowMainDialog);
    Listen<PopDialogEvents::PopCondition>([this](auto& e) {
        if (e.condition == VPopCondition::enter_home) RefreshEventState();
    });
    Listen<BattlePassProp::State>([this](auto&) { RefreshEventState(); });
    Listen<EventBase::UpdateState>([this](auto& e) {
        if (e.activityTag == ActivityTag()) Send<DoublePointEvents::UpdateState>();
    });
    RefreshEventState();
}

void VBattlePassDoublePointLogic::UpdateEverySecond() {
    if (DoublePoints::IsActivityOpen() && !VMatch3::VEraseManager::IsInM3()) RefreshEventState();
    const bool isOpen = DoublePoints::IsActivityOpen();
    if (std::exchange(_wasOpen, isOpen) != isOpen) Send(GameEvents::ShowNewPeriod::Create(ActivityTag()));
}

Ref<VGameDialogBase> VBattlePassDoublePointLogic::CheckAndShowMainDialog() {
    if (!DoublePoints::IsActivityOpen() || !DoublePoints::IsOtaBundleReady() || DoublePoints::EventData()->Poped)
        return nullptr;
    DoublePoints::EventData()->Poped = true;
    return DoublePoints::ShowMainDialog(true);
}

// ---- windows ----

bool VBattlePassDoublePointLogic::IsInWindow() const {
    const ServerTime now = ServerTime::Now();
    return EventData()->RoundStartTime() > 0 && EventData()->RoundStartTime() <= now &&
           now < EventData()->RoundEndTime();
}

bool VBattlePassDoublePointLogic::MayBeginWindow(const VTableBattlePassDoublePoints::Entry& config) const {
    const ServerTime now = ServerTime::Now();
    if (EventData()->RoundStartTime() > 0) {
        const bool isPause = now < EventData()->RoundEndTime() + config.OpenCd;
        const int today = VTimeUtils::TimeToDateInt(GameDate::Now());
        if (isPause || today == EventData()->LastOpenDay()) return false;
    }
    return VBattlePassHelper::GetEndTime() - now > config.MinOpenTime;
}

bool VBattlePassDoublePointLogic::CheckNewEventOpenCondition(int, int newUniqueId) {
    return newUniqueId >= EventData()->UniqueId();
}

bool VBattlePassDoublePointLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    if (VBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState)) return true;
    if (VMatch3::VEraseManager::IsInM3() || !VBattlePassHelper::IsActivityOpen()) return true;
    if (!VBattlePassHelper::IsResourceReady(VBattlePassHelper::GetCurBattlePassBundleName())) return true;
    if (!DoublePoints::IsOtaBundleReady(eventId) || VBattlePassHelper::IsReachedMaxLevel()) return true;
    auto config = DoublePoints::GetDoublePointCfgByEventId(eventId);
    return !config || (!IsInWindow() && !MayBeginWindow(*config));
}

void VBattlePassDoublePointLogic::OpenNewEvent(int uniqueId, int eventId) {
    EventData()->Open(EventState::Open, !IsInWindow(), {.UniqueId = uniqueId, .EventId = eventId});
}

// Offline nothing opens, so that the rules above are not asked, and the last window would never end. Only the window
// closes here: its period may have further ones.
void VBattlePassDoublePointLogic::RefreshEventStateAfterHandle() {
    if (!DoublePoints::IsEventRunning() || IsInWindow()) return;
    EventData()->SetState(EventState::Close);
    Send<DoublePointEvents::UpdateState>();
}
