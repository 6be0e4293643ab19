// The cakes that won levels have baked in this period, and the pool that the next ones are drawn from.
#pragma once
#include "game/activities/VBaseEventData.h"
#include "game/tables/defs/VTableBakeCake.h"

class VBakeCakeEventData : public SaveRecord<VBakeCakeEventData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;
    using Recipe = Row<VTableBakeCake::Entry>;

    struct CakeData : SaveRecord<CakeData> {
        MEMBER_ENUM(States, Increase, Decrease, Lock, Normal, Empty)  // Lock: he has never had one
        States State() const;

        SAVED(int, Id) = 0;
        SAVED(int, Count) = 0;
        SAVED(int, OldCount) = 0;  // where the bakery begins to count; -1: he had never had one
    };

    // ---- the cakes ----
    void ReceiveCake(int cakeId, int count);
    int CostCake(int cakeId, int count);  // what is left; -1, and nothing is taken, when he has fewer
    int GetCakeCount(int cakeId) const;   // -1: he has never had one
    const CakeData* GetCakeData(int cakeId) const;
    int TotalCakeNum() const;
    void ClearCakeList();  // who calls it changes the save anyway

    // ---- exchanging a group of cakes for a chest ----
    static List<int> GroupOf(Recipe recipe);
    int GetExchangeCount(Recipe recipe) const;  // how many chests he can have; -1: he has never had one of the cakes
    bool ExchangeCakeForChest(Recipe recipe, int count, const Callback<int, int>& taken);  // a cake, and what is left
    int ChestCount() const { return _chestCount; }                                         // exchanged in this period

    // ---- what the player has not seen yet ----
    bool IsHaveNew(int cakeId) const;
    void CheckNewCake();                            // marks all as seen
    int LastCakeId() const { return _lastCakeId; }  // below 1: he has seen all
    bool HaveBrandNew() const { return _haveBrandNew; }
    bool IsLastCakeShown() const { return _isLastCakeShown; }  // beside the home screen's button
    void MarkLastCakeShown() { _isLastCakeShown = true; }

    // ---- the pool ----
    const Dict<int, int>& CakePool() const { return _cakePool; }  // how many are left of each; -1: it comes later
    void FillPool(const Dict<int, int>& cakes);
    void SetInPool(int cakeId, int count);
    int LevelPassNum() const { return _levelPassNum; }  // cakes baked since the pool was filled
    void PassLevel();
    void ClearPassNum();

    // ---- the end of the retired event ----
    int LastEndId() const { return _lastEndId; }  // its period, until that is settled; 0: there is nothing to settle
    void CompletedSettlement();

    std::string DumpCakeInfo() const;
    SAVED_AS("_isShowStartDialog", Tracked<bool>, IsShowStartDialog) { _userData };

protected:
    void NewOpen(const EventDataArgs& args) override;
    void RealClose() override;

private:
    CakeData* find(int cakeId);

    SAVED(List<CakeData>, _cakes);
    SAVED(int, _lastCakeId) = 0;
    SAVED(bool, _haveBrandNew) = false;
    SAVED(int, _lastEndId) = 0;
    SAVED(int, _chestCount) = 0;
    SAVED(Dict<int, int>, _cakePool);
    SAVED(int, _levelPassNum) = 0;
    NOT_SAVED(bool, _isLastCakeShown) = true;  // the last cake of an earlier run was shown then
};
