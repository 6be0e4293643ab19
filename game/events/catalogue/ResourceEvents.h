#pragma once
#include "game/events/VGameEvent.h"

namespace GameEvents {
EVENT(ActivityResourceLoaded) {
    std::string bundleName;
    CREATE(bundleName);
};
// Compares the bundles with the server's list. Nobody sends it: a start and a login do that too.
EVENT(ForceDiff){};
EVENT(ForceDownloadFesUIForAudition){};
EVENT(RefreshActivityBundleManually){};
// What the room needs has changed. Nobody hears this: that is always looked up anew.
EVENT(ResetAssetMapForRoom) {
    int roomId{};
    CREATE(roomId);
};
EVENT(ResourceBundleDownloadDone) {
    std::string bundleName;
    CREATE(bundleName);
};
EVENT(ResourceChangeFestivalPriority) {
    std::string festivalId;
    CREATE(festivalId);
};
EVENT(ResourceCheckResourceVersion) {
    uint32_t version{};
    CREATE(version);
};
// Is all loaded that the room needs?
EVENT(ResourceCheckRoomBundlePreloadDone) {
    int RoomId{};
    Callback<bool> CallBack;
    CREATE(RoomId, CallBack);
    UNHEARD(CallBack(true));
};
EVENT(ResourceManagerExInitForceDiffed){};    // which bundles to load is known
EVENT(ResourceManagerExInitResourceReady){};  // bundles can be loaded
EVENT(ResourceManagerExInitRoomBundleInfosInited){};
EVENT(ResourceManagerExPreloadReady){};  // bundles can be loaded ahead
// The server's configuration, which names the version of the bundles.
EVENT(ResourceOtaConfigGot) {
    JsonValue gameConfig;
    CREATE(gameConfig);
};
// Nobody sends this: a routine waits for VResourceManagerEx::PreloadResources.
EVENT(ResourcePreloadBundle) {
    Callback<> doneCallback;
    Callback<float> callbackProgress;
    List<std::string> assetNames;
    MAKER Create(List<std::string> assetNames, Callback<> doneCallback, Callback<float> callbackProgress = {}) {
        return FILL(assetNames, doneCallback, callbackProgress);
    }
    UNHEARD(doneCallback());
};
EVENT(ResourcePreloadRoomBundle) {
    int roomId{};
    Callback<> doneCallback;
    CREATE(roomId, doneCallback);
    UNHEARD(doneCallback());
};
EVENT(ResourcePrintUpdatePriority){};
EVENT(ResourceSetFurnitureGroupBundlesToTop) {
    int furGroupId{};
    CREATE(furGroupId);
};
EVENT(ResourceSetRoomBundlesToTop) {
    int roomId{};
    CREATE(roomId);
};
EVENT(ResourceUnloadRoomBundles) {
    int roomId{}, houseId{};
    CREATE(roomId, houseId);
};
EVENT(ResourceUseDefaultOtaConfig){};
EVENT(ShowDownloadingDetail) {
    Function<bool()> ResCheckFunc;  // is it there?
    ::Callback<> Callback;          // when it is there: never called before
    CREATE(ResCheckFunc, Callback);
};
}  // namespace GameEvents
