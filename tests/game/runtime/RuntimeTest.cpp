/*
 * Tests the runtime base: logics registered by type name, the two kinds of singleton, and the
 * component helpers for animations, delays and buttons. Logics are created inactive and wake when
 * their object is activated, so start-up can register them first. The small types here record
 * calls in flags and logs, and Panel makes the helpers of its base callable from a test.
 */
#include "game/runtime/AnimationEventListener.h"
#include "game/runtime/VGameRuntimeBase.h"

namespace {
struct Runtime : VGameRuntimeBase<Runtime> {
    std::string Registered() const {
        std::string names;
        for (auto& [type, logic] : _logics) names += logic->object->name + " ";
        return names;
    }
};
// The flag shows when registerEvents has run, which is what waking means in these tests.
struct First : VLogicBase {
    void registerEvents() override { awake = true; }
    bool awake = false;
};
struct Second : VLogicBase {};
// AddLogicInactive finds the type by this text; the object it makes is named without the
// namespace.
TYPE_NAME(First, "Test::First");
TYPE_NAME(Second, "Second");

struct Twin : Singleton<Twin> {};
struct Plain : SingletonNew<Plain> {
    // The instance must already be set when Init runs, or asking for it here would lead to another
    // one.
    void Init() override { log += &Instance() == this ? "init " : "another "; }
    void UnInit() override { log += "end "; }
    // Static, so that the log outlives the instances it describes.
    static inline std::string log;
};

struct Panel : VComponentBase {
    using VComponentBase::BindBtns;
    using VComponentBase::PlayAnimation;
    using VComponentBase::PlayObjectAnimation;
    using VComponentBase::SafeDelay;
    CLICK(OnReward) { log += "reward "; }
    // Not a click handler, so a button of the same name stays unbound.
    CALLED(OnShared, text) { log += "shared "; }
    std::string log;
};
}  // namespace

TEST_F(Game, LogicsWakeWhenStartUpActivatesThem) {
    auto runtime = Runtime::Instance();
    EXPECT_FALSE(Runtime::GetLogic<First>());
    runtime->AddLogicInactive("Test::First");
    runtime->AddLogicInactive("Second");
    EXPECT_FALSE(runtime->AddLogicInactive("VNobodyBuiltItLogic"));
    EXPECT_TRUE(Log::Has("VNobodyBuiltItLogic"));
    auto first = Runtime::GetLogic<First>();
    EXPECT_FALSE(first->awake);
    first->object->SetActive(true);
    EXPECT_TRUE(first->awake);
    // The lookup wants the registered type itself; a base class does not find its derived logics.
    EXPECT_FALSE(Runtime::GetLogic<VLogicBase>());

    auto again = runtime->AddLogicInactive("Test::First");  // takes the place of the first
    EXPECT_EQ(Runtime::GetLogic<First>(), again.as<First>());
    EXPECT_EQ(runtime->Registered(), "First Second ");
    // This variant wakes at once and leaves the registered logic in place.
    auto loose = runtime->AddLogic<First>();
    EXPECT_TRUE(loose->awake);
    EXPECT_EQ(Runtime::GetLogic<First>(), again.as<First>());
}

TEST_F(Game, SingletonsExistOnce) {
    auto made = Twin::Instance();
    EXPECT_EQ(Twin::Instance(), made);
    auto placed = Add<Twin>();
    EXPECT_TRUE(Logged("Twin duplicated"));
    // The later one takes over although the duplicate is logged.
    EXPECT_EQ(Twin::Instance(), placed);
    Destroy(made->object);
    // The destroyed object had already been replaced, yet Instance() is now empty and makes no new
    // one.
    EXPECT_FALSE(Twin::Instance());  // for good

    Plain::Instance();
    Plain::DestroyInstance();
    EXPECT_FALSE(Plain::HasInstance());
    Plain::Instance();
    EXPECT_EQ(Plain::log, "init end init ");
}

