/*
 * Measures the row templates, makes the pinned copies of the player's row and shows or hides them
 * as the list scrolls. SetUp comes first, since the sizes, the list's callbacks and the scroll
 * listener start there. From then on the list asks OnGetItemByIndex for its rows, while Check
 * compares the place worked out by CalculateSelfPosY with the view and has Pin switch the copies.
 * Places in the list and indices into the data may differ, so rows go through
 * GetDataIndexByListViewIndex before they are filled.
 */
#include "game/ui/scroll/UpDownListViewBase.h"

// ---- setting up ----
void UpDownListViewBase::SetUp() {
    _inited = true;
    Measure("Item1", _item1Size, _padding1);
    Measure("Item2", _item2Size, _padding2);
    if (!upItem) {
        if (!upParent) upParent = EdgeOfView("upParent", Rect::Top);
        upItem = CreateItemObj(upParent);
    }
    if (!downItem) {
        if (!downParent) downParent = EdgeOfView("downParent", Rect::Bottom);
        downItem = CreateItemObj(downParent);
        // A made row hangs down from its top edge. On the flat line at the bottom of the view it
        // would lie outside, so it is raised by its own height.
        downItem->position = {0, _item1Size};
    }
    auto provider = [self = Ref<UpDownListViewBase>(this)](ListView& listView, int index) {
        return self ? self->OnGetItemByIndex(listView, index) : nullptr;
    };
    InitListView(ListCount(), provider, _item1Size + _padding1);
    Listen(loopListView->onValueChanged, [this](Vector2 position) { Check(position); });
    // The pinned rows do not come through OnGetItemByIndex, so they get their Init here, before
    // the first Check can fill them.
    InitRow(upItem);
    InitRow(downItem);
}

// Without that template both values stay as they were, which is 0 at set-up.
void UpDownListViewBase::Measure(const char* templateName, float& size, float& padding) {
    auto row = loopListView->FindTemplate(templateName);
    if (!row) return;
    size = loopListView->SizeOfRow(row->object).y;
    padding = row->padding;
}

// In the view, so that a finger on a pinned row pulls the list as well.
Ref<SceneObject> UpDownListViewBase::EdgeOfView(const char* name, Rect::Edge edge) {
    auto line = SceneObject::Make(name, loopListView->ViewRect()->object)->Add<Rect>();
    line->Fill();
    line->SetInset(edge, 0, 0);
    return line->object;
}

Ref<SceneObject> UpDownListViewBase::CreateItemObj(const Ref<SceneObject>& parent) {
    auto from = loopListView->FindTemplate("Item1");
    if (!from || !from->object) return nullptr;
    Ref<SceneObject> row = Clone(from->object, parent);
    Ref<Rect> rect = row->GetOrAdd<Rect>();
    rect->SetAnchors({0, 1}, {1, 1});
    rect->pivot = {.5f, 1};
    rect->size = {0, loopListView->SizeOfRow(from->object).y};
    row->position = {};
    row->SetActive(true);
    return row;
}

// ---- rows ----
// The special row counts before it was seen: the player's row must lie where CalculateSelfPosY looks for it.
void UpDownListViewBase::InitListView(int count, ListView::Provider provider, float defaultSize) {
    loopListView->expectedSize = [self = Ref<UpDownListViewBase>(this), defaultSize](int index) {
        return self && self->IsSpecial(index) ? self->_item2Size + self->_padding2 : defaultSize;
    };
    loopListView->Init(count, std::move(provider), defaultSize);
}

Shared<ListRow> UpDownListViewBase::OnGetItemByIndex(ListView& listView, int index) {
    if (index < 0 || index >= ListCount()) return nullptr;
    bool special = IsSpecial(index);
    Shared<ListRow> row = listView.NewRow(special ? "Item2" : "Item1");
    row->length = special ? _item2Size : _item1Size;
    // A row that the list hands out again has the flag set already, so InitRow runs once for a row
    // and not for each index it shows.
    if (!std::exchange(row->isInitHandlerCalled, true)) InitRow(row->object);
    int dataIndex = GetDataIndexByListViewIndex(index);
    if (dataIndex >= 0) FillRow(row->object, dataIndex);
    return row;
}

bool UpDownListViewBase::IsSpecial(int listIndex) const {
    int dataIndex = GetDataIndexByListViewIndex(listIndex);
    return dataIndex < 0 || dataIndex == _specialIndex;
}

void UpDownListViewBase::ScrollTo(int index) {
    if (_inited) loopListView->MoveTo(GetListViewIndexByDataIndex(index));
}

// ---- the player's row ----
// A special row at the very top is not reckoned with: no ranking has one.
float UpDownListViewBase::CalculateSelfPosY() const {
    // With rows of 100 and padding 10, index 3 gives 100 * 4 + 10 * 3 = 430. With a special row of
    // 150 and padding 20 at index 1 it is 100 * 3 + 10 * 2 + 150 + 20 = 490.
    auto above = static_cast<float>(_selfIndex);
    if (_specialIndex >= 1 && _specialIndex < _selfIndex)
        return _item1Size * above + _padding1 * (above - 1) + _item2Size + _padding2;
    return _item1Size * (above + 1) + _padding1 * above;
}

void UpDownListViewBase::Check(Vector2) {
    const Ref<Rect>& content = loopListView->content;
    if (!content->object->Active() || _pauseCheck) return;
    Box view = loopListView->ViewRect()->Area();
    Vector3 inContent{0, content->Area().Max().y - CalculateSelfPosY()};
    float bottom = (loopListView->ToView(*content->object) * inContent).y;
    // A partly hidden row counts as scrolled away. In a view from -600 to 0 with rows of 100, a
    // bottom of -650 pins the lower copy though half the row still shows; the upper one appears
    // from -100 on, when the row's top touches the edge.
    Pin(downItem, HasOwnRow() && bottom < view.Min().y, _showBottom);
    Pin(upItem, HasOwnRow() && bottom + _item1Size >= view.Max().y, _showUp);
}

// Fills a copy at its first showing after an Init, which resets the flags; later showings only
// switch it on.
void UpDownListViewBase::Pin(const Ref<SceneObject>& row, bool shown, bool& filled) {
    row->SetActive(shown);
    if (shown && !std::exchange(filled, true)) FillRow(row, _selfIndex);
}

// An Init that came while it was hidden could not check.
void UpDownListViewBase::Enabled() {
    if (_inited) Delay(0, [this] { Check({}); });
}
