// The player's snack bar: what he has in stock, and how far he is with the dishes of the day. Each period begins with
// an empty stock. A day whose target was reached makes the next one's higher.
#pragma once
#include "game/activities/VBaseEventData.h"

class VSnackBarEventData : public SaveRecord<VSnackBarEventData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;
    using Recipe = Row<VTableSnackRecipe::Entry>;

    struct SnackMaterialData : SaveRecord<SnackMaterialData> {
        SAVED(int, _id) = 0;
        SAVED(int, _count) = 0;
    };

    // ---- the day; it turns when somebody asks ----
    int TodayFoodCount();
    void CountFood();
    int TargetLevel() const { return _targetLevel; }  // from 0
    bool TakeReward() const { return _takeReward; }   // the day's chest is paid
    bool CanRise() const;                             // there is a higher target with a better chest
    void Upgrade();                                   // from now on the day's chest counts as paid
    void Report(const char* reason, int cooked) const;

    // ---- the stock ----
    int GetMaterialCount(int id) const;
    Dict<int, int> GetMaterialCopy() const;  // how much he has of each material
    int GainMaterial(int id, int count);     // answers how much he has then
    int CostMaterial(int id, int count);     // answers what is left; when he has less than that: 0, and takes nothing
    void CookRecipe(Recipe recipe);          // whoever calls it has made sure that he has enough

    // ---- what the last level brought, until the home screen has shown it ----
    bool GetNewMaterial() const { return _newMaterialId >= 1 && _newMaterialCount > 0; }
    int NewMaterialId() const { return _newMaterialId; }
    int NewMaterialCount() const { return _newMaterialCount; }
    void CheckNewMaterial();

protected:
    void NewOpen(const EventDataArgs& args) override;

private:
    void UpdateTodayFoodCount();

    SAVED(int, _lastRefreshTime) = 0;  // the last day that was seen, as the midnight 24 hours before it began
    SAVED(int, _todayFoodCount) = 0;
    SAVED(int, _targetLevel) = 0;
    SAVED(int, _newMaterialId) = 0;
    SAVED(int, _newMaterialCount) = 0;
    SAVED(bool, _takeReward) = false;
    SAVED(List<SnackMaterialData>, _materials);
};
