#include "tools/tables/Promises.h"

#include "game/tables/defs/VTable7daysLogin.h"
#include "game/tables/defs/VTableBattlePass.h"
#include "game/tables/defs/VTableBattlePassLevel.h"
#include "game/tables/defs/VTableBrandTreasureChestReward.h"
#include "game/tables/defs/VTableChest.h"
#include "game/tables/defs/VTableExtraLevel.h"
#include "game/tables/defs/VTableFestival.h"
#include "game/tables/defs/VTableGameConfig.h"
#include "game/tables/defs/VTableIapStore.h"
#include "game/tables/defs/VTableInviteTask.h"
#include "game/tables/defs/VTableJigsawPackage.h"
#include "game/tables/defs/VTableLuckyDraw.h"
#include "game/tables/defs/VTablePalaceQuest.h"
#include "game/tables/defs/VTableString.h"
#include "game/tables/defs/VTableTotalRecharge.h"
#include "game/tables/defs/VTableTournament.h"
#include "game/tables/defs/VTableUnderAgeShopping.h"
#include "game/tables/queries/PartPrices.h"

namespace {
struct Promise {
    const char *table, *column;
    Function<int(int id)> most;  // the highest number that is true
};

const List<Promise>& promises() {
    static const List<Promise> all{
        {"iap_store", "ID_EXTRA_PERCENT", [](int id) { return PartPrices::Saved(VTableManager::GetIapStoreByID(id)); }},
        {"sale_package", "ID_EXTRA_PCT",
         [](int id) { return PartPrices::Saved(VTableManager::GetSalePackageByID(id)); }},
    };
    return all;
}

template <class F> std::string mapCells(const std::string& text, F change) {
    List<std::string> lines = Split(text, '\n');
    for (std::string& line : lines) {
        if (line.empty()) continue;
        List<std::string> cells = Split(line, '\t');
        change(cells);
        line = Join(cells, "\t");
    }
    return Join(lines, "\n");
}

void completeOrCheck(const Promise& promise, const std::string& id, std::string& cell) {
    int row = 0;
    float said = 0;
    const bool isComputed = cell == Promises::COMPUTED;
    if (!TryParse(id, row) || (!isComputed && (!TryParse(cell, said) || said == 0))) return;
    const int most = promise.most(row);
    if (isComputed)
        cell = std::to_string(most);
    else if (said > static_cast<float>(most))
        Log::Error("{0}.txt, row {1}: {2} is {3}, but {4} is true. Write \"{5}\" to have it computed", promise.table,
                   row, Lower(promise.column).substr(3), said, most, Promises::COMPUTED);
}
}  // namespace

std::string Promises::WithoutComputed(const std::string& text) {
    return mapCells(text, [](List<std::string>& cells) { std::ranges::replace(cells, COMPUTED, "0"); });
}

std::string Promises::Complete(const Table& table, const std::string& text) {
    std::string complete = text;
    for (const Promise& promise : promises()) {
        if (std::string_view(promise.table) != table.GetInstanceFile()) continue;
        const auto column = static_cast<size_t>(table.ColumnIndex(promise.column));
        complete = mapCells(complete,
                            [&](List<std::string>& cells) { completeOrCheck(promise, cells.front(), cells[column]); });
    }
    return complete;
}

// ---- texts with a number in them ----

