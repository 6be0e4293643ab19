#include "game/festival/packs/FestivalOffers.h"

#include "engine/scene/Application.h"
#include "game/festival/VFestivalHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"

bool PrepareFestivalPack(bool isOnSale, bool tellsWhyNot) {
    const char* reason = nullptr;
    if (!Application::hasNetwork) {
        reason = "TID_CODE_NETWORK_ERROR";
    } else if (!VFestivalHelper::FestivalActive()) {
        reason = "TID_CODE_PACK_TIME_OVER";
    } else if (!isOnSale) {
        return false;
    } else if (!VFestivalHelper::IsResourceLoaded()) {
        Send(GameEvents::LoadFesivalResAndDo::Create());
        reason = "TID_CODE_FESTIVAL_RES_DOWNLOADING";
    }
    if (reason && tellsWhyNot) GameUtils::Prompt(reason);
    return !reason;
}

int FestivalToday() { return VTimeUtils::TimeToDateInt(GameDate::Now()); }

static constexpr const char* KEY_POPPED_ON = "festival_popped_on";
bool HasFestivalPopped() { return Preferences.GetInt(KEY_POPPED_ON) == FestivalToday(); }
void RecordFestivalPop() { Preferences.SetInt(KEY_POPPED_ON, FestivalToday()); }
