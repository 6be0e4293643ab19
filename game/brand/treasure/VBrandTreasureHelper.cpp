#include "game/brand/treasure/VBrandTreasureHelper.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"

Ptr<VBrandTreasureData> VBrandTreasureHelper::EventData() { return VUserData::Current()->BrandTreasureData.get(); }

// ---- its rows ----

Row<VTableEvent::Entry> VBrandTreasureHelper::EventEntry() {
    return VTableManager::GetEventByID(EventData()->EventId());
}

Row<VTableBrandTreasureChest::Entry> VBrandTreasureHelper::BrandTreasureChestEntry() {
    auto event = EventEntry();
    if (!event) return nullptr;
    return VTableManager::GetBrandTreasureChestByID(GameUtils::TryToConvertStringToInt(event->EventParam[1]));
}

Row<VTableBrandTreasureChestReward::Entry> VBrandTreasureHelper::BrandTreasureChestReward() {
    const int target = TargetScore();
    auto reward = First(VTableManager::GetBrandTreasureChestReward().entries,
                        [target](auto row) { return row->BrandTreasureChestTargetScore == target; });
    if (!reward && target > 0) Log::Error("BrandTreasureChestReward dont found TargetScore:{0}", target);
    return reward;
}

int VBrandTreasureHelper::CommonChest() {
    constexpr int oldEvent = 251, OldCommonChestId = 801;  // no row of rewards names that event's chest
    if (EventData()->EventId() == oldEvent) return OldCommonChestId;
    auto row = BrandTreasureChestReward();
    return row ? row->BrandTreasureChest : -1;
}

int VBrandTreasureHelper::TargetScore() {
    if (!BrandTreasureChestEntry()) return 0;
    const int reached = EventData()->CompleteTargetScore();
    return reached >= 1 ? reached : *EventData()->TargetScore;
}

std::string VBrandTreasureHelper::GetTargetName() {
    auto row = BrandTreasureChestEntry();
    return row ? row->Target : "";
}

std::string VBrandTreasureHelper::BundleName() {
    auto row = EventEntry();
    return row ? row->OtaBundle : "";
}

bool VBrandTreasureHelper::IsOtaBundleReady() {
    return !BundleName().empty() && VEventHelper::IsOtaDownloadedOrReady(BundleName(), true);
}

int VBrandTreasureHelper::GetCountDown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }
bool VBrandTreasureHelper::IsNetworkConnected() { return !VGameRuntime::IsOffline(); }

// ---- where the player stands ----

std::string VBrandTreasureHelper::JoinGuildId() { return VBrandHelper::BrandData()->GuildId(); }

bool VBrandTreasureHelper::IsEventRunning() {
    return EventData()->State() == EventState::Open && VBrandHelper::IsInBrand() && !EventData()->Period().empty();
}

bool VBrandTreasureHelper::IsNotJoinEvent() {
    return EventData()->State() == EventState::Wait && !VBrandHelper::IsInBrand();
}

bool VBrandTreasureHelper::IsEventCompleted() { return EventData()->ReceiveUniqueId() == EventData()->UniqueId(); }

bool VBrandTreasureHelper::IsSettlementNotCompleted() { return SettlementId() >= 1 && !IsEventCompleted(); }

bool VBrandTreasureHelper::IsHaveReward() { return IsSettlementNotCompleted() && !EventData()->RewardGuild().empty(); }

bool VBrandTreasureHelper::IsNotJoinCurrentGuildEvent() {
    return IsEventRunning() && SettlementId() < 0 && *EventData()->IsNotJoinGuildEvent;
}

bool VBrandTreasureHelper::IsCheckSettlementState() {
    return IsNotJoinCurrentGuildEvent() || IsSettlementNotCompleted();
}

bool VBrandTreasureHelper::IsJoinGuildFinish() {
    const std::string& rewarding = EventData()->RewardGuild();
    const bool isOwnReady = !rewarding.empty() && rewarding == JoinGuildId() && (IsEventCompleted() || IsHaveReward());
    return isOwnReady || IsNotJoinCurrentGuildEvent();
}

bool VBrandTreasureHelper::GetRankHasReward(int rank) {
    auto row = BrandTreasureChestReward();
    return row && rank >= 0 && rank < row->ChestCount && row->GetChestByIndex(rank) > 0;
}
