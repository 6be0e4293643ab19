/*
 * Supplies a ListView with rows whose making and length come from the owner's functions or else
 * from the template. Init stores list and template before it hands over the callbacks that use
 * them.
 */
#include "game/ui/scroll/VScrollRectAdapter.h"

void VScrollRectAdapter::Init(const VParams& params) {
    _list = params.scrollRect;
    _template = params.template_;
    float padding = _list->AddTemplate(_template->object).padding;
    _templateSize = _list->SizeOfRow(_template->object);
    // The expected size includes the padding, while the length set in Provide leaves it out.
    _list->expectedSize = [this, padding](int index) { return LengthOf(index) + padding; };
    _list->Init(params.NumberOfItems, [this](ListView&, int index) { return Provide(index); });
}

void VScrollRectAdapter::Dispose() {
    if (_list) _list->Clear();
}

VScrollRectAdapter::Holder VScrollRectAdapter::CreateViewsHolder(int index) const {
    if (CreateItem) return CreateItem(index);
    Holder holder = Holder::Make();
    holder->Init(_template, index);
    return holder;
}

Shared<ListRow> VScrollRectAdapter::Provide(int index) const {
    Shared<ListRow> row = _list->NewRow(_template->object->name, [&] { return CreateViewsHolder(index); });
    // A reused row still carries its former index and length.
    row->index = index;
    row->length = LengthOf(index);
    UpdateViewsHolder(std::static_pointer_cast<VItemViewsHolder>(row));
    return row;
}
