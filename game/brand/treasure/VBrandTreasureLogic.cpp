#include "game/brand/treasure/VBrandTreasureLogic.h"

#include "game/activities/VCalenderData.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/brand/treasure/VBrandTreasureHelper.h"
#include "game/events/Ask.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VBrandTreasureLogic, 940);

using Helper = VBrandTreasureHelper;
using VJson::VBrandActivityRankInfo;

// ---- the framework of timed events ----

std::string VBrandTreasureLogic::ActivityTag() const { return Helper::ActivityTag; }
bool VBrandTreasureLogic::IsEventRunning() const { return Helper::IsEventRunning(); }
Ptr<VBrandTreasureData> VBrandTreasureLogic::EventData() const { return Helper::EventData(); }

void VBrandTreasureLogic::Init() {
    OfferPopDialog(this, VPopEvent::brand_treasure_chest_start, [this] { return CheckFirstShowBeginDialog(); });
    OfferPopDialog(this, VPopEvent::brand_treasure_chest_end, [this]() -> Ref<VGameDialogBase> {
        const bool isDue =
            Helper::IsSettlementNotCompleted() && Helper::IsOtaBundleReady() && Helper::IsNetworkConnected();
        return isDue ? ShowMainBrandChestRewardDialog() : nullptr;
    });
    Repeat(1, [this] { CheckRankExpireClear(); });
}

void VBrandTreasureLogic::RefreshEventStateBeforeHandle() { CheckRankExpireClear(); }

// Levels that he won without the server count for his club as soon as it is back.
void VBrandTreasureLogic::RefreshEventStateAfterHandle() {
    if (!_arePointsSent && EventData()->Score() > 0) OnGuildActivityUpdateRankScore({});
}

bool VBrandTreasureLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    return VBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState) || !VBrandHelper::IsBrandUnlock() ||
           Helper::IsSettlementNotCompleted() || !VBrandHelper::IsResourceReady();
}

bool VBrandTreasureLogic::CheckBlockNoticeEvent(VActivityState) { return Helper::IsSettlementNotCompleted(); }

void VBrandTreasureLogic::OpenNewEvent(int uniqueId, int eventId) {
    VBaseEventLogic::OpenNewEvent(uniqueId, eventId);
    if (auto period = VUserData::Current()->calenderData->GetRunningEvent(eventId))
        EventData()->SaveEventStatus(period->period, period->stableEndTime);
    SendBrandChestBeginBi("start");
}

void VBrandTreasureLogic::HandleAfterEventOpen(VActivityState activityState) {
    VBaseEventLogic::HandleAfterEventOpen(activityState);
    if (EventData()->State() == EventState::Open && !VBrandHelper::IsInBrand()) EventData()->SetState(EventState::Wait);
}

// What his club has reached by then is asked for when he comes to see it.
bool VBrandTreasureLogic::Close() {
    if (!VBaseEventLogic::Close()) return false;
    if (!Helper::IsEventCompleted() && !*EventData()->IsNotJoinGuildEvent && Helper::SettlementId() < 0)
        EventData()->SaveSettlementData("", -1, -1);
    SendBrandChestEndBi("end", "");
    return true;
}

List<std::string> VBrandTreasureLogic::GetEventManuallyBundleNames() {
    if (!Helper::IsSettlementNotCompleted()) return {};
    return {Helper::BundleName()};
}

// The stable clock of a phone that was once started with a date ahead stays ahead: the server has to agree, to a day.
static bool isLongAgo(StableTime time) {
    constexpr int64_t day = VTimeUtils::One_Day_Second, keptFor = 15 * day;
    return StableTime::Now() - time > keptFor && Clocks::AreCertain() &&
           ServerTime::Now() - ServerTime(time.Number()) > keptFor - day;
}

bool VBrandTreasureLogic::CheckRankExpireClear() {
    if (!Helper::IsSettlementNotCompleted() || !isLongAgo(EventData()->EventCloseTime())) return false;
    Log::Info("[VBaseEventLogic.VBrandTreasureLogic] ExpireClear");
    EventData()->ExpireClear();
    RefreshEventState();
    return true;
}

