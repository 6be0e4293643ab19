// Tells what a new version brought, and hands out its gift.
#pragma once
#include "engine/ui/ScrollRect.h"
#include "game/tables/defs/VTableVersionUpdate.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

using MutableUpdateEntry = VTableVersionUpdate::Entry;

class MainUpdateIntroductionDialog : public VGameDialogBase {
public:
    static constexpr float hideArrowHeight = 40, showMaskHeight = 50;

    void Init(Row<MutableUpdateEntry> entry);  // the gift is the player's from now on
    void OnAppearFinished() override;
    void ValueChanged();
    CLICK(OnClickReward);

private:
    void GrantGiveaway(Row<MutableUpdateEntry> entry);
    void ShowScrollHints(float contentHeight);
    float ViewportHeight() const { return scrollRect->ViewRect()->Size().y; }

    NODE(Text, titleText, txtIntro);
    NODE(Image, updateImg);
    NODE(VSimpleRewardItem, rewardItem);
    NODE(ScrollRect, scrollRect);
    NODE(SceneObject, noGiveaway, arrow, bottomMask);

    bool _canClick = false;
};
