// A row of a leaderboard: content/Widgets/Rank_Row.yaml.
#pragma once
#include "game/shell/profile/VPlayerFace.h"
#include "game/tournament/UIRankItemData.h"
#include "game/tournament/VRankPlace.h"
#include "game/ui/widgets/BaseRankItemComponent.h"

class RankItemBase : public BaseRankItemComponent {
public:
    void SetItemData(int index, Shared<UIRankItemData> data) override;

protected:
    NODE(VRankPlace, place);
    NODE(VPlayerFace, player);
    NODE(Text, score);
    NODE(SceneObject, selfBg);
};
