// The ways into the palace: its map, its levels, and the stories before them.
#include "game/palace/logic/PalaceJobMapStoryHandle.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/palace/logic/VPalaceMapLogic.h"
#include "game/palace/logic/VPalaceRoomsLogic.h"
#include "tests/game/palace/Season.h"
#include "tests/game/shell/OnHomeScreen.h"
#include "tests/game/story/Telling.h"

using namespace PalaceEvents;

TEST_F(AtHome, WithoutAChapterThePalaceLeadsHomeAndAnswers) {
    Fill(VTableManager::GetPalace(), {});
    AddLogic<VPalaceLogic>();
    AddLogic<VPalaceMapLogic>();
    AddLogic<VPalaceRoomsLogic>();
    Enter();
    for (bool showFade : {true, false}) {
        std::string order;
        Send(EnterPalaceMain::Create(loose([&] { order += "quit"; }), PalaceEnterReason::HOME, -1, showFade,
                                     loose([&] { order += "inited "; }), {}));
        World::Run(2);
        EXPECT_EQ(order, "inited quit");
        EXPECT_EQ(Top(), "Main_Dialog");
    }
}

namespace {
struct FromHome : OnHomeScreen {
    FromHome() {
        AddLogic<VPalaceLogic>();
        AddLogic<VPalaceMapLogic>();
        AddLogic<VPalaceRoomsLogic>();
        for (auto feature : VTableManager::GetNewFeature().entries) user->AddPopedFeature(feature->Id);
    }
};
}  // namespace

TEST_F(FromHome, TheButtonLeadsOntoTheMapAndItsHouseBack) {
    Season::LogIn();
    Enter(45);
    World::Run(3);
    for (int i = 0; i < 12; ++i) {  // one after the other tells of what is new to him
        if (Top() != "Main_Dialog") Back();
        World::Run(1);
    }
    LookAt("palace_button");
    Tap("OnClickIcon");
    World::Run(4);
    ASSERT_EQ(Top(), "Main_Palace_Dialog");
    LookAt("palace_from_home");
    Back();
    World::Run(4);
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(FromHome, KeysForASideLineAreFoundOnTheFurnitureOfTheNewestRoom) {
    constexpr int springGarden = 2, keysAtATime = 3;
    VPalaceData& palace = Season::Record();
    Season::LogIn();
    Enter(45);
    World::Run(3);
    Furnish(Room(), 5);
    for (int level = 1; level <= 5; ++level) palace.ProgressData.PassedMainLevel(springGarden);
    palace.ProgressData.EraseNewestFlags(springGarden, {1, 5, 1, -1});  // he has seen the side line come out
    palace.PackageData.TryPopChapterIapPackageDialog();                 // and today's offer
    Send(EnterPalaceMain::Create(PalaceEnterReason::HOME, springGarden));
    World::Run(6);
    Tap("OnClickExtraButton");
    LookAt("palace_keys_wanted");
    Tap("OnBtnCollectRoomKey");
    World::Run(6);
    ASSERT_EQ(Top(), "Main_Dialog");
    LookAt("palace_keys_in_the_room");
    const List<int> groups = palace.KeyData.KeyBindFurnitures();
    EXPECT_EQ(groups.Count(), keysAtATime);
    for (int group : groups) {
        auto key = Node(Format("Palace_Key_{0}", group));
        ASSERT_TRUE(key) << group << " in " << VUIManager::DumpUIStack();
        Tap(key);
        Shot(Format("palace_key_of_{0}", group));
    }
    EXPECT_EQ(palace.KeyData.KeyNum(), keysAtATime);
    World::Run(3);
    EXPECT_EQ(Top(), "Main_Dialog");
    for (int group : groups) EXPECT_FALSE(Node(Format("Palace_Key_{0}", group))) << group;
}

namespace {
struct PalaceStories : Telling {
    PalaceStories() {
        // Triggers: a chapter's first visit, a later one, a tap on its first level, and that level won.
        const std::string rows[] = {"first | 33 | 1 | 5", "again | 34 | 1 | 5", "level | 35 | 1 | 5_30_1_-1",
                                    "won | 36 | 1 | 5_30_1_-1"};
        Stories("id | trigger | trigger_para | trigger_2para\n" +
                Join(List<std::string>(std::begin(rows), std::end(rows)), "\n"));
        Steps("id\n1");
        Add<VPalaceLogic>();
        Add<VPalaceMapLogic>();
        Add<VPalaceRoomsLogic>();
        Hear<GameEvents::ErasePrepareLevel>([](auto& e) { return Format("level {0}", e.LevelId); });
    }
    using Step = Shared<PalaceJobMapStoryHandle>;
    Step EnterMap(PalaceEnterReason reason, bool isNew, bool showsAWonLevel = false) const {
        auto step = Step::Make();
        Send(PalaceEventEnterMapStory::Create(reason, Season::Chapter, place, isNew, showsAWonLevel, step));
        return step;
    }
    static void ReadToTheEnd() {
        for (int i = 0; i < 9 && !Running().empty(); ++i) TurnPage();
        World::Run(1);
    }
    static std::string Told(const Step& step) {  // reads the story to its end, and answers with its name
        const std::string story = Running();
        EXPECT_EQ(step->Done, story.empty());
        ReadToTheEnd();
        EXPECT_TRUE(step->Done) << "the map goes on";
        return story;
    }
    Season season;
    Palace::NodeKey place = Palace::NodeKey::Gen(Season::Chapter, {1, 1, -1, -1});
};
}  // namespace

TEST_F(PalaceStories, TheMapWaitsForThem) {
    Season::Record().ProgressData.GetActivatedMainLevel(Season::Chapter);
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::HOME, true)), "first");
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::HOME, true)), "");
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::HOME, false)), "again");
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::HOME, false)), "") << "not so soon";
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::SUCCESS, false)), "");
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::SUCCESS, false, true)), "won");
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::FAILED, false)), "");
}

TEST_F(PalaceStories, ThatOfAWonLevelIsToldAtTheNextVisitWhenTheGameHadEnded) {
    Season::Record().ProgressData.GetActivatedMainLevel(Season::Chapter);
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::HOME, false, true)), "won");
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::HOME, false, true)), "");
}

TEST_F(PalaceStories, ALevelOpensAfterItsStory) {
    Season::Record().ProgressData.GetActivatedMainLevel(Season::Chapter);
    Send(PalaceClickMainLevel::Create(place));
    EXPECT_EQ(Running(), "level");
    EXPECT_EQ(Heard(), "");
    ReadToTheEnd();
    EXPECT_EQ(Heard(), "level 301");
    Send(PalaceClickMainLevel::Create(place));
    EXPECT_EQ(Heard(), "level 301");
}

TEST_F(PalaceStories, OneThatWasCutOffIsToldAgainAtTheNextVisit) {
    for (auto [story, isKept] : {std::pair{"first", true}, {"again", false}, {"nothing", false}}) {
        std::optional<bool> answer;
        Send(GameEvents::CheckStoryReTriggerHandle::Create(story, loose([&](bool kept) { answer = kept; })));
        EXPECT_EQ(answer, isKept) << story;
    }
    EXPECT_EQ(Told(EnterMap(PalaceEnterReason::HOME, false)), "first");
    EXPECT_TRUE(Season::Record().StoryData.ReTriggerStoryId().empty());
}
