#include "game/palace/dialogs/VMainPalaceRoomDialog.h"

#include "game/events/Ask.h"
#include "game/home/records/VRoomData.h"
#include "game/palace/GoWhenDownloaded.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/ui/ProtectScreen.h"

TYPE_NAME(VMainPalaceRoomDialog, VMainPalaceRoomDialog::TemplateName);

using RoomScreen = VMainPalaceRoomDialog;
using Palaces = VPalaceHelper;

// ---- opening ----
void RoomScreen::Start() {
    constexpr float untilItStands = 0.905f;
    if (IsScreenProtected()) uiBackgroundPanelAll->SetActive(true);
    faceElementView->PlayAllElementAnimationImmediately(false);
    faceElementView->PlayAllElementAnimation(true, untilItStands, loose([] {
        Send(GameEvents::VGH_AllMainDialogUiElementAnimationCompleted::Create(true));
    }));
    VPalaceDialogHelper::AddEventButton("Button-LuckyDraw", EventButtonRoot);
    VPalaceDialogHelper::AddEventButton("Button-palace-chapter-package", leftButtonRoot);
}

// ---- the room ----
Ref<VRoomView> RoomScreen::PlaceRoom(const Ref<VRoomView>& view) {
    if (!view) return nullptr;
    GameUtils::RemoveAllChildren(roomParentNode);
    view->object->SetParent(roomParentNode);
    _roomView = view;
    _chapterId = Palaces::GetPalaceChapterIdByRoomId(view->RoomData()->id());
    return view;
}

Ref<VRoomView> RoomScreen::SetRoom(Ref<VRoomData> room) { return PlaceRoom(VRoomView::LoadRoomView(room)); }

// Static, as the routine is its caller's and may outlive the dialog.
Routine RoomScreen::LoadRoom(Ref<RoomScreen> dialog, Ref<VRoomData> room, RoutineRetWrapper<Ref<VRoomView>> view) {
    co_await VRoomView::LoadRoomViewCo(room, view);
    if (dialog)
        dialog->PlaceRoom(view.ret);
    else if (view.ret)
        Destroy(view.ret->object);
}

void RoomScreen::EnterMainDialog() { Send(PalaceEvents::PalaceEnterRoom::Create(_chapterId)); }

// ---- its display ----
bool RoomScreen::HasDecorationSelectShowing() const {
    return std::ranges::any_of(uiDecorationParent->GetBelow<VDecorationSelectPanel>(),
                               [](auto& panel) { return !panel->IsClosing(); });
}

bool RoomScreen::HasDecorationShowing() const {
    return std::ranges::any_of(uiDecorationParent->Children(), [](auto& panel) { return panel->ActiveItself(); });
}

bool RoomScreen::IsLookBoughtWithGems() const {
    constexpr int gems = 1;
    return std::ranges::any_of(uiDecorationParent->GetBelow<VDecorationSelectPanel>(), [](auto& panel) {
        return !panel->IsClosing() && panel->GroupView() &&
               Holds(panel->GroupView()->groupEntry()->ShowPriceType, gems);
    });
}

void RoomScreen::ShowDisplay(bool visible) {
    const auto stays = IsLookBoughtWithGems() ? FaceElementTypes::Currency_Gem : FaceElementTypes::None;
    faceElementView->PlayAllElementAnimationExcept(visible, VMainDialogUiElement::DURATION, {}, stays);
    if (!visible)
        Send(GameEvents::HideAllRoomUis::Create(true));
    else if (!Ask<GameEvents::IsUIElementsHiddenByStory>())
        Send(GameEvents::UpdateAllRoomUis::Create(true));
}

void RoomScreen::SetViewMode(bool on) {
    uiBackgroundPanelAll->SetActive(on);
    ShowDisplay(!on);
}

void RoomScreen::On(GameEvents::VGH_ProtectMainDialogFromInterrupting& e) {
    Log::Info("[operate ui_bg_all]GameEvents.VGH_ProtectMainDialogFromInterrupting {0}", e.protecting);
    uiBackgroundPanelAll->SetActive(e.protecting);
}

void RoomScreen::On(PalaceEvents::SetAllPalaceDialogUiElementActive& e) {
    for (auto& element : faceElementView->Currencys())
        if (element) element->object->SetActive(e.isActive);
}

// ---- the ways out ----
void RoomScreen::OnBtnGoBackToPalaceMap() {
    const int chapterId = _chapterId;
    auto isReady = [chapterId] { return Palaces::IsCurEnterResourceDownloadedOrReady(chapterId, false, false); };
    GoWhenDownloaded(isReady, loose([chapterId] {
        using Reason = PalaceEvents::PalaceEnterReason;
        Send(PalaceEvents::EnterPalaceMain::Create(Reason::HOME, chapterId));
    }));
}

void RoomScreen::OnBtnHomeList() {
    Send(GameEvents::VGH_EnterMainRoomChapterDialog::Create(_roomView->RoomData()->id(), false));
}

void RoomScreen::OnDialogClose(bool isJumNewestRoom, const Callback<>& callBack, const std::string& reason,
                               bool blockPopDialog) {
    const int roomId = VPalaceRoomHelper::GetRoomToReturnTo(isJumNewestRoom);
    Send(GameEvents::GoToRoomForId::Create(roomId, false, true, {}, callBack, {}, reason, blockPopDialog));
}
