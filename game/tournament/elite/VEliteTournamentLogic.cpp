#include "game/tournament/elite/VEliteTournamentLogic.h"

#include "engine/data/Json.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/level/dialogs/VMainNewLevelOpenDialog.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tournament/OnlineLevelInfos.h"
#include "game/tournament/RankMessages.h"
#include "game/tournament/RankRows.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/tournament/VTourRankDataTool.h"
#include "game/tournament/elite/VMainEliteTournamentOpenDialog.h"
#include "game/tournament/elite/VMainEliteTournamentRankDialog.h"
#include "game/tournament/leaderboards/VRankLogic.h"
#include "game/ui/VUIManager.h"

LOGIC(VEliteTournamentLogic, 960);

using Elite = VEliteTournamentHelper;

namespace {
constexpr const char* DetailDialogKey = "Elite_Rank_Dialog";
constexpr const char* StartDialogKey = "Elite_Start_Dialog";
constexpr const char* MissingListKey = "Elite_Missing_List";

VEliteTourData& eliteRecord() { return *Elite::EventData(); }
std::string idOfEvent() { return std::to_string(eliteRecord().EventId()); }
std::string idOfPeriod() { return std::to_string(eliteRecord().UniqueId()); }
const Requests::About eliteTournament[] = {{"/v2/rank/update", &idOfPeriod}, {"/v2/rank/list", &idOfPeriod}};

bool isShownInPeriod(const char* dialog) { return Preferences.GetInt(dialog + idOfPeriod()) == 1; }
void markShown(const char* dialog) { Preferences.SetInt(dialog + idOfPeriod(), 1); }

// Whoever has missed a reward writes to the support: this tells them what happened.
struct Settlement {
    bool pays = false, hasExpired = false;
};
void reportSettlement(Settlement settlement) {
    constexpr int lastThatShouldBePaid = 10;
    const int rank = eliteRecord().CurSelfRank();
    const bool isUnpaid = !settlement.pays && rank >= 1 && rank <= lastThatShouldBePaid;
    Dict<std::string, std::string> facts;
    facts["ranking"] = std::to_string(rank);
    facts["eventId"] = idOfEvent();
    facts["uniqueId"] = idOfPeriod();
    facts["rankId"] = eliteRecord().RankId();
    facts["rankSubId"] = eliteRecord().RankSubId();
    facts["rankCloseTime"] = std::to_string(eliteRecord().RankCloseTime());
    facts["eventState"] = NameOf(eliteRecord().State());
    facts["isReachRewardRank"] = facts["isOpenDialog"] = Format("{0}", settlement.pays);
    facts["fromExpire"] = Format("{0}", settlement.hasExpired);
    facts["normalTime"] = GameDate::Now().Text();
    facts["localTime"] = LocalDate::Now().Text();
    facts["isErrorState"] = Format("{0}", isUnpaid);
    facts["isTournamentEntryNull"] = Format("{0}", !Elite::TournamentEntry());
    Send(BiEvents::VGB_Elite_Debug::Create(facts));
}
}  // namespace

std::string VEliteTournamentLogic::ActivityTag() const { return Elite::ActivityTag; }
bool VEliteTournamentLogic::IsEventRunning() const { return Elite::IsEventRunning(); }
Ptr<VEliteTourData> VEliteTournamentLogic::EventData() const { return Elite::EventData(); }

void VEliteTournamentLogic::Init() {
    for (VPopEvent kind : {VPopEvent::all_pass_tournament_start, VPopEvent::all_pass_new_level})
        OfferPopDialog(this, kind, [this, kind] { return OnTryPopDialog(kind); });
    OfferPopDialog(this, VPopEvent::all_pass_tournament_detail, [this] { return OfferSettlement(); });
    Repeat(1, [this] {
        if (VGameRuntime::IsOffline() || !Elite::IsEventSettling() || !IsLastRankExpire()) return;
        reportSettlement({.hasExpired = true});
        CompleteSettlement();
    });
}

// ---- released levels ----

