#include "game/ui/VDialogTransitionLogic.h"

#include "game/home/logic/VGameHomeLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/VMainFace.h"
#include "game/shell/maindialog/IMainDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/counters/VUserResourceTarget.h"

LOGIC(VDialogTransitionLogic, 530);

// ---- popups come and go ----
void VDialogTransitionLogic::MakeRoom(FaceElementTypes kept, bool needMainDialogAction) {
    Send(GameEvents::PlayFaceElementAnimationWhenUIOpen::Create(kept, needMainDialogAction));
    Send(GameEvents::HideAllRoomUis::Create(needMainDialogAction));
}

static bool isDecorating() {
    auto home = VGameRuntime::GetLogic<VGameHomeLogic>();
    return home && home->GetMainDialog() && home->GetMainDialog()->HasDecorationSelectShowing();
}

void VDialogTransitionLogic::GiveBack(FaceElementTypes kept, bool needMainDialogAction, bool updateRoom) const {
    for (auto& popup : _uiStack) kept = kept & ~popup->FaceElements;  // others still keep these in view
    Send(GameEvents::PlayFaceElementAnimationWhenUIClose::Create(kept, needMainDialogAction));
    Send(GameEvents::UpdateAllRoomUis::Create(needMainDialogAction && updateRoom && !isDecorating()));
}

// A popup that closed has kept the counters away for the next dialog: now that has come, or never will.
void VDialogTransitionLogic::TakeRoomBack() {
    if (std::exchange(_isRoomLeft, false)) GiveBack(FaceElementTypes::None, _uiStack.empty());
}

void VDialogTransitionLogic::ClearNullPopup() {
    std::erase_if(_uiStack, [](auto& popup) {
        if (!popup) Log::Warning("[VDialogTransitionLogic]ClearNullPopup:非正常状态销毁popup");
        return !popup;
    });
}

Ref<SceneObject> VDialogTransitionLogic::Face() {
    if (!_dlg) {
        _dlg = VUIManager::LoadTemplateToFront("Dialogs/Main_Face");
        _dlg->SetParent(VUIManager::Instance()->contentTrans);
    }
    return _dlg;
}

void VDialogTransitionLogic::On(VUIEvents::DialogPush& e) {
    if (!e.dialog) return;
    ClearNullPopup();
    TakeRoomBack();
    if (e.dialog->isFullScreen) return;
    Face();  // it may have gone with a popup that it lay below
    if (e.dialog->DialogType != VDialogType::Popup) {
        if (!_uiStack.empty()) Face()->SetParent(_uiStack.back()->object);  // the new dialog lies above it
        return;
    }
    Log::Info("[VDialogTransitionLogic]OnDialogPush:{0}", e.dialogName);
    _uiStack.push_back(e.dialog);
    MakeRoom(e.dialog->FaceElements, _uiStack.size() == 1);
}

void VDialogTransitionLogic::On(VUIEvents::DialogPop& e) {
    if (!e.dialog || e.dialog->isFullScreen || !e.dialog->sendPushEvent) return;
    ClearNullPopup();
    if (e.dialog->DialogType != VDialogType::Popup) return;
    if (_uiStack.empty()) {
        Log::Warning("[VDialogTransitionLogic]Dialog Pop: _uiStatck.count<=0 |" + e.dialogName);
    } else {
        Log::Info("[VDialogTransitionLogic]OnDialogPop:{0}", e.dialogName);
        if (!_uiStack.Remove(e.dialog))
            Log::Warning("[VDialogTransitionLogic]FaceElementType not right:{0}|{1}", e.dialog->object->name,
                         static_cast<int>(e.dialog->FaceElements));
    }
    Face()->SetParent(VUIManager::Instance()->contentTrans);

    bool updateRoom = std::exchange(e.dialog->popDialogNeedUpdateAllRoomUis, true);  // for this closing only
    bool last = _uiStack.empty();
    GiveBack(e.dialog->FaceElements, last, updateRoom);
    if (!e.dialog->PreserveMask) return;
    MakeRoom(FaceElementTypes::None, last);  // all counters stay away for the dialog that follows
    _isRoomLeft = true;
}

void VDialogTransitionLogic::On(VUIEvents::ManuallyShowFaceElement& e) {
    Face();
    MakeRoom(e.elementType, false);
}
void VDialogTransitionLogic::On(VUIEvents::ManuallyHideFaceElement& e) {
    ClearNullPopup();
    GiveBack(e.elementType, false);
}

// ---- features bring counters of their own ----
void VDialogTransitionLogic::On(VUIEvents::DynamicSetFaceElementRes& e) {
    auto face = _dlg ? _dlg->Get<VMainFace>() : nullptr;
    Dict<FaceElementTypes, bool> placed;
    for (auto& [kind, element] : e.mapRes) {
        int at = VFaceElementCompBase::PositionOf(kind);
        placed[kind] = face && at >= 0 && element;
        if (placed[kind])
            Replace(*face, at, element, e.useFaceTransMap.Get(kind));
        else if (e.isFailDestroyObj && element)
            Destroy(element->object);
    }
    e.callBack(placed);
}

void VDialogTransitionLogic::Replace(VMainFace& face, int at, const Ref<VMainDialogUiElement>& element,
                                     bool onItsPlace) {
    Ref<VMainDialogUiElement>& current = face.Currencys()[static_cast<size_t>(at)];
    if (current) {
        if (auto counter = current->object->Get<VUserResourceTarget>()) Destroy(counter->flyTarget);
        Destroy(current->object);
    }
    current = element;
    const Ref<SceneObject>& o = element->object;
    o->SetActive(false);
    auto& places = face.dynamicElementTransList;
    auto place = std::ranges::find(places, VFaceElementCompBase::KindAt(static_cast<size_t>(at)),
                                   &VMainFace::DynamicElementTrans::faceElementType);
    if (onItsPlace && place != places.end() && place->elementTrans) o->position = place->elementTrans->position;
    o->SetParent(face.topRootTrans);
    element->AssignHelper();
    auto counter = o->Get<VUserResourceTarget>();
    if (counter && counter->flyTarget) counter->flyTarget->MoveBelow(face.topRootTrans);
}

void VDialogTransitionLogic::On(VUIEvents::CheckFaceElementExist& e) {
    auto face = _dlg ? _dlg->Get<VMainFace>() : nullptr;
    Dict<FaceElementTypes, bool> exists;
    for (FaceElementTypes kind : e.checkFaceElementTypeList) {
        int at = VFaceElementCompBase::PositionOf(kind);
        exists[kind] = face && at >= 0 && face->Currencys()[static_cast<size_t>(at)];
    }
    e.callBack(exists);
}
