// The layer above popups, with the counters that they want in view.
#pragma once
#include "game/ui/VFaceElementCompBase.h"

class VMainFace : public VFaceElementCompBase {
public:
    static constexpr const char* ElementsShowAnimation = "Main_face_button_appear";
    static constexpr const char* ElementsHideAnimation = "Main_face_button_disappear";
    static constexpr const char* ElementsHideAnimation1 = "Main_face_button_disappeared";

    struct DynamicElementTrans {  // where a feature's own element may stand
        NODE(SceneObject, elementTrans);
        PROP(FaceElementTypes, faceElementType) = FaceElementTypes::None;
    };
    NODE(SceneObject, topRootTrans);
    GROUPS(DynamicElementTrans, dynamicElementTransList);

private:
    ON(GameEvents::PlayFaceElementAnimationWhenUIOpen, e) { Play(e.exceptType, true, e.needMainDialogAction); }
    ON(GameEvents::PlayFaceElementAnimationWhenUIClose, e) { Play(e.exceptType, false, e.needMainDialogAction); }
    void Wake() override;
    void Play(FaceElementTypes kinds, bool visible, bool isOnlyPopup);
    static void Slide(VMainDialogUiElement& element, bool visible);
    static void TakeOverFromHome(VMainDialogUiElement& element, bool visible);

    Ref<VMainDialogUiElement> _gem;
    Vector3 _gemOriginLocalPosition;
};
