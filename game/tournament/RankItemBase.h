// A row of a leaderboard. NOT THERE YET: medals, backgrounds, names and the avatar; it shows the plain score.
#pragma once
#include "game/tournament/UIRankItemData.h"
#include "game/ui/widgets/BaseRankItemComponent.h"

class RankItemBase : public BaseRankItemComponent {
public:
    NODE(Text, score);

    void SetItemData(int index, Shared<UIRankItemData> data) override {
        BaseRankItemComponent::SetItemData(index, data);
        if (data) score->text = std::to_string(data->score);
    }
};
