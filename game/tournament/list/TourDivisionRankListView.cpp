#include "game/tournament/list/TourDivisionRankListView.h"

#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/list/VTourDivisionTitleItem.h"

TYPE_NAME(TourDivisionRankListView, "TourDivisionRankListView");

void TourDivisionRankListView::Init(List<Shared<UIRankItemData>> rankDataList, int selfIndex, int specialIndex) {
    bool isUp = false, isDown = false;
    VTournamentHelper::CheckShowUpOrDown(isUp, isDown);
    _lastUp = isUp ? VTournamentHelper::TableDivisionUp() : 0;
    _firstDown = isDown ? VTournamentHelper::TableDivisionDown() : 0;
    ClimbingRankListView::Init(std::move(rankDataList), selfIndex, specialIndex);
}

int TourDivisionRankListView::GetDataIndexByListViewIndex(int index) const {
    if (index == UpLine() || index == DownLine()) return -1;
    return index - (HasUp() && index > UpLine()) - (HasDown() && index > DownLine());
}

int TourDivisionRankListView::GetListViewIndexByDataIndex(int index) const {
    return index + (HasUp() && index >= _lastUp) + (HasDown() && index >= _firstDown - 1);
}

Shared<ListRow> TourDivisionRankListView::OnGetItemByIndex(ListView& listView, int index) {
    Shared<ListRow> row = ClimbingRankListView::OnGetItemByIndex(listView, index);
    if (!row) return row;
    if (auto line = row->object->Get<VTourDivisionTitleItem>()) {
        const bool isUp = index == UpLine();
        line->Show(isUp, isUp ? _lastUp : _firstDown);
    }
    return row;
}
