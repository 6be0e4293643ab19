// Pictures of rooms and furniture come as sprites, or raw in a bundle that may not be loaded yet.
#pragma once
#include "game/resources/VResourceStatus.h"

inline bool IsStillToCome(VResourceStatus status) {
    return status == VResourceStatus::DownloadWait || status == VResourceStatus::Downloading;
}

std::string LoadRoomPicture(const std::string& path);  // empty when it is not at hand
// Calls back at once when it is at hand, later when it can be loaded, and never when there is none.
void LoadRoomPicture(const std::string& path, Callback<std::string> show);
bool HasBlueprint(Row<VTableRoom::Entry> room);
// Its two pictures: 0 is the drawing, 1 the dream. Empty when it has none, or they are not at hand.
std::string LoadBlueprintPicture(Row<VTableRoom::Entry> room, int index);
