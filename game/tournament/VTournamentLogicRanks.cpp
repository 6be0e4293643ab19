// The tournament's list on the server. A beginners' tournament is not there: its list is made here.
#include "game/activities/pass/VBattlePassData.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tournament/RankRows.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/VTournamentLogic.h"
#include "game/tournament/leaderboards/VRankLogic.h"

namespace {
VTournamentData& rankRecord() { return *VTournamentHelper::TournamentData(); }
std::string idOfPeriod() { return std::to_string(rankRecord().EventUniqueId()); }
const Requests::About tournament[] = {{"/v2/rank/update", &idOfPeriod}, {"/v2/rank/list", &idOfPeriod}};

// The server has no rows of the list that is to be settled. That may pass; the list is lost when the server still has
// none half a day later. Answers whether it is lost.
bool noteRefusal() {
    constexpr const char* KEY_REFUSED = "tournament_list_refused_at";
    constexpr int64_t halfADay = VTimeUtils::One_Day_Second / 2;
    const std::string list = *rankRecord().lastRankId + " ";
    const std::string noted = Preferences.GetString(KEY_REFUSED);
    if (noted.starts_with(list))
        return ServerTime::Now() - ServerTime(ParseLong(noted.substr(list.size()))) >= halfADay;
    Preferences.SetString(KEY_REFUSED, list + std::to_string(ServerTime::Now().Stamp()));
    return false;
}

std::string rankId() {
    auto row = VTournamentHelper::GetTournamentTableEntry();
    return row ? row->RankId : "";
}
}  // namespace

void VTournamentLogic::SendTournamentRank(Callback<bool> callback, bool isChangeRequest) {
    auto answered = loose([callback, isChangeRequest](bool ok) {
        if (ok && isChangeRequest) rankRecord().RequestDone();
        callback(ok);
    });
    if (VTournamentHelper::IsBeginner()) return answered(true);
    Ref<VUserData> player = VUserData::Current();
    VGameNetwork::UpdateRank(rankId(), player->GetUserId(), rankRecord().score(),
                             static_cast<int>(VRankLogic::RankUpdateMode::Force), {player->GetLevel()}, answered);
}

// A dialog's wish. What he has scored goes to the server first, so that he finds himself where he belongs.
void VTournamentLogic::On(GameEvents::RequestTournamentRank& e) {
    const RankAnswer deliver = loose([callback = e.callback](bool, const Shared<UIRankData>& list, bool isForgotten) {
        callback(list, isForgotten);
    });
    auto ask = [this, deliver, rankSubId = e.lastRankId] { RequestTournamentRank(deliver, rankSubId); };
    const bool isJoining = rankRecord().isFirstRequest && e.lastRankId.empty();
    if (!isJoining && !VTournamentHelper::IsOpen()) return ask();
    if (!isJoining && _isAddScoreRequestRank) {  // the server has it: sent once more, but not awaited
        SendTournamentRank({}, true);
        return ask();
    }
    auto goOn = [this, deliver, ask, isJoining](bool ok) {
        if (ok) _isAddScoreRequestRank = true;
        if (ok || isJoining)
            ask();
        else
            deliver(false, nullptr, false);
    };
    SendTournamentRank(own(goOn), true);
}

void VTournamentLogic::RequestTournamentRank(RankAnswer callback, const std::string& rankSubId) {
    Log::Info("Tour RequestTournamentRank start rankSubId:{0}", rankSubId);
    _lastRequestRankData = nullptr;
    if (VTournamentHelper::IsBeginner()) return callback(true, MakeBeginnerRank(), false);

    auto isAnswered = std::make_shared<bool>(false);
    auto answerOnce = [this, callback, isAnswered](bool ok, const Shared<UIRankData>& list, bool isForgotten) {
        if (std::exchange(*isAnswered, true)) return;
        if (ok) _lastRequestRankData = list;
        callback(ok, list, isForgotten);
    };
    const RankAnswer answer = own(answerOnce);
    Delay(UIRankData::PATIENCE, [answer] { answer(false, nullptr, false); });
    auto onReply = [this, answer, isRunning = rankSubId.empty()](bool ok, const std::optional<VJson::RankData>& reply) {
        const bool hasRows = reply && reply->rankList && !reply->rankList->empty();
        const bool isSettling = !isRunning && ok && VTournamentHelper::IsSettlementNotCompleted();
        const bool isUnknown = reply && reply->selfRank < 0;
        const bool isForgotten = isSettling && (isUnknown || (!hasRows && noteRefusal()));
        if (isForgotten || !hasRows) return answer(false, nullptr, isForgotten);
        ShowServerRank(*reply, isRunning, answer);
    };
    VGameNetwork::RequestRank(rankId(), 0, -1, 0, own(onReply), rankSubId);
}

void VTournamentLogic::ShowServerRank(const VJson::RankData& reply, bool isRunning, const RankAnswer& answer) {
    if (VTournamentHelper::IsOpen() && isRunning && rankRecord().currentRankId->empty())
        rankRecord().currentRankId = reply.rankSubId;
    rankRecord().SetRankCloseTime(reply.rankCloseTime);

    const UIRankData::Rows players = RankRows::From(*reply.rankList, rankRecord().score());
    auto list = Shared<UIRankData>::Make(reply.rankId, reply.rankSubId, reply.selfRank, players, reply.rankOpenTime,
                                         reply.rankCloseTime);
    FixRank(*list);
    if (VTournamentHelper::IsReachRewardRank(list->selfRank)) rankRecord().ReachRewardRank();
    if (list->selfRank == 1) rankRecord().ReachNumOne();
    ReportBegin(*list);
    RankRows::AskForOtherPlayers(players, loose([answer, list](bool ok) { answer(ok, ok ? list : nullptr, false); }));
}

void VTournamentLogic::ReportBegin(const UIRankData& list) {
    if (rankRecord().isSendBeginBi || list.rankList.empty()) return;
    const int division = VTournamentHelper::IsTournamentDivision() ? *rankRecord().DivisionIndex : -1;
    Send(BiEvents::VGB_SendTournamentRankBegin::Create(
        "begin", list.rankSubId, static_cast<int>(list.rankList[0]->score), VTournamentHelper::TournamentCountDown(),
        rankRecord().EventUniqueId(), rankRecord().TableEventId(), division));
    rankRecord().isSendBeginBi = true;
}

Shared<UIRankData> VTournamentLogic::MakeBeginnerRank() {
    const std::string id = "beginner_" + std::to_string(rankRecord().EventUniqueId());
    if (rankRecord().currentRankId->empty()) rankRecord().currentRankId = id;
    auto own = Shared<UIRankItemData>::Make(VUserData::Current()->GetUserId(), rankRecord().score(), 0);
    auto list = Shared<UIRankData>::Make(id, "", 0, UIRankData::Rows{own}, rankRecord().BeginnerRankOpenTime(),
                                         rankRecord().RankCloseTime());
    FixRank(*list);
    return list;
}
