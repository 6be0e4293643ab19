// What dialogs show of a festival's room.
#pragma once
#include "game/tables/defs/VTableRoom.h"

class SceneObject;

namespace FestivalRoomFace {
std::string PictureOf(Row<VTableRoom::Entry> room);
void PlayUnlockAnimation(int roomId, const Ref<SceneObject>& root);  // the running festival's own, if it has one
}  // namespace FestivalRoomFace
