// The tutorials of levels, on the real board.
#include "engine/ui/Rect.h"
#include "game/level/hud/VM3BoosterBtn.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VIntroLogic.h"
#include "game/story/tutorials/VIntroBase.h"
#include "game/story/tutorials/VIntroDialog.h"
#include "tests/Finger.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/palace/Season.h"

namespace {
struct Lessons : LiveLevel, testing::WithParamInterface<int> {
    Lessons() { intro = Add<VIntroLogic>(); }

    void Begin(int level) {
        ReachLevel(level);
        intro->ForceLoadAllIntros();
        Send(GameEvents::ErasePrepare::Create(level));
        if (Top() != "Game_Start_Dialog") return;
        World::Run(1);
        TapOnTo("");  // a new booster is explained before the level
        VUIManager::GetTop()->object->Call("Play");
    }
    // Other lessons come first, as that of a new booster: each call taps one away. True when this lesson runs.
    bool TapOnTo(const std::string& lesson) {
        if (intro->GetRunningStepName() == lesson) return true;
        if (!intro->GetRunningStepName().starts_with("intro_")) return false;
        World::Run(1.5);
        Shot(intro->GetRunningStepName());
        Finger::Tap({});
        return false;
    }
    static Ref<VIntroBase> StepOf(const std::string& name) {
        for (auto& step : World::FindAll<VIntroBase>())
            if (Lower(step->stepName) == Lower(name)) return step;
        return nullptr;
    }
    static Box Bubble() {
        return VUIManager::CreateIntroMaskLayer()->FindBelow("themeUIs[0]")->Get<Rect>()->WorldArea();
    }

    Ref<VIntroLogic> intro;
};
}  // namespace

TEST_P(Lessons, CoverNothingThatTheySpeakOf) {
    const std::string lesson = Format("intro_level_{0}_1", GetParam());
    Begin(GetParam());
    ASSERT_TRUE(RunUntil([&] { return TapOnTo(lesson); })) << intro->GetRunningStepName();
    World::Run(1.5);
    Shot(lesson);
    const Ref<VIntroBase> step = StepOf(lesson);
    ASSERT_TRUE(step);
    const Box bubble = Bubble();
    for (const CellAreas& areas : {CellAreas(step->coords), CellAreas(step->inclickableCoords)})
        for (const Box& area : areas ? *areas : List<Box>{})
            for (int x = 0; x < area.w; ++x)
                for (int y = 0; y < area.h; ++y) {
                    const VMatch3::VCoordinate cell{static_cast<int>(area.x) + x, static_cast<int>(area.y) + y};
                    EXPECT_FALSE(bubble.Contains(PlaceOf(cell))) << cell.ToString();
                }
}
INSTANTIATE_TEST_SUITE_P(OfLevels, Lessons,
                         testing::Values(2, 3, 4, 6, 7, 8, 9, 11, 12, 13, 14, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25,
                                         26, 27, 28, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39, 40));

namespace {
struct FirstRocket : Lessons {};
}  // namespace

TEST_F(FirstRocket, FliesWhenHeIsToldToMoveIt) {
    const VMatch3::VCoordinate above{4, 4}, rocket{4, 3}, below{4, 2};
    Begin(2);
    ASSERT_TRUE(RunUntil([&] { return TapOnTo("intro_level_2_1"); }));
    World::Run(1);
    Drag(above, rocket);
    ASSERT_TRUE(RunUntil([&] { return TapOnTo("intro_level_2_2"); }));
    World::Run(1);
    Shot("rocket");
    const int left = Play().moveLeft;
    Drag(rocket, below);
    World::Run(0.5);
    EXPECT_EQ(Play().moveLeft, left - 1);
    EXPECT_NE(intro->GetRunningStepName(), "intro_level_2_2");
}

namespace {
struct PalaceLesson : Lessons {};
}  // namespace

