// The event that pays points for won levels, in all its looks.
#include "game/activities/beatlevel/VBeatLevelChestNode.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/beatlevel/VFlowerItem.h"
#include "game/activities/beatlevel/VMainBeatLevelFlowerDialog.h"
#include "game/runtime/Clocks.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/activities/InOneEvent.h"
#include "tests/game/activities/Periods.h"

namespace {
using Helper = VBeatLevelHelper;
constexpr int RUN_DAYS = 7, FLOWERS = 2511, CHEST = 2512;
constexpr int BAR = 1, FLOWER = 3, FIVE_CHESTS = 5, SNOWMAN = 6, FOR_RETURNERS = 10;  // rows of beat_level

struct BeatLevel : OnTheCalendar {
    BeatLevel() {
        PutOnCalendar("beat_level", {FLOWERS, CHEST}, RUN_DAYS);
        PlayUntil(4);
    }
    static VBeatLevelData& Run() { return Helper::BeatLevelData(); }
    static void WinLevel(int tries = 1) { Send(GameEvents::BeatLevel::Create(Helper::GetBeatLevelUniqueId(), tries)); }
    static void ComeHome() {
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
        World::Run(4);
    }
    static void PlayAs(int beatLevelId) { Run().Open(Helper::GetBeatLevelUniqueId(), beatLevelId, true); }
};

struct Look {
    int row, event;
    std::string_view type;

    bool IsBar() const { return type.starts_with("common"); }  // it shows its last chest alone
    bool HasLidSound() const { return type == "onetime_ice" || type == "flower_reskin"; }
};

struct BeatLevelLooks : BeatLevel {
    int lids = 0;  // that were heard to open

    void CountLids() {
        VEventManager::Instance()->Listen<GameEvents::PlaySound>([this](auto& e) { lids += e.audioName == "ui_open"; });
    }
    static void BeginRun(const Look& look) {
        RunOnly(look.event);
        World::Frame();  // in which the last one's dialogs close
        EXPECT_EQ(Helper::GetBeatLevelType(), look.type);
        WinLevel();
    }
    static std::string LookAtInvitation(const Look& look) {  // gives what it says
        auto dialog = Helper::ShowBeatLevelOpenDialog(look.row, {}, true);
        World::Run(1.5);
        Shot(Format("beat_{0}_open", look.type));
        ExpectUsable(dialog);
        const std::string said = dialog->object->FindBelow<Text>("desc")->text;
        CloseAll();
        return said;
    }
    static void LookAtReminder(const Look& look, const std::string& invitation) {
        auto dialog = Helper::ShowBeatLevelOpenDialog(look.row, {}, false);
        World::Run(1.5);
        Shot(Format("beat_{0}_again", look.type));
        const std::string said = dialog->object->FindBelow<Text>("desc")->text;
        const auto& points = VTableManager::GetBeatLevelByID(look.row)->BeatTimePoint;
        EXPECT_EQ(said.find("一次过关，得分更多") != std::string::npos, points[0] > points[1]) << said;
        EXPECT_NE(said, invitation) << "before a level it only reminds";
        CloseAll();
    }
    static void LookAtHelp(const Look& look) {
        auto help = Helper::ShowFlowerHelpDialog();
        World::Run(1);
        Shot(Format("beat_{0}_help", look.type));
        ExpectUsable(help);
        CloseAll();
    }
    static Ref<VBeatLevelChestNode> LookAtNode(const Look& look) {  // as it stands beside a level that won a chest
        while (!Run().IsChestToBeShown() || (look.IsBar() && !Helper::IsFinished())) WinLevel();
        auto node = Helper::ShowBeatLevelNode(VUIManager::GetTop()->object, false);
        node->SetBeforeProcess();
        World::Run(1);
        Shot(Format("beat_{0}_node", look.type));
        EXPECT_TRUE(node->SyncProcess());
        World::Run(1);
        return node;
    }
    void LookAtReward(const Look& look, const Ref<VBeatLevelChestNode>& node) {
        auto next = std::make_shared<int>();
        Helper::ShowBeatLevelReward(node, loose([next] { ++*next; }));
        lids = 0;  // its own sound was that of the dialog
        World::Run(7);
        Shot(Format("beat_{0}_reward", look.type));
        ExpectUsable(VUIManager::GetTop());
        EXPECT_EQ(lids, look.HasLidSound() ? 1 : 0);
        EXPECT_EQ(*next, 0) << "a chest waits for the player";
        CloseAll();
        EXPECT_EQ(*next, 1);
    }
};

struct PlayedBeatLevel : InOneEvent {
    PlayedBeatLevel() : InOneEvent("beat_level", {FLOWERS, CHEST}, RUN_DAYS, 0) { Meet(); }
};
}  // namespace

