// Which parts of the content are bundles, and which of those the app can do without: it has their files anyway.
#pragma once
#include "game/resources/records/VAssetBundleInfo.h"

class VAssetBundleDesc {
public:
    std::string path;             // the folder of its assets
    std::string bundle;           // its name
    bool isRemote = false;        // not loaded at the start
    std::string pattern = {};     // how the keys of its assets begin
    bool forceUseBundle = false;  // its assets never come from the app's own files
    std::string GetShortPattern() const;

    static const List<VAssetBundleDesc> descs;
    static const List<VAssetBundleDesc> resourceBundles;  // those whose files are in the app, too

    static bool IsBundleInResourcesAsSperateFiles(const std::string& bundleName);
    static bool ShouldUseResource(const std::string& bundleName);
    static bool ShouldUseResourceByAssetName(const std::string& assetName);
    static bool RoomIsInResource(int roomId);
    static bool IsWholeRoomBundle(int roomId) { return RoomIsInResource(roomId); }  // one bundle has all of it
    static bool LegalRoomBundles(const List<VAssetBundle>& infos);  // whether a room's own bundle is among them
};
