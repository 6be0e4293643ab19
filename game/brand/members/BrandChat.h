// The chat of the player's club as far as this run knows it: what was written and by whom, what he has read, what he
// does not want to see, and what he writes himself.
#pragma once
#include "game/brand/BrandMessages.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"

class BrandChat {
public:
    using Message = Shared<VJson::VBrandChatInfo>;

    // ---- what comes ----
    static const List<Message>& cachedChatInfos() { return _cachedChatInfos; }  // those that are shown
    static void AddCachedChatInfos(const List<VJson::VBrandChatInfo>& list, bool firstTime);
    static bool AddCachedChatInfo(const VJson::VBrandChatInfo& info);  // whether nobody knows its sender
    static void RefrshCachedChatInfos();
    static void Reload(const List<VJson::VBrandChatInfo>& list);  // the whole recent chat, as it was when asked for
    static void CheckHasLeaveChatInfo(const List<VJson::VBrandChatInfo>& list);
    static bool IsLeaveUserMsg(const std::string& userId, int64_t seqId);
    static void SetChatBattlePassMaxClaimedNum(int64_t seqId, const std::string& userId);

    // ---- who writes ----
    static void UpdateChatMemberInfos(const List<VJson::VBrandMemberInfoSimple>& list);
    static Shared<VJson::VBrandMemberInfoSimple> GetChatMemberInfo(const std::string& userId);
    static int activeMemberCount() { return _activeMemberCount; }
    static void SetActiveMemberCount(int count) { _activeMemberCount = count; }

    // ---- what he has read ----
    static int64_t latestChatSeqID() { return _maxSeqId; }
    static int64_t latestVisibleSeqId();
    static int unreadMsgCount();
    static void ReadMsg(int64_t seqId = -1);  // -1: all

    // ---- what he does not want to see ----
    static void AddInvisibleChatInfo(const Message& info);
    static void AddShieldChatInfo(const Message& info);  // its writer, from this message until a day from now

    // ---- what he writes ----
    static const std::string& lastUnsentMsg() { return _lastUnsentMsg; }  // his draft
    static void SetLastUnsentMsg(const std::string& text) { _lastUnsentMsg = text; }
    static void NoteSent(const std::string& text);  // empty: it was no text
    static bool IsRepeated(const std::string& text);

protected:
    static void BeginAnew();  // another player, or another club

private:
    static void ResetCachedChatInfos();
    static bool isUnknown(const std::string& userId);
    static void JustRefreshInvisiblMsgs();
    static bool InfoShouldShielded(const VJson::VBrandChatInfo& info);
    static void LoadInivisibleMsgs();
    static void WriteInivisibleMsgs();
    static void LoadShieldedMsgs();
    static void WriteShieldedMsgs();
    static std::string pathOf(const char* kind);  // of a file of this player in this club; empty: there can be none

    static inline List<Message> _cachedChatInfos;
    static inline Dict<std::string, int64_t> cachedLeaveChatInfos;  // user to the newest line that tells of his leaving
    static inline Dict<std::string, Shared<VJson::VBrandMemberInfoSimple>> chatUserDatas;
    static inline Set<int64_t> invisibleMsgs;
    static inline List<VJson::VBrandShieldMsg> shieldedMsgs;
    static inline int64_t _maxSeqId = 0, lastLatestSeqId = 0;
    static inline int lastUnreadCount = 0;
    static inline PerPlayer<int> _activeMemberCount = 0;
    static inline PerPlayer<std::string> lastSentMsg, _lastUnsentMsg;
    static inline PerPlayer<ServerTime> lastSentMsgTime;
};
