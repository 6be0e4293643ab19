// The layer above popups, with the counters that they want in view. NOT THERE YET: it shows none.
#pragma once
#include "game/ui/VFaceElementCompBase.h"

class VMainFace : public VFaceElementCompBase {
public:
    struct DynamicElementTrans {  // where a feature's own element may stand
        NODE(SceneObject, elementTrans);
        PROP(FaceElementTypes, faceElementType) = FaceElementTypes::None;
    };
    NODE(SceneObject, topRootTrans);
    GROUPS(DynamicElementTrans, dynamicElementTransList);
};
