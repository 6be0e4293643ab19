#include "game/playerdata/FlyingReward.h"

#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/ui/widgets/ILabelUpdateAnim.h"

FlyingReward::FlyingReward(VItemType type, int itemId, int count)
    : type(type), itemId(itemId), count(count), countsUp(ItemKind::Of(type).countsUp) {}

FlyingReward FlyingReward::Grant(int itemId, int count, const std::string& slot, int chestId) {
    auto item = VTableManager::GetItemByID(itemId);
    FlyingReward reward(item ? VUserDataUtils::GetSubType(item) : VItemType::INVALID, itemId, count);
    reward.Hold();
    Send(GameEvents::UserAddItem::Create(itemId, count, slot, false, "", chestId));
    return reward;
}
FlyingReward FlyingReward::Grant(VItemType type, int count, const std::string& slot) {
    FlyingReward reward(type, ItemKind::Of(type).itemId, count);
    reward.Hold();
    Send(GameEvents::UserAddItem::Create(type, count, slot));
    return reward;
}

void FlyingReward::FlyAndRelease(Vector3 from) const {
    Fly(from, loose([reward = *this] { reward.Release(); }));
}

void FlyingReward::Hold() const { Send(GameEvents::UserResSyncPause::Create(type)); }
void FlyingReward::Fly(Vector3 from, Callback<> landed) const {
    Send(GameEvents::FlyUserResourceAnim::Create(itemId, from, count, std::move(landed), false, 0, sound));
}
void FlyingReward::Release() const {
    using Sync = GameEvents::UserResSyncAnim;
    Send(countsUp ? Sync::Create<LabelUpdateAnimCommon>(type, true) : Sync::Create<LableUpdateAnimNone>(type, true));
}
