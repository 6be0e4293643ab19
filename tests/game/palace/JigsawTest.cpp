// The palace's jigsaw and its daily quests, from the first day to the last piece.
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/BoardEnums.h"
#include "game/match3/model/VEraseMapData.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDialog.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/Reported.h"
#include "tests/game/palace/InASideGame.h"
#include "tests/game/shell/Pop.h"

namespace {
using Helper = VJigsawHelper;
constexpr int TheJigsaw = 1;  // its row
constexpr int Pieces = 9, Spring = 1, Winter = 0;

struct PalaceJigsaw : InASideGame {
    PalaceJigsaw() : InASideGame("jigsaw_puzzle", {2201, 2202}, 13, 1, 50) {}
    static VJigsawData& Record() { return Helper::JigsawData(); }
    static int Debris() { return SavedPalace::PalaceData().PalaceDebrisCount(); }
    static Ref<VMainPalacePuzzleDialog> OpenPuzzle() {
        auto dialog = VMainPalacePuzzleDialog::Show();
        World::Run(1);
        return dialog;
    }
    static void WinALevel(const Function<void(VMatch3::VEraseStatistics&)>& play) {
        auto runtime = Shared<VMatch3::VEraseRuntimeData>::Make(Shared<VMatch3::VEraseMapData>::Make());
        play(runtime->EraseStatisticsData);
        Send(GameEvents::PrepareGameSuccess::Create(runtime));
    }
    static void Offer(VPopEvent event) { Pop(event, VPopCondition::m3_pass); }
    static int ProgressOf(const std::string& what) {
        for (auto& quest : Record().Quests(TheJigsaw))
            if (VTableManager::GetPalaceQuestByID(quest._quest)->QuestParam1 == what) return quest._condition;
        return -1;
    }
};
}  // namespace

TEST_F(PalaceJigsaw, LevelsCountForTheDaysQuestsWhichAreClaimedOnce) {
    Enter();
    Record().TryRefreshQuest(TheJigsaw);
    EXPECT_EQ(Record().Quests(TheJigsaw).Count(), 10);
    WinALevel([](VMatch3::VEraseStatistics& level) {
        using enum VMatch3::VElementName;
        level._eraseElementsCount = {{NORMAL_E, 45}, {LINE_H, 1}, {LINE_V, 1}, {BOMB, 9}};
        level.SpecialSwap(VMatch3::VElementGroup::LINE_V, VMatch3::VElementGroup::LINE_H);
    });
    EXPECT_EQ(ProgressOf("red"), 45);
    EXPECT_EQ(ProgressOf("line_erase"), 2);
    EXPECT_EQ(ProgressOf("bomb"), 4) << "no further than its aim";
    EXPECT_EQ(ProgressOf("line_erase_line_erase"), 1);
    EXPECT_EQ(ProgressOf("level"), 0) << "that one counts levels begun";
    EXPECT_EQ(ProgressOf("level_once"), 1);

    auto dialog = OpenPuzzle();
    Shot("jigsaw_quests");
    ExpectUsable(dialog);
    const int before = Debris();
    TapOn("领取");
    World::Run(2);
    const int after = Debris();
    EXPECT_GT(after, before);
    int claimed = 0;
    for (auto& quest : Record().Quests(TheJigsaw)) claimed += quest.RewardDone();
    EXPECT_EQ(claimed, 1);

    PassDays(1);
    EXPECT_TRUE(Record().TryRefreshQuest(TheJigsaw)) << "a new day";
    EXPECT_FALSE(Record().TryRefreshQuest(TheJigsaw));
    EXPECT_EQ(ProgressOf("yellow"), 0);
}

TEST_F(PalaceJigsaw, AQuestThatHeHasReachedIsPaidBeforeTheNextDaysCome) {
    Enter();
    Record().TryRefreshQuest(TheJigsaw);
    WinALevel([](VMatch3::VEraseStatistics& level) { level._eraseElementsCount = {{VMatch3::VElementName::BOMB, 9}}; });
    const int before = Debris();
    PassDays(1);
    EXPECT_TRUE(Record().TryRefreshQuest(TheJigsaw));
    const int after = Debris();
    EXPECT_GT(after, before);
    PassDays(1);
    EXPECT_TRUE(Record().TryRefreshQuest(TheJigsaw));
    EXPECT_EQ(Debris(), after);
}

