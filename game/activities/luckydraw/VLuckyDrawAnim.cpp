#include "game/activities/luckydraw/VLuckyDrawAnim.h"

TYPE_NAME(VLuckyDrawAnim, "VLuckyDrawAnim");

namespace {
constexpr double STAYS = 1.8;  // seconds on a cell

// How much of the time has passed after that part of the way: it gathers speed, and runs out slowly.
float timeAfter(float way) { return 0.12f * std::sqrt(way) + 0.28f * way + 0.6f * std::pow(way, 5.f); }
}  // namespace

Routine VLuckyDrawAnim::Run(List<int> targets) {
    _landed.clear();
    const bool isSingle = targets.Count() == 1;
    int from = 0;
    for (int i = 0; i < targets.Count(); ++i) {
        co_await RunTo(from, targets[i], isSingle ? singleSpinLoop : continuousOnceSpinLoop,
                       isSingle ? singleSpinSeconds : continuousOnceSpinSeconds);
        rewardsItem[targets[i]]->PlayMedalAnim();
        _landed.push_back(targets[i]);
        Send(GameEvents::PlaySound::Create("palace_lucky_draw_get_reward"));
        co_await Seconds(STAYS);
        Send(LuckyDrawEvents::SpinEndOnce::Create(targets.Count() - 1 - i));
        from = (targets[i] + 1) % rewardsItem.Count();
    }
}

// What comes once and is won is dark: the light jumps over it.
bool VLuckyDrawAnim::IsPassedOver(int index) const {
    return rewardsItem[index]->IsSpecial() && (rewardsItem[index]->IsObtained() || _landed.Contains(index));
}

Routine VLuckyDrawAnim::RunTo(int fromIndex, int toIndex, int totalLoop, float totalSeconds) {
    const int cells = rewardsItem.Count();
    const int steps = toIndex - fromIndex + (toIndex <= fromIndex ? cells : 0) + totalLoop * cells;
    for (auto& cell : rewardsItem) cell->ResetMedalAnimation();
    float before = 0;
    for (int step = 0; step < steps; ++step) {
        const int index = (fromIndex + step) % cells;
        const float after = timeAfter(static_cast<float>(step + 1) / static_cast<float>(steps));
        if (IsPassedOver(index)) continue;
        rewardsItem[index]->PlayShakeAnim();
        Send(GameEvents::PlaySound::Create("palace_lucky_draw_once"));
        co_await Seconds((after - std::exchange(before, after)) * totalSeconds);
    }
}
