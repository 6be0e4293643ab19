// Fingers on the interface: what they hit, press, pull and type.
#include "engine/host/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Slider.h"
#include "engine/view/Screen.h"
#include "tests/AsInAWindow.h"
#include "tests/Finger.h"
#include "tests/Templates.h"

namespace {
struct Fingers : Game {
    std::string heard;

    Ref<Button> AddButton(const char* name, Vector2 at, Ref<SceneObject> parent = nullptr) {
        auto b = SceneObject::Make(name, parent)->Add<Button>();
        b->object->Add<Image>()->Rectangle().size = {200, 100};
        b->object->position = at;
        b->onClick += loose([this, name] { heard += name; });
        return b;
    }
};
struct Filter : Component, RaycastFilter {
    bool IsRaycastLocationValid(Vector2 p) const override { return p.x < Screen::width / 2; }
};
struct NamedRow : Component {
    NODE(Text, label);
};
struct ListDialog : Component {
    NODE(ListView, list);
};
}  // namespace
TYPE_NAME(NamedRow, "NamedRow");

TEST_F(Fingers, TheFrontIsPressed) {
    AddButton("back ", {});
    auto group = SceneObject::Make("group")->Add<CanvasGroup>();
    AddButton("front ", {50, 0}, group->object);
    struct Case {
        const char* what;
        std::function<void()> change;
        Vector2 at;
        const char* heard;
    } cases[] = {
        {"both lie there", [] {}, {0, 0}, "front "},
        {"only one", [] {}, {-80, 0}, "back "},
        {"the group lets it through", [&] { group->blocksRaycasts = false; }, {0, 0}, "back "},
        {"the group switches off",
         [&] {
             group->blocksRaycasts = true;
             group->interactable = false;
         },
         {0, 0},
         ""},
        {"a filter",
         [&] {
             group->interactable = true;
             group->object->Add<Filter>();
         },
         {20, 0},
         "back "},
        {"the filter's other side", [] {}, {-20, 0}, "front "},
        {"a mask",
         [&] {
             group->object->Add<Mask>();
             group->object->GetOrAdd<Rect>()->size = {10, 10};
         },
         {-20, 0},
         "back "},
        {"nothing", [] {}, {500, 0}, ""},
    };
    for (auto& c : cases) {
        heard.clear();
        c.change();
        World::Run(0.5);
        Finger::Tap(c.at);
        EXPECT_EQ(heard, c.heard) << c.what;
    }
    EXPECT_TRUE(Canvas::IsOver(Screen::FromWorld({-80, 0})));
    EXPECT_FALSE(Canvas::IsOver(Screen::FromWorld({500, 0})));
}

TEST_F(Fingers, AFingerThatSlidesOffDoesNotPress) {
    AddButton("x", {});
    Finger::Pull({0, 0}, {300, 0});
    EXPECT_EQ(heard, "");
    Finger::Pull({0, 0}, {20, 0});
    EXPECT_EQ(heard, "x");
}

TEST_F(Fingers, AFingerBesideAButtonMeansTheNearest) {
    SceneObject::Make("panel")->Add<Image>()->Rectangle().size = {1000, 300};
    AddButton("left ", {-115, 0});
    AddButton("right ", {115, 0});  // 30 from the other
    AddButton("covered ", {0, 300});
    AddButton("front ", {20, 300});
    const struct {
        Vector2 at;
        const char* heard;
    } cases[] = {{{-5, 0}, "left "}, {{5, 0}, "right "}, {{225, 60}, "right "},    {{-115, -62}, "left "},
                 {{-115, -70}, ""},  {{240, 0}, ""},     {{-88, 300}, "covered "}, {{128, 300}, "front "}};
    for (const auto& one : cases) {
        heard.clear();
        Finger::Tap(one.at);
        EXPECT_EQ(heard, one.heard) << one.at.x << ", " << one.at.y;
    }
    EXPECT_TRUE(Canvas::IsOver(Screen::FromWorld({128, 300})));
    EXPECT_FALSE(Canvas::IsOver(Screen::FromWorld({140, 300})));
}

