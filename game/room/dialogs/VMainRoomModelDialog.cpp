#include "game/room/dialogs/VMainRoomModelDialog.h"

#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/room/RoomPictures.h"
#include "game/room/VRoomView.h"
#include "game/room/dialogs/VMainBlueprintDialog.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRoomModelDialog, "Main_Room_Model_Dialog");

void VMainRoomModelDialog::Start() {
    using namespace GameEvents;
    Listen<VGTP_ExitPhotoMode>([this](auto&) {
        if (_mainDialog && _mainDialog->IsPhotoMode()) OnExitPhotoMode();  // else it was the photo of a finished room
    });
    Listen<DecorationModeButtonRefersh>([this](auto& e) { Slide(e.show && IsInDecorationMode()); });
    Listen<DecoratedModelGuideFinish>([this](auto&) { PlayObjectAnimation(closeObj, "Ani_b_s"); });
    Listen<ForceExitDecorationMode>([this](auto&) {
        if (IsInDecorationMode()) OnExit();
    });
    Listen<UpdateDecorationProcess>([this](auto&) {
        if (IsInDecorationMode()) InitProgress();
    });
}

bool VMainRoomModelDialog::IsInDecorationMode() const {
    return _mainDialog && _mainDialog->GetRoomView() && _mainDialog->GetRoomView()->IsDecorationMode();
}

void VMainRoomModelDialog::Init(Ref<VMainDialog> mainDialog) {
    _mainDialog = mainDialog;
    uiBackgroundPanelElements->SetActive(false);
    for (auto& element : {uiBluePrint, uiExit, uiPhotoClose, uiPhotoOpen, goProgressFinish, goProgress})
        element->actImmediately(false);
    _isSlidIn = false;
    uiBluePrint->object->SetActive(HasBlueprint(VRoomChapterHelper::ShownRoom()->entry()));
    InitProgress();
    Slide(true);
}

void VMainRoomModelDialog::Slide(bool in) {
    _isSlidIn = in;
    for (auto& element : {uiExit, uiBluePrint, uiPhotoClose, _bar})
        if (element) element->actVisually(in);
}

void VMainRoomModelDialog::OnExit() {
    if (_mainDialog->HasDecorationSelectShowing()) return;
    cpRewardBubble->Clear();
    Slide(false);
    BlockTouches(modeChangeTime);
    _mainDialog->OnExitDecortaionModel();
    StopObjectAnimation(closeObj);
    VDecorationSelectPanel::ForgetFurnitureBeforeShop();
}

// ---- progress ----

void VMainRoomModelDialog::InitProgress() {
    Ref<VRoomData> room = VRoomChapterHelper::OwnShownRoom();
    if (!room) return;
    const RoomProgress progress(room);
    txtProgressNum->text = Format("{0}/{1}", progress.owned, progress.total);
    VLocalizeLabel::SetText(txtFinish, "TID_UI_ROOM_INFO_FINISH");
    imgFill->fill = imgFillWithoutReward->fill = progress.Part(progress.owned);
    imgFill->object->SetActive(progress.HasChests());
    imgFillWithoutReward->object->SetActive(!progress.HasChests());
    chestObj->SetActive(progress.HasChests());
    progress.PlaceMarkers(chestList, imgFill, progress.owned);

    _bar = room->IsOfType("pet") ? nullptr : progress.owned < progress.total ? goProgress : goProgressFinish;
    for (auto& form : {goProgress, goProgressFinish}) {
        form->object->SetActive(form == _bar);
        if (form == _bar) form->actImmediately(_isSlidIn);
    }
}

void VMainRoomModelDialog::OnClosedChest(int position) {
    if (!chestList[position]->Status()) OnChest(position);
}

void VMainRoomModelDialog::OnChest(int position) {
    if (cpRewardBubble->IsShownFor(position)) return;
    const RoomProgress progress(VRoomChapterHelper::OwnShownRoom());
    const RoomProgress::Step& step = progress.steps[position];
    cpRewardBubble->InitReward(step.chestId);
    cpRewardBubble->ResizeLayout();
    constexpr int endOfBar = 2;  // where the template has the bubble
    if (position < endOfBar)
        cpRewardBubble->SetDeltaX(chestList[position]->object->position.x - chestObj->position.x);
    else
        cpRewardBubble->ResetPos();
    VLocalizeLabel::SetText(txtMoreFurniture, "TID_UI_DECORATE_MORE_FOR_GIFT", step.count - progress.owned);
    cpRewardBubble->AssignIndex(position);
    cpRewardBubble->Show();
}

void VMainRoomModelDialog::OnClickBluePrint() {
    Row<VTableRoom::Entry> room = VRoomChapterHelper::ShownRoom()->entry();
    std::string drawing = LoadBlueprintPicture(room, 0), dream = LoadBlueprintPicture(room, 1);
    if (drawing.empty() || dream.empty()) return;
    VUIManager::PushDialog<VMainBlueprintDialog>("Main_Blueprint_Dialog")->Init(drawing, dream);
}

// ---- photo mode ----

static void putAway(const Ref<VMainDialogUiElement>& element) {
    element->actImmediately(false);
    element->object->scale = {1, 1, 1};
}

void VMainRoomModelDialog::OnEnterPhotoMode() {
    Send(GameEvents::VGTP_RequestGalleryPermission::Create(own([this](bool granted) {
        if (!gone() && IsInDecorationMode() && _isSlidIn) EnterPhotoMode(granted);
    })));
}

void VMainRoomModelDialog::EnterPhotoMode(bool isOwnedPermission) {
    uiBackgroundPanelElements->SetActive(true);
    Send(GameEvents::HideAllRoomUis::Create(true));
    Send<GameEvents::VGH_EnterPhotoMode>();
    Slide(false);
    BlockTouches(0.6);
    PlayObjectAnimation(uiPhotoClose->object, kPhotoClose, [this, isOwnedPermission] {
        putAway(uiPhotoClose);
        OnPhotoOpen(isOwnedPermission);
    });
}

void VMainRoomModelDialog::OnPhotoOpen(bool isOwnedPermission) {
    uiPhotoOpen->actImmediately(false);
    Send(GameEvents::VGTP_ShowMainRoomPhotoDialog::Create(false, {}, isOwnedPermission));
}

void VMainRoomModelDialog::OnExitPhotoMode() {
    uiBackgroundPanelElements->SetActive(false);
    Send<GameEvents::VGH_ExitPhotoMode>();  // first: in photo mode the room would not show its icons
    Send(GameEvents::UpdateAllRoomUis::Create(true));
    Slide(true);
    uiPhotoClose->actImmediately(true);
    uiPhotoClose->object->scale = {0, 0, 1};
    BlockTouches(0.3);
    PlayObjectAnimation(uiPhotoOpen->object, kPhotoClose, [this] {
        PlayObjectAnimation(uiPhotoClose->object, kPhotoOpen, [this] { putAway(uiPhotoOpen); });
    });
}

void VMainRoomModelDialog::BlockTouches(double seconds) {
    uiBackgroundPanelAll->SetActive(true);
    auto hideBackground = [this, screen = ProtectScreen()] {
        if (!gone()) uiBackgroundPanelAll->SetActive(false);
    };
    RoutineExtensions::DoDelay(own(hideBackground), seconds);
}
