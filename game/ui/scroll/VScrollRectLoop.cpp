/*
 * Builds a new adapter from the owner's functions at each Init and passes later requests straight
 * to the list. Before Init, Refresh does nothing and GetItemViewsHolder returns none.
 */
#include "game/ui/scroll/VScrollRectLoop.h"

#include "engine/ui/layout/LayoutGroup.h"

TYPE_NAME(VScrollRectLoop, "VScrollRectLoop");

void VScrollRectLoop::Init(int count, const Ref<Rect>& rowTemplate, Function<Holder(int)> create,
                           Function<void(const Holder&)> fill, Function<float(int)> height,
                           Function<float(int)> width) {
    LayoutGroup::Settle(*object);  // the view has its size before rows are counted
    adapterParams.NumberOfItems = count;
    // Without a template the error is logged and the one already in adapterParams stays in use.
    if (rowTemplate)
        adapterParams.template_ = rowTemplate;
    else
        Log::Error("VScrollRectLoop: a row template is required");
    // The list's callbacks point into the old adapter, so it clears the list before it is
    // replaced.
    if (adapter) adapter->Dispose();
    adapter = Own<VScrollRectAdapter>::Make();
    // The functions must be in place before the adapter's Init, after which the list may ask for
    // rows.
    adapter->CreateItem = std::move(create);
    adapter->FillItem = std::move(fill);
    adapter->GetHeight = std::move(height);
    adapter->GetWidth = std::move(width);
    adapter->Init(adapterParams);
}

void VScrollRectLoop::Removed() {
    if (adapter) adapter->Dispose();
}

void VScrollRectLoop::Refresh(int count) {
    if (!adapter) return;
    adapterParams.NumberOfItems = count;
    adapterParams.scrollRect->SetItemCount(count, false);
}

VScrollRectLoop::Holder VScrollRectLoop::GetItemViewsHolder(int index) const {
    if (!adapter) return nullptr;
    // The cast relies on the rows having been made by the adapter's CreateViewsHolder.
    return std::static_pointer_cast<VItemViewsHolder>(adapterParams.scrollRect->RowAt(index));
}

void VScrollRectLoop::ScrollTo(int index, bool immediately) {
    adapterParams.scrollRect->Center(index, immediately ? 0 : 1);
}

void VScrollRectLoop::SetContentDirty() {
    const Ref<ListView>& list = adapterParams.scrollRect;
    if (!list || !list->content) return;
    for (const Ref<SceneObject>& row : list->content->object->Children()) row->SetActive(false);
}
