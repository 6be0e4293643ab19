#include "game/social/friends/FriendRequests.h"

#include "game/brand/BrandMessages.h"
#include "game/brand/find/VMainBrandInfoDialog.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/social/friends/VUserFriendData.h"

using enum ServerErrCode;
using enum VFriendNotifyType;
using Info = Shared<VSocialFriendInfo>;

static constexpr const char* noNetwork = "TID_CODE_FRIEND_NO_INTERNET";

static int friendCount() { return VFriendHelper::FriendList().Count(); }

std::string FriendRequests::DayForAnalytics() { return GameDate::Now().Text("yyyy/M/d"); }

// ---- sending ----

void FriendRequests::SendTo(const Info& info, VFriendNotifyType type, const Tips& tips, Done done,
                            const std::string& idempotentKey, const Shared<VJson::FriendNotifyExtInfo>& extra) {
    auto answered = loose([tips, done](bool isAnswered, ServerErrCode code) {
        if (isAnswered && code == OK) {
            GameUtils::Prompt(tips.done);
            return done();
        }
        if (isAnswered && code == NotInFriendList) return GameUtils::Prompt("TID_CODE_FRIEND_NO_EXIST");
        GameUtils::Prompt(isAnswered && code == FriendNotifyAlreadySend ? tips.already : noNetwork);
    });
    Send(FriendEvent::FriendRequestSendNotify::Create(type, info->Uid, answered, idempotentKey, extra));
}

void FriendRequests::GiveEnergy(const Info& info, Done done) {
    auto sent = [info, done] {
        Send(BiEvents::VGB_FriendEnergy::Create(info->Uid, DayForAnalytics(), "give",
                                                VFriendHelper::CalculateAfterNumForBi(ENERGY_SEND)));
        Send(FriendEvent::SendEnergySuccess::Create(1));
        done();
    };
    SendTo(info, ENERGY_SEND, {"TID_CODE_FRIEND_GIVE_AWAY_SUCCESS_TODAY", "TID_CODE_ENERGY_GAVE_AWAY_TODAY"},
           loose(sent));
}

void FriendRequests::AskForEnergy(const Info& info, Done done) {
    SendTo(info, ENERGY_ASK, {"TID_CODE_FRIEND_ASK_SUCCESS_TODAY", "TID_CODE_ENERGY_ASKED_TODAY"}, loose([info, done] {
        Send(BiEvents::VGB_FriendEnergy::Create(info->Uid, DayForAnalytics(), "ask", 1));
        done();
    }));
}

void FriendRequests::Like(const Info& info, Done done) {
    SendTo(info, LIKE, {"TID_CODE_LIKED_SUCCESS", "TID_CODE_LIKED_TODAY"}, loose([info, done] {
        ++info->LikeNum;
        Send(FriendEvent::NotifyFriendInfoChange::Create(LIKE, {info}));
        done();
    }));
}

void FriendRequests::VisitPet(const Info& info) {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt(noNetwork);
    Send(GameEvents::EnterFriendPetRoom::Create(info));
}

// ---- becoming friends ----

std::string FriendRequests::ResultForAnalytics(ServerErrCode code, const char* success) {
    if (code == SelfFriendNumMax) return "self_max";
    if (code == OtherFriendNumMax) return "other_max";
    return code == OK ? success : "";
}

static Callback<bool, ServerErrCode> afterApplying(const std::string& uid, const std::string& slot,
                                                   const char* tipWithoutAnswer, const Callback<>& done) {
    return loose([=](bool isAnswered, ServerErrCode code) {
        if (!isAnswered) return GameUtils::Prompt(tipWithoutAnswer);
        if (const std::string result = FriendRequests::ResultForAnalytics(code, "send"); !result.empty())
            Send(BiEvents::VGB_AddFriend::Create(uid, result, slot, friendCount()));
        if (code != OK) return VFriendHelper::ShowApplyErrorTip(code);
        GameUtils::Prompt("TID_CODE_YOU_HAVE_SENT_A_REQUEST");
        done();
    });
}

void FriendRequests::Apply(const std::string& uid, const std::string& slot, Done done) {
    Send(FriendEvent::FriendRequestSendNotify::Create(FRIEND_APPLY, uid, afterApplying(uid, slot, noNetwork, done), {},
                                                      {}));
}

