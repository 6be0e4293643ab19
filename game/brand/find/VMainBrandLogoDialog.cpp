#include "game/brand/find/VMainBrandLogoDialog.h"

#include "game/ui/VUIManager.h"

TYPE_NAME(VBrandLogoItem, "VBrandLogoItem");
TYPE_NAME(VMainBrandLogoDialog, "Main_Brand_Logo_Dialog");

void VBrandLogoItem::Init(Row<VTableBrandLogoAvatar::Entry> entry, int defaultId,
                          Callback<Ref<VBrandLogoItem>> onItemClick) {
    _entry = entry;
    OnClicked = std::move(onItemClick);
    Icon->sprite = entry->Icon;
    UseMark->SetActive(entry->Id == defaultId);
    SetSelected(entry->Id == defaultId);
}

void VMainBrandLogoDialog::Open(Callback<int> onSelectLogoComplete, int selectedId) {
    VUIManager::PushDialogWithFullName<VMainBrandLogoDialog>("Brand/Dialogs/Main_Brand_Logo_Dialog")
        ->Init(std::move(onSelectLogoComplete), selectedId);
}

void VMainBrandLogoDialog::Init(Callback<int> onSelectLogoComplete, int selectedId) {
    _onSelected = std::move(onSelectLogoComplete);
    List<Row<VTableBrandLogoAvatar::Entry>> logos;
    for (auto row : VTableManager::GetBrandLogoAvatar().entries) logos.push_back(row);
    std::ranges::stable_sort(logos, {}, [](const auto& row) { return row->Order; });
    for (const auto& row : logos) {
        Ref<VBrandLogoItem> item = Clone(LogoTemplate);
        item->object->SetActive(true);
        item->Init(row, selectedId,
                   loose([dialog = Ref(this)](const Ref<VBrandLogoItem>& tapped) { dialog->OnItemClick(tapped); }));
        if (row->Id == selectedId) _currentItem = item;
    }
    LogoTemplate->object->SetActive(false);
}

void VMainBrandLogoDialog::OnItemClick(const Ref<VBrandLogoItem>& item) {
    if (_currentItem) _currentItem->SetSelected(false);
    _currentItem = item;
    item->SetSelected(true);
}

void VMainBrandLogoDialog::OnCofirm() {
    if (!_currentItem) return;
    std::exchange(_onSelected, nullptr)(_currentItem->IconId());
    OnClose();
}
