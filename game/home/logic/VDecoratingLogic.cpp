#include "game/home/logic/VDecoratingLogic.h"

#include "game/events/Ask.h"
#include "game/home/logic/BuyItemData.h"
#include "game/home/logic/FurniturePaid.h"
#include "game/home/logic/VDecorationPanelsLogic.h"
#include "game/home/logic/VHomeRewardsLogic.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VRoomData.h"
#include "game/room/VFurnitureGroupIcon.h"
#include "game/room/VLookEntrance.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationPanelBase.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"

using namespace GameEvents;

LOGIC(VDecoratingLogic, 140);

// A look that the player has confirmed, and how the group was before.
struct VDecoratingLogic::LookChoice {
    LookChoice(GroupView view, int look)
        : view(view),
          group(view->GetData()),
          look(look),
          previous(group->decoratedFurnitureEntry()),
          isFirstLook(group->selectShowIdInvalid()),
          isSameLook(group->IsCurrentSelectId(look)) {}
    int Price() const { return group->entry()->GetShowPriceNumByIndex(look - 1); }
    void RememberPrevious() const { view->Entrance()->RecordLastFurniture(previous ? previous->Id : 0); }
    void Deselect() const {
        if (view) view->SetSelected(false);
    }

    GroupView view;
    Ref<VFurnitureGroupData> group;
    int look;
    Furniture previous;
    bool isFirstLook, isSameLook;
    Ref<VDecorationPanelBase> panel;  // in which he chose it; none for a video
    bool isBuy = false;               // right after he bought the group
    Hold screen{};                    // protected until the look is there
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
}  // namespace

// ---- a group ----

void VDecoratingLogic::On(TryBuyFurnitureGroup& e) {
    GroupView view = e.furnitureGroupView;
    if (!e.confirmed) return view->SetSelected(false);
    auto group = view->GetData();
    auto row = group->entry();
    const auto charges = BuyItemData::OfGroup(row);
    const Hold screen = ProtectScreen();
    const bool isPaid = group->unlocked() && BuyItemDatas(charges, "furniture_group", row->Id);
    Delay(3, [isPaid] { Send(TryBuyFurnitureResult::Create(isPaid)); });  // to the automatic player of the testers
    if (!isPaid) return view->SetSelected(false);
    const Vector3 icon = view->GetIconWorldPos();
    Log::Info("show decoration select dialog: {0}", row->PositionParam);
    group->decorate();
    Send(FurniturePaid::Create(row->Id, FurniturePaid::WholeGroup));
    Send(ResetAssetMapForRoom::Create(row->RoomId));
    Send(PlaySound::Create("ui_furniture_group_buy"));
    if (view) view->HideGift();
    BuyItemData::Fly(charges, icon, 0.2f, own([this, view, row, screen] {
        auto onGift = own([this, view](bool cameWithGift) {
            if (view && cameWithGift) view->SetSelected(false);  // the gift's dialog leads on to the looks
            if (view && !cameWithGift) offerLooksOfBoughtGroup(view);
        });
        Send(BuyFurnitureGroupSuccess::Create(row->RoomId, row->Id, onGift));
        screen.End();
    }));
}

void VDecoratingLogic::offerLooksOfBoughtGroup(GroupView view) {
    if (!view->GetData()) return;
    if (!VGameRuntime::IsIntroRunning() && view->groupEntry()->IsUseDefault != 1)
        view->Icon()->PlayIconDisappearAnimForFirstTime();
    VGameRuntime::GetLogic<VDecorationPanelsLogic>()->SelectFurnitureGroup(view, nullptr, true);
}

// ---- a look, in the panel ----

void VDecoratingLogic::On(GameEvents::FinishDecorationSelect& e) {
    GroupView view = e.furnitureGroupView;
    view->GetRoomView()->PauseUpdateUI(true);
    LookChoice choice(view, e.selectShowId);
    choice.panel = e.panel->Get<VDecorationPanelBase>();
    choice.isBuy = e.isBuy;
    FinishDecorationSelect(std::move(choice), e.confirmed);
    if (!Ask<IsUIElementsHiddenByStory>() && view) view->UpdateRoomView();
}

void VDecoratingLogic::FinishDecorationSelect(LookChoice choice, bool confirmed) {
    choice.group->clearNewFurnitureIndex();
    if (!confirmed) {
        showScreenButtons();
        closePanel(choice, false);
        if (!choice.isSameLook) choice.view->UpdateDecoratedFurniture(nullptr, VFurnitureGroupView::EffectType::NONE);
        return;
    }
    choice.RememberPrevious();
    choice.screen = ProtectScreen();
    if (choice.group->hasOwnedSelectShowId(choice.look) || choice.group->hasOwnedReplaceId(choice.look))
        closePanelAndApply(choice);
    else
        buyLook(choice);
}

