/*
 * Checks the holes that the tutorial mask leaves open: how many there are, where they lie, and how
 * they take the shape of what they show. Areas are handed to the mask first, and SetMask then
 * turns them into the holes of its VManualShape, which the tests read back or probe for shade at
 * single points.
 */
#include "game/story/tutorials/VIntroMask.h"
#include "tests/Templates.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/story/ShadeOver.h"

namespace {
struct TutorialMask : LiveLevel {
    // The same cell over and over, since only the number matters.
    static List<Box> Cells(int count) { return List<Box>(static_cast<size_t>(count), Box{2, 3, 1, 1}); }

    Ref<VIntroMask> mask = VUIManager::CreateIntroMaskLayer()->Get<VIntroMask>();
};
}  // namespace

TEST_F(TutorialMask, HolesOnTheBoardAreLimitedAndMayBeginWithinACell) {
    Enter(3);
    struct Case {
        bool hasMainHole;
        int touchable, others, holes;
    };
    // Touchable cells stop at 20: 25 of them give 20 holes, or 21 with the main one. In the third
    // case 1 + 3 + 8 would make 12, but there are 10; in the last, 1 + 2 stays 3.
    for (Case with : {Case{false, 25, 5, 20}, {true, 25, 0, 21}, {true, 3, 8, 10}, {false, 1, 2, 3}}) {
        mask->SetMaskArea(with.hasMainHole ? mask->object->Get<Rect>() : nullptr);
        mask->SetCoordAreas(Cells(with.touchable));
        mask->SetInclickableCoordAreas(Cells(with.others));
        mask->SetMask();
        EXPECT_EQ(mask->object->Get<VManualShape>()->Holes().Count(), with.holes);
    }
    // A column of 2.5 starts in the middle of cell 2, and a width of 1 ends it in the middle of
    // cell 3.
    const Box between = VIntroMask::GetCanvasRectOfCoords({2.5f, 3, 1, 1});
    EXPECT_NEAR(between.x, PlaceOf({2, 3}).x, 0.1);
    EXPECT_NEAR(between.Max().x, PlaceOf({3, 3}).x, 0.1);
}

TEST_F(TutorialMask, AHoleShowsTheWholeOfAnOrnamentButNotAGlow) {
    // The coin sticks out of the counter and belongs in the hole. The glow, 180 high, and the
    // rays, 900, must not stretch it, which the limit of 100 rules out.
    AddTemplate("Counter", R"(
{stack, size: [260, 80]}:
- {image: coin, sprite: coin, size: 96, pin: left, out: 38}
- {image: glow, sprite: coin, size: [360, 180], pin: center}
- {image: rays, sprite: coin, size: 900, pin: center})");
    auto counter = Instantiate<Rect>("Counter", mask->object->Parent());
    // The counter needs a frame to be laid out before its area can be measured.
    World::Frame();
    mask->SetMaskArea(counter);
    mask->SetMask();
    const Box hole = mask->object->Get<VManualShape>()->Holes()[0].rect;
    EXPECT_TRUE(hole.Contains(counter->object->Find("coin")->Get<Rect>()->WorldArea()));
    EXPECT_LT(hole.h, 100);
}

TEST_F(TutorialMask, AHoleMayHaveTheShapeOfAPicture) {
    AddTemplate("Shade", "{node}:\n- {area: maskSource}:\n  - {image, sprite: seaside, size: 400, position: [0, 0]}");
    auto shape = Instantiate<VManualShape>("Shade");
    World::Frame(0.02);
    shape->updateSpriteInSceneObject();
    auto shadeAt = [&](Vector2 point) { return ShadeOver(point, *shape); };
    // The picture covers -200 to 200 both ways. The first point lies on its visible part, the
    // second inside its square but where it is clear, and the third outside it, so only the first
    // is free of shade.
    EXPECT_EQ(shadeAt({0, -120}), 0);
    EXPECT_EQ(shadeAt({190, 190}), 1);  // where the picture is clear
    EXPECT_EQ(shadeAt({400, 0}), 1);
}
