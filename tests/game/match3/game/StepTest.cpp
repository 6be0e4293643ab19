#include "game/match3/game/VEraseStepHelper.h"
#include "game/runtime/RoutineExtensions.h"
#include "tests/Templates.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;
struct LevelStep : Game {
    static Shared<VEraseRuntimeData> Play(VGameMode mode, Shared<VEraseMapExtraData> settings = nullptr) {
        const VEraseRuntimeData::Pages pages{Shared<VEraseMapData>::Make(PageOf(2, 1))};
        return Shared<VEraseRuntimeData>::Make(1, pages, List<ReplaceBooster>(), std::move(settings), mode, true);
    }
};

struct Badge : IEraseStepComponent {
    void Init(Ref<VGameDialogBase> d, Shared<VEraseRuntimeData>) override { dialog = d; }
    void OnMoveMade() override { ++moves; }
    std::optional<Routine> TakeReward(double&, bool) override { return ShowReward(); }
    Routine ShowReward() {
        seen += "opens ";
        co_await Seconds(1);
        seen += "closes ";
    }
    static inline std::string seen;
    Ref<VGameDialogBase> dialog;
    int moves = 0;
};
struct BadgeHandler : IEraseStepCompHandler {
    bool IsEnable(VGameMode mode) const override { return mode == VGameMode::EXTRALEVEL; }
    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                              Shared<VEraseRuntimeData>) override {
        if (step != VEraseStep::GameStart) return nullptr;
        return SceneObject::Make("badge", dialog->object)->Add<Badge>();
    }
    void OnProcessPlayGame(int levelId, VEraseMapExtraData& settings) override { settings.Note(levelId); }
    void OnProcessGameSuccess(Shared<VEraseRuntimeData> play) override { wins += *play->Noted<int>(); }
    std::string ActivityTag() const override { return "badges"; }
    std::optional<LevelStake> AtStake(const VEraseRuntimeData&) const override { return LevelStake{.count = 3}; }
    static inline int wins = 0;
};

// Everything that it does fails.
struct BrokenBadge : Badge {
    void OnMoveMade() override { throw Error("no move"); }
    std::optional<Routine> TakeReward(double&, bool isFirst) override {
        if (!isFirst) throw Error("no reward");
        return ShowNothing();
    }
    Routine ShowNothing() {
        co_await NextFrame();
        throw Error("no dialog");
    }
    Routine TryPlayAnimation() override {
        co_await NextFrame();
        throw Error("no clip");
    }
};
struct BrokenHandler : BadgeHandler {
    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep, Ref<VGameDialogBase>, Shared<VEraseRuntimeData>) override {
        throw Error("no component");
    }
    void OnProcessPlayGame(int, VEraseMapExtraData&) override { throw Error("no note"); }
    void OnProcessGameSuccess(Shared<VEraseRuntimeData>) override { throw Error("no win"); }
    std::string ActivityTag() const override { return "broken"; }
    std::optional<LevelStake> AtStake(const VEraseRuntimeData&) const override { throw Error("no stake"); }
};

TEST_F(LevelStep, BringsWhatFeaturesAddToADialog) {
    AddTemplate("Badge", "{node}");
    EXPECT_TRUE(VEraseStepHelper::Register(Shared<BadgeHandler>::Make()));
    EXPECT_FALSE(VEraseStepHelper::Register(Shared<BadgeHandler>::Make()));
    EXPECT_TRUE(Logged("[VEraseLevelHelper] comp:BadgeHandler already added !"));

    auto dialog = Add<VGameDialogBase>("dialog");
    auto load = [&](VGameMode mode, VEraseStep step) {
        return VEraseStepHelper::TryLoadEraseStepComps(mode, step, dialog);
    };
    EXPECT_TRUE(load(VGameMode::CHALLENGE, VEraseStep::GameStart).empty());
    EXPECT_TRUE(load(VGameMode::EXTRALEVEL, VEraseStep::GameComplete).empty());
    auto badges = load(VGameMode::EXTRALEVEL, VEraseStep::GameStart);
    ASSERT_EQ(badges.Count(), 1);
    EXPECT_EQ(static_cast<Badge&>(*badges[0].operator->()).dialog, dialog);

    SceneObject::Make("corner", dialog->object);
    auto loaded = VEraseStepHelper::LoadComponentTemplate("Badge", dialog->object, "corner");
    EXPECT_EQ(loaded->object->Parent()->name, "corner");
}

TEST_F(LevelStep, AFeatureThatFailsStopsNeitherTheLevelNorTheOthers) {
    VEraseStepHelper::Register(Shared<BadgeHandler>::Make(), 2);
    VEraseStepHelper::Register(Shared<BrokenHandler>::Make(), 1);
    auto settings = Shared<VEraseMapExtraData>::Make();
    auto play = Play(VGameMode::EXTRALEVEL, settings);
    VEraseStepHelper::OnProcessPlayGame(play->gameMode, 7, *settings);
    VEraseStepHelper::OnProcessGameSuccess(play);
    VEraseStepHelper::OnProcessGameSuccess(Play(VGameMode::CHALLENGE));
    EXPECT_EQ(BadgeHandler::wins, 7);
    EXPECT_EQ(VEraseStepHelper::AtStake("badges", *play)->count, 3);
    EXPECT_TRUE(VEraseStepHelper::IsGuest("broken"));
    EXPECT_FALSE(VEraseStepHelper::AtStake("broken", *play));
    EXPECT_FALSE(VEraseStepHelper::IsGuest("nobody"));

    auto dialog = Add<VGameDialogBase>("dialog");
    auto shown = VEraseStepHelper::TryLoadEraseStepComps(play->gameMode, VEraseStep::GameStart, dialog);
    ASSERT_EQ(shown.Count(), 1);
    shown.insert(shown.begin(), Add<BrokenBadge>("broken"));
    VEraseStepHelper::Tell(shown, &IEraseStepComponent::OnMoveMade);
    EXPECT_EQ(static_cast<Badge&>(*shown[1].operator->()).moves, 1);
    bool isOver = false;
    RoutineExtensions::Execute(VEraseStepHelper::PlayAnimations(shown), loose([&] { isOver = true; }));
    World::Run(0.1);
    EXPECT_TRUE(isOver);
    for (const char* call : {"note", "win", "stake", "component", "move", "clip"})
        EXPECT_TRUE(Logged(Format("no {0}", call))) << call;
}

TEST_F(LevelStep, RewardsAreShownOneAfterTheOtherAlsoWhenTheirDialogIsGone) {
    Badge::seen.clear();
    const VEraseStepHelper::Components guests{Add<BrokenBadge>("fails later"), Add<Badge>("first"),
                                              Add<BrokenBadge>("fails at once"), Add<Badge>("second")};
    double seconds = 1;
    List<Routine> rewards = VEraseStepHelper::TakeRewards(guests, seconds);
    for (auto& guest : guests) Destroy(guest->object);
    VEraseStepHelper::ShowInTurn(std::move(rewards), loose([] { Badge::seen += "home"; }));
    World::Run(1.5);
    EXPECT_EQ(Badge::seen, "opens closes opens ");
    World::Run(1);
    EXPECT_EQ(Badge::seen, "opens closes opens closes home");
    for (const char* call : {"reward", "dialog"}) EXPECT_TRUE(Logged(Format("no {0}", call))) << call;
}
