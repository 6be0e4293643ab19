#include "game/brand/BrandMessages.h"

#include "engine/core/Digest.h"
#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VEliteTournamentHelper.h"

namespace VJson {
VBrandMemberInfo::VBrandMemberInfo() = default;
VBrandInfo::VBrandInfo() = default;
VBrandCheckResult::VBrandCheckResult() = default;
VBrandCreateInfo::VBrandCreateInfo() = default;
VBrandCreatResult::VBrandCreatResult() = default;
VGetBrandResult::VGetBrandResult() = default;
VBrandMemberUpdateInfo::VBrandMemberUpdateInfo() = default;
VGetRecommandBrandListResult::VGetRecommandBrandListResult() = default;
VBrandSearchResult::VBrandSearchResult() = default;
VBrandJoinInfo::VBrandJoinInfo() = default;
VBrandQuickJoinInfo::VBrandQuickJoinInfo() = default;
VBrandQuickJoinResult::VBrandQuickJoinResult() = default;
VBrandChatInfo::VBrandChatInfo() = default;
VBrandShieldMsgs::VBrandShieldMsgs() = default;
VBrandSendChatMsg::VBrandSendChatMsg() = default;
VBrandSendChatMsgResult::VBrandSendChatMsgResult() = default;
VBrandGetChatListResult::VBrandGetChatListResult() = default;
VBrandCreateSupportResult::VBrandCreateSupportResult() = default;
VBrandGetSupportInfoResult::VBrandGetSupportInfoResult() = default;
VBrandHelpSupportInfoResult::VBrandHelpSupportInfoResult() = default;
VBrandUserRankItemData::VBrandUserRankItemData() = default;
VBrandUserRankData::VBrandUserRankData() = default;
VBrandRankData::VBrandRankData() = default;
VBrandRankListData::VBrandRankListData() = default;
VBrandActivityListInfo::VBrandActivityListInfo() = default;
VBrandActivityRankInfo::VBrandActivityRankInfo() = default;

int LookId(const std::string& avatar) {
    int id = 0;
    TryParse(avatar, id);
    return id;
}

std::string PlayersAvatar() {
    auto user = VUserData::Current();
    const std::string address = user->GetAvatarUrl();
    return address.empty() ? std::to_string(user->PlayerHeadIconId()) : address;
}

// ---- members ----

// Addresses may come with their "&" escaped twice.
static std::string unescaped(const std::string& avatar) { return Replace(avatar, "\\u0026", "&"); }

std::string VBrandMemberInfo::Avatar() const { return unescaped(avatar.value_or("")); }
std::string VBrandMemberInfoSimple::Avatar() const { return unescaped(avatar.value_or("")); }

int VBrandMemberInfo::Level() const { return std::min(level, VGameTableTools::GetMaxLevel()); }

int VBrandMemberInfo::EliteScore() const {
    int present = -1;
    if (!info || !VActivityHelper::IsActivityShouldRunning(VEliteTournamentHelper::ActivityTag, present)) return 0;
    return info->elite_unique_id == present ? info->elite_score : 0;
}

VBrandMemberInfoSimple VBrandMemberInfo::ToSimple() const {
    VBrandMemberInfoSimple simple;
    simple.user_id = user_id;
    simple.nick_name = nick_name;
    simple.avatar = avatar;
    simple.avatar_frame = avatar_frame;
    simple.isGold = IsBoughtCredit();
    return simple;
}

// ---- brands ----

std::string VBrandInfo::StateOf(int allowJoin) {
    return allowJoin == Closed ? "TID_CODE_BRAND_STATUS_OFF" : "TID_CODE_BRAND_STATUS_ON";
}

std::string VBrandInfo::GetSelfRole() const {
    const std::string self = VUserData::Current()->GetUserId();
    const auto own = std::ranges::find(member_info, self, &VBrandMemberInfo::UserID);
    return own == member_info.end() ? "member" : own->Role();
}

int VBrandInfo::BrandLevel() const {
    int sum = 0;
    for (const VBrandMemberInfo& member : member_info) sum += member.Level();
    return sum;
}

int VBrandInfo::BrandEliteScore() const {
    int sum = 0;
    for (const VBrandMemberInfo& member : member_info) sum += member.EliteScore();
    return sum;
}

std::string VBrandJoinResult::KickOutCd() const {
    return kick_out_cd < 1 ? "" : GameUtils::DurationToHourOrMinute(kick_out_cd);
}

// ---- ranks ----

std::string VBrandUserRankItemData::Avatar() const { return unescaped(avatar.value_or("")); }

VBrandUserRankItemData VBrandUserRankItemData::CreateSelf(int64_t score) {
    auto user = VUserData::Current();
    VBrandUserRankItemData self;
    self.user_id = user->GetUserId();
    self.nick_name = user->GetUserName();
    self.avatar = PlayersAvatar();
    self.avatar_frame = std::to_string(user->PlayerHeadFrameId());
    self.role = VBrandHelper::BrandData()->Role();
    self.can_join = true;
    self.score = score;
    self.info.emplace().is_bought_credit = user->battlePassData->isBoughtCredit;
    return self;
}

VBrandRankData VBrandRankData::CreateSelfBrandRankData(const std::string& guildId, int64_t rank, int64_t score) {
    const auto known = VBrandHelper::DetailData();
    VBrandRankData self;
    self.guild_id = guildId;
    self.rank = rank;
    self.score = score;
    self.name = known ? known->Name() : "";
    self.badge_id = known ? known->LogoId() : 1;
    self.member_count = known ? known->CurrentMemberCount() : 1;
    if (known) self.extra = known->extra;
    return self;
}

const VBrandRankData* VBrandRankListData::OwnBrand() const {
    if (!rank_data || !VBrandHelper::IsInBrand()) return nullptr;
    const auto own = std::ranges::find(*rank_data, VBrandHelper::BrandData()->GuildId(), &VBrandRankData::BrandId);
    return own == rank_data->end() ? nullptr : &*own;
}

static const VBrandUserRankItemData* playerIn(const List<VBrandUserRankItemData>& members) {
    const std::string self = VUserData::Current()->GetUserId();
    const auto own = std::ranges::find(members, self, &VBrandUserRankItemData::UserId);
    return own == members.end() ? nullptr : &*own;
}

const VBrandUserRankItemData* VBrandUserRankData::Player() const { return rank_data ? playerIn(*rank_data) : nullptr; }

const VBrandUserRankItemData* VBrandActivityRankInfo::SelfBrandUserRankItemData() const { return playerIn(rank_data); }

// ---- messages ----

void VBrandChatSupportInfo::Refresh() {
    const auto known = VBrandHelper::GetSupportInfo(support_id);
    if (!known) return;
    cur_progress = known->cur_progress;
    max_progress = known->max_progress;
    is_supported = known->is_supported;
    IsExpire = known->IsExpire;
}

static std::string contentOf(const VBrandChatSysInfo& line, const std::string& userId) {
    const std::string name = line.nick_name.value_or("");
    switch (line.sysType) {
        case VBrandChatSysInfo::Joined: return GameUtils::Localization("TID_CODE_BRAND_JOIN", name);
        case VBrandChatSysInfo::Left: return GameUtils::Localization("TID_CODE_LEAVE_INFO", name);
        case VBrandChatSysInfo::Expelled: return GameUtils::Localization("TID_CODE_EXPELLED_INFO", name);
        case VBrandChatSysInfo::Built: return GameUtils::Localization("TID_CODE_BRAND_JBUILDING", name);
        case VBrandChatSysInfo::NewLeader:
            return userId == VUserData::Current()->GetUserId() ? GameUtils::Localization("TID_CODE_TAKEOVER_INFO_1")
                                                               : "";
        default: return "";
    }
}

std::string VBrandChatInfo::Content() const {
    if (msg_type == PlayersText) return UrlDecode(content.value_or(""));
    return msg_type == SystemLine && sysChatInfo ? contentOf(*sysChatInfo, UserId()) : "";
}

static bool isShown(const VBrandChatSysInfo& line) {
    constexpr int unused = 5;  // no text is written for it
    return line.sysType >= VBrandChatSysInfo::Joined && line.sysType <= VBrandChatSysInfo::Built &&
           line.sysType != unused;
}

// A call is open until it is full, it expires, or its writer asks anew.
static bool isOpen(const VBrandChatSupportInfo& call, int64_t time) {
    if (call.max_progress == 0 || call.cur_progress == call.max_progress || call.IsExpire) return false;
    const auto latest = VBrandHelper::GetSupportInfo(call.Creator());
    return !latest || latest->support_id == call.support_id || time >= latest->create_time;
}

static bool isOpen(const VBrandChatBattlePassInfo& gift) {
    return VTableManager::GetEventByID(gift.battle_pass_id) && VBattlePassHelper::ActivityCountDown() > 0 &&
           VActivityHelper::IsActivityRunning(gift.battle_pass_id);
}

bool VBrandChatInfo::ShouldDisplay() const {
    switch (msg_type) {
        case PlayersText: return true;
        case SystemLine: return sysChatInfo && isShown(*sysChatInfo);
        case HelpRequest: return supportInfo && isOpen(*supportInfo, create_time);
        case BattlePassGift:
            return battle_pass_gift && isOpen(*battle_pass_gift) &&
                   !VBrandHelper::IsLeaveUserMsg(UserId(), global_seq_id);
        default: return false;
    }
}

void VBrandChatInfo::FromJson(const Json& from) {
    SaveRecord::FromJson(from);
    const Json& extra = ChildOf(from, "extra");
    if (msg_type == SystemLine) sysChatInfo.emplace().FromJson(extra);
    if (msg_type == HelpRequest) supportInfo.emplace().FromJson(extra);
}

std::string VBrandSendChatMsgResult::chatBannedTime() const {
    const DateTime begun = ServerTime(chat_banned_ts).Utc();
    return VTimeUtils::DateToString(begun.AddSeconds(VTimeUtils::One_Day_Second));
}
}  // namespace VJson
