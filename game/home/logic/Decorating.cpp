// Buying a furniture group, and choosing or buying one of its looks.
//
// What is paid for is in the record at once. The rest is show: the price flies to the group while the home screen takes
// no touches, and the room may be gone before it lands.
#include "game/events/Ask.h"
#include "game/home/logic/FurniturePaid.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/FurniturePrices.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationPanelBase.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"

using namespace GameEvents;

// A look that the player has confirmed, and how the group was before.
struct VGameHomeLogic::LookChoice {
    LookChoice(GroupView view, int look)
        : view(view),
          group(view->GetData()),
          look(look),
          previous(group->decoratedFurnitureEntry()),
          isFirstLook(group->selectShowIdInvalid()),
          isSameLook(group->IsCurrentSelectId(look)) {}
    int Price() const { return group->entry()->GetShowPriceNumByIndex(look - 1); }
    void Deselect() const {
        if (view) view->SetSelected(false);
    }

    GroupView view;
    Ref<VFurnitureGroupData> group;
    int look;
    Furniture previous;
    bool isFirstLook, isSameLook;
    Ref<SceneObject> panel;  // in which he chose it
    bool isBuy = false;      // right after he bought the group
    Hold screen{};           // protected until the look is there
};

namespace {
void showScreenButtons() { Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(false)); }
void holdBackNewRooms(bool isHeld) { Send(UserPauseNewRoomNotify::Create(isHeld)); }

// When a load has replaced the records in the meantime.
void giveUp() {
    holdBackNewRooms(false);
    showScreenButtons();
}

void countForQuests() {
    Send<NotifyDailyTaskChangeFurniture>();
    Send<UpdateDecorationProcess>();
}

void hidePanel(const Ref<SceneObject>& object) {
    if (auto panel = object ? object->Get<VDecorationPanelBase>() : nullptr)
        panel->PlayHideAnimation();
    else if (object)
        object->SetActive(false);
}

bool isCovered(const BuyItemData& charge) {
    bool isEnough = false;
    auto answer = loose([&isEnough](bool given) { isEnough = given; });  // at once
    Send(charge.ItemId >= 1 ? UserCheckCurrencyEnough::Create(charge.ItemId, charge.PriceNum, answer, true)
                            : UserCheckCurrencyEnough::Create(charge.ItemType, charge.PriceNum, answer, true));
    return isEnough;
}

bool spend(const BuyItemData& charge, const std::string& slot, int boughtId) {
    bool isSpent = false;
    auto answer = loose([&isSpent](bool given) { isSpent = given; });  // at once
    std::string result = charge.IsFestivalCurrency() ? std::to_string(boughtId) : "";
    Send(charge.ItemId >= 1 ? UserCheckAndCostItem::Create(charge.ItemId, charge.PriceNum, answer, slot, result)
                            : UserCheckAndCostItem::Create(charge.ItemType, charge.PriceNum, answer, slot, result));
    return isSpent;
}
}  // namespace

bool VGameHomeLogic::BuyItemDatas(const List<BuyItemData>& buyItemDatas, const std::string& slot,
                                  int furnitureOrGroupId) {
    return !buyItemDatas.empty() && std::ranges::all_of(buyItemDatas, isCovered) &&
           std::ranges::all_of(buyItemDatas, [&](auto& charge) { return spend(charge, slot, furnitureOrGroupId); });
}

// ---- a group ----

void VGameHomeLogic::On(TryBuyFurnitureGroup& e) {
    GroupView view = e.furnitureGroupView;
    if (!e.confirmed) return view->SetSelected(false);
    auto group = view->GetData();
    auto row = group->entry();
    const auto charges = BuyItemData::OfGroup(row);
    const Hold screen = ProtectScreen();
    const bool isPaid = group->unlocked() && BuyItemDatas(charges, "furniture_group", row->Id);
    Delay(3, [isPaid] { Send(TryBuyFurnitureResult::Create(isPaid)); });
    if (!isPaid) return view->SetSelected(false);
    const Vector3 icon = view->GetIconWorldPos();
    Log::Info("show decoration select dialog: {0}", row->PositionParam);
    group->decorate();
    Send(FurniturePaid::Create(row->Id, FurniturePaid::WholeGroup));
    Send(ResetAssetMapForRoom::Create(row->RoomId));
    Send(PlaySound::Create("ui_furniture_group_buy"));
    if (view) view->HideGift();
    BuyItemData::Fly(charges, icon, 0.2f, own([this, view, row, screen] {
        auto onGift = own([this, view](bool cameWithGift) {  // whose dialog takes over
            if (view && cameWithGift) view->SetSelected(false);
            if (view && !cameWithGift) offerLooksOfBoughtGroup(view);
        });
        Send(BuyFurnitureGroupSuccess::Create(row->RoomId, row->Id, onGift));
        screen.End();
    }));
}