bool VEliteTournamentLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    if (!Elite::IsPassAll() || Elite::IsEventSettling()) return true;
    return VBaseTourLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState);
}

// An announcement would end the settlement unpaid.
bool VEliteTournamentLogic::CheckBlockNoticeEvent(VActivityState) { return Elite::IsEventSettling(); }

List<std::string> VEliteTournamentLogic::GetEventManuallyBundleNames() {
    return Elite::IsEventSettling() ? List<std::string>{Elite::BundleName()} : List<std::string>();
}

void VEliteTournamentLogic::On(VEliteTourEvent::LevelInfosGot& e) {
    auto infos = Shared<VJson::OnlineLevelInfos>::Make();
    infos->ReadEncodedJsonString(TextOf(*e.gameConfig, "levelinfos"));
    if (infos->GetMaxLevel(VUserData::Current()->abTestGroup) >= 0) TakeLevelInfos(infos);
}

void VEliteTournamentLogic::TakeLevelInfos(const Shared<VJson::OnlineLevelInfos>& infos) {
    Elite::SetMaxLevelInfo(infos);
    RefreshEventState();
    if ((Elite::IsEventRunning() || Elite::IsEventSettling()) && !Elite::IsPassAll()) Elite::DelayNewLevelOpen();
}

// ---- the ranking ----

void VEliteTournamentLogic::On(GameEvents::LoginFinished&) {
    if (!Elite::IsEventRunning()) return;
    eliteRecord().SyncRank(eliteRecord().CurSelfRank());
    Send<VEliteTourEvent::SelfRankChanged>();
    if (eliteRecord().Score() > 0) ListNewestScore();  // what he has won without the server
}

// His points were lost on their way, or the list's answer: without its name nobody finds it once the tournament is
// over.
void VEliteTournamentLogic::On(GameEvents::GameToHome&) {
    const bool isListed = _isNewestScoreSent && !eliteRecord().RankSubId().empty();
    if (Elite::IsEventRunning() && eliteRecord().Score() > 0 && !isListed) ListNewestScore();
}

void VEliteTournamentLogic::On(VEliteTourEvent::AddRankScore& e) {
    if (!Elite::IsEventRunning())  // it has ended during the level
        return Log::Info("[VEliteTournamentLogic] AddScore failed, tour not open !");
    if (e.AddScore <= 0) return Log::Error("[VEliteTournamentLogic] AddScore failed, Score<=0 !");
    eliteRecord().AddScore(e.AddScore);
    Elite::SetLastScore(e.AddScore);
    Send(BiEvents::VGB_Elite_Tournament_Point::Create(idOfEvent(), idOfPeriod(), e.UUID, e.AddScore,
                                                      eliteRecord().Score(), VBrandHelper::BrandData()->GuildId(),
                                                      std::to_string(eliteRecord().RankCloseTime())));
    ListNewestScore();
}

void VEliteTournamentLogic::ListNewestScore() {
    _isNewestScoreSent = false;
    auto onRank = loose([](bool ok, const Shared<UIRankData>& list) {
        if (!ok || !list) return;
        eliteRecord().NoteList(list->rankSubId, list->rankCloseTime);
        eliteRecord().UpdateRank(static_cast<int>(list->selfRank));
    });
    SendUserRank(own([this, onRank](bool ok) {
        if (!ok) return;
        _isNewestScoreSent = true;
        Send<VEliteTourEvent::OnRankScoreUpdate>();
        RequestRankList(onRank, "");
    }));
}

void VEliteTournamentLogic::SendUserRank(Callback<bool> callback) {
    auto row = Elite::TournamentEntry();
    if (!row || row->RankId.empty() || eliteRecord().Score() <= 0) return callback(true);
    Ref<VUserData> player = VUserData::Current();
    VGameNetwork::UpdateRank(row->RankId, player->GetUserId(), eliteRecord().Score(),
                             static_cast<int>(VRankLogic::RankUpdateMode::Force), {player->GetLevel()}, callback);
}

