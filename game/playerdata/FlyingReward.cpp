#include "game/playerdata/FlyingReward.h"

#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/ILabelUpdateAnim.h"

static void syncCounters(VItemType type, bool countsUp) {
    using Sync = GameEvents::UserResSyncAnim;
    Send(countsUp ? Sync::Create<LabelUpdateAnimCommon>(type, true) : Sync::Create<LableUpdateAnimNone>(type, true));
}

namespace {
// What the counters of each kind leave out until it has landed. It ends with the screen on which they stand.
class RewardsOnTheWay : public Component {
public:
    static Ref<RewardsOnTheWay> OfScreen() {
        auto screen = VUIManager::Instance();
        return screen ? screen->object->GetOrAdd<RewardsOnTheWay>() : nullptr;  // none when the game ends
    }
    void SetOff(VItemType type, int64_t amount) {
        ++_ofKind[type].count;
        _ofKind[type].amount += amount;
    }
    void Land(VItemType type, int64_t amount, bool countsUp) {
        _ofKind[type].amount -= amount;
        if (--_ofKind[type].count == 0) syncCounters(type, countsUp);
    }
    int64_t AmountOf(VItemType type) const { return _ofKind.Get(type).amount; }

private:
    struct Rewards {
        int count = 0;
        int64_t amount = 0;
    };
    Dict<VItemType, Rewards> _ofKind;
};
}  // namespace

int64_t FlyingReward::AmountOnTheWay(VItemType type) {
    const auto onTheWay = RewardsOnTheWay::OfScreen();
    return onTheWay ? onTheWay->AmountOf(type) : 0;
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
    const auto onTheWay = RewardsOnTheWay::OfScreen();
    if (onTheWay) onTheWay->SetOff(type, count);
    counters_ = Hold(loose([onTheWay, type = type, count = count, countsUp = countsUp_] {
        if (onTheWay) onTheWay->Land(type, count, *countsUp);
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
