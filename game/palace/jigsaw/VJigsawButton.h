// The way to the jigsaw, on the home screen and on the palace's map. Its dot says that a quest was reached
// since he last looked, or that he can lay a piece.
#pragma once
#include "game/activities/buttons/VEventButtonOTA.h"

class VJigsawButton : public VEventButtonOTA {
    std::string ActivityTag() const override;
    std::string BundleName() const override;
    bool ShouldShowButton() const override;
    void ClickAction() override;
    void UpdateCountDownUI() override;
    void UpdateOtherUI() override { UpdateDotTips(); }
    void UpdateDotTips();

    ON(JigsawEvents::RefreshJigsawEventState) { UpdateUI(); }
    ON(JigsawEvents::UpdatePalacePuzzleState) { UpdateUI(); }
    ON(JigsawEvents::PuzzleEventFinish) { UpdateUI(); }
    ON(JigsawEvents::CheckJigsawButtonRedMark) { UpdateDotTips(); }
    NODE(SceneObject, DotTips);
};
