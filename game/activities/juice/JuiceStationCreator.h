// The juice maker: a juicer for each colour, and the button that makes the selected order.
#pragma once
#include "game/activities/juice/JuiceStationJuicer.h"
#include "game/activities/juice/JuiceStationProgressBar.h"

class MainJuiceStationDialog;

class JuiceStationCreator : public VComponentBase {
public:
    void Init(const Ref<MainJuiceStationDialog>& dialog);
    void OnSelectChange(const JuiceOrder& order);
    CLICK(OnClickMakeOrder);

private:
    void TriggerCollectOrder();
    void TriggerProgressUpdated();

    NODE(SceneObject, MessageBubble, StoryRole);
    NODE(Text, SpeechMessage);
    NODES(JuiceStationJuicer, JuicerArray);
    NODE(JuiceStationProgressBar, ProgressBar);

    JuiceOrder _order;
    std::optional<bool> _couldBeMade;  // the order selected before; none: that was made
    Ref<MainJuiceStationDialog> _dialog;
};
