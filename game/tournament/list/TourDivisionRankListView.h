// The list of a tournament with divisions: a line below the places that move up, and one above those that move down.
#pragma once
#include "game/tournament/list/ClimbingRankListView.h"

class TourDivisionRankListView : public ClimbingRankListView {
public:
    void Init(List<Shared<UIRankItemData>> rankDataList, int selfIndex, int specialIndex = -1) override;

    int ListCount() const override { return RowCount() + HasUp() + HasDown(); }
    int GetDataIndexByListViewIndex(int index) const override;
    int GetListViewIndexByDataIndex(int index) const override;
    Shared<ListRow> OnGetItemByIndex(ListView& listView, int index) override;

private:
    // Lines beyond the last row are left out.
    bool HasUp() const { return _lastUp > 0 && _lastUp <= RowCount(); }
    bool HasDown() const { return _firstDown > 0 && _firstDown <= RowCount(); }
    int UpLine() const { return HasUp() ? _lastUp : -1; }  // in the list
    int DownLine() const { return HasDown() ? _firstDown - 1 + HasUp() : -1; }

    int _lastUp = 0, _firstDown = 0;  // places, from 1; 0: nobody moves there
};
