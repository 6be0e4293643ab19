#include "game/brand/members/BrandChat.h"

#include "engine/data/Codec.h"
#include "engine/io/Files.h"
#include "game/brand/BrandTexts.h"
#include "game/brand/members/BrandSupports.h"
#include "game/brand/members/VBrandData.h"
#include "game/events/catalogue/BrandEvents.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"

using VJson::VBrandChatInfo;

static VBrandData& ownRecord() { return *VUserData::Current()->BrandData; }

// ---- who writes ----

void BrandChat::UpdateChatMemberInfos(const List<VJson::VBrandMemberInfoSimple>& list) {
    for (const auto& member : list)
        chatUserDatas[member.UserId()] = Shared<VJson::VBrandMemberInfoSimple>::Make(member);
}

Shared<VJson::VBrandMemberInfoSimple> BrandChat::GetChatMemberInfo(const std::string& userId) {
    auto member = chatUserDatas.Get(userId);
    auto user = VUserData::Current();
    if (member && userId == user->GetUserId()) {
        member->nick_name = user->GetUserName();
        member->avatar = VJson::PlayersAvatar();
        member->avatar_frame = std::to_string(user->PlayerHeadFrameId());
    }
    return member;
}

bool BrandChat::isUnknown(const std::string& userId) {
    if (userId.empty() || userId == VUserData::Current()->GetUserId()) return false;
    const auto member = GetChatMemberInfo(userId);
    return !member || member->NickName().empty();
}

// ---- what comes ----

static BrandSupports::Support supportOf(const VBrandChatInfo& info) {
    auto status = BrandSupports::Support::Make();
    status->guild_id = ownRecord().GuildId();
    status->user_id = info.user_id;
    status->support_id = info.supportInfo->support_id;
    status->cur_progress = info.supportInfo->cur_progress;
    status->max_progress = info.supportInfo->max_progress;
    status->is_supported = info.supportInfo->is_supported;
    status->create_time = info.create_time;
    return status;
}

// A list that was asked for before somebody helped may come after that.
static bool isKnownBetter(const VBrandChatInfo& info) {
    const auto known = BrandSupports::GetSupportInfo(info.supportInfo->support_id);
    return known && known->cur_progress > info.supportInfo->cur_progress;
}

bool BrandChat::AddCachedChatInfo(const VBrandChatInfo& info) {
    if (!info.ShouldDisplay()) return false;
    _maxSeqId = std::max(_maxSeqId, info.global_seq_id);
    if (invisibleMsgs.Has(info.global_seq_id)) return false;
    auto isTheSame = [&](const Message& known) { return known->global_seq_id == info.global_seq_id; };
    if (std::ranges::any_of(_cachedChatInfos, isTheSame)) return false;  // two answers may overlap

    const bool isUnknownSender = isUnknown(info.UserId());
    if (info.msg_type == VBrandChatInfo::SystemLine) {
        const int64_t entered = *ownRecord().EnterChatSeqId;
        const bool isOwn = info.UserId() == VUserData::Current()->GetUserId();
        if (!isOwn && (entered == 0 || info.global_seq_id <= entered)) return isUnknownSender;
    }
    _cachedChatInfos.push_back(Message::Make(info));
    if (info.msg_type == VBrandChatInfo::HelpRequest && !isKnownBetter(info))
        BrandSupports::AddSupportInfo(supportOf(info));
    return isUnknownSender;
}

static bool hasNewLeader(const VBrandChatInfo& info) {
    return info.sysChatInfo && info.sysChatInfo->sysType == VJson::VBrandChatSysInfo::NewLeader;
}

void BrandChat::AddCachedChatInfos(const List<VBrandChatInfo>& list, bool firstTime) {
    bool isSomebodyUnknown = false;
    for (const VBrandChatInfo& info : list)
        if (AddCachedChatInfo(info)) isSomebodyUnknown = true;
    if (firstTime) return;
    if (isSomebodyUnknown) Log::Info("[BrandLogic] GetBrandInfo when check someone have no nickName");
    if (isSomebodyUnknown || std::ranges::any_of(list, hasNewLeader))
        Send(BrandEvents::GetBrandInfo::Create(true, false, {}));
}

void BrandChat::Reload(const List<VBrandChatInfo>& list) {
    const List<Message> known = std::exchange(_cachedChatInfos, {});
    cachedLeaveChatInfos.Clear();
    AddCachedChatInfos(list, true);
    const int64_t newest = latestVisibleSeqId();
    for (const Message& info : known)
        if (info->global_seq_id > newest) _cachedChatInfos.push_back(info);
}

void BrandChat::CheckHasLeaveChatInfo(const List<VBrandChatInfo>& list) {
    for (const VBrandChatInfo& info : list) {
        if (!info.sysChatInfo || info.sysChatInfo->sysType != VJson::VBrandChatSysInfo::Left) continue;
        int64_t& left = cachedLeaveChatInfos[info.UserId()];
        left = std::max(left, info.global_seq_id);
    }
}

bool BrandChat::IsLeaveUserMsg(const std::string& userId, int64_t seqId) {
    return seqId < cachedLeaveChatInfos.Get(userId);
}

void BrandChat::RefrshCachedChatInfos() {
    JustRefreshInvisiblMsgs();
    std::erase_if(_cachedChatInfos,
                  [](const Message& info) { return !info->ShouldDisplay() || invisibleMsgs.Has(info->global_seq_id); });
}

void BrandChat::ResetCachedChatInfos() {
    _cachedChatInfos.clear();
    cachedLeaveChatInfos.Clear();
    invisibleMsgs.Clear();
    shieldedMsgs.clear();
    _activeMemberCount = 0;
    _maxSeqId = 0;
}

