// Which panel opens beside a furniture group that was tapped: to buy the group, or to choose among its looks.
#pragma once
#include "game/home/logic/GroupTaps.h"
#include "game/runtime/VLogicBase.h"
#include "game/tables/VTableManager.h"

class VDecorationBuyPanel;
class VDecorationSelectPanel;
class VFurnitureGroupView;

class VDecorationPanelsLogic : public VLogicBase {
public:
    using GroupView = Ref<VFurnitureGroupView>;
    using Furniture = Row<VTableFurniture::Entry>;
    static constexpr int NUMBER_OF_SELECT_SHOW_IDS = 4;

    // The panel that suits the group. It opens on the furniture, if one is given; isBuy: the group was just bought.
    void SelectFurnitureGroup(GroupView view, Furniture furnitureEntry, bool isBuy);

private:
    ON(GameEvents::HomeSelectFurnitureGroup, e);
    ON(GameEvents::VGH_EnterHomeAndOpenFurniturePanel, e);
    ON(GameEvents::VGH_OpenSelectFurniturePanel, e) { OpenSelectFurnitureId(e.itemId); }
    ON(GameEvents::ProcessFurnitureGroupSpecialWay, e);
    ON(GameEvents::VGH_MainDialogDestroyed);
    template <class Panel, class... Arguments>
    void showPanel(Ref<Panel>& panel, const std::string& path, GroupView view, Arguments... arguments);
    void SelectUnlockedFurnitureGroup(GroupView view);
    void SelectUnlockedFurnitureGroupSpecial(GroupView view);
    Ref<VDecorationSelectPanel> SelectDecoratedFurnitureGroup(GroupView view, bool isBuy);
    void OpenSelectFurnitureId(int itemId);

    // They outlive the main dialog.
    Ref<VDecorationBuyPanel> _decorationBuyPanel, _decorationBuyPanel2, _decorationBuyPanelSpecial;
    std::array<Ref<VDecorationSelectPanel>, NUMBER_OF_SELECT_SHOW_IDS> _decorationSelectPanels;  // by number of looks
    GroupTaps _taps;
};
