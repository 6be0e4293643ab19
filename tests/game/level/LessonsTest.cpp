// The tutorials of levels, on the real board.
#include "engine/ui/Rect.h"
#include "game/story/VIntroLogic.h"
#include "game/story/tutorials/VIntroBase.h"
#include "game/story/tutorials/VIntroDialog.h"
#include "tests/game/level/LiveLevel.h"

namespace {
struct Lessons : LiveLevel, testing::WithParamInterface<int> {
    Lessons() { intro = Add<VIntroLogic>(); }

    void Begin(int level) {
        ReachLevel(level);
        intro->ForceLoadAllIntros();
        Send(GameEvents::ErasePrepare::Create(level));
        if (Top() != "Game_Start_Dialog") return;
        World::Run(1);
        VUIManager::GetTop()->object->Call("Play");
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
    ASSERT_TRUE(RunUntil([&] { return intro->GetRunningStepName() == lesson; })) << intro->GetRunningStepName();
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
                         testing::Values(2, 3, 4, 6, 8, 9, 11, 12, 13, 14, 16, 17, 18, 20, 21, 22, 23, 24, 25, 26, 27,
                                         28, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39, 40));
