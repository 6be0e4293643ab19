#include "game/level/modes/LevelResults.h"

#include "engine/view/CalmFrame.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/ads/VAdLogic.h"
#include "game/brand/members/VBrandData.h"
#include "game/level/PlayRules.h"
#include "game/level/VEraseManager.h"
#include "game/level/dialogs/VM3GameLevelCompleteDialog.h"
#include "game/level/dialogs/VM3GameRestartDialog.h"
#include "game/level/modes/LevelFade.h"
#include "game/match3/game/M3LevelTableEntryExtension.h"
#include "game/match3/model/BoardEnums.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/VM3SavingPot.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableM3StageWeekly.h"
#include "game/tournament/VTournamentData.h"
#include "game/ui/VUIManager.h"

namespace VMatch3::LevelResults {
// ---- quests and achievements ----
void CountAchievement(EAchievementType type, int count, bool notify) {
    Send(VAchievementEvent::AchievementAction::Create(type, count, 0, notify));
}

static int SpecialsMade(const Play& play) { return play.combineSpecial - play.bonusTimeSpecial; }

void SendAchievementEvent(Play& play) {
    CountAchievement(EAchievementType::CreatLevelPron, play.TakeNew("specials achieved", SpecialsMade(play)));
    CountAchievement(EAchievementType::PlayGreatAudio, play.TakeNew("great", play.GreatAudioTime));
    CountAchievement(EAchievementType::PlayPrefectAudio, play.TakeNew("perfect", play.PrefectAudioTime));
}

void SendSuccessAchievementEvent(const Play& play) {
    CountAchievement(EAchievementType::PlayLevelEncourageAudioInOneLevel, play.EncourageAudioTime);
    CountAchievement(EAchievementType::CreatePronNumIn5Second, play.FiveSecondCreateMaxPronCount);
}

static void CountSpecials(Play& play) {
    CountQuest(VDailyTaskType::CombineElementsNTimes, play.TakeNew("specials", SpecialsMade(play)));
    CountQuest(VDailyTaskType::CombineSpecials, play.TakeNew("swaps", play.EraseStatisticsData.specialSwap));
}

static void CountWonPlay(Play& play) {
    CountSpecials(play);
    SendAchievementEvent(play);
    SendSuccessAchievementEvent(play);
    VUserData::Current()->NotifyDataChange();
}

void BookWin(Play& play) {
    CountWonPlay(play);
    CountQuest(VDailyTaskType::PassNLevels);
}

void BeginResult(Play& play) {
    VUIManager::ClearDialogs();
    CountWonPlay(play);
    Tracked<int>& withTheLastMove = VUserData::Current()->m3UserData->left0MoveNum;
    if (IsMainLine(play.gameMode) && play.successMoveLeft == 0) withTheLastMove = withTheLastMove + 1;
}

void BeginLoss(Play& play) {
    CountSpecials(play);
    LevelFade::PauseMusic(true);
    NotAsPlay([&] { SendAchievementEvent(play); });
    VUserData::Current()->NotifyDataChange();
}

void BookMainLineWin(Play& play) {
    BookWin(play);
    Send(GameEvents::AddNewInviteTaskProgress::Create("level", 1));
    if (play.gameMode != VGameMode::NORMAL) CountAchievement(EAchievementType::PassMasterLevel, 1, true);
}

bool TakeResult(const GameEvents::EraseGameFinish& result) {
    LevelFade::PauseMusic(true);
    VUserData::Current()->energyData->ClearTempEnergy();
    if (result.success) Send(GameEvents::PrepareGameSuccess::Create(result.runtime));
    return result.success;
}

// ---- the player's record ----
void CountWin(const Play& play) {
    VM3UserData& record = *VUserData::Current()->m3UserData;
    record.IncreaseWinCount();
    EnergyData& energy = *VUserData::Current()->energyData;
    energy.ClearTempEnergy();
    if (!play.extraMapData->isEnergyUnlimited)
        energy.IncreaseEnergy(VGameRuntime::GameConfig()->SuccessM3Energy, false);
}

void SendDebugCounts(int failedAttempts) {
    const int wins = VUserData::Current()->m3UserData->GetWinCount();
    Send(GameEvents::DebugSetValue::Create("m3(win,fail)", Format("{0},{1}", wins, failedAttempts)));
}

// ---- rewards ----
int BonusCoins(const Play& play) { return ToInt(std::floor(play.bonusScore)); }

int ChallengeTickets(const Play& play) {
    auto stage = VTableManager::GetM3StageWeeklyByID(play.stageId);
    return (stage ? stage->RewardTicket : 0) + BonusCoins(play) + play.recommendMoveScore;
}

int CoinsBeforeHardness(const Play& play) {
    int basic = play.RewardBasicCoin();
    for (const VLevelTargetData& target : play.goal.targets)
        if (target.target == VLvTarget::COIN)
            basic += target.current * VGameRuntime::GameConfig()->M3CoinLevelCoinValue;
    return play.glodMultiply * (basic + BonusCoins(play));
}

int LevelCoins(const Play& play) {
    auto level = VTableManager::GetM3LevelByID(play.levelId);
    return CoinsBeforeHardness(play) * (level ? M3LevelTableEntryExtension::GetLevelCoinMult(*level) : 1);
}

void PayCoins(Play& play, int coins, const char* source) {
    play.EraseStatisticsData.coinCollect = coins;
    if (const int more = play.TakeNew("coins", coins); more > 0)
        Send(GameEvents::UserAddItem::Create(VItemType::COIN, more, source));
}

int PayGems(Play& play, int basic, int hardLevel) {
    const int gems = basic + M3LevelTableEntryExtension::ExtraOf(hardLevel).gems;
    const char* source = hardLevel == HARD_GRADE         ? "hard_level"
                         : hardLevel == SUPER_HARD_GRADE ? "super_hard_level"
                                                         : "level";
    const int more = play.TakeNew("gems", gems);
    play.gemsPaid += more;
    if (more > 0) Send(GameEvents::UserAddItem::Create(VItemType::GEM, more, source));
    return gems;
}

void PayLostLevelBonus(Play& play) {
    const int day = play.extraMapData->UnSafeLvBonusDayInt, gems = VLostLevelHelp::GetUnSafeLvBonusGem();
    if (day <= 0 || gems <= 0) return;
    play.gemsPaid += gems;
    Send(GameEvents::UserAddItem::Create(VItemType::GEM, gems, "lost_recall"));
    VUserData::Current()->LostLevelData->ReceiveUnSafeLvBonus(day);
}

int FestivalMultiplier(const Play& play) {
    if (play.gameMode == VGameMode::ELITE) return M3LevelTableEntryExtension::GetOvertimeCurrencyMult();
    auto level = VTableManager::GetM3LevelByID(play.levelId);
    return level ? M3LevelTableEntryExtension::GetLevelFestivalCurrencyMult(*level) : 1;
}

int PayFestivalCurrency(Play& play, int multiplier) {
    const int count = play.festivalCurrencyPaid = play.festivalCurrencyCount * multiplier;
    if (const int more = play.TakeNew("festival", count); more > 0)
        Send(GameEvents::UserAddItem::Create(play.extraMapData->currencyId, more, "level"));
    return count;
}

// ---- timed events ----
void GrantPalaceKey() {
    if (!VPalaceHelper::IsPalaceRunning() || !VPalaceHelper::ShouldRefreshM3LevelKey()) return;
    VPalaceData& palace = *VUserData::Current()->PalaceData;
    VPalaceHelper::NoteMainLevelKey();
    palace.KeyData.IncreaseKeyNumber(1);
    Send(BiEvents::VGB_Palace_Key_Gain::Create("level", 1, palace.KeyData.KeyNum()));
}

void FeedPiggyBank(int coins, int basicCoins) { VPiggyBankHelper::SaveOfLevel(coins, basicCoins); }

// With the last goal the bank has saved from the coins that were due then. What it saves now, from all coins, takes the
// place of that.
void FeedPiggyBankInAll(int coins, int basicCoins, const Callback<>& then) {
    const VPiggyBankData& bank = *VPiggyBankHelper::PiggyBankData();
    const std::optional<BankSavingState> fed = VPiggyBankHelper::savingState();
    const int savedWithGoal = fed ? fed->afterCurrency - fed->beforeCurrency : 0;
    const int before = std::max(0, bank.CurrencyNum - savedWithGoal);  // he may have bought it meanwhile
    const auto saving = VPiggyBankHelper::SaveOfLevel(coins, basicCoins, savedWithGoal);
    const int after = bank.CurrencyNum;
    if (VPiggyBankHelper::IsPiggyBankActive())
        Send(BiEvents::VGB_PiggyBank::Create(bank.BankId, bank.EventId, "add", after, after - before, after, 1));
    if (!saving || saving->beforeFull) return then();
    VUIManager::PushDialog<VM3SavingPot>("M3_Saving_Pot")->ClosedEvent += then;
}

// ---- dialogs ----
Callback<bool> UnlessEnded(const Shared<Play>& play, const Callback<bool>& goOn) {
    return loose([=](bool wantsTo) { goOn(wantsTo && !play->IsLevelEnded()); });
}

// In a frame of its own: to win a level is enough for one.
void ShowLevelComplete(const Shared<Play>& play, int coins, const Callback<>& whenClosed) {
    auto show = [=] {
        if (VEraseManager::CurrentPlay() != play) return;
        VUIManager::PushDialog<VM3GameLevelCompleteDialog>("Game_Level_Complete_Dialog")
            ->Init(play, coins, play->attempts - 1, whenClosed);
    };
    RoutineExtensions::Execute(FrameOfItsOwn(), loose(show));
}

Callback<> IfStillThere(const Callback<>& action) {
    return loose([action, play = VEraseManager::CurrentPlay()] {
        if (play && VEraseManager::CurrentPlay() == play) action();
    });
}

void AfterFailureAdvert(const Callback<>& then) {
    Send(GameEvents::VGA_ShowInterstitial::Create(
        VAdLogic::INTERSTITIAL_SLOT_LEVEL_FAILED,
        loose([then = IfStillThere(then)] { RoutineExtensions::DoDelay(then, 0.2); })));
}

void ShowRestart(VGameMode mode, int levelId, const std::string& boosterId) {
    const bool isThere = mode == VGameMode::ELITE || VTableManager::GetM3LevelByID(levelId);
    if (!isThere) return Send(GameEvents::EraseEndLevel::Create(mode));  // new tables have taken it back
    VUIManager::PushDialog<VM3GameRestartDialog>("Game_Lose_Restart_Dialog")->Init(mode, levelId, 0, boosterId);
}

// ---- analytics ----
int MovesOrSecondsLeft(const Play& play, bool success) {
    if (play.mode() == VMapMode::TIME) return success ? play.successTimeLeft : ToInt(play.timeLeft);
    return success ? play.successMoveLeft : play.moveLeft;
}

static void ReportSettlement(const Play& play, bool success, const Awards& awards, bool isExit) {
    auto player = VUserData::Current();
    const VEraseMapExtraData& settings = *play.extraMapData;
    const StableTime endTime = success ? play.endTime : StableTime::Now();
    const int tournamentTotal = play.gameMode == VGameMode::EXTRALEVEL ? 0 : player->tournamentData->score();
    Send(BiEvents::VGB_SendSettleLevelBi::Create(
        play.levelId, success, endTime - play.startTime, awards.coins, MovesOrSecondsLeft(play, success),
        awards.bonusCoins, player->energyData->curValue(), player->GetCoins(), awards.festivalCurrency,
        player->GetFestivalCurrencys(settings.currencyId), play.startTime.Stamp(), play.UUID, settings.protectLevel,
        success ? "" : play.goal.GetTargetLeftBiMsg(), play.gameMode != VGameMode::NORMAL,
        play.EraseStatisticsData.tournamentScore, tournamentTotal, VActivityHelper::GetRunningActivities(),
        play.moveRealLimit, play.goal.resultAbstract(), play.goal.totalLeftTargetsCount(), isExit, settings.playType,
        awards.gems, player->BrandData->GuildId(), settings.mainLevelFileName));
}

void ReportWin(const Play& play, const Awards& awards) { ReportSettlement(play, true, awards, false); }

void ReportWinBesideMainLevels(const Play& play, int festivalCurrency) {
    ReportWin(play, {.gems = VLostLevelHelp::GetUnSafeLvBonusGem(), .festivalCurrency = festivalCurrency});
}

void ReportLoss(const Play& play, VEraseExitOption option) {
    ReportSettlement(play, false, {}, Any(option & VEraseExitOption::MANUALLY_EXIT));
}

void ReportBoosters(const Shared<Play>& play) { Send(GameEvents::EraseTracking::Create(play)); }
}  // namespace VMatch3::LevelResults
