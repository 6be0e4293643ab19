// The home screen and its room: which bars a kind of room has, the ways to other rooms, and the decoration mode.
#include "game/events/Ask.h"
#include "game/festival/VMainFestivalCurrencyUi.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/resources/VResourceManager.h"
#include "game/room/VRoomView.h"
#include "game/room/dialogs/VMainRoomModelDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VTournamentButton.h"
#include "game/ui/ProtectScreen.h"

using namespace GameEvents;

namespace {
struct RoomKind {
    explicit RoomKind(const VRoomData& room) : type(room.entry()->Type) {}
    std::string type;
    bool isEvent = type == VGameTableTools::ROOM_TYPE_EVENT;
    bool isFestival = type == VGameTableTools::ROOM_TYPE_FESTIVAL;
    bool isPet = type == VGameTableTools::ROOM_TYPE_PET;
    bool hasOwnCurrency = isFestival || isPet || type == VGameTableTools::ROOM_TYPE_PALACE;
};
}  // namespace

// ---- entering ----
Ref<VRoomView> VMainDialog::SetRoom(Ref<VRoomData> room) {
    const RoomKind kind(*room);
    ShowTickets(kind.isEvent);
    uiCoin->SetActive(!kind.hasOwnCurrency && !kind.isEvent);
    RefreshUiFestivalCurrency(room);
    uiPetCoin->SetActive(kind.isPet);
    uiHeart->SetActive(!kind.isEvent);
    uiChallengeStep->SetActive(kind.isEvent);
    uiMatch3->SetActive(!kind.isEvent);
    uiEventMatch3->SetActive(kind.isEvent);
    return PlaceRoom(VRoomView::LoadRoomView(room));
}

// The first entry of a session leads to the main levels, so that even an event's room keeps coins, hearts and the play
// button.
Routine VMainDialog::SetRoomCo(Ref<VRoomData> room, RoutineRetWrapper<Ref<VRoomView>> view) {
    const RoomKind kind(*room);
    ShowTickets(kind.isEvent);
    RefreshUiFestivalCurrency(room);
    uiCoin->SetActive(!kind.hasOwnCurrency);
    uiPetCoin->SetActive(kind.isPet);
    return LoadRoom(this, room, view);
}

// The tickets take the place where other rooms offer a video.
void VMainDialog::ShowTickets(bool isShown) {
    uiTicket->SetActive(isShown);
    uiRightMenu->FindBelow("gemVideo")->SetActive(!isShown);
}

void VMainDialog::RefreshUiFestivalCurrency(Ref<VRoomData> room) {
    if (!room) return;
    uiFestivalCurrency->SetActive(RoomKind(*room).isFestival);
    if (auto bar = uiFestivalCurrency->Get<VMainFestivalCurrencyUi>()) bar->RefreshFestivalFestivalDataUi();
}

void VMainDialog::EnterMainDialog() {
    VMainDialogBase::EnterMainDialog();
    auto buttons = VGameRuntime::GetLogic<VMainDialogButtonLogic>();
    Ref<SceneObject> button = buttons ? buttons->FindButtonByName("Button-tournament") : nullptr;
    if (auto tournament = button ? button->Get<VTournamentButton>() : nullptr) tournament->UpdateTipsUi();
}

// ---- bars ----
VMainDialog::Elements VMainDialog::Bars() const {
    Elements bars{uiCoin, uiGem, uiTicket, uiPetCoin, uiFestivalCurrency, uiHeart, uiChallengeStep};
    if (uiPalaceStar) bars.push_back(uiPalaceStar);
    return bars;
}

VMainDialog::Elements VMainDialog::GetExceptListFromFaceElementTypes(FaceElementTypes types, Elements list) const {
    using enum FaceElementTypes;
    list = VMainDialogBase::GetExceptListFromFaceElementTypes(types, std::move(list));
    if (Any(types & Currency_Festival)) list.push_back(uiFestivalCurrency);
    if (Any(types & Currency_Ticket)) list.push_back(uiTicket);
    if (Any(types & Event_Room_Challenge_Step)) list.push_back(uiChallengeStep);
    if (Any(types & Match_Booster)) list.push_back(uiMatch3);
    if (Any(types & Palace_Star) && uiPalaceStar) list.push_back(uiPalaceStar);
    return list;
}

bool VMainDialog::ReturnsAfterPopup(const Ref<SceneObject>& bar) const {
    Ref<VRoomData> room = CurrentRoom();
    return bar != uiCoin || !room || !RoomKind(*room).hasOwnCurrency;
}

// ---- to other rooms ----
void VMainDialog::OnEventRoom() {
    const int roomId = VGameTableTools::GetNewestEventRoom();
    if (roomId <= 0) return;
    if (!Ask<CheckRoomBundleIsReadyForId>(roomId)) return GameUtils::Prompt("TID_CODE_ROOM_DOWNLOADING");
    Send(GoToRoomForId::Create(roomId));
    Send(VGH_TryClearNewRoomHintWhenEnterRoom::Create(roomId));
}

void VMainDialog::OnEventRoomToMainRoom() {
    Log::Info("OnEventRoomToMainRoom");
    Send<BackToMainRoom>();
}

// ---- the decoration mode ----
void VMainDialog::OnEnterDecortaionModel() {
    if (VGameHomeLogic::isPlayingRoomFinishAnim()) return;
    Send<CheckRightContainerButton>();
    if (!VRoomChapterHelper::IsInMySweetHome()) return;
    SlideDisplay(false);
    if (!_roomModelDialog) {
        _roomModelDialog = VResourceManager::CreateSync<VMainRoomModelDialog>("Dialogs/Main_Room_Model_Dialog", object);
        if (_roomModelDialog) _roomModelDialog->object->SetActive(false);
    }
    if (_roomModelDialog) {
        _roomModelDialog->Init(this);
        _roomModelDialog->object->SetActive(true);
        Send<EnterRoomDecorationMode>();
    }
    After(VMainRoomModelDialog::modeChangeTime, [this, screen = ProtectScreen()] {
        screen.End();
        Send<EnterRoomDecorationModeAnimFinished>();
        VUserData::Current()->ValueKeyData->SetValue(VValueKeyData::KeyConst::KeyDecorationModel, false);
        UpdateDecorationModelRedPoint();
    });
}

void VMainDialog::OnExitDecortaionModel() {
    After(VMainRoomModelDialog::modeChangeTime, [this, screen = ProtectScreen()] {
        screen.End();
        SlideDisplay(true);
        Send<ExitRoomDecorationMode>();
        if (_roomModelDialog) _roomModelDialog->object->SetActive(false);
    });
}