TEST_F(PlayedBeatLevel, AWonLevelWatersTheFlowerAndTheSecondOpensItsChest) {
    ComeHome();
    WinLevel();
    BackHome();
    const int64_t coins = Player().GetCoins();
    WinLevel();
    BackHome();
    Shot("beat_level_at_home");
    EXPECT_EQ(Helper::BeatLevelData().passNum(), 2);
    EXPECT_TRUE(Helper::BeatLevelData().IsChestGranted(0));
    EXPECT_GE(Player().GetCoins(), coins + 100);
    EXPECT_TRUE(IsShown(std::to_string(Player().GetCoins()))) << Player().GetCoins();
}

TEST_F(PlayedBeatLevel, ABarBringsAChestOnItsWay) {
    ComeHome();
    VBeatLevelData& run = Helper::BeatLevelData();
    run.Open(run.id(), BAR, true);
    const int toTheFirst = Helper::GetCurBeatLevelEntry()->LevelPointNum[0];
    for (int won = 1; won < toTheFirst; ++won) Send(GameEvents::BeatLevel::Create(run.id(), 1));
    const int64_t gems = Player().GetGems();
    WinLevel();
    Shot("beat_level_way_won");
    BackHome();
    Shot("beat_level_way_home");
    EXPECT_GT(Player().GetGems(), gems);
    EXPECT_TRUE(IsShown(std::to_string(Player().GetGems()))) << Player().GetGems();
}

