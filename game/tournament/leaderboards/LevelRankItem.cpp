#include "game/tournament/leaderboards/LevelRankItem.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(LevelRankItem, "LevelRankItem");

void LevelRankItem::SetItemData(int index, Shared<UIRankItemData> data) {
    RankItemBase::SetItemData(index, data);
    if (data) VLocalizeLabel::SetText(score, "TID_CODE_LEVEL", data->score);
}
