#include "game/activities/lottery/VLotteryHelper.h"

#include "game/activities/buttons/VMainEventPreNotifceDescDialog.h"
#include "game/activities/lottery/VGiftMoneyDialog.h"
#include "game/activities/lottery/VGiftMoneyKoiRewardDialog.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/Search.h"
#include "game/ui/VUIManager.h"

using Time = VTimeUtils;

namespace {
constexpr int HOUR = Time::One_Hour_Second, SHOWN_AFTER_ITS_END = Time::One_Day_Second;

bool isOfLottery(int eventId) {
    auto row = VTableManager::GetEventByID(eventId);
    return row && row->EventParam[0] == VLotteryHelper::activityTag;
}

int secondsUntil(GameDate date) { return ToInt(date - GameDate::Now()); }
int drawingSeconds() { return VGameRuntime::GameConfig()->LotteryKoiDrawTime * HOUR; }
}  // namespace

VLotteryData& VLotteryHelper::LotteryData() { return *VUserData::Current()->LotteryData; }

Row<VTableEvent::Entry> VLotteryHelper::EventEntry() {
    return First(VTableManager::GetEvent().entries,
                 [](auto row) { return row->EventParam[0] == activityTag && row->IsWork == 1; });
}

Shared<VCalenderEvent> VLotteryHelper::GetLotteryEvent() {
    Shared<VCalenderEvent> next;
    for (const auto& period : Ask<GameEvents::CalenderEventsQuery, List<Shared<VCalenderEvent>>>()) {
        if (!isOfLottery(period->eventId) || secondsUntil(period->dateEnd) <= 0) continue;
        if (!next || period->dateStart < next->dateStart) next = period;
    }
    return next;
}

// ---- its phases ----

std::optional<VLotteryHelper::Dates> VLotteryHelper::TryToGetBeginEndTime() {
    if (!EventEntry()) return {};
    const VLotteryData& record = LotteryData();
    const int left = record.HasDates() ? secondsUntil(record.EndDate()) : -SHOWN_AFTER_ITS_END;
    const bool isResultShown = record.IsResultAwaited() && left > -SHOWN_AFTER_ITS_END;
    if (left > 0 || isResultShown) return Dates{record.BeginDate(), record.EndDate()};
    const auto next = GetLotteryEvent();
    if (!next) return {};
    return Dates{next->dateStart, next->dateEnd};
}

int VLotteryHelper::ActivityPrenoticingCountdown() {
    const auto dates = TryToGetBeginEndTime();
    return dates ? secondsUntil(dates->begin) : -1;
}
int VLotteryHelper::ActivityOpenCountdown() {
    const auto dates = TryToGetBeginEndTime();
    return dates ? secondsUntil(dates->end) : -1;
}
int VLotteryHelper::ActivityClearingCountdown() {
    const auto dates = TryToGetBeginEndTime();
    return dates ? secondsUntil(dates->end) + drawingSeconds() : -1;
}

bool VLotteryHelper::IsActivityPrenoticing() {
    const int left = ActivityPrenoticingCountdown();
    return left > 0 && left <= EventEntry()->PreNoticeHours * HOUR;
}
bool VLotteryHelper::IsActivityOpening() { return ActivityPrenoticingCountdown() <= 0 && ActivityOpenCountdown() > 0; }
bool VLotteryHelper::IsActivityClearing() { return ActivityOpenCountdown() <= 0 && ActivityClearingCountdown() > 0; }
bool VLotteryHelper::IsActivityCleared() { return TryToGetBeginEndTime() && ActivityClearingCountdown() <= 0; }

int VLotteryHelper::ActivityDayIndex() {
    const auto dates = TryToGetBeginEndTime();
    return dates ? -secondsUntil(dates->begin) / Time::One_Day_Second : -1;
}

bool VLotteryHelper::ShouldPreserveGiftMoneyIcon() {
    const auto dates = TryToGetBeginEndTime();
    if (!dates || !LotteryData().IsResultAwaited()) return false;
    const int sinceItsEnd = -secondsUntil(dates->end);
    return sinceItsEnd >= 0 && sinceItsEnd < SHOWN_AFTER_ITS_END;
}

bool VLotteryHelper::HasMissedResult() {
    const VLotteryData& record = LotteryData();
    return record.IsResultAwaited() && record.HasDates() && secondsUntil(record.EndDate()) <= -SHOWN_AFTER_ITS_END;
}

void VLotteryHelper::FindFinalResult(bool isBlocking, const Callback<bool, bool>& found) {
    if (auto known = LotteryData().KnownResult()) return found(true, known->isLucky);
    auto answered = loose([found](bool ok, bool isLucky, std::string winnerId) {
        if (ok) LotteryData().KeepResult({isLucky, std::move(winnerId)});
        found(ok, isLucky);
    });
    Send(GameEvents::QueryFinalLotteryResult::Create(isBlocking, answered));
}

// ---- its dialogs ----

Ref<VGiftMoneyDialog> VLotteryHelper::ShowEventDialog() {
    auto dialog = VUIManager::PushDialogIfNotExist<VGiftMoneyDialog>("Main_Event_Gift_Money_Dialog");
    if (dialog) dialog->Init();
    return dialog;
}

Ref<VGiftMoneyDialog> VLotteryHelper::ShowEventDialogWithFinalResult(bool isLucky) {
    auto dialog = ShowEventDialog();
    if (dialog) dialog->SetFinalResult(isLucky);
    return dialog;
}

Ref<VGameDialogBase> VLotteryHelper::ShowPreNoticeDialog() {
    auto dialog = VUIManager::PushDialogIfNotExist<VMainEventPreNotifceDescDialog>("Main_Event_Pre_Notice_Dialog");
    if (dialog) dialog->Init(EventEntry()->Id);
    return dialog;
}

Ref<VGiftMoneyKoiRewardDialog> VLotteryHelper::ShowKoiDialog(bool isLucky) {
    auto dialog =
        VUIManager::PushDialogIfNotExist<VGiftMoneyKoiRewardDialog>("Main_Event_Gift_Money_Koi_Reward_Dialog");
    if (dialog) dialog->Init(isLucky);
    return dialog;
}
