#include "game/brand/members/VBrandHelper.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

bool VBrandHelper::IsBrandUnlock() {
    return VUserData::Current()->GetLevel() >= VGameRuntime::GameConfig()->BrandUnlockLevel;
}

bool VBrandHelper::IsBrandShown() {
    return VUserData::Current()->GetLevel() >= VGameRuntime::GameConfig()->BrandShowLevel;
}

// ---- its bundle ----

static VResourceStatus stateOfBundle() {
    return VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(VBrandHelper::Bundle));
}

bool VBrandHelper::IsResourceDownloaded() { return IsThere(stateOfBundle(), false); }
bool VBrandHelper::IsResourceReady() { return IsThere(stateOfBundle(), true); }
std::string VBrandHelper::GetResPath(const std::string& relativePath) { return "Brand/" + relativePath; }

// ---- how a club looks ----

// A badge that this version of the game does not have is shown as another one, always the same.
Row<VTableBrandLogoAvatar::Entry> VBrandHelper::GetBrandLogo(int logoId) {
    if (auto row = VTableManager::GetBrandLogoAvatarByID(logoId)) return row;
    const auto& rows = VTableManager::GetBrandLogoAvatar().entries;
    if (rows.Count() == 0) return nullptr;
    Random::Seeded block(logoId);
    return rows[Random::Range(0, rows.Count())];
}

int VBrandHelper::FrameOf(int64_t lastRank) { return lastRank == 1 ? TourRankBrandLogoFrame : DefaultBrandLogoFrame; }

int VBrandHelper::BrandFrameAvatarId() {
    return FrameOf(_detailData && _detailData->extra ? _detailData->extra->last_period_tour_rank : 0);
}

// ---- its members ----

void VBrandHelper::SetDetailData(const Shared<VJson::VBrandInfo>& brand) {
    _detailData = brand;
    if (!brand) return;
    List<VJson::VBrandMemberInfoSimple> members;
    for (const VJson::VBrandMemberInfo& member : brand->MemberInfo()) members.push_back(member.ToSimple());
    UpdateChatMemberInfos(members);
}

void VBrandHelper::RefreshDetailData() {
    constexpr bool isSelfBrand = true, needShowWaiting = false;
    Send(BrandEvents::GetBrandInfo::Create(isSelfBrand, needShowWaiting, {}));
}

bool VBrandHelper::IsLeader(const std::string& userId) {
    return _detailData && std::ranges::any_of(_detailData->MemberInfo(), [&](const VJson::VBrandMemberInfo& member) {
        return member.UserID() == userId && member.IsLeader();
    });
}

// Whoever sets his phone's date back does not wait until it comes again.
bool VBrandHelper::ShouldRefreshMemberData(bool force) {
    return force || std::abs(PhoneTime::Now() - _lastRefreshMemberDataTime) > DataRequestMinInterval;
}

void VBrandHelper::SaveLastRefreshMemberData() { _lastRefreshMemberDataTime = PhoneTime::Now(); }

void VBrandHelper::LeaveIfRemoved(ServerErrCode code) {
    if (code == ServerErrCode::NotHaveGuildYet) Send<BrandEvents::BrandKickedOut>();
}

std::string VBrandHelper::Membership() { return BrandData()->GuildId() + " " + VUserData::Current()->GetUserId(); }

void VBrandHelper::FollowMembership() {
    const std::string present = Membership();
    if (std::exchange(_cachedFor, present) == present) return;
    if (_detailData && _detailData->GuildId() != BrandData()->GuildId()) _detailData = nullptr;
    _lastRefreshMemberDataTime = 0;
    BeginAnew();
}
