// Buying a furniture group, and choosing or buying one of its looks.
//
// What is paid for is in the record at once. The rest is show: the price flies to the group while the home screen takes
// no touches, and the room may be gone before it lands.
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/tables/VTableManager.h"

class VFurnitureGroupView;

class VDecoratingLogic : public VLogicBase {
    using GroupView = Ref<VFurnitureGroupView>;
    using Furniture = Row<VTableFurniture::Entry>;
    struct LookChoice;

    // ---- a group ----
    ON(GameEvents::TryBuyFurnitureGroup, e);
    void offerLooksOfBoughtGroup(GroupView view);

    // ---- a look, in the panel ----
    ON(GameEvents::FinishDecorationSelect, e);
    void FinishDecorationSelect(LookChoice choice, bool confirmed);
    void buyLook(const LookChoice& choice);
    void closePanel(const LookChoice& choice, bool isFirstLook);
    void tellPanelClosed(const LookChoice& choice, bool isFirstLook);
    void closePanelAndApply(const LookChoice& choice);

    // ---- a look, for a video ----
    static LookChoice takeVideoLook(GroupView view, int selectShowId);
    ON(GameEvents::RVFurnitureBuySuccess, e);
    ON(GameEvents::RVFurnitureWatchSuccessByNotWaitting, e);
    void applyVideoLook(const LookChoice& choice, bool isWatchingVideo);

    // ---- the end of both ----
    static void putUp(const LookChoice& choice, bool isWatchingVideo);
    void showChosenLook(const LookChoice& choice, bool mayLinger);
};