void VGameHomeLogic::offerLooksOfBoughtGroup(GroupView view) {
    if (!view->GetData()) return;
    if (!VGameRuntime::IsIntroRunning() && view->groupEntry()->IsUseDefault != 1) {
        view->PlayIconDisappearAnimForFirstTime();
        view->pauseUpdateIcon = true;
    }
    engine::guard("VGameHomeLogic.SelectFurnitureGroup", [&] { SelectFurnitureGroup(view, nullptr, true); });
}

// ---- a look, in the panel ----

void VGameHomeLogic::On(GameEvents::FinishDecorationSelect& e) {
    GroupView view = e.furnitureGroupView;
    view->GetRoomView()->PauseUpdateUI(true);
    FinishDecorationSelect(e.confirmed, view, e.selectShowId, e.panel, e.isBuy);
    if (!Ask<IsUIElementsHiddenByStory>() && view) view->UpdateRoomView();
}

void VGameHomeLogic::FinishDecorationSelect(bool confirmed, GroupView view, int selectShowId, Ref<SceneObject> panel,
                                            bool isBuy) {
    LookChoice choice(view, selectShowId);
    choice.panel = panel;
    choice.isBuy = isBuy;
    choice.group->clearNewFurnitureIndex();
    if (!confirmed) {
        showScreenButtons();
        setPanel(choice, false, false);
        if (!choice.isSameLook) view->UpdateDecoratedFurniture(nullptr, VFurnitureGroupView::EffectType::NONE);
        return;
    }
    view->RecordLastFurniture(choice.previous ? choice.previous->Id : 0);
    choice.screen = ProtectScreen();
    if (choice.group->hasOwnedSelectShowId(selectShowId) || choice.group->hasOwnedReplaceId(selectShowId))
        closePanelAndApply(choice);
    else
        buyLook(choice);
}

void VGameHomeLogic::buyLook(const LookChoice& choice) {
    auto row = choice.group->entry();
    const int index = choice.look - 1;
    const auto charges = BuyItemData::OfLook(row, index);
    auto furniture = choice.group->getDecoratedFurnitureEntry(choice.look);
    const bool isOffered = choice.group->availableSelectShowIds().Contains(choice.look);  // its event may have ended
    const bool isFree = choice.Price() == 0 && PriceKindOf(row, index) == PriceKind::Coin;
    if (!isOffered || (!isFree && !BuyItemDatas(charges, "furniture", furniture ? furniture->Id : -1))) {
        choice.screen.End();
        return setPanel(choice, true, false);
    }
    choice.group->addPaidSelectShowId(choice.look);
    if (choice.Price() == 0) return closePanelAndApply(choice);
    Send(FurniturePaid::Create(row->Id, index));

    BuyItemData::Fly(charges, choice.view->GetIconWorldPos(), 0, own([this, choice, row, index] {
        if (!choice.group) return giveUp();
        if (!choice.isSameLook) {
            holdBackNewRooms(true);
            putUp(choice, false);
            countForQuests();
        }
        hidePanel(choice.panel);
        Send<GameEvents::ShowNextCountDownFinishFurniture>();
        choice.Deselect();
        showScreenButtons();
        Send(BuyFurnitureSuccess::Create(row->RoomId, row->Id, index,
                                         own([this, choice] { closePanelAndApply(choice); })));
    }));
}

// With the chest that he reaches by it: a festival's gift may be shown before the rest.
void VGameHomeLogic::putUp(const LookChoice& choice, bool isWatchingVideo) {
    VFurnitureGroupData& group = *choice.group;
    const bool isFirstLook = group.selectShowIdInvalid();
    group.decorateWith(choice.look, isWatchingVideo);
    VRoomData& room = *group.roomData();
    if (isFirstLook && VGameTableTools::CheckConditionRoomFurGroup(group.entry(), room.entry())) keepReachedChest(room);
}

