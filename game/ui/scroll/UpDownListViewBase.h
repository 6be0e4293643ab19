#pragma once
#include "engine/ui/ListView.h"

// All of an UpDownListView that does not depend on the classes of its rows.
class UpDownListViewBase : public Component {
public:
    // Its templates: "Item1" for the rows, "Item2" for the special one and for rows without data.
    NODE(ListView, loopListView);
    // The pinned rows and where they hang; Init makes those that the template has not.
    OPTIONAL_NODE(SceneObject, upItem, downItem, upParent, downParent);

    void SetPauseCheck(bool pause) { _pauseCheck = pause; }  // the pinned rows stay as they are

    virtual void SetListItemCount(int count) { loopListView->SetItemCount(count); }
    virtual void InitListView(int count, ListView::Provider provider, float defaultSize);
    virtual void ScrollTo(int index);
    virtual void Close() { loopListView->SetEnabled(false); }
    virtual Shared<ListRow> OnGetItemByIndex(ListView& listView, int index);
    virtual void Check(Vector2 delta);
    virtual float CalculateSelfPosY() const;  // from the top of the content to the bottom of the player's row
    virtual Ref<SceneObject> CreateItemObj(const Ref<SceneObject>& parent);

    // A list that shows rows without data between the others tells where.
    virtual int ListCount() const { return RowCount(); }
    virtual int GetDataIndexByListViewIndex(int index) const { return index; }  // below 0: none
    virtual int GetListViewIndexByDataIndex(int index) const { return index; }

    // ---- nobody calls these yet ----
    int SelfIndex() const { return _selfIndex; }
    void SetSelfIndex(int index) { _selfIndex = index; }
    bool PauseCheck() const { return _pauseCheck; }
    float Item1Size() const { return _item1Size; }

protected:
    virtual int RowCount() const = 0;
    virtual void InitRow(const Ref<SceneObject>& row) = 0;
    virtual void FillRow(const Ref<SceneObject>& row, int index) = 0;

    void SetUp();
    bool HasOwnRow() const { return _selfIndex >= 0 && _selfIndex < RowCount(); }

    float _item1Size = 0, _item2Size = 0, _padding1 = 0, _padding2 = 0;
    int _selfIndex = -1, _specialIndex = -1;
    bool _inited = false;
    bool _showUp = false, _showBottom = false;  // they have been filled since the last Init
    bool _pauseCheck = false;

private:
    bool IsSpecial(int listIndex) const;
    void Enabled() override;
    void Measure(const char* templateName, float& size, float& padding);
    Ref<SceneObject> EdgeOfView(const char* name, Rect::Edge edge);
    void Pin(const Ref<SceneObject>& row, bool shown, bool& filled);
};
