#include "engine/ui/ListView.h"

#include "engine/core/VectorMath.h"
#include "tests/Finger.h"

namespace {
// Rows of 90 and 10 in a view of 400; every tenth is of another kind, 190 and 10. The parameter is the axis.
struct Lists : Game, testing::WithParamInterface<int> {
    Lists() {
        list->horizontal = axis == 0;
        list->vertical = axis == 1;
        list->object->GetOrAdd<Rect>()->size = {400, 400};
        list->content = SceneObject::Make("content", list->object)->Add<Rect>();
        list->content->pivot = {0, 1};
        list->content->SetAnchors({0, 1}, {0, 1});
        list->content->size = {400, 400};
        for (auto [name, length] : {std::pair{"short", 90.f}, {"long", 190.f}}) {
            auto row = SceneObject::Make(name, list->content->object)->Add<Image>();
            row->sprite = "@card";
            row->Rectangle().size = {380, 380};
            OnAxis(row->Rectangle().size, axis) = length;
        }
    }
    void Init(int count) {
        auto provider = [this](ListView& l, int i) {
            auto row = l.NewRow(i % 10 == 9 ? "long" : "short");
            ++fills;
            if (i == failing) throw Error("no such friend");
            return row;
        };
        list->Init(count, provider, 100);
        World::Frame();
    }
    Vector2 Onwards(float by) const { return axis == 0 ? Vector2{-by, 0} : Vector2{0, by}; }  // for a finger
    float CenterOf(int index) const {  // from the middle of the view, towards the end of the list
        Vector2 center = list->RowAt(index)->object->Get<Rect>()->WorldArea().Center();
        return axis == 0 ? center.x : -center.y;
    }
    const int axis = GetParam();
    Ref<ListView> list = Add<ListView>();
    int fills = 0, failing = -1;
};
}  // namespace
INSTANTIATE_TEST_SUITE_P(BothWays, Lists, testing::Values(0, 1));

TEST_P(Lists, RowsKeepTheSizesOfTheirTemplates) {
    Init(100000);
    EXPECT_EQ(fills, 4);
    EXPECT_EQ(CenterOf(1), -55);
    list->Center(50009);
    EXPECT_EQ(CenterOf(50009), 0);
    EXPECT_EQ(CenterOf(50010), 150);
    EXPECT_EQ(OnAxis(list->RowAt(50009)->object->Get<Rect>()->Size(), 1 - axis), 380);
    list->MoveTo(20, 30);
    EXPECT_EQ(CenterOf(20), -125);
    EXPECT_LE(list->content->object->ChildCount(), 7);
    fills = 0;
    World::Run(0.2);
    EXPECT_EQ(fills, 0);
}

TEST_P(Lists, NothingJumpsWhenARowBeforeTheViewIsLongerThanExpected) {
    Init(100);
    list->MoveTo(50);
    Finger finger({0, 0});
    finger.Slide(Onwards(20), 1).Slide(Onwards(-150));
    EXPECT_NEAR(CenterOf(50), -155 + 150, 0.01);
    EXPECT_NEAR(CenterOf(49), -155, 0.01);
}

TEST_P(Lists, GlideToARowUntilAFingerTakesOver) {
    Init(100);
    std::optional<Vector2> told;
    list->onValueChanged += loose([&](Vector2 position) { told = position; });
    list->Center(30, 1);
    World::Run(0.5);
    EXPECT_GT(list->Shown()[0]->index, 10);
    EXPECT_FALSE(list->RowAt(30));
    World::Run(0.52);
    EXPECT_NEAR(CenterOf(30), 0, 0.01);
    EXPECT_EQ(told, list->NormalizedPosition());

    list->Center(90, 1);
    World::Run(0.1);
    Finger finger({0, 0});
    finger.Slide(Onwards(20));
    World::Run(1.5);
    finger.Lift();
    World::Run(1);
    EXPECT_FALSE(list->RowAt(90));
}

TEST_P(Lists, AFingerStopsWhatFlies) {
    Init(100);
    Finger::Pull({0, 0}, Onwards(190));
    World::Run(0.1);
    Vector3 before = list->content->object->position;
    World::Frame();
    EXPECT_NE(list->content->object->position, before);
    before = list->content->object->position;
    Finger::Tap({0, 0});
    World::Run(0.5);
    EXPECT_EQ(list->content->object->position, before);
}

TEST_P(Lists, SnapToTheRowNearestToTheMiddle) {
    Init(100);
    list->Center(4);
    list->snapping = true;
    World::Run(1);
    struct Case {
        float pulled;
        int row;
    } cases[] = {{30, 4}, {130, 5}, {-180, 3}};
    for (auto& c : cases) {
        Finger finger({0, 0});
        finger.Slide(Onwards(20), 1).Slide(Onwards(c.pulled));
        World::Run(1);
        EXPECT_GT(std::fabs(CenterOf(c.row)), 10) << "not under a finger";
        finger.Lift();
        World::Run(1);
        EXPECT_NEAR(CenterOf(c.row), 0, 0.01);
    }
    Finger::Wheel({0, 0}, -0.3f);
    World::Run(1);
    EXPECT_NEAR(CenterOf(3), 0, 0.01);
}

TEST_P(Lists, TheWheelTurnsWhatLiesBelowTheMouse) {
    Init(100);
    Finger::Tap({0, 0});
    Finger::Wheel({600, 0}, -1);
    EXPECT_EQ(CenterOf(1), -55);
    Finger::Wheel({0, 0}, -1);
    EXPECT_EQ(CenterOf(1), -115);
}

TEST_P(Lists, MayBeClosedByWhoHearsOfTheirPosition) {
    Init(100);
    list->onValueChanged += loose([this](Vector2) { Destroy(list->object); });
    list->MoveTo(20);
    World::Frame();
    EXPECT_FALSE(list);
}

TEST_P(Lists, ARowThatFailsLeavesAGap) {
    failing = 1;
    Init(100);
    World::Run(0.2);
    EXPECT_TRUE(Logged("no such friend"));
    EXPECT_EQ(list->content->object->GetBelow<Image>().size(), 3u);
    EXPECT_LE(list->content->object->ChildCount(), 4);
}

TEST_P(Lists, StayInPlaceWhileTheirDialogGrowsFromNothing) {
    Init(100);
    list->MoveTo(20);
    list->object->scale = {0, 0, 1};
    World::Run(0.2);
    list->object->scale = {1, 1, 1};
    EXPECT_EQ(CenterOf(20), -155);
}
