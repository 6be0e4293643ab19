#include "engine/host/Input.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Screen.h"
#include "game/runtime/GameUtils/Rects.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/ui/VUIManager.h"

using namespace GameUtils;

namespace {
struct Mark : Component {};

struct SceneUtils : Game {
    static Node Below(const Node& parent, const char* name = "node") { return SceneObject::Make(name, parent); }
    Node root = SceneObject::Make("root");
};

struct SlidingLayout : Game {
    SlidingLayout() {
        layout->flow = LayoutFlow::Row;
        layout->spacing = {};
        layout->align = {0, 0.5f};
        layout->object->Add<Rect>()->size = {300, 100};
        for (Node& child : children) {
            child = SceneObject::Make("child", layout->object);
            child->Add<Rect>();
            child->Add<LayoutElement>();
        }
        World::Frame();
    }
    Ref<LayoutGroup> layout = Add<LayoutGroup>();
    Node children[3];
    std::string heard;
    Callback<bool> finished = loose([this](bool wasEnabled) { heard += wasEnabled ? "on " : "off "; });
};
}  // namespace

TEST_F(SceneUtils, ASearchPrefersChildrenAndThenTheFirstBranch) {
    Node first = Below(root), second = Below(root), deep = Below(Below(first), "x"), shallow = Below(second, "x");
    first->SetActive(false);
    deep->Add<Mark>();
    shallow->Add<Mark>();
    root->Add<Mark>();
    EXPECT_EQ(FindChildRecursive(root, "x"), deep);
    EXPECT_FALSE(FindChildTransform(root, "x"));
    EXPECT_EQ(FindChildTypeRecursive<Mark>(root)->object, deep);

    Node plain = Below(root, "x"), marked = Below(root, "x"), last = Below(root, "x");
    EXPECT_EQ(FindChildRecursiveNameAndType<Mark>(root, "x")->object, deep);
    marked->Add<Mark>();
    last->Add<Mark>();
    EXPECT_EQ(FindChildTransform(root, "x"), plain);
    EXPECT_EQ(FindChildRecursiveNameAndType<Mark>(root, "x")->object, marked);
    EXPECT_EQ(FindChildRecursive(root, "x"), last);

    List<Ref<Mark>> all, active;
    EXPECT_EQ(FindChildTypeRecursive(root, all).front()->object, deep);
    EXPECT_EQ(FindChildTypeRecursiveActive(root, active)[1]->object, shallow);
    EXPECT_TRUE(FindChildTypeRecursiveActive(deep, active = {}).empty());
}

TEST_F(SceneUtils, ObjectsCompareInTreeOrder) {
    Node a = Below(root), inA = Below(Below(a)), b = Below(root), other = SceneObject::Make("other");
    const List<Node> order{root, a, inA, b, other, Below(other)};
    for (int i = 0; i < order.Count(); ++i)
        for (int j = 0; j < order.Count(); ++j)
            EXPECT_EQ(CompareHierarchy(order[i], order[j]) <=> 0, i <=> j) << i << j;
    EXPECT_EQ(CompareHierarchy(inA, root), 3);
}

TEST_F(SceneUtils, ChangesReachAllBelow) {
    Node button = Below(root), label = Below(button), hidden = Below(root);
    for (const Node& o : {button, label, hidden}) o->Add<Image>();
    button->Add<Button>();
    hidden->SetActive(false);
    SetLayerRecursive(root, 5);
    SetRenderLayerAndOrder(root, SortingLayer::Effect, 3);
    DisableRaycastTargetRecursive(root);
    std::string all;
    for (auto& image : root->GetBelow<Image>(true))
        all += Format("{0}{1}{2} ", image->object->layer, image->order, image->raycastTarget ? "+" : "-");
    EXPECT_EQ(all, "53+ 53- 50- ");

    auto canvas = root->Add<Canvas>();
    Input::pointer = Screen::FromWorld({});
    EXPECT_TRUE(IsPointerOverUIObject(canvas));
    EXPECT_FALSE(IsPointerOverUIObject(Add<Canvas>()));
    RemoveAllChildren(root);
    EXPECT_FALSE(IsPointerOverUIObject(canvas));
    EXPECT_FALSE(hidden);
}

TEST_F(SceneUtils, WhatPlayersWroteIsShownInTheFontOfTheTheme) {
    auto name = root->Add<Text>();
    name->font = "Fonts/digits";
    ReplaceSystemChsFont(name);
    ReplaceSystemChsFont(nullptr);
    EXPECT_EQ(name->font, "");
}

