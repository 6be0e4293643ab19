#include "game/festival/packs/VFestivalCurrencyPackageLogic.h"

#include "game/festival/FestivalNow.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/packs/FestivalOffers.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/festival/packs/VMainFestivalCurrencyPackageDialog.h"
#include "game/festival/packs/VMainFestivalPackageGroupDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/ProductFace.h"
#include "game/ui/VUIManager.h"

LOGIC(VFestivalCurrencyPackageLogic, 500);

using Dialog = Ref<VGameDialogBase>;

static constexpr int NO_FURNITURE = -1;

// ---- once a day by itself ----
std::string VFestivalCurrencyPackageLogic::GetCurrencyPackageShownKey() {
    return Format("festival_currency_package_group_pop_date_for {0}", FestivalNow::CurrentRunningFestival());
}

void VFestivalCurrencyPackageLogic::RecordShown() { Preferences.SetInt(GetCurrencyPackageShownKey(), FestivalToday()); }

void VFestivalCurrencyPackageLogic::registerEvents() {
    auto prepareUnlessShown = [](bool isOnSale) {
        return Preferences.GetInt(GetCurrencyPackageShownKey()) != FestivalToday() &&
               PrepareFestivalPack(isOnSale, false);
    };
    OfferFestivalDialog(this, VPopEvent::festival_cur_package, [prepareUnlessShown](VPopCondition occasion) -> Dialog {
        if (!prepareUnlessShown(VFestivalCurrencyHelper::IsFestivalCurrencyOnSale())) return nullptr;
        return ShowDialog(NameOf(occasion), NO_FURNITURE);
    });
    OfferFestivalDialog(this, VPopEvent::festival_jigsaw_package,
                        [prepareUnlessShown](VPopCondition occasion) -> Dialog {
        if (!prepareUnlessShown(VFestivalCurrencyHelper::HaveFestivalJigsawPackage())) return nullptr;
        return ShowPackageGroupDialog(NameOf(occasion));
    });
}

// ---- its tier ----
void VFestivalCurrencyPackageLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    using enum VPopCondition;
    const bool isOccasion =
        e.condition == enter_home || e.condition == m3_pass || e.condition == m3_fail || e.condition == switch_room;
    if (isOccasion && e.isEnter) UpdateFestivalCurrencyPackIap();
}

void VFestivalCurrencyPackageLogic::UpdateFestivalCurrencyPackIap() {
    auto player = VUserData::Current();
    const std::string id = FestivalNow::CurrentRunningFestival();
    if (!player || !FestivalNow::FestivalActive() || VFestivalCurrencyHelper::GetCurrencyPackIndex(id) != -1) return;
    player->festivalData->RecordCurrencyPackFesIdAndIndex(id);
    Log::Info("FestivalCurrency UpdateFestivalCurrencyPackIap rankPackIndex:{0}",
              VFestivalCurrencyHelper::GetCurrencyPackIndex(id));
}

// ---- when he asks ----
void VFestivalCurrencyPackageLogic::OnTryToShowDialog(int furnitureItemId) {
    UpdateFestivalCurrencyPackIap();
    if (PrepareFestivalPack(VFestivalCurrencyHelper::IsFestivalCurrencyOnSale(), true) &&
        ShowDialog("click", furnitureItemId))
        return;
    // The panel of looks has closed to lead here, and opens again.
    if (furnitureItemId > 0) Send(GameEvents::VGH_OpenSelectFurniturePanel::Create(furnitureItemId));
}

void VFestivalCurrencyPackageLogic::OnTryToShowPackageGroup() {
    if (PrepareFestivalPack(VFestivalCurrencyHelper::HaveFestivalJigsawPackage(), true))
        ShowPackageGroupDialog("click");
}

Ref<VFestivalCurrencyPacks> VFestivalCurrencyPackageLogic::ShowDialog(const std::string& popSlot, int furnitureItemId) {
    auto dialog = VUIManager::PushDialogIfNotExist<VFestivalCurrencyPacks>(
        "Main_Festival_Cur_Pck_Dailog", {.bundleName = FestivalNow::CurrentRunningFestival()});
    if (dialog) dialog->Init(popSlot, furnitureItemId);
    return dialog;
}

Ref<VMainFestivalPackageGroupDialog> VFestivalCurrencyPackageLogic::ShowPackageGroupDialog(const std::string& popSlot) {
    auto festival = ProductFace::RunningFestival();
    auto group = festival ? VTableManager::GetJigsawPackageGroupByID(festival->JigsawPackageGroupId1) : nullptr;
    if (!group) {
        Log::Error(festival ? "cant find package group entry" : "cant find festival entry");
        return nullptr;
    }
    auto dialog = VUIManager::PushDialogIfNotExist<VMainFestivalPackageGroupDialog>(
        group->PckDialog, {.bundleName = festival->PlatformId});
    if (dialog) dialog->Init(popSlot);
    return dialog;
}
