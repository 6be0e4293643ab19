#include "game/playerdata/FlyingReward.h"

#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/ILabelUpdateAnim.h"

struct OnTheWay {
    int rewards = 0;
    int64_t amount = 0;
};
static Dict<VItemType, OnTheWay> held;  // of each kind

int64_t FlyingReward::AmountOnTheWay(VItemType type) { return held.Get(type).amount; }

static void syncCounters(VItemType type, bool countsUp) {
    if (!VUIManager::Instance()) return;  // the game ends while a reward flies: nothing on screen is left to hear of it
    using Sync = GameEvents::UserResSyncAnim;
    Send(countsUp ? Sync::Create<LabelUpdateAnimCommon>(type, true) : Sync::Create<LableUpdateAnimNone>(type, true));
}

void FlyingReward::SyncCounters(VItemType type) { syncCounters(type, ItemKind::Of(type).countsUp); }

FlyingReward::FlyingReward(VItemType type, int itemId, int count)
    : type(type), itemId(itemId), count(count), countsUp_(Shared<bool>::Make(ItemKind::Of(type).countsUp)) {}

FlyingReward FlyingReward::Grant(int itemId, int count, const std::string& slot, int chestId) {
    auto item = VTableManager::GetItemByID(itemId);
    FlyingReward reward(item ? VUserDataUtils::GetSubType(item) : VItemType::INVALID, itemId, count);
    reward.HoldCounters();
    Send(GameEvents::UserAddItem::Create(itemId, count, slot, false, "", chestId));
    return reward;
}

FlyingReward FlyingReward::Grant(VItemType type, int count, const std::string& slot) {
    FlyingReward reward(type, ItemKind::Of(type).itemId, count);
    reward.HoldCounters();
    Send(GameEvents::UserAddItem::Create(type, count, slot));
    return reward;
}

// A counter skips one value for each of these: the one that the grant announces.
void FlyingReward::HoldCounters() {
    Send(GameEvents::UserResSyncPause::Create(type));
    ++held[type].rewards;
    held[type].amount += count;
    counters_ = Hold(loose([type = type, count = count, countsUp = countsUp_] {
        held[type].amount -= count;
        if (--held[type].rewards == 0) syncCounters(type, *countsUp);
    }));
}

void FlyingReward::Fly(Vector3 from, Callback<> landed) const {
    const bool isCollected = type == VItemType::PALACE_COLLECTION;  // its entrance comes out to catch it
    if (isCollected) {
        Send<PalaceEvents::CollectionTargetUpdatePos>();
        Send<PalaceEvents::CollectionEntranceAppearAnim>();
    }
    auto land = loose([isCollected, counters = counters_, landed = std::move(landed)] {
        if (isCollected) {
            counters.End();
            Send<PalaceEvents::CollectionEntranceHintAnim>();
        }
        landed();
        counters.End();
    });
    Send(GameEvents::FlyUserResourceAnim::Create(itemId, from, count, land, false, 0, sound));
}
