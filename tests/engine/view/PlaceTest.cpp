// Places in the world, rectangles, and who is in front of whom.
#include "engine/ui/Rect.h"
#include "engine/view/Screen.h"
#include "engine/view/SpriteRenderer.h"
#include "engine/view/Surroundings.h"

struct Place : Game {};

static void expectNear(Vector3 a, Vector3 b) {
    EXPECT_LT((a - b).Length(), 0.01f) << a.x << ", " << a.y << ", " << a.z << " is not " << b.x << ", " << b.y << ", "
                                       << b.z;
}

TEST_F(Place, TheWorldIsWhatAllParentsMakeOfIt) {
    auto house = SceneObject::Make("house"), room = SceneObject::Make("room", house),
         sofa = SceneObject::Make("sofa", room);
    house->position = {100, 0};
    house->scale = {2, 2, 2};
    room->rotation = {0, 0, 90};
    sofa->position = {10, 0, 5};
    // From the inside out: the turn by 90 makes 10, 0, 5 into 0, 10, 5, the scale doubles it to 0,
    // 20, 10, and the house adds 100.
    expectNear(sofa->WorldPosition(), {100, 20, 10});
    expectNear(sofa->World().Inverse() * sofa->WorldPosition(), {});
    sofa->SetWorldPosition({0, 0, 0});
    // The way back: less 100 is -100, halved -50, and turned back by 90 it lies at y = 50.
    expectNear(sofa->position, {0, 50, 0});
    // Leaving the parents keeps the place in the world, so the sofa takes over their turn and
    // scale as its own.
    sofa->MoveBelow(nullptr);
    expectNear(sofa->position, {0, 0, 0});
    expectNear(sofa->rotation, {0, 0, 90});
    expectNear(sofa->scale, {2, 2, 2});
}

TEST_F(Place, TurnsAreFoundAgain) {
    for (Vector3 turn : {Vector3(0, 0, 30), Vector3(20, 130, -50), Vector3(0, 180, 0), Vector3(-90, 0, 40)}) {
        // The angles found may differ from those given and still mean the same turn, so a moved
        // point is compared instead of the angles.
        Matrix m = Matrix::Of({1, 2, 3}, turn, {2, 3, 4}), again = Matrix::Of({1, 2, 3}, m.Rotation(), m.Scale());
        expectNear(again * Vector3(5, 6, 7), m * Vector3(5, 6, 7));
        expectNear(m.Inverse() * (m * Vector3(5, 6, 7)), {5, 6, 7});
    }
    expectNear(Matrix::Of({}, {}, {0, 1, 1}).Inverse() * Vector3(5, 6, 7), {});  // flat: nowhere to go back to
}

TEST_F(Place, RectanglesHangOnTheirAnchors) {
    auto panel = Add<Rect>("panel");
    panel->size = {400, 200};
    auto rect = SceneObject::Make("child", panel->object)->Add<Rect>();
    struct Case {
        std::function<void()> put;
        // The cases build on one another, each starting from what the former left. Boxes give the
        // lower left corner and the size; the panel reaches from -200, -100 to 200, 100. An inset
        // of 30 from the right with a width of 50 thus starts at 200 - 30 - 50 = 120. In the last
        // case the pivot 0, 1 keeps the upper left corner at -90, 40, so a height of 30 starts at
        // 10.
        Box world;
    } cases[] = {
        {[&] { rect->size = {40, 20}; }, {-20, -10, 40, 20}},
        {[&] { rect->pivot = {0, 1}; }, {0, -20, 40, 20}},
        {[&] { rect->SetAnchors({1, 1}, {1, 1}); }, {200, 80, 40, 20}},
        {[&] { rect->SetInset(Rect::Right, 30, 50); }, {120, 80, 50, 20}},
        {[&] { rect->SetInset(Rect::Top, 10, 60); }, {120, 30, 50, 60}},
        {[&] {
             rect->SetInset(Rect::Left, 0, 70);
             rect->SetInset(Rect::Bottom, 5, 10);
         },
         {-200, -95, 70, 10}},
        {[&] { rect->Fill(10); }, {-190, -90, 380, 180}},
        {[&] { panel->size = {200, 100}; }, {-90, -40, 180, 80}},
        {[&] { rect->SetSize({20, 30}); }, {-90, 10, 20, 30}},
    };
    for (auto& c : cases) {
        c.put();
        Box b = rect->WorldArea();
        EXPECT_EQ(b, c.world) << "case " << &c - cases << ": " << b.x << ", " << b.y << ", " << b.w << ", " << b.h;
    }
    auto top = Add<Rect>("top");
    top->Fill();
    EXPECT_EQ(top->WorldArea(), Screen::world);
}

TEST_F(Place, LayersThenOrderThenTheTree) {
    auto sprite = [](const char* name, SortingLayer layer, int order) {
        auto s = SceneObject::Make(name)->Add<SpriteRenderer>();
        s->sortingLayer = layer;
        s->order = order;
        return s;
    };
    SceneObject::Make("title")->Add<Text>();
    // The layer outweighs the order: with -5 it still comes after the element with 7. The two
    // elements with 3 follow the tree, and the title comes last although it was made first.
    sprite("effect", SortingLayer::Effect, -5);
    sprite("last", SortingLayer::Element, 7);
    sprite("first", SortingLayer::Element, 3);
    auto hidden = sprite("hidden", SortingLayer::Element, 3);
    sprite("second", SortingLayer::Element, 3);
    hidden->object->SetActive(false);
    std::string order;
    for (auto& s : engine::everythingSeen()) order += s.renderer->object->name + " ";
    EXPECT_EQ(order, "first second last effect title ");
}
