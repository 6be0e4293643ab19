#pragma once
#include "engine/scene/SceneObject.h"

// Interface of components that hear when their object is selected, and when it no longer is.
class SelectHandler {
public:
    virtual ~SelectHandler() = default;
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
};

// The one control that the player is busy with: the last that a finger came down on, unless code names another.
class Selection {
public:
    static const Ref<SceneObject>& Current() { return current_; }
    static void Set(const Ref<SceneObject>& o);

private:
    static inline Ref<SceneObject> current_;
};