TEST_F(PalaceJigsaw, ItsFirstQuestsUnderAWrongDateDoNotStayUntilThatDate) {
    constexpr int daysAhead = 5;
    EarlierRun([] {
        Enter();
        Record().ClearQuestDebug(TheJigsaw);
        World::Run(1);
    });
    SwitchServer(false);
    Clock::SetUtc(Clock::Utc().AddDays(daysAhead));
    EarlierRun([] {
        Start();
        World::Run(2);
        EXPECT_TRUE(Record().TryRefreshQuest(TheJigsaw));
        World::Run(1);
    });
    SwitchServer(true);
    Clock::SetUtc(Clock::Utc().AddDays(-daysAhead));
    Enter();
    Record().TryRefreshQuest(TheJigsaw);
    EXPECT_EQ(Record().Quests(TheJigsaw).Count(), 10);
    PassDays(1);
    EXPECT_TRUE(Record().TryRefreshQuest(TheJigsaw)) << "a new day";
}

TEST_F(PalaceJigsaw, ADayThatComesAgainWithAFlightWestGoesOn) {
    constexpr int hour = 3600;
    // Finishes what one level can of the day that it is there, and tells whether he had done so before.
    const auto hadFinishedIt = [] {
        Record().TryRefreshQuest(TheJigsaw);
        const bool had =
            std::ranges::any_of(Record().Quests(TheJigsaw), [](auto& quest) { return quest.RewardDone(); });
        WinALevel(
            [](VMatch3::VEraseStatistics& level) { level._eraseElementsCount = {{VMatch3::VElementName::BOMB, 9}}; });
        for (auto& quest : Record().Quests(TheJigsaw)) Record().SetQuestDone(TheJigsaw, quest._quest);
        return had;
    };
    Enter();
    EXPECT_FALSE(hadFinishedIt());
    OnTheCalendar::RunOverMidnight();
    EXPECT_FALSE(hadFinishedIt());
    Clock::zone -= hour;
    EXPECT_TRUE(hadFinishedIt()) << "the day before comes again";
    Clock::zone += hour;
    EXPECT_TRUE(hadFinishedIt());
}

TEST_F(PalaceJigsaw, APieceIsPaidForOnceAndItsChestIsHisAtOnce) {
    EarlierRun([] {
        Enter();
        SavedPalace::PalaceData().SetPalaceDebrisCount(30);
        const int hammers = Player().m3UserData->GetBoosterCount("in_one_erase");
        Reported& reported = Reported::From(Device());
        auto dialog = OpenPuzzle();
        dialog->OnClickPuzzleDebris(0);
        dialog->OnClickPuzzleDebris(1);
        EXPECT_EQ(Debris(), 22) << "one at a time";
        EXPECT_EQ(Player().m3UserData->GetBoosterCount("in_one_erase"), hammers + 1);
        World::Run(0.1);  // killed before anything has shown
        EXPECT_NE(reported.Take().find("chest_open palace_puzzle"), std::string::npos);
    });
    Enter();
    EXPECT_TRUE(Record().IsPuzzleDebrisClaimed(0));
    EXPECT_EQ(Debris(), 22);
    auto dialog = OpenPuzzle();
    Shot("jigsaw_one_piece");
    ExpectUsable(dialog);
    dialog->OnClickPuzzleDebris(4);
    EXPECT_EQ(Debris(), 22) << "too dear";
}