// In figures that are no part of a longer number, or in a word.
static bool tells(const std::string& text, int number) {
    static constexpr std::array WORDS{"零", "一", "两", "三", "四", "五", "六", "七", "八", "九", "十"};
    const auto isFigure = [&](size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
    const std::string figures = std::to_string(number);
    for (size_t at = text.find(figures); at != text.npos; at = text.find(figures, at + 1))
        if ((at == 0 || !isFigure(at - 1)) && !isFigure(at + figures.size())) return true;
    return number >= 0 && number < std::ssize(WORDS) && text.find(WORDS[static_cast<size_t>(number)]) != text.npos;
}

static void expectTold(const std::string& textId, int number, const char* source) {
    auto text = VTableManager::GetStringByID(textId);
    if (!text || tells(text->Chs, number)) return;
    Log::Error("string.txt, row {0}: \"{1}\" should say {2}, as {3} does", textId, text->Chs, number, source);
}

static bool isThere(int chest) { return chest > 0; }
static bool isThere(const std::string& chests) { return !chests.empty(); }
static int countOf(const auto& chests) {
    return static_cast<int>(std::ranges::count_if(chests, [](auto& chest) { return isThere(chest); }));
}

static void checkPrizes() {
    for (auto tournament : VTableManager::GetTournament().entries) {
        const char* help = tournament->Type == "race"    ? "TID_UI_RACE_HELP_3"
                           : tournament->Type == "elite" ? "TID_UI_ELITE_HELP_3"
                                                         : nullptr;
        if (help) expectTold(help, countOf(tournament->Chest), "the chests of its tournament");
    }
    for (auto treasure : VTableManager::GetBrandTreasureChestReward().entries)
        expectTold("TID_UI_BRAND_TREASURE_HELP_3", countOf(treasure->Chest), "brand_treasure_chest_reward");
    for (auto edition : VTableManager::GetExtraLevel().entries)
        expectTold("TID_EXTRA_HELP_CHESTS", countOf(edition->ChestId), "extra_level.chest_id");
    const int days = VTableManager::Get7daysLogin().entries.Count();
    for (const char* text : {"TID_UI_SEVEN_DAYS_TITLE", "TID_FEATURE_SEVEN_DAYS_LOGIN_DESC"})
        expectTold(text, days, "7days_login");
    for (auto quest : VTableManager::GetPalaceQuest().entries)
        if (quest->QuestLevel != 2)  // the text has the least and the most
            expectTold("TID_UI_PALACE_PUZZLE_START", VTableManager::GetChestByID(quest->RewardChestId)->Num[0],
                       "the chest of a palace_quest");
}

static void checkMinors() {
    for (auto band : VTableManager::GetUnderAgeShopping().entries) {
        const std::string text = Format("TID_BUYING_LIMIT_DESC_{0}", band->Id);
        if (band->BuyingLimitOnce == 0) {
            expectTold(text, band->MaxAge, "under_age_shopping");  // "under 8"; the others say "8 to 15"
            continue;
        }
        for (const int number : {band->MinAge, band->MaxAge - 1, band->BuyingLimitOnce, band->BuyingLimitMonth})
            expectTold(text, number, "under_age_shopping");
    }
}

// Who invites has no limit a day: his window tells how often he may still take a reward.
static void checkInvitations() {
    constexpr int inviter = 1;
    for (auto task : VTableManager::GetInviteTask().entries)
        if (task->PlayerType == inviter && task->DailyMaxTime > 0)
            Log::Error("invite_task.txt, row {0}: daily_max_time is {1}, but its window promises {2} times. Write 0",
                       task->Id, task->DailyMaxTime, task->TotalMaxTime);
}

// A festival's pass keeps it open for so many days from the purchase on, but the next festival would end them.
static void checkFestivalPasses() {
    const auto& festivals = VTableManager::GetFestival().entries;
    for (auto festival : festivals) {
        if (festival->OvertimeIapHours < 1) continue;
        const DateTime end = DateTime::Of(festival->EndYear, festival->EndMonth, festival->EndDay);
        const DateTime lastDay = end.AddDays(festival->OvertimeIapHours / 24.0 + festival->OvertimeDays);
        for (auto next : festivals) {
            const DateTime start = DateTime::Of(next->StartYear, next->StartMonth, next->StartDay);
            if (start >= end && start < lastDay)
                Log::Error("festival.txt, row {0}: it begins before {1}, when the last passes of row {2} end", next->Id,
                           lastDay.Text("yyyy-MM-dd"), festival->Id);
        }
    }
}

// Their windows tell what these chests hold before anybody has paid for it.
static void checkShownChests() {
    const auto expectWhole = [](const char* table, int row, int chestId) {
        auto chest = VTableManager::GetChestByID(chestId);
        if (chest && chest->RandomType != 0)
            Log::Error("{0}.txt, row {1}: its window promises all of chest {2}, which gives only a part", table, row,
                       chestId);
    };
    for (auto pass : VTableManager::GetBattlePass().entries)
        expectWhole("battle_pass", pass->Id, pass->ExtraChestPaidId);
    for (auto level : VTableManager::GetBattlePassLevel().entries)
        for (const int chest : {level->ChestFreeId, level->ChestPaidId})
            expectWhole("battle_pass_level", level->Id, chest);
    for (auto recharge : VTableManager::GetTotalRecharge().entries)
        for (const int chest : recharge->ChestId) expectWhole("total_recharge", recharge->Id, chest);
    for (auto package : VTableManager::GetJigsawPackage().entries)
        expectWhole("jigsaw_package", package->Id, package->PckReward);
}

// The game leaves out what it does not find, and the player gets less.
static void checkItems() {
    const auto expectItem = [](const char* table, int row, int item) {
        if (item > 0 && !VTableManager::GetItemByID(item))
            Log::Error("{0}.txt, row {1}: it gives item {2}, which is no row of item.txt", table, row, item);
    };
    for (auto chest : VTableManager::GetChest().entries)
        for (const int item : chest->ItemId) expectItem("chest", chest->Id, item);
    for (auto product : VTableManager::GetIapStore().entries)
        for (const int item : {product->ItemId, product->ItemFurnitureId, product->BonusId})
            expectItem("iap_store", product->Id, item);
}

void Promises::Check() {
    const auto config = VTableManager::GetGameConfigByID(1);
    if (config->FbGemReward != config->MobileBindRewardGem)
        Log::Error("game_config.txt: fb_gem_reward is {0}, but any account brings the {1} of mobile_bind_reward_gem",
                   config->FbGemReward, config->MobileBindRewardGem);
    for (const char* text : {"TID_BOOSTER_MORE_STEP", "TID_BOOSTER_MORE_STEP_DESC"})
        expectTold(text, config->M3BuyStepNum, "game_config.m3_buy_step_num");
    for (auto product : VTableManager::GetIapStore().entries)
        if (product->Type == "gem") expectTold(product->Title, product->GemNum, "gem_num of its product");
    for (auto draw : VTableManager::GetLuckyDraw().entries)
        expectTold("TID_UI_LUCKY_DRAW_START", draw->DrawGuaranteed, "lucky_draw.draw_guaranteed");
    for (const char* text : {"TID_BAKE_CAKE_OPENS_DESC", "TID_BAKE_CAKE_HELP_FORKS"})
        expectTold(text, config->BakeCakeKnifeNum, "game_config.bake_cake_knife_num");
    checkPrizes();
    checkMinors();
    checkInvitations();
    checkFestivalPasses();
    checkShownChests();
    checkItems();
}
