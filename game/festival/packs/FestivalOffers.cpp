#include "game/festival/packs/FestivalOffers.h"

#include "engine/scene/Application.h"
#include "game/festival/VFestivalHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"

bool CanOpenFestivalPack(bool isOnSale, bool tells) {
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
    if (reason && tells) GameUtils::Prompt(reason);
    return !reason;
}

static constexpr const char* KEY_POPPED_ON = "festival_popped_on";
static int today() { return VTimeUtils::TimeToDateInt(GameDate::Now()); }

bool HasFestivalPopped() { return Preferences.GetInt(KEY_POPPED_ON) == today(); }
void RecordFestivalPop() { Preferences.SetInt(KEY_POPPED_ON, today()); }
