// Opens the packs of a festival: its larger ones, and those of furniture. It also keeps the books of its package
// groups.
#pragma once
#include "game/runtime/VLogicBase.h"

class VGameDialogBase;

class VFestivalIapPackageLogic : public VLogicBase {
    using Dialog = Ref<VGameDialogBase>;
    void registerEvents() override;

    // ---- the larger packs ----
    ON(GameEvents::ShowFestivalIapPackage) { OnTryToShowDialog(); }
    ON(GameEvents::OpenDialogIfPackageIsOnSale, e);
    ON(GameEvents::IAP_PurchaseSuccessFinal, e);
    static bool OnTryToShowDialog();
    static Dialog ShowDialog();
    static Dialog offerPackages();

    // ---- of furniture ----
    ON(GameEvents::ShowFestivalFurniturePackage, e) {
        OnTryToShowFurniturePackageDialog(e.closeCallback, e.furnitureId, e.roomId);
    }
    static bool OnTryToShowFurniturePackageDialog(const Callback<>& closeCallback, int furnitureId, int roomId);
    static Dialog TryPopFurniturePackageDialog(const std::string& popSlot);

    // ---- the groups ----
    ON(GameEvents::JigsawPackageGroupIsAllClaimed, e);
    ON(GameEvents::FestivalEnd, e);
    ON(GameEvents::LoginFinished) {
        Delay(0, [this] { SettlePastGroups(); });  // in the next frame festivals go by the server's date too
    }
    void TakeBoughtPackage(int productId);
    void SettlePastGroups();
    void SendMailForPackage(int groupId, int index);
    Set<std::string> _mailed;  // keys of mails that the server has not answered yet
};
