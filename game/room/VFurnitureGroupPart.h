// What the view of a furniture group consists of: the view adds its parts to its own object when it wakes.
#pragma once
#include "game/room/VFurnitureGroupView.h"

class VFurnitureGroupPart : public VComponentBase {
protected:
    VFurnitureGroupView& Group() const { return *object->Get<VFurnitureGroupView>(); }
    static void ShowMark(const Ref<SceneObject>& mark, bool shown);  // nothing for a mark that has no template
    // Once, in real time, and also while a dialog covers the room: no picture may stay hidden for want of it.
    void After(double realSeconds, Action step);
};
