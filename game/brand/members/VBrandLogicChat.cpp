#include "engine/core/Digest.h"
#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/brand/members/BrandPrompts.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/brand/members/VBrandLogic.h"
#include "game/level/VEraseManager.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

using VJson::VBrandChatInfo;

namespace {
std::string ownGuild() { return VBrandHelper::BrandData()->GuildId(); }

void announceNews(int activeMembers, const List<VJson::VBrandMemberInfoSimple>& leftMembers) {
    VBrandHelper::SetActiveMemberCount(activeMembers);
    VBrandHelper::UpdateChatMemberInfos(leftMembers);
    Send(BrandEvents::ChatListGot::Create(false));
    Send<BrandEvents::BrandRefreshActiveUsers>();
    Send<BrandEvents::BrandRefreshUnreadMsg>();
}

std::string quoted(int64_t supportId) { return GameUtils::ToJsonFormatString(std::to_string(supportId)); }

void reportRequest(const VJson::VBrandCreateSupportStatus& status, const std::string& action) {
    Send(BiEvents::VGB_Guild_Request_Energy::Create(quoted(status.support_id), status.max_progress, status.cur_progress,
                                                    action));
}
}  // namespace

// ---- looking for news ----

// While nobody writes, it looks ever more rarely. The pauses are counted on the server's clock, which the login sets.
void VBrandLogic::LookForNews() {
    if (!VGameRuntime::HasLoggedIn() || VMatch3::VEraseManager::IsInM3()) return;
    const ServerTime now = ServerTime::Now();
    if (now - lastGetMsgTime > getChatListCD && !_sendingMsg) {
        CheckNewMsg();
        lastGetMsgTime = now;
    }
    constexpr double patience = 20;  // either way, as the phone's date may have been set back
    if (std::abs(PhoneTime::Now() - _lastSendingMsgTime) > patience) _sendingMsg = false;
}

void VBrandLogic::CheckNewMsg() {
    if (!VBrandHelper::IsInBrand() || !VGameRuntime::HasLoggedIn()) return;
    VJson::VBrandChatNewMsgInfo request;
    request.guild_id = ownGuild();
    request.global_seq_id = VBrandHelper::latestChatSeqID();
    auto onReply = own([this](bool ok, const VJson::VBrandChatNewMsgResult& reply) {
        if (!ok) return;
        VBrandHelper::LeaveIfRemoved(reply.ErrorCode());
        if (reply.ErrorCode() != ServerErrCode::OK) return;
        if (reply.has_new_message) Send(BrandEvents::GetChatList::Create(VBrandHelper::latestChatSeqID()));
        const ServerTime refreshed(reply.support_refresh_time);
        if (std::exchange(lastSupportRefreshTime, refreshed) != refreshed) Send<BrandEvents::GetSupportInfo>();
    });
    VGameNetwork::BrandChatNewMsg(ToJson(request), onReply);
    AddGetChatListCD();
}

void VBrandLogic::AddGetChatListCD() {
    constexpr int longest = 80;
    if (getChatListCD < longest) getChatListCD *= 2;
}

void VBrandLogic::On(BrandEvents::ChatListGot&) { ResetGetChatListCD(); }

void VBrandLogic::On(BrandEvents::GetChatList& e) {
    if (!Application::hasNetwork) return;
    const bool isReload = e.seqId == 0;
    VJson::VBrandGetChatListInfo request;
    request.guild_id = ownGuild();
    request.global_seq_id = e.seqId;
    auto onReply = [isReload](bool ok, const VJson::VBrandGetChatListResult& reply) {
        if (!ok) return;
        VBrandHelper::LeaveIfRemoved(reply.ErrorCode());
        if (reply.ErrorCode() != ServerErrCode::OK) return;
        if (isReload) {
            VBrandHelper::Reload(reply.new_chat_infos);
        } else {
            VBrandHelper::CheckHasLeaveChatInfo(reply.new_chat_infos);
            VBrandHelper::AddCachedChatInfos(reply.new_chat_infos, false);
        }
        VBrandHelper::RefrshCachedChatInfos();
        auto& entered = VBrandHelper::BrandData()->EnterChatSeqId;
        if (*entered == 0) entered = VBrandHelper::latestChatSeqID();
        announceNews(reply.active_member_count, reply.left_user_data);
    };
    VGameNetwork::BrandGetChatList(ToJson(request), own(onReply));
}

