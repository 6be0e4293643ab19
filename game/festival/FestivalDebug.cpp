#include "game/debug/DebugCommands.h"
#include "game/debug/SamplePlayer.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"

using Festivals = VFestivalHelper;
using Time = VTimeUtils;

static void note(const std::string& line) { Log::Info("localTimeOffset " + line); }

static void logClocks() {
    const ServerTime server = ServerTime::Now();
    note(Format("GetSystemUpTime:{0}", Time::GetSystemUpTime()));
    note(Format("GetLocalStableTime:{0}", LocalDate::Of(StableTime::Now())));
    note(Format("local StableServerTime:{0}", LocalDate::Of(server)));
    note(Format("utc StableServerTime:{0}", server.Utc()));
    note("CurrentRunningFestival:" + Festivals::CurrentRunningFestival());
    note(Format("utc NormalRefreshTime{0}", GameDate::Now()));
    note(Format("LocalStableDateTime{0}", LocalDate::Of(StableTime::Now())));
    for (int room : Festivals::DeprecatedFestivalRoomIds()) note(Format("DeprecatedFestivalRoomId:{0}", room));
}

static void logFestival(const std::string& id) {
    note(Format("IsFestivalExpired:{0}", Festivals::IsFestivalExpired(id)));
    note(Format("Expired key:{0}", Preferences.GetInt(Festivals::GetFestivalExpiredKey(id))));
    if (!HouseQueries::GetFestivalByFestivalId(id)) return;
    const GameDate start = Festivals::GetFestivalStartTime(id), end = Festivals::GetFestivalEndTime(id);
    note(Format("festivalCfg startDate :{0} endDate:{1} local startDate :{2} endDate:{3}", start, end,
                LocalDate::Of(start), LocalDate::Of(end)));
}

static const DebugCommands festivalDateCommands(84, [](VCommonDebugDialog& dialog) {
    std::string& festivalId = dialog.Keep(std::string());
    dialog.AddInputField("localTimeOffset", Typed(festivalId), ItemGroup::None);
    dialog.AddButton("localTimeOffset", [&festivalId] {
        logClocks();
        if (!festivalId.empty()) logFestival(festivalId);
    }, ItemGroup::None);
});

// Moves the date on by a day every two seconds, until a festival runs.
static Routine FindNextFestival() {
    constexpr int most = 100;
    for (int days = 1; Festivals::CurrentRunningFestival().empty(); ++days) {
        const int ahead = Preferences.GetInt(Time::KEY_NORMAL_TIME_OFFSET_DAY);
        Preferences.SetInt(Time::KEY_NORMAL_TIME_OFFSET_DAY, ahead + 1);
        Send<GameEvents::DebugNormalTimeUpdated>();
        co_await Seconds(2);
        if (days <= most) continue;
        Log::Error("最近100天内木有节日");
        co_return;
    }
}

static const DebugCommands nextFestivalCommands(33, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("开始节日", [&dialog] { dialog.StartRoutine(FindNextFestival()); }, ItemGroup::Group6);
});

static void forgetFestivalStory() {
    VUserData::Current()->TestClearFestivalStory();
    Preferences.SetInt(Festivals::GetStoryTriggerKey(Festivals::CurrentRunningFestival()), 0);
}

static const DebugCommands festivalStoryCommands(88, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清除节日剧情记录", &forgetFestivalStory, ItemGroup::None);
});

// ---- festivals that are over ----
static VFestivalData& testersFestivals() { return *VUserData::Current()->festivalData; }

static void openPastFestivals() {
    for (auto festival : VGameTableTools::GetFestivals())
        Preferences.SetInt(Festivals::GetFestivalExpiredKey(festival->PlatformId), 0);
    Preferences.Save();
}

static const DebugCommands pastFestivalCommands(230, [](VCommonDebugDialog& dialog) {
    std::string& festivalId = dialog.Keep(std::string());
    dialog.AddButton("清空所有节日过期", &openPastFestivals, ItemGroup::Group6);
    dialog.AddInputField("清除节日完成数据", Typed(festivalId), ItemGroup::None, {.placeholder = "节日Id"});
    // The blank at the end of this label is meant.
    dialog.AddButton("清除节日完成数据 ", [&] { testersFestivals().ClearCurrencyDataAndReward(festivalId); },
                     ItemGroup::None);
});

