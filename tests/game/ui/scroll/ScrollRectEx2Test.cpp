/*
 * Tests a scroll area that can be dragged, centred on an item or moved until an item lies at its
 * edge, and that can tell which items are clipped. The fixture puts a 400 view on a 1400 map, so
 * each axis scrolls from 0 to 1000 and a normalized 0.25 means 250. Tests hang items on the map,
 * start a move, run the world for a while and compare Scrolled with positions worked out by hand.
 * Moves given Done add to one counter, which shows whether they reported their end.
 */
#include "game/ui/scroll/ScrollRectEx2.h"

#include "tests/Finger.h"

namespace {
// A view of 400 x 400 on a map of 1400 x 1400, whose lower left corners meet.
struct MapScroll : Game {
    MapScroll() {
        scroll->object->GetOrAdd<Rect>()->size = {400, 400};
        scroll->horizontal = true;
        scroll->content = Hang("content", scroll->object, {0, 0}, {1400, 1400});
        // With the pivot in the lower left corner, item positions count from that corner and the
        // content's own position is minus the scrolled distance.
        scroll->content->pivot = {0, 0};
        World::Frame();
    }
    static Ref<Rect> Hang(const char* name, const Ref<SceneObject>& parent, Vector2 at, Vector2 size) {
        auto rect = SceneObject::Make(name, parent)->Add<Rect>();
        rect->SetAnchors({0, 0}, {0, 0});
        rect->size = size;
        rect->object->position = at;
        return rect;
    }
    // The position is the item's centre: an item at 1000 reaches from 950 to 1050.
    Ref<Rect> Item(Vector2 at) { return Hang("item", scroll->content->object, at, {100, 100}); }
    Vector2 Scrolled() const { return Vector2(scroll->content->object->position) * -1; }
    // Takes a margin of 40 off the x range, leaving 40 to 960 as the range of rest. forced decides
    // whether a finger may still pull into the margin.
    void Shrink(bool forced) {
        scroll->ElasticShrinkModeEnabled = true;
        scroll->ElasticShrinkModeForceClamped = forced;
        scroll->ElasticModeShrink = {40, 0};
    }
    Callback<> Done() {
        return loose([this] { ++done; });
    }
    // Made before the constructor body runs, which already uses it.
    Ref<ScrollRectEx2> scroll = Add<ScrollRectEx2>();
    int done = 0;
};
// What follows a goes into the braces of a Vector2, so two numbers or one ready vector will do. On
// failure a is evaluated again for the message, so it should have no side effects.
#define EXPECT_AT(a, ...) EXPECT_LT(((a) - Vector2{__VA_ARGS__}).Length(), 0.1f) << (a).x << ", " << (a).y
}  // namespace

TEST_F(MapScroll, MovesUnderAFingerWhileItIsDraggable) {
    // Without inertia the content stays where the finger leaves it and can be compared at once.
    scroll->inertia = false;
    scroll->Draggable = false;
    Finger::Pull({0, 0}, {-150, -150});
    EXPECT_AT(Scrolled(), 0, 0);
    scroll->Draggable = true;
    Finger({0, 0}).Slide({-20, 0}, 1).Slide({-100, -50}).Lift();
    EXPECT_AT(Scrolled(), 100, 50);

    Finger finger({-190, 0});
    finger.Slide({380, 0});
    EXPECT_LT(Scrolled().x, -50);
    // Taking the drag away while the content is pulled past its end must not strand it there: x
    // still springs back to 0, and y keeps its 50.
    scroll->Draggable = false;  // in the middle of it
    finger.Lift();
    World::Run(2);
    EXPECT_AT(Scrolled(), 0, 50);
}

TEST_F(MapScroll, ShowsItsMarginOnlyToAFinger) {
    int changes = 0;
    scroll->onValueChanged += loose([&](Vector2) { ++changes; });
    for (bool forced : {false, true}) {
        Shrink(forced);
        World::Run(2);
        EXPECT_AT(Scrolled(), 40, 0);
        Finger finger({-150, 0});
        finger.Slide({300, 0});
        World::Run(0.5);
        // The finger is still down. Unforced, the content settles at 0 with the margin in sight;
        // forced, it is held at 40.
        EXPECT_AT(Scrolled(), forced ? 40.f : 0.f, 0);
        finger.Lift();
        World::Run(3);
        EXPECT_AT(Scrolled(), 40, 0);
    }
    // Reads and resets the counter, so the next check sees just the changes made at rest, of which
    // there must be none.
    EXPECT_GT(std::exchange(changes, 0), 0);
    World::Run(0.2);
    EXPECT_EQ(changes, 0);
}

TEST_F(MapScroll, CentersAtOnce) {
    struct Case {
        Vector2 item, normalized;
    } cases[] = {{{700, 450}, {0.5f, 0.25f}}, {{700, 450}, {0.5f, 0.25f}}, {{50, 1390}, {0, 1}}};
    // Centring puts the view's middle, 200, on the item: 700 - 200 = 500 and 450 - 200 = 250. The
    // repeated case has nowhere to go but must still report its end. For the last, -150 and 1190
    // are clamped to 0 and 1000.
    for (auto& c : cases) {
        auto item = Item(c.item);
        // Scaled by 1000 to compare in map units; unscaled, the tolerance of 0.1 would be a tenth
        // of the range.
        EXPECT_AT(scroll->CenterOnItem(item) * 1000, c.normalized * 1000);
        EXPECT_FALSE(scroll->ScrollToCenter(item, 0, Done()).Running());
        EXPECT_AT(Scrolled(), c.normalized * 1000);
    }
    scroll->object->SetActive(false);
    // On an inactive object the two seconds are not waited for: y is set and the callback called
    // at once, while x stays.
    scroll->ScrollToCenter(Item({700, 450}), 1, 2.f, Done());
    EXPECT_AT(Scrolled(), 0, 250);
    EXPECT_EQ(done, 4);

    Shrink(true);
    // 1400 - 200 = 1200 is clamped to 1000 - 40 = 960 by the margin.
    scroll->ScrollToCenter(Item({1400, 0}), 0, 0.f);
    EXPECT_AT(Scrolled(), 960, 250);
}

