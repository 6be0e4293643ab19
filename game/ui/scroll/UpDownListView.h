// A long list in which one row is the player's own: while that is scrolled away, a copy stays at the edge of the view.
//
//   class RankListView : public UpDownListView<BaseRankItemComponent, UIRankItemData> {};
//   rankListView->Init(rows, ownIndex);
#pragma once
#include "game/ui/scroll/UpDownListItem.h"
#include "game/ui/scroll/UpDownListViewBase.h"

template <class TComponent, class TData> class UpDownListView : public UpDownListViewBase {
    static_assert(std::derived_from<TComponent, UpDownListItem<TData>>);

public:
    // An index outside the list names no row. A list as long as the last one stays where it was scrolled to.
    virtual void Init(List<Shared<TData>> rankDataList, int selfIndex, int specialIndex = -1) {
        int countBefore = ListCount();
        _rankDataList = std::move(rankDataList);
        _selfIndex = selfIndex;
        _specialIndex = specialIndex;
        _showUp = _showBottom = false;
        if (!_inited)
            SetUp();
        else if (ListCount() == countBefore)
            loopListView->RefreshAllShown();
        else
            SetListItemCount(ListCount());
        Check({});
    }

    virtual Ref<TComponent> ForceUpdateUpItem() {
        if (upItem && HasOwnRow()) {
            upItem->SetActive(true);
            FillRow(upItem, _selfIndex);
        }
        return UpItemScript();
    }

    Ref<TComponent> UpItemScript() const { return ScriptOf(upItem); }
    Ref<TComponent> DownItemScript() const { return ScriptOf(downItem); }

protected:
    int RowCount() const override { return _rankDataList.Count(); }

    List<Shared<TData>> _rankDataList;

private:
    static Ref<TComponent> ScriptOf(const Ref<SceneObject>& row) { return row ? row->Get<TComponent>() : nullptr; }

    void InitRow(const Ref<SceneObject>& row) override {
        if (auto script = ScriptOf(row)) script->Init();
    }
    void FillRow(const Ref<SceneObject>& row, int index) override {
        if (auto script = ScriptOf(row)) script->SetItemData(index, _rankDataList[index]);
    }
};