void VDecoratingLogic::buyLook(const LookChoice& choice) {
    auto row = choice.group->entry();
    const int index = choice.look - 1;
    const auto charges = BuyItemData::OfLook(row, index);
    auto furniture = choice.group->getDecoratedFurnitureEntry(choice.look);
    const bool isOffered = choice.group->availableSelectShowIds().Contains(choice.look);  // its event may have ended
    const bool isFree = choice.Price() == 0 && PriceKindOf(row, index) == PriceKind::Coin;
    if (!isOffered || (!isFree && !BuyItemDatas(charges, "furniture", furniture ? furniture->Id : -1))) {
        choice.screen.End();
        return tellPanelClosed(choice, false);  // the panel stays open, but whoever waits for its end goes on
    }
    choice.group->addPaidSelectShowId(choice.look);
    if (choice.Price() == 0) return closePanelAndApply(choice);
    Send(FurniturePaid::Create(row->Id, index));

    BuyItemData::Fly(charges, choice.view->GetIconWorldPos(), 0, own([this, choice, row, index] {
        if (!choice.group) return giveUp();
        if (!choice.isSameLook) {
            holdBackNewRooms(true);
            putUp(choice, false);
            countForQuests();  // a bought look is meant to count twice: here, and when it is applied
        }
        if (choice.panel) choice.panel->PlayHideAnimation();
        Send<GameEvents::ShowNextCountDownFinishFurniture>();
        choice.Deselect();
        showScreenButtons();
        Send(BuyFurnitureSuccess::Create(row->RoomId, row->Id, index,
                                         own([this, choice] { closePanelAndApply(choice); })));
    }));
}

// The chest that he reaches by this is due at once: a festival's gift may be shown before the rest.
void VDecoratingLogic::putUp(const LookChoice& choice, bool isWatchingVideo) {
    VFurnitureGroupData& group = *choice.group;
    const bool isFirstLook = group.selectShowIdInvalid();
    group.decorateWith(choice.look, isWatchingVideo);
    VRoomData& room = *group.roomData();
    if (isFirstLook && VGameTableTools::CheckConditionRoomFurGroup(group.entry(), room.entry()))
        VHomeRewardsLogic::KeepReachedChest(room);
}

void VDecoratingLogic::closePanel(const LookChoice& choice, bool isFirstLook) {
    choice.panel->PlayHideAnimation();
    choice.Deselect();
    tellPanelClosed(choice, isFirstLook);
}

void VDecoratingLogic::tellPanelClosed(const LookChoice& choice, bool isFirstLook) {
    Delay(0.5,
          [choice, isFirstLook] { Send(FurDecoPanelClosed::Create(choice.isBuy, isFirstLook, choice.group.get())); });
    Send<GameEvents::ShowNextCountDownFinishFurniture>();
}

void VDecoratingLogic::closePanelAndApply(const LookChoice& choice) {
    if (!choice.group) return giveUp();
    if (choice.panel) closePanel(choice, choice.isFirstLook);
    if (choice.isSameLook) return showScreenButtons();
    putUp(choice, false);
    countForQuests();
    showChosenLook(choice, !VGameRuntime::IsIntroRunning());
}

// ---- a look, for a video ----

VDecoratingLogic::LookChoice VDecoratingLogic::takeVideoLook(GroupView view, int selectShowId) {
    LookChoice choice(view, selectShowId);
    choice.screen = ProtectScreen();
    choice.RememberPrevious();
    choice.group->clearNewFurnitureIndex();
    return choice;
}

// He has paid instead of waiting.
void VDecoratingLogic::On(GameEvents::RVFurnitureBuySuccess& e) {
    LookChoice choice = takeVideoLook(e.furnitureGroupView, e.selectShowId);
    choice.group->addPaidSelectShowId(choice.look);
    Send(FurniturePaid::Create(choice.group->id(), choice.look - 1));
    Callback<> landed = own([this, choice, row = choice.group->entry()] {
        holdBackNewRooms(true);
        choice.Deselect();
        auto apply = own([this, choice] { applyVideoLook(choice, false); });
        Send(BuyFurnitureSuccess::Create(row->RoomId, row->Id, choice.look - 1, apply));
        Delay(0.5, [choice] { Send(FurDecoPanelClosed::Create(false, choice.isFirstLook, choice.group.get())); });
    });
    Delay(0.4, [charge = BuyItemData(choice.Price(), e.itemId), icon = choice.view->GetIconWorldPos(), landed] {
        BuyItemData::Fly({charge}, icon, 0, landed);
    });
}

void VDecoratingLogic::On(GameEvents::RVFurnitureWatchSuccessByNotWaitting& e) {
    LookChoice choice = takeVideoLook(e.furnitureGroupView, e.selectShowId);
    holdBackNewRooms(true);
    choice.Deselect();
    applyVideoLook(choice, e.isWatchingVideo);
    Send(FurDecoPanelClosed::Create(false, choice.isFirstLook, choice.group.get()));
}

void VDecoratingLogic::applyVideoLook(const LookChoice& choice, bool isWatchingVideo) {
    if (!choice.group) return giveUp();
    const int before = choice.group->selectShowId();
    putUp(choice, isWatchingVideo);
    if (!choice.group->IsCurrentSelectId(before)) countForQuests();
    showChosenLook(choice, true);
}

// ---- the end of both ----

// mayLinger: the buttons stay away a little longer when the room has made a step forward.
void VDecoratingLogic::showChosenLook(const LookChoice& choice, bool mayLinger) {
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

    if (choice.view) choice.view->UpdateDecoratedFurniture(nullptr, VFurnitureGroupView::EffectType::FULL);
    if (mayLinger && isStep)
        Delay(1.5, showScreenButtons);
    else
        showScreenButtons();
    Send(VGH_ChangeFurniture::Create(choice.previous, furniture, room->FurnitureOwnedCount()));
}
