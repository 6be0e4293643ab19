#include "game/activities/lostlevel/VLostLevelHelp.h"

#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/queries/Search.h"

using Help = VLostLevelHelp;

Ptr<VLostLevelData> Help::LostLevelData() {
    auto player = VUserData::Current();
    return player ? player->LostLevelData.get() : nullptr;
}

bool Help::IsOpenLostLevelReward() { return VGameRuntime::Feature()->IsLostLevelWarning == 1; }

// ---- today ----

int Help::GetRewardCountDown() { return static_cast<int>(GetTime().Date().AddDays(1) - GetTime()); }

bool Help::IsOpenTodayUnSafeReward() {
    auto record = LostLevelData();
    return record && record->IsCanReceiveReward() && !record->IsUnSafeRewardClaimed(GetNowInt()) &&
           IsOpenLostLevelReward();
}

bool Help::IsOpenTodayUnSafeLvBonus() {
    auto record = LostLevelData();
    return record && !record->IsUnSafeLvBonusClaimed(GetNowInt()) && IsOpenLostLevelReward();
}

int Help::GetOpenUnSafeLvBonusDayInt() { return IsOpenTodayUnSafeLvBonus() ? GetNowInt() : -1; }

int Help::GetUnSafeLvBonusCount() {
    auto record = LostLevelData();
    return record ? record->GetUnSafeLvBonusCount(GetNowInt()) : 0;
}

int Help::GetUnSafeLvBonusGem() {
    auto record = LostLevelData();
    return record && record->Profile() ? record->Profile()->LostLevelBonusGem : 0;
}

// ---- profiles ----

// "3;10" holds 3 to 9, and "10;-1" all from 10 on.
static bool holds(const std::string& range, int number) {
    const auto limits = GameUtils::SplitStringToIds(range, ';');
    return limits.Count() == 2 && number >= limits[0] && (limits[1] == -1 || number < limits[1]);
}

Help::Profile Help::GetEntryForLvNumRegion(int passLvNum) {
    return First(VTableManager::GetLostLevelWarning().entries,
                 [&](Profile row) { return holds(row->FirstDayLevel, passLvNum); });
}

// Whoever has no profile yet (id) gets none here: the first day gives him one.
Help::Profile Help::GetEntryForNowLvNum(int id, int passLvNum, int dayNum) {
    if (dayNum <= 1 || !VTableManager::GetLostLevelWarningByID(id)) return nullptr;
    return Greatest(&VTableLostLevelWarning::Entry::Id,
                    Where(VTableManager::GetLostLevelWarning().entries,
                          [&](Profile row) { return holds(row->GetPassLevelNormalByIndex(dayNum - 2), passLvNum); }));
}