TEST_F(SceneUtils, ParticlesAreMeasuredAndStopped) {
    auto burst = root->Add<ParticleSystem>(), stream = Below(root)->Add<ParticleSystem>();
    burst->lifetime = 1;
    burst->duration = 9;
    EXPECT_EQ(ParticleSystemLength(root), 1);
    stream->rate = 5;
    stream->duration = 2;
    stream->startDelay = 0.5f;
    EXPECT_EQ(ParticleSystemLength(root), 2.5f);
    stream->loop = true;
    EXPECT_EQ(ParticleSystemLength(root), -1);
    stream->emission = false;
    EXPECT_EQ(ParticleSystemLength(root), 1);

    World::Run(0.1);
    StopParticalSystem(root);
    EXPECT_TRUE(burst->Particles().empty());
    PlayParticalSystem(root);
    World::Run(0.1);
    EXPECT_FALSE(burst->Particles().empty());
}

TEST_F(SceneUtils, ClipsAreMeasuredAndRewound) {
    auto mark = root->Add<Mark>();
    EXPECT_EQ(GetAnimationClipLength(mark, " "), 0);
    EXPECT_EQ(GetAnimationClipLength(mark, "none"), 0);
    EXPECT_EQ(GetAnimationClipLength(mark, "appear"), 0.3f);
    root->GetOrAdd<Animation>()->clip = "appear";
    ResetAnimation(root);
    World::Run(0.2);
    EXPECT_EQ(root->scale.x, 0);
}

TEST_F(SceneUtils, ATimerEndsWithItsObject) {
    int ticksOfTwo = 0, ticks = 0;
    ScheduleTimedCallback(root, 1, loose([&] { return ++ticksOfTwo == 2; }));
    ScheduleTimedCallback(root, 1, loose([&] { ++ticks; }));
    World::Run(3.5);
    Destroy(root);
    World::Run(2);
    EXPECT_EQ(ticksOfTwo, 2);
    EXPECT_EQ(ticks, 3);
}

TEST_F(SceneUtils, RectanglesAreMeasuredAndInset) {
    auto outer = root->Add<Rect>(), inner = Below(root)->Add<Rect>();
    root->position = {10, 0};
    root->scale = {2, 2, 2};
    inner->Fill();
    SetTop(SetRight(SetBottom(SetLeft(inner, 10), 20), 30), 40);
    EXPECT_EQ(GetRelativeBoundRect(root, inner), (Box{-40, -30, 60, 40}));
    EXPECT_EQ(GetWorldBoundRect(inner), (Box{-70, -60, 120, 80}));
    EXPECT_TRUE(Contains(outer, inner) && Contains(outer, outer));
    EXPECT_FALSE(Contains(inner, outer));
    root->scale.x = -2;
    EXPECT_EQ(GetWorldBoundRect(inner), (Box{-30, -60, 120, 80}));

    EXPECT_EQ(GetAdjustedBorders(root->Add<Image>(), {10, 50, 20, 150}, {0, 0, 200, 50}),
              (Borders{20, 12.5f, 40, 37.5f}));
}

TEST_F(SceneUtils, ABackgroundLeavesTheSafeArea) {
    Screen::safeArea = Box::Between({-900, -500}, {880, 530});
    auto background = Below(VUIManager::Instance()->contentTrans)->Add<Rect>();
    background->Fill();
    AntimatchIPX(background);
    EXPECT_EQ(background->WorldArea(), Screen::world);
}

TEST_F(SceneUtils, AMoveAlongOneAxisLeavesTheOtherAlone) {
    DoAnchoredPositionX(root->Add<Rect>(), 100, 1, true);
    World::Run(0.3);
    EXPECT_GT(root->position.x, 0);
    EXPECT_EQ(root->position.x, std::round(root->position.x));
    root->position.y = 7;
    World::Run(0.8);
    EXPECT_EQ(root->position, Vector3(100, 7));
}

TEST_F(SlidingLayout, ClosesAGapAndOpensItAgain) {
    PauseLayoutAndShrinkAlignOther(layout, 0.5f, true, {}, {children[1]});
    EXPECT_EQ(children[2]->WorldPosition().x, 100);
    World::Run(0.2);
    EXPECT_NEAR(children[2]->WorldPosition().x, 50, 45);
    EXPECT_FALSE(layout->IsEnabled());
    World::Run(0.4);
    EXPECT_EQ(children[2]->WorldPosition().x, 0);
    EXPECT_TRUE(layout->IsEnabled());

    PauseLayoutAndExpandAlignOther(layout, 0.5f, finished, {children[1]});
    World::Run(0.6);
    EXPECT_EQ(children[2]->WorldPosition().x, 100);
    EXPECT_EQ(heard, "on ");
    EXPECT_TRUE(children[1]->Get<LayoutElement>()->ignoreLayout);
    EXPECT_FALSE(layout->IsEnabled());
}

TEST_F(SlidingLayout, AnswersAtOnceWhenNothingMovesAndNeverWhenNothingIsLeft) {
    PauseLayoutAndShrinkAlignOther(layout, 0.5f, false, finished, {children[0], children[1], children[2]});
    EXPECT_TRUE(layout->IsEnabled());
    PauseLayoutAndShrinkAlignOther(layout, 0.5f, true, finished, {children[2]});
    EXPECT_EQ(heard, "on ");
}
