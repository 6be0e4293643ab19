#include "game/home/housereturn/HouseReturnPeriod.h"

#include "game/activities/VActivityHelper.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/playerdata/VUserData.h"

using Helper = VHouseReturnHelper;
namespace Tables = VTableManager;

static VHouseReturnState savedState() {
    auto data = Helper::HouseReturnData();
    return data ? *data->State : VHouseReturnState::CLOSE;
}

Ptr<VHouseReturnData> HouseReturnPeriod::HouseReturnData() {
    auto player = VUserData::Current();
    return player ? player->HouseReturnData.get() : nullptr;
}

VHouseReturnData& HouseReturnPeriod::Data() { return *HouseReturnData(); }

std::string HouseReturnPeriod::GetFurniturePackagePanelPopupKey(int packageId) {
    return Format(FurniturePackagePopupKey, *HouseReturnData()->Id, packageId);
}

HouseReturn::HouseReturnState HouseReturnPeriod::GetCurState() {
    using Shown = HouseReturn::HouseReturnState;
    if (!HouseReturnData()) return Shown::None;
    switch (savedState()) {
        case VHouseReturnState::CLOSE: return Shown::OutOfTime;
        case VHouseReturnState::NOTICE: return Shown::InTimeLock;
        case VHouseReturnState::OPEN: return Shown::OpenUnChooseRoom;
        case VHouseReturnState::PLAY: return Shown::Activting;
    }
    return Shown::None;
}

bool HouseReturnPeriod::IsEventPlay() { return savedState() == VHouseReturnState::PLAY; }
bool HouseReturnPeriod::IsEventOpenOrPlay() { return savedState() == VHouseReturnState::OPEN || IsEventPlay(); }
int HouseReturnPeriod::GetPreNoticeCountDown() { return VActivityHelper::GetActivityStartCountdown(ActivityTag); }
int HouseReturnPeriod::GetEndCountdown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

Row<VTableHouseReturn::Entry> HouseReturnPeriod::GetCurHouseReturnEntry() {
    auto data = HouseReturnData();
    return data ? GetHouseReturnEntry(data->HouseReturnId()) : nullptr;
}

bool HouseReturnPeriod::CheckPreRoomDecorate(Helper::Room& preRoom) {
    preRoom = nullptr;
    auto period = GetCurHouseReturnEntry();
    if (!period) return false;
    if (period->PreRoom < 1) return true;
    preRoom = Tables::GetRoomByID(period->PreRoom);
    return Helper::IsRoomDecorated(period->PreRoom);
}
