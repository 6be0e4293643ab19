// A long list whose owner says all about the rows with functions; each may be left out. No screen has one yet: a new
// list is a ListView. This is for rows that code makes, or whose sizes only their owner knows. It needs a row template
// in any case, for what the functions leave out.
//
//   loop->Init(friends.Count(), rowTemplate, {}, [this](auto& row) { Fill(row->object, friends[row->index]); });
#pragma once
#include "game/ui/scroll/VScrollRectAdapter.h"

class VScrollRectLoop : public Component {
public:
    using Holder = VScrollRectAdapter::Holder;
    GROUP(VParams, adapterParams);

    void Init(int count, const Ref<Rect>& rowTemplate, Function<Holder(int index)> create,
              Function<void(const Holder&)> fill, Function<float(int index)> height = {},
              Function<float(int index)> width = {});
    void Refresh(int count);
    Holder GetItemViewsHolder(int index) const;  // none when it is not on screen
    void ScrollTo(int index, bool immediately);  // to the middle
    void SetContentDirty();                      // hides the rows until they are filled anew

private:
    void Removed() override;
    Own<VScrollRectAdapter> adapter;
};
