#include "game/shell/maindialog/VMainDialogBase.h"

#include "engine/scene/Application.h"
#include "engine/view/Screen.h"
#include "game/events/Ask.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/logic/VNewRoomHint.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/popup/VMainGetCoinDialog.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

using namespace GameEvents;
using Elements = VMainDialogBase::Elements;

// ---- its life ----
void VMainDialogBase::Wake() {
    uiBackgroundPanelElements->SetActive(false);
    _redMarkOnHomeButton = uiHome->FindBelow("redMark");
    AdjustBottomIfIsIPhoneX(18);
}

void VMainDialogBase::BeginStart(Elements all, const std::string& backButton,
                                 const Ref<SceneObject>& backButtonParent) {
    Application::targetFrameRate = 60;
    Log::Info("CheckNetworkAccessibleState MainDialog StartNetworkAccessibity");
    VPlatformUtils::Instance().StartNetworkAccessibity();
    ALL_UI_ELEMENTS = std::move(all);
    if (auto button = VUIManager::LoadButton(backButton)) button->SetParent(backButtonParent);
}

void VMainDialogBase::EnterUi() {
    PlayUiAnimImmediately(ALL_UI_ELEMENTS, false);
    if (VRoomChapterHelper::IsInMySweetHome())
        SlideDisplay(true);
    else
        EnterFriendMode();
}

void VMainDialogBase::EnterFriendMode() {
    PlayUiAnimVisually(FriendDisplay(), true);
    uiBackgroundPanelElements->SetActive(true);
    _isFriendMode = true;
}

void VMainDialogBase::ListenToTheHome() {
    Listen<UserLoadRemote>([this](auto& e) {
        if (e.userChoice != VRecordMergeResult::UseLocal) SetUiElementVisible();
    });
    Listen<HasDecorationUIShown>([this](auto& e) { e.callback(HasDecorationShowing()); });
    Listen<AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility>(
        [this](auto& e) { AdjustUiOnDecorationSelectPanelVisibilityChanged(e.decorationSelectPanelVisible); });
    Listen<MainAnimHintPlay>([this](auto&) { playHintAnim->Play(); });
    Listen<QueryRoomRootNode>([this](auto& e) { e.callback(roomParentNode); });
    Listen<SetAllMainDialogUiElementInvisible>([this](auto& e) {
        SetUiElementInvisible();
        e.getMovedSceneObjects({});  // nothing slid
    });
    Listen<SetAllMainDialogUiElementVisible>([this](auto&) { SetUiElementVisible(); });
    Listen<ChallengeProps::Avaiable>(
        [](auto& e) { VMenuButtonManager::Instance().SetVisible(VMenuButtonId::WEEKLY_CHALLENGE, e.avaible); });
    Listen<HomeEnterViewMode>([this](auto&) { SetViewMode(true); });
    Listen<HomeExitViewMode>([this](auto&) { SetViewMode(false); });
    Listen<VGH_EnterPhotoMode>([this](auto&) { _isPhotoMode = true; });
    Listen<VGH_ExitPhotoMode>([this](auto&) { _isPhotoMode = false; });
    Listen<VGH_IsInPhotoMode>([this](auto& e) { e.isInPhotoMode(_isPhotoMode); });
    Listen<VGH_NewRoomHintChanged>([this](auto& e) { ShowNewRoomHint(e.newRoomHint); });
    Listen<VGH_ProtectMainDialogFromInterrupting>([this](auto& e) {
        Log::Info("[operate ui_bg_all]GameEvents.VGH_ProtectMainDialogFromInterrupting {0}", e.protecting);
        uiBackgroundPanelAll->SetActive(e.protecting);
    });
    if (IsScreenProtected()) uiBackgroundPanelAll->SetActive(true);
    if (Ask<HasStoryRunning>()) SetUiElementInvisible();
    Listen<PlayFaceElementAnimationWhenUIOpen>([this](auto& e) {
        if (e.needMainDialogAction && !IgnoresPopups()) MakeRoomForPopup(e.exceptType);
    });
    Listen<PlayFaceElementAnimationWhenUIClose>([this](auto& e) {
        if (!e.needMainDialogAction) return;
        if (!IgnoresPopups())
            ReturnAfterPopup({});
        else if (_isPopupShow && HasDecorationSelectShowing())  // looks are chosen below the popup, with bars in view
            ReturnAfterPopup(GetAllUiElementsBut(Bars()));
    });
}

