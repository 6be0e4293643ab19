#include "game/activities/lostlevel/VLostLevelData.h"

#include "engine/data/Codec.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/runtime/VGameRuntime.h"

using Help = VLostLevelHelp;

VLostLevelData::VLostLevelData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VLostLevelData::FromJson(const Json& from) {
    SaveRecord::FromJson(from);
    std::erase_if(_dailyPassLvDatas, [](const PassLvData& day) { return day._dayInt == -1; });
}

// ---- recording ----

bool VLostLevelData::IsRecordedToday() const {
    return !_dailyPassLvDatas.empty() && _dailyPassLvDatas.back()._dayInt == Help::GetNowInt();
}

Ptr<const VLostLevelData::PassLvData> VLostLevelData::InitSameDay() {
    if (IsRecordEnd) return nullptr;
    const int today = Help::GetNowInt();
    auto known = std::ranges::find(_dailyPassLvDatas, today, &PassLvData::_dayInt);
    if (known != _dailyPassLvDatas.end()) return &*known;
    if (_dailyPassLvDatas.Count() >= RECORDED_DAYS) {
        Log::Info("lostLevel RecordEnd");
        IsRecordEnd = true;
        Clear();
        return nullptr;
    }
    PassLvData day;
    day._dayInt = today;
    _dailyPassLvDatas.push_back(day);
    RefreshData(true);
    NotifyDataChange();
    return &_dailyPassLvDatas.back();
}

void VLostLevelData::AddPassLevel(int delta) {
    if (!InitSameDay()) return;
    auto today = std::ranges::find(_dailyPassLvDatas, Help::GetNowInt(), &PassLvData::_dayInt);
    today->_num = std::max(0, today->_num + delta);
    RefreshData(false);
    NotifyDataChange();
}

void VLostLevelData::Clear() {
    _id = -1;
    _dailyPassLvDatas.clear();
    _serialPassLvFlag.clear();
    ClearRewards();
}

void VLostLevelData::ClearRewards() {
    _unSafeReward.clear();
    _unSafeLvBonus.Clear();
    NotifyDataChange();
}

void VLostLevelData::RefreshData(bool isInit) {
    UpdateId();
    if (_id < 1 || _dailyPassLvDatas.Count() < 2 || !Profile()) return;
    UpdateUnSafeState();
    SendSafeBi(isInit);
}

// ---- his profile: that of the first day, until some later days in a row fit others on the same side of it ----

void VLostLevelData::UpdateId() {
    if (_id < 0 && _dailyPassLvDatas.Count() == 2)
        if (auto first = Help::GetEntryForLvNumRegion(_dailyPassLvDatas[0]._num)) _id = first->Id;
    if (_id < 1 || _dailyPassLvDatas.Count() < 2) return;
    MoveProfile();
    FlagToday();
}

void VLostLevelData::MoveProfile() {
    if (_serialPassLvFlag.empty() || _serialPassLvFlag.back()._dayInt == Help::GetNowInt()) return;
    auto isAbove = [this](const FlagLvData& flag) { return flag._id > _id; };
    const bool wasAbove = isAbove(_serialPassLvFlag.back());
    int run = _serialPassLvFlag.Count() - 1;  // where the days begin that were all on this side
    while (run > 0 && isAbove(_serialPassLvFlag[run - 1]) == wasAbove) --run;
    if (run > 0 || _serialPassLvFlag.Count() != VGameRuntime::GameConfig()->LostLevelTransDay) {
        _serialPassLvFlag.erase(_serialPassLvFlag.begin(), _serialPassLvFlag.begin() + run);
        return;
    }
    const auto [least, most] = std::ranges::minmax(_serialPassLvFlag, {}, &FlagLvData::_id);
    const int nearest = wasAbove ? least._id : most._id;
    Log::Info("lostLevel  updateId newId:{0} oldId:{1}", nearest, _id);
    _id = nearest;
    _serialPassLvFlag.clear();
}

void VLostLevelData::FlagToday() {
    const PassLvData& today = _dailyPassLvDatas.back();
    auto row = Help::GetEntryForNowLvNum(_id, today._num, _dailyPassLvDatas.Count());
    if (!row) return;
    if (_serialPassLvFlag.empty() || _serialPassLvFlag.back()._dayInt != today._dayInt) {
        FlagLvData flag;
        flag._dayInt = today._dayInt;
        _serialPassLvFlag.push_back(flag);
    }
    _serialPassLvFlag.back()._id = row->Id;
}

// ---- unsafe days ----

// Today is unsafe until he has won more levels than on the last day that he played, less a tolerated drop.
void VLostLevelData::UpdateUnSafeState() {
    const int index = _dailyPassLvDatas.Count() - 2;
    const int before = _dailyPassLvDatas[index]._num;
    const int reference = before >= 1 ? before : Profile()->GetPassLevelStandardByIndex(index);
    const float kept = 1 - static_cast<float>(Profile()->GetPassLevelLostByIndex(index)) / 10000;
    const int threshold = ToInt(std::ceil(static_cast<float>(reference) * kept));
    PassLvData& today = _dailyPassLvDatas.back();
    today._isUnSafe = threshold >= today._num;
    Log::Info("lostLevel UpdateUnSafeState lastPassNum:{0} lostLvNum:{1} curLvNum:{2} curIsUnSafe:{3}", before,
              threshold, today._num, today._isUnSafe);
}

void VLostLevelData::SendSafeBi(bool isInit) const {
    int inARow = 0;
    for (int day = 1; day < _dailyPassLvDatas.Count(); ++day)
        inARow = _dailyPassLvDatas[day]._isUnSafe ? inARow + 1 : 0;
    Send(BiEvents::VGB_Lost_Recall::Create(_dailyPassLvDatas.Count(), inARow, isInit, IsCanRegisterNotification()));
}

bool VLostLevelData::AreUnSafe(int firstDay, int count) const {
    for (int day = firstDay; day < firstDay + count; ++day)
        if (!_dailyPassLvDatas[day]._isUnSafe) return false;
    return true;
}

// The first day never counts: there is none before it to compare it with.
bool VLostLevelData::IsCanRegisterNotification() const {
    const int confirming = VGameRuntime::GameConfig()->LostLevelConfirmDays, days = _dailyPassLvDatas.Count();
    return days > confirming && IsRecordedToday() && AreUnSafe(days - confirming, confirming);
}

bool VLostLevelData::IsCanReceiveReward() const {
    const int confirming = VGameRuntime::GameConfig()->LostLevelConfirmDays, days = _dailyPassLvDatas.Count();
    return days > confirming + 1 && IsRecordedToday() && AreUnSafe(days - 1 - confirming, confirming);
}

// ---- the reward ----

void VLostLevelData::ReceiveUnSafeReward(int day, bool isRegress) {
    if (IsUnSafeRewardClaimed(day)) return;
    _unSafeReward.push_back(day);
    if (!isRegress && !_unSafeLvBonus.Has(day)) _unSafeLvBonus[day] = 0;
    NotifyDataChange();
}

bool VLostLevelData::IsUnSafeLvBonusClaimed(int day) const { return GetUnSafeLvBonusCount(day) <= 0; }

void VLostLevelData::ReceiveUnSafeLvBonus(int day) {
    if (!_unSafeLvBonus.Has(day)) return;
    ++_unSafeLvBonus[day];
    NotifyDataChange();
}

int VLostLevelData::GetUnSafeLvBonusCount(int day) const {
    return Profile() && _unSafeLvBonus.Has(day) ? Profile()->LostLevelBonusLevel - _unSafeLvBonus.At(day) : 0;
}