void VBrandTreasureLogic::On(UserDataProps::Level&) {
    if (EventData()->State() != EventState::Open && VBrandHelper::IsBrandUnlock()) RefreshEventState();
}

void VBrandTreasureLogic::RefreshUnlessClosed() {
    if (EventData()->State() != EventState::Close || Helper::IsSettlementNotCompleted()) RefreshEventState();
}

// ---- the player changes clubs ----

// Until the calendar is known a treasure counts as closed; its points are the last club's all the same.
void VBrandTreasureLogic::OnResetBrand(bool isJoinBrand) {
    if (EventData()->State() == EventState::Close && EventData()->IsRealClose()) return;
    EventData()->ResetJoinData();
    SendBrandChestPoint(0);
    RefreshEventState();
    CheckEnterBrandActivity(own([this] { CheckBrandActivityStatus({}); }), isJoinBrand);
}

// The points of a club that he has left meanwhile are not those of his present one.
static std::string treasureNow() { return Format("{0} {1}", Helper::JoinGuildId(), Helper::EventData()->UniqueId()); }
static const Requests::About treasure[] = {{"/v2/guild/activity/update_", &treasureNow},
                                           {"/v2/guild/activity/get_user", &treasureNow},
                                           {"/v2/guild/activity/get_rank", &treasureNow}};

// ---- what the server is told ----

void VBrandTreasureLogic::OnAddBrandTreasureScore(int score, const Callback<>& callBack) {
    if (!Helper::BrandTreasureChestEntry() || !Helper::IsEventRunning() || Helper::IsJoinGuildFinish())
        return callBack();
    Helper::SetLastAddScore(score);
    EventData()->AddScore(score);
    _arePointsSent = false;
    OnGuildActivityUpdateRankScore(own([this, score, callBack](bool) {
        SendBrandChestPoint(score);
        if (EventData()->GuildScore() < Helper::TargetScore()) return callBack();
        CheckBrandActivityStatus(loose([callBack](bool) { callBack(); }));
    }));
}

void VBrandTreasureLogic::OnGuildActivityUpdateRankScore(const Answer& callBack) {
    const bool canSend = Helper::IsNetworkConnected() && Helper::BrandTreasureChestEntry() &&
                         Helper::IsEventRunning() && !Helper::IsJoinGuildFinish();
    if (!canSend) return callBack(false);
    VJson::VBrandActivityRequestInfo request;
    request.activity_id = EventData()->EventId();
    request.guild_id = Helper::JoinGuildId();
    request.period = EventData()->Period();
    request.self_score = EventData()->Score();
    _arePointsSent = true;
    auto onReply = own([this, callBack](bool ok, const VJson::VBrandActivityUpdateRankScore& reply) {
        const ServerErrCode code = VJson::CodeOf(reply.err_code);
        if (code != ServerErrCode::OK) _arePointsSent = false;
        if (!ok) return callBack(false);
        VBrandHelper::LeaveIfRemoved(code);
        if (code != ServerErrCode::OK) return callBack(false);
        EventData()->SyncScore(reply.guild_score, reply.self_score, reply.max_score);
        if (!*EventData()->IsJoinFirstRequest) SendBrandChestBeginBi("begin");
        EventData()->IsJoinFirstRequest = true;
        callBack(true);
    });
    VGameNetwork::GuildActivityUpdateRankScore(request, onReply);
}

// ---- what it is asked ----

void VBrandTreasureLogic::On(BrandTreasureEvent::GetGuildActivityGetRankInfo& e) {
    OnGuildActivityUpdateRankScore(
        own([this, callBack = e.callBack](bool) { OnGetGuildActivityGetRankInfo(callBack); }));
}

