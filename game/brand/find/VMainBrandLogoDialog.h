// Chooses a club's badge.
#pragma once
#include "game/brand/members/ClubChanged.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableBrandLogoAvatar.h"
#include "game/ui/VGameDialogBase.h"

class VBrandLogoItem : public VComponentBase {
public:
    Callback<Ref<VBrandLogoItem>> OnClicked;
    void Init(Row<VTableBrandLogoAvatar::Entry> entry, int defaultId, Callback<Ref<VBrandLogoItem>> onItemClick);
    int IconId() const { return _entry ? _entry->Id : -1; }
    void SetSelected(bool selected) { Selector->SetActive(selected); }
    CLICK(OnClick) { OnClicked(Ref<VBrandLogoItem>(this)); }

protected:
    NODE(Image, Icon);
    NODE(SceneObject, Selector, UseMark);

private:
    Row<VTableBrandLogoAvatar::Entry> _entry;
};

class VMainBrandLogoDialog : public VGameDialogBase {
public:
    static void Open(Callback<int> onSelectLogoComplete, int selectedId);
    void Init(Callback<int> onSelectLogoComplete, int selectedId);
    CLICK(OnCofirm);

protected:
    NODE(VBrandLogoItem, LogoTemplate);

private:
    ON(BrandEvents::ClubChanged) { OnClose(); }
    void OnItemClick(const Ref<VBrandLogoItem>& item);
    Ref<VBrandLogoItem> _currentItem;
    Callback<int> _onSelected;
};
