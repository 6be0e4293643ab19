// A season of the palace in the real game, from its first day on. The game is killed after each step, and each balance
// and reward is there exactly once.
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/collection/VMainPalaceCollectionDialog.h"
#include "game/palace/packs/VPalacePackageHelper.h"
#include "game/playerdata/VM3UserData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "standin/server/FestivalDates.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/palace/OnTheMap.h"

namespace {
constexpr int Winter = 1, WinterRoom = 2101, WinterWall = 210101;
using Place = OnTheMap::Place;

struct PalaceSeason : OnTheCalendar, testing::WithParamInterface<int> {
    PalaceSeason() {
        Clock::zone = GetParam() * 3600;
        SetGameTime(GameDate::Of(2019, 12, 31, 12));
        Server().settings.calendar->clear();
        Device().hasAdverts = false;
    }
    static void Meet() {
        PassTheOpening();
        ReachLevel(41);
        World::Run(2);
    }
    // The sign-in's tables have no months that early.
    static void NoSignInThen() { (void)Logged("Cannot find any monthly sign in"); }
    static VPalaceData& Record() { return VPalaceHelper::PalaceData(); }
    static void Enter(int chapterId) {
        Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, chapterId));
        World::Run(3);
        CloseNews();
    }
    static void CloseNews() {  // the day's offer
        OnTheMap::Settle();
        World::Run(1);
        for (int i = 0; i < 5 && LiveLevel::Top() != MainPalaceDialog::TemplateName; ++i) {
            VUIManager::OnBackKey();
            World::Run(1.5);
        }
    }
    static void WinALevel(Place level) {
        OnTheMap::Tap(level);
        World::Run(1);
        TapOn("开始");
        ASSERT_TRUE(RunUntil(&LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
        LiveLevel::ReachGoal();
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Palace_Complate_Dialog")) << VUIManager::DumpUIStack();
    }
    static std::string Balances() {
        const VPalaceData& palace = Record();
        return Format("energy {0}, stars {1}, tickets {2}, keys {3}, pieces {4}", palace.EnergyData.EnergyNum(),
                      palace.StarData.StarNum(), palace.TicketData.TicketNum(), palace.KeyData.KeyNum(),
                      palace.CollectionData.OwnerCollectionCountByChapter(Winter));
    }
    static std::string Purse() {
        return Format(", coins {0}, gems {1}, hammers {2}", Player().GetCoins(), Player().GetGems(),
                      Player().m3UserData->GetBoosterCount("in_one_erase"));
    }
};
INSTANTIATE_TEST_SUITE_P(Zone, PalaceSeason, testing::Values(8, -5));
}  // namespace