// ---- writing ----

void VBrandLogic::SendMessage(const VBrandChatInfo& message, Callback<const VJson::VBrandSendChatMsgResult&> onReply) {
    VJson::VBrandSendChatMsg request;
    request.guild_id = ownGuild();
    request.chat_info = {message};
    request.cur_seq_id = VBrandHelper::latestChatSeqID();
    _sendingMsg = true;
    _lastSendingMsgTime = PhoneTime::Now();
    const bool isTyped = message.msg_type == VBrandChatInfo::PlayersText;
    auto answer = [=, this](bool ok, const VJson::VBrandSendChatMsgResult& reply) {
        _sendingMsg = false;
        Send<BrandEvents::BrandSendMsgGot>();
        if (!ok && isTyped) BrandPrompts::TellOfLostReply();
        if (!ok) return;
        VBrandHelper::LeaveIfRemoved(reply.ErrorCode());
        onReply(reply);
    };
    VGameNetwork::BrandSendChatMsg(ToJson(request), own(answer));
}

void VBrandLogic::TakeAnswer(const VJson::VBrandSendChatMsgResult& reply) {
    VBrandHelper::AddCachedChatInfos(reply.new_chat_infos, false);
    announceNews(reply.active_member_count, reply.left_user_data);
    Send<BrandEvents::BrandSendMsgDone>();
}

static VBrandChatInfo messageOfPlayer(int kind) {
    VBrandChatInfo message;
    message.user_id = VUserData::Current()->GetUserId();
    message.msg_type = kind;
    message.content = "";
    return message;
}

void VBrandLogic::On(BrandEvents::SendChatMsg& e) {
    VBrandChatInfo message = messageOfPlayer(VBrandChatInfo::PlayersText);
    message.content = UrlEncode(e.msg);
    SendMessage(message, own([this, text = e.msg](const VJson::VBrandSendChatMsgResult& reply) {
        const ServerErrCode code = reply.ErrorCode();
        if (code == ServerErrCode::SensitiveWord) return GameUtils::Prompt("TID_CODE_CHAT_BAD_WORD");
        if (code == ServerErrCode::GuildChatBanned)
            return GameUtils::Prompt("TID_UI_REPORT_WARNING", reply.chatBannedTime());
        if (code != ServerErrCode::OK) return;
        VBrandHelper::NoteSent(text);
        TakeAnswer(reply);
        VBrandHelper::SetLastUnsentMsg({});
    }));
}

void VBrandLogic::On(BrandEvents::SendBattlePassGiftChatMsg& e) {
    VBrandChatInfo message = messageOfPlayer(VBrandChatInfo::BattlePassGift);
    VJson::VBrandChatBattlePassInfo& gift = message.battle_pass_gift.emplace();
    gift.battle_pass_id = e.battlePassId;
    gift.iap_trans_id = e.iapTransId;
    gift.expire_time = e.expireTime;
    gift.max_award_times = e.maxAwardTimes;
    SendMessage(message, own([this](const VJson::VBrandSendChatMsgResult& reply) {
        if (reply.ErrorCode() != ServerErrCode::OK) return;
        VUserData::Current()->battlePassData->NeedSendBrandGiftMsg = false;
        VBrandHelper::NoteSent({});
        TakeAnswer(reply);
    }));
}

// ---- what he does not want to see ----

void VBrandLogic::On(BrandEvents::BrandSetMsgInvisible& e) { VBrandHelper::AddInvisibleChatInfo(e.chatInfo); }

void VBrandLogic::On(BrandEvents::BrandSetShielded& e) {
    VBrandHelper::AddShieldChatInfo(e.chatInfo);
    VGameNetwork::ReportChat(*e.chatInfo);
}

void VBrandLogic::On(BrandEvents::SetChatBattlePassMaxClaimedNum& e) {
    VBrandHelper::SetChatBattlePassMaxClaimedNum(e.seqId, e.createUserId);
}

