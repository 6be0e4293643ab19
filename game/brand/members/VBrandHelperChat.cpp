#include "engine/data/Codec.h"
#include "engine/io/Files.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/events/catalogue/BrandEvents.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

using VJson::VBrandChatInfo;

// ---- energy that members ask for ----

int VBrandHelper::RequestCD() {
    const int pause = VGameRuntime::GameConfig()->BrandEnergyCooldow;
    return Clocks::LeftOf(pause, BrandData()->LastRequestTime() + pause - PhoneTime::Now());
}

VBrandHelper::Support VBrandHelper::AddSupportInfo(Support status) {
    cacheSupportInfo[status->support_id] = status;
    Support& newest = cacheCreaterToInfo[status->user_id.value_or("")];
    if (newest && status->create_time < newest->create_time) return nullptr;
    return std::exchange(newest, status);
}

void VBrandHelper::AddSupportInfos(const List<VJson::VBrandCreateSupportStatus>& list) {
    for (const auto& status : list) AddSupportInfo(Support::Make(status));
}

VBrandHelper::Support VBrandHelper::GetSupportInfo(int64_t supportId) { return cacheSupportInfo.Get(supportId); }

VBrandHelper::Support VBrandHelper::GetSupportInfo(const std::string& userId) { return cacheCreaterToInfo.Get(userId); }

void VBrandHelper::ClearSupportInfo() { cacheSupportInfo.Clear(); }

// ---- who writes ----

void VBrandHelper::UpdateChatMemberInfos(const List<VJson::VBrandMemberInfoSimple>& list) {
    for (const auto& member : list)
        chatUserDatas[member.UserId()] = Shared<VJson::VBrandMemberInfoSimple>::Make(member);
}

Shared<VJson::VBrandMemberInfoSimple> VBrandHelper::GetChatMemberInfo(const std::string& userId) {
    auto member = chatUserDatas.Get(userId);
    auto user = VUserData::Current();
    if (member && userId == user->GetUserId()) {
        const std::string address = user->GetAvatarUrl();
        member->nick_name = user->GetUserName();
        member->avatar = address.empty() ? std::to_string(user->PlayerHeadIconId()) : address;
        member->avatar_frame = std::to_string(user->PlayerHeadFrameId());
    }
    return member;
}

bool VBrandHelper::isUnknown(const std::string& userId) {
    if (userId.empty() || userId == VUserData::Current()->GetUserId()) return false;
    const auto member = GetChatMemberInfo(userId);
    return !member || member->NickName().empty();
}

// ---- what comes ----

static VBrandHelper::Support supportOf(const VBrandChatInfo& info) {
    auto status = VBrandHelper::Support::Make();
    status->guild_id = VBrandHelper::BrandData()->GuildId();
    status->user_id = info.user_id;
    status->support_id = info.supportInfo->support_id;
    status->cur_progress = info.supportInfo->cur_progress;
    status->max_progress = info.supportInfo->max_progress;
    status->is_supported = info.supportInfo->is_supported;
    status->create_time = info.create_time;
    return status;
}

bool VBrandHelper::AddCachedChatInfo(const VBrandChatInfo& info) {
    if (!info.ShouldDisplay()) return false;
    _maxSeqId = std::max(_maxSeqId, info.global_seq_id);
    if (invisibleMsgs.Has(info.global_seq_id)) return false;
    auto isTheSame = [&](const Message& known) { return known->global_seq_id == info.global_seq_id; };
    if (std::ranges::any_of(cachedChatInfos, isTheSame)) return false;  // two answers may overlap

    const bool isUnknownSender = isUnknown(info.UserId());
    if (info.msg_type == VBrandChatInfo::SystemLine) {
        const int64_t entered = *BrandData()->EnterChatSeqId;
        const bool isOwn = info.UserId() == VUserData::Current()->GetUserId();
        if (!isOwn && (entered == 0 || info.global_seq_id <= entered)) return isUnknownSender;
    }
    cachedChatInfos.push_back(Message::Make(info));
    if (info.msg_type == VBrandChatInfo::HelpRequest) AddSupportInfo(supportOf(info));
    return isUnknownSender;
}

