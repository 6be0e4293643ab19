#include "game/palace/packs/MainPalacePckDialog.h"

#include "game/events/Ask.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/packs/MainPalacePurchaseSuccessDialog.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/shell/profile/PlayerLook.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(Palace::VPalaceChapterPackageItem, "VPalaceChapterPackageItem");
TYPE_NAME(Palace::MainPalacePckDialog, "MainPalacePckDialog");

namespace Palace {
void MainPalacePckDialog::Init(int chapterId) {
    countDown->Init(&VPalacePackageHelper::SecondsLeft);
    const auto chests = VPalacePackageHelper::GetSaleInfo(chapterId, false);
    for (int i = 0; i < normal.Count(); ++i) {
        normal[i]->object->SetActive(chests.Has(i));
        if (chests.Has(i)) normal[i]->Init(chests[i]);
    }
}

static bool isHead(const VChestRewardItem& item) {
    return VUserDataUtils::GetSubType(item.ItemEntry) == VItemType::HEAD_SCULPTURE;
}

void VPalaceChapterPackageItem::Init(const ChestSaleInfo& info) {
    _info = info;
    VLocalizeLabel::SetText(title, info.CfgChest->Title);
    price->text = std::to_string(info.Gem);
    _contents = ChestRewards::Draw({info.CfgChest->Id});
    ChestRewards::Items items = _contents;
    const auto head = std::ranges::find_if(items, &isHead);
    ShowAvatar(head == items.end() ? nullptr : head->ItemEntry);
    std::erase_if(items, &isHead);
    ChestRewards::FillCells(items, itemTemplate, itemsRoot);
    UpdateButtonBuyEnabled();
}

void VPalaceChapterPackageItem::ShowAvatar(Row<VTableItem::Entry> head) {
    avatar->SetActive(bool(head));
    if (!head) return;
    VLocalizeLabel::SetText(avatarTitle, head->Title);
    PlayerLook::Show(VDecoratorType::HeadSculpture, ParseInt(head->TypeParam), avatarPicture);
}

void VPalaceChapterPackageItem::UpdateButtonBuyEnabled() {
    const bool isBought = SavedPalace::PalaceData().PackageData.IsSoldOut(_info.CfgChest->Id);
    btnBuy->SetActive(!isBought);
    btnBought->SetActive(isBought);
}

// Within this call the gems are taken, or offered to whoever lacks them. The pack's dialog makes way in both cases.
void VPalaceChapterPackageItem::OnBuy() {
    const int chestId = _info.CfgChest->Id;
    if (SavedPalace::PalaceData().PackageData.IsSoldOut(chestId)) return;
    auto isPaid = Shared<bool>::Make(false);
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, _info.Gem,
                                                  loose([isPaid](bool paid) { *isPaid = paid; }), "palace_pack"));
    VUIManager::PopDialog(object->GetAbove<MainPalacePckDialog>());
    if (!*isPaid) return;
    SavedPalace::PalaceData().PackageData.SoldOutChest(chestId);
    MainPalacePurchaseSuccessDialog::Show(chestId, _contents);
    Send(BiEvents::VGB_PalacePackage::Create(_info.PalaceChapterId, _info.Index));
    Send<EventUpdateChapterPackageButton>();
}
}  // namespace Palace
