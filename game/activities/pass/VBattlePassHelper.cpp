#include "game/activities/pass/VBattlePassHelper.h"

#include "game/account/VPrivilegeManager.h"
#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/Search.h"
#include "game/ui/VUIManager.h"

using Helper = VBattlePassHelper;
namespace Tables = VTableManager;

static bool isPrivileged() { return VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenBattlePass); }

Ptr<VBattlePassData> Helper::EventData() { return VUserData::Current()->battlePassData.get(); }

// ---- rows ----

Helper::Pass Helper::GetBattlePassEntry() {
    if (auto pass = Tables::GetBattlePassByID(EventData()->battlePassId())) return pass;
    auto event = isPrivileged() ? VGameTableTools::GetFirstBattlePassEvent() : nullptr;
    return event ? Tables::GetBattlePassByID(GameUtils::TryToConvertStringToInt(event->GetEventParamByIndex(1)))
                 : nullptr;
}

List<Helper::PassLevel> Helper::GetBattleLevelEntries(int battlePassId) {
    return Where(Tables::GetBattlePassLevel().entries, [&](auto row) { return row->BattlePassId == battlePassId; });
}

// Also of a last season whose own row is no longer published: what he has reached there is still his.
static List<Helper::PassLevel> levelsOfSeason() {
    auto pass = Helper::GetBattlePassEntry();
    return Helper::GetBattleLevelEntries(pass ? pass->Id : Helper::EventData()->battlePassId());
}

Helper::PassLevel Helper::GetBattlePassLevelEntry(int battlePassId, int rewardLevel) {
    return First(Tables::GetBattlePassLevel().entries,
                 [&](auto row) { return row->BattlePassId == battlePassId && row->Level == rewardLevel; });
}

// A season comes again. Who has its picture or frame from the last time gets the free reward twice in place of that.
int Helper::PaidChestOf(PassLevel level) {
    const auto rewards = VChestUtils::AllThatMayCome(Tables::GetChestByID(level->ChestPaidId));
    const bool hasIt = !rewards.empty() && VChestUtils::WithoutOwnedLooks(rewards).empty();
    return hasIt ? level->ChestFreeId : level->ChestPaidId;
}

int Helper::ChestOf(PassLevel level, bool isFree) {
    if (!level) return -1;
    if (isFree) return level->ChestFreeId;
    const bool isClaimed = EventData()->IsRewardClaimed(level->Level, false);
    return isClaimed ? EventData()->PaidChestClaimed(level->Level, level->ChestPaidId) : PaidChestOf(level);
}

Helper::EventRow Helper::GetBattlePassEvtEntry() { return Tables::GetEventByID(EventData()->eventId()); }

Helper::EventRow Helper::GetCurBattlePassEvtEntry() {
    for (int id : VActivityHelper::CurrentActivities(false))
        if (auto event = Tables::GetEventByID(id); event && VActivityHelper::TagOf(event) == ActivityTag) return event;
    return nullptr;
}

Row<VTableIapStore::Entry> Helper::GetBattlePassIapEntry() {
    auto pass = GetBattlePassEntry();
    return pass ? Tables::GetIapStoreByID(pass->IapId) : nullptr;
}

std::string Helper::GetCurBattlePassBundleName() {
    auto event = GetBattlePassEvtEntry();
    return event && !GameUtils::IsConfigStringNull(event->OtaBundle) ? event->OtaBundle : "";
}

VBattlePassType Helper::GetBattlePassType(int battlePassId) {
    auto event = First(Tables::GetEvent().entries, [id = std::to_string(battlePassId)](auto row) {
        return VActivityHelper::TagOf(row) == ActivityTag && row->GetEventParamByIndex(1) == id;
    });
    return event ? PassTheme::OfBundle(event->OtaBundle).type : VBattlePassType::None;
}

// ---- score and levels ----

static List<Helper::PassLevel> inOrder() { return SortedBy(&VTableBattlePassLevel::Entry::Level, levelsOfSeason()); }

int Helper::GetLevelByScore(int score) {
    if (score < 1) return 0;
    int needed = 0, last = 0;
    for (auto row : inOrder()) {
        needed += row->Credit;
        if (needed > score) return row->Level - 1;
        last = row->Level;
    }
    return last;
}

