#include "game/activities/lottery/VLotteryLogic.h"

#include "engine/data/Json.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/PayUnasked.h"
#include "game/activities/lottery/VGiftMoneyOpenDialog.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/start/VersionUpdate.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VLotteryLogic, 630);

using Lottery = VLotteryHelper;
using LotteryRewards = List<Shared<VJson::reward>>;

void VLotteryLogic::registerEvents() {
    DefineProperty<GameEvents::LotteryState>(
        [] { return GameEvents::LotteryState::Create(Lottery::LotteryData().state()); });
    FollowEvent(this, Lottery::activityTag, [this](const EventNow& now) { Follow(now); });
    Repeat(1, [] {
        if (VGameRuntime::HasLoggedIn() && Lottery::IsActivityOpening()) Lottery::AddFakeLotteryInfoWhenDue();
    });
}

// Before the record kept its dates they were preferences: who has updated since his last draw still has them there.
static void findDates(VLotteryData& record) {
    const int begin = Preferences.GetInt("lotteryBeginTime"), end = Preferences.GetInt("lotteryEndTime");
    if (end > 0 && record.IsResultAwaited() && !record.HasDates())
        record.KeepDates(GameDate::FromStamp(begin), GameDate::FromStamp(end));
}

void VLotteryLogic::Follow(const EventNow& now) {
    VLotteryData& record = Lottery::LotteryData();
    findDates(record);
    switch (now.StepFrom(record.IsOpen(), record.Id())) {
        case PeriodStep::None: break;
        case PeriodStep::OpenNew:
            if (record.IsResultAwaited()) LeaveTicket();
            record.Open(now.uniqueId);
            break;
        case PeriodStep::Reopen: record.Reopen(); break;
        case PeriodStep::Close: record.Close(); break;
    }
    if (now.isOnline && (record.IsLastResultOwed || Lottery::HasMissedResult())) AskForMissedResult();
    const auto period = record.IsOpen() ? Lottery::GetLotteryEvent() : nullptr;
    if (period && period->Covers(GameDate::Now())) record.KeepDates(period->dateStart, period->dateEnd);
    NotifyProperty<GameEvents::LotteryState>();
}

// ---- a draw ----

static bool isOk(const Json& reply) {
    return ParseEnum<ServerErrCode>(TextOf(reply, "code")).value_or(ServerErrCode::None) == ServerErrCode::OK;
}

static LotteryRewards rewardsOf(const Json& reply) {
    LotteryRewards rewards;
    for (const Json& entry : Requests::ItemsOf(reply, "rewards")) {
        if (!entry.contains("id") || !entry.contains("count")) continue;
        auto reward = Shared<VJson::reward>::Make();
        reward->id = static_cast<int>(IntOf(entry, "id"));
        reward->count = static_cast<int>(IntOf(entry, "count"));
        rewards.push_back(reward);
    }
    return rewards;
}

void VLotteryLogic::On(GameEvents::CommitALottery& e) {
    const VLotteryData& record = Lottery::LotteryData();
    if (_isDrawing || !record.IsOpen() || !record.HasChanceNow()) return e.callback(false, {}, false);
    _isDrawing = true;
    const Question question{record.LastLotteryIndex(), Lottery::ActivityDayIndex(), GameDate::Now()};
    auto answered = [this, question, callback = e.callback, waiting = VMainWaitingDialog::Wait()](bool ok,
                                                                                                  std::string body) {
        waiting.End();
        _isDrawing = false;
        const Json reply = ok ? ParseJson(body) : Json();
        const LotteryRewards rewards = rewardsOf(reply);
        const bool isDrawn = isOk(reply) && !rewards.empty();
        if (isDrawn) TakeReply(question, reply, rewards);
        callback(isDrawn, isDrawn ? rewards : LotteryRewards(), isDrawn && TextOf(reply, "type") == "virtual");
        if (isDrawn) Send<GameEvents::FinishCommitLottery>();
    };
    VGameNetwork::Lottery(question.count, own(answered));
}

