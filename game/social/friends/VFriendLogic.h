// The player's friends, whom he may ask to become one, and what others have sent him, as the server told it last. All
// that the screens want of the server goes through here, as events.
#pragma once
#include "game/network/VGameNetwork.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/social/friends/VSocialFriendSendNotifyData.h"

class VFriendLogic : public VLogicBase {
public:
    static bool IsShowNotifyRedPoint() { return _isNotifyRedPointShow; }  // news since he looked
    // Despite its name: has he sent this player as many of that type as he may today?
    bool CheckFriendIsHandle(VFriendNotifyType type, const std::string& uid) const;
    void HandleSendNotifyData(VFriendNotifyType type, const std::string& uid);  // counts one that was sent

private:
    using Codes = VGameNetwork::Codes;
    using CodesCallback = Callback<bool, Codes>;
    using CodeCallback = Callback<bool, ServerErrCode>;
    using CardsCallback = Callback<bool, FriendInfos>;

    void registerEvents() override;
    ON(GameEvents::LoginFinished);
    ON(GameEvents::AnotherPlayer);
    ON(GameEvents::GameToHome) { RequestNotifyIds(); }
    ON(FriendEvent::FriendRequestSocialList, e);
    ON(FriendEvent::FriendRequestSearchApplyUser, e);
    ON(FriendEvent::FriendRequestSendNotify, e);
    ON(FriendEvent::FriendRequestAllSendNotify, e);
    ON(FriendEvent::FriendRequestHandleNotify, e);
    ON(FriendEvent::FriendRequestAllHandleNotify, e);
    ON(FriendEvent::FriendRequestRemoveFriend, e);
    ON(FriendEvent::ChangeFriendRecommendList, e);
    ON(FriendEvent::ShowFriendDialog, e);
    ON(FriendEvent::NotifyFriendCheckIsHandle, e) { e.callBack(CheckFriendIsHandle(e.notifyType, e.uid)); }
    ON(FriendEvent::FriendDialogClose) { DropExpired(); }
    ON(FriendEvent::ResetNotifyRedPointRedPoint) { _isNotifyRedPointShow = false; }
    ON(FriendEvent::FriendDebugClearData, e);
    ON(BrandEvents::OnJoinBrandResult, e);

    // ---- the lists, VFriendLogicLists.cpp ----
    void RequestRecommends(CardsCallback callBack);
    void RequestFriends(CardsCallback callBack);
    void RequestNotifies(CardsCallback callBack);
    void RequestNotifyIds();  // only to know whether there are new ones
    void Take(VFriendTabType tab, const FriendInfos& infos);
    void CheckNotifyRedPointChange(const FriendInfos& infos);
    void RemoveRecommendListFriend();  // who is a friend is not proposed any more
    static void GetUserBriefs(const List<std::string>& uids, CardsCallback callBack, bool withBrands = false);
    void RequestSendRecruit();
    void OnLevel();

    // ---- sending and answering ----
    void SendNotify(VFriendNotifyType type, const List<std::string>& uids, const std::string& key,
                    Ptr<const VJson::FriendNotifyExtInfo> extra, CodesCallback callBack);
    void AfterSending(VFriendNotifyType type, const Codes& codes);
    void ConsumeFriendNotify(VFriendHandleOp op, const List<std::string>& ids, CodesCallback callBack);
    void CollectGifts(const List<std::string>& ids);
    void AfterHandling(VFriendHandleOp op, const Codes& codes);
    void DropExpired();
    void FollowDay();
    void LoadSent();

    VSocialFriendListInfo _recommends{"recommend"}, _friends{"friends"}, _notifies{"notify"};
    Dict<VFriendNotifyType, VSocialFriendSendNotifyData> _sent;
    int _lastLevel = 0;  // at which he was last offered to others
    bool _isRequestRecruitFriend = false;
    static inline PerPlayer<bool> _isNotifyRedPointShow = false;
};
