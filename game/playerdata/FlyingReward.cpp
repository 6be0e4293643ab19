#include "game/playerdata/FlyingReward.h"

#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/ILabelUpdateAnim.h"

static void syncCounters(VItemType type, bool countsUp) {
    using Sync = GameEvents::UserResSyncAnim;
    Send(countsUp ? Sync::Create<LabelUpdateAnimCommon>(type, true) : Sync::Create<LableUpdateAnimNone>(type, true));
}

namespace {
struct Amount {
    VItemType type;
    std::string currency;  // the item's parameter: each festival has its own
    int64_t amount;
};

// What the counters leave out until it has landed. It ends with the screen on which they stand.
class RewardsOnTheWay : public Component {
public:
    static Ref<RewardsOnTheWay> OfScreen() {
        auto screen = VUIManager::Instance();
        return screen ? screen->object->GetOrAdd<RewardsOnTheWay>() : nullptr;  // none when the game ends
    }
    Shared<Amount> SetOff(const Amount& reward) {
        _rewards.push_back(Shared<Amount>::Make(reward));
        return _rewards.back();
    }
    void Land(const Shared<Amount>& reward, bool countsUp) {
        if (_rewards.Remove(reward))
            syncCounters(reward->type, countsUp);  // else they show it already, or it was another player's
    }
    void Forget(VItemType type) {
        std::erase_if(_rewards, [type](auto& reward) { return reward->type == type; });
    }
    int64_t AmountOf(VItemType type, const std::string& festivalCurrency) const {
        int64_t sum = 0;
        for (const Shared<Amount>& reward : _rewards) {
            const bool isSameCurrency = type != VItemType::FESTIVAL_CURRENCY || reward->currency == festivalCurrency;
            if (reward->type == type && isSameCurrency) sum += reward->amount;
        }
        return sum;
    }

private:
    PerPlayer<List<Shared<Amount>>> _rewards;
};
}  // namespace

int64_t FlyingReward::AmountOnTheWay(VItemType type, const std::string& festivalCurrency) {
    const auto onTheWay = RewardsOnTheWay::OfScreen();
    return onTheWay ? onTheWay->AmountOf(type, festivalCurrency) : 0;
}

void FlyingReward::SyncCounters(VItemType type) {
    if (const auto onTheWay = RewardsOnTheWay::OfScreen()) onTheWay->Forget(type);
    syncCounters(type, ItemKind::Of(type).countsUp);
}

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

void FlyingReward::Add(const FlyingReward& more) {
    count += more.count;
    counters_ = Hold(loose([both = List<Hold>{counters_, more.counters_}] {
        for (const Hold& counters : both) counters.End();
    }));
}

void FlyingReward::HoldCounters() {
    Send(GameEvents::UserResSyncPause::Create(type));
    const auto onTheWay = RewardsOnTheWay::OfScreen();
    if (!onTheWay) return;
    const auto item = VTableManager::GetItemByID(itemId);
    const auto reward = onTheWay->SetOff({type, item ? item->TypeParam : "", count});
    counters_ = Hold(loose([onTheWay, reward, countsUp = countsUp_] {
        if (onTheWay) onTheWay->Land(reward, *countsUp);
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
            counters.End();  // the hint is about a piece that has arrived
            Send<PalaceEvents::CollectionEntranceHintAnim>();
        }
        landed();
        counters.End();
    });
    Send(GameEvents::FlyUserResourceAnim::Create(itemId, from, count, land, false, 0, sound));
}
