#include "game/debug/DebugCommands.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/packs/FestivalTiers.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/playerdata/VActiveDaysData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/queries/HouseQueries.h"

using Packs = VFestivalCurrencyHelper;

static VFestivalData& testersTiers() { return *VUserData::Current()->festivalData; }

static Row<VTableFestivalRankPack::Entry> tiersOfFestival(const std::string& festivalId) {
    return TiersOf(HouseQueries::GetFestivalByFestivalId(festivalId));
}

// ---- which tier belongs to each price of the shop ----
static List<float> allPrices() {
    List<float> prices{0};
    for (auto product : VTableManager::GetIapStore().entries) prices.push_back(product->PurchaseDollar);
    std::ranges::sort(prices);
    prices.erase(std::unique(prices.begin(), prices.end()), prices.end());
    return prices;
}

// Computed apart from the game's own search for a tier, which it checks. -1 as the limit: there is none.
static bool isWithin(const std::string& range, float price) {
    const List<std::string> ends = Split(range, ';');
    float least = 0, limit = 0;
    if (ends.Count() != 2 || !TryParse(ends[0], least) || !TryParse(ends[1], limit)) return false;
    return price >= least && (price < limit || limit == -1);
}

static void logTiers(const std::string& festivalId) {
    auto tiers = tiersOfFestival(festivalId);
    if (!tiers) return Log::Info("FestivalCurrencyPackage {0} not found OpenRankPack", festivalId);
    std::string text = Format("开始测试{0}节日付费档位\n", festivalId);
    for (float price : allPrices()) {
        const int tier = Packs::TryGetFestivalRankPackIndexByMaxMoney(festivalId, price);
        const std::string range = tiers->GetRankPaymentByIndex(tier);
        text += tier == -1 ? Format("金额:{0} 未找到对应的礼包索引\n", price)
                           : Format("金额:{0}\t 索引:{1}\t iapStr:{2}\t 区间:{3} \t 区间匹配:{4}\n", price, tier,
                                    tiers->GetRankPackByIndex(tier), range, isWithin(range, price));
    }
    Log::Info("FestivalCurrencyPackage\n {0}", text + "结束测试\n");
}

// ---- the tiers that the player has ----
static void logOwnTiers() {
    for (auto& [festivalId, tier] : testersTiers().CurrencyPackIndexMap())
        if (auto tiers = tiersOfFestival(festivalId))
            Log::Info("FestivalCurrencyPackage 节日id:{0} 索引:{1} iapStr:{2} 区间:{3}", festivalId, tier,
                      tiers->GetRankPackByIndex(tier), tiers->GetRankPaymentByIndex(tier));
}

static void forgetTiers() {
    for (auto& [festivalId, tier] : Dict(testersTiers().CurrencyPackIndexMap()))
        testersTiers().SetCurrencyPackIndex(festivalId, -1);
}

static std::string describePayments() {
    auto config = VGameRuntime::GameConfig();
    VUserData& player = *VUserData::Current();
    const List<int> days = player.ActiveDaysData->GetSelectActiveDayList(config->PayActiveDay);
    return Format("活跃天数:{0} 付费基准:{1} 最大金额:{2}", config->PayActiveDay, config->HistoryMaxPay,
                  player.GetSinglePurchaseMaxMoneyByActiveDays(days));
}

static const DebugCommands festivalPackCommands(370, [](VCommonDebugDialog& dialog) {
    constexpr auto events = ItemGroup::Group6;
    dialog.AddLine("节日道具活跃天数单次购买最大金额", &describePayments, true);
    dialog.AddLine("选择的单次购买最大金额", [] { return ToText(Packs::GetSelectSinglePurchaseMaxMoney()); }, true);

    std::string& festivalId = dialog.Keep(std::string());
    int& tier = dialog.Keep(-1);
    auto keep = [&festivalId](const std::string& text) {
        if (!text.empty()) festivalId = text;
    };
    dialog.AddInputField("节日道具礼包fesId输入", keep, events, {.placeholder = "道具礼包节日id"});
    dialog.AddInputField("节日道具礼包index输入", Typed(tier, {.otherwise = 0}), events,
                         {.placeholder = "节日道具礼包档位索引"});
    dialog.AddButton("测试节日单笔付费档位", [&] { logTiers(festivalId); }, events);
    dialog.AddButton("节日道具礼包修改", [&] { Packs::DebugChangeCurrencyPackFesIdAndIndex(festivalId, tier); },
                     events);
    dialog.AddButton("节日道具礼包记录打印", &logOwnTiers, events);
    dialog.AddButton("节日道具礼包清除单个", [&] { testersTiers().SetCurrencyPackIndex(festivalId, -1); }, events);
    dialog.AddButton("节日道具礼包清除所有", &forgetTiers, events);
});
