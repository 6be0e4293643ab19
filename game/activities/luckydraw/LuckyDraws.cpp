// What a lucky draw may bring.
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/tables/VGameTableTools.h"

using Reward = VLuckyDrawHelper::Reward;
using Rewards = VLuckyDrawHelper::Rewards;

// ---- jackpots ----
Rewards VLuckyDrawHelper::GetCurrentJackpot() {
    return VGameTableTools::GetSortedJackpotByJackpotId(EventData().JackpotId);
}
std::optional<VChestRewardItem> VLuckyDrawHelper::ItemOf(Reward reward) {
    auto chest = VTableManager::GetChestByID(reward->RewardId);
    return chest ? VChestUtils::GetChestRewardItem(0, chest) : std::nullopt;
}
bool VLuckyDrawHelper::HasObtainedAllSpecialRewards(int jackpotId) {
    auto won = EventData().ObtainedSpecialRewards().Find(jackpotId);
    return won && std::ranges::all_of(VGameTableTools::GetJackpotByJackpotId(jackpotId), [&](Reward reward) {
        return reward->IsSpecial != 1 || won->Contains(reward->Id);
    });
}

// ---- pools ----
static bool isTaken(Reward reward) {
    return reward->IsOnly == 1 && VLuckyDrawHelper::EventData().HasObtainedSpecialReward(reward->Id);
}
Rewards VLuckyDrawHelper::GenFirstTimeRewardPool(int jackpotId) {
    return Where(VGameTableTools::GetSortedJackpotByJackpotId(jackpotId),
                 [](Reward reward) { return reward->FirstReward == 1; });
}
// A guaranteed draw brings a special reward before its time rather than none, and a normal one when all are won.
Rewards VLuckyDrawHelper::GenRewardPool(int totalSpinTimes, int jackpotId, SpinType spinType) {
    const Rewards jackpot = VGameTableTools::GetSortedJackpotByJackpotId(jackpotId);
    Rewards pool = Where(jackpot, [&](Reward reward) {
        const bool isSpecial = reward->IsSpecial == 1;
        if (isTaken(reward) || (isSpecial && totalSpinTimes < reward->RewardEnterLimit)) return false;
        return spinType == SpinType::NormalOnce || isSpecial == (spinType == SpinType::Guaranteed);
    });
    if (spinType != SpinType::Guaranteed || !pool.empty()) return pool;
    pool = Where(jackpot, [](Reward reward) { return reward->IsSpecial == 1 && !isTaken(reward); });
    return !pool.empty() ? pool : Where(jackpot, [](Reward reward) { return reward->IsSpecial != 1; });
}

// ---- draws ----
static void pickInto(Rewards& picks, const Rewards& pool) {
    List<int> weights;
    for (Reward reward : pool) weights.push_back(reward->RewardWeight);
    if (!pool.empty()) picks.push_back(GameUtils::RandomElementByWeight(pool, weights));
}
static void note(const Rewards& picks) {
    VLuckyDrawData& data = VLuckyDrawHelper::EventData();
    data.AddSpinTimes(picks.Count());
    for (Reward reward : picks)
        if (reward->IsSpecial == 1) data.AddObtainedSpecialRewards(data.JackpotId, reward->Id);
}
static bool isGuaranteed(int draw) {  // draws are counted from 1
    auto row = VLuckyDrawHelper::LuckyDrawCfg();
    return row && row->DrawGuaranteed > 0 && draw % row->DrawGuaranteed == 0;
}

// What a single draw may bring after so many others.
static Rewards poolOfDraw(int othersBefore) {
    using Draw = VLuckyDrawHelper;
    const VLuckyDrawData& data = Draw::EventData();
    const int history = data.HistorySpinTimesNow() + othersBefore;
    if (history < 1) return Draw::GenFirstTimeRewardPool(data.JackpotId);
    const bool isSure = isGuaranteed(data.SpinTimes() + othersBefore + 1);
    return Draw::GenRewardPool(history, data.JackpotId,
                               isSure ? Draw::SpinType::Guaranteed : Draw::SpinType::NormalOnce);
}

Dict<int, double> VLuckyDrawHelper::Chances() {
    auto row = LuckyDrawCfg();
    const int draws = row ? std::max(row->DrawGuaranteed, 1) : 1;
    Dict<int, double> chances;
    for (int i = 0; i < draws; ++i) {
        const Rewards pool = poolOfDraw(i);
        double weights = 0;
        for (Reward reward : pool) weights += reward->RewardWeight;
        for (Reward reward : pool) chances[reward->Id] += reward->RewardWeight / weights / draws;
    }
    return chances;
}

bool VLuckyDrawHelper::IsNextDrawFree() { return EventData().HistorySpinTimesNow() < 1; }

Rewards VLuckyDrawHelper::SpinOnce() {
    Rewards picks;
    pickInto(picks, poolOfDraw(0));
    note(picks);
    return picks;
}

// What one of these draws wins is still in the pools of the others: it may come twice.
Rewards VLuckyDrawHelper::SpinContinuously() {
    const VLuckyDrawData& data = EventData();
    const int before = data.HistorySpinTimesNow(), jackpot = data.JackpotId;
    const Rewards normal = GenRewardPool(before, jackpot, SpinType::NormalContinuous);
    Rewards picks;
    for (int i = 0; i < LuckyDrawCfg()->DrawContinuousNum; ++i)
        pickInto(picks, isGuaranteed(data.SpinTimes() + i + 1)
                            ? GenRewardPool(before + i, jackpot, SpinType::Guaranteed)
                            : normal);
    note(picks);
    return picks;
}
