#include "game/activities/signin/OneCalendarADay.h"

#include "game/runtime/VTimeUtils.h"

static constexpr const char* keyAskedOn = "calendar_asked_on";
static constexpr const char* keyAsked = "calendar_asked";

Ref<VGameDialogBase> OneCalendarADay::Ask(const std::string& calendar, const Function<Ref<VGameDialogBase>()>& open) {
    const int today = VTimeUtils::TimeToDateInt(GameDate::Now());
    const bool anotherHasAsked = Preferences.GetInt(keyAskedOn) == today && Preferences.GetString(keyAsked) != calendar;
    Ref<VGameDialogBase> dialog = anotherHasAsked ? nullptr : open();
    if (!dialog) return nullptr;
    Preferences.SetInt(keyAskedOn, today);
    Preferences.SetString(keyAsked, calendar);
    return dialog;
}