void VBrandTreasureLogic::OnGetGuildActivityGetRankInfo(const Callback<Shared<VBrandActivityRankInfo>>& callBack) {
    if (EventData()->EventId() < 1 || EventData()->UniqueId() < 1 || !Helper::IsNetworkConnected())
        return callBack(nullptr);
    VJson::VBrandActivityRequestInfo request;
    request.activity_id = EventData()->EventId();
    request.guild_id = Helper::JoinGuildId();
    request.period = EventData()->Period();
    auto onReply = own([this, callBack](bool ok, const VBrandActivityRankInfo& reply) {
        const ServerErrCode code = VJson::CodeOf(reply.err_code);
        if (ok) VBrandHelper::LeaveIfRemoved(code);
        const auto* self = reply.SelfBrandUserRankItemData();
        if (!ok || code != ServerErrCode::OK || !reply.guild_info || !self) return callBack(nullptr);
        if (reply.guild_info->GuildId() == Helper::JoinGuildId())
            EventData()->SyncScore(reply.guild_score, self->score, reply.max_score);
        callBack(Shared<VBrandActivityRankInfo>::Make(reply));
    });
    VGameNetwork::GetGuildActivityGetRankInfo(request, onReply);
}

void VBrandTreasureLogic::OnGuildActivityGetUserInfo(const Answer& callBack) {
    if (!Helper::IsNetworkConnected() || EventData()->EventId() < 1 || EventData()->Period().empty())
        return callBack(false);
    VJson::VBrandActivityRequestInfo request;
    request.activity_id = EventData()->EventId();
    request.period = EventData()->Period();
    auto onReply = [this, callBack](bool ok, const VJson::VBrandActivityGetUserInfo& reply) {
        if (!ok || VJson::CodeOf(reply.err_code) != ServerErrCode::OK) return callBack(false);
        _lastRefreshStatusDataTime = ServerTime::Now();
        const std::string rewarding = reply.reward_guild.value_or("");
        const int target = Helper::TargetScore();
        if (!rewarding.empty()) {
            EventData()->SaveSettlementData(rewarding, static_cast<int>(reply.reward_rank),
                                            static_cast<int>(reply.reward_guild_max_score));
            Helper::SetLastAddScore(0);
            RefreshEventState();
        } else if (Helper::IsEventRunning() && target > 0 && reply.guild_score >= target) {
            EventData()->IsNotJoinGuildEvent = true;
            RefreshEventState();
        }
        callBack(true);
    };
    VGameNetwork::GuildActivityGetUserInfo(request, own(onReply));
}

void VBrandTreasureLogic::CheckBrandActivityStatus(const Answer& callBack) {
    const bool isKnown = Helper::IsHaveReward() || Helper::IsEventCompleted();
    if (_isCheckServerRequest || isKnown || EventData()->State() == EventState::Close || !Helper::IsNetworkConnected())
        return callBack(false);
    _isCheckServerRequest = true;
    OnGuildActivityGetUserInfo(own([this, callBack](bool ok) {
        _isCheckServerRequest = false;
        callBack(ok);
    }));
}

// A won level needs no question: its points are sent anyway.
void VBrandTreasureLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    using enum VPopCondition;
    if (!e.isEnter || (e.condition != logged_in && e.condition != m3_fail && e.condition != switch_room)) return;
    auto refresh = [this] {
        const double since = ServerTime::Now() - _lastRefreshStatusDataTime;
        if (since > Helper::StatusRequestMinInterval) CheckBrandActivityStatus({});
    };
    CheckEnterBrandActivity(own(refresh), true);
}

void VBrandTreasureLogic::CheckEnterBrandActivity(const Callback<>& callBack, bool isRequestScore) {
    if (isRequestScore && !*EventData()->IsJoinFirstRequest) return OnAddBrandTreasureScore(0, callBack);
    callBack();
}

// ---- dialogs, rewards ----

template <class T = VGameDialogBase> static Ref<T> push(const char* name) {
    return VUIManager::PushDialogIfNotExist<T>(name, {.bundleName = Helper::BundleName()});
}

