#include "game/activities/wheels/VLuckyWheelLogic.h"

#include "game/activities/wheels/VLuckyWheelHelper.h"
#include "game/activities/wheels/VMainEventLuckyWheelDialog.h"
#include "game/activities/wheels/VUserLuckyWheelData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shell/popup/OfferPopDialog.h"

LOGIC(VLuckyWheelLogic, 590);

using Lucky = VLuckyWheelHelper;

void VLuckyWheelLogic::registerEvents() {
    FollowEvent(this, Lucky::ActivityTag, [this](const EventNow& now) { Follow(now); });
    OfferPopDialog(this, VPopEvent::lucky_wheel, &PopUpOnce);
}

void VLuckyWheelLogic::Follow(const EventNow& now) {
    VUserLuckyWheelData& record = Lucky::LuckyWheelData();
    switch (now.StepFrom(record.IsOpen(), record.id())) {
        case PeriodStep::None: return;
        case PeriodStep::OpenNew: record.Open(now.uniqueId, GameUtils::SplitStringToIds(now.parameter, ';')); break;
        case PeriodStep::Reopen:
            if (record.usedUp()) return;
            record.Reopen();
            break;
        case PeriodStep::Close: return Close();
    }
    Send<LuckyWheelEvent::OpenActivity>();
}

void VLuckyWheelLogic::Close() {
    Lucky::LuckyWheelData().Close();
    Send<LuckyWheelEvent::CloseActivity>();
}

void VLuckyWheelLogic::On(LuckyWheelEvent::CheckShouldUseNextWheel& e) {
    VUserLuckyWheelData& record = Lucky::LuckyWheelData();
    VWheelData& wheel = record.currentWheelData();  // after a switch the next one, in the same place
    const bool isEmpty = wheel.TotalSpinCount() >= VWheelUtils::SLOTS;
    if (!isEmpty || record.SwitchWheel(record.wheelNo() + 1)) return e.Callback(&wheel);
    e.Callback(nullptr);
    Close();
}

Ref<VGameDialogBase> VLuckyWheelLogic::PopUpOnce() {
    VUserLuckyWheelData& record = Lucky::LuckyWheelData();
    if (record.popUp || !EventNow::Of(Lucky::ActivityTag).IsOpenToPlayer() || !record.IsOpen()) return nullptr;
    record.popUp = true;
    return Lucky::OpenLuckyWheelDialog();
}
