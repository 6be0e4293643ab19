#pragma once
#include "game/ui/scroll/VItemViewsHolder.h"
#include "game/ui/scroll/VParams.h"

// Tells the list of a VScrollRectLoop about its rows: with these functions where they are given, else from the
// template.
class VScrollRectAdapter {
public:
    using Holder = Shared<VItemViewsHolder>;
    Function<Holder(int index)> CreateItem;
    Function<void(const Holder&)> FillItem;
    Function<float(int index)> GetHeight, GetWidth;

    void Init(const VParams& params);  // the list asks it from now on, until Dispose
    void Dispose();

private:
    float GetItemHeight(int index) const { return GetHeight ? GetHeight(index) : _templateSize.y; }
    float GetItemWidth(int index) const { return GetWidth ? GetWidth(index) : _templateSize.x; }
    float LengthOf(int index) const { return _list->horizontal ? GetItemWidth(index) : GetItemHeight(index); }
    Holder CreateViewsHolder(int index) const;
    void UpdateViewsHolder(const Holder& holder) const { FillItem(holder); }
    Shared<ListRow> Provide(int index) const;

    Ref<ListView> _list;
    Ref<Rect> _template;
    Vector2 _templateSize;
};
