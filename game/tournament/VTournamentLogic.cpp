#include "game/tournament/VTournamentLogic.h"

#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderLogic.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tournament/VMainTournamentRankDialog.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/race/VMainRaceRankDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VTournamentLogic, 640);

namespace {
constexpr const char* KEY_SHOW_TOURNAMENT_DETAIL = "show_tournament_detail_{0}";
constexpr const char* KEY_SHOW_TOURNAMENT_RACE_RANK = "show_tournament_race_rank_{0}";

VTournamentData& record() { return *VTournamentHelper::TournamentData(); }
int division() { return VTournamentHelper::IsTournamentDivision() ? *record().DivisionIndex : -1; }
int today() { return VTimeUtils::TimeToDateInt(LocalDate::Now()); }
}  // namespace

std::string VTournamentLogic::ActivityTag() const { return VTournamentHelper::ActivityTag; }
bool VTournamentLogic::IsEventRunning() const { return VTournamentHelper::IsOpen(); }
int VTournamentLogic::CurrentEventId() const { return record().TableEventId(); }

void VTournamentLogic::registerEvents() {
    VEventHelper::RegisterEventHandle(Ref<VTournamentLogic>(this));
    OfferPopDialog(this, VPopEvent::square_tournament_end, [this] { return ShowSettlement(); });
    OfferPopDialog(this, VPopEvent::square_tournament_detail, [this] { return ShowTournamentDetail(); });
    OfferPopDialog(this, VPopEvent::square_tournament_rank, [this] { return ShowRankAfterProgress(); });
    OfferPopDialog(this, VPopEvent::square_tournament_enter, [this] { return ShowRankAfterJoining(); });
    if (VBeginnerEventHelper::IsBeginnerEventRunningForTag(VTournamentHelper::ActivityTag)) UpdateTournamentData();
}

// ---- the state ----

void VTournamentLogic::UpdateOnTag(const std::string& tag) {
    if (tag.empty() || tag == VTournamentHelper::ActivityTag) UpdateTournamentData();
}
void VTournamentLogic::On(GameEvents::ActivityStart& e) { UpdateOnTag(e.activityTag); }
void VTournamentLogic::On(GameEvents::ActivityEnd& e) { UpdateOnTag(e.activityTag); }
void VTournamentLogic::On(GameEvents::ActivityStateUpdated& e) { UpdateOnTag(e.activityTag); }

void VTournamentLogic::On(GameEvents::ActivityBundleLoaded& e) {
    if (VGameRuntime::HasLoggedIn() && e.activityTag == VTournamentHelper::ActivityTag) UpdateTournamentData();
}

void VTournamentLogic::On(GameEvents::CloseTournamentRankDialog& e) {
    if (e.isUpdateState) UpdateTournamentData();
}

void VTournamentLogic::On(GameEvents::ResourceManagerExPreloadReady&) {
    if (VGameRuntime::HasLoggedIn()) UpdateTournamentData();
    TryManuallyLoadEventBundle();
}

void VTournamentLogic::On(GameEvents::LoginFinished&) {
    UpdateTournamentData();
    if (VTournamentHelper::IsOpen()) {
        if (record().score() > 0)
            ListNewestScore();  // what he has won without the server
        else if (VTournamentHelper::IsTournamentRaceType())
            SendTournamentRank({}, true);
    }
    TryManuallyLoadEventBundle();
}

// No tournament of the calendar opens while the last one waits for its settlement.
void VTournamentLogic::UpdateTournamentData() {
    CheckRankExpireClear();
    bool isBeginner = false;
    const int uniqueId = VTournamentHelper::GetTournamentEventId(isBeginner);
    if (uniqueId == -1)
        Close();
    else if (isBeginner)
        Open(true);
    else if (VTournamentHelper::IsSettlementNotCompleted() && VTournamentHelper::IsLastTableEntryNull())
        record().lastRankId = "";  // nobody can settle it
    else if (!VTournamentHelper::IsSettlementNotCompleted() &&
             VActivityHelper::IsActivityResourceLatestAndLoaded(VTournamentHelper::ActivityTag))
        Open(false);
    Send(GameEvents::TournamentUpdateState::Create(VTournamentHelper::TournamentState()));
}

