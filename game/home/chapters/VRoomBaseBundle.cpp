// NOT THERE YET: every room ships with the game.
#include "game/home/chapters/VRoomBaseBundle.h"

VResourceStatus VRoomBaseBundle::RoomBundleStatus() const { return VResourceStatus::BundleUnuse; }
float VRoomBaseBundle::DownloadTime() const { return 0; }