int Helper::GetScoreByLevel(int level) {
    int needed = 0;
    for (auto row : levelsOfSeason())
        if (row->Level <= level) needed += row->Credit;
    return needed;
}

int Helper::GetScoreOnThisLevel(int level) {
    auto row = First(levelsOfSeason(), [&](auto row) { return row->Level == level; });
    return row ? row->Credit : 0;
}

int Helper::GetBattlePassMaxLevel() {
    auto pass = GetBattlePassEntry();
    if (!pass) pass = Tables::GetBattlePassByID(1);  // without a season the first pass counts
    auto last = pass ? Greatest(&VTableBattlePassLevel::Entry::Level, GetBattleLevelEntries(pass->Id)) : nullptr;
    return last ? std::max(0, last->Level) : 0;
}

bool Helper::IsReachedMaxLevel() { return GetLevelByScore(EventData()->score) >= GetBattlePassMaxLevel(); }

// ---- what a won level is worth ----

static int factorOfDifficulty(int levelId, Helper::GameMode gameMode) {
    constexpr int hard = 1, superHard = 2;
    auto level = gameMode == Helper::GameMode::NORMAL ? Tables::GetM3LevelByID(levelId) : nullptr;
    auto pass = Helper::GetBattlePassEntry();
    if (!level || !pass) return 1;
    if (level->HardLevel == hard) return pass->CreditMultHard;
    return level->HardLevel == superHard ? pass->CreditMultSuperhard : 1;
}

int Helper::ScoreOfWin(int levelId, GameMode gameMode, int attempt, std::optional<float> pointsRatio) {
    const int credit =
        VGameRuntime::GameConfig()->GetBattlePassLevelCreditByIndex(std::clamp(attempt, 1, AttemptOfLeastScore) - 1);
    const int score = factorOfDifficulty(levelId, gameMode) * credit;
    return pointsRatio ? static_cast<int>(*pointsRatio * static_cast<float>(score)) : score;
}

int Helper::CalcAddScore(int levelId, GameMode gameMode, bool isNextPlay) {
    const int attempt = EventData()->GetPlayCountByLevel(levelId) + (isNextPlay ? 1 : 0);
    return ScoreOfWin(levelId, gameMode, attempt, VBattlePassDoublePointHelper::RunningRatio());
}

bool Helper::WouldLevelUp(int levelId, GameMode gameMode) {
    const int score = EventData()->score;
    return CheckIsLevelUp(score, score + GetCurrentLevelCount(levelId, gameMode));
}

bool Helper::VerifyRuntimeData(const VMatch3::VEraseRuntimeData& runtime, bool mustOpenStatus, bool maxLevelIgnore,
                               bool (*supportModeHandle)(GameMode)) {
    if (!supportModeHandle(runtime.gameMode)) return false;
    const bool isOpen = mustOpenStatus ? IsActivityOpen() : bool(runtime.Noted<Begun>());
    return isOpen && CalcAddScore(runtime.levelId, runtime.gameMode, false) > 0 &&
           !(maxLevelIgnore && IsReachedMaxLevel());
}

bool Helper::HaveNewScore() {
    return EventData()->state() == VPeriodState::OPEN && _lastAddedScore >= 1 && !IsReachedMaxLevel();
}

// ---- rewards ----

List<int> Helper::GetRewardsNotClaimed() {
    if (levelsOfSeason().empty()) return {};
    const VBattlePassData& record = *EventData();
    List<int> levels;
    for (int level = 0, reached = GetLevelByScore(record.score); level <= reached; ++level)
        if (record.IsRewardLeft(level, true) || record.IsRewardLeft(level, false)) levels.push_back(level);
    return levels;
}

bool Helper::IsFirstCanClaimReward(int level) {
    if (level == 0) return !EventData()->IsRewardClaimed(0, true);
    for (int before = 0; before < level; ++before)
        if (!EventData()->IsRewardClaimed(before, true)) return false;
    return true;
}

bool Helper::IsBigRewardLevel(int level) {
    auto row = First(levelsOfSeason(), [&](auto row) { return row->Level == level; });
    return row && row->IsPaidChestBig == 1;
}

int Helper::GetNextLevelWithSpecialReward(int thisLevel) {
    int last = 0;
    for (auto row : levelsOfSeason()) {
        if (row->Level > thisLevel && row->IsPaidChestShow == 1) return row->Level;
        last = std::max(last, row->Level);
    }
    return last;
}