TEST_F(Game, AnimationsCallBackWhenTheyAreOver) {
    auto panel = Add<Panel>();
    auto other = Add<Animation>();
    for (auto& o : {panel->object, other->object}) o->GetOrAdd<Animation>()->AddClip("open", 1);
    // The text is captured by value because the parameter is gone when the callback runs.
    auto note = [&](const char* what) { return [&, what] { panel->log += what; }; };
    // A missing clip counts as over at once: the callback runs and the length is 0. A missing
    // object, two lines below, gets no callback.
    EXPECT_EQ(panel->PlayAnimation("none", note("at once ")), 0);
    EXPECT_FALSE(panel->PlayObjectAnimation(other->object, "none", note("too ")));
    EXPECT_FALSE(panel->PlayObjectAnimation(nullptr, "open", note("never ")));
    EXPECT_EQ(std::exchange(panel->log, ""), "at once too ");

    VComponentBase::timeScale = 2;
    // With true the time scale stretches the wait, so the one-second clip ends at 2. The other
    // clip ends at 1, before the check at 1.5.
    EXPECT_EQ(panel->PlayAnimation("open", note("slow "), true), 2);
    EXPECT_TRUE(panel->PlayObjectAnimation(other->object, "open", note("other ")));
    World::Run(1.5);
    EXPECT_EQ(panel->log, "other ");
    EXPECT_TRUE(panel->object->Get<Animation>()->IsPlaying());
    World::Run(0.6);
    EXPECT_EQ(panel->log, "other slow ");
    // On an inactive object the callback does not come, even long after the clip's length.
    panel->object->SetActive(false);
    panel->PlayAnimation("open", note("nobody sees it "));
    World::Run(3);
    EXPECT_EQ(panel->log, "other slow ");
}

TEST_F(Game, ListenersHearTheEndOfAClip) {
    using common::tools::AnimationEventListener;
    auto animation = Add<Animation>();
    animation->AddClip("appear", 1);
    animation->AddClip("leave", 1);
    int ends = 0;
    auto count = loose([&] { ++ends; });
    // An empty name selects the clip appear. The same callback is added to it three times but
    // counts once per play below.
    for (std::string clip : {"", "leave", "appear", ""})
        EXPECT_EQ(AnimationEventListener::AddListener(animation, count, clip)->AnimationName,
                  clip.empty() ? "appear" : clip);
    for (int plays = 1; plays <= 2; ++plays) {
        animation->Play();
        World::Run(0.9);
        EXPECT_EQ(ends, plays - 1);
        World::Run(0.2);
        EXPECT_EQ(ends, plays);
    }
    EXPECT_FALSE(AnimationEventListener::AddListener(nullptr, count));
    EXPECT_FALSE(AnimationEventListener::AddListener(animation, count, "none"));
    EXPECT_TRUE(Logged("Animation==null"));
    EXPECT_TRUE(Logged("clip:none cant find ,or not have a clip!"));
}

TEST_F(Game, ASafeDelayReplacesTheOneBefore) {
    auto panel = Add<Panel>();
    for (std::string name : {"a", "b"}) panel->SafeDelay(1, [&, name] { panel->log += name; });
    World::Run(0.5);
    // Replaces b halfway through its delay, so c is the one that runs, at 1.5 seconds.
    panel->SafeDelay(1, [&] { panel->log += "c"; });
    World::Run(3);
    EXPECT_EQ(panel->log, "c");
}

TEST_F(Game, ButtonsAreBoundByTheirNames) {
    auto panel = Add<Panel>();
    auto button = [&](const char* name, Ref<SceneObject> parent) {
        return SceneObject::Make(name, parent)->Add<Button>();
    };
    auto reward = button("OnReward", panel->object);
    auto others = {button("OnShared", panel->object), button("title", panel->object)};
    auto hidden = SceneObject::Make("hidden", panel->object);
    auto below = button("OnReward", hidden);
    // Binding skips buttons below an inactive object. Showing it afterwards does not bind them, so
    // the second OnReward stays silent.
    hidden->SetActive(false);
    panel->BindBtns(panel->object);
    hidden->SetActive(true);
    reward->Press();
    below->Press();
    for (auto& b : others) b->Press();
    EXPECT_EQ(panel->log, "reward ");
}
