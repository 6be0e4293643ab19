#include "game/brand/contest/VBrandTourHelper.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"

Ptr<VBrandTourData> VBrandTourHelper::EventData() { return VUserData::Current()->BrandTourData.get(); }

// ---- its rows ----

Row<VTableEvent::Entry> VBrandTourHelper::EventEntry() { return VTableManager::GetEventByID(EventData()->EventId()); }

Row<VTableBrandTournament::Entry> VBrandTourHelper::TournamentEntry() {
    auto event = EventEntry();
    if (!event) return nullptr;
    return VTableManager::GetBrandTournamentByID(GameUtils::TryToConvertStringToInt(event->EventParam[1]));
}

std::optional<BrandTournamentType> VBrandTourHelper::PresentType() {
    auto row = TournamentEntry();
    return row ? ParseEnum<BrandTournamentType>(row->Type) : std::nullopt;
}

std::string VBrandTourHelper::GetTargetName() {
    auto row = TournamentEntry();
    return row ? row->Target : "";
}

std::string VBrandTourHelper::GetTournamentTargetSprite(const Row<VTableBrandTournament::Entry>& row) {
    return row ? VResourceManager::CreateSync<Sprite>("Match3/tournament/" + row->Target + "_lose") : "";
}

std::string VBrandTourHelper::GetBiSlotName() {
    auto row = TournamentEntry();
    return row ? row->Type : "";
}

int64_t VBrandTourHelper::GetBrandTournamentScore(const VJson::VBrandRankData& brand) {
    return brand.BrandId() == VBrandHelper::BrandData()->GuildId() ? EventData()->Score() : brand.score;
}

int64_t VBrandTourHelper::GetMemberTournamentScore(const VJson::VBrandUserRankItemData& member) {
    return member.UserId() == VUserData::Current()->GetUserId() ? EventData()->Score() : member.score;
}

// ---- its state ----

bool VBrandTourHelper::IsEventOpen() {
    return EventData()->State() == EventState::Open && VBrandHelper::IsBrandUnlock();
}

bool VBrandTourHelper::IsEventPlayable() { return IsEventOpen() && VBrandHelper::IsInBrand(); }

bool VBrandTourHelper::IsEventSettling() {
    return EventData()->State() == EventState::Close && VBrandHelper::IsInBrand() && EventData()->SettlementId() > 0;
}

bool VBrandTourHelper::IsEventCompleted() {
    return EventData()->State() == EventState::Close && EventData()->SettlementId() < 1;
}

bool VBrandTourHelper::IsEventExpired() {
    constexpr int64_t keptFor = 15 * VTimeUtils::One_Day_Second, milliseconds = 1000;
    return Clocks::AreCertain() &&
           ServerTime::Now() - ServerTime(EventData()->RankCloseTime() / milliseconds) > keptFor;
}

int VBrandTourHelper::GetEndCountdown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

bool VBrandTourHelper::HasPointsToLose() { return (IsEventOpen() || IsEventSettling()) && EventData()->Score() > 0; }

std::string VBrandTourHelper::GetBundleName() {
    auto row = EventEntry();
    return row ? row->OtaBundle : "";
}

bool VBrandTourHelper::IsResourceReady(const std::string& bundleName) {
    return VBrandHelper::IsResourceReady() && VEventHelper::IsReadyOrNotNeeded(bundleName);
}

bool VBrandTourHelper::IsNetworkConnected() { return !VGameRuntime::IsOffline(); }

// ---- chests on the way ----

VBrandTourHelper::Chests VBrandTourHelper::GetProcRewardList() {
    Chests rows = VGameTableTools::GetCumulativeRewardItems(RewardType);
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->ActivityNum; });
    return rows;
}

bool VBrandTourHelper::IsChestClaimable(const Row<VTableCumulativeReward::Entry>& row) {
    return row->ChestId >= 1 && EventData()->TotalScore() >= row->ActivityNum &&
           !EventData()->IsProcRewardClaimed(row->ChestId);
}

bool VBrandTourHelper::HasClaimableChest() { return std::ranges::any_of(GetProcRewardList(), IsChestClaimable); }

int VBrandTourHelper::GetNextProcReward() {
    for (const auto& row : VGameTableTools::GetCumulativeRewardItems(GetBiSlotName()))
        if (row->ActivityNum >= 1 && row->ChestId >= 1 && EventData()->Score() >= row->ActivityNum &&
            !EventData()->IsProcRewardClaimed(row->ChestId))
            return row->Id;
    return -1;
}

// ---- its end ----

List<VChestRewardItem> VBrandTourHelper::RewardOfPlace(int place) {
    auto row = TournamentEntry();
    const int chestId = row ? row->GetChestByIndex(place - 1) : -1;
    if (chestId < 1) return {};
    ChestRewards::Items items = ChestRewards::Draw({chestId});
    if (!items.empty()) items.resize(1);
    return items;
}
