// What stands on the screen around a map: the pages of a story need its place.
#pragma once
#include "engine/scene/SceneObject.h"

void ShowAroundMap(const List<Ref<SceneObject>>& map, bool isShown);  // the parts of the map, side by side
