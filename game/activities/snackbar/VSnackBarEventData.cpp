#include "game/activities/snackbar/VSnackBarEventData.h"

#include "engine/data/Codec.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableSnackMaterial.h"

// The day as saves know it: they have always kept the midnight that began the day before.
static int todayInSaves() { return GameDate::Now().AddDays(-1).Date().Stamp(); }

void VSnackBarEventData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    _lastRefreshTime = todayInSaves();
    _todayFoodCount = _targetLevel = 0;
    _newMaterialId = _newMaterialCount = 0;
    _takeReward = false;
    _materials.clear();
}

// ---- the day ----

int VSnackBarEventData::TodayFoodCount() {
    UpdateTodayFoodCount();
    return _todayFoodCount;
}

void VSnackBarEventData::UpdateTodayFoodCount() {
    const int today = todayInSaves();
    const auto dayOf = &GameDate::FromStamp;
    if (!Clocks::IsLaterDay(dayOf(_lastRefreshTime), dayOf(today))) return;
    Log::Info("[SnackBarEventData] UpdateTodayFoodCount now:{0},last:{1}", today, _lastRefreshTime);
    _lastRefreshTime = today;
    const int cooked = std::exchange(_todayFoodCount, 0);
    if (_takeReward && CanRise()) ++_targetLevel;
    if (State() == EventState::Open) Report("reset", cooked);
    _takeReward = false;
    NotifyDataChange();
}

void VSnackBarEventData::Report(const char* reason, int cooked) const {
    Send(BiEvents::VGB_SnackBar::Create(EventId(), UniqueId(), reason, Format("cook_limit_{0}", _targetLevel + 1),
                                        cooked));
}

bool VSnackBarEventData::CanRise() const { return _targetLevel < VTableSnackBar::Entry::CookLimitCount - 1; }

void VSnackBarEventData::Upgrade() {
    _takeReward = true;
    NotifyDataChange();
}

void VSnackBarEventData::CountFood() {
    UpdateTodayFoodCount();
    ++_todayFoodCount;
    NotifyDataChange();
}

// ---- the stock ----

int VSnackBarEventData::GetMaterialCount(int id) const {
    auto line = std::ranges::find(_materials, id, &SnackMaterialData::_id);
    return line == _materials.end() ? 0 : line->_count;
}

Dict<int, int> VSnackBarEventData::GetMaterialCopy() const {
    Dict<int, int> stock;
    for (auto material : VTableManager::GetSnackMaterial().entries) stock[material->Id] = 0;
    for (const SnackMaterialData& line : _materials) stock[line._id] = line._count;
    return stock;
}

int VSnackBarEventData::GainMaterial(int id, int count) {
    auto line = std::ranges::find(_materials, id, &SnackMaterialData::_id);
    if (line == _materials.end()) {
        SnackMaterialData added;
        added._id = id;
        _materials.push_back(added);
        line = _materials.end() - 1;
    }
    line->_count += count;
    _newMaterialId = id;
    _newMaterialCount = count;
    NotifyDataChange();
    return line->_count;
}

int VSnackBarEventData::CostMaterial(int id, int count) {
    auto line = std::ranges::find(_materials, id, &SnackMaterialData::_id);
    if (line == _materials.end() || line->_count < count) return 0;
    line->_count -= count;
    NotifyDataChange();
    return line->_count;
}

void VSnackBarEventData::CheckNewMaterial() {
    _newMaterialId = _newMaterialCount = 0;
    NotifyDataChange();
}

void VSnackBarEventData::CookRecipe(Recipe recipe) {
    for (const auto& [id, units] : VSnackBarHelper::MaterialsOf(recipe)) {
        const int left = CostMaterial(id, units);
        Send(BiEvents::VGB_SnackBar_CookingCost::Create(EventId(), UniqueId(), id, units, left));
    }
    CountFood();
}