// Before the login nobody knows whether it is over: then it only rests. That of a beginner ends on this device.
void VTournamentLogic::Close() {
    VTournamentHelper::SetTournamentState(VTournamentState::CLOSE);
    const bool isOverForSure = record().IsBeginner() || (VCalenderLogic::Initialized() && VGameRuntime::HasLoggedIn());
    if (!isOverForSure) return;
    Preferences.Delete(VMainRaceRankDialog::KEY_LAST_SCORE);
    if (!record().Close()) return;
    if (record().lastRankId->empty()) PayWithoutAPlace();
    if (VTournamentHelper::IsTournamentRaceType())
        Send(BiEvents::VGB_SendTournamentRaceBi::Create("end", std::to_string(record().CloseEventUniqueId()), 0,
                                                        record().score(), VTournamentHelper::TournamentTarget(),
                                                        record().LastTableEventId, 0));
    Send(BiEvents::VGB_SendTournamentRankEnd::Create("end", *record().lastRankId, 0, record().score(),
                                                     record().EventUniqueId(), record().LastTableEventId, -1));
}

void VTournamentLogic::Open(bool isBeginner) {
    VTournamentHelper::SetTournamentState(VTournamentState::OPEN);
    const int uniqueId =
        isBeginner ? VBeginnerEventHelper::CurrentEventId() : EventNow::Of(VTournamentHelper::ActivityTag).uniqueId;
    if (uniqueId == record().EventUniqueId()) return;
    const bool isAnotherOpen =
        record().EventUniqueId() > 0 && record().EventUniqueId() != record().CloseEventUniqueId();
    if (isAnotherOpen && !isBeginner) return Close();  // the new one opens with the next update
    OpenRecord(uniqueId, isBeginner);
    Send(BiEvents::VGB_SendTournamentRankBegin::Create("start", "", record().score(),
                                                       VTournamentHelper::TournamentCountDown(),
                                                       record().EventUniqueId(), record().TableEventId(), division()));
}

void VTournamentLogic::OpenRecord(int uniqueId, bool isBeginner) {
    int tournamentId = -1, divisionIndex = -1;
    int eventId = uniqueId;
    if (isBeginner) {
        if (auto row = VTableManager::GetBeginnerEventByID(eventId))
            TryParse(row->GetEventParamByIndex(1), tournamentId);
    } else {
        auto row = EventNow::Of(VTournamentHelper::ActivityTag).RunningRow();
        eventId = row ? row->Id : -1;
        tournamentId = VTournamentHelper::GetTournamentIdForEventParam(eventId, divisionIndex);
    }
    if (!VTableManager::GetTournamentByID(tournamentId)) return;
    record().Open({uniqueId, eventId, isBeginner}, tournamentId);
    if (divisionIndex >= 0) record().DivisionIndex = divisionIndex;
    Send(GameEvents::EventOpen::Create(VTournamentHelper::ActivityTag));
}

bool VTournamentLogic::CheckRankExpireClear(int days) {
    if (!VTournamentHelper::IsSettlementNotCompleted() || record().IsBeginner() || !Clocks::AreCertain()) return false;
    const int64_t since = ServerTime::Now() - ServerTime(record().lastrankCloseTime());
    if (since <= int64_t{days} * VTimeUtils::One_Day_Second) return false;
    Log::Info("Tour ExpireClear");
    PayWithoutAPlace();
    record().ExpireClear();
    return true;
}

// What is left to show of the last one stands in a bundle that nobody loads any more.
void VTournamentLogic::TryManuallyLoadEventBundle() {
    if (VTournamentHelper::IsOpen() || !VTournamentHelper::HasSomethingAfterTheEnd()) return;
    const std::string bundle = VTournamentHelper::GetTournamentBundlePath();
    if (VEventHelper::IsReadyOrNotNeeded(bundle)) return;
    Log::Info("[Tour] {0} TryManuallyLoadBundle bundleName:{1}", VTournamentHelper::ActivityTag, bundle);
    Send(GameEvents::ActivityLoadBundleManually::Create(bundle));
}

void VTournamentLogic::On(GameEvents::TournamentGetDivisionTourId& e) {
    int index = -1;
    e.callBack(e.eventEntry ? VTournamentHelper::GetTournamentIdForEventParam(e.eventEntry->Id, index) : -1);
}

// ---- scores ----

// Until he is on the list a level without points counts too: with it he joins.
void VTournamentLogic::On(GameEvents::AddTournamentScore& e) {
    if (!e.isTournamentOpend || !VTournamentHelper::IsOpen()) return;
    if (VTournamentHelper::GetTourmentType() == "race")
        Send(BiEvents::VGB_SendTournamentRaceBi::Create("gain", std::to_string(record().EventUniqueId()), -1,
                                                        record().score(), VTournamentHelper::TournamentTarget(),
                                                        VTournamentHelper::GetTournamentTableEventId(), e.addScore));
    if (e.addScore <= 0 && !record().isFirstRequest) return;
    const int before = record().score();
    record().AddScore(e.addScore);
    const int shown = std::max(VTournamentHelper::GetChangeScore(VTournamentHelper::ChangeScoreKey::FlyAnim), 0);
    VTournamentHelper::UpdateChangeScore(shown + record().score() - before);  // a level scores again in its bonus
    ListNewestScore();
}