void VMainDialogBase::CheckNewRoomHint() { ShowNewRoomHint(Ask<VGH_CheckNewRoomHint, Ptr<VNewRoomHint>>()); }

void VMainDialogBase::ShowNewRoomHint(Ptr<VNewRoomHint> hint) {
    _redMarkOnHomeButton->SetActive(hint && hint->shouldShowHintInMainDialog());
}

// The first popup of the queue opens before this dialog starts.
void VMainDialogBase::KeepCountersOfFirstPopup() {
    Ref<VGameDialogBase> top = VUIManager::GetTop();
    if (!_isPopupShow && top && top->DialogType == DialogTypes::Popup)
        Send(PlayFaceElementAnimationWhenUIOpen::Create(top->FaceElements, true));
}

void VMainDialogBase::OnBecomeTop(bool fromPush) {
    if (fromPush)
        Delay(0.5, [this] { AnnounceTop(); });
    else
        AnnounceTop();
}

void VMainDialogBase::AnnounceTop() {
    if (VUIManager::GetTop().get() == this) Send<MainDialogBecameTop>();
    if (!gone() && GetRoomView()) Send<CheckCountDownFurniture>();
}

void VMainDialogBase::Removed() {
    if (Woken()) Send<VGH_MainDialogDestroyed>();
    _faceElementCallback.Stop();
}

RoutineHandle VMainDialogBase::After(double seconds, Action action) {
    auto once = [dialog = Ref(this), action] {
        if (dialog) action();
        return true;
    };
    return VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(seconds, loose(once));
}

// ---- the room ----
Ref<VRoomView> VMainDialogBase::PlaceRoom(const Ref<VRoomView>& view) {
    if (!view) return nullptr;
    GameUtils::RemoveAllChildren(roomParentNode);
    view->object->SetParent(roomParentNode);
    return view;
}

// Static, as the routine is its caller's and may outlive the dialog.
Routine VMainDialogBase::LoadRoom(Ref<VMainDialogBase> dialog, Ref<VRoomData> room,
                                  RoutineRetWrapper<Ref<VRoomView>> view) {
    co_await VRoomView::LoadRoomViewCo(room, view);
    if (dialog)
        dialog->PlaceRoom(view.ret);
    else if (view.ret)
        Destroy(view.ret->object);
}

void VMainDialogBase::EnterMainDialog() {
    const int level = VUserData::Current()->GetLevel();
    const bool needsHint = level >= 3 && level <= 5;
    if (needsHint) playHintAnim->Play("UI_main_play_tips");
}

Ref<VRoomView> VMainDialogBase::GetRoomView() const {
    return GameUtils::FindChildTypeRecursive<VRoomView>(roomParentNode);
}

bool VMainDialogBase::IsDecorationMode() const {
    Ref<VRoomView> view = GetRoomView();
    return view && view->IsDecorationMode();
}

bool VMainDialogBase::HasDecorationSelectShowing() const {
    return uiDecorationParent && std::ranges::any_of(uiDecorationParent->GetBelow<VDecorationSelectPanel>(),
                                                     [](auto& panel) { return !panel->IsClosing(); });
}

bool VMainDialogBase::HasDecorationShowing() const {
    return std::ranges::any_of(uiDecorationParent->Children(), [](auto& panel) { return panel->ActiveItself(); });
}