TEST_F(Fingers, TwoThumbsInTurnsAreBothHeard) {
    AddButton("left ", {-300, 0});
    AddButton("right ", {300, 0});
    Input::multiTouch = false;
    const Vector2 left = Screen::FromWorld({-300, 0}), right = Screen::FromWorld({300, 0});
    Input::Feed(1, TouchPhase::Began, left);
    World::Frame();
    Input::Feed(2, TouchPhase::Began, right);  // beside the other: it does not count
    Input::Feed(2, TouchPhase::Ended, right);
    World::Frame();
    Input::Feed(1, TouchPhase::Ended, left);
    Input::Feed(2, TouchPhase::Began, right);
    Input::Feed(2, TouchPhase::Ended, right);
    for (int i = 0; i < 4; ++i) World::Frame();
    EXPECT_EQ(heard, "left right ");
    EXPECT_TRUE(Input::touches.empty());
}

TEST_F(Fingers, TheSecondOfTwoQuickTapsIsNotForWhatHasJustCome) {
    auto opener = AddButton("open ", {});
    Ref<Button> buyer;
    opener->onClick += loose([&] { buyer = AddButton("buy ", {20, 0}); });
    Finger::Tap({});
    World::Run(0.1);
    Finger::Tap({10, 0});
    EXPECT_EQ(heard, "open ");
    World::Run(0.3);
    Finger::Tap({10, 0});
    EXPECT_EQ(heard, "open buy ");
    Finger::Tap({10, 0});
    EXPECT_EQ(heard, "open buy buy ") << "what stays hears each";
}

TEST_F(Fingers, WhatGivesWayToAnotherAtATapHearsTheNextOneToo) {
    auto chosen = AddButton("chosen ", {});
    chosen->onClick += loose([&] {
        if (chosen->object->position.x == 0) AddButton("neighbour ", {-120, 0});
        chosen->object->position = {80, 0};
    });
    Finger::Tap({-30, 0});
    Finger::Tap({50, 0});
    EXPECT_EQ(heard, "chosen chosen ");
}

TEST_F(Fingers, ATapWhileADialogIsBeingMadeIsNotForIt) {
    AddButton("open ", {})->onClick += loose([&] { AddButton("buy ", {}); });
    for (const int longFrames : {1, 2}) {
        heard.clear();
        Finger::Tap({});
        for (int i = 1; i < longFrames; ++i) World::Frame(0.5);
        Input::Feed(0, TouchPhase::Began, Screen::FromWorld({}));
        World::Frame(0.5);
        Input::Feed(0, TouchPhase::Ended, Screen::FromWorld({}));
        World::Frame();
        EXPECT_EQ(heard, "open ") << longFrames;
        Destroy(World::Find("buy "));
    }
}

TEST_F(Fingers, NoTapOfALongFrameIsForTheDialogThatItMakes) {
    AddButton("open ", {})->onClick += loose([&] { AddButton("buy ", {}); });
    AddButton("hit ", {0, 300});
    auto tapOnAndOn = [](Vector2 at) {
        Finger::Tap(at);
        for (int more = 0; more < 3; ++more)
            for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
                Input::Feed(0, phase, Screen::FromWorld(at));
        for (int frame = 0; frame < 10; ++frame) World::Frame(0.15);
    };
    tapOnAndOn({});
    EXPECT_EQ(std::exchange(heard, ""), "open ");
    tapOnAndOn({0, 300});
    EXPECT_EQ(heard, "hit hit hit hit ") << "what was there hears each";
}

// A window that opens by itself in a long frame, under a finger that means the home.
TEST_F(Fingers, NoTapIsForWhatWasNotDrawnYet) {
    const AsInAWindow window;
    constexpr Vector2 home{0, 0}, offer{0, 300};
    AddButton("home ", home);
    World::Run(0.1);
    Finger::Tap(home);
    EXPECT_EQ(std::exchange(heard, ""), "home ");

    World::Post(loose([&] { AddButton("offer ", offer); }));
    World::Frame();
    for (int tap = 0; tap < 2; ++tap)
        for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
            Input::Feed(0, phase, Screen::FromWorld(offer));
    World::Frame(0.5);  // so long did the last one take
    World::Run(0.1);
    EXPECT_EQ(heard, "");
    Finger::Tap(offer);
    EXPECT_EQ(heard, "offer ");
}

TEST_F(Fingers, WhatIsScaledToNothingIsNotTouched) {
    AddButton("back", {});
    AddButton("front", {300, 0})->object->scale = {0, 0, 1};
    Finger::Tap({0, 0});
    EXPECT_EQ(heard, "back");
}