// ---- one to look at ----
// Shows a festival's house to a sample player. When the festival does not run, the date becomes its first day.
static void showFestival(const std::string& id) {
    auto festival = HouseQueries::GetFestivalByFestivalId(id);
    const double ahead = Festivals::GetFestivalStartTime(id) - Festivals::Now();
    const bool isRunning = ahead <= 0 && Festivals::GetRunningFestivalLeftSecs(id) > 0;
    if (!isRunning) {
        const int days = ToInt(std::ceil(ahead / Time::One_Day_Second));
        const int before = Preferences.GetInt(Time::KEY_NORMAL_TIME_OFFSET_DAY);
        Preferences.SetInt(Time::KEY_NORMAL_TIME_OFFSET_DAY, before + days);
        Send<GameEvents::DebugNormalTimeUpdated>();
    }
    openPastFestivals();
    Send<GameEvents::ForceInitFesInfo>();
    SamplePlayer::BecomeOneAt(std::max(VUserData::Current()->GetLevel(), festival->Level + 2),
                              Festivals::GetFestivalFirstRoomId(id));
}

static const DebugCommands showFestivalCommands(412, [](VCommonDebugDialog& dialog) {
    for (auto festival : VGameTableTools::GetFestivals())
        dialog.AddButton("节日：" + festival->Name, [id = festival->PlatformId] { showFestival(id); },
                         ItemGroup::GroupShow);
});

// ---- its currency ----
static void logSpentCurrency() {
    for (auto festival : VTableManager::GetFestival().entries)
        Log::Info("Festival unlockRooms id:{0}  CurrencyNum:{1}", festival->PlatformId,
                  Festivals::GetUnlockRoomConsumeCurrencyTotalNum(festival->PlatformId));
}

static void takeCompleteReward() {
    const std::string running = Festivals::CurrentRunningFestival();
    if (!running.empty()) testersFestivals().ReceiveCompleteReward(running);
}

static std::string describeChances() {
    const int ofReturn = VHouseReturnHelper::IsEventPlay() ? Festivals::CurrentFestivalCurrencyCreatePercent(
                                                                 false, VHouseReturnHelper::GetCurFestivalId())
                                                           : -1;
    return Format("fes:{0}  houseReturn:{1}", Festivals::CurrentFestivalCurrencyCreatePercent(false, ""), ofReturn);
}

static std::string describePack() {
    const std::string running = Festivals::CurrentRunningFestival();
    return Format("fesId:{0} CurrencyPackIndex:{1}", running, testersFestivals().GetCurrencyPackIndex(running));
}

static const DebugCommands festivalCurrencyCommands(240, [](VCommonDebugDialog& dialog) {
    dialog.AddLine("节日货币掉率", &describeChances, true);
    dialog.AddLine("节日道具礼包档位索引", &describePack, true);
    dialog.AddButton("房间花费节日货币", &logSpentCurrency, ItemGroup::None);
    dialog.AddButton("提前兑换货币", &takeCompleteReward, ItemGroup::None);
    dialog.AddButton("城市活动", [] { Log::Warning("there is no dialog Main_City_Guangzhou_Dialog"); },
                     ItemGroup::None);
});

// ---- presents in its furniture ----
static std::string describeGift(const VFestivalGiftData::GiftInfo& gift) {
    return Format("roomId={0},furnitureGroupId={1},isFurniture={2},selectshowIndex={3},got={4}", gift.roomId,
                  gift.furnitureGroupId, gift.isFurniture, gift.selectshowIndex, gift.got);
}

static std::string describeGiftOfToday(int index) {
    const auto& gifts = VUserData::Current()->festivalGiftData->GiftList();
    return gifts.Has(index) ? describeGift(gifts[index]) : "";
}

static std::string describeGiftHistory() {
    std::string lines;
    for (auto& gift : VUserData::Current()->festivalGiftData->History())
        lines += Format("\ntime: {0}, giftInfo: {1}", gift.refreshTime.Utc(), describeGift(gift));
    return lines;
}

static const DebugCommands festivalGiftCommands(241, [](VCommonDebugDialog& dialog) {
    dialog.AddLine("giftA:", [] { return describeGiftOfToday(0); });
    dialog.AddLine("giftB:", [] { return describeGiftOfToday(1); });
    dialog.AddLine("history: ", &describeGiftHistory);
});

// ---- the pack that prolongs it ----
static void forgetProlonged() {
    testersFestivals().ExpireOvertime();
    for (auto festival : VTableManager::GetFestival().entries)
        VUserData::Current()->iapData->RemoveProductBuyInfo(festival->OvertimeIapId);
}

static const DebugCommands overtimeCommands(364, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("清空延时礼包购买记录", &forgetProlonged, ItemGroup::Group4);
    dialog.AddButton("清空延时礼包弹出记录", [] {
        Preferences.SetInt(Festivals::KEY_PASS_SHOWN_ON, 0);
        Preferences.Save();
    }, ItemGroup::Group4);
});
