// How far the player is in the event that pays points for won levels, beside a level's dialogs: a number and a chest.
// Before a level a tap on it explains the event. After one it goes on from the points that he had before.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VBeatLevelChestNode : public VMatch3::IEraseStepComponent {
public:
    void Init(bool clickOpenDialog);
    void Init(Ref<VGameDialogBase> dialog, Shared<VMatch3::VEraseRuntimeData> runtime) override;
    void SetBeforeProcess();                           // as it was before the win
    virtual bool SyncProcess();                        // adds the win's points; whether a reward display follows
    void HideStuff() { chestRoot->SetActive(false); }  // as the reward display shows the chest
    void PlayAppearAnimation() override;
    void PlayDisappearAnimation() override;
    bool GoesOnByItself() const override;
    std::optional<Routine> TakeReward(double& seconds, bool isFirst) override;
    CLICK(OnClick);

protected:
    static constexpr float CLIP_UNTIL_NUMBER = 0.16f;  // the number changes in the middle of its clip
    virtual void ShowPoints(int points);
    void Write(int points, int size);

    NODE(Text, progress);
    NODE(SceneObject, chestRoot);
    NODE(VCountdownLabel, timeRoot);
    PROP(std::string, addAniName) = "Beat_level_node_add";
    PROP(std::string, aniAppear) = "Beat_level_node_appear";
    PROP(std::string, aniDisappear) = "Beat_level_node_dsiappear";

private:
    Routine ShowReward();

    bool _clickOpenDialog = false;
};
