// The lists of friends, of proposed players and of notifications: how they are asked for and kept.
#include "engine/data/Json.h"
#include "game/brand/BrandMessages.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/network/UserBrief.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/SocialMessages.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/social/friends/VFriendLogic.h"
#include "game/social/friends/VUserFriendData.h"

using enum VFriendNotifyType;

// ---- others, as they have saved themselves ----

static const List<std::string> UserFields{"_userId",
                                          "_userName",
                                          "_level",
                                          "_playerHeadIconId",
                                          "_ownedHouses.newestHouseId",
                                          "_ownedHouses.newestRoomId",
                                          "_ownedHouses.newestRoomFurnitureValue",
                                          "_playerHeadFrameId",
                                          "_battlePassData._isBoughtCredit",
                                          "_petData._hasClaimed",
                                          "_petData._petName",
                                          "_achievementData._achievementScore",
                                          "_tournamentData._divisionIndex"};

static Shared<VSocialFriendInfo> cardOf(const VJson::UserBrief& brief) {
    auto text = [&](const char* path) { return TextOf(*brief.Data, path); };
    auto number = [&](const char* path) {  // 0 when it is missing, -1 for what can be no number
        const Json& value = ChildOf(*brief.Data, path);
        const bool isUnfit = value.is_boolean() || value.is_structured();
        return isUnfit ? -1 : static_cast<int>(IntOf(*brief.Data, path));
    };
    auto card = Shared<VSocialFriendInfo>::Make();
    card->Uid = text("_userId");
    card->UserName = text("_userName");
    card->Level = number("_level");
    card->HeadIconId = number("_playerHeadIconId");
    card->HeadFrameId = number("_playerHeadFrameId");
    card->HouseId = number("_ownedHouses.newestHouseId");
    card->RoomId = number("_ownedHouses.newestRoomId");
    card->FurnitureCount = number("_ownedHouses.newestRoomFurnitureValue");
    card->HasBattlePass = text("_battlePassData._isBoughtCredit") == "True";
    card->HasClaimPet = text("_petData._hasClaimed") == "True";
    card->PetName = text("_petData._petName");
    card->AchievementScore = number("_achievementData._achievementScore");
    card->DivisionIndex = number("_tournamentData._divisionIndex");
    card->UpdatedAtTime = ServerTime(brief.UpdatedAt);
    const Json& guild = ChildOf(*brief.extraInfoData, "guild_info");
    card->GuildId = TextOf(guild, "guild_id");
    card->GuildName = TextOf(guild, "name");
    return card;
}

void VFriendLogic::GetUserBriefs(const List<std::string>& uids, CardsCallback callBack, bool withBrands) {
    if (uids.empty() || VGameRuntime::IsOffline()) return callBack(false, {});
    static const VJson::BatchOptionsInfo brands = [] {
        VJson::BatchOptionsInfo options;
        options.is_need_guild_info = true;
        options.guild_fields = {"_id", "name"};
        return options;
    }();
    auto answered = loose([callBack](bool ok, const VGameNetwork::Briefs& briefs) {
        FriendInfos cards;
        for (auto& [uid, brief] : briefs) cards.push_back(cardOf(brief));
        callBack(ok && !cards.empty(), cards);
    });
    VGameNetwork::GetUserBriefs(IdType::USERID, uids, UserFields, answered, withBrands ? &brands : nullptr);
}

// ---- asking ----

void VFriendLogic::On(FriendEvent::FriendRequestSocialList& e) {
    if (VGameRuntime::IsOffline()) return e.callBack(false);
    CardsCallback answered = own([this, tab = e.tabType, callBack = e.callBack](bool ok, const FriendInfos& infos) {
        if (ok) Take(tab, infos);
        callBack(ok);
    });
    switch (e.tabType) {
        case VFriendTabType::Recommend: return RequestRecommends(answered);
        case VFriendTabType::Friend: {
            if (!VBrandHelper::IsInBrand() || VBrandHelper::DetailData()) return RequestFriends(answered);
            // The player's own row names his club.
            auto goOn = [this, answered](const Shared<VJson::VGetBrandResult>& brand) {
                if (brand && brand->Success())
                    RequestFriends(answered);
                else
                    answered(false, {});
            };
            return Send(BrandEvents::GetBrandInfo::Create(true, false, own(goOn)));
        }
        case VFriendTabType::Notify: return RequestNotifies(answered);
    }
}

void VFriendLogic::RequestRecommends(CardsCallback callBack) {
    VGameNetwork::GetGameFriendRecommendList(loose([callBack](bool ok, const List<std::string>& uids) {
        if (!ok || uids.empty()) return callBack(ok, {});
        GetUserBriefs(uids, callBack);
    }));
}

void VFriendLogic::RequestFriends(CardsCallback callBack) {
    auto listed = [callBack](bool ok, const List<std::string>& uids, const List<int>& likes, int myLikes) {
        if (!ok || uids.empty() || likes.empty()) return callBack(ok, {});
        if (uids.Count() != likes.Count()) {
            Log::Error("<Friend> VSocialLogic.RequestSocialList: FriendList.Count & FriendLikes.Count Not Match!");
            return callBack(false, {});
        }
        VFriendHelper::MyLikeNum = myLikes;
        auto addLikes = [=](bool isAnswered, const FriendInfos& cards) {
            for (const auto& card : cards)
                if (const int i = uids.IndexOf(card->Uid); i >= 0) card->LikeNum = likes[i];
            callBack(isAnswered, cards);
        };
        GetUserBriefs(uids, loose(addLikes), true);
    };
    VGameNetwork::GetGameFriendList(loose(listed));
}