// His points were lost on their way, or the list's answer: without its name nobody finds it once the tournament is
// over.
void VTournamentLogic::On(GameEvents::GameToHome&) {
    const bool isListed = _isAddScoreRequestRank && !record().currentRankId->empty();
    if (VTournamentHelper::IsOpen() && record().score() > 0 && !isListed) ListNewestScore();
}

void VTournamentLogic::ListNewestScore() {
    _isAddScoreRequestRank = false;
    auto onRank = loose([](bool ok, const Shared<UIRankData>& list, bool) {
        if (!ok || !list) return;
        record().RequestDone();
        VTournamentHelper::UpdateCurRank(static_cast<int>(list->selfRank));
    });
    auto ask = [this, onRank](bool ok) {
        if (!ok) return;
        _isAddScoreRequestRank = true;
        RequestTournamentRank(onRank);
    };
    SendTournamentRank(own(ask), false);
}

// Not after a won level, whose points have brought the list already.
void VTournamentLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    using enum VPopCondition;
    const bool isMoment =
        e.isEnter && (e.condition == logged_in || e.condition == m3_fail || e.condition == switch_room);
    if (!isMoment || !VTournamentHelper::IsCommon() || record().isFirstRequest) return;
    std::string rankSubId = record().currentRankId;
    if (VTournamentHelper::IsSettlementNotCompleted())
        rankSubId = record().lastRankId;
    else if (VTournamentHelper::IsEndShowRank())
        rankSubId = record().EndShowRankId();
    else if (!VTournamentHelper::IsOpen())
        return;
    auto update = [](bool ok, const Shared<UIRankData>& list, bool) {
        if (!ok || !list) return;
        VTournamentHelper::UpdateCurRank(static_cast<int>(list->selfRank));
        Send<GameEvents::TournamentUpdateRank>();
    };
    RequestTournamentRank(loose(update), rankSubId);
}

// ---- dialogs that open by themselves ----

static bool claimFirstShow(const char* key) {
    const std::string name = Format(key, record().EventUniqueId());
    if (Preferences.GetInt(name) == 1) return false;
    Preferences.SetInt(name, 1);
    return true;
}

Ref<VGameDialogBase> VTournamentLogic::ShowTournamentDetail() {
    if (!VTournamentHelper::IsOpen()) return nullptr;
    const std::string type = VTournamentHelper::GetTourmentType();
    if (type == "common" && record().isFirstRequest && !VUIManager::FindDialogByName("Main_Tournament_Detail_Dialog") &&
        claimFirstShow(KEY_SHOW_TOURNAMENT_DETAIL))
        return VTournamentHelper::ShowTournamentDetailDialog();
    if (type != "race" || VGameRuntime::IsOffline() || VUIManager::FindDialogByName("Main_Race_Rank_Dialog") ||
        !claimFirstShow(KEY_SHOW_TOURNAMENT_RACE_RANK))
        return nullptr;
    auto dialog = VUIManager::PushDialog<VMainRaceRankDialog>(
        "Main_Race_Rank_Dialog", {.bundleName = VTournamentHelper::GetTournamentBundlePath()});
    dialog->Init(nullptr);
    return dialog;
}

// When he has reached a place that pays, or the first one; else once a day.
Ref<VGameDialogBase> VTournamentLogic::ShowRankAfterProgress() {
    const bool isListed = VTournamentHelper::IsOpen() && record().lastRankId->empty() &&
                          !VTournamentHelper::IsTournamentRaceType() && _lastRequestRankData &&
                          !record().isFirstRequest && record().IsReceiveJoinRankReward;
    if (!isListed) return nullptr;
    const bool isNews = record().isFirstRewardRank() || record().isFirstNumOne();
    const bool isNewDay = Preferences.GetInt(KEY_SHOW_COOMON_TOURNAMENT_RANK) != today();
    if (!isNews && !isNewDay) return nullptr;
    return ShowRank();
}

Ref<VGameDialogBase> VTournamentLogic::ShowRankAfterJoining() {
    const bool hasJustJoined = VTournamentHelper::IsOpen() && !record().isFirstRequest &&
                               !record().IsReceiveJoinRankReward && !VTournamentHelper::IsTournamentRaceType();
    return hasJustJoined ? ShowRank() : nullptr;
}

Ref<VGameDialogBase> VTournamentLogic::ShowRank() {
    auto dialog = VTournamentHelper::ShowOpenMainTournamentRankDialog();
    if (record().isFirstRewardRank()) record().ForgetFirstRewardRank();
    if (record().isFirstNumOne()) record().ForgetFirstNumOne();
    Preferences.SetInt(KEY_SHOW_COOMON_TOURNAMENT_RANK, today());
    return dialog;
}
