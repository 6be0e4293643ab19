#include "game/ui/counters/VUserResLabel.h"

#include "game/playerdata/FlyingReward.h"
#include "game/ui/widgets/ILabelUpdateAnim.h"

void VUserResLabel::Init() {
    _skipsNextValue = false;
    _currentDisplayCount = NothingShown;
    Listen<GameEvents::UserResSyncPause>([this](auto& e) {
        if (e.type == GetItemType()) OnSyncPause();
    });
    Listen<GameEvents::UserResSyncAnim>([this](auto& e) {
        if (e.type == GetItemType()) OnSyncAnim(e);
    });
}

void VUserResLabel::OnSyncAnim(const GameEvents::UserResSyncAnim& e) {
    _anim = e.animInfo;
    if (!e.notify) return;
    _skipsNextValue = false;  // a reward of nothing has announced no value
    Send(GameEvents::UserResNotify::Create(GetItemType()));
}

int64_t VUserResLabel::WithoutWhatFlies(int64_t balance) const {
    return std::max<int64_t>(balance - FlyingReward::AmountOnTheWay(GetItemType()), 0);
}

void VUserResLabel::Sync(const Ref<Text>& label, int64_t count, const std::string& formatString) {
    if (std::exchange(_skipsNextValue, false)) return;
    _isHeldBack = false;
    if (_currentDisplayCount == NothingShown && !_initValue) count = WithoutWhatFlies(count);
    int64_t from = std::exchange(_currentDisplayCount, count);
    if (count == from) return;
    Tween::KillOn(label, true);  // a count that still runs would end on the old value
    if (auto anim = std::exchange(_anim, nullptr))
        anim->Run(this, label, from, count, formatString);
    else
        label->text = ILabelUpdateAnim::NumberText(count, formatString);
}
