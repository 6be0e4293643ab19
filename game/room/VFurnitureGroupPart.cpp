/*
 * Gives the parts of a group view a switch for marks that may be absent and a delayed step that is
 * dropped once the part is gone.
 */
#include "game/room/VFurnitureGroupPart.h"

#include "game/runtime/VTimerManager.h"

void VFurnitureGroupPart::ShowMark(const Ref<SceneObject>& mark, bool shown) {
    if (mark) mark->SetActive(shown);
}

void VFurnitureGroupPart::After(double realSeconds, Action step) {
    VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(realSeconds, own([this, step] {
        if (!gone()) step();
        return true;
    }));
}
