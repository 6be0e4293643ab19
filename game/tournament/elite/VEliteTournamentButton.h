// The elite tournament's button on the home screen.
#pragma once
#include "game/activities/buttons/VEventButton.h"

class VEliteTournamentButton : public VEventButton {
public:
    CLICK(OnClick);

protected:
    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    int GetCountDown() const override;
    void UpdateCountDownUI() override;
    void UpdateOtherUI() override;
    void Start() override;

    PROP(std::string, FirstTimeShowAnimation);  // once for each player on a phone
    NODE(Text, TxtRank);
    NODE(SceneObject, DisconnectRoot);

private:
    void ShowRank(int rank);
    static bool IsFirstTimeShow();  // true only once
};
