#include "engine/data/Codec.h"
#include "engine/io/Files.h"
#include "engine/ui/ListView.h"
#include "game/activities/VCalenderData.h"
#include "game/debug/DebugCommands.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VFileUtil.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/VTableEntryUtils.h"
#include "game/tournament/OnlineLevelInfos.h"
#include "game/tournament/RankMessages.h"
#include "game/tournament/VEliteLevelHelper.h"
#include "game/tournament/VMainTournamentRankDialog.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/VTournamentLogic.h"

using Tour = VTournamentHelper;

static constexpr auto tourGroup = ItemGroup::None;
static constexpr const char* rankShownKey = VTournamentLogic::KEY_SHOW_COOMON_TOURNAMENT_RANK;
static VTournamentData& testersTour() { return *Tour::TournamentData(); }

// What testers have typed, for all commands below.
struct TourTest : Component {
    int number = 0;  // points, a division, a chest's place or seconds, as the command has it
    int index = 0;   // a row of the list, the player's place in a made-up one, or a division
    int rankCount = 0, lastRank = 0;
    Shared<UIRankData> uiRankData;  // a made-up list
};
static TourTest& valuesOf(VCommonDebugDialog& dialog) { return *dialog.object->GetOrAdd<TourTest>(); }

// ---- the score ----
static void beginTourAnew() {
    auto player = VUserData::Current();
    player->tournamentData = SubRecord<VTournamentData>(new VTournamentData(player));
    player->NotifyDataChange();
    Tour::UpdateChangeScore(0);
    Send<GameEvents::DebugUpdateTournamentState>();
}

static void addTourScore(int score) {
    testersTour().AddScore(std::max(score, -testersTour().score()));
    Send(GameEvents::AddTournamentScore::Create(true, 1, 0));  // adds one more, and tells the server
}

static const DebugCommands tourScoreCommands(108, [](VCommonDebugDialog& dialog) {
    int& score = valuesOf(dialog).number;
    dialog.AddButton("重置Tour", &beginTourAnew, tourGroup);
    dialog.AddInputField("Tour加分", Typed(score, {.empty = Unread::Clears}), tourGroup,
                         {.placeholder = "tournamentScore"});
    dialog.AddButton("Tour加分", [&] { addTourScore(score); }, tourGroup);
});

// ---- what the server knows of the tournaments in the calendar ----
static void logServersPeriod(int eventId, const VJson::RankInfo& rank) {
    auto utc = [](int64_t time) { return DateTime::FromUnix(time); };
    auto local = [](int64_t time) { return DateTime::FromUnix(time).AddSeconds(Clock::zone); };
    Log::Info("calender Tour server <{0}> utc time: {1} -> {2} local time: {3} ->{4}", eventId, utc(rank.openTime),
              utc(rank.stopTime), local(rank.openTime), local(rank.stopTime));
    if (auto running = VUserData::Current()->calenderData->GetRunningEvent(eventId)) {
        constexpr int toUtc = -8 * VTimeUtils::One_Hour_Second;
        Log::Info("calender Tour open <{0}> end time: {1} -> {2} {3} -> {4} stable: {5} (silent:{6})", eventId,
                  running->startTime(), running->endTime(), running->dateStartTime.AddSeconds(toUtc),
                  running->dateEndTime.AddSeconds(toUtc), LocalDate::Of(running->stableEndTime), running->silent);
        if (!rank.open) Log::Info("calender Tour 错误的配置之前开过排行榜，服务器时间变化排行榜关了 id:{0}", eventId);
    }
    bool isBeginner = false;
    const int uniqueId = Tour::GetTournamentEventId(isBeginner);
    Log::Info("calender Tour tournamentEventId:{0} isBeginner:{1} isTourResourceLoad:{2} isForbid:{3}", uniqueId,
              isBeginner, !Tour::IsResourceNeedDownloaded(), VUserData::Current()->IsForbid);
}

static void logServersPeriods() {
    constexpr int byCalendar = 0;
    for (auto event : VGameTableTools::GetEventsOfType(Tour::ActivityTag)) {
        if (event->EventType != byCalendar) continue;
        int division = -1;
        if (auto row = VTableManager::GetTournamentByID(Tour::GetTournamentIdForEventParam(event->Id, division)))
            VGameNetwork::GetRankInfo(row->RankId, loose([id = event->Id](bool ok, const VJson::RankInfo& rank) {
                if (ok) logServersPeriod(id, rank);
            }));
    }
}

static const DebugCommands serversTourCommands(255, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("活动线日志:Tour", &logServersPeriods, tourGroup);
});

