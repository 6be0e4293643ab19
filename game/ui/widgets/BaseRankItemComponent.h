// A row of a ranking.
#pragma once
#include "game/ui/scroll/UpDownListItem.h"

class UIRankItemData;

class BaseRankItemComponent : public UpDownListItem<UIRankItemData> {};