void VEliteTournamentLogic::RequestRankList(Callback<bool, Shared<UIRankData>> callback, const std::string& rankSubId) {
    auto row = Elite::TournamentEntry();
    if (VGameRuntime::IsOffline() || !row) return callback(false, nullptr);
    auto onReply = own([this, callback](bool ok, const std::optional<VJson::RankData>& reply) {
        const bool hasRows = ok && reply && reply->rankList && !reply->rankList->empty();
        if (hasRows)
            ShowServerRank(*reply, callback);
        else
            callback(false, nullptr);
    });
    VGameNetwork::RequestRank(row->RankId, 0, -1, 0, onReply, rankSubId);
}

void VEliteTournamentLogic::ShowServerRank(const VJson::RankData& reply,
                                           const Callback<bool, Shared<UIRankData>>& callback) {
    const UIRankData::Rows players = RankRows::From(*reply.rankList, eliteRecord().Score());
    auto list = Shared<UIRankData>::Make(reply.rankId, reply.rankSubId, reply.selfRank, players, reply.rankOpenTime,
                                         reply.rankCloseTime);
    VTourRankDataTool::FillRankListWithRobot(
        *list, Elite::TournamentEntry(),
        {.now = ServerTime::Now().Number(), .offsetTime = eliteRecord().NormalOffsetWhenRankOpen()});
    RankRows::AskForOtherPlayers(players, loose([callback, list](bool ok) { callback(ok, ok ? list : nullptr); }));
}

// A dialog's wish. The first list of a period is the one that he joins. Once it is over, the server would answer for
// the next one to whoever has never seen its name.
void VEliteTournamentLogic::On(VEliteTourEvent::RequestRankList& e) {
    if (Elite::IsEventSettling() && e.RankSubId.empty()) return e.Callback(false, nullptr);
    auto ask = [this, answer = e.Callback, rankSubId = e.RankSubId, isJoining = eliteRecord().NotInRank()](bool ok) {
        if (!ok && isJoining) return answer(false, nullptr);
        auto take = [this, answer, isJoining](bool isThere, const Shared<UIRankData>& list) {
            if (!isThere && Elite::IsEventSettling() && !VGameRuntime::IsOffline()) markShown(MissingListKey);
            if (isThere && list && isJoining) EnterRank(*list);
            answer(isThere, list);
        };
        RequestRankList(own(take), rankSubId);
    };
    const bool wouldCountForTheNext = Elite::IsEventSettling();
    if (!wouldCountForTheNext && (Elite::IsEventRunning() || eliteRecord().NotInRank()))
        SendUserRank(own(ask));
    else
        ask(true);
}

// Points that he won before, or without the server, stay his.
void VEliteTournamentLogic::EnterRank(const UIRankData& list) {
    const int points = eliteRecord().Score();
    eliteRecord().EnterRank(list.rankId, list.rankSubId, static_cast<int>(list.selfRank), list.rankCloseTime);
    if (points > 0) eliteRecord().AddScore(points);
    Send(BiEvents::VGB_Elite_Tournament_Begin::Create(idOfEvent(), idOfPeriod(), list.rankSubId, points,
                                                      Elite::GetCountDown()));
}

// ---- the end ----

void VEliteTournamentLogic::On(VEliteTourEvent::TryToReceiveRankAward&) {
    if (!Elite::IsEventSettling()) return;
    const int rank = eliteRecord().CurSelfRank();
    const bool pays = Elite::IsReachRewardRank(rank);
    if (pays) {
        const int chest = Elite::GetChestOfRank(rank);
        Log::Info("[VEliteTournamentLogic] OnTryToReceiveRankAward take chest:{0}", chest);
        constexpr const char* slot = "master_tournament";
        const ChestRewards::Items items = ChestRewards::Draw({chest});
        VChestRewardDialog::PushOver(
            VUIManager::FindDialogByName("Main_All_Pass_Elite_Tournament_Rank_Dialog"), items,
            {.slot = slot,
             .title = GameUtils::Localization("TID_CODE_ALL_PASS_ELITE_TOURNAMENT_REWARD_TITLE"),
             .desc = GameUtils::Localization("TID_CODE_ALL_PASS_ELITE_TOURNAMENT_REWARD_DESC", rank),
             .rawTxt = true});
        ChestRewards::Report(slot, chest, items);
    }
    reportSettlement({.pays = pays});
    CompleteSettlement();
}

