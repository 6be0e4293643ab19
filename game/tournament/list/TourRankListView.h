// The list of a tournament: with some room above the first row and below the last one.
#pragma once
#include "game/tournament/list/ClimbingRankListView.h"

class TourRankListView : public ClimbingRankListView {
public:
    int ListCount() const override { return RowCount() + 2; }
    int GetDataIndexByListViewIndex(int index) const override { return index <= RowCount() ? index - 1 : -1; }
    int GetListViewIndexByDataIndex(int index) const override { return index + 1; }
};