void VBrandHelper::AddCachedChatInfos(const List<VBrandChatInfo>& list, bool firstTime) {
    bool isSomebodyUnknown = false;
    for (const VBrandChatInfo& info : list)
        if (AddCachedChatInfo(info)) isSomebodyUnknown = true;
    if (!isSomebodyUnknown || firstTime) return;
    Log::Info("[BrandLogic] GetBrandInfo when check someone have no nickName");
    Send(BrandEvents::GetBrandInfo::Create(true, false, {}));
}

void VBrandHelper::BeginReload() {
    cachedChatInfos.clear();
    cachedLeaveChatInfos.Clear();
}

void VBrandHelper::CheckHasLeaveChatInfo(const List<VBrandChatInfo>& list) {
    for (const VBrandChatInfo& info : list) {
        if (!info.sysChatInfo || info.sysChatInfo->sysType != VJson::VBrandChatSysInfo::Left) continue;
        int64_t& left = cachedLeaveChatInfos[info.UserId()];
        left = std::max(left, info.global_seq_id);
    }
}

bool VBrandHelper::IsLeaveUserMsg(const std::string& userId, int64_t seqId) {
    return seqId < cachedLeaveChatInfos.Get(userId);
}

void VBrandHelper::RefrshCachedChatInfos() {
    JustRefreshInvisiblMsgs();
    std::erase_if(cachedChatInfos,
                  [](const Message& info) { return !info->ShouldDisplay() || invisibleMsgs.Has(info->global_seq_id); });
}

void VBrandHelper::ResetCachedChatInfos() {
    BeginReload();
    invisibleMsgs.Clear();
    shieldedMsgs.clear();
    activeMemberCount = 0;
    _maxSeqId = 0;
}

std::string VBrandHelper::Membership() { return BrandData()->GuildId() + " " + VUserData::Current()->GetUserId(); }

void VBrandHelper::FollowMembership() {
    const std::string present = Membership();
    if (std::exchange(_cachedFor, present) == present) return;
    if (_detailData && _detailData->GuildId() != BrandData()->GuildId()) _detailData = nullptr;
    _lastRefreshMemberDataTime = 0;
    ResetCachedChatInfos();
    LoadInivisibleMsgs();
    LoadShieldedMsgs();
}

void VBrandHelper::SetChatBattlePassMaxClaimedNum(int64_t seqId, const std::string& userId) {
    for (const Message& info : cachedChatInfos) {
        if (info->global_seq_id != seqId || info->UserId() != userId || !info->battle_pass_gift) continue;
        info->battle_pass_gift->cur_award_times = info->battle_pass_gift->max_award_times;
        return;
    }
}

// ---- what he has read ----

static constexpr const char* KEY_LAST_READ = "BRAND_CHAT_LAST_READ_MSG_ID";

int64_t VBrandHelper::latestVisibleSeqId() {
    return cachedChatInfos.empty() ? 0 : cachedChatInfos.back()->global_seq_id;
}

int VBrandHelper::unreadMsgCount() {
    if (lastUnreadCount != 0 && lastLatestSeqId == latestChatSeqID()) return lastUnreadCount;
    int64_t lastRead = 0;
    TryParse(Preferences.GetString(KEY_LAST_READ, "0"), lastRead);
    auto isNew = [lastRead](const Message& info) { return info->global_seq_id > lastRead; };
    const auto first = std::ranges::find_if(cachedChatInfos, isNew);
    lastUnreadCount = static_cast<int>(std::count_if(first, cachedChatInfos.end(), [](const Message& info) {
        return info->msg_type != VBrandChatInfo::SystemLine && !InfoShouldShielded(*info);
    }));
    lastLatestSeqId = latestChatSeqID();
    return lastUnreadCount;
}