// One for each notification, also when several come from the same player.
static FriendInfos withSenders(const List<VJson::FriendNotifyInfo>& notifies, const FriendInfos& senders) {
    FriendInfos infos;
    for (const VJson::FriendNotifyInfo& notify : notifies) {
        auto sender = std::ranges::find_if(senders, [&](auto& card) { return card->Uid == notify.senderUid; });
        if (sender == senders.end()) continue;
        auto info = (*sender)->CopyFriends();
        info->NotifyType = notify.notifyType;
        info->NotifyId = notify.notifyId;
        info->ReceiveTime = ServerTime(notify.createdAt);
        info->ExpireTime = ServerTime(notify.expiredAt);
        if (notify.extInfo) {
            info->GuildId = notify.extInfo->guildId;
            info->GuildName = notify.extInfo->guildName;
        }
        infos.push_back(info);
    }
    return infos;
}

void VFriendLogic::RequestNotifies(CardsCallback callBack) {
    auto listed = [callBack](bool ok, const List<VJson::FriendNotifyInfo>& notifies, int myLikes) {
        if (ok) VFriendHelper::MyLikeNum = myLikes;
        if (!ok || notifies.empty()) return callBack(ok, {});
        List<std::string> senders;
        for (const auto& notify : notifies)
            if (!senders.Contains(notify.senderUid)) senders.push_back(notify.senderUid);
        auto addSenders = [=](bool isAnswered, const FriendInfos& cards) {
            callBack(isAnswered, withSenders(notifies, cards));
        };
        GetUserBriefs(senders, loose(addSenders), true);
    };
    VGameNetwork::GetGameFriendNotifyList(loose(listed));
}

void VFriendLogic::RequestNotifyIds() {
    if (VGameRuntime::IsOffline()) return;
    auto listed = [this](bool ok, const List<VJson::FriendNotifyInfo>& notifies, int myLikes) {
        if (!ok) return;
        VFriendHelper::MyLikeNum = myLikes;
        FriendInfos infos;
        for (const auto& notify : notifies) {
            auto info = _notifies.GetFriendInfoByNotifyId(notify.notifyId);  // an open dialog may show it
            if (!info) {
                info = Shared<VSocialFriendInfo>::Make();
                info->NotifyId = notify.notifyId;
            }
            infos.push_back(info);
        }
        Take(VFriendTabType::Notify, infos);
    };
    VGameNetwork::GetGameFriendNotifyList(own(listed));
}

// ---- keeping ----

void VFriendLogic::Take(VFriendTabType tab, const FriendInfos& infos) {
    switch (tab) {
        case VFriendTabType::Recommend:
            _recommends.Clear();
            for (const auto& info : infos) _recommends.AddFriendInfo(info);
            _sent[FRIEND_APPLY].CheckUidNotExistRemoveData(_recommends.DataList());
            break;
        case VFriendTabType::Friend:
            _friends.Clear();
            for (const auto& info : infos) _friends.AddFriendInfo(info);
            RemoveRecommendListFriend();
            for (auto type : {ENERGY_SEND, ENERGY_ASK, GUILD_INVITE})
                _sent[type].CheckUidNotExistRemoveData(_friends.DataList());
            break;
        case VFriendTabType::Notify: {
            FriendInfos waiting = infos;  // without energy that he has collected: the server may not know it yet
            std::erase_if(waiting, [](const auto& info) {
                return VUserData::Current()->FriendData->IsConsumedId(info->NotifyId);
            });
            CheckNotifyRedPointChange(waiting);
            _notifies.Clear();
            for (const auto& info : waiting) _notifies.AddFriendInfoByNotifyId(info);
            if (waiting.empty()) _isNotifyRedPointShow = false;
            break;
        }
    }
    NotifyProperty<FriendEvent::RedPointNotifyState>();
}

void VFriendLogic::CheckNotifyRedPointChange(const FriendInfos& infos) {
    if (_isNotifyRedPointShow || infos.empty()) return;
    const FriendInfos& known = _notifies.DataList();
    auto isNewest = [&](auto& info) { return info->NotifyId == infos.back()->NotifyId; };
    _isNotifyRedPointShow = infos.Count() != known.Count() || std::ranges::none_of(known, isNewest);
}

void VFriendLogic::RemoveRecommendListFriend() {
    for (const auto& info : _friends.DataList()) _recommends.RemoveFriendInfo(info->Uid);
    _sent[FRIEND_APPLY].CheckUidNotExistRemoveData(_recommends.DataList());
}

// Those whom he has seen, or has asked, make room for others.
void VFriendLogic::On(FriendEvent::ChangeFriendRecommendList& e) {
    for (const auto& info : e.infos) _recommends.RemoveFriendInfo(info->Uid);
    for (const auto& info : FriendInfos(_recommends.DataList()))
        if (CheckFriendIsHandle(FRIEND_APPLY, info->Uid)) _recommends.RemoveFriendInfo(info);
    Send(FriendEvent::NotifyFriendInfoChange::Create(FRIEND_APPLY, {}));
}

// ---- being found by others ----

void VFriendLogic::OnLevel() {
    constexpr int REQUEST_RECRUIT_INTERVAL_LEVEL = 10;
    const int level = VUserData::Current() ? VUserData::Current()->GetLevel() : 0;
    if (_lastLevel <= 0 || level < _lastLevel + REQUEST_RECRUIT_INTERVAL_LEVEL) return;
    _lastLevel = level;
    RequestSendRecruit();
}

void VFriendLogic::RequestSendRecruit() {
    if (VGameRuntime::IsOffline() || std::exchange(_isRequestRecruitFriend, true)) return;
    VGameNetwork::SendRecruitFriend(_friends.DataList().Count(), own([this](bool ok) {
        Log::Info("Friend RequestSendRecruit {0}", ok);
        _isRequestRecruitFriend = false;
    }));
}
