#include "game/activities/pass/VBattlePassLogic.h"

#include "game/account/VPrivilegeManager.h"
#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/pass/PassGift.h"
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/level/PlayRules.h"
#include "game/level/VEraseManager.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VBattlePassLogic, 660);

using Helper = VBattlePassHelper;

static VBattlePassData& record() { return *Helper::EventData(); }
static int passOf(Helper::EventRow event) { return GameUtils::TryToConvertStringToInt(event->GetEventParamByIndex(1)); }

void VBattlePassLogic::registerEvents() {
    VEventHelper::RegisterEventHandle(Ref<VBattlePassLogic>(this));
    VMenuButtonManager::Instance().SetVisible(VMenuButtonId::BATTLE_PASS, true);
    DefineProperty<BattlePassProp::State>([] { return BattlePassProp::State::Create(record().state()); });
    FollowEvent(this, ActivityTag(), [this](const EventNow&) {
        CheckState();
        if (_awaitsSeason) GoOnToNextSeason();
    });
    OfferPopDialog(this, VPopEvent::battlepass_passlevel, [this] { return OfferFarewell(); });
    OfferPopDialog(this, VPopEvent::battlepass_detail, [this] { return OfferDialog(); });
}

// ---- when to look at the calendar ----

// A season that had ended before he first came gets no farewell.
void VBattlePassLogic::On(GameEvents::LoginFinished&) {
    if (record().isFirstCheckFinished) return;
    CheckState();
    record().isFirstCheckFinished = true;
    if (!Helper::IsActivityOpen()) record().isFinished = true;
}

// Seasons are named by their first day: 20240309.
EventNow VBattlePassLogic::SeasonNow() {
    EventNow now = EventNow::Of(Helper::ActivityTag);
    now.uniqueId = now.runs ? VActivityHelper::GetLoopActivityUniqueId(now.row->Id) : Helper::NoSeason;
    return now;
}

static PeriodStep stepInto(const EventNow& season) {
    return season.StepFrom(record().state() == VPeriodState::OPEN, record().id());
}

// New rows may be taken back while their season runs. What he has reached and bought in it counts in those that run
// now.
static void leaveRowsTakenBack(const EventNow& season) {
    const bool isSame = season.runs && season.uniqueId == record().id();
    if (isSame && !VTableManager::GetBattlePassByID(record().battlePassId()))
        record().GoOnWith(passOf(season.row), season.row->Id);
}

void VBattlePassLogic::CheckState() {
    const EventNow now = SeasonNow();
    const bool isUnknown = now.runs && !VTableManager::GetBattlePassByID(passOf(now.row));
    if (!Helper::IsBattlePassSupport() || isUnknown) return Close();
    leaveRowsTakenBack(now);
    switch (stepInto(now)) {
        case PeriodStep::None: return;
        case PeriodStep::OpenNew: return Open(now.uniqueId, now.row->Id, true);
        case PeriodStep::Reopen: return Open(now.uniqueId, now.row->Id, false);
        case PeriodStep::Close: return Close();
    }
}

// ---- seasons ----

// Analytics reads the last day as 20240309, and seconds where the calendar does not know the season.
static void reportNewSeason(int uniqueId, int eventId) {
    auto period = VUserData::Current()->calenderData->GetRunningEvent(eventId);
    const int end = period ? period->endTime() : GameDate::Now().Stamp();
    Send(BiEvents::VGB_BattlePassState::Create(std::to_string(uniqueId), end, std::to_string(eventId)));
}

void VBattlePassLogic::Open(int uniqueId, int eventId, bool isNew) {
    if (isNew) Close();
    const bool mayBegin =
        record().canOpenBattlePass || VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenBattlePass);
    auto event = VTableManager::GetEventByID(eventId);
    if ((isNew && !mayBegin) || !event) return;
    if (isNew) record().RememberSeason(Helper::GetLevelByScore(record().score));
    record().Open(uniqueId, passOf(event), eventId, isNew);
    NotifyProperty<BattlePassProp::State>();
    TakePassOfLateOrder();
    Send(GameEvents::EventOpen::Create(ActivityTag()));
    NotifyHaveReward();
    GiveEnergyBack();
    if (isNew) reportNewSeason(uniqueId, eventId);
}

void VBattlePassLogic::TakePassOfLateOrder() {
    if (!record().OwnsNextPass || record().isBoughtCredit) return;
    record().OwnsNextPass = false;
    Send<GameEvents::BattlePassBuy>();
}

// Also when another season opens: the end of that one overwrites what is kept here.
void VBattlePassLogic::GiveEnergyBack() {
    EnergyData& energy = *VUserData::Current()->energyData;
    const int kept = static_cast<int>(record().LastEnergy);
    if (kept < 1) return;
    energy.IncreaseEnergy(kept, false);
    record().LastEnergy = 0;
}

