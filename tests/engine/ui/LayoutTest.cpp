// Where templates put things.
#include "engine/ui/ScrollRect.h"
#include "engine/ui/Slider.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Screen.h"
#include "standin/device/PhoneScreen.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/Templates.h"

namespace {
struct Layouts : Game {
    void Open(const std::string& yaml) {
        Destroy(root);
        AddTemplate("Test", yaml);
        root = Instantiate("Test");
    }
    Ref<SceneObject> Node(const char* name) const { return root->FindBelow(name); }
    Box AreaOf(const char* name) const { return Node(name)->Get<Rect>()->WorldArea(); }
    std::string Place(const char* name) const {
        Box area = AreaOf(name);
        return Format("{0} {1} {2}x{3}", RoundToInt(area.x), RoundToInt(area.y), RoundToInt(area.w),
                      RoundToInt(area.h));
    }
    Ref<SceneObject> root;
};
}  // namespace

TEST_F(Layouts, WordsMeanPlaces) {
    const std::pair<const char*, const char*> cases[] = {
        {"{row, gap: 20}: [{space, size: 100}, {space: it, size: 60}]", "30 -30 60x60"},
        {"{row, gap: 20, reverse}: [{space, size: 100}, {space: it, size: 60}]", "-90 -30 60x60"},
        {"{row, gap: 0, even}: [{space, size: 100}, {stack: it, least: 60}]", "0 -50 100x100"},
        {"{row, gap: 0}: [{space, size: 100, hidden}, {space: it, size: 60}]", "-30 -30 60x60"},
        {"{row, gap: 0}: [{space, size: 100, hidden, keep}, {space: it, size: 60}]", "20 -30 60x60"},
        {"{row, gap: 50}: [{label}, {column}, {space: it, size: 60}]", "-30 -30 60x60"},
        {"{row, gap: 0, size: [400, 80]}: [{space, size: 60}, {stack: it, grow, stretch}]", "-140 -40 340x80"},
        {"{column, size: 200, align: top-left, pad: [10, 20, 0, 0]}: [{space: it, size: 60}]", "-90 20 60x60"},
        {"{grid, columns: 2, gap: 0}: [{space, size: 100, count: 2}, {space: it, size: 100}]", "-50 -100 100x100"},
        {"{grid, columns: 3, gap: 0}: [{space, size: 100, count: 3}, {space: it, size: 100}]", "0 -100 100x100"},
        {"{ring, size: 200}: [{space, size: 20}, {space: it, size: 20}, {space, size: 20, count: 2}]", "90 -10 20x20"},
        {"{stack, size: 200}: [{space: it, size: 60, pin: top-right, out: 10}]", "50 50 60x60"},
        {"{stack, size: 200}: [{space: it, size: 60, pin: after}]", "100 -30 60x60"},
        {"{stack, size: 200}: [{area: it, pin: fill, out: 10}]", "-110 -110 220x220"},
        {"{stack, align: left}: [{space: it, size: 60}, {space, size: 60, pin: top, hold: 70}]", "-100 -30 60x60"},
        {"{area, size: 200}: [{space: it, size: 60, pin: bottom}]", "-30 -100 60x60"},
        {"{row}: [{space, size: 100}, {space: it, size: 60, position: [5, 0]}]", "-25 -30 60x60"},
    };
    for (auto [yaml, place] : cases) {
        Open(yaml);
        EXPECT_EQ(Place("it"), place) << yaml;
    }
    Open("{Screen}: [{space: it, size: 60, pin: bottom-left}]");
    EXPECT_EQ(AreaOf("it").Min(), Screen::world.Grown(-24).Min());
}

TEST_F(Layouts, EdgesKeepToTheSafeAreaAndBackgroundsReachBeyondIt) {
    Screen::safeArea = {-860, -540, 1820, 1080};
    auto safe = Add<Rect>();
    safe->size = Screen::safeArea.Size();
    safe->object->position = Screen::safeArea.Center();
    AddTemplate("Test", "{Screen}: [{area: back, pin: screen}, {space: it, size: 60, pin: left}]");
    root = Instantiate("Test", safe->object);
    EXPECT_EQ(Place("it"), "-836 -30 60x60");
    EXPECT_TRUE(AreaOf("back").Contains(Screen::world));
}

TEST_F(Layouts, ListsTakeWhatATabletHasAboveAPhone) {
    constexpr const char* dialog = "{column, gap: 0}: [{stack: it, size: [200, 300], taller}, {space, size: 50}]";
    for (auto [screen, place] : {std::pair("1920,1080", "-100 -125 200x300"),
                                 {"2340,1080", "-100 -125 200x300"},
                                 {"2048,1536", "-100 -305 200x660"}}) {
        standin::PhoneScreen::Read(screen)->PutInto(Device());
        Open(dialog);
        EXPECT_EQ(Place("it"), place) << screen;
    }
}

