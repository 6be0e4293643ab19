#pragma once
#include "engine/ui/ListView.h"

// A row of a VScrollRectLoop. A derived one keeps the nodes that it fills.
struct VItemViewsHolder : ListRow {
    virtual ~VItemViewsHolder() = default;
    void Init(const Ref<Rect>& rowTemplate, int itemIndex) {
        object = Clone(rowTemplate->object);
        object->SetActive(true);
        index = itemIndex;
        CollectViews();
    }
    virtual void CollectViews() {}
};
