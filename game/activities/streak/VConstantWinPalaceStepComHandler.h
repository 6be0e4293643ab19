// The palace's win streak in its levels: what they make of it, and its markers in the dialogs before and after them.
// Those show it as the player saw it last, and then how it has changed.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"

class PalaceStreakMarkers : public VMatch3::IEraseStepComponent {
public:
    void Init(Ref<VGameDialogBase> dialog, Shared<VMatch3::VEraseRuntimeData> runtime) override;
    CLICK(OnTap) { Send<ConstantWinEvents::ShowDetailDialog>(); }

protected:
    void Appear(const std::string& clip);  // then shows what has changed since he saw it last
    virtual void OnTimeIsUp() {}

private:
    void RefreshConstantWinNode(int wins);
    void ShowChange();
    void UpdateCountdown();

    NODE(SceneObject, NoConstantWinGo);  // there are no wins
    NODES(SceneObject, ConstantWinGo);   // one for each row of the streak
    OPTIONAL_NODE(Text, TxtTime);
    bool _hasAppeared = false;  // the dialogs let it appear twice
};

class VConstantWinPalaceStartComp : public PalaceStreakMarkers {
public:
    void PlayAppearAnimation() override { Appear("game_start_palace_constant_win_open"); }
    void PlayDisappearAnimation() override { PlayAnimation("game_start_palace_constant_win_close"); }

private:
    void OnTimeIsUp() override { object->SetActive(false); }  // after a level it stays, with what that has changed
};

class VConstantWinPalaceCompleteComp : public PalaceStreakMarkers {
public:
    void PlayAppearAnimation() override { Appear("game_complete_palace_constant_win_open"); }
    void PlayDisappearAnimation() override { PlayAnimation("game_complete_palace_constant_win_close"); }
};

class VConstantWinPalaceStepComHandler : public VMatch3::IEraseStepCompHandler {
public:
    bool IsEnable(VMatch3::VGameMode mode) const override { return mode == VMatch3::VGameMode::PALACE; }
    std::string ActivityTag() const override;
    Ref<VMatch3::IEraseStepComponent> TryLoadComponent(VMatch3::VEraseStep step, Ref<VGameDialogBase> dialog,
                                                       Shared<VMatch3::VEraseRuntimeData> runtime) override;
    void OnProcessPlayGame(int levelId, VMatch3::VEraseMapExtraData& settings) override;
    void OnPlayCancelled() override;
    std::optional<VMatch3::LevelStake> AtStake(const VMatch3::VEraseRuntimeData& play) const override;
    void OnProcessGameSuccess(Shared<VMatch3::VEraseRuntimeData> runtime) override;
    void OnProcessGameFail(Shared<VMatch3::VEraseRuntimeData> runtime, VMatch3::VEraseExitOption option) override;
};
