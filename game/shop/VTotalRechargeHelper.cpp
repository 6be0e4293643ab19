#include "game/shop/VTotalRechargeHelper.h"

#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shop/recharge/VTotalRechargeData.h"

VTotalRechargeData& VTotalRechargeHelper::UserData() { return *VUserData::Current()->TotalRechargeData; }

int VTotalRechargeHelper::GetEndCountdown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

Row<VTableEvent::Entry> VTotalRechargeHelper::CurrentEventEntry() {
    auto event = EventNow::Of(ActivityTag).RunningRow();
    if (!event) Log::Info("<TotalRecharge> No running activities");
    return event;
}

Row<VTableTotalRecharge::Entry> VTotalRechargeHelper::CurrentRechargeEntry() {
    auto event = CurrentEventEntry();
    const int id = event ? GameUtils::TryToConvertStringToInt(event->EventParam[1]) : 0;
    if (id > 0) return VTableManager::GetTotalRechargeByID(id);
    if (event)
        Log::Info("<TotalRecharge> Cannot find a recharge entry because the given recharge id is invalid: {0}", id);
    else
        Log::Info("<TotalRecharge> Cannot find a recharge entry because no activity entries found!");
    return nullptr;
}

Row<VTablePhoto::Entry> VTotalRechargeHelper::GetFinalPhotoEntry() {
    const std::string tag = "<VMainTotalRechargeDialog.GetFinalPhotoEntry> ";
    auto recharge = CurrentRechargeEntry();
    auto photo = recharge ? VTableManager::GetPhotoByID(recharge->PhotoId) : nullptr;
    if (!recharge)
        Log::Info(tag + "CurrentRechargeEntry Is Null!");
    else if (recharge->PhotoId.empty())
        Log::Info(tag + Format("PhotoId for TotalRecharge Entry '{0}' Is Null!", recharge->Id));
    else if (!photo)
        Log::Info(tag + Format("Photo Entry for Id '{0}' Is Null!", recharge->PhotoId));
    return photo;
}

List<int> VTotalRechargeHelper::GetClaimableReward() {
    auto recharge = UserData().IsOpen() ? CurrentRechargeEntry() : nullptr;
    if (!recharge) {
        Log::Error(UserData().IsOpen()
                       ? "<TotalRecharge> Cannot get claimable rewards since no recharge entries available!"
                       : "<TotalRecharge> Cannot get claimable rewards when the activity is closed!");
        return {};
    }
    return ReachedGears(recharge);
}

List<int> VTotalRechargeHelper::ReachedGears(Row<VTableTotalRecharge::Entry> recharge) {
    List<int> gears;
    for (int gear = 0; gear < recharge->GearCount; ++gear)
        if (UserData().ChargeNum() >= static_cast<float>(recharge->Gear[gear]) && !UserData().PassGear().Contains(gear))
            gears.push_back(gear);
    return gears;
}

bool VTotalRechargeHelper::HasRemainReward() {
    auto recharge = CurrentRechargeEntry();
    for (int gear = 0; recharge && gear < recharge->GearCount; ++gear)
        if (!UserData().PassGear().Contains(gear)) return true;
    return false;
}
