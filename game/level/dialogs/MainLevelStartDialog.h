// What the dialog before a main level and the one after its loss share: the ways to start.
#pragma once
#include "game/level/dialogs/VM3StartBaseDialog.h"

class MainLevelStartDialog : public VM3StartBaseDialog {
protected:
    void ShowCoinsOrGoals();
    void PlayDisappear();
    void ShowEventsAnew() override;
    void StartLevel(const Boosters& boosters, bool endLastGame);
    void StartAfterVideo(bool isPreGame);
    bool _isLeaving = false;  // for a level, or for the video before it: no second way leads there

private:
    NODE(SceneObject, targetParent, gold);
    OPTIONAL_NODE(SceneObject, randomBoosterObj);
    RoutineHandle _withoutAnAdvert;
};
