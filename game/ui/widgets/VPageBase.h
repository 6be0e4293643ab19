// One of the pages of a dialog.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPageBase : public VComponentBase {
public:
    void Show() {
        object->SetActive(true);
        Refresh();
    }
    void Hide() { object->SetActive(false); }
    virtual void Refresh() = 0;
};