// ---- the record ----
static void logTour() {
    Log::Info("Tour showRankDay:{0}", Preferences.GetInt(rankShownKey));
    JsonWriter record;
    record.Open('{');
    testersTour().ToJson(record);
    record.Close('}');
    Log::Info("Tour:" + record.Finish());
}

static void moveEndShow(int seconds) {
    VTournamentData& tour = testersTour();
    tour.EndShowStartTime += seconds;
    VUserData::Current()->NotifyDataChange();
    auto row = Tour::GetTournamentTableEntry();
    if (!row) return;
    const int shown = PhoneTime::Now() - tour.EndShowStartTime;
    Log::Info("Tour ListDisplay CountTime:{0}", row->ListDisplayTime * VTimeUtils::One_Hour_Second - shown);
}

static void forgetRanking() {
    VTournamentData& tour = testersTour();
    tour.isFirstRequest = true;
    tour.IsReceiveJoinRankReward = false;
    tour.ForgetFirstRewardRank();
    tour.ForgetFirstNumOne();
    Preferences.Delete(rankShownKey);
    Send<GameEvents::TournamentUpdateRank>();
}

static void forgetOpponents() {
    if (Tour::IsTournamentRaceType()) testersTour().partners = List<std::string>{VUserData::Current()->GetUserId()};
}

// The chests of a place follow each other.
static void stepChest(int place, int by) {
    auto row = Tour::GetTournamentTableEntry();
    if (!row) return;
    VTournamentData& tour = testersTour();
    const int count = VTableEntryUtils::GetChestListByIndex(row, place).Count();
    const int before = tour.GetDivReceiveChestIndexByIndex(place);
    if (by > 0)
        tour.ChangeReceiveChestIndex(tour.DivisionIndex, place, count);
    else
        tour.DebugChangeReceiveChestIndex(place, before + by, count);
    // A step back logs as the old index the one that it asked for, even below 0.
    Log::Info("Tour idx:{0} oldReveiveChestIndex:{1} newReveiveChestIndex:{2}", place, by > 0 ? before : before + by,
              tour.GetDivReceiveChestIndexByIndex(place));
}

static void logChests() {
    VTournamentData& tour = testersTour();
    Log::Info("Tour divChest tourType:{0} curDivIndex:{1}", Tour::GetTourmentType(), *tour.DivisionIndex);
    auto row = Tour::GetTournamentTableEntry();
    for (int place = 0; row && place < row->ChestCount; ++place)
        Log::Info("Tour divChest index:{0} chestStr:{1} idListMax:{2} reveiveChestIndex:{3} chestId:{4}", place,
                  row->GetChestByIndex(place), VTableEntryUtils::GetChestListByIndex(row, place).Count(),
                  tour.GetDivReceiveChestIndexByIndex(place), Tour::GetChestByIndex(row, place));
}

static const DebugCommands tourRecordCommands(201, [](VCommonDebugDialog& dialog) {
    int& number = valuesOf(dialog).number;
    dialog.AddButton("Tour清空领奖记录", [] { testersTour().ClearChests(); }, tourGroup);
    dialog.AddButton("Tour档位", [&] {
        if (number >= 0) testersTour().DivisionIndex = number;
    }, tourGroup);
    dialog.AddButton("Tour展示时间", [&] { moveEndShow(number); }, tourGroup);
    // It would add won levels, but the record does not count them: it only has the save written.
    dialog.AddButton("Tour过关LV加大", [] { VUserData::Current()->NotifyDataChange(); }, tourGroup);
    dialog.AddButton("Tour数据打印", &logTour, tourGroup);
    dialog.AddButton("Tour清除入榜", &forgetRanking, tourGroup);
    dialog.AddButton("Tour清除对手", &forgetOpponents, tourGroup);
    dialog.AddButton("Tour宝箱索引++", [&] { stepChest(number, 1); }, tourGroup);
    dialog.AddButton("Tour宝箱索引--", [&] { stepChest(number, -1); }, tourGroup);
    dialog.AddButton("Tour打印宝箱索引", &logChests, tourGroup);
});

// ---- the list ----
static Shared<UIRankData> inventRanking(int ownPlace, int count) {
    UIRankData::Rows rows;
    for (int i = 0; i < count; ++i) {
        const std::string uid = ownPlace == i + 1 ? VUserData::Current()->GetUserId() : std::to_string(i);
        rows.push_back(Shared<UIRankItemData>::Make(uid, (count - i) * 100, i + 1));
    }
    return Shared<UIRankData>::Make("test_randk_1", "test_rank_1_sub1", ownPlace, rows, 0, 0);
}