TEST_P(PalaceSeason, WhoeverIsKilledAfterAnyStepHasEverythingOnce) {
    struct {
        const char* name;
        Function<void()> play;
        const char* grants;  // by the palace
        const char* balances = "";
    } steps[] = {
        {"the day before it",
         [] {
             Meet();
             EXPECT_FALSE(VPalaceHelper::IsPalaceRunning());
         },
         "", "energy 0, stars 0, tickets 0, keys 0, pieces 0"},
        {"it opens",
         [] {
             PassDays(1);
             EXPECT_TRUE(VPalaceHelper::IsPalaceRunning());
             EXPECT_EQ(Record().GetRunningPalaceChapters().Count(), 1);
         },
         "", "energy 5, stars 0, tickets 0, keys 0, pieces 0"},
        {"a level",
         [] {
             Enter(Winter);
             WinALevel({1, 1, -1, -1});
         },
         "PALACE_STAR 1, PALACE_TICKET 2, ", "energy 4, stars 1, tickets 2, keys 0, pieces 0"},
        {"the section's chest",
         [] {
             for (int level = 2; level <= 5; ++level) Record().ProgressData.PassedMainLevel(Winter);
             Enter(Winter);
             OnTheMap::Tap({1, -1, -1, 1});
         },
         "COIN 200, BOOSTER 1, PALACE_ENERGY 3, PALACE_COLLECTION 1, ",
         "energy 7, stars 1, tickets 2, keys 0, pieces 1"},
        {"which is empty then",
         [] {
             Enter(Winter);
             OnTheMap::Tap({1, -1, -1, 1});
         },
         "", "energy 7, stars 1, tickets 2, keys 0, pieces 1"},
        {"the chest of the piece that was in it",
         [] {
             VMainPalaceCollectionDialog::Open(VPalaceHelper::CurPalaceId(), Winter);
             World::Run(1);
             TapOn(World::Find<VMainPalaceCollectionDialog>()->object->FindBelow("collectionChestItem"));
         },
         "COIN 100, BOOSTER 1, ", "energy 7, stars 1, tickets 2, keys 0, pieces 1"},
        {"a side line",
         [] {
             Record().KeyData.IncreaseKeyNumber(6);
             Enter(Winter);
             OnTheMap::Tap({1, 5, 1, -1});
         },
         "", "energy 7, stars 1, tickets 2, keys 1, pieces 1"},
        {"a pack",
         [] {
             Player().ModifyGems(static_cast<int>(100 - Player().GetGems()), false);
             Enter(Winter);
             Palace::VPalacePackageHelper::ShowPackageDialog(Winter);
             World::Run(2);
             TapOn("20");
             EXPECT_EQ(Player().GetGems(), 80) << VUIManager::DumpUIStack();
         },
         "PALACE_ENERGY 5, BOOSTER 3, BOOSTER 2, ", "energy 12, stars 1, tickets 2, keys 1, pieces 1"},
        {"furniture",
         [] {
             Send(PalaceEvents::ShowPalaceRoom::Create(WinterRoom, false, {}));
             World::Run(3);
             auto wall = World::Find<VRoomView>()->GetFurnitureGroupView(WinterWall);
             Send(PalaceEvents::TryBuyPalaceFurnitureGroup::Create(true, wall));
         },
         "", "energy 12, stars 0, tickets 2, keys 1, pieces 1"},
        {"the next chapter",
         [] {
             EXPECT_TRUE(Player().ownedHouses->GetFurGroupDataById(WinterWall)->decorated());
             EXPECT_TRUE(Record().EnergyData.DecreaseEnergy(9));
             PassDays(31);
             EXPECT_EQ(Record().GetRunningPalaceChapters().Count(), 2);
         },
         "", "energy 5, stars 0, tickets 2, keys 1, pieces 1"},
    };
    constexpr const char* KEPT = "before the kill";
    for (auto& step : steps) {
        SCOPED_TRACE(step.name);
        EarlierRun([&] {
            auto granted = std::make_shared<std::string>();
            VEventManager::Instance()->Listen<GameEvents::UserAddItem>([granted](auto& e) {
                if (e.slot.starts_with("palace")) *granted += Format("{0} {1}, ", NameOf(e.itemType), e.count);
            });
            RealGame::Start();
            EXPECT_EQ(Balances() + Purse(), Preferences.GetString(KEPT, Balances() + Purse()));
            World::Run(1);
            step.play();
            World::Run(0.1);
            EXPECT_EQ(*granted, step.grants);
            EXPECT_EQ(Balances(), step.balances);
            NoSignInThen();
            Preferences.SetString(KEPT, Balances() + Purse());
            Preferences.Save();
        });
    }
}

TEST_P(PalaceSeason, AWonLevelLeadsOverItsStoryBackToTheMap) {
    SetGameTime(GameDate::Of(2020, 1, 2, 12));
    RealGame::Start();
    Meet();
    Player().ResetStory("palace_winter_penguin");
    Enter(Winter);
    WinALevel({1, 1, -1, -1});
    World::Run(5);
    VUIManager::OnBackKey();
    auto told = [] { return Ask<GameEvents::IsThereStoryRunning, std::string>(); };
    ASSERT_TRUE(RunUntil([&] { return told() == "palace_winter_penguin"; }, 20)) << VUIManager::DumpUIStack() << told();
    Shot("palace_story_of_a_level");
    Send<GameEvents::StorySkip>();
    CloseNews();
    Shot("palace_after_a_story");
    EXPECT_EQ(OnTheMap::Shown({1, 2, -1, -1}), "Activated");
    NoSignInThen();
}

// The stand-in server dates it, as it does festivals.
TEST_F(OnTheCalendar, ThePalacesNextChapterIsAnnouncedAndBegins) {
    constexpr int spring = 2;
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    Start();
    PassTheOpening();
    ReachLevel(41);
    auto nextAfter = [](int days) {
        PassDays(days);
        auto chapter = VPalaceHelper::PalaceData().GetPalaceChapter(spring);
        return chapter ? chapter->State() : VPalaceTimeState::NotYetCome;
    };
    EXPECT_EQ(nextAfter(7), VPalaceTimeState::NotYetCome);
    EXPECT_EQ(nextAfter(5), VPalaceTimeState::PreNotice);
    EXPECT_EQ(nextAfter(3), VPalaceTimeState::Running);
    EXPECT_EQ(VPalaceHelper::GetNewestRunningPalaceChapter()->PalaceChapterId(), spring);
}