TEST_F(Layouts, WhatCodeSetsStays) {
    Open("{column, gap: 0, width: 400}: [{label: text, text: 一行}, {stack: it, height: 40, stretch}]");
    Node("it")->position.x = 7;
    Node("it")->Get<Rect>()->size.x = 100;
    Node("text")->Get<Text>()->text = "这一句话长得一行放不下，只好分成好几行来写，下面的东西都要让开";
    World::Frame();
    EXPECT_GT(AreaOf("text").h, 100);
    EXPECT_NEAR(AreaOf("it").Max().y, AreaOf("text").y, 0.01);
    EXPECT_EQ(AreaOf("it").x, -43);
    EXPECT_EQ(AreaOf("it").w, 100);
}

TEST_F(Layouts, FollowWhateverCodeChanges) {
    struct Case {
        std::function<void(LayoutElement&, LayoutGroup&)> change;
        const char* place;
    } cases[] = {
        {[](auto& element, auto&) { element.grow = true; }, "-140 -30 340x60"},
        {[](auto& element, auto&) { element.stretch = true; }, "0 -40 60x80"},
        {[](auto& element, auto&) { element.pin = LayoutPin::Fill; }, "-200 -40 400x80"},
        {[](auto&, auto& group) { group.lean = {5, 0}; }, "5 -30 60x60"},
    };
    for (auto& [change, place] : cases) {
        Open("{row, gap: 0, size: [400, 80]}: [{space, size: 60}, {stack: it, least: 60}]");
        World::Frame();
        change(*Node("it")->Get<LayoutElement>(), *root->Get<LayoutGroup>());
        World::Frame();
        EXPECT_EQ(Place("it"), place);
    }
}

TEST_F(Layouts, CopiesLineUpAndRestCostsNothing) {
    Open("{row, gap: 0}: [{Pill: pill, label: text, text: 12}, {space: it, size: 100}]");
    Clone(Node("it"))->name = "copy";
    Node("text")->Get<Text>()->text = "";
    World::Frame();
    EXPECT_EQ(Place("copy"), "0 -50 100x100") << "the pill has gone with its text";
    const int64_t passes = LayoutGroup::Passes();
    Node("it")->position.y = 30;
    World::Run(1);
    EXPECT_EQ(LayoutGroup::Passes(), passes);
}

TEST_F(Layouts, TabsSwitchesAndSlidersFollowTheFinger) {
    Open("{column}: [{Switch: switch}, {Slider: slider}]");
    auto face = [&] {
        for (auto& image : Node("switch")->GetBelow<Image>())
            if (engine::surroundingsOf(*image->object).alpha > 0) return image->sprite;
        return std::string();
    };
    EXPECT_EQ(face(), "@off");
    TapOn(Node("switch"));
    EXPECT_EQ(face(), "@on");
    Finger::Pull(AreaOf("knob").Center(), AreaOf("slider").At({0.7f, 0.5f}));
    EXPECT_NEAR(AreaOf("knob").Center().x, AreaOf("slider").At({0.7f, 0.5f}).x, 1);
    EXPECT_NEAR(Node("filled")->Get<Image>()->fill, 0.7, 0.01);
}

TEST_F(Layouts, AScrollbarShowsAndMovesWhatDoesNotFit) {
    Open("{Scroll, size: [400, 428], gap: 0}: [{space: it, size: [300, 1600]}]");
    World::Frame();
    auto scroll = root->Get<ScrollRect>();
    const Box track = AreaOf("verticalScrollbar");
    EXPECT_NEAR(AreaOf("handle").h, track.h / 4, 0.1);
    EXPECT_NEAR(AreaOf("handle").Max().y, track.Max().y, 0.1);

    Finger::Pull(AreaOf("handle").Center(), AreaOf("handle").Center() - Vector2{0, track.h * 3 / 8});
    EXPECT_NEAR(scroll->NormalizedPosition(1), 0.5, 0.01);
    EXPECT_NEAR(AreaOf("handle").Center().y, track.Center().y, 1);

    scroll->SetNormalizedPosition(1, 1);
    Finger finger({});
    finger.Slide({0, -150});
    EXPECT_LT(scroll->verticalScrollbar->Size(), 0.23) << "pulled beyond its end";
    finger.Lift();

    Node("it")->Get<Rect>()->size.y = 300;
    World::Run(1);
    EXPECT_FALSE(scroll->verticalScrollbar->object->Active());
}
