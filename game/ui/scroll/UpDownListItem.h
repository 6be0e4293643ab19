#pragma once
#include "game/runtime/VComponentBase.h"

// A row of an UpDownListView.
template <class T> class UpDownListItem : public VComponentBase {
public:
    const Shared<T>& Data() const { return _data; }
    int Index() const { return _index; }

    virtual void Init() {}  // once, before its first data
    virtual void SetItemData(int index, Shared<T> data) {
        _index = index;
        if (data) _data = std::move(data);
    }

protected:
    Shared<T> _data;
    int _index = 0;
};
