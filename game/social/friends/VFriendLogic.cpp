#include "game/social/friends/VFriendLogic.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/brand/BrandMessages.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/SocialMessages.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/social/friends/VMainFriendDialog.h"
#include "game/social/friends/VUserFriendData.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VFriendLogic, 330);

using enum VFriendNotifyType;
using enum ServerErrCode;

static VUserFriendData& gifts() { return *VUserData::Current()->FriendData; }

void VFriendLogic::registerEvents() {
    VFriendHelper::InitReadOnlyDataList(_recommends.DataList(), _friends.DataList(), _notifies.DataList());
    LoadSent();
    DefineProperty<FriendEvent::RedPointNotifyState>(
        [] { return FriendEvent::RedPointNotifyState::Create(_isNotifyRedPointShow); });
    Listen<UserDataProps::Level>([this](auto&) { OnLevel(); });
    Repeat(1, [this] { FollowDay(); });
}

// Requests to be friends and invitations may be repeated in the next run of the game.
void VFriendLogic::LoadSent() {
    constexpr bool alsoInTheNextRun = true;
    constexpr int brandInvitationsADay = 10;
    _sent[ENERGY_SEND] = VSocialFriendSendNotifyData("give.energy.notify", alsoInTheNextRun);
    _sent[FRIEND_APPLY] = VSocialFriendSendNotifyData("apply.notify");
    _sent[ENERGY_ASK] = VSocialFriendSendNotifyData("ask.energy.notify", alsoInTheNextRun);
    _sent[LIKE] = VSocialFriendSendNotifyData("like.notify", alsoInTheNextRun);
    _sent[GUILD_INVITE] = VSocialFriendSendNotifyData("brand.invite.notify", !alsoInTheNextRun, brandInvitationsADay);
    for (auto& [type, record] : _sent) record.Load();
}

void VFriendLogic::On(GameEvents::AnotherPlayer&) {
    for (auto list : {&_recommends, &_friends, &_notifies}) list->Clear();
    LoadSent();
}

void VFriendLogic::On(GameEvents::LoginFinished&) {
    FollowDay();
    VFriendHelper::LoginServerTimeStamp = ServerTime::Now();
    RequestSendRecruit();
    RequestNotifyIds();
    _lastLevel = VUserData::Current()->GetLevel();
}

void VFriendLogic::FollowDay() {
    const ServerTime now = ServerTime::Now();
    if (!VGameRuntime::HasLoggedIn() ||
        VUserFriendData::LocalDay(now) == VUserFriendData::LocalDay(gifts().LastServerTime()))
        return;
    gifts().UpdateDate(now);
    Send<FriendEvent::FriendServerToLocalDayRefresh>();
}

// ---- sending ----

bool VFriendLogic::CheckFriendIsHandle(VFriendNotifyType type, const std::string& uid) const {
    auto record = _sent.Find(type);
    return !record || record->CanHandle(uid);
}

void VFriendLogic::HandleSendNotifyData(VFriendNotifyType type, const std::string& uid) {
    if (auto record = _sent.Find(type)) record->SendHandle(uid);
}

void VFriendLogic::SendNotify(VFriendNotifyType type, const List<std::string>& uids, const std::string& key,
                              Ptr<const VJson::FriendNotifyExtInfo> extra, CodesCallback callBack) {
    if (uids.empty() || VGameRuntime::IsOffline()) return callBack(false, {});
    auto answered = own([this, type, callBack, waiting = VMainWaitingDialog::Wait()](bool ok, const Codes& codes) {
        waiting.End();
        AfterSending(type, codes);
        callBack(ok, codes);
    });
    VGameNetwork::SendGameFriendSendNotify(type, uids, answered, key, extra);
}

// Picks the answer about one player or notification. A reply without it counts as none.
static Callback<bool, VGameNetwork::Codes> onlyFor(const std::string& id, Callback<bool, ServerErrCode> callBack) {
    return loose([id, callBack](bool ok, const VGameNetwork::Codes& codes) {
        const bool isAnswered = ok && codes.Count() == 1 && codes.Has(id);
        callBack(isAnswered, isAnswered ? codes.At(id) : None);
    });
}

