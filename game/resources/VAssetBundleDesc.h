// Which bundles there are. NOT THERE YET: all rooms ship with the game, unless a test says otherwise.
#pragma once
#include "game/resources/VAssetBundleInfo.h"

class VAssetBundleDesc {
public:
    static bool RoomIsInResource(int roomId) { return roomId >= 1 && roomId <= 3; }
    static inline bool areRoomBundlesLegal = true;
    static bool LegalRoomBundles(const List<Ptr<const VAssetBundleInfo>>& /*infos*/) { return areRoomBundlesLegal; }
};
