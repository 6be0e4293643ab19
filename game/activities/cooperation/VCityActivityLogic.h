// Offers a running campaign's dialog to the queue, so many times a day. The device keeps the count.
#pragma once
#include "game/runtime/VLogicBase.h"

class VCityActivityLogic : public VLogicBase {
public:
    static constexpr const char* SHOWN_KEY = "city_activity_show_times_";
    static constexpr const char* SHOWN_DATE = "city_activity_show_pop_day_";

private:
    void registerEvents() override;
    static Ref<VGameDialogBase> TryShowDialog(const std::string& type);
    static bool RefreshNormalDayChange(const std::string& type);  // notes today; true: it was another day
    static bool ShouldShowDialog(const std::string& type);
    static Ref<VGameDialogBase> ShowDialog(const std::string& type);
};