// A pass that is closed stays as it is: a save that every start changes would be in conflict with that of another
// phone.
void VBattlePassLogic::Close() {
    if (record().state() == VPeriodState::CLOSE) return NotifyProperty<BattlePassProp::State>();
    EnergyData& energy = *VUserData::Current()->energyData;
    const int raisedLimit = record().isBoughtCredit ? energy.BattlePassMaxEnergy() : 0;
    record().Close();
    NotifyProperty<BattlePassProp::State>();
    record().LastEnergy = energy.BattlePassEnergyLimit(raisedLimit);
}

// The season begins without its announcement, which may have to wait for other windows. Calendar and bundle may still
// be on their way.
void VBattlePassLogic::BeginSeason() {
    if (!Helper::IsActivityOpen() && stepInto(SeasonNow()) == PeriodStep::OpenNew) {
        record().canOpenBattlePass = true;
        CheckState();
    }
    _awaitsSeason = !Helper::IsActivityOpen();
}

// Rewards that he has left are noted in the season that they are from, so the next one begins a frame later.
void VBattlePassLogic::GoOnToNextSeason() {
    if (VMatch3::VEraseManager::IsInM3()) return;
    CheckState();
    if (SettleSeason())
        RoutineExtensions::ExecuteNextFrame(own([this] { BeginSeason(); }));
    else
        BeginSeason();
}

Ref<VGameDialogBase> VBattlePassLogic::TryStartSeason() {
    BeginSeason();
    const EventNow now = EventNow::Of(ActivityTag());
    if (!now.runs || !Helper::IsActivityOpen() || record().alreadyShowStartDialog) return nullptr;
    record().alreadyShowStartDialog = true;
    if (record().isBoughtCredit || record().Poped) return nullptr;  // he has found it by himself
    return VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Battle_Pass_Start_Dialog",
                                                             {.bundleName = now.row->OtaBundle});
}

void VBattlePassLogic::On(GameEvents::ClickBattlePassIcon&) {
    Helper::ShowBattlePassDialog(Helper::GetCurBattlePassBundleName());
}

// ---- score ----

void VBattlePassLogic::On(GameEvents::EraseStartGame& e) {
    if (VMatch3::IsMainLine(e.gameMode) && record().state() == VPeriodState::OPEN)
        record().currentLevelPlayCount = record().GetPlayCountByLevel(e.levelId) + 1;
}

// Heard before the level's mode forgets the attempts, since this logic came later.
void VBattlePassLogic::On(GameEvents::EraseLevelWon& e) {
    const VMatch3::VEraseRuntimeData& play = *e.runtime;
    if (!VMatch3::IsMainLine(play.gameMode)) return;
    const auto begun = play.Noted<Helper::Begun>();
    if (!begun || record().state() != VPeriodState::OPEN) return Helper::SetLastScore(0);
    const int attempt = record().GetPlayCountByLevel(play.levelId);
    const int score = Helper::ScoreOfWin(play.levelId, play.gameMode, attempt, begun->pointsRatio);
    Helper::SetLastScore(score);
    record().currentLevelPlayCount = 0;
    // The score goes by the double points of the level's start, the report by those of now.
    Send(BiEvents::VGB_Battlepass_Point::Create(
        record().score + score, play.UUID, score, record().isBoughtCredit ? 1 : 0,
        VBattlePassDoublePointHelper::IsActivityOpen() ? "battlepass_double" : "common"));
    Send(GameEvents::BattlePassAddScore::Create(score));
}

void VBattlePassLogic::On(GameEvents::EraseGameFinish& e) {
    if (!e.success && VMatch3::IsMainLine(e.runtime->gameMode)) Helper::SetLastScore(0);
}

void VBattlePassLogic::On(GameEvents::BattlePassAddScore& e) {
    const int before = record().score;
    record().score = before + e.addScore;
    record().isReachNewLevel = Helper::CheckIsLevelUp(before, record().score);
    NotifyHaveReward();
}

// ---- what he has not seen yet ----

void VBattlePassLogic::NotifyHaveReward() {
    const bool waits = std::ranges::any_of(Helper::GetRewardsNotClaimed(),
                                           [](int level) { return level <= record().unlockRewardLevel; });
    VMenuButtonManager::Instance().SetNotify(VMenuButtonId::BATTLE_PASS, waits);
}

void VBattlePassLogic::RememberUnlocked() {
    if (!Helper::IsActivityOpen()) return;
    record().unlockRewardLevel = Helper::GetLevelByScore(record().score);
    NotifyHaveReward();
}

void VBattlePassLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    const List<VPopCondition> occasions{VPopCondition::logged_in, VPopCondition::m3_pass, VPopCondition::m3_fail};
    if (!occasions.Contains(e.condition)) return;
    if (e.isEnter) {
        GoOnToNextSeason();
        PassGift::SendWhatIsOwed();
        _willPop = Helper::IsActivityOpen() && record().isReachNewLevel;
    } else {
        StopHoldingCounters();
        if (_willPop) RememberUnlocked();  // what the queue had no turn for counts as seen too
    }
}
