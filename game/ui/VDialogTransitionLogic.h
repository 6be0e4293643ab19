// Makes room for popups: the counters of the screen behind them slide out, and those that the popup wants in view are
// shown on a layer above it.
#pragma once
#include "game/ui/VFaceElementCompBase.h"
#include "game/ui/VGameDialogBase.h"

class VMainFace;

namespace VUIEvents {
EVENT(NoDialogFollows){};  // a dialog has closed to make way for another, and none has come
}

class VDialogTransitionLogic : public VLogicBase {
    ON(VUIEvents::DialogPush, e);
    ON(VUIEvents::DialogPop, e);
    ON(VUIEvents::NoDialogFollows) { TakeRoomBack(); }
    ON(VUIEvents::ManuallyShowFaceElement, e);
    ON(VUIEvents::ManuallyHideFaceElement, e);
    ON(VUIEvents::DynamicSetFaceElementRes, e);
    ON(VUIEvents::CheckFaceElementExist, e);

    void Start() override { Face(); }
    void Removed() override { Destroy(_dlg); }

    Ref<SceneObject> Face();
    void ClearNullPopup();
    static void MakeRoom(FaceElementTypes kept, bool needMainDialogAction);
    void GiveBack(FaceElementTypes kept, bool needMainDialogAction, bool updateRoom = true) const;
    void TakeRoomBack();
    static void Replace(VMainFace& face, int at, const Ref<VMainDialogUiElement>& element, bool onItsPlace);

    List<Ref<VGameDialogBase>> _uiStack;  // the popups, the first one that opened first
    bool _isRoomLeft = false;             // the last popup has closed, and the counters stay away for the next dialog
    Ref<SceneObject> _dlg;                // the layer above them
};
