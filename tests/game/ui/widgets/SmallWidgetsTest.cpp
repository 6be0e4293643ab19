/*
 * Builds small UI widgets from short YAML templates, works them with a simulated finger or direct
 * calls, and checks what they show, hide or report. Most tests make one object through the
 * fixture, let simulated time pass, and compare its state or the text that callbacks have gathered
 * in a shared string. One test puts several widgets together in a dialog to see that they fit and
 * can be used side by side.
 */
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Screen.h"
#include "game/resources/VResourceManager.h"
#include "game/ui/VMainWaitingNode.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/BaseRankItemComponent.h"
#include "game/ui/widgets/ClickHideTarget.h"
#include "game/ui/widgets/CollectionControl.h"
#include "game/ui/widgets/ControlGroup.h"
#include "game/ui/widgets/ControlGroupExtendNodes.h"
#include "game/ui/widgets/NumberControlWithInputField.h"
#include "game/ui/widgets/NumberControlWithText.h"
#include "game/ui/widgets/VCUIBezierCurveModifier.h"
#include "game/ui/widgets/VCountdownLabel.h"
#include "game/ui/widgets/VJoyStick.h"
#include "game/ui/widgets/VLayoutOffsetByChildCount.h"
#include "game/ui/widgets/VNonDrawingPressedButton.h"
#include "game/ui/widgets/VPageBase.h"
#include "game/ui/widgets/VPageIndicator.h"
#include "game/ui/widgets/VSceneChangeRandom.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/Templates.h"

namespace {
struct SmallWidgets : Game {
    std::string heard;
    int made = 0;

    // The texts have to be there before a template names one: TID_UI_NAME, for example, is
    // expected to read 名字 further down.
    SmallWidgets() { VTableManager::LoadOneTable("string", *Resources::Text("Tables/0/string_0")); }
    Ref<SceneObject> Make(const std::string& yaml) {
        // The running number gives each template a name of its own, so a test may make several
        // objects and none takes the place of an earlier one.
        std::string name = Format("Widget_{0}", ++made);
        AddTemplate(name, yaml);
        return VResourceManager::CreateSync<SceneObject>(name);
    }
    std::string Heard() { return std::exchange(heard, ""); }
};

// Its fields and its click method carry the names that the template below gives to its nodes and
// to the tap of its button. Rename one side and the other has to follow.
struct ClubSettings : VGameDialogBase {
    NODE(Text, title);
    NODE(CollectionControl, joinType);
    NODE(NumberControlWithText, minLevel);
    NODE(NumberControlWithInputField, members);
    NODE(VCountdownLabel, countdown);
    NODE(VPageIndicator, pages);
    NODE(VMainWaitingNode, waiting);
    CLICK(OnConfirm) {}
};
}  // namespace

TEST_F(SmallWidgets, StandTogetherInADialog) {
    AddTemplate("Dialogs/Club_Settings", R"(
{Dialog, label: title, close: OnClose}:
- {like: Widgets/CollectionControl, name: joinType}
- {like: Widgets/NumberControlWithText, name: minLevel}
- {like: Widgets/NumberControlWithInputField, name: members}
- {like: Widgets/VCountdownLabel, name: countdown}
- {PageDots: pages}
- {like: Widgets/VMainWaitingNode, name: waiting}
- {Button, tap: OnConfirm, text: TID_UI_CONFIRM})");
    auto d = VUIManager::PushDialog<ClubSettings>("Club_Settings");
    d->title->text = "俱乐部设置";
    d->joinType->Init({"任何人都能加入", "需要批准", "不再招人"});
    d->minLevel->ShowMaxValue = true;
    d->minLevel->Init(1, 200, 10);
    d->minLevel->SetValue(31);
    d->members->Init(1, 50, 1);
    d->members->SetValue(50);
    // 7500 seconds are 2 hours and 5 minutes, and the label is expected to show the hours alone.
    d->countdown->Init([] { return 7500; });
    d->pages->SetCount(5);
    d->pages->SetIndex(1);
    World::Run(0.5);
    for (const char* text : {"任何人都能加入", "31/200", "50", "2小时"}) EXPECT_TRUE(IsShown(text)) << text;
    ExpectUsable(d);
    Shot("widgets");
    Finger::Tap(d->minLevel->AddButton->object->WorldPosition());
    // The third number given to Init is the step, so one tap on the add button leads from 31 to
    // 41.
    EXPECT_EQ(d->minLevel->Value(), 41);
}

