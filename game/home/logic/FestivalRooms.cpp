// The two rooms of the festival that runs, and what is left to settle of those that are over.
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"

void VGameHomeLogic::On(GameEvents::FestivalStateUpdated& e) {
    if (e.state == VFestivalState::Running) {
        TryUnlockFestivalRoom();
        Preferences.SetInt("Room_List_Festival_Available", 1);
    } else if (e.state == VFestivalState::Overtime && VFestivalHelper::IsDuringFestivalOvertime()) {
        TryUnlockFestivalRoom();
    }
}

void VGameHomeLogic::TryUnlockFestivalRoom() const {
    if (VFestivalHelper::CurrentRunningFestival().empty()) return;
    VOwnedHousesData& houses = ownHouses();
    const int firstId = VFestivalHelper::CurrentFestivalFirstRoom1();
    if (!VTableManager::GetRoomByID(firstId)) return;  // not every festival has a house
    auto first = houses.getUnlockedRoom(firstId);
    if (!first) {
        if (VFestivalHelper::FestivalActive() && _isInOwnHome && houses.currentRoom())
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

void VGameHomeLogic::CheckClearFestivalNewRoomHint() {
    const int roomId = _newRoomHint.getNewRoomIdInRoomListDialog();
    if (_newRoomHint.shouldShowHintInRoomListDialog() && VFestivalHelper::CheckDeprecatedFestivalRoom(roomId, nullptr))
        _newRoomHint.enterRoom(roomId);
}

// Who took the reward for a complete house that is not complete gets the currency to finish it.
void VGameHomeLogic::VerifyFestivalData() {
    VFestivalData& record = *VUserData::Current()->festivalData;
    for (auto festival : HouseQueries::GetFestivals()) {
        const std::string& id = festival->PlatformId;
        if (id.empty() || !record.IsReceiveCompleteReward(id)) continue;
        if (VFestivalHelper::CheckAllRoomFurGroupAndFurBuyComplete(id)) continue;
        const int owed = VFestivalHelper::GetAllRoomConsumeCurrencyTotalNum(id) -
                         VFestivalHelper::GetUnlockRoomConsumeCurrencyTotalNum(id);
        if (owed < 1 || !VTableManager::GetItemByID(festival->CurrencyId)) continue;
        Send(GameEvents::UserAddItem::Create(festival->CurrencyId, owed, "VerifyFestivalData"));
        record.ClearReceiveReward(id);
    }
}
