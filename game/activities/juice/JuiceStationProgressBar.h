// The station's points against those of all its orders, with a box at each number that brings one.
#pragma once
#include "game/activities/juice/JuiceMenu.h"
#include "game/runtime/VComponentBase.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class JuiceStationProgressBar;

class JuiceStationRewardBox : public VComponentBase {
public:
    void Init(const JuiceReward& reward, const Ref<JuiceStationProgressBar>& bar);
    bool IsCollected() const { return _isOpen; }
    bool TryOpenReward();  // true: it has just been reached
    CLICK(OnClick);

    JuiceReward reward;

private:
    void Show(bool isOpen);

    NODE(Text, Score);
    NODE(Image, OpenStatus, CloseStatus);

    Ref<JuiceStationProgressBar> _bar;
    bool _isOpen = false;
};

class JuiceStationProgressBar : public VComponentBase {
public:
    void Init();
    void OnMakeJuiceFinish(Action finished);  // it rises, and shows what was reached
    void OnClickRewardBox(const Ref<JuiceStationRewardBox>& box);
    Ref<SceneObject> Head() const { return HeadLight; }  // where it ends now

private:
    float Fraction() const;
    void PlaceHead(float fraction);
    void ShowReached(const Action& finished);

    NODE(Image, ProgressFiller);
    NODE(SceneObject, HeadLight);
    NODE(Text, MyCollectionScore);
    NODE(JuiceStationRewardBox, RewardBoxTemplate);
    NODE(VSimpleRewardBubble, RewardBubble);

    List<Ref<JuiceStationRewardBox>> _boxes;
};
