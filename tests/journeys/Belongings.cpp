#include "tests/journeys/Belongings.h"

#include <cmath>

#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "tests/game/level/LiveLevel.h"

using enum VItemType;

static VItemType kindOf(int item) {
    return item == Belongings::MOVES ? INVALID : VUserDataUtils::GetSubType(VTableManager::GetItemByID(item));
}

static std::optional<int64_t> countOf(Row<VTableItem::Entry> item) {
    VUserData& player = *VUserData::Current();
    const VItemType kind = kindOf(item->Id);
    if (const auto owned = ItemKind::Of(kind).owned) return owned(player, item->TypeParam);
    switch (kind) {
        case ENERGY: return player.energyData->curValue();
        case UNLIMITED_ENERGY: return std::max<int64_t>(0, player.energyData->unlimitedEnergyRemainingTime());
        case CHALLENGE_STEP: return *player.challengeData->stepLeft;
        case EXTRA_LEVEL_ENERGY: return player.ExtraLevelData->energy();
        case PALACE_ENERGY: return player.PalaceData->EnergyData.EnergyNum();
        case PALACE_KEY: return player.PalaceData->KeyData.KeyNum();
        case PALACE_DEBRIS: return player.PalaceData->PalaceDebrisCount();
        default: return std::nullopt;
    }
}

Belongings::Belongings() {
    if (LiveLevel::Controller()) _counts[MOVES] = LiveLevel::Play().moveLeft;
    for (auto item : VTableManager::GetItem().entries)
        if (const auto count = countOf(item)) _counts[item->Id] = *count;
}

Belongings::Counts Belongings::Change() const {
    constexpr int quarterOfAnHour = 900;  // some seconds of it have gone by
    Counts change;
    for (auto [item, count] : Belongings()._counts) {
        const auto before = _counts.find(item);
        if (before == _counts.end()) continue;
        int64_t more = count - before->second;
        if (kindOf(item) == UNLIMITED_ENERGY)
            more = std::llround(static_cast<double>(more) / quarterOfAnHour) * quarterOfAnHour;
        if (more != 0) change[item] = more;
    }
    return change;
}

void Belongings::UseUpWhatIsSold() {
    VUserData& player = *VUserData::Current();
    player.energyData->DecreaseEnergy(player.energyData->curValue() - 1);
    for (auto booster : VTableManager::GetBooster().entries)
        player.m3UserData->CostBooster(booster->Id, player.m3UserData->GetBoosterCount(booster->Id));
    Send(GameEvents::ChallengeCostStep::Create(player.challengeData->stepLeft));
    player.ExtraLevelData->DecreaseEnergy(player.ExtraLevelData->energy());
    player.PalaceData->EnergyData.DecreaseEnergy(player.PalaceData->EnergyData.EnergyNum());
    player.PalaceData->TicketData.DecreaseTicket(player.PalaceData->TicketData.TicketNum());
}

std::string Belongings::NameOf(int item) { return item == MOVES ? "moves" : VTableManager::GetItemByID(item)->Name; }

bool Belongings::IsFilledUp(int item) {
    const VItemType kind = kindOf(item);
    return kind == ENERGY || kind == PALACE_ENERGY || kind == EXTRA_LEVEL_ENERGY;
}

std::string Belongings::Told(int item, int64_t count) {
    const bool isTime = kindOf(item) == UNLIMITED_ENERGY;
    return isTime ? GameUtils::UnlimitedEnergyDurationToHMS(static_cast<int>(count)) : std::to_string(count);
}