TEST_F(SmallWidgets, OfTwoInputFieldsTheOtherGetsItsHintBack) {
    // Each field is linked to the placeholder of the other one. Choosing a field empties its own
    // hint and puts back the hint of the field that was left. The second YAML document defines the
    // piece that both fields are made of.
    auto form = Make(R"(
{column, skin: panel, size: [860, 460], gap: 36}:
- {Field: first, text: TID_UI_NAME, links: {compAnother: ../second/txtPlaceholder}}
- {Field: second, links: {compAnother: ../first/txtPlaceholder}}

{piece: Field}:
- {like: Widgets/Input_Field, class: VDoubleInputFieldSelectHandler})");
    auto hints = [&] {
        return form->Find("first/txtPlaceholder")->Get<Text>()->text + "|" +
               form->Find("second/txtPlaceholder")->Get<Text>()->text;
    };
    EXPECT_EQ(hints(), "名字|点击输入");
    // The column puts the first field above the middle and the second below it, so this tap
    // chooses the second, and its hint is the one that goes.
    Finger::Tap({0, -60});
    EXPECT_EQ(hints(), "名字|");
    Finger::Tap({0, 60});
    EXPECT_EQ(hints(), "|点击输入");
    Input::Type("小橘猫");
    World::Frame();
    // The bar after the name is the caret of the field that is being typed in.
    EXPECT_TRUE(IsShown("小橘猫|") && IsShown("点击输入"));
    Shot("input");
}

TEST_F(SmallWidgets, ColoursSwingOnAMaterialOfTheirOwn) {
    auto image = Make("{image, class: VColorFlash, size: 100, material: plain, interval: 2}")->Get<Image>();
    // A whole swing takes the interval of 2 seconds. Samples half a second apart therefore meet
    // the lowest point, the middle, the top and the middle again.
    for (float alpha : {0.f, 0.5f, 1.f, 0.5f}) {
        World::Run(0.5);
        EXPECT_NEAR(image->material->Get<Color>("_TintColor").a, alpha, 0.03);
    }
    // The shared material must not get the colour, or everything else drawn with it would flash
    // too.
    EXPECT_FALSE(Material::Named("plain")->values.Has("_TintColor"));
}

TEST_F(SmallWidgets, APressedButtonMovesOrTells) {
    auto o = Make("{image, class: [Animation, VNonDrawingPressedButton], size: 100}");
    // The finger touches the middle of the screen from here on and stays down until Lift, so the
    // button is hidden in the middle of a press.
    Finger finger({});
    World::Run(0.05);
    EXPECT_LT(o->scale.x, 1);
    o->SetActive(false);
    // Hiding stops the animation halfway. Without the reset the button would come back still
    // shrunk.
    EXPECT_EQ(o->scale.x, 1);
    finger.Lift();

    o->SetActive(true);
    o->Get<Animation>()->Stop();
    // With a callback set the press tells it and leaves the animation alone. The animation was
    // stopped before, so that the check at the end sees what this press does and not a rest of the
    // first one.
    o->Get<VNonDrawingPressedButton>()->pressedCallback = loose([this] { heard += "down "; });
    o->Get<Button>()->onClick += loose([this] { heard += "click "; });
    Finger::Tap({});
    EXPECT_EQ(heard, "down click ");
    EXPECT_FALSE(o->Get<Animation>()->IsPlaying());
}

TEST_F(SmallWidgets, AButtonCoolsDown) {
    // The time scale stretches the pause: 0.5 * 2 makes 1 second. The press after 0.9 seconds is
    // refused, and the one after 1.1 is taken.
    VComponentBase::timeScale = 2;
    auto button = Make("{node, tap, class: VButtonCoolDown, cdTime: 0.5}")->Get<Button>();
    World::Frame();
    EXPECT_TRUE(button->Press());
    World::Run(0.9);
    EXPECT_FALSE(button->Press());
    World::Run(0.2);
    EXPECT_TRUE(button->Press());
    // Hiding and showing the button ends the pause that the last press has just begun.
    button->object->SetActive(false);
    button->object->SetActive(true);
    EXPECT_TRUE(button->Press());
}

TEST_F(SmallWidgets, AClickHidesWhatItIsMeantTo) {
    // The hint names no target and hides itself. The cross is linked to its parent and hides the
    // whole object.
    auto o = Make(R"(
{node}:
- {image: hint, class: ClickHideTarget, size: 100, position: [-200, 0]}
- {image: cross, class: ClickHideTarget, size: 100, position: [200, 0], links: {_target: ..}})");
    Finger::Tap({-200, 0});
    EXPECT_TRUE(o->Active() && !o->Find("hint")->Active());
    auto cross = o->FindBelow<ClickHideTarget>("cross");
    // While howToClose is set it decides what happens, and nothing is hidden. Once it is cleared,
    // the same tap hides the target.
    cross->howToClose = loose([&](auto which) { heard += which->Target()->name; });
    Finger::Tap({200, 0});
    EXPECT_TRUE(o->Active() && heard == o->name);
    cross->howToClose = nullptr;
    Finger::Tap({200, 0});
    EXPECT_FALSE(o->Active());
}

