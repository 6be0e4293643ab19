// The home screen's button of the clubs' contest. Each kind of it has its own.
#pragma once
#include "game/activities/buttons/VEventButtonOTA.h"

class VBrandTourButton : public VEventButtonOTA {
protected:
    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    int GetCountDown() const override;
    void UpdateCountDownUI() override;
    void UpdateOtherUI() override;
    bool ShouldAddScore() const override;
    void RefreshAddScoreUI() override;
    std::string BundleName() const override;
    bool IsBundleReady() const override;
    void ClickAction() override;

    PROP(bool, isPk) = false;
    NODE(Text, addScore, rank);
    NODE(Image, Icon);
    NODE(SceneObject, DisconnectRoot, RewardGo, place, rankFx, upAnimation);

private:
    ON(GameEvents::UserDataLoaded) { SetRank(); }
    ON(VBrandTourEvent::NotifySelfBrandRank) { SetRank(); }
    ON(VBrandTourEvent::SettlementCompleted) { UpdateUI(); }
    ON(VBrandTourEvent::NotifyPkDialogClose) { UpdateUI(); }
    bool IsItsKind() const;
    void ShowPlace(int index);
    void SetRank();       // as it is now
    Routine ClimbRank();  // after a level
};