// Those who wait for a panel to close hear of it also when it stays open for lack of money.
void VGameHomeLogic::setPanel(const LookChoice& choice, bool isActive, bool isFirstLook) {
    auto tellClosed = [choice, isFirstLook] {
        Send(FurDecoPanelClosed::Create(choice.isBuy, isFirstLook, choice.group.get()));
    };
    if (!isActive) hidePanel(choice.panel);
    if (choice.panel && choice.panel->Get<VDecorationPanelBase>())
        Delay(0.5, tellClosed);
    else if (!isActive)
        tellClosed();
    if (!isActive) choice.Deselect();
    Send<GameEvents::ShowNextCountDownFinishFurniture>();
}

void VGameHomeLogic::closePanelAndApply(const LookChoice& choice) {
    if (!choice.group) return giveUp();
    if (choice.panel) setPanel(choice, false, choice.isFirstLook);
    if (choice.isSameLook) return showScreenButtons();
    putUp(choice, false);
    countForQuests();
    showChosenLook(choice, !VGameRuntime::IsIntroRunning(), 0);
}

// ---- a look, for a video ----

// He has paid instead of waiting.
void VGameHomeLogic::RVFurnitureBuySuccess(GroupView view, int selectShowId, int itemId) {
    LookChoice choice(view, selectShowId);
    choice.screen = ProtectScreen();
    view->RecordLastFurniture(choice.previous ? choice.previous->Id : -1);
    choice.group->clearNewFurnitureIndex();
    choice.group->addPaidSelectShowId(selectShowId);
    Send(FurniturePaid::Create(choice.group->id(), selectShowId - 1));
    Callback<> landed = own([this, choice, row = choice.group->entry()] {
        holdBackNewRooms(true);
        choice.Deselect();
        auto apply = own([this, choice] { applyVideoLook(choice, false, 0); });
        Send(BuyFurnitureSuccess::Create(row->RoomId, row->Id, choice.look - 1, apply));
        Delay(0.5, [choice] { Send(FurDecoPanelClosed::Create(false, choice.isFirstLook, choice.group.get())); });
    });
    Delay(0.4, [charge = BuyItemData(choice.Price(), itemId), icon = view->GetIconWorldPos(), landed] {
        BuyItemData::Fly({charge}, icon, 0, landed);
    });
}

void VGameHomeLogic::RVFurnitureWatchSuccessByNotWaitting(GroupView view, int selectShowId, bool isWatchingVideo,
                                                          float delayDecFur) {
    LookChoice choice(view, selectShowId);
    choice.screen = ProtectScreen();
    view->RecordLastFurniture(choice.previous ? choice.previous->Id : -1);
    choice.group->clearNewFurnitureIndex();
    holdBackNewRooms(true);
    choice.Deselect();
    applyVideoLook(choice, isWatchingVideo, delayDecFur);
    Send(FurDecoPanelClosed::Create(false, choice.isFirstLook, choice.group.get()));
}

void VGameHomeLogic::applyVideoLook(const LookChoice& choice, bool isWatchingVideo, float delayDecFur) {
    if (!choice.group) return giveUp();
    const int before = choice.group->selectShowId();
    putUp(choice, isWatchingVideo);
    if (!choice.group->IsCurrentSelectId(before)) countForQuests();
    showChosenLook(choice, true, delayDecFur);
}

// ---- the end of both ----

// mayLinger: the buttons stay away a little longer when the room has made a step forward.
void VGameHomeLogic::showChosenLook(const LookChoice& choice, bool mayLinger, float delayDecFur) {
    auto room = choice.group->roomData();
    auto row = choice.group->entry();
    Furniture furniture = choice.group->decoratedFurnitureEntry();
    const bool isStep = choice.isFirstLook && VGameTableTools::CheckConditionRoomFurGroup(row, room->entry());
    if (choice.isFirstLook)
        Send(VGH_FirstFurnitureSetInFurnitureGroup::Create(furniture));
    else
        Send(VGH_FurnitureSetInFurnitureGroup::Create(furniture));
    holdBackNewRooms(false);  // the show of a finished room pauses them anew, which would drop the one that waits
    Send(CheckPlayRoomAllFinish::Create(row->Id));
    holdBackNewRooms(false);

    auto showFurniture = [view = choice.view] {
        if (view) view->UpdateDecoratedFurniture(nullptr, VFurnitureGroupView::EffectType::FULL);
    };
    if (delayDecFur > 0)
        Delay(delayDecFur, showFurniture);
    else
        showFurniture();

    if (mayLinger && isStep)
        Delay(1.5, showScreenButtons);
    else
        showScreenButtons();
    Send(VGH_ChangeFurniture::Create(choice.previous, furniture, room->FurnitureOwnedCount()));
}
