// The first-win event around a palace level: before it the chest that waits, after it the chest that was won.
#pragma once
#include "engine/ui/Image.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/playerdata/FlyingReward.h"

namespace VMatch3 {
class VGamePalaceCompleteDialog;
}

class VFirstWinStartComp : public VMatch3::IEraseStepComponent {
public:
    void Init(Ref<VGameDialogBase> dialog, Shared<VMatch3::VEraseRuntimeData> runtime) override;
    CLICK(OnTap) { Send<FirstWinEvents::OpenEventDialog>(); }
    void PlayAppearAnimation() override;
    void PlayDisappearAnimation() override { PlayAnimation("palace_first_win_game_start_node_disappear"); }

private:
    void Appear();
    NODE(SceneObject, ActiveIcon, InActiveIcon);  // the first try, and every other
    NODE(Image, ExtraIcon);
    NODE(Text, ExtraTxt);
    bool _isFirstTry = false;
    bool _hasAppeared = false;  // its dialog asks twice
};

class VFirstWinCompleteComp : public VMatch3::IEraseStepComponent {
public:
    void Init(Ref<VGameDialogBase> dialog, Shared<VMatch3::VEraseRuntimeData> runtime) override;
    void TakeOver(List<FlyingReward> won) { _rewards = std::move(won); }
    Routine TryPlayAnimation() override;

private:
    NODE(SceneObject, FxGo);
    Ref<VMatch3::VGamePalaceCompleteDialog> _dialog;
    List<FlyingReward> _rewards;  // that the chest has brought; their counters hold until the dialog goes
};

class VFirstWinStepCompHandler : public VMatch3::IEraseStepCompHandler {
public:
    bool IsEnable(VMatch3::VGameMode mode) const override { return mode == VMatch3::VGameMode::PALACE; }
    std::string ActivityTag() const override;
    Ref<VMatch3::IEraseStepComponent> TryLoadComponent(VMatch3::VEraseStep step, Ref<VGameDialogBase> dialog,
                                                       Shared<VMatch3::VEraseRuntimeData> runtime) override;
    void OnProcessPlayGame(int levelId, VMatch3::VEraseMapExtraData& settings) override;
    std::optional<VMatch3::LevelStake> AtStake(const VMatch3::VEraseRuntimeData& play) const override;
    void OnProcessGameSuccess(Shared<VMatch3::VEraseRuntimeData> runtime) override;

private:
    List<FlyingReward> _won;  // until the result shows it
};