// By the clock, or by a late login.
TEST_F(PalaceLesson, GoesOnWhenExtraLevelsOpen) {
    constexpr int season = 1, chapter = 2;
    VGameRuntime::SetCurrentABTestGroup(0);
    ReachLevel(45);  // the palace is open to him
    Season::Record().ChangePalaceTime(season, VPalaceTimeState::Running);
    Season::Record().ProgressData.GetActivatedMainLevel(chapter);
    Fill(VTableManager::GetLevelIntro(), {{{"ID_ID", "intro_level_3"}, {"ID_IS_PALACE", "1;2"}, {"ID_GROUP_0", "1"}}});
    Send(GameEvents::PalaceMainLevelUpdated::Create(chapter));
    const auto node = Palace::NodeKey::Gen(chapter, {1, 1, -1, -1});
    Send(GameEvents::ErasePlayLevel::Create("test", node.mainLevelId, PagesOf(3), {}, true, VMatch3::VGameMode::PALACE,
                                            node));
    ASSERT_TRUE(RunUntil([&] { return intro->GetRunningStepName() == "intro_level_3_1"; }));
    Send<GameEvents::ExtraLevelUpdated>();
    World::Run(1);
    EXPECT_EQ(intro->GetRunningStepName(), "intro_level_3_1");
}

namespace {
struct NextTry : Lessons {
    // Starts the level. False when its lesson does not come.
    bool PlayAndAwaitLesson(int level) {
        const auto pages = PagesOf(level);
        Send(GameEvents::ErasePlayLevel::Create("test", level, pages, {}, true, VMatch3::VGameMode::NORMAL, {}));
        const std::string lesson = Format("intro_level_{0}_1", level);
        const bool isTaught = RunUntil([&] { return TapOnTo(lesson); }, 10);
        World::Run(1);
        return isTaught;
    }
    static Ref<SceneObject> Hammer() {
        for (auto& booster : World::FindAll<VM3BoosterBtn>())
            if (booster->boosterId == "in_one_erase") return booster->Face();
        return nullptr;
    }
    void Await(const std::string& lesson) {
        ASSERT_TRUE(RunUntil([&] { return intro->GetRunningStepName() == lesson; })) << intro->GetRunningStepName();
        World::Run(1);
    }
};
}  // namespace

TEST_F(NextTry, BringsOnlyALessonThatWasNotPlayedToItsEnd) {
    for (int level : {6, 2}) {
        ReachLevel(level);
        intro->ForceLoadAllIntros();
        EXPECT_TRUE(PlayAndAwaitLesson(level)) << level;
        Finger::Tap({});
        World::Run(1);
        EXPECT_EQ(PlayAndAwaitLesson(level), level == 2) << level;
    }
}

TEST_F(NextTry, DoesNotForceTheHammerOnHimAgain) {
    Begin(5);
    Await("intro_level_5_1");
    Finger::Tap(Hammer()->WorldPosition());
    Await("intro_level_5_2");
    Finger::Tap(PlaceOf({4, 1}));
    Await("intro_level_5_3");
    Finger::Tap({});
    World::Run(1);
    EXPECT_FALSE(PlayAndAwaitLesson(5));
}

// The board may still move when he takes the hammer.
TEST_F(NextTry, WhoTakesTheHammerAtOnceHasItInHand) {
    Begin(5);
    ASSERT_TRUE(RunUntil([&] { return intro->GetRunningStepName() == "intro_level_5_1"; }));
    for (int tap = 0; tap < 60; ++tap) Finger::Tap(Hammer()->WorldPosition());
    ASSERT_EQ(intro->GetRunningStepName(), "intro_level_5_2");
    World::Run(1);
    EXPECT_TRUE(VMatch3::VEraseManager::eraseController->boosterButtonPressed());
}

TEST_F(NextTry, NobodyIsAskedToStrikeWithAHammerThatIsNotThere) {
    Begin(5);
    Await("intro_level_5_1");
    Hammer()->SetActive(false);
    for (int tap = 0; tap < 4; ++tap) Finger::Tap({});
    World::Run(1);
    EXPECT_FALSE(VGameRuntime::IsIntroRunning()) << intro->GetRunningStepName();
}

namespace {
struct NewBooster : Lessons {};
}  // namespace

TEST_P(NewBooster, IsShownBeforeALevel) {
    ReachLevel(GetParam());
    intro->ForceLoadAllIntros();
    Send(GameEvents::ErasePrepare::Create(GetParam()));
    ASSERT_TRUE(RunUntil([&] { return intro->GetRunningStepName().starts_with("intro_take_"); }));
    World::Run(1.5);
    Shot(intro->GetRunningStepName());
    Finger::Tap({});
    World::Run(1);
    EXPECT_FALSE(intro->GetRunningStepName().starts_with("intro_take_"));
    EXPECT_EQ(Top(), "Game_Start_Dialog");
}
INSTANTIATE_TEST_SUITE_P(OfLevels, NewBooster, testing::Values(8, 15, 16));
