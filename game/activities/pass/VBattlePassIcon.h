// The battle pass on the home screen: how long the season runs, and what the last level has scored.
#pragma once
#include "game/activities/buttons/VEventButtonOTA.h"
#include "game/activities/pass/VBattlePassHelper.h"

class VBattlePassIcon : public VEventButtonOTA {
public:
    void UpdateUI() override;

private:
    void Start() override;
    void FollowSeason();
    std::string ActivityTag() const override { return VBattlePassHelper::ActivityTag; }
    std::string BundleName() const override { return VBattlePassHelper::GetCurBattlePassBundleName(); }
    bool IsBundleReady() const override { return VBattlePassHelper::IsResourceReady(BundleName()); }
    bool ShouldShowButton() const override;
    void ClickAction() override;
    void ShowDoublePoints();

    bool ShouldAddScore() const override { return VBattlePassHelper::HaveNewScore(); }
    void RefreshAddScoreUI() override;

    NODE(Image, Icon);
    NODE(Text, TxtAddScore);
    NODE(SceneObject, doublePoint);
};
