#include "tests/game/festival/Festivals.h"

#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "tests/Pass.h"
#include "tests/Templates.h"
#include "tests/game/home/Homes.h"
#include "tests/game/resources/Bundles.h"

static Row<VTableFestival::Entry> rowOf(const std::string& id) {
    if (auto row = HouseQueries::GetFestivalByFestivalId(id)) return row;
    auto& table = VTableManager::GetFestival();
    const std::string newId = std::to_string(table.entries.Count() + 1);
    Put(table, {{{"ID_ID", newId}, {"ID_PLATFORM_ID", id}, {"ID_PLATFORM", "ALL"}, {"ID_CURRENCY_ID", "501"}}});
    AddMoonCurrency();
    VGameTableTools::Reset();
    return HouseQueries::GetFestivalByFestivalId(id);
}

// A festival that a test invents has the dialogs of the demo's "winter_joy".
static void dress(const std::string& id) {
    if (VUIManager::HasDialog("Main_Festival_Room_Keep_Dialog", id)) return;
    for (const char* name : {"Get_Coin", "Room_Keep", "Room_Next", "Currency_Complete", "Room_Complete"}) {
        const std::string dialog = Format("Dialogs/Main_Festival_{0}_Dialog", name);
        AddTemplate("Festival/" + id + "/" + dialog, "{like: Festival/winter_joy/" + dialog + "}");
    }
}

static void change(const std::string& id, Cells cells) {
    dress(id);
    cells.insert(cells.begin(), {"ID_ID", std::to_string(rowOf(id)->Id)});
    Put(VTableManager::GetFestival(), {cells});
    VGameTableTools::Reset();
    VFestivalHelper::ClearLatestFestivalOldData();
}

static void date(const std::string& id, GameDate start, GameDate end) {
    auto text = [](int number) { return std::to_string(number); };
    change(id, {{"ID_START_YEAR", text(start.Year())},
                {"ID_START_MONTH", text(start.Month())},
                {"ID_START_DAY", text(start.Day())},
                {"ID_END_YEAR", text(end.Year())},
                {"ID_END_MONTH", text(end.Month())},
                {"ID_END_DAY", text(end.Day())}});
}

// Festivals begin and end at midnight. So it is the clock that moves, by less than a day.
static double moveClockTo(GameDate midnight, GameDate wanted) {
    const double seconds = std::fmod(midnight - wanted + VTimeUtils::One_Day_Second, VTimeUtils::One_Day_Second);
    SkipTime(seconds);
    return seconds;
}

void RunFestival(const std::string& id, GameDate start, GameDate end) {
    VGameRuntime::SetLoggedIn(true);
    const double moved = moveClockTo(end.Date(), end);
    date(id, start.AddSeconds(moved).Date(), end.AddSeconds(moved).Date());
    Preferences.SetInt(VFestivalHelper::GetFestivalExpiredKey(id), 0);  // as without a server the demo's are over
    VFestivalHelper::SetRunningFestival(id);
}

void RunFestival(const std::string& id, double secondsLeft) {
    const GameDate now = GameDate::Now();
    RunFestival(id, now, now.AddSeconds(secondsLeft));
}

void AnnounceFestival(const std::string& id) {
    VGameRuntime::SetLoggedIn(true);
    const GameDate tomorrow = GameDate::Now().Date().AddDays(1);
    date(id, tomorrow, tomorrow.AddDays(10));
    change(id, {{"ID_PRE_NOTICE_HOURS", "24"}});
    VFestivalHelper::SetRunningFestival("");
}

void RunFestivalOvertime(const std::string& id, bool isBought) {
    VGameRuntime::SetLoggedIn(true);
    const GameDate today = GameDate::Now().Date();
    date(id, today.AddDays(-10), today);
    change(id, {{"ID_OVERTIME_IAP_HOURS", "72"}, {"ID_OVERTIME_DAYS", "7"}});
    VFestivalHelper::SetRunningFestival("");
    if (isBought) VUserData::Current()->festivalData->ActivateOvertime(rowOf(id)->Id);
}

void EndFestival() {
    const GameDate today = GameDate::Now().Date();
    List<std::string> festivals;
    for (auto festival : HouseQueries::GetFestivals()) festivals.push_back(festival->PlatformId);
    for (auto& id : festivals)
        if (!VFestivalHelper::IsFestivalExpired(id)) date(id, today.AddDays(-30), today.AddDays(-20));
    VUserData::Current()->festivalData->ExpireOvertime();
    VFestivalHelper::SetRunningFestival("");
}

void DateFestival(const std::string& id, GameDate start) { date(id, start, start.AddDays(10)); }

void SetFestivalLoaded(bool isLoaded) {
    for (auto festival : HouseQueries::GetFestivals())
        Bundles::Set(festival->PlatformId, isLoaded ? VResourceStatus::BundleReady : VResourceStatus::Downloading);
}

void SellForFestivalCurrency(int roomId, const std::string& gemsForOne) {
    const std::string room = std::to_string(roomId), house = std::to_string(HouseQueries::FindHouseForRoom(roomId)->Id);
    Put(VTableManager::GetRoom(), {{{"ID_ID", room}, {"ID_TYPE", "festival"}}});
    AddMoonCurrency();
    Put(VTableManager::GetFestival(), {{{"ID_ID", "1"},
                                        {"ID_PLATFORM_ID", "moon"},
                                        {"ID_PLATFORM", "ALL"},
                                        {"ID_CURRENCY_ID", "501"},
                                        {"ID_FESTIVAL_HOUSE_ID", house},
                                        {"ID_DIAMOND_RATIO", gemsForOne}}});
    VGameTableTools::Reset();
    DateFestival("moon", GameDate::Now().AddDays(-60));
}
