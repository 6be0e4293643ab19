#include "game/home/logic/VDecorationPanelsLogic.h"

#include "game/home/logic/BuyItemData.h"
#include "game/home/logic/ShowDecorationPanel.h"
#include "game/home/logic/VEnteringHomeLogic.h"
#include "game/home/records/FurniturePrices.h"
#include "game/playerdata/SamePlayer.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationBuyPanel.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using namespace GameEvents;
using Tools = VGameTableTools;

LOGIC(VDecorationPanelsLogic, 130);

void VDecorationPanelsLogic::On(HomeSelectFurnitureGroup& e) {
    if (e.roomType == Tools::ROOM_TYPE_PALACE) return;  // the VPalaceRoomsLogic hears that
    if (_taps.Accepts(*e.view)) SelectFurnitureGroup(e.view, nullptr, false);
}

void VDecorationPanelsLogic::SelectFurnitureGroup(GroupView view, Furniture furnitureEntry, bool isBuy) {
    auto group = view ? view->GetData() : nullptr;
    if (!group || !VGameRuntime::GetLogic<VGameHomeLogic>()->GetMainDialog()) return;
    if (group->unlocked()) {
        if (Tools::IsSpecialPriceType(group->entry()))
            SelectUnlockedFurnitureGroupSpecial(view);
        else
            SelectUnlockedFurnitureGroup(view);
    } else if (group->decorated() && !group->availableSelectShowIds().empty()) {
        Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(true));
        auto panel = SelectDecoratedFurnitureGroup(view, isBuy);
        if (panel && furnitureEntry) panel->selectFurniture(furnitureEntry);
    }
}

template <class Panel, class... Arguments>
void VDecorationPanelsLogic::showPanel(Ref<Panel>& panel, const std::string& path, GroupView view,
                                       Arguments... arguments) {
    ShowDecorationPanel(panel, path, *VGameRuntime::GetLogic<VGameHomeLogic>()->GetMainDialog(), view, arguments...);
}

static bool CheckDecorationBuyTwoCurrency(const Ref<VFurnitureGroupView>& view) {
    return PriceKindOf(view->groupEntry()) == PriceKind::Festival &&
           BuyItemData::OfGroup(view->groupEntry()).Count() == 2;
}

void VDecorationPanelsLogic::SelectUnlockedFurnitureGroup(GroupView view) {
    if (!CheckDecorationBuyTwoCurrency(view))
        return showPanel(_decorationBuyPanel, "Dialogs/Main_Decoration_Buy_Dialog", view);
    if (_decorationBuyPanel) _decorationBuyPanel->object->SetActive(false);
    showPanel(_decorationBuyPanel2, "Dialogs/Main_Decoration_Buy_Dialog_2", view);
}

void VDecorationPanelsLogic::SelectUnlockedFurnitureGroupSpecial(GroupView view) {
    showPanel(_decorationBuyPanelSpecial, "Dialogs/Main_Decoration_Buy_Special_Dialog", view);
}

Ref<VDecorationSelectPanel> VDecorationPanelsLogic::SelectDecoratedFurnitureGroup(GroupView view, bool isBuy) {
    const size_t looks = view->GetData()->availableSelectShowIds().size();
    auto& panel = _decorationSelectPanels.at(looks - 1);
    showPanel(panel, Format("Dialogs/Main_Decoration_Select_Dialog_{0}", looks), view, isBuy, false);
    Delay(0.5, [groupId = view->GetData()->id(), opened = panel] {
        if (opened && opened->Running() && !opened->IsClosing())
            Send(MainDecorationSelectOpened::Create(groupId));  // a tutorial points into it
    });
    return panel;
}

// The panels go on living: the next main dialog shows them too.
void VDecorationPanelsLogic::On(VGH_MainDialogDestroyed&) {
    List<Ref<VDecorationPanelBase>> panels{_decorationBuyPanel, _decorationBuyPanel2, _decorationBuyPanelSpecial};
    panels.insert(panels.end(), _decorationSelectPanels.begin(), _decorationSelectPanels.end());
    for (auto& panel : panels) {
        auto stack = panel ? VUIManager::Instance() : nullptr;
        if (!stack || !stack->contentTrans) continue;
        panel->object->SetActive(false);
        panel->object->SetParent(stack->contentTrans);
    }
}

// ---- for other features ----

void VDecorationPanelsLogic::On(VGH_EnterHomeAndOpenFurniturePanel& e) {
    auto furniture = Tools::GetFurnitureEntryFromItemId(e.itemId);
    auto group = furniture ? Tools::FindGroupForFurniture(furniture->Id) : nullptr;
    auto room = group ? VTableManager::GetRoomByID(group->RoomId) : nullptr;
    if (!room) return;
    auto openPanel = [this, itemId = e.itemId, same = SamePlayer()](Ref<VRoomView> view) {
        if (view && same) OpenSelectFurnitureId(itemId);
    };
    VGameRuntime::GetLogic<VEnteringHomeLogic>()->EnterOwnRoom(room, {.callBack = own(openPanel)});
}

void VDecorationPanelsLogic::OpenSelectFurnitureId(int itemId) {
    auto furniture = Tools::GetFurnitureEntryFromItemId(itemId);
    auto group = furniture ? Tools::FindGroupForFurniture(furniture->Id) : nullptr;
    auto home = VGameRuntime::GetLogic<VGameHomeLogic>();
    if (auto view = group ? home->GetFurnitureGroupViewForId(group->Id) : nullptr)
        Delay(0, [this, view, furniture] { SelectFurnitureGroup(view, furniture, false); });
}

void VDecorationPanelsLogic::On(ProcessFurnitureGroupSpecialWay& e) {
    const auto way = ParseEnum<VFurnitureGroupGetWay>(e.specialType).value_or(VFurnitureGroupGetWay::_null);
    if (way != VFurnitureGroupGetWay::_null)
        return Send(OpenDialogIfPackageIsOnSale::Create(way, e.specialParam, e.callback, e.showDialog));
    GameUtils::Prompt("TID_CODE_FURNITURE_LOCKED");
    e.callback(false);
}
