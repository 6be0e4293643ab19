// Opens what a festival sells besides furniture: its two packs of currency, and its group of packages.
#pragma once
#include "game/runtime/VLogicBase.h"

class VFestivalCurrencyPacks;
class VMainFestivalPackageGroupDialog;

class VFestivalCurrencyPackageLogic : public VLogicBase {
public:
    // The preference with the day on which either dialog was last open: neither opens by itself again on that day.
    static std::string GetCurrencyPackageShownKey();
    static void RecordShown();

private:
    ON(GameEvents::ShowFestivalCurrencyPackage, e) { OnTryToShowDialog(e.furnitureItemId); }
    ON(GameEvents::ShowFestivalJigsawPackage) { OnTryToShowPackageGroup(); }
    ON(GameEvents::LoginFinished) { UpdateFestivalCurrencyPackIap(); }
    ON(GameEvents::FestivalStateUpdated) { UpdateFestivalCurrencyPackIap(); }
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    void registerEvents() override;

    static void UpdateFestivalCurrencyPackIap();  // settles once in a festival which tier of packs it sells
    static void OnTryToShowDialog(int furnitureItemId);
    static void OnTryToShowPackageGroup();
    static Ref<VFestivalCurrencyPacks> ShowDialog(const std::string& popSlot, int furnitureItemId);
    static Ref<VMainFestivalPackageGroupDialog> ShowPackageGroupDialog(const std::string& popSlot);
};