std::optional<VChestRewardItem> Helper::GetExtraChestRewardItem(int battlePassId) {
    auto pass = Tables::GetBattlePassByID(battlePassId);
    if (!pass || pass->ExtraChestPaidId <= 0) return {};
    const auto items = VChestUtils::AllThatMayCome(Tables::GetChestByID(pass->ExtraChestPaidId));
    return items.Count() == 1 ? std::optional(items[0]) : std::nullopt;
}

std::optional<VChestRewardItem> Helper::HaveExtraPaidChest() {
    auto pass = GetBattlePassEntry();
    return pass ? GetExtraChestRewardItem(pass->Id) : std::nullopt;
}

bool Helper::IsFreeSteps(const std::optional<VChestRewardItem>& extra) {
    return extra && VUserDataUtils::GetSubType(extra->ItemEntry) == VItemType::BOOSTER &&
           extra->ItemEntry->TypeParam == VMatch3::VEraseDefine::BOOSTER_MORE_STEP;
}

Dict<VItemType, int> Helper::GetBattlePassTotalItemNum(int battlePassId, bool isPaid) {
    Dict<VItemType, int> totals;
    for (auto row : GetBattleLevelEntries(battlePassId))
        for (auto& item : VChestUtils::AllThatMayCome(Tables::GetChestByID(ChestOf(row, !isPaid))))
            totals[VUserDataUtils::GetSubType(item.ItemEntry)] += item.Count;
    return totals;
}

static Row<VTableItem::Entry> firstPaidItem(VItemType kind) {
    for (auto row : levelsOfSeason()) {
        auto chest = Tables::GetChestByID(row->ChestPaidId);
        if (!chest) continue;
        for (int itemId : chest->ItemId)
            if (auto item = Tables::GetItemByID(itemId); item && VUserDataUtils::GetSubType(item) == kind) return item;
    }
    return nullptr;
}

std::string Helper::GetAvatarIcon() {
    auto item = firstPaidItem(VItemType::HEAD_SCULPTURE);
    return item ? VGameTableTools::GetAvatarIconPath(item) : "";
}

std::string Helper::GetAvatarFrameIcon() {
    auto item = firstPaidItem(VItemType::HEAD_FRAME);
    return item ? item->Icon : "";
}

int Helper::GetBattlePassEnergyAddSum() {
    auto pass = GetBattlePassEntry();
    return pass ? pass->EnergyAddNum : 0;
}

// ---- open, supported, for how long ----

bool Helper::IsActivityOpen() { return EventData()->state() == VPeriodState::OPEN || isPrivileged(); }

bool Helper::IsBattlePassSupport() { return isPrivileged() || Tables::GetFeatureByID(1)->IsBattlePassOpen == 1; }

bool Helper::GoldenNameOpen() {
    auto pass = GetBattlePassEntry();
    return pass && pass->GoldName == 1 && IsActivityOpen() && IsBattlePassSupport();
}

bool Helper::IsResourceReady(const std::string& bundleName) { return VEventHelper::IsReadyOrNotNeeded(bundleName); }

bool Helper::IsNeedDownloadResource(const std::string& bundleName) {
    return !bundleName.empty() && !VEventHelper::IsOtaDownloadedOrReady(bundleName, false);
}

static std::optional<GameDate> endOfSeason() {
    if (!Helper::IsActivityOpen()) return {};
    auto period = VUserData::Current()->calenderData->GetRunningEvent(Helper::EventData()->eventId());
    return period ? std::optional(period->dateEndTime) : std::nullopt;
}

ServerTime Helper::GetEndTime() {
    auto end = endOfSeason();
    return end ? ServerTime::Of(*end) : ServerTime(-1);
}

int Helper::GetUTCEndTime() {
    auto end = endOfSeason();
    return end ? end->Stamp() : -1;
}

int Helper::ActivityCountDown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

bool Helper::IsAnyBattlePassPrenoticing() { return EventNow::Of(ActivityTag).IsAnnounced(); }

int Helper::BattlePassPrenoticeCountdown() { return 0; }

Ref<VGameDialogBase> Helper::ShowBattlePassDialog(const std::string& otaBundle) {
    EventData()->Poped = true;
    return VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Battle_Pass_Dialog", {.bundleName = otaBundle});
}
