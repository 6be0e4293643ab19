#include "game/shop/packageline/PackDialogs.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainBeginnerPackDetailDialog, "Main_Beginner_Pack_Detail_Dialog");
TYPE_NAME(VMainBeginnerPackLineDetailDialog, "VMainBeginnerPackLineDetailDialog");
TYPE_NAME(VMainLimitPackSingleDetailDialog, "Main_Limit_Pack_Single_Dialog");

void VPackOfferDialog::OnClose() {
    if (isClosing) return;
    Send<GameEvents::BeginnerPackDialogClosed>();
    VGameDialogBase::OnClose();
}

// ---- the beginner's ----

void VMainBeginnerPackDetailDialog::Init(const std::string& popSlot) {
    for (const auto& view : items) view->object->SetActive(false);
    Product pack = VTableManager::GetIapStoreByID(VGameRuntime::GameConfig()->BeginnerPackIapId);
    if (!pack || pack->Type != VGameTableTools::IAP_TYPE_BEGINNER)
        return Log::Error(
            "VMainBeginnerPackDetailDialog.Init(): The Number of Beginner Pack Entries Should Be 1 Or 2!");
    Send(BiEvents::VGB_PackagePop::Create(pack->Id, popSlot));
    items.back()->object->SetActive(true);
    items.back()->Init(pack, "pop_up");

    if (!txtCountdown || pack->LimitedTime <= 0) return;
    auto updateTime = [this, pack] {
        txtCountdown->text = GameUtils::DurationToHMSOrDayUnified(VGameTableTools::GetPackLeftTime(pack));
    };
    updateTime();
    Repeat(1, updateTime);
}

bool VMainBeginnerPackDetailDialog::IsClickBuyPack() const {
    return std::ranges::any_of(items, [](auto& view) { return view && view->isClickBuy; });
}

// ---- those of lines, and limited ones ----

Ref<VGameDialogBase> VMainBeginnerPackDetailDialogBase::Show(Product pack, const std::string& slot,
                                                             const std::string& popSlot) {
    auto dialog = VUIManager::PushDialog<VPackOfferDialog>(pack->Template);
    if (auto single = dialog.as<VMainLimitPackSingleDetailDialog>())
        single->Init(pack);
    else
        dialog.as<VMainBeginnerPackDetailDialogBase>()->Init(pack, slot, popSlot);
    return dialog;
}

void VMainBeginnerPackDetailDialogBase::Init(Product entry, const std::string&, const std::string& popSlot) {
    Send(BiEvents::VGB_PackagePop::Create(entry->Id, popSlot));
}

void VMainBeginnerPackLineDetailDialog::Init(Product entry, const std::string& slot, const std::string& popSlot) {
    if (!entry) return;
    VMainBeginnerPackDetailDialogBase::Init(entry, slot, popSlot);
    item->Init(entry, slot);
}

void VMainLimitPackSingleDetailDialog::Init(Product entry) {
    if (entry) item->Init(entry, "pop_up");
}