// ---- energy ----

void VBrandLogic::On(BrandEvents::RequestHelp&) {
    VJson::VBrandCreateSupport request;
    request.guild_id = ownGuild();
    _sendingMsg = true;
    _lastSendingMsgTime = PhoneTime::Now();
    auto onReply = own([this](bool ok, const VJson::VBrandCreateSupportResult& reply) {
        _sendingMsg = false;
        if (ok && reply.ErrorCode() == ServerErrCode::OK && reply.support_status) {
            const auto status = VBrandHelper::Support::Make(*reply.support_status);
            VBrandHelper::BrandData()->RequestForHelp(status->support_id);
            const auto earlier = VBrandHelper::AddSupportInfo(status);
            CheckNewMsg();
            Send(BrandEvents::HelpStateUpdate::Create(status));
            reportRequest(*status, "start");
            if (earlier && earlier->guild_id == status->guild_id) reportRequest(*earlier, "end");
            return;
        }
        if (ok)
            BrandPrompts::ProcessErrorCode(reply.ErrorCode());
        else
            BrandPrompts::TellOfLostReply();
        Send(BrandEvents::HelpStateUpdate::Create(nullptr));  // its button comes back
    });
    VGameNetwork::CreateSupport(request, onReply);
}

void VBrandLogic::On(BrandEvents::GetSupportInfo&) {
    VJson::VBrandGetSupportInfo request;
    request.guild_id = ownGuild();
    VGameNetwork::GetSupportInfo(request, own([this](bool ok, const VJson::VBrandGetSupportInfoResult& reply) {
        if (!ok) return;
        if (reply.ErrorCode() != ServerErrCode::OK) return BrandPrompts::ProcessErrorCode(reply.ErrorCode());
        VBrandHelper::AddSupportInfos(reply.support_statuses);
        VBrandHelper::BrandData()->TodayAcceptHelpCount = reply.daily_get_award_count;
        ReportFullRequest();
    }));
}

// Each of his requests is reported once, also one that the server no longer lists.
void VBrandLogic::ReportFullRequest() {
    constexpr const char* KEY_REPORTED = "brand_support_id";
    const int64_t supportId = VBrandHelper::BrandData()->LastRequestSupportId();
    if (supportId == 0) return;
    const auto status = VBrandHelper::GetSupportInfo(supportId);
    if (status && status->cur_progress != status->max_progress) return;
    if (Preferences.GetString(KEY_REPORTED, "") == quoted(supportId)) return;
    Preferences.SetString(KEY_REPORTED, quoted(supportId));
    Send(BiEvents::VGB_Guild_Request_Energy::Create(quoted(supportId), 0, 0, "full"));
}

void VBrandLogic::On(BrandEvents::HelpSupport& e) {
    VJson::VBrandHelpSupportInfo request;
    request.guild_id = ownGuild();
    request.support_id = e.chatInfo->supportInfo->support_id;
    auto onReply = own([this, message = e.chatInfo](bool ok, const VJson::VBrandHelpSupportInfoResult& reply) {
        if (!ok) {
            BrandPrompts::TellOfLostReply();
            return Send(BrandEvents::HelpStateUpdate::Create(nullptr));  // its row shows again what was before
        }
        if (reply.ErrorCode() == ServerErrCode::OK && reply.support_status) {
            const auto status = VBrandHelper::Support::Make(*reply.support_status);
            Send(BrandEvents::BrandSendEnergy::Create(1));
            VBrandHelper::AddSupportInfo(status);
            CheckNewMsg();
            Send(BrandEvents::HelpStateUpdate::Create(status));
            Send(BiEvents::VGB_SendEnergy::Create());
            return;
        }
        BrandPrompts::ProcessErrorCode(reply.ErrorCode());
        if (auto known = VBrandHelper::GetSupportInfo(message->supportInfo->support_id)) known->IsExpire = true;
        Send(BrandEvents::BrandSetMsgInvisible::Create(message));
    });
    VGameNetwork::HelpSupportInfo(request, onReply);
}