TEST_F(PlayedBeatLevel, ItStandsBesideTheDialogBeforeALevel) {
    ComeHome();
    ReachLevel(12);
    Send(GameEvents::ErasePrepare::Create(12));
    ASSERT_TRUE(RunUntilOpen("Game_Start_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    EXPECT_EQ(VUIManager::GetTop()->object->GetBelow<VBeatLevelChestNode>().Count(), 1);
    LookAt("beat_level_before");
}

TEST_F(BeatLevel, EachChestIsGrantedOnceAndARunSurvivesARestart) {
    EarlierRun([] {
        Start();
        World::Run(10);
        const int64_t coins = Player().GetCoins();
        WinLevel();
        EXPECT_EQ(Player().GetCoins(), coins);
        WinLevel(3);
        EXPECT_EQ(Player().GetCoins(), coins + 100) << "the first chest, at two points";
        WinLevel();
        Send(GameEvents::BeatLevel::Create(1, 1));  // a level that was begun in another run
        World::Run(3);
    });
    Start();
    World::Run(10);
    EXPECT_EQ(Run().passNum(), 3);
    const int64_t coins = Player().GetCoins();
    WinLevel();
    WinLevel();
    EXPECT_EQ(Player().GetCoins(), coins + 150) << "the second, at five";
    for (int i = 0; i < 9; ++i) WinLevel();
    EXPECT_EQ(Run().passNum(), 9);
    EXPECT_TRUE(Helper::IsFinished());
    EXPECT_EQ(Player().GetCoins(), coins + 150) << "the last one holds no coins";
    PassDays(RUN_DAYS);
    EXPECT_EQ(Run().passNum(), 0);
    EXPECT_EQ(Helper::GetBeatLevelType(), "common");
}

TEST_F(BeatLevel, ItExplainsItselfOnceAndItsButtonLeadsIntoTheLevel) {
    Start();
    ASSERT_TRUE(InOneEvent::RunUntilOpen("Main_Beat_Level_Flower_Dialog")) << VUIManager::DumpUIStack();
    TapOn("开始");
    World::Run(5);
    EXPECT_TRUE(IsOpen("Game_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_FALSE(Helper::IsActivityFirstOpen());
}

TEST_F(BeatLevel, AFlowerTellsWhatItsChestHoldsAndTheHelpClosesBeforeThem) {
    Enter();
    auto flowers = Helper::ShowBeatLevelOpenDialog(Run().beatLevelId(), {}, true);
    World::Run(1.5);
    TapOn(flowers->object->GetBelow<VFlowerItem>()[0]->object);
    World::Run(0.5);
    Shot("beat_flower_chest");
    EXPECT_TRUE(IsShown("x100")) << "its coins";
    Press(flowers->object, "OnHelp");
    World::Run(1);
    ASSERT_NE(VUIManager::GetTop(), flowers);
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(VUIManager::GetTop(), flowers);
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_FALSE(flowers);
}

TEST_F(BeatLevel, ItsButtonSaysThatItsBundleIsStillLoading) {
    Enter();
    PlayAs(SNOWMAN);  // as in the first seconds after a start
    TapOn(VUIManager::GetTop()->object->FindBelow("Button-flower"));
    EXPECT_TRUE(IsShown("活动资源尚未下载完成"));
}

TEST_F(BeatLevel, SomebodyWhoCameBackHasARunOfHisOwnForSomeDays) {
    Start();
    World::Run(5);
    WinLevel();
    auto offer = [] {
        auto isOpened = std::make_shared<bool>();
        Send(GameEvents::TryOpenRegressEvent::Create(FOR_RETURNERS,
                                                     loose([isOpened](bool opened) { *isOpened = opened; })));
        return *isOpened;
    };
    EXPECT_TRUE(offer()) << "over the calendar's";
    EXPECT_FALSE(offer()) << "once";
    EXPECT_EQ(Run().passNum(), 0);
    WinLevel();
    PassDays(2);
    EXPECT_EQ(Run().passNum(), 1);
    PassDays(2);
    EXPECT_NE(Run().beatLevelId(), FOR_RETURNERS);
}

TEST_F(BeatLevel, TheRunOfSomebodyWhoCameBackIsNotOverByAWrongDate) {
    constexpr int daysAhead = 20;
    EarlierRun([] {
        Start();
        World::Run(5);
        Send(GameEvents::TryOpenRegressEvent::Create(FOR_RETURNERS, {}));
        WinLevel();
        World::Run(1);
    });
    SwitchServer(false);
    Clock::SetUtc(Clock::Utc().AddDays(daysAhead));
    EarlierRun([] {
        Start();
        World::Run(3);
        EXPECT_TRUE(Helper::IsActivityOpen());
    });
    SwitchServer(true);
    Clock::SetUtc(Clock::Utc().AddDays(-daysAhead));
    Start();
    World::Run(3);
    EXPECT_TRUE(Helper::IsActivityOpen());
    EXPECT_EQ(Run().beatLevelId(), FOR_RETURNERS);
    EXPECT_EQ(Run().passNum(), 1);
}

TEST_F(BeatLevelLooks, CanBeReadAndUsedFromTheInvitationToTheReward) {
    EarlierRun([] {  // bundles are compared from some level on
        Start();
        ReachLevel(10);
        World::Run(3);
    });
    Enter();
    CountLids();
    for (const Look& look : {Look{3, 2511, "flower"},
                             {1, 2512, "common"},
                             {5, 2513, "flower_five"},
                             {8, 2514, "onetime_ice"},
                             {7, 2516, "common_reskin"},
                             {6, 2518, "flower_reskin"}}) {
        SCOPED_TRACE(look.type);
        BeginRun(look);
        const std::string invitation = LookAtInvitation(look);
        if (look.IsBar())
            LookAtReminder(look, invitation);
        else
            LookAtHelp(look);
        auto node = LookAtNode(look);
        LookAtReward(look, node);
        Destroy(node->object);
        Run().MarkChestShown();
    }
}

// Only a changed template could ask for one.
TEST_F(BeatLevel, WithoutARunThereIsNoFlowerToShow) {
    Start();
    Run() = VBeatLevelData();
    EXPECT_THROW(Helper::FlowerPicture({}), Error);
}

TEST_F(BeatLevel, ANewRunShowsNothingOfTheLastOnesWins) {
    Start();
    PlayAs(FLOWER);
    while (!Run().IsChestToBeShown()) WinLevel();
    PlayAs(SNOWMAN);
    EXPECT_FALSE(Run().IsChestToBeShown());
    EXPECT_FALSE(Run().LastWin().HasChest());
}

TEST_F(BeatLevel, AStageCountsFromTheLastChestAndTheLastOneStaysFull) {
    Start();
    PlayAs(FIVE_CHESTS);  // at 6, 13, 21, 31 and 70 points
    auto told = [](int points) {
        const Helper::Stage stage = Helper::StageOf(points);
        return Format("{0}: {1}/{2}", stage.chest, stage.points, stage.size);
    };
    EXPECT_EQ(told(0), "0: 0/6");
    EXPECT_EQ(told(6), "1: 0/7");
    EXPECT_EQ(told(69), "4: 38/39");
    EXPECT_EQ(told(70), "4: 39/39");
    EXPECT_EQ(Helper::GetBeatLevelIndex(6), 0);
    EXPECT_EQ(Helper::GetBeatLevelIndex(7), 1);
    EXPECT_EQ(Helper::GetBeatLevelIndex(99), 4);
}

TEST_F(BeatLevel, TheFirstSavesHadOneChestAndOneKind) {
    VBeatLevelData old;
    old.FromJsonString(R"({"_gotReward":"True","_isForNewUser":"True"})");
    EXPECT_TRUE(old.IsChestGranted(0));
    EXPECT_EQ(old.beatLevelId(), BAR);
    EXPECT_EQ(old.state(), VPeriodState::CLOSE);
}
