// What everybody asks about the player's club, and what is known of it in this run: its members and its chat.
#pragma once
#include "game/brand/BrandMessages.h"
#include "game/brand/members/VBrandData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/tables/VTableManager.h"

class VBrandHelper {
public:
    static Ptr<VBrandData> BrandData() { return VUserData::Current()->BrandData.get(); }
    static bool IsInBrand() { return BrandData()->IsInBrand(); }
    static bool IsGiftTaken() { return BrandData()->IsGiftTaken(); }

    // ---- from which level on ----
    static bool IsBrandUnlock();
    static bool IsBrandShown();  // it is announced before it opens

    // ---- its bundle ----
    static constexpr const char* Bundle = "brand";
    static bool IsResourceDownloaded();
    static bool IsResourceReady();
    static std::string GetResPath(const std::string& relativePath);

    // ---- how a club looks ----
    static constexpr int DefaultBrandLogoFrame = 10001, TourRankBrandLogoFrame = 10002;
    static Row<VTableBrandLogoAvatar::Entry> GetBrandLogo(int logoId);
    static int BrandFrameAvatarId();  // of the player's own

    // ---- its members ----
    static const Shared<VJson::VBrandInfo>& DetailData() { return _detailData; }  // none before it was asked for
    static void SetDetailData(const Shared<VJson::VBrandInfo>& brand);
    static bool IsLeader(const std::string& userId);
    static constexpr double DataRequestMinInterval = 20;
    static bool ShouldRefreshMemberData(bool force);
    static void SaveLastRefreshMemberData();

    // ---- energy that members ask for (VBrandHelperChat.cpp, as all below) ----
    using Support = Shared<VJson::VBrandCreateSupportStatus>;
    static int RequestCD();                         // seconds until the player may ask again
    static Support AddSupportInfo(Support status);  // answers his older request, which it replaces
    static void AddSupportInfos(const List<VJson::VBrandCreateSupportStatus>& list);
    static Support GetSupportInfo(int64_t supportId);
    static Support GetSupportInfo(const std::string& userId);  // the newest of that member
    static void ClearSupportInfo();

    // ---- the chat ----
    using Message = Shared<VJson::VBrandChatInfo>;
    static inline List<Message> cachedChatInfos;  // those that are shown
    // All that is known is of one player in one club: whenever either has changed, it begins anew.
    static void FollowMembership();
    static std::string Membership();  // which player in which club: an answer may come when that is no longer so
    static void AddCachedChatInfos(const List<VJson::VBrandChatInfo>& list, bool firstTime);
    static bool AddCachedChatInfo(const VJson::VBrandChatInfo& info);  // whether nobody knows its sender
    static void RefrshCachedChatInfos();
    static void ResetCachedChatInfos();
    static void BeginReload();  // the whole recent chat follows
    static void CheckHasLeaveChatInfo(const List<VJson::VBrandChatInfo>& list);
    static bool IsLeaveUserMsg(const std::string& userId, int64_t seqId);
    static void SetChatBattlePassMaxClaimedNum(int64_t seqId, const std::string& userId);

    static void UpdateChatMemberInfos(const List<VJson::VBrandMemberInfoSimple>& list);
    static Shared<VJson::VBrandMemberInfoSimple> GetChatMemberInfo(const std::string& userId);

    static int64_t latestChatSeqID() { return _maxSeqId; }
    static int64_t latestVisibleSeqId();
    static int unreadMsgCount();
    static void ReadMsg(int64_t seqId = -1);  // -1: all

    // ---- what the player does not want to see ----
    static void LoadInivisibleMsgs();
    static void WriteInivisibleMsgs();
    static void AddInvisibleChatInfo(const Message& info, bool write);
    static void JustRefreshInvisiblMsgs();
    static bool InfoShouldShielded(const VJson::VBrandChatInfo& info);
    static void AddShieldChatInfo(const Message& info, bool write);  // for a day
    static void LoadShieldedMsgs();
    static void WriteShieldedMsgs();

    // ---- sending and asking ----
    static inline PerPlayer<std::string> lastSentMsg, lastUnsentMsg;  // the second is a draft
    static inline PerPlayer<ServerTime> lastSentMsgTime, lastGetMsgTime, lastSupportRefreshTime;
    static inline PerPlayer<int> activeMemberCount = 0;
    static inline int getChatListCD = 5;  // seconds between two looks for news
    static void AddGetChatListCD();
    static void ResetGetChatListCD() { getChatListCD = 5; }

private:
    static std::string pathOf(const char* kind);  // of a file of this player in this club; empty: there can be none
    static bool isUnknown(const std::string& userId);

    static inline Shared<VJson::VBrandInfo> _detailData;
    static inline PhoneTime _lastRefreshMemberDataTime;
    static inline std::string _cachedFor;
    static inline Dict<int64_t, Support> cacheSupportInfo;
    static inline Dict<std::string, Support> cacheCreaterToInfo;
    static inline Dict<std::string, int64_t> cachedLeaveChatInfos;  // of which members it is told that they have left
    static inline Set<int64_t> invisibleMsgs;
    static inline List<VJson::VBrandShieldMsg> shieldedMsgs;
    static inline Dict<std::string, Shared<VJson::VBrandMemberInfoSimple>> chatUserDatas;
    static inline int64_t _maxSeqId = 0, lastLatestSeqId = 0;
    static inline int lastUnreadCount = 0;
};
