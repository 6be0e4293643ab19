// What everybody asks about the player's club. What is known of its chat stands in the bases.
#pragma once
#include "game/brand/members/BrandChat.h"
#include "game/brand/members/BrandSupports.h"
#include "game/brand/members/VBrandData.h"
#include "game/network/NetworkTypes.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableBrandLogoAvatar.h"

class VBrandHelper : public BrandChat, public BrandSupports {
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
    static int FrameOf(int64_t lastRank);  // golden for 1, who has won the last contest
    static int BrandFrameAvatarId();       // of the player's own

    // ---- its members ----
    static const Shared<VJson::VBrandInfo>& DetailData() { return _detailData; }  // none before it was asked for
    static void SetDetailData(const Shared<VJson::VBrandInfo>& brand);
    static void RefreshDetailData();  // asks the server, while the player goes on
    static bool IsLeader(const std::string& userId);
    static void LeaveIfRemoved(ServerErrCode code);  // any answer may be the first to say that he is in no club
    static constexpr double DataRequestMinInterval = 20;
    static bool ShouldRefreshMemberData(bool force);
    static void SaveLastRefreshMemberData();
    // How many made-up members testers see in the list, until the next login.
    static constexpr const char* KEY_DEBUG_MEMBERS = "debug_brand_rank_member_count";

    // All that is known is of one player in one club: whenever either has changed, it begins anew.
    static void FollowMembership();
    static std::string Membership();  // which player in which club: an answer may come when that is no longer so

private:
    static inline Shared<VJson::VBrandInfo> _detailData;
    static inline PhoneTime _lastRefreshMemberDataTime;
    static inline std::string _cachedFor;
};
