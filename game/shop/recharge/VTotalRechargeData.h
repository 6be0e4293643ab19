// What the player has paid in all in one period of the event, and which of its gears he has claimed.
#pragma once
#include "game/activities/EventState.h"
#include "game/activities/VPeriodState.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/tables/defs/VTableTotalRecharge.h"

class VTotalRechargeData : public SaveRecord<VTotalRechargeData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    using EventState = VPeriodState;

    void OpenEvent(int periodId, int rechargeId, bool isNew);
    void CloseEvent();
    void AddCharge(float amount);
    void AddToPeriodBefore(float amount);  // for an order paid late: what it reaches is owed at once
    void ClaimGear(int gearIndex);
    void ClearGear();
    void OweChest(int chestId);
    List<int> TakeOwedChests();

    void FakeCharge() { _chargeNum += 10; }  // for debugging; nobody calls it yet

    int Id() const { return _id; }  // of the period
    int IdBefore() const { return _idBefore; }
    Row<VTableTotalRecharge::Entry> Recharge() const { return VTableManager::GetTotalRechargeByID(_rechargeId); }
    EventState State() const { return IsOpen() ? EventState::OPEN : EventState::CLOSE; }
    bool IsOpen() const { return _state == "OPEN"; }
    bool IsNew() const { return _isNew; }
    float ChargeNum() const { return _chargeNum; }
    const List<int>& PassGear() const { return _passGear; }
    bool OwesChests() const { return !_owedChests.empty(); }  // from a period that is over

private:
    SAVED(int, _id) = 0;
    SAVED(bool, _isNew) = false;
    SAVED(float, _chargeNum) = 0;
    SAVED(List<int>, _passGear);
    SAVED(std::string, _state) = "CLOSE";
    SAVED(int, _rechargeId) = 0;  // a row of total_recharge
    SAVED(List<int>, _owedChests);
    SAVED(int, _idBefore) = 0;
    SAVED(int, _rechargeIdBefore) = 0;
    SAVED(float, _chargeNumBefore) = 0;
};
