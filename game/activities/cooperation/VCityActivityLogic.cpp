#include "game/activities/cooperation/VCityActivityLogic.h"

#include "engine/io/Store.h"
#include "game/activities/cooperation/VCityActivityHelper.h"
#include "game/activities/cooperation/VMainCityActivityDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VCityActivityLogic, 310);

void VCityActivityLogic::registerEvents() {
    using enum VPopEvent;
    for (VPopEvent event :
         {activity_cooperation, palace_activity_cooperation_1, palace_activity_cooperation_2,
          palace_activity_cooperation_3, palace_activity_cooperation_4_1, palace_activity_cooperation_4_2,
          palace_activity_cooperation_5, palace_activity_cooperation_6, palace_activity_cooperation_7,
          palace_activity_cooperation_8, palace_activity_cooperation_9, palace_activity_cooperation_10})
        OfferPopDialog(this, event, [event] { return TryShowDialog(NameOf(event)); });
}

Ref<VGameDialogBase> VCityActivityLogic::TryShowDialog(const std::string& type) {
    if (VGameRuntime::AndroidAudit()) return nullptr;
    if (RefreshNormalDayChange(type)) Preferences.SetInt(SHOWN_KEY + type, 0);
    if (!ShouldShowDialog(type)) return nullptr;
    const int shown = Preferences.GetInt(SHOWN_KEY + type) + 1;
    Preferences.SetInt(SHOWN_KEY + type, shown);
    Send(BiEvents::VGB_CityActivity::Create("pop_up"));
    Log::Info("city activity set showtimes::{0}", shown);
    return ShowDialog(type);
}

bool VCityActivityLogic::RefreshNormalDayChange(const std::string& type) {
    const int today = VTimeUtils::TimeToDateInt(GameDate::Now());
    if (Preferences.GetInt(SHOWN_DATE + type) == today) return false;
    Preferences.SetInt(SHOWN_DATE + type, today);
    return true;
}

bool VCityActivityLogic::ShouldShowDialog(const std::string& type) {
    auto campaign = VCityActivityHelper::CurrentCityActivity(type);
    if (!campaign || campaign->PopDialogLevel == -1) return false;
    const int shown = Preferences.GetInt(SHOWN_KEY + type);
    Log::Info("city activity curDt::{0}", ServerTime::Now());
    Log::Info("city activity showtimes::{0}", shown);
    return VUserData::Current()->GetLevel() >= campaign->PopDialogLevel && shown < campaign->PopDialogNum;
}

Ref<VGameDialogBase> VCityActivityLogic::ShowDialog(const std::string& type) {
    auto campaign = VCityActivityHelper::CurrentCityActivity(type);
    auto dialog =
        campaign ? VUIManager::PushDialogIfNotExist<VMainCityActivityDialog>(campaign->PopDialogName) : nullptr;
    if (dialog) dialog->Init(campaign->Url);
    return dialog;
}