TEST_F(MapScroll, AnAxisWithNothingToScrollKeepsItsPosition) {
    // The content is now as high as the view, so y has no range to divide by or move in.
    scroll->content->size.y = 400;
    for (float y : {200.f, 350.f}) {
        auto item = Item({700, y});
        EXPECT_EQ(scroll->CenterOnItem(item).y, scroll->NormalizedPosition(1));
        scroll->ScrollToCenter(item, 0);
        EXPECT_AT(Scrolled(), 500, 0);
    }
}

TEST_F(MapScroll, CentersOneAxisInItsTime) {
    scroll->SetNormalizedPosition({0.2f, 0.1f});
    // The time is that of the whole range: from 200 to 800 is 600 of 1000, so 1 s becomes about
    // 0.6 s. It is halfway at 0.3 s, still running at 0.55 s and over by 0.65 s.
    RoutineHandle move = scroll->ScrollToCenter(Item({1000, 900}), 0, 1.f, Done());
    World::Run(0.3);
    EXPECT_NEAR(Scrolled().x, 500, 20);
    World::Run(0.25);
    EXPECT_TRUE(move.Running());
    World::Run(0.1);
    EXPECT_AT(Scrolled(), 800, 100);
    EXPECT_EQ(done, 1);
}

TEST_F(MapScroll, CentersBothAxesInTheirTime) {
    scroll->SetNormalizedPosition({0, 0.3f});
    // From (0, 300) to (400, 0) the path is 500 long, half the range, so it takes about half a
    // second, and both axes are halfway at 0.25 s.
    scroll->ScrollToCenter(Item({600, 200}), 1.f, Done());
    World::Run(0.25);
    EXPECT_NEAR(Scrolled().x, 200, 20);
    EXPECT_NEAR(Scrolled().y, 150, 20);
    World::Run(0.3);
    EXPECT_AT(Scrolled(), 400, 0);
    EXPECT_EQ(done, 1);

    scroll->ScrollToCenter(Item({1100, 200}), 0.1f, Done());  // straight away from the corner
    World::Run(0.04);
    EXPECT_AT(Scrolled(), 900, 0);
    EXPECT_EQ(done, 2);
}

TEST_F(MapScroll, WhatStopsACenteringKeepsItsCallback) {
    auto near = Item({200, 200});
    // Two of these stop the move outright, and two replace it by another that has no callback.
    std::function<void()> stops[] = {[] { Finger::Wheel({0, 0}, 0.1f); }, [&] { scroll->StopScrollTo(); },
                                     [&] { scroll->ScrollToCenter(near, 0); },
                                     [&] { scroll->ScrollIntoViewPort(near, 0, 100); }};
    for (auto& stop : stops) {
        RoutineHandle move = scroll->ScrollToCenter(Item({1200, 200}), 0, 1.f, Done());
        World::Run(0.1);
        stop();
        EXPECT_FALSE(move.Running());
        World::Run(1.5);
        // The interrupted move was heading for 1000, so it would be well past 500 by now had it
        // gone on.
        EXPECT_LT(Scrolled().x, 500);
    }
    EXPECT_EQ(done, 0);
}

TEST_F(MapScroll, BringsItemsToItsEdges) {
    // An item beyond the far edge comes just inside it: its right side, 1050, less the view's 400
    // gives 650. One beyond the near edge stops with its left side there, 300 - 50 = 250.
    scroll->ScrollIntoViewPort(Item({1000, 0}), 0, 0, Done());
    EXPECT_AT(Scrolled(), 650, 0);
    scroll->ScrollIntoViewPort(Item({300, 0}), 0, 4, Done());
    World::Run(0.5);
    EXPECT_NEAR(Scrolled().x, 450, 10);
    EXPECT_EQ(done, 1);
    World::Run(0.6);
    EXPECT_AT(Scrolled(), 250, 0);
    EXPECT_EQ(done, 2);
}

TEST_F(MapScroll, KnowsWhatItClips) {
    struct Case {
        float at;
        bool part, all, firstHalf;
    } cases[] = {{50, false, false, true}, {350, false, false, true}, {40, true, false, true}, {449, true, false, true},
                 {450, true, true, true},  {-50, true, true, true},   {700, true, true, false}};
    // An item reaches 50 to either side of its centre. At 350 it ends exactly at the view's edge,
    // 400, and is not clipped; at 449 one unit is still inside; at 450 it merely touches the edge
    // and is wholly out. 700 is the middle of the map and no longer the first half.
    for (int axis : {0, 1})
        for (auto& c : cases) {
            auto item = Item(axis == 0 ? Vector2{c.at, 200} : Vector2{200, c.at});
            EXPECT_EQ(scroll->IsMaskClippedPart(item, axis), c.part) << c.at;
            EXPECT_EQ(scroll->IsMaskClippedAll(item, axis), c.all) << c.at;
            EXPECT_EQ(scroll->IsKeepLeftInParentContent(item, axis), c.firstHalf) << c.at;
            // An axis other than 0 and 1, an inactive item and a null item all count as not
            // clipped.
            EXPECT_FALSE(scroll->IsMaskClippedPart(item, 2));
            item->object->SetActive(false);
            EXPECT_FALSE(scroll->IsMaskClippedAll(item, axis));
        }
    EXPECT_FALSE(scroll->IsMaskClippedPart(nullptr, 0));
}
