// The rooms of the palace: how they are entered, and how their furniture is bought.
#pragma once
#include "game/home/logic/GroupTaps.h"
#include "game/runtime/VLogicBase.h"

class IMainDialog;
class VDecorationBuyPanel;
class VDecorationSelectPanel;

class VPalaceRoomsLogic : public VLogicBase {
    static constexpr int NUMBER_OF_SELECT_SHOW_IDS = 4;

    // ---- PalaceRooms.cpp ----
    ON(PopDialogEvents::PopCondition, e);
    ON(PalaceEvents::ShowPalaceRoom, e);
    ON(GameEvents::GameToHome, e);
    ON(GameEvents::ClearCurrentRoomData);
    ON(GameEvents::FinishDecorationSelect, e);
    void OnShowRoom(int roomId, bool showWaiting, Callback<> onFinish);
    Routine LoadEnterRoom(int roomId, bool showWaiting, Callback<> onFinish);
    void GiveKeysOfRoomBefore();
    void TryRefershMainRoomKey();
    Ref<IMainDialog> _mainDialog;  // of the room that it has shown last

    // ---- PalaceFurniture.cpp ----
    using GroupView = Ref<VFurnitureGroupView>;
    using Furniture = Row<VTableFurniture::Entry>;
    ON(GameEvents::HomeSelectFurnitureGroup, e);
    ON(GameEvents::VGH_OpenSelectFurniturePanel, e) { OpenSelectFurnitureId(e.itemId); }
    ON(PalaceEvents::TryBuyPalaceFurnitureGroup, e);
    ON(PalaceEvents::TryPalaceFurReceiveCollectionChestReward, e);
    void SelectFurnitureGroup(GroupView view, Furniture furnitureEntry, bool isBuy);
    void SelectUnlockedFurnitureGroup(GroupView view);
    Ref<VDecorationSelectPanel> SelectDecoratedFurnitureGroup(GroupView view, bool isBuy);
    void OpenSelectFurnitureId(int itemId);
    Ref<VDecorationBuyPanel> _decorationBuyPanel;
    std::array<Ref<VDecorationSelectPanel>, NUMBER_OF_SELECT_SHOW_IDS> _decorationSelectPanels;  // by number of looks
    GroupTaps _taps;
};