Ref<VRoomData> VMainDialogBase::CurrentRoom() {
    Ref<VUserData> player = VUserData::Current();
    return player ? player->ownedHouses->currentRoom() : nullptr;
}

int VMainDialogBase::GetCurrenRoomBeauty() {
    Ref<VRoomData> room = CurrentRoom();
    return room ? room->FurnitureOwnedCount() : 0;
}

Vector2 VMainDialogBase::WorldToCanvas(Vector3 position) {
    Vector2 point = Screen::FromWorld({position.x, position.y});
    point.x += (point.x < 0.8f * Screen::width ? 0.2f : -0.2f) * Screen::width;
    return point;
}

// ---- sliding ----
void VMainDialogBase::PlayUiElementAnimImmediately(const Ref<SceneObject>& element, bool visible) {
    if (auto sliding = element ? element->Get<VMainDialogUiElement>() : nullptr) sliding->actImmediately(visible);
}

void VMainDialogBase::PlayUiAnimImmediately(const Elements& elements, bool visible) {
    for (auto& element : elements) PlayUiElementAnimImmediately(element, visible);
}

bool VMainDialogBase::PlayUiElementAnimVisually(const Ref<SceneObject>& element, bool visible) {
    if (!element) {
        Log::Warning("PlayUiElementAnimVisually gameObject is null");
        return false;
    }
    auto sliding = element->Get<VMainDialogUiElement>();
    if (sliding) sliding->actVisually(visible);
    return bool(sliding);
}

void VMainDialogBase::PlayUiAnimVisually(const Elements& elements, bool visible) {
    bool anySlides = false;
    for (auto& element : elements) anySlides |= PlayUiElementAnimVisually(element, visible);
    if (!anySlides || !object->Active()) return;  // nobody sees those of a covered screen
    Delay(VMainDialogUiElement::DURATION,
          [visible] { Send(VGH_AllMainDialogUiElementAnimationCompleted::Create(visible)); });
}

Elements VMainDialogBase::GetAllUiElementsBut(const Elements& exceptions) const {
    Elements others = ALL_UI_ELEMENTS;
    for (auto& exception : exceptions) others.Remove(exception);
    return others;
}

void VMainDialogBase::SlideDisplay(bool visible, Elements exceptions) {
    for (auto& button : FriendButtons()) exceptions.push_back(button);
    PlayUiAnimVisually(GetAllUiElementsBut(exceptions), visible);
}

// ---- popups ----
Elements VMainDialogBase::GetExceptListFromFaceElementTypes(FaceElementTypes types, Elements list) const {
    if (Any(types & FaceElementTypes::Currency_Coin)) list.push_back(uiCoin);
    if (Any(types & FaceElementTypes::Currency_Gem)) list.push_back(uiGem);
    if (Any(types & FaceElementTypes::Currency_Energy)) list.push_back(uiHeart);
    return list;
}

bool VMainDialogBase::IgnoresPopups() const {
    return VUIManager::FindDialogByName("Main_Weekly_Challenge_Dialog") || _isPhotoMode || _isFriendMode ||
           KeepsDisplayAway();
}

void VMainDialogBase::MakeRoomForPopup(FaceElementTypes shownAbove) {
    if (IsDecorationMode()) {
        ShowDecorationButtons(false);
        AdjustUIOnDecorationMode(false);
        return;
    }
    EndReturn();
    for (auto& bar : GetExceptListFromFaceElementTypes(shownAbove)) {
        if (!bar->ActiveItself()) continue;  // this room has none
        bar->SetActive(false);
        _barsAway.push_back(bar);
    }
    SlideDisplay(false, _barsAway);
    _isPopupShow = true;
}

