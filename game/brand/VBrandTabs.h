// A dialog of pages, one behind each tab.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/TabControl.h"
#include "game/ui/widgets/VPageBase.h"

class VBrandTabs : public VGameDialogBase {
protected:
    NODE(TabControl, Tabs);
    NODES(SceneObject, pages);  // in the order of the tabs
    Ref<VPageBase> CurrentPage;

    void Wake() override {
        Listen(Tabs->SelectChanged, [this](int index) { OnSelectChanged(index); });
    }
    virtual void OnSelectChanged(int index) {
        if (!pages.Has(index)) return;
        if (CurrentPage) CurrentPage->Hide();
        CurrentPage = pages[index]->Get<VPageBase>();
        CurrentPage->Show();
    }
};