bool VEliteTournamentLogic::IsLastRankExpire() const {
    constexpr int days = 14;
    const int64_t since = ServerTime::Now() - ServerTime(eliteRecord().RankCloseTime());
    return since > int64_t{days} * VTimeUtils::One_Day_Second;
}

void VEliteTournamentLogic::CompleteSettlement() {
    Send(BiEvents::VGB_Elite_Tournament_End::Create(idOfEvent(), idOfPeriod(), eliteRecord().RankSubId(),
                                                    eliteRecord().Score(), eliteRecord().CurSelfRank()));
    Elite::GetAndClearLastScore();
    eliteRecord().CompletedSettlement();
    Send<VEliteTourEvent::SettlementCompleted>();
    RefreshEventState();
}

// ---- dialogs ----

Ref<VGameDialogBase> VEliteTournamentLogic::OnTryPopDialog(VPopEvent kind) {
    if (VGameRuntime::IsOffline() || !Elite::IsOtaBundleReady()) return nullptr;
    RefreshEventState();
    if (kind == VPopEvent::all_pass_new_level) return TryPopNewLevel();
    auto announcement = TryPopTourStartDialog();
    return announcement ? announcement : TryPopTourDetailDialog();
}

Ref<VGameDialogBase> VEliteTournamentLogic::OfferSettlement() {
    if (VGameRuntime::IsOffline() || !Elite::IsOtaBundleReady()) return nullptr;
    RefreshEventState();
    return Elite::IsEventSettling() ? ShowSettlement() : nullptr;
}

// Its window has shown him once that the server has no list. Until there is one again it stays away.
Ref<VGameDialogBase> VEliteTournamentLogic::ShowSettlement() {
    if (!isShownInPeriod(MissingListKey)) return ShowDetailDialog({});
    RequestRankList(loose([key = MissingListKey + idOfPeriod()](bool isThere, const Shared<UIRankData>&) {
        if (isThere) Preferences.Delete(key);
    }),
                    eliteRecord().RankSubId());
    return nullptr;
}

Ref<VGameDialogBase> VEliteTournamentLogic::TryPopTourStartDialog() {
    if (!Elite::IsEventRunning() || !eliteRecord().NotInRank() || isShownInPeriod(StartDialogKey)) return nullptr;
    markShown(StartDialogKey);
    return VUIManager::PushDialogIfNotExist<VMainEliteTournamentOpenDialog>(VMainEliteTournamentOpenDialog::TEMPLATE,
                                                                            {.bundleName = Elite::BundleName()});
}

Ref<VGameDialogBase> VEliteTournamentLogic::TryPopTourDetailDialog() {
    if (!Elite::IsEventRunning() || !eliteRecord().NotInRank() || isShownInPeriod(DetailDialogKey)) return nullptr;
    markShown(DetailDialogKey);
    return ShowDetailDialog({});
}

Ref<VGameDialogBase> VEliteTournamentLogic::TryPopNewLevel() {
    if (!Elite::IsNewLevelDelay()) return nullptr;
    return VUIManager::PushDialogIfNotExist<VMainNewLevelOpenDialog>("Main_New_Level_Open_Dialog",
                                                                     {.bundleName = Elite::BundleName()});
}

Ref<VGameDialogBase> VEliteTournamentLogic::ShowDetailDialog(const Callback<Callback<>>& callback) {
    if (!Elite::IsOtaBundleReady()) {
        GameUtils::Prompt("TID_CODE_EVENT_RES_DOWNLOADING");
        if (callback) callback({});
        return nullptr;
    }
    auto dialog = VUIManager::PushDialogIfNotExist<VMainEliteTournamentRankDialog>(
        "Main_All_Pass_Elite_Tournament_Rank_Dialog", {.bundleName = Elite::BundleName()});
    if (dialog) dialog->Init(callback);
    return dialog;
}