void VFriendLogic::On(FriendEvent::FriendRequestSendNotify& e) {
    if (e.uid.empty() || VGameRuntime::IsOffline()) return e.callBack(false, None);
    if (CheckFriendIsHandle(e.notifyType, e.uid)) return e.callBack(true, FriendNotifyAlreadySend);
    SendNotify(e.notifyType, {e.uid}, e.idempotentkey, e.extInfo.get(), onlyFor(e.uid, e.callBack));
}

void VFriendLogic::On(FriendEvent::FriendRequestAllSendNotify& e) {
    SendNotify(e.notifyType, e.uids, e.idempotentkey, e.extInfo.get(), e.callBack);
}

void VFriendLogic::On(FriendEvent::FriendRequestSearchApplyUser& e) {
    if (e.uid.empty() || VGameRuntime::IsOffline()) return e.callBack(false, None);
    if (CheckFriendIsHandle(FRIEND_APPLY, e.uid)) return e.callBack(true, FriendNotifyAlreadySend);
    auto found = own([this, uid = e.uid, callBack = e.callBack, waiting = VMainWaitingDialog::Wait()](
                         bool ok, const FriendInfos& cards) {
        waiting.End();
        if (!ok || cards.Count() != 1) return callBack(false, None);
        SendNotify(FRIEND_APPLY, {uid}, "", nullptr, onlyFor(uid, callBack));
    });
    GetUserBriefs({e.uid}, found);
}

void VFriendLogic::AfterSending(VFriendNotifyType type, const Codes& codes) {
    FriendInfos sent;
    for (const auto& info : (type == FRIEND_APPLY ? _recommends : _friends).DataList()) {
        const ServerErrCode code = codes.Get(info->Uid, None);
        if (code != OK && code != FriendNotifyAlreadySend) continue;
        HandleSendNotifyData(type, info->Uid);
        sent.push_back(info);
    }
    if (!sent.empty()) Send(FriendEvent::NotifyFriendInfoChange::Create(type, sent));
}

// ---- answering what others have sent ----

void VFriendLogic::On(FriendEvent::FriendRequestHandleNotify& e) {
    if (e.notifyId.empty() || VGameRuntime::IsOffline()) return e.callBack(false, None);
    ConsumeFriendNotify(e.op, {e.notifyId}, onlyFor(e.notifyId, e.callBack));
}

void VFriendLogic::On(FriendEvent::FriendRequestAllHandleNotify& e) {
    if (e.notifyIds.empty() || VGameRuntime::IsOffline()) return e.callBack(false, {});
    ConsumeFriendNotify(e.op, e.notifyIds, e.callBack);
}

// Energy is collected whatever the operation: no screen lets him reject it.
void VFriendLogic::ConsumeFriendNotify(VFriendHandleOp op, const List<std::string>& ids, CodesCallback callBack) {
    List<std::string> energy, others;
    for (const std::string& id : ids) {
        auto info = _notifies.GetFriendInfoByNotifyId(id);
        if (!info || gifts().IsConsumedId(id)) continue;
        (info->NotifyType == ENERGY_SEND ? energy : others).push_back(id);
    }
    if (energy.empty() && others.empty()) return callBack(false, {});
    if (!energy.empty()) {
        Codes codes;
        for (const std::string& id : energy) codes[id] = OK;
        CollectGifts(energy);
        AfterHandling(op, codes);
        VGameNetwork::SendGameFriendHandleNotify(energy, op, {});
        if (others.empty()) return callBack(true, codes);
    }
    auto answered = own([this, op, callBack, waiting = VMainWaitingDialog::Wait()](bool ok, const Codes& codes) {
        waiting.End();
        if (ok) AfterHandling(op, codes);
        callBack(ok, codes);
    });
    VGameNetwork::SendGameFriendHandleNotify(others, op, answered);
}

