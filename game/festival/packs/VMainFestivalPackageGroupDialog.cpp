#include "game/festival/packs/VMainFestivalPackageGroupDialog.h"

#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/events/Ask.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/packs/VFestivalCurrencyPackageLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/shop/ProductFace.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalPackageGroupDialog, "VMainFestivalPackageGroupDialog");
TYPE_NAME(VMainFestivalPackageGroupItem, "VMainFestivalPackageGroupItem");
TYPE_NAME(VMainFestivalPackageGroupExtraItem, "VMainFestivalPackageGroupExtraItem");

using Group = Row<VTableJigsawPackageGroup::Entry>;

static Row<VTableJigsawPackage::Entry> packageOf(Group group, int index) {
    return VTableManager::GetJigsawPackageByID(group->GetPckIdByIndex(index));
}

static PackageState stateOf(Group group, int index) {
    return VUserData::Current()->PackageGroupData->GetGroupData(group->Id)->GetPackageState(index);
}

// ---- the dialog ----
void VMainFestivalPackageGroupDialog::Init(const std::string& popSlot) {
    auto festival = ProductFace::RunningFestival();
    _pgEntry = festival ? VTableManager::GetJigsawPackageGroupByID(festival->JigsawPackageGroupId1) : nullptr;
    if (!_pgEntry) return Log::Error("cant find package group entry");
    Log::Info("package group {0} opened by {1}", _pgEntry->Id, popSlot);
    item1->Init(_pgEntry, 0);
    item2->Init(_pgEntry, 1);
    extraItem->Init(_pgEntry, 2);
    UpdateCountdown();
    Repeat(1, [this] { UpdateCountdown(); });
    VFestivalCurrencyPackageLogic::RecordShown();
}

void VMainFestivalPackageGroupDialog::UpdateCountdown() {
    txtCountdown->text = GameUtils::DurationToHMSOrDayUnified(ToInt(FestivalNow::CurrentRunningFestivalLeftSecs()));
}

void VMainFestivalPackageGroupDialog::Refresh() {
    item1->RefreshState();
    item2->RefreshState();
    extraItem->RefreshState();
}

void VMainFestivalPackageGroupDialog::On(GameEvents::ClaimFestivalPackageGroupChest& e) {
    if (!VUserData::Current()->PackageGroupData->TakePackageReward(_pgEntry->Id, e.index)) return;
    const ChestRewards::Items items = ChestRewards::Draw({packageOf(_pgEntry, e.index)->PckReward});
    constexpr double SECONDS_OF_FLIGHT = 2;  // of the rewards, when this dialog has closed
    if (auto faces = GameUtils::ChestHasAvatarOrFrame(items); !faces.empty())
        ClosedEvent += loose([faces] { VMainChangeNewAvatarDialog::ShowNewAvatarDialog(SECONDS_OF_FLIGHT, faces); });
    auto chest = VChestRewardDialog::PushOver(this, items, {.slot = "festival_package_group"});
    chest->ClosedEvent += own([this, index = e.index] {
        if (!gone()) showUnlocking(index);
    });
}

// Comes when the dialog that celebrates a purchase has closed.
void VMainFestivalPackageGroupDialog::On(GameEvents::JigsawPackageUnlockNext& e) {
    const int index = ShopQueries::GetIndexByIapId(_pgEntry, e.iapId);
    if (index == -1)
        return Log::Error("VMainFestivalPackageGroupDialog JigsawPackageUnlockNext iapId:{0} index out range", e.iapId);
    showUnlocking(index);
}

void VMainFestivalPackageGroupDialog::showUnlocking(int soldIndex) {
    if (stateOf(_pgEntry, soldIndex + 1) != PackageState::Unlock) {
        Refresh();
        return CheckAllClaimed();
    }
    PlayObjectAnimation(animRoot,
                        soldIndex == 0 ? "main_festival_sale_unlock_green" : "main_festival_sale_unlock_orange");
    Send(GameEvents::PlaySound::Create("ui_jigsaw_package_unlock"));
    Delay(0.5, [this, screen = ProtectScreen()] { Refresh(); });
}

void VMainFestivalPackageGroupDialog::CheckAllClaimed() {
    if (Ask<GameEvents::JigsawPackageGroupIsAllClaimed>()) OnClose();
}

// ---- a package ----
void VMainFestivalPackageGroupItem::Init(Group group, int index) {
    _group = group;
    _index = index;
    auto package = packageOf(group, index);
    if (!package) return object->SetActive(false);
    _product = ProductOffer(VTableManager::GetIapStoreByID(package->IapParam));
    imgPic->sprite = VResourceManagerEx::LoadImageOrRaw(
        Format("Festival/{0}/UI/{1}", FestivalNow::CurrentRunningFestival(), package->PckPicRes));
    hideRewards();
    for (const VChestRewardItem& reward : VChestUtils::AllThatMayCome(VTableManager::GetChestByID(package->PckReward)))
        showReward(reward.ItemEntry, reward.Count);
    RefreshState();
}

void VMainFestivalPackageGroupItem::RefreshState() {
    if (!object->ActiveItself()) return;
    const PackageState state = stateOf(_group, _index);
    if (_product)
        showPrice(_product);
    else
        VLocalizeLabel::SetText(txtPrice, "TID_CODE_COLLECT");
    VLocalizeLabel::SetText(txtSoldOut, _product ? "TID_CODE_FESTIVAL_PACK_IS_BUY" : "TID_CODE_COLLECTED");
    VLocalizeLabel::SetText(txtLock, _group->GetPckLockedDescByIndex(_index));
    goDiscount->SetActive(state != PackageState::Sold && _product && _product->ExtraPercent > 0);
    goBuy->SetActive(state == PackageState::Unlock);
    goSoldOut->SetActive(state == PackageState::Sold);
    txtLock->object->SetActive(state == PackageState::Lock);
}

void VMainFestivalPackageGroupItem::OnClickBuy() {
    if (!_product) return Send(GameEvents::ClaimFestivalPackageGroupChest::Create(_index));
    if (!ShopQueries::IsSoldOut(_product)) Send(GameEvents::IAP_BuyProduct::Create(_product, "pop_up"));
}

// ---- the chest for who has had both packages ----
void VMainFestivalPackageGroupExtraItem::Init(Group group, int index) {
    _group = group;
    _index = index;
    object->SetActive(bool(packageOf(group, index)));
    RefreshState();
}

void VMainFestivalPackageGroupExtraItem::RefreshState() {
    const PackageState state = stateOf(_group, _index);
    goBtn->SetActive(state == PackageState::Unlock);
    goClaimed->SetActive(state == PackageState::Sold);
    goLockBg->SetActive(state == PackageState::Lock);
    const auto needed = Split(_group->GetPckUnlockTypeParamByIndex(_index), ';');
    for (int i = 0; i < goLock.Count(); ++i) {
        int packageId = 0;
        const bool isNeeded = i < needed.Count() && TryParse(needed[i], packageId);
        const int at = isNeeded ? ShopQueries::GetIndexByPckId(_group, packageId) : -1;
        const bool isSold = at != -1 && stateOf(_group, at) == PackageState::Sold;
        goLock[i]->SetActive(at != -1 && !isSold);
        goUnLock[i]->SetActive(isSold);
    }
}