TEST_F(SmallWidgets, FingersBecomeEvents) {
    auto o = Make("{image, class: VViewEventHandler, size: 400}");
    VEventManager::Instance()->Listen<GameEvents::EngineEvent>([&](auto& e) {
        EXPECT_EQ(e.trigger, o);
        // Counted from the middle of the screen, so the expected numbers don't depend on how wide
        // the screen is.
        heard += Format("{0} {1}, ", e.eventType, e.data.x - Screen::width / 2);
    });
    Finger({}).Slide({40, 0}, 1).Lift();
    EXPECT_EQ(heard, "PointerDown 0, BeginDrag 40, Drag 40, PointerUp 40, PointerClick 40, ");
}

TEST_F(SmallWidgets, OneDotIsLit) {
    auto pages = Instantiate<VPageIndicator>("Widgets/VPageIndicator");
    // One letter for each dot: O is lit, o is unlit, and a dash is a dot that exists but is
    // hidden. The search has to include hidden objects for the dash to appear.
    auto dots = [&] {
        std::string all;
        for (auto& dot : pages->object->GetBelow<Image>(true))
            all += !dot->object->Active() ? '-' : dot->sprite == "@round.buy" ? 'O' : 'o';
        return all;
    };
    pages->SetCount(1);
    pages->SetIndex(0);
    pages->SetCount(3);
    EXPECT_EQ(dots(), "Ooo");
    // Fewer pages hide the dots that are left over and keep them for later, hence the two dashes.
    pages->SetCount(1);
    EXPECT_EQ(dots(), "O--");
    pages->SetCount(3);
    pages->SetIndex(2);
    EXPECT_EQ(dots(), "ooO");
    // The index counts from 0, so with three pages 3 is one too far. The failed call must leave
    // the lit dot as it was.
    EXPECT_THROW(pages->SetIndex(3), Error);
    EXPECT_EQ(dots(), "ooO");
}

TEST_F(SmallWidgets, ASelectorStopsAtItsEnds) {
    auto selector = Instantiate<CollectionControl>("Widgets/CollectionControl");
    selector->OnValueChanged = loose([&](int i) { heard += Format("{0}={1} ", i, selector->Value()); });
    selector->Init({"x"});
    // Init tells the listener what it has chosen, and a start beyond the end becomes the last
    // choice: 5 of three gives "2=c".
    selector->Init({"a", "b", "c"}, 5);
    EXPECT_FALSE(selector->BtnNext->Press());
    // Press returns false once the button can't be used, which ends the loop at the first choice.
    while (selector->BtnPrev->Press()) {}
    selector->BtnNext->Press();
    EXPECT_EQ(heard, "0=x 2=c 1=b 0=a 1=b ");
}

TEST_F(SmallWidgets, AGroupStandsForItsFirstPart) {
    // The group has a fixed order of parts that may stand for it, and this test destroys them one
    // after the other to see which comes next. The linked root goes first and the object itself is
    // what remains in the end. The key "price" is there twice on purpose.
    auto o = Make(R"(
{node, class: [ControlGroup, ControlGroupExtendNodes], nodes: [{Key: price, Value: all/cost}, {Key: price, Value: all}]}:
- links: {root: all}
- unseen: [button, imgContent, imgFrame, imgBackground, imgSubContent, txtContent]
- {node: all}:
  - {label: cost})");
    auto group = o->Get<ControlGroup>();
    EXPECT_FALSE(group->subGroup);
    for (const char* name : {"all", "button", "imgContent", "txtContent"}) {
        EXPECT_EQ(group->Root()->name, name);
        if (name == std::string("all")) {
            auto more = o->Get<ControlGroupExtendNodes>();
            // Of the two nodes under "price" the one that has a Text is found. The key is matched
            // with its case, and a type that neither node has finds nothing.
            EXPECT_EQ(more->FindNode<Text>("price"), o->FindBelow<Text>("cost"));
            EXPECT_FALSE(more->FindNode("Price") || more->FindNode<Image>("price"));
        }
        Destroy(group->Root());
    }
    EXPECT_EQ(group->Root(), o);
}