TEST_F(PalaceJigsaw, BothPicturesToTheEnd) {
    Enter();
    SavedPalace::PalaceData().SetPalaceDebrisCount(600);
    auto dialog = OpenPuzzle();
    for (int picture : {Spring, Winter}) {
        EXPECT_EQ(Record().CurPuzzleIndex(), picture);
        for (int piece = 0; piece < Pieces; ++piece) {
            dialog->OnClickPuzzleDebris(piece);
            World::Run(2);
            if (piece == 3) Shot(Format("jigsaw_chest_{0}", picture));
            VUIManager::OnBackKey();
            World::Run(2);
            if (piece == 4) Shot(Format("jigsaw_half_{0}", picture));
        }
        EXPECT_TRUE(Record().IsPuzzleClaimed(picture));
    }
    EXPECT_FALSE(dialog);
    EXPECT_TRUE(Helper::IsJigsawFinish());
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Palace_Puzzle_End_Dialog"); }, 5));
    World::Run(1);
    Shot("jigsaw_end");
    ExpectUsable(VUIManager::GetTop());
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_FALSE(Helper::ShowPalacePuzzleEndDialog()) << "it is told once";

    Record().TryRefreshQuest(TheJigsaw);
    Record().AddQuestProgress(TheJigsaw, {{{Jigsaw::QuestType1::level_challenge, Jigsaw::QuestType2::level}, 1}});
    ASSERT_TRUE(Record().RewardIsAvailableAndPromptable(TheJigsaw));
    Offer(VPopEvent::palace_quest_tips);
    EXPECT_FALSE(IsOpen("Main_Palace_Quest_Notification_Dialog")) << "it would lead to an empty frame";
}

TEST_F(PalaceJigsaw, ItsPeriodsKeepWhatWasLaid) {
    Enter();
    SavedPalace::PalaceData().SetPalaceDebrisCount(8);
    OpenPuzzle()->OnClickPuzzleDebris(0);
    World::Run(2);
    CloseAll();
    PassDays(13);
    EXPECT_FALSE(Record().IsOpen());
    Offer(VPopEvent::palace_puzzle_end);
    EXPECT_TRUE(IsOpen("Main_Palace_Puzzle_End_Dialog"));
    World::Run(1);
    CloseAll();
    PassDays(1);
    EXPECT_TRUE(Record().IsOpen());
    EXPECT_FALSE(Record().Poped);
    EXPECT_TRUE(Record().IsPuzzleDebrisClaimed(0));
    Offer(VPopEvent::palace_puzzle_start);
    EXPECT_TRUE(IsOpen("Main_Palace_Puzzle_Start_Dialog"));
    World::Run(1);
    Shot("jigsaw_start");
    ExpectUsable(VUIManager::GetTop());
    TapOn("去拼图");
    World::Run(1);
    EXPECT_TRUE(IsOpen("Main_Palace_Puzzle_Dialog"));
}

TEST_F(PalaceJigsaw, TellsOfAFinishedQuestOnce) {
    Enter();
    Record().TryRefreshQuest(TheJigsaw);
    Shot("jigsaw_home");
    Record().AddQuestProgress(TheJigsaw, {{{Jigsaw::QuestType1::level_challenge, Jigsaw::QuestType2::level}, 1}});
    auto isTold = [] { return IsOpen("Main_Palace_Quest_Notification_Dialog"); };
    Offer(VPopEvent::palace_quest_tips);
    EXPECT_TRUE(isTold());
    World::Run(0.5);
    Shot("jigsaw_notice");
    EXPECT_TRUE(RunUntil([&] { return !isTold(); }, 10)) << "it goes by itself";
    Offer(VPopEvent::palace_quest_tips);
    EXPECT_FALSE(isTold());
}

TEST_F(PalaceJigsaw, ADaysQuestsKeepTheQuotasAndDiffer) {
    Start();
    auto config = VGameRuntime::GameConfig();
    for (int times = 1; times < 300; ++times) {
        Dict<int, int> levels;
        Set<Jigsaw::PalaceQuestPackage> kinds;
        const auto quests = Helper::RandomQuestPoolByTimes(TheJigsaw, times);
        for (auto& quest : quests) {
            ++levels[quest.Cfg->QuestLevel];
            kinds.Add(quest);
        }
        EXPECT_EQ(levels[1], config->PalaceQuestEsey) << times;
        EXPECT_EQ(levels[2], config->PalaceQuestNormal) << times;
        EXPECT_EQ(levels[3], config->PalaceQuestHard) << times;
        EXPECT_EQ(kinds.Count(), quests.Count()) << times;
    }
}
