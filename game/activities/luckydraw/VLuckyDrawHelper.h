// The rules of the palace's lucky draw. Its players pay with palace tickets for draws from a jackpot of sixteen
// rewards. Some are special, every few draws one of those is sure to come, and when all are won another chapter's
// jackpot follows.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableLuckyDraw.h"
#include "game/tables/defs/VTableLuckyDrawJackpot.h"

class VLuckyDrawData;

class VLuckyDrawHelper {
public:
    static constexpr const char* ActivityTag = "lucky_draw";
    static constexpr const char* BundleName = "lucky_draw_palace";
    static constexpr const char* RuleOfPalace = "palace";  // a jackpot for each chapter
    static constexpr int NoStart = INT32_MAX;

    // ---- the period ----
    static VLuckyDrawData& EventData();
    static Row<VTableEvent::Entry> CurrentEventCfg();
    static Row<VTableLuckyDraw::Entry> DrawOf(Row<VTableEvent::Entry> event);
    static Row<VTableLuckyDraw::Entry> LuckyDrawCfg() { return DrawOf(CurrentEventCfg()); }
    static bool IsEventRunning();
    static bool IsBundleReady();
    static int GetEndCountdown();
    static int GetStartCountdown();  // NoStart: none is known
    static bool CanLottery();        // it runs, and he has the tickets for a draw

    // ---- jackpots ----
    using Reward = Row<VTableLuckyDrawJackpot::Entry>;
    using Rewards = List<Reward>;
    // Guaranteed: sure to be special. NormalContinuous: the other draws of several at once, which bring nothing
    // special.
    enum class SpinType { NormalOnce, Guaranteed, NormalContinuous };

    static Rewards GetCurrentJackpot();
    static std::optional<VChestRewardItem> ItemOf(Reward reward);  // the only one in its chest
    static bool HasObtainedAllSpecialRewards(int jackpotId);
    static Rewards GenFirstTimeRewardPool(int jackpotId);
    static Rewards GenRewardPool(int totalSpinTimes, int jackpotId, SpinType spinType);
    // How often each of them comes, on average over as many single draws as have one that is sure to be special.
    static Dict<int, double> Chances();

    // ---- draws: chosen and noted, but neither paid for nor granted. None comes from an empty jackpot ----
    static bool IsNextDrawFree();  // the first from a jackpot
    static Rewards SpinOnce();
    static Rewards SpinContinuously();
};
