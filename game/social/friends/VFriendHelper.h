// What others ask about friends, and how they are told of.
#pragma once
#include "game/network/NetworkTypes.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/social/friends/VSocialFriendInfo.h"

class VFriendHelper {
public:
    using FriendNotifyType = VFriendNotifyType;
    using HandleOp = VFriendHandleOp;
    using TabType = VFriendTabType;
    enum class NotifyTabType { FriendRequest, ReceiveEnergy, AskHelp, BrandInvite };

    // ---- the lists of the VFriendLogic ----
    static void InitReadOnlyDataList(const FriendInfos& recommend, const FriendInfos& friends,
                                     const FriendInfos& notify);
    static const FriendInfos& RecommendList() { return *_recommendDataList; }
    static const FriendInfos& FriendList() { return *_friendsDataList; }
    static const FriendInfos& NotifyList() { return *_notifyDataList; }

    static Shared<VSocialFriendInfo> SelfFriendInfo();

    static bool IsSentToday(VFriendNotifyType type, const std::string& uid);  // as often as is allowed
    static int CalculateAfterNumForBi(VFriendNotifyType type);                // to how many friends it was sent today
    static int EnergyLeftToday();  // gifts of friends that he may still collect

    static std::string LoginTimeText(const VSocialFriendInfo& info);
    static std::string RoomText(const VSocialFriendInfo& info);
    static void ShowApplyErrorTip(ServerErrCode errorCode);

private:
    friend class VFriendLogic;                   // sets MyLikeNum and LoginServerTimeStamp
    static inline PerPlayer<int> MyLikeNum = 0;  // likes of the player's own home
    static inline ServerTime LoginServerTimeStamp;

    static const FriendInfos none;
    static inline Ptr<const FriendInfos> _recommendDataList = &none, _friendsDataList = &none, _notifyDataList = &none;
};