void VBrandHelper::ReadMsg(int64_t seqId) {
    if (seqId == -1) seqId = latestChatSeqID();
    Preferences.SetString(KEY_LAST_READ, std::to_string(seqId));
    Preferences.Save();
    lastUnreadCount = 0;
    lastLatestSeqId = latestChatSeqID();
    Send<BrandEvents::BrandRefreshUnreadMsg>();
}

// ---- what he does not want to see ----

std::string VBrandHelper::pathOf(const char* kind) {
    if (!IsInBrand()) return {};
    const std::string name = kind + BrandData()->GuildId() + "_" + VUserData::Current()->GetUserId();
    if (name.find_first_of("/\\") != name.npos || !Files::StaysInside(name)) return {};
    return Files::DataFolder() + "/" + name;
}

void VBrandHelper::LoadInivisibleMsgs() {
    const std::string path = pathOf("invisible_");
    if (path.empty() || !Files::Exists(path)) return;
    VJson::VBrandInvisibleMsgs file;
    file.FromJsonString(Files::Read(path).value_or(""));
    invisibleMsgs.Clear();
    for (int64_t seqId : file.seqIds) invisibleMsgs.Add(seqId);
}

void VBrandHelper::WriteInivisibleMsgs() {
    const std::string path = pathOf("invisible_");
    if (path.empty()) return;
    VJson::VBrandInvisibleMsgs file;
    for (int64_t seqId : invisibleMsgs) file.seqIds.push_back(seqId);
    Files::WriteBehind(path, file.ToJsonString());
}

void VBrandHelper::AddInvisibleChatInfo(const Message& info, bool write) {
    invisibleMsgs.Add(info->global_seq_id);
    cachedChatInfos.Remove(info);
    if (write) WriteInivisibleMsgs();
}

void VBrandHelper::JustRefreshInvisiblMsgs() {
    for (const Message& info : cachedChatInfos)
        if (InfoShouldShielded(*info)) invisibleMsgs.Add(info->global_seq_id);
    WriteInivisibleMsgs();
}

bool VBrandHelper::InfoShouldShielded(const VBrandChatInfo& info) {
    return std::ranges::any_of(shieldedMsgs, [&](const VJson::VBrandShieldMsg& shield) {
        return shield.user_id == info.UserId() && shield.shielded_time <= info.create_time &&
               info.create_time <= shield.shielded_time + VTimeUtils::One_Day_Second;
    });
}

void VBrandHelper::AddShieldChatInfo(const Message& info, bool write) {
    const std::string userId = info->UserId();
    const int64_t since = info->create_time;
    std::erase_if(cachedChatInfos, [&](const Message& known) {
        const bool isHidden = known->UserId() == userId && known->create_time >= since;
        if (isHidden) invisibleMsgs.Add(known->global_seq_id);
        return isHidden;
    });
    VJson::VBrandShieldMsg shield;
    shield.user_id = userId;
    shield.shielded_time = ServerTime::Now().Number();
    shieldedMsgs.push_back(shield);
    if (!write) return;
    WriteInivisibleMsgs();
    WriteShieldedMsgs();
}

void VBrandHelper::LoadShieldedMsgs() {
    const std::string path = pathOf("shielded_");
    if (path.empty() || !Files::Exists(path)) return;
    VJson::VBrandShieldMsgs file;
    file.FromJsonString(Files::Read(path).value_or(""));
    shieldedMsgs = file.seqIds;
}

void VBrandHelper::WriteShieldedMsgs() {
    const std::string path = pathOf("shielded_");
    if (path.empty()) return;
    VJson::VBrandShieldMsgs file;
    file.seqIds = shieldedMsgs;
    Files::WriteBehind(path, file.ToJsonString());
}

void VBrandHelper::AddGetChatListCD() {
    constexpr int longest = 80;
    if (getChatListCD < longest) getChatListCD *= 2;
}