void BrandChat::BeginAnew() {
    ResetCachedChatInfos();
    lastUnreadCount = 0;
    LoadInivisibleMsgs();
    LoadShieldedMsgs();
}

void BrandChat::SetChatBattlePassMaxClaimedNum(int64_t seqId, const std::string& userId) {
    for (const Message& info : _cachedChatInfos) {
        if (info->global_seq_id != seqId || info->UserId() != userId || !info->battle_pass_gift) continue;
        info->battle_pass_gift->cur_award_times = info->battle_pass_gift->max_award_times;
        return;
    }
}

// ---- what he has read ----

static constexpr const char* KEY_LAST_READ = "BRAND_CHAT_LAST_READ_MSG_ID";

int64_t BrandChat::latestVisibleSeqId() {
    return _cachedChatInfos.empty() ? 0 : _cachedChatInfos.back()->global_seq_id;
}

int BrandChat::unreadMsgCount() {
    if (lastUnreadCount != 0 && lastLatestSeqId == latestChatSeqID()) return lastUnreadCount;
    int64_t lastRead = 0;
    TryParse(Preferences.GetString(KEY_LAST_READ, "0"), lastRead);
    auto isNew = [lastRead](const Message& info) { return info->global_seq_id > lastRead; };
    const auto first = std::ranges::find_if(_cachedChatInfos, isNew);
    lastUnreadCount = static_cast<int>(std::count_if(first, _cachedChatInfos.end(), [](const Message& info) {
        return info->msg_type != VBrandChatInfo::SystemLine && !InfoShouldShielded(*info);
    }));
    lastLatestSeqId = latestChatSeqID();
    return lastUnreadCount;
}

void BrandChat::ReadMsg(int64_t seqId) {
    if (seqId == -1) seqId = latestChatSeqID();
    Preferences.SetString(KEY_LAST_READ, std::to_string(seqId));
    Preferences.Save();
    lastUnreadCount = 0;
    lastLatestSeqId = latestChatSeqID();
    Send<BrandEvents::BrandRefreshUnreadMsg>();
}

// ---- what he does not want to see ----

std::string BrandChat::pathOf(const char* kind) {
    if (!ownRecord().IsInBrand()) return {};
    const std::string name = kind + ownRecord().GuildId() + "_" + VUserData::Current()->GetUserId();
    if (name.find_first_of("/\\") != name.npos || !Files::StaysInside(name)) return {};
    return Files::DataFolder() + "/" + name;
}

void BrandChat::LoadInivisibleMsgs() {
    const std::string path = pathOf("invisible_");
    if (path.empty() || !Files::Exists(path)) return;
    VJson::VBrandInvisibleMsgs file;
    file.FromJsonString(Files::Read(path).value_or(""));
    invisibleMsgs.Clear();
    for (int64_t seqId : file.seqIds) invisibleMsgs.Add(seqId);
}

void BrandChat::WriteInivisibleMsgs() {
    const std::string path = pathOf("invisible_");
    if (path.empty()) return;
    VJson::VBrandInvisibleMsgs file;
    for (int64_t seqId : invisibleMsgs) file.seqIds.push_back(seqId);
    Files::WriteBehind(path, file.ToJsonString());
}

void BrandChat::AddInvisibleChatInfo(const Message& info) {
    invisibleMsgs.Add(info->global_seq_id);
    _cachedChatInfos.Remove(info);
    WriteInivisibleMsgs();
}

void BrandChat::JustRefreshInvisiblMsgs() {
    for (const Message& info : _cachedChatInfos)
        if (InfoShouldShielded(*info)) invisibleMsgs.Add(info->global_seq_id);
    WriteInivisibleMsgs();
}

bool BrandChat::InfoShouldShielded(const VBrandChatInfo& info) {
    return std::ranges::any_of(shieldedMsgs, [&](const VJson::VBrandShieldMsg& shield) {
        return shield.user_id == info.UserId() && shield.shielded_time <= info.create_time &&
               info.create_time <= shield.shielded_time + VTimeUtils::One_Day_Second;
    });
}

void BrandChat::AddShieldChatInfo(const Message& info) {
    const std::string userId = info->UserId();
    const int64_t since = info->create_time;
    std::erase_if(_cachedChatInfos, [&](const Message& known) {
        const bool isHidden = known->UserId() == userId && known->create_time >= since;
        if (isHidden) invisibleMsgs.Add(known->global_seq_id);
        return isHidden;
    });
    VJson::VBrandShieldMsg shield;
    shield.user_id = userId;
    shield.shielded_time = ServerTime::Now().Number();
    shieldedMsgs.push_back(shield);
    WriteInivisibleMsgs();
    WriteShieldedMsgs();
}

void BrandChat::LoadShieldedMsgs() {
    const std::string path = pathOf("shielded_");
    if (path.empty() || !Files::Exists(path)) return;
    VJson::VBrandShieldMsgs file;
    file.FromJsonString(Files::Read(path).value_or(""));
    shieldedMsgs = file.seqIds;
}

void BrandChat::WriteShieldedMsgs() {
    const std::string path = pathOf("shielded_");
    if (path.empty()) return;
    VJson::VBrandShieldMsgs file;
    file.seqIds = shieldedMsgs;
    Files::WriteBehind(path, file.ToJsonString());
}

// ---- what he writes ----

void BrandChat::NoteSent(const std::string& text) {
    lastSentMsg = text;
    lastSentMsgTime = ServerTime::Now();
}

bool BrandChat::IsRepeated(const std::string& text) {
    constexpr int longestGreeting = 5, secondsBetween = 120;
    return text == lastSentMsg && BrandTexts::Length(text) > longestGreeting &&
           ServerTime::Now() - lastSentMsgTime < secondsBetween;
}
