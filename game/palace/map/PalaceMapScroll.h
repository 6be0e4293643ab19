// The map of a chapter: a row of painted screens, with its places on top. `content/Kit/Palace.yaml` has the pieces.
#pragma once
#include "game/palace/map/PalaceMapNodeBinder.h"
#include "game/ui/scroll/ScrollRectEx2.h"

namespace Palace {
class PalaceMapScroll : public ScrollRectEx2 {
public:
    // ---- how long things take, in seconds ----
    PROP(float, StandardScrollTime) = 0.5f;  // a speed despite its name: widths of the map in a second
    PROP(float, OpenChestShowNextSectionNodeIntervalTime) = 0.1f;    // between places that come out
    PROP(float, OpenChestShowNextSectionNodeCameraWaitTime) = 0.7f;  // at most, until the view follows them
    PROP(float, OpenChestShowNextSectionNodeCameraMoveTime) = 0.8f;
    PROP(float, WaitTimeAfterOpenMainChestCompleted) = 1.2f;

    List<Ref<PalaceMapNodeBinderObject>> ForeachNodeBinder() const;
    float CalcTargetDistanceToScreenCenter(const Ref<SceneObject>& target) const;
    float CalcScrollSpeed(const Ref<SceneObject>& target, float time) const;  // widths in a second; 0: at once

    void OpenGates(int palaceChapterId, bool withShow);  // to the sections that he has reached
};

// Closes the way to a section until the chest before it is open.
class PalaceMapGate : public Component {
public:
    PROP(int, section) = 0;
    NODE(SceneObject, closed, open);
    void Show(bool isOpen, bool withShow);
};
}  // namespace Palace