TEST_F(Fingers, TouchesThroughHolesInPictures) {
    auto image = Add<Image>();
    image->texture = Shared<Texture>::Make(2, 1, Texture::Pixels{0xFFFFFFFF, 0x00FFFFFF});
    image->hitAlpha = 0.5f;
    image->SetNativeSize();
    image->Rectangle().size = {200, 100};
    EXPECT_EQ(Canvas::AllAt(Screen::FromWorld({-50, 0})).size(), 1u);
    EXPECT_EQ(Canvas::AllAt(Screen::FromWorld({50, 0})).size(), 0u);
}

TEST_F(Fingers, ATapTurnsASwitch) {
    auto toggle = SceneObject::Make("toggle")->Add<Toggle>();
    toggle->object->Add<Image>();
    Finger::Tap({});
    EXPECT_TRUE(toggle->isOn);
}

TEST_F(Fingers, ASliderFollowsAFingerUpToItsEnd) {
    auto slider = SceneObject::Make("slider")->Add<Slider>();
    slider->object->Add<Image>()->Rectangle().size = {400, 100};
    slider->maxValue = 10;
    slider->onValueChanged += loose([this](float v) { heard = std::to_string(RoundToInt(v)); });
    Finger::Pull({-150, 0}, {75, 0});
    EXPECT_EQ(heard, "8");
    Finger::Pull({0, 0}, {900, 0});
    EXPECT_EQ(slider->value, 10);
}

TEST_F(Fingers, AFieldTakesWhatIsTypedOnceItWasTapped) {
    auto field = SceneObject::Make("field")->Add<InputField>();
    field->object->Add<Image>();
    field->characterLimit = 3;
    field->onEndEdit += loose([this](std::string t) { heard = "end " + t; });
    Input::Type("not yet");
    World::Frame();
    EXPECT_EQ(field->text, "");
    Finger::Tap({});
    Input::Type("水果x屋");
    World::Frame();
    EXPECT_EQ(field->text, "水果x");
    Input::Type("\b\b屋\n");
    World::Frame();
    EXPECT_EQ(heard, "end 水屋");
    EXPECT_FALSE(field->IsFocused());
}

TEST_F(Fingers, AListMakesOnlyTheRowsOnScreen) {
    AddTemplate("Rows", R"(
{stack}:
- {List: list, size: [900, 480]}:
  - {row: Item1, class: NamedRow, height: 90}:
    - {label: label})");
    auto d = Instantiate<ListDialog>("Rows");
    Ref<ListView> list = d->list;
    list->Init(1000, [](ListView& l, int i) {
        auto row = l.NewRow("Item1");
        row->object->Get<NamedRow>()->label->text = std::to_string(i);
        return row;
    });
    World::Frame();
    size_t onScreen = list->Shown().size();
    EXPECT_GT(onScreen, 1u);
    EXPECT_LT(onScreen, 20u);

    Vector2 middle = list->object->WorldPosition();
    Finger::Pull(middle, middle + Vector2{0, 150});
    World::Run(3);
    EXPECT_GT(list->Shown()[0]->index, 0);
    list->MoveTo(500);
    EXPECT_EQ(list->Shown()[0]->index, 500);
    EXPECT_EQ(list->RowAt(501)->object->Get<NamedRow>()->label->text, "501");
    EXPECT_LT(list->content->object->ChildCount(), 30);  // rows are used again
    list->Center(700, 0.5f);
    World::Run(0.6);
    EXPECT_TRUE(list->RowAt(700));
    list->SetItemCount(2);
    EXPECT_EQ(list->Shown().size(), 2u);
    EXPECT_EQ(list->Shown()[0]->index, 0);
}

TEST_F(Fingers, ScrolledContentSpringsBack) {
    auto scroll = Add<ScrollRect>();
    scroll->object->GetOrAdd<Rect>()->size = {400, 400};
    scroll->content = SceneObject::Make("content", scroll->object)->Add<Rect>();
    scroll->content->size = {400, 1000};
    scroll->content->pivot = {.5f, 1};
    scroll->content->SetAnchors({.5f, 1}, {.5f, 1});
    EXPECT_EQ(scroll->NormalizedPosition(1), 1);
    scroll->SetNormalizedPosition(0, 1);
    EXPECT_NEAR(scroll->content->object->position.y, 600, 0.1f);
    World::Frame();
    Finger::Pull({0, -100}, {0, 150});  // beyond its end
    EXPECT_GT(scroll->content->object->position.y, 620);
    World::Run(2);
    EXPECT_NEAR(scroll->content->object->position.y, 600, 1);
    scroll->movementType = MovementType::Clamped;
    Finger::Pull({0, -100}, {0, 150});
    EXPECT_NEAR(scroll->content->object->position.y, 600, 1);
}
