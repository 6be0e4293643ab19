// One of those who race: in his lane, or in the result.
#pragma once
#include "game/shell/profile/VPlayerFace.h"
#include "game/tournament/UIRankItemData.h"

class VMainRaceRankItemInfo : public VComponentBase {
public:
    void Init(const Shared<UIRankItemData>& row);  // none: he is not there

    // ---- in a lane ----
    void PlaceAt(float part) { runner->position.x = LengthOfLane * part; }  // 0 is last, 1 is first
    void RunTo(float part);
    void ShowLeader(bool isLeader) { leaderMark->SetActive(isLeader); }
    PROP(float, LengthOfLane) = 0;

protected:
    NODE(VPlayerFace, player);
    NODE(Text, num);
    NODE(SceneObject, selfBgObj);
    OPTIONAL_NODE(SceneObject, runner, leaderMark);
};