static void showInvented(const TourTest& test, bool isFirst) {
    testersTour().isFirstRequest = isFirst;
    testersTour().IsReceiveJoinRankReward = isFirst;
    auto ranking = Tour::ShowOpenMainTournamentRankDialog();
    if (ranking && test.uiRankData) ranking->ShowLastRank(test.uiRankData);
}

static void goToRow(const TourTest& test) {
    auto ranking = test.uiRankData ? Tour::ShowOpenMainTournamentRankDialog() : nullptr;
    if (!ranking) return;
    for (auto& list : ranking->object->GetBelow<ListView>()) list->MoveTo(test.index);
}

static void becomeCommonTour() {
    constexpr int eventId = 304;  // the button belongs to this row, though that is a race in today's table
    auto event = VTableManager::GetEventByID(eventId);
    int tourId = 0;
    if (!event || !TryParse(event->GetEventParamByIndex(1), tourId)) return;
    testersTour().LastTableEventId = event->Id;
    testersTour().LastTournamentId = tourId;
}

static void becomeDivisionTour(int division) {
    constexpr int eventId = 305;
    const auto rows = Tour::GetDivisionTourEntries(eventId);
    if (rows.empty()) return;
    const int chosen = rows.Has(division) ? division : 0;
    testersTour().LastTableEventId = eventId;
    testersTour().LastTournamentId = rows[static_cast<size_t>(chosen)]->Id;
    testersTour().DivisionIndex = chosen;
}

static void logRowsOfList() {
    auto ranking = Tour::ShowOpenMainTournamentRankDialog();
    for (auto& list : ranking ? ranking->object->GetBelow<RankListView>() : List<Ref<RankListView>>()) {
        std::string text = "Tour rank listView index:";
        for (int row = 0; row < list->ListCount(); ++row)
            text += Format("viewIndex:{0}>dataIndex:{1} ", row, list->GetDataIndexByListViewIndex(row));
        Log::Info(text);
    }
}

static const DebugCommands tourListCommands(281, [](VCommonDebugDialog& dialog) {
    TourTest& test = valuesOf(dialog);
    dialog.AddButton("ShowRank", [&] {
        showInvented(test, true);
        dialog.OnShow();
    }, tourGroup);
    dialog.AddButton("测试rank入榜动画", [&] {
        dialog.OnShow();
        if (auto open = Tour::ShowOpenMainTournamentRankDialog()) open->CloseDialog();
        showInvented(test, false);
    }, tourGroup);
    dialog.AddInputField("ToIndex", Typed(test.index), tourGroup, {.placeholder = "index"});
    dialog.AddInputField("initRank", Typed(test.rankCount), tourGroup, {.placeholder = "count"});
    dialog.AddInputField("lastRank", Typed(test.lastRank), tourGroup, {.placeholder = "last rank"});
    dialog.AddButton("ToIndex", [&] { goToRow(test); }, tourGroup);
    dialog.AddButton("initRank", [&] { test.uiRankData = inventRanking(test.index, test.rankCount); }, tourGroup);
    dialog.AddButton("SetLastRank", [&] { testersTour().lastSelfRank = test.lastRank; }, tourGroup);
    dialog.AddButton("常规排行榜", &becomeCommonTour, tourGroup);
    dialog.AddButton("常规天梯", [&] { becomeDivisionTour(test.index); }, tourGroup);
    dialog.AddButton("tour对应索引", &logRowsOfList, tourGroup);
});

// ---- the elite tournament ----
static void releaseLevels(int highest) {
    auto released = Shared<VJson::OnlineLevelInfos>::Make();
    released->infos.push_back({VUserData::Current()->abTestGroup, highest});
    Send(VEliteTourEvent::LevelInfosGetDebug::Create(released));
}

static void writeEliteLevels() {
    const std::string levels = VEliteLevelHelper::DumLoopLevels(300);
    VFileUtil::SaveFile(Files::DataFolder(), "elite_levels.txt", levels);
    Log::Info(levels);
}

static const DebugCommands eliteCommands(362, [](VCommonDebugDialog& dialog) {
    constexpr auto group = ItemGroup::Group4;
    int& number = valuesOf(dialog).number;
    dialog.AddInputField("Elite加分", Typed(number), group, {.placeholder = "Elite加分", .type = InputType::Integer});
    dialog.AddButton("Elite加分", [&] { Send(VEliteTourEvent::AddRankScore::Create(number, "0")); }, group);
    dialog.AddButton("Elite关卡", [&] { VUserData::Current()->EliteTourData->DebugSetLevel(number); }, group);
    dialog.AddButton("Elite-最新关卡", [&] { releaseLevels(number); }, group);
    dialog.AddButton("打印LoopLevel模拟信息", &writeEliteLevels, group);
});
