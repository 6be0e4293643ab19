#include "game/home/logic/VFestivalRoomsLogic.h"

#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/playerdata/VUserData.h"

LOGIC(VFestivalRoomsLogic, 120);

void VFestivalRoomsLogic::On(GameEvents::FestivalStateUpdated& e) {
    if (e.state == VFestivalState::Running) {
        TryUnlockFestivalRoom();
        Preferences.SetInt("Room_List_Festival_Available", 1);  // only noted: nothing reads it
    } else if (e.state == VFestivalState::Overtime && VFestivalHelper::IsDuringFestivalOvertime()) {
        TryUnlockFestivalRoom();
    }
}

void VFestivalRoomsLogic::TryUnlockFestivalRoom() {
    if (VFestivalHelper::CurrentRunningFestival().empty()) return;
    VOwnedHousesData& houses = VGameHomeLogic::OwnHouses();
    const int firstId = VFestivalHelper::CurrentFestivalFirstRoom1();
    if (!VTableManager::GetRoomByID(firstId)) return;  // not every festival has a house
    auto first = houses.getUnlockedRoom(firstId);
    if (!first) {
        if (VFestivalHelper::FestivalActive() && VRoomChapterHelper::IsInMySweetHome() && houses.currentRoom())
            houses.tryUnlockRoom(firstId, true, true);
        return;
    }
    auto second = VTableManager::GetRoomByID(VFestivalHelper::CurrentFestivalFirstRoom2());
    if (!second || houses.isRoomUnlocked(second)) return;
    if (!first->AllDecoratedAndSelectId() || !first->SecondFestivalRoomUnlockable()) return;
    houses.tryUnlockRoom(second->Id, true, true);
    if (!houses.isRoomUnlocked(second)) return;
    Send(GameEvents::FestivalSecondRoomUnlocked::Create(second->Id));
    Send<GameEvents::FestivalRoomUnlockFx>();
}

// Who took the reward for a complete house that is not complete gets the currency to finish it.
void VFestivalRoomsLogic::VerifyFestivalData() {
    VFestivalData& record = *VUserData::Current()->festivalData;
    for (auto festival : HouseQueries::GetFestivals()) {
        const std::string& id = festival->PlatformId;
        if (id.empty() || !record.IsReceiveCompleteReward(id)) continue;
        if (VFestivalHelper::CheckAllRoomFurGroupAndFurBuyComplete(id)) continue;
        const int owed = VFestivalHelper::GetAllRoomConsumeCurrencyTotalNum(id) -
                         VFestivalHelper::GetUnlockRoomConsumeCurrencyTotalNum(id);
        if (owed < 1 || !VTableManager::GetItemByID(festival->CurrencyId)) continue;
        Send(GameEvents::UserAddItem::Create(festival->CurrencyId, owed, "VerifyFestivalData"));
        record.ClearReceiveReward(id);  // else each load would pay; he earns the reward anew
    }
}
