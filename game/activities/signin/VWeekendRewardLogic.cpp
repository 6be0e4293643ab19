#include "game/activities/signin/VWeekendRewardLogic.h"

#include "game/activities/signin/OneCalendarADay.h"
#include "game/activities/signin/VWeekendRewardData.h"
#include "game/activities/signin/VWeekendRewardDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferPopDialog.h"

LOGIC(VWeekendRewardLogic, 720);

using Weekend = VWeekendRewardHelper;

static Ref<VGameDialogBase> popUpOnce() {
    const bool isDue =
        !Weekend::IsOpenedWeekendRewardDialog() && Weekend::IsWeekendRewardOpen() && Weekend::HasTodayReward();
    if (!isDue) return nullptr;
    return OneCalendarADay::Ask("weekend", [] { return Ref<VGameDialogBase>(Weekend::ShowWeekendRewardDialog()); });
}

void VWeekendRewardLogic::registerEvents() {
    DefineProperty<WeekendRewardProps::State>(
        [] { return WeekendRewardProps::State::Create(Weekend::Data().state()); });
    FollowEvent(this, Weekend::ActivityTag, [this](const EventNow& now) { CheckWeekendRewardState(now); });
    OfferPopDialog(this, VPopEvent::weekend_reward, &popUpOnce);
}

void VWeekendRewardLogic::CheckWeekendRewardState(const EventNow& now) {
    if (VGameRuntime::Feature()->IsWeekendReward != 1) return;
    VWeekendRewardData& record = Weekend::Data();
    switch (now.StepFrom(record.IsOpen(), record.id())) {
        case PeriodStep::None: return;
        case PeriodStep::OpenNew: record.OpenWeekendReward(now.uniqueId); break;
        case PeriodStep::Reopen: record.Reopen(); break;
        case PeriodStep::Close: record.Close(); break;
    }
    NotifyProperty<WeekendRewardProps::State>();
}

void VWeekendRewardLogic::On(GameEvents::OpenWeekendRewardDialog&) {
    if (Weekend::IsWeekendRewardOpen()) Weekend::ShowWeekendRewardDialog();
}