// What the game can give he has at once; it flies when he has seen it.
static List<FlyingReward> grantAll(const LotteryRewards& rewards) {
    List<FlyingReward> granted;
    for (const auto& reward : rewards)
        if (VTableManager::GetItemByID(reward->id))
            granted.push_back(FlyingReward::Grant(reward->id, reward->count, "pop_up"));
    return granted;
}

static void showPrize(const LotteryRewards& rewards, const List<FlyingReward>& granted) {
    auto prize = VUIManager::PushDialogIfNotExist<VGiftMoneyOpenDialog>("Main_Event_Gift_Money_Open_Dialog");
    if (!prize) return;
    prize->Init(rewards);
    auto packets = VUIManager::FindDialogByName("Main_Event_Gift_Money_Dialog");
    ChestRewards::FlyAfter(packets ? packets : prize.as<VGameDialogBase>(), granted);
}

void VLotteryLogic::TakeReply(const Question& question, const Json& reply, const LotteryRewards& rewards) {
    VLotteryData& record = Lottery::LotteryData();
    record.FinalId = TextOf(reply, "final_key");
    record.CdKey = TextOf(reply, "cdkey");
    record.CommitLottery(question.dayIndex, question.when);
    List<FlyingReward> granted;
    const int first = rewards[0]->id;
    if (TextOf(reply, "type") == "virtual") {
        granted = grantAll(rewards);
    } else {
        Send(GameEvents::CreateFakeGiftMoneyMail::Create(first));
        Send(GameEvents::InstantlyRefreshLotteryInfo::Create(first));
        Lottery::AddNewRealLotteryInfo(first);
    }
    Send(BiEvents::VGB_SendFortuneGiftMoney::Create(std::to_string(Lottery::EventEntry()->Id), std::to_string(first),
                                                    rewards[0]->count));
    showPrize(rewards, granted);
}

// ---- the draw at the end ----

// A ticket of the lottery before this one is settled first.
static void settle(bool isLucky) {
    VLotteryData& record = Lottery::LotteryData();
    if (record.IsLastResultOwed)
        record.IsLastResultOwed = false;
    else
        record.HasFinalResult = true;
    if (!isLucky) PayUnasked({VGameRuntime::GameConfig()->KoiJoinReward}, "pop_up");
}

// The result is shown for a day only. Whoever asks after that still gets what it brings: the server mails the great
// prize, and all others have the small present.
void VLotteryLogic::AskForMissedResult() {
    const VLotteryData& record = Lottery::LotteryData();
    if (const auto known = record.KnownResult(); known && !record.IsLastResultOwed) return settle(known->isLucky);
    if (std::exchange(_isAskingForResult, true)) return;
    auto answered = [this, id = record.Id()](bool isKnown, bool isLucky, const std::string&) {
        _isAskingForResult = false;
        const VLotteryData& asked = Lottery::LotteryData();
        const bool isAwaited = asked.IsLastResultOwed || asked.IsResultAwaited();
        if (isKnown && asked.Id() == id && isAwaited) settle(isLucky);
    };
    Send(GameEvents::QueryFinalLotteryResult::Create(false, own(answered)));
}

// The next lottery begins, and he has not seen what his ticket has brought. The server still tells.
void VLotteryLogic::LeaveTicket() {
    VLotteryData& record = Lottery::LotteryData();
    if (const auto known = record.KnownResult())
        settle(known->isLucky);
    else
        record.IsLastResultOwed = true;
}

void VLotteryLogic::On(GameEvents::QueryFinalLotteryResult& e) {
    if (!VGameRuntime::HasLoggedIn()) return e.callback(false, false, {});
    const Hold waiting = e.isBlocking ? VMainWaitingDialog::Wait() : Hold();
    VGameNetwork::LotteryFinal(loose([callback = e.callback, waiting](bool ok, std::string body) {
        waiting.End();
        const Json reply = ok ? ParseJson(body) : Json();
        const std::string winner = TextOf(reply, "uid");
        const bool isLucky = Lower(TextOf(reply, "result")) == "win" && winner == VUserData::Current()->GetUserId();
        callback(isOk(reply), isLucky, winner);
    }));
}
