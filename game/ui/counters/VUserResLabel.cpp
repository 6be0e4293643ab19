/*
 * Keeps the number shown apart from the balance. A UserResSyncAnim event leaves its animation in
 * _anim, and the next Sync that changes the number uses it up; without one the number is written
 * at once.
 */
#include "game/ui/counters/VUserResLabel.h"

#include "game/playerdata/FlyingReward.h"
#include "game/ui/widgets/ILabelUpdateAnim.h"

void VUserResLabel::Init() {
    // Makes the next Sync write its number in any case.
    _currentDisplayCount.reset();
    Listen<GameEvents::UserResSyncPause>([this](auto& e) {
        if (e.type == GetItemType()) OnSyncPause();
    });
    Listen<GameEvents::UserResSyncAnim>([this](auto& e) {
        if (e.type == GetItemType()) OnSyncAnim(e);
    });
}

void VUserResLabel::OnSyncAnim(const GameEvents::UserResSyncAnim& e) {
    _anim = e.animInfo;
    if (e.notify) Send(GameEvents::UserResNotify::Create(GetItemType()));
}

int64_t VUserResLabel::AmountOnTheWay() const { return FlyingReward::AmountOnTheWay(GetItemType()); }

void VUserResLabel::Sync(const Ref<Text>& label, int64_t balance, const std::string& formatString) {
    // A balance of 100 with 30 on the way shows 70; a balance of 20 with 30 on the way shows 0,
    // not -10.
    const int64_t count = std::max<int64_t>(balance - AmountOnTheWay(), 0);  // he may have spent what still flies
    // An animation that waits in _anim is kept for a later change.
    if (_currentDisplayCount == count) return;
    // The first number has none before it, so it starts from itself instead of counting up from 0.
    const int64_t from = std::exchange(_currentDisplayCount, count).value_or(count);
    Tween::KillOn(label, true);  // a count that still runs would end on the old value
    if (auto anim = std::exchange(_anim, nullptr))
        anim->Run(this, label, from, count, formatString);
    else
        label->text = ILabelUpdateAnim::NumberText(count, formatString);
}
