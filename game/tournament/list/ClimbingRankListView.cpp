#include "game/tournament/list/ClimbingRankListView.h"

#include "game/tournament/list/VTournamentRankItem.h"

TYPE_NAME(ClimbingRankListView, "ClimbingRankListView");

Ref<VTournamentRankItem> ClimbingRankListView::ShownRow(int dataIndex) const {
    if (dataIndex < 0) return nullptr;
    Shared<ListRow> row = loopListView->RowAt(GetListViewIndexByDataIndex(dataIndex));
    return row ? row->object->Get<VTournamentRankItem>() : nullptr;
}

// While the player's row is on its way its place stays empty.
Shared<ListRow> ClimbingRankListView::OnGetItemByIndex(ListView& listView, int index) {
    Shared<ListRow> row = RankListView::OnGetItemByIndex(listView, index);
    if (row && _isClimbing && GetDataIndexByListViewIndex(index) == _selfIndex)
        row->object->Get<VTournamentRankItem>()->Conceal();
    return row;
}

float ClimbingRankListView::CalculateSelfPosY() const {
    return loopListView->StartOf(GetListViewIndexByDataIndex(_selfIndex)) + _item1Size;
}

float ClimbingRankListView::TopInView(int dataIndex) const {
    const float scrolled = loopListView->content->object->position.y;
    const float top = loopListView->StartOf(GetListViewIndexByDataIndex(dataIndex)) - scrolled;
    return std::clamp(top, 0.f, std::max(0.f, ViewHeight() - _item1Size));
}

void ClimbingRankListView::BeginMove() {
    _isClimbing = false;  // an earlier climb may have been broken off
    if (_climber) _climber->object->SetActive(false);
    SetPauseCheck(true);
    upItem->SetActive(false);
    downItem->SetActive(false);
}

void ClimbingRankListView::EndMove() {
    SetPauseCheck(false);
    Check({});
}

Routine ClimbingRankListView::Appear(int addScore) {
    constexpr float between = 0.08f, afterwards = 0.3f;
    BeginMove();
    List<Ref<VTournamentRankItem>> rows;
    for (const Shared<ListRow>& shown : loopListView->Shown())
        if (auto row = shown->object->Get<VTournamentRankItem>()) rows.push_back(row);
    for (const auto& row : rows) row->Conceal();
    if (auto own = OwnRow()) own->SetFakeScore(addScore);
    for (auto& row : rows) {
        co_await Seconds(between);
        if (row) row->Reveal();
    }
    co_await Seconds(afterwards);
    if (auto own = OwnRow(); own && addScore > 0) co_await Seconds(own->PlayAddScoreAnimation(addScore));
    EndMove();
}

void ClimbingRankListView::ShowClimber(int atPlace) {
    if (!_climber) {
        _climber = CreateItemObj(upParent)->Get<VTournamentRankItem>();
        _climber->Init();
    }
    _climber->object->SetActive(true);
    _climber->SetItemData(_selfIndex, _rankDataList[_selfIndex]);
    _climber->ShowSelfRank(atPlace);
}

void ClimbingRankListView::PlaceClimber(float top) { _climber->object->position.y = -top; }

// The climbing row counts the places that it passes, while the list brings the player's own into view.
Routine ClimbingRankListView::PassOthers(int from, float fromTop, float seconds) {
    loopListView->Center(GetListViewIndexByDataIndex(_selfIndex), seconds);
    for (float since = 0; since < seconds; since += Clock::delta) {
        const float part = Clamp01(since / seconds), eased = 1 - (1 - part) * (1 - part);
        PlaceClimber(Lerp(fromTop, TopInView(_selfIndex), eased));
        _climber->ShowSelfRank(RoundToInt(Lerp(static_cast<float>(from), static_cast<float>(_selfIndex), eased)));
        co_await NextFrame();
    }
    loopListView->Center(GetListViewIndexByDataIndex(_selfIndex));
    PlaceClimber(TopInView(_selfIndex));
    _climber->ShowSelfRank(_selfIndex);
}

Routine ClimbingRankListView::Climb(int from, float seconds, int addScore) {
    if (!HasOwnRow()) co_return;
    constexpr int rowsAbove = 2;
    BeginMove();
    _isClimbing = true;
    ScrollTo(std::max(0, from - rowsAbove));
    loopListView->RefreshAllShown();
    ShowClimber(from);
    const float start = TopInView(from);
    PlaceClimber(start);

    if (addScore > 0) co_await Seconds(_climber->PlayAddScoreAnimation(addScore));
    co_await Seconds(_climber->Lift());
    co_await PassOthers(from, start, seconds);
    co_await Seconds(_climber->PutDown());

    _isClimbing = false;
    _climber->object->SetActive(false);
    if (auto own = OwnRow()) {
        own->StandStill();
        own->PlayJoinEffect();
    }
    co_await Seconds(0.5);
    EndMove();
}
