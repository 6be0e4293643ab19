// The tournament's button on the home screen. Each kind of tournament has its own.
#pragma once
#include "game/activities/buttons/VEventButton.h"

class VTournamentButton : public VEventButton {
public:
    void UpdateTipsUi();  // on entering the home screen: forgets points that no tip shows yet
    CLICK(OnClickButton);

protected:
    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    int GetCountDown() const override;
    void UpdateCountDownUI() override;
    void UpdateOtherUI() override;
    bool ShouldAddScore() const override;
    void RefreshAddScoreUI() override;
    void OnAnimationFinished() override;
    void Start() override;

    PROP(std::string, tourmentType) = "common";  // the beginning of its type
    NODE(Text, addScore);
    NODE(Image, Icon);
    OPTIONAL_NODE(Text, rankText);
    OPTIONAL_NODE(SceneObject, chestTips);  // a chest on the way can be opened
    NODE(SceneObject, tipObj);              // seen while there is no network

private:
    bool IsItsType() const;
    void UpdateRankUi(bool isBeforeFlight);
};
