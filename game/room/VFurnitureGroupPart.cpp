#include "game/room/VFurnitureGroupPart.h"

void VFurnitureGroupPart::After(double realSeconds, Action step) {
    VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(realSeconds, own([this, step] {
        if (!gone()) step();
        return true;
    }));
}
