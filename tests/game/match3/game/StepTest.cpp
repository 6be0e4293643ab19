#include "game/match3/game/VEraseStepHelper.h"
#include "tests/Templates.h"

using namespace VMatch3;
struct LevelStep : Game {};

struct Badge : IEraseStepComponent {
    void Init(Ref<VGameDialogBase> d, Shared<VEraseRuntimeData>) override { dialog = d; }
    Ref<VGameDialogBase> dialog;
};
struct BadgeHandler : IEraseStepCompHandler {
    bool IsEnable(VGameMode mode) const override { return mode == VGameMode::PALACE; }
    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                              Shared<VEraseRuntimeData>) override {
        if (step != VEraseStep::GameStart) return nullptr;
        return SceneObject::Make("badge", dialog->object)->Add<Badge>();
    }
    void OnProcessGameSuccess(Shared<VEraseRuntimeData>) override { ++wins; }
    static inline int wins = 0;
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
    EXPECT_TRUE(load(VGameMode::NORMAL, VEraseStep::GameStart).empty());
    EXPECT_TRUE(load(VGameMode::PALACE, VEraseStep::GameComplete).empty());
    auto badges = load(VGameMode::PALACE, VEraseStep::GameStart);
    ASSERT_EQ(badges.Count(), 1);
    EXPECT_EQ(static_cast<Badge&>(*badges[0].operator->()).dialog, dialog);
    VEraseStepHelper::OnProcessGameSuccess(nullptr);
    EXPECT_EQ(BadgeHandler::wins, 1);

    SceneObject::Make("corner", dialog->object);
    auto loaded = VEraseStepHelper::LoadComponentTemplate("Badge", dialog->object, "corner");
    EXPECT_EQ(loaded->object->Parent()->name, "corner");
}