TEST_F(SmallWidgets, AStickStaysWithinItsRadius) {
    auto stick = Make("{image, class: VJoyStick, size: 100, position: [-300, 100]}")->Get<VJoyStick>();
    auto tell = [this](const char* what) {
        return loose([=, this](Vector2 axis) { heard += Format("{0} {1:F1} {2:F1}, ", what, axis.x, axis.y); });
    };
    stick->OnJoyStickTouchBegin += tell("begin");
    stick->OnJoyStickTouchMove += tell("move");
    stick->OnJoyStickTouchEnd += tell("end");
    World::Frame();
    Finger finger({-300, 100});
    // Both slides are relative and the radius is half the size, 50. The first gives 25 / 50 = 0.5
    // upwards. After the second the finger is 80 to the right, which is cut to 50, so the axis is
    // 1 and the stick stands at -300 + 50 = -250.
    finger.Slide({0, 25}, 1).Slide({80, -25}, 1);
    EXPECT_EQ(stick->object->position, Vector3(-250, 100));
    finger.Lift();
    // The end still tells the last axis. After that the stick is back in its place and its axis is
    // zero.
    EXPECT_EQ(heard, "begin 0.0 0.5, move 0.0 0.5, move 1.0 0.0, end 1.0 0.0, ");
    EXPECT_EQ(stick->object->position, Vector3(-300, 100));
    EXPECT_EQ(stick->TouchedAxis(), Vector2());
}

TEST_F(SmallWidgets, ALayoutMovesByItsChildren) {
    auto o = Make(R"(
{column, class: VLayoutOffsetByChildCount, position: [100, 0],
 Offset: [[1, 2], [3, 4], [5, 6]], Spaces: [[10, 20], [30, 40], [50, 60]]})");
    struct {
        LayoutFlow flow;
        Vector2 position, spacing;
    } cases[] = {{LayoutFlow::Column, {101, 2}, {10, 10}},
                 {LayoutFlow::Grid, {103, 4}, {30, 40}},
                 {LayoutFlow::Row, {100, 0}, {0, 0}}};
    for (auto& c : cases) {
        SceneObject::Make("child", o);
        o->Get<LayoutGroup>()->flow = c.flow;
        o->Get<VLayoutOffsetByChildCount>()->Refresh();
        EXPECT_EQ(Vector2(o->position), c.position) << o->ChildCount();
        EXPECT_EQ(o->Get<LayoutGroup>()->spacing, c.spacing) << o->ChildCount();
    }
}

TEST_F(SmallWidgets, FadesShowAllTheirPicturesBeforeOneAgain) {
    AddTemplate("Fade", "{stack}: [{image: randomImg, size: 300}]");
    // Each call makes a new fade, so what has been shown already must be remembered outside the
    // single object. Otherwise three calls in a row could repeat a picture.
    auto shown = [&](List<std::string> sprites) {
        auto fade = Instantiate<VSceneChangeRandom>("Fade");
        fade->spriteList = std::move(sprites);
        fade->Init(VScreenFadeType::CURTAIN_FADE);
        return fade->randomImg->object->Active() ? fade->randomImg->sprite : "hidden";
    };
    for (int round = 0; round < 5; ++round) {
        Set<std::string> seen;
        for (int i = 0; i < 3; ++i) seen.Add(shown({"cat", "dog", "rabbit"}));
        EXPECT_EQ(seen.Count(), 3);
    }
    EXPECT_EQ(shown({"cat"}), "cat");
    EXPECT_EQ(shown({}), "hidden");
}

TEST_F(SmallWidgets, ACurveFollowsThePointsOfItsModifier) {
    auto o = Make(
        "{node, class: [CurveRenderer, VCUIBezierCurveModifier], pull1: [0, 80], pull2: [100, 80], end: [100, 0]}");
    // Point 16 lies at the middle of the curve, where a cubic Bézier is (p1 + 3 * p2 + 3 * p3 +
    // p4) / 8. Here x = (300 + 100) / 8 = 50 and y = (240 + 240) / 8 = 60. With the end at 180, x
    // becomes 480 / 8 = 60.
    auto middle = [&] { return o->Get<CurveRenderer>()->points[16]; };
    World::Frame();
    EXPECT_EQ(middle(), Vector3(50, 60));
    o->Get<VCUIBezierCurveModifier>()->bezierPoint4 = {180, 0};
    World::Frame();
    EXPECT_EQ(middle(), Vector3(60, 60));
}

TEST_F(SmallWidgets, ClipsArePlayedByName) {
    auto o = Make("{node, class: [Animation, AnimManualPlay], clip: pop}");
    o->Call("Play");
    EXPECT_EQ(o->Get<Animation>()->Playing(), "pop");
}

TEST_F(SmallWidgets, PagesAreRefreshedOnceTheyAreShown) {
    struct Page : VPageBase {
        // Notes whether the object was already active at the moment of the refresh. If Show
        // refreshed first and activated afterwards, this would stay false.
        void Refresh() override { wasShown = object->Active(); }
        bool wasShown = false;
    };
    auto page = Add<Page>();
    page->Hide();
    EXPECT_FALSE(page->object->Active());
    page->Show();
    EXPECT_TRUE(page->wasShown);
}
