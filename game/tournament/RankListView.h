// The rows of a ranking, with the player's own in view.
#pragma once
#include "game/tournament/UIRankItemData.h"
#include "game/ui/scroll/UpDownListView.h"
#include "game/ui/widgets/BaseRankItemComponent.h"

class RankListView : public UpDownListView<BaseRankItemComponent, UIRankItemData> {};
