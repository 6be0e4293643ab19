#include "game/activities/VTurnLogic.h"

#include "game/activities/EventNow.h"
#include "game/activities/TurnEvents.h"
#include "game/activities/VActivityHelper.h"
#include "game/runtime/VTimeUtils.h"

LOGIC(VTurnLogic, 490);

void VTurnLogic::registerEvents() {
    _dayOnTheWall = VTimeUtils::TimeToDateInt(LocalDate::Now());
    Repeat(1, [this] { LookAtTheWallCalendar(); });
}

void VTurnLogic::LookAtTheWallCalendar() {
    const int today = VTimeUtils::TimeToDateInt(LocalDate::Now());
    if (std::exchange(_dayOnTheWall, today) != today) _isNewDay = true;
}

void VTurnLogic::On(GameEvents::ActivityStateUpdated& e) {
    if (e.activityTag.empty()) return LookAtAllPeriods();  // a new player's event, which names no tag
    _changedTags.Add(e.activityTag);
}

// A weekly event goes from one period into the next without a change of its state.
void VTurnLogic::On(GameEvents::NormalDayRefresh&) {
    _isNewDay = true;
    LookAtAllPeriods();
}

void VTurnLogic::LookAtAllPeriods() {
    for (auto row : VTableManager::GetEvent().entries) _changedTags.Add(VActivityHelper::TagOf(row));
}

void VTurnLogic::LateFrame() {
    if (!_changedTags.Empty()) TellOfNewPeriods();
    if (std::exchange(_isNewDay, false)) Send<GameEvents::ShowNewDay>();
}

void VTurnLogic::TellOfNewPeriods() {
    for (const std::string& tag : std::exchange(_changedTags, {})) {
        const EventNow now = EventNow::Of(tag);
        if (!now.isKnown) continue;
        const int period = now.runs ? now.uniqueId : 0;
        const bool isFirstLook = !_periods.Has(tag);
        if (std::exchange(_periods[tag], period) != period && !isFirstLook)
            Send(GameEvents::ShowNewPeriod::Create(tag));
    }
}
