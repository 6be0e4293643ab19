// Furniture of palace rooms: its panels, and what it costs. What is paid for is in the record at once.
#include "game/home/logic/BuyItemData.h"
#include "game/home/logic/ShowDecorationPanel.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/palace/dialogs/VMainPalaceChestRewardDialog.h"
#include "game/palace/logic/VPalaceRoomsLogic.h"
#include "game/room/VFurnitureGroupIcon.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationBuyPanel.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

using Rooms = VPalaceRoomHelper;

// ---- panels ----
void VPalaceRoomsLogic::On(GameEvents::HomeSelectFurnitureGroup& e) {
    if (e.roomType == Rooms::PALACE_ROOM_TYPE && _taps.Accepts(*e.view)) SelectFurnitureGroup(e.view, nullptr, false);
}

void VPalaceRoomsLogic::SelectFurnitureGroup(GroupView view, Furniture furnitureEntry, bool isBuy) {
    auto group = view ? view->GetData() : nullptr;
    if (!group || !_mainDialog) return;
    if (group->unlocked()) return SelectUnlockedFurnitureGroup(view);
    if (!group->decorated()) return;
    auto panel = SelectDecoratedFurnitureGroup(view, isBuy);
    if (!panel) return;
    if (furnitureEntry) panel->selectFurniture(furnitureEntry);
    Send(GameEvents::AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(true));
}

void VPalaceRoomsLogic::SelectUnlockedFurnitureGroup(GroupView view) {
    ShowDecorationPanel(_decorationBuyPanel, "Dialogs/Main_Palace_Decoration_Buy_Dialog", *_mainDialog, view);
}

Ref<VDecorationSelectPanel> VPalaceRoomsLogic::SelectDecoratedFurnitureGroup(GroupView view, bool isBuy) {
    const int looks = view->GetData()->availableSelectShowIds().Count();
    const std::string path = Format("Dialogs/Main_Palace_Decoration_Select_Dialog_{0}", looks);
    if (looks < 1 || looks > NUMBER_OF_SELECT_SHOW_IDS) return nullptr;
    auto& panel = _decorationSelectPanels.at(static_cast<size_t>(looks - 1));
    ShowDecorationPanel(panel, path, *_mainDialog, view, isBuy, true);
    return panel;
}

void VPalaceRoomsLogic::OpenSelectFurnitureId(int itemId) {
    auto furniture = VGameTableTools::GetFurnitureEntryFromItemId(itemId);
    auto group = furniture ? VGameTableTools::FindGroupForFurniture(furniture->Id) : nullptr;
    auto room = group && _mainDialog ? _mainDialog->GetRoomView() : nullptr;
    if (auto view = room ? room->GetFurnitureGroupView(group->Id) : nullptr)
        Delay(0, [this, view, furniture] { SelectFurnitureGroup(view, furniture, false); });
}

// ---- buying a group ----
static bool pay(Row<VTableFurnitureGroup::Entry> group, List<BuyItemData>& charges) {
    const auto price = Rooms::PriceOf(group);
    if (!price) return false;
    if (price->stars > 0) charges.emplace_back(price->stars, VItemType::PALACE_STAR);
    if (price->gems > 0) charges.emplace_back(price->gems, VItemType::GEM);
    return charges.empty() || BuyItemDatas(charges, "furniture_group", group->Id);
}

static void hideSpentStars(int roomId) {
    auto home = VUIManager::FindDialogByName("Main_Dialog").as<VMainDialog>();
    if (home && Rooms::IsEventExpired(roomId) && VPalaceHelper::PalaceData().StarData.StarNum() < 1)
        home->uiPalaceStarRoot->SetActive(false);
}

void VPalaceRoomsLogic::On(PalaceEvents::TryBuyPalaceFurnitureGroup& e) {
    GroupView view = e.furnitureGroupView;
    if (!e.confirmed) return view->SetSelected(false);
    auto group = view->GetData();
    auto row = group->entry();
    List<BuyItemData> charges;
    const Hold screen = ProtectScreen();
    const bool isPaid = group->unlocked() && pay(row, charges);
    Delay(3, [isPaid] { Send(GameEvents::TryBuyFurnitureResult::Create(isPaid)); });  // the automatic player goes on
    if (!isPaid) {
        view->SetSelected(false);
        return Rooms::ShowPalaceGetStarDialog(row->RoomId);
    }
    group->decorate();
    Send(GameEvents::ResetAssetMapForRoom::Create(row->RoomId));
    Send(GameEvents::PlaySound::Create("ui_furniture_group_buy"));
    BuyItemData::Fly(charges, view->GetIconWorldPos(), 0.2f, own([this, view, row, screen] {
        screen.End();
        hideSpentStars(row->RoomId);
        if (!view || !view->GetData()) return;
        if (!VGameRuntime::IsIntroRunning() && row->IsUseDefault != 1)
            view->Icon()->PlayIconDisappearAnimForFirstTime();
        SelectFurnitureGroup(view, nullptr, true);
    }));
}

// ---- the chest that comes with a look: once for each ----
static ChestRewards::Items rewardOfLook(const Ref<VFurnitureGroupData>& group) {
    auto row = group ? group->entry() : nullptr;
    if (!row || !VPalaceHelper::IsPalaceRunning() || group->IsPalaceClaimedReward(group->selectShowId())) return {};
    auto look = VTableManager::GetFurnitureByID(row->GetSelectShowByIndex(group->selectShowId() - 1));
    return look && look->IsPalace == 1 ? ChestRewards::Draw({look->Reward}) : ChestRewards::Items();
}

void VPalaceRoomsLogic::On(PalaceEvents::TryPalaceFurReceiveCollectionChestReward& e) {
    Ref<VFurnitureGroupData> group = e.furnitureGroupData.get();
    const ChestRewards::Items reward = rewardOfLook(group);
    if (reward.empty()) return e.closeCallBack();
    Delay(e.delay, [group, look = group->selectShowId(), reward, closed = e.closeCallBack] {
        if (!group || group->IsPalaceClaimedReward(look)) return closed();  // a load has replaced it, or he was quick
        group->AddPalaceClaimedRewardFurId(look);
        VMainPalaceChestRewardDialog::ShowPalaceChestDialog({.slot = "palace_furniture", .drawn = reward})
            ->ClosedEvent += closed;
    });
}