void VBrandTreasureLogic::On(BrandTreasureEvent::OnClickBrandTreasureBtn&) {
    if (!Ask<GameEvents::CheckNetworkAccessibleState>()) return;
    if (!Helper::IsOtaBundleReady()) return GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    if (Helper::IsCheckSettlementState()) {
        ShowMainBrandChestRewardDialog();
        return;
    }
    if (CheckFirstShowBeginDialog()) return;
    if (Helper::IsNotJoinEvent())
        push("Main_Brand_Chest_Begin_Dialog");
    else
        TryShowMainBrandChestDetailDialog();
}

Ref<VGameDialogBase> VBrandTreasureLogic::CheckFirstShowBeginDialog() {
    const int period = EventData()->UniqueId();
    const bool isDue = Helper::IsOtaBundleReady() && !Helper::IsEventCompleted() && !Helper::IsCheckSettlementState() &&
                       EventData()->State() != EventState::Close;
    if (!isDue || Preferences.GetInt(Helper::KEY_SHOW_JOIN_BEGIN_DILAOG, -1) == period) return nullptr;
    Preferences.SetInt(Helper::KEY_SHOW_JOIN_BEGIN_DILAOG, period);
    return push("Main_Brand_Chest_Begin_Dialog");
}

void VBrandTreasureLogic::TryShowMainBrandChestDetailDialog() {
    if (!Helper::IsEventRunning()) return;
    if (VBrandHelper::DetailData()) {
        push("Main_Brand_Chest_Detail_Dialog");
        return;
    }
    GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    VBrandHelper::RefreshDetailData();
}

Ref<VGameDialogBase> VBrandTreasureLogic::ShowMainBrandChestRewardDialog() {
    return push("Main_Brand_Chest_Reward_Dialog");
}

void VBrandTreasureLogic::On(BrandTreasureEvent::OpenBrandChestRewardDialog&) {
    if (Helper::IsCheckSettlementState()) ShowMainBrandChestRewardDialog();
}

void VBrandTreasureLogic::On(BrandTreasureEvent::ClaimChestReward& e) {
    SendBrandChestEndBi("settlement", Helper::IsHaveReward() ? "success" : "fail");
    const VBrandTreasureData& record = *EventData();
    for (int chestId : e.chestIdList)
        Send(BiEvents::VGB_Brand_Chest_Reward::Create(std::to_string(record.EventId()),
                                                      std::to_string(record.UniqueId()), std::to_string(chestId),
                                                      record.Score(), record.RewardRank() + 1, Helper::JoinGuildId()));
    EventData()->CompletedSettlement();
    Helper::SetLastAddScore(0);
}

void VBrandTreasureLogic::On(BrandTreasureEvent::SettlementCompleted& e) {
    e.nextAction();
    RefreshEventState();
}

// ---- analytics ----

static int membersOfClub() {
    const auto brand = VBrandHelper::DetailData();
    return VBrandHelper::IsInBrand() && brand ? brand->CurrentMemberCount() : 0;
}

void VBrandTreasureLogic::SendBrandChestBeginBi(const std::string& action) const {
    Send(BiEvents::VGB_Brand_Chest_Begin::Create(std::to_string(EventData()->EventId()),
                                                 std::to_string(EventData()->UniqueId()), action, membersOfClub(),
                                                 static_cast<int>(EventData()->GuildScore()), Helper::JoinGuildId()));
}

void VBrandTreasureLogic::SendBrandChestEndBi(const std::string& action, const std::string& result) const {
    Send(BiEvents::VGB_Brand_Chest_End::Create(
        std::to_string(EventData()->EventId()), std::to_string(EventData()->UniqueId()), action, EventData()->Score(),
        static_cast<int>(EventData()->GuildScore()), EventData()->RewardRank() + 1, membersOfClub(), result,
        Helper::JoinGuildId()));
}

void VBrandTreasureLogic::SendBrandChestPoint(int addNum) const {
    if (!Helper::BrandTreasureChestEntry()) return;
    Send(BiEvents::VGB_Brand_Chest_Point::Create(
        std::to_string(EventData()->EventId()), std::to_string(EventData()->UniqueId()), Helper::GetTargetName(),
        addNum, EventData()->Score(), static_cast<int>(EventData()->GuildScore()), Helper::JoinGuildId()));
}