// He has the energy whether the server hears of it or not: the ids are saved with it.
void VFriendLogic::CollectGifts(const List<std::string>& ids) {
    gifts().AddConsumeIds(ids);
    const List<FlyingReward> energy{FlyingReward::Grant(VItemType::ENERGY, ids.Count(), "friend")};
    if (auto dialog = VUIManager::FindDialogByName("Main_Friend_Dialog"))
        ChestRewards::FlyAfter(dialog, energy);
    else
        ChestRewards::FlyOneByOne(energy, 0);
}

void VFriendLogic::AfterHandling(VFriendHandleOp op, const Codes& codes) {
    static const Set<ServerErrCode> settled{OK, AlreadyInFriendList, FriendNotifyInvalid, NotInFriendList};
    Dict<VFriendNotifyType, FriendInfos> handled;
    bool hasNewFriend = false;
    for (auto& [id, code] : codes) {
        auto info = _notifies.GetFriendInfoByNotifyId(id);
        if (!info || !settled.Has(code)) continue;
        _notifies.RemoveFriendInfo(info);
        handled[info->NotifyType].push_back(info);
        const bool isFriendNow = code == OK || code == AlreadyInFriendList;
        if (op != VFriendHandleOp::Accept || info->NotifyType != FRIEND_APPLY || !isFriendNow) continue;
        auto friendInfo = info->CopyFriends();
        friendInfo->ResetNotifyData();
        _friends.AddFriendInfo(friendInfo);
        hasNewFriend = true;
    }
    if (hasNewFriend) RemoveRecommendListFriend();
    for (auto& [type, infos] : handled) Send(FriendEvent::NotifyFriendInfoChange::Create(type, infos));
}

void VFriendLogic::On(FriendEvent::FriendRequestRemoveFriend& e) {
    if (e.uids.empty() || VGameRuntime::IsOffline()) return e.callBack(false, {});
    auto answered = own([this, uids = e.uids, callBack = e.callBack, waiting = VMainWaitingDialog::Wait()](
                            bool ok, const Codes& codes) {
        waiting.End();
        for (auto& [uid, code] : codes)
            if (code == OK) _friends.RemoveFriendInfo(uid);
        if (ok) Send(FriendEvent::FriendRequestRemoveFriendSuccess::Create(uids));
        callBack(ok, codes);
    });
    VGameNetwork::SendGameFriendRemove(e.uids, answered);
}

// Whichever way he has joined a club, its invitations are accepted.
void VFriendLogic::On(BrandEvents::OnJoinBrandResult& e) {
    if (!e.Result || !e.Result->Success()) return;
    const std::string guildId = e.Result->guild_id.value_or("");
    List<std::string> accepted;
    for (const auto& info : _notifies.DataList()) {
        if (info->NotifyType != GUILD_INVITE || info->GuildId != guildId) continue;
        accepted.push_back(info->NotifyId);
        Send(BiEvents::VGB_GuildInvite::Create(guildId, info->Uid, "agree"));
    }
    if (!accepted.empty()) ConsumeFriendNotify(VFriendHandleOp::Accept, accepted, {});
}

// ---- their dialog ----

void VFriendLogic::On(FriendEvent::ShowFriendDialog& e) {
    if (auto dialog = VUIManager::PushDialogIfNotExist<VMainFriendDialog>("Main_Friend_Dialog"))
        dialog->Init(e.SelectType);
}

void VFriendLogic::DropExpired() {
    Dict<VFriendNotifyType, FriendInfos> expired;
    for (const auto& info : FriendInfos(_notifies.DataList()))
        if (info->IsExpired() && _notifies.RemoveFriendInfo(info)) expired[info->NotifyType].push_back(info);
    for (auto& [type, infos] : expired) Send(FriendEvent::NotifyFriendInfoChange::Create(type, infos));
}

void VFriendLogic::On(FriendEvent::FriendDebugClearData& e) {
    if (e.cmd == e.WhatWasSent)
        for (auto& [type, record] : _sent) record.ClearCache();
    if (e.cmd == e.GiftsOfToday) gifts().UpdateDate(0);
    if (e.cmd == e.TakenGifts) gifts().ClearConsumedIds();
}
