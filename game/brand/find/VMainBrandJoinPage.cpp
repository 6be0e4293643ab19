#include "game/brand/find/VMainBrandJoinPage.h"

#include "game/brand/find/VBrandListItem.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VBrandList, "VBrandList");
TYPE_NAME(VMainBrandJoinPage, "VMainBrandJoinPage");

// ---- the list ----

void VBrandList::ShowWaiting() {
    Waiting->SetActive(true);
    EmptyView->SetActive(false);
}

void VBrandList::Show(const List<Shared<VJson::VBrandInfoSimple>>& brands, const std::string& reason) {
    _brandList = brands;
    _reason = reason;
    Waiting->SetActive(false);
    EmptyView->SetActive(brands.empty());
    LoopListView->object->SetActive(!brands.empty());
    LoopListView->Init(brands.Count(), [this](ListView&, int index) { return Fill(index); });
}

Shared<ListRow> VBrandList::Fill(int index) {
    auto row = LoopListView->NewRow("Item1");
    row->object->Get<VBrandListItem>()->SetItemData(_brandList[index], _reason);
    return row;
}

// ---- the page ----

void VMainBrandJoinPage::DoRequestRecommend() {
    if (VGameRuntime::IsOffline()) {
        brands->Show({}, "");
        return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    }
    brands->ShowWaiting();
    Send<BrandEvents::GetRecommendBrandInfo>();
}

void VMainBrandJoinPage::OnSearch() {
    VUIManager::PushDialogWithFullName<VGameDialogBase>("Brand/Dialogs/Main_Brand_Search_Dialog");
}