// The bars are those that the first popup took, whichever the last one shows.
void VMainDialogBase::ReturnAfterPopup(Elements exceptions) {
    if (IsDecorationMode()) return ShowDecorationButtons(true);
    EndReturn();
    _barsReturning = std::exchange(_barsAway, {});
    PlayUiAnimImmediately(_barsReturning, true);
    _faceElementCallback = After(VMainDialogUiElement::RETURN_TIME, [this] { EndReturn(); });
    exceptions.insert(exceptions.end(), _barsReturning.begin(), _barsReturning.end());
    SlideDisplay(true, std::move(exceptions));
    _isPopupShow = false;
}

// The next popup ends it early: else the bars would appear under that.
void VMainDialogBase::EndReturn() {
    _faceElementCallback.Stop();
    for (auto& bar : std::exchange(_barsReturning, {}))
        if (bar && ReturnsAfterPopup(bar)) bar->SetActive(true);
}

// ---- decorating, looking, stories ----
void VMainDialogBase::ShowDecorationButtons(bool show) {
    Send(DecorationModeButtonRefersh::Create(show));
    if (show)
        Send(UpdateAllRoomUis::Create(true));
    else
        Send(HideAllRoomUis::Create(true));
}

void VMainDialogBase::AdjustUiOnDecorationSelectPanelVisibilityChanged(bool visible) {
    if (visible) ForceDestroyFlyFx();  // what flies ends here as under a dialog
    if (IsDecorationMode()) {
        ShowDecorationButtons(!visible);
        AdjustUIOnDecorationMode(visible);
        return;
    }
    SlideDisplay(!visible, Bars());
    if (visible)
        Send(HideAllRoomUis::Create(true));
    else if (!Ask<IsUIElementsHiddenByStory>())
        Send(UpdateAllRoomUis::Create(true));
}

void VMainDialogBase::SetViewMode(bool on) {
    Log::Info(on ? "[operate ui_bg_all]GameEvents.HomeEnterViewMode"
                 : "[operate ui_bg_all]GameEvents.HomeExitViewMode");
    uiBackgroundPanelAll->SetActive(on);
    SlideDisplay(!on);
    if (on)
        Send(HideAllRoomUis::Create(true));
    else
        Send(UpdateAllRoomUis::Create(true));
}

void VMainDialogBase::SetUiElementInvisible() {
    for (auto& root : uiElementsRoots) root->SetActive(false);
    Send(HideAllRoomUis::Create(true));
}

void VMainDialogBase::SetUiElementVisible() {
    for (auto& root : uiElementsRoots) root->SetActive(true);
    Send(UpdateAllRoomUis::Create(true));
}

void VMainDialogBase::DoSomethingWithoutInterruption(const Action& action, Callback<>& completion) {
    Log::Info("[operate ui_bg_all]DoSomethingWithoutInterruption begin");
    uiBackgroundPanelAll->SetActive(true);
    action();
    completion = loose([blocker = uiBackgroundPanelAll, completion] {
        Log::Info("[operate ui_bg_all]DoSomethingWithoutInterruption end");
        if (blocker) blocker->SetActive(false);
        completion();
    });
}

// ---- buttons ----
void VMainDialogBase::OnCoin() { VUIManager::PushDialogIfNotExist<VMainGetCoinDialog>("Main_Get_Coin_Dialog"); }

void VMainDialogBase::OnHome() {
    auto hint = VRoomChapterHelper::IsInMySweetHome() ? Ask<VGH_CheckNewRoomHint, Ptr<VNewRoomHint>>() : nullptr;
    const bool isHinted = hint && (hint->shouldShowHintInMainDialog() || hint->shouldShowHintInRoomListDialog());
    const int roomId = isHinted ? hint->getNewRoomIdInRoomListDialog() : VRoomChapterHelper::ShownRoom()->id();
    Send(VGH_EnterMainRoomChapterDialog::Create(roomId, false));
}

void VMainDialogBase::OnPanelElement() {
    if (!VRoomChapterHelper::IsInMySweetHome()) return;
    PlaySound("ui_camera_close");
    uiBackgroundPanelElements->SetActive(false);
}