void FriendRequests::Search(const std::string& uid, Done done) {
    Send(FriendEvent::FriendRequestSearchApplyUser::Create(
        uid, afterApplying(uid, "seek", "TID_CODE_UID_SEARCH_WRONG", done)));
}

// ---- answering ----

void FriendRequests::TellOfEnergy(const Info& notify, const std::string& what, int afterNum) {
    const std::string day = LocalDate::Of(notify->ReceiveTime).Text("yyyy/M/d");
    Send(BiEvents::VGB_FriendEnergy::Create(notify->Uid, day, what, afterNum));
}

static void tellOfAccepted(const Info& notify) {
    if (notify->NotifyType == FRIEND_APPLY) GameUtils::Prompt("TID_CODE_YOU_HAVE_A_NEW_GAME_FRIEND");
    if (notify->NotifyType == ENERGY_SEND) {
        GameUtils::Prompt("TID_CODE_ENERGY_COLLECT_SUCCESS");
        FriendRequests::TellOfEnergy(notify, "receive", VUserData::Current()->FriendData->TodayReceivedEnergy());
    }
    if (notify->NotifyType == ENERGY_ASK) {
        GameUtils::Prompt("TID_CODE_FRIEND_HELP_SUCCESS");
        FriendRequests::TellOfEnergy(notify, "ask_give", 1);
        Send(FriendEvent::SendEnergySuccess::Create(1));
    }
}

void FriendRequests::Handle(const Info& notify, VFriendHandleOp op, Done done) {
    auto answered = loose([=](bool isAnswered, ServerErrCode code) {
        if (!isAnswered) return GameUtils::Prompt(noNetwork);
        const bool isAccepted = op == VFriendHandleOp::Accept;
        const std::string result = ResultForAnalytics(code, "success");
        if (isAccepted && notify->NotifyType == FRIEND_APPLY && !result.empty())
            Send(BiEvents::VGB_AllowFriend::Create(notify->Uid, result, friendCount()));
        if (code != OK) return VFriendHelper::ShowApplyErrorTip(code);
        if (isAccepted)
            tellOfAccepted(notify);
        else if (notify->NotifyType == ENERGY_ASK)
            TellOfEnergy(notify, "ask_refuse", 1);
        done();
    });
    Send(FriendEvent::FriendRequestHandleNotify::Create(notify->NotifyId, op, answered));
}

int FriendRequests::CountOf(ServerErrCode code, const Dict<std::string, ServerErrCode>& codes) {
    return static_cast<int>(
        std::count_if(codes.begin(), codes.end(), [code](auto& one) { return one.second == code; }));
}

// ---- clubs ----

void FriendRequests::InviteToBrand(const Info& info) {
    const std::string guildId = VBrandHelper::BrandData()->GuildId();
    const auto& brand = VBrandHelper::DetailData();
    auto invitation = Shared<VJson::FriendNotifyExtInfo>::Make();
    invitation->guildId = guildId;
    invitation->guildName = brand ? brand->name.value_or("") : "";
    SendTo(info, GUILD_INVITE, {"TID_CODE_BRAND_INVITE_SUCCESS", "TID_CODE_ALREADY_INVITE"},
           loose([guildId, uid = info->Uid] { Send(BiEvents::VGB_GuildInvite::Create(guildId, uid, "invite")); }),
           guildId, invitation);
}

void FriendRequests::OpenBrand(const std::string& guildId, Done useless) {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt(noNetwork);
    if (VBrandHelper::BrandData()->GuildId() == guildId) {
        GameUtils::Prompt("TID_CODE_BRAND_ALREADY_JOIN");
        return useless();
    }
    if (!VBrandHelper::IsResourceReady()) return GameUtils::Prompt("TID_CODE_BRAND_DOWNLOADING");
    auto answered = loose([useless](const Shared<VJson::VGetBrandResult>& result) {
        if (result && VJson::CodeOf(result->err_code) == NoSuchGuild) useless();
        if (!result) return GameUtils::Prompt(noNetwork);
        if (!result->Success() || !result->guild_info) return;  // the brand's logic has shown why
        VMainBrandInfoDialog::Open(Shared<VJson::VBrandInfoSimple>::Make(*result->guild_info), "invitation");
    });
    Send(BrandEvents::GetBrandInfo::Create(guildId, false, true, answered));
}
