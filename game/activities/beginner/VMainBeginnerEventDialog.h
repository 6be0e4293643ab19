// The road through a new player's first days: its events, where he stands, and the chest at its end.
#pragma once
#include "game/activities/beginner/VMainBeginnerEventItem.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VMainBeginnerEventDialog : public VGameDialogBase {
public:
    void Init(bool fromPopup);        // the queue of dialogs shows him the step to the event that has just begun
    void Leave(Callback<> callback);  // closes it for what he has chosen

    CLICK(OnClickStartGame);
    CLICK(OnClickReward);
    void OnClose() override;
    void OnAppearFinished() override;

private:
    void ClaimReward();
    void PlaceMarker(int started);
    Routine ShowNews();

    NODES(VMainBeginnerEventItem, compItems);  // one for each event but the first
    NODES(SceneObject, goStopArray);           // where he stands when so many of them have begun
    NODE(SceneObject, goPlayer, goChest, goOpenChestIcon);
    NODE(VSimpleRewardBubble, cpBubble);
    bool _canClick = false, _fromPopup = false;
    int _started = 0;
    ChestRewards::Items _reward;  // that it has just paid
};
