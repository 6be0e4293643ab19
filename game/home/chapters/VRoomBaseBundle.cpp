#include "game/home/chapters/VRoomBaseBundle.h"

#include "game/home/chapters/VRoomChapterLogic.h"
#include "game/resources/VAssetBundleDesc.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/tables/VGameTableTools.h"

VRoomBaseBundle::VRoomBaseBundle(int roomId)
    : roomId(roomId), infos(VResourceManager::GetRoomRelatedAssetNamesWithoutFurniture(roomId)) {}

bool VRoomBaseBundle::IsRoomBundle(const VAssetBundle& info) {
    return info && info->AssetBundleName.Name.find("room") != std::string::npos;
}

VResourceStatus VRoomBaseBundle::RoomBundleStatus() const {
    using enum VResourceStatus;
    if (!VResourceManagerEx::diffInited) {  // the list of its bundles may be incomplete
        if (!VAssetBundleDesc::RoomIsInResource(roomId) && !VAssetBundleDesc::LegalRoomBundles(infos))
            return DownloadWait;
        if (VTableManager::GetRoomByID(roomId)->Type == VGameTableTools::ROOM_TYPE_PALACE) return DownloadWait;
    }
    const bool needsLatest = VRoomChapterLogic::CheckRoomNeedLatestResource(roomId);
    bool areAllPresent = true, isOwnComing = false;
    for (auto& info : infos) {
        if (!info) continue;
        const VResourceStatus status = needsLatest ? VResourceManagerEx::CheckAssetLatestStatus(info->AssetBundleName)
                                                   : VResourceManagerEx::CheckAssetState(info->AssetBundleName);
        const bool isPresent = IsThere(status, false);
        if (!isPresent) areAllPresent = false;
        if (IsRoomBundle(info) && (isPresent || status == Downloading)) isOwnComing = true;
    }
    return areAllPresent ? BundleUnuse : isOwnComing ? Downloading : DownloadWait;
}

float VRoomBaseBundle::DownloadTime() const {
    return _downloadStartTime ? static_cast<float>(Clock::realTime - *_downloadStartTime) : 0;
}

void VRoomBaseBundle::OnDownloadStart(float progress) {
    _isDownloadError = false;
    SetProgress(progress);
    if (!_downloadStartTime) _downloadStartTime = Clock::realTime;
}

void VRoomBaseBundle::OnDownloadDone() {
    failProgress = 0;
    _isDownloadError = false;
    _progress = 1;
    _downloadStartTime.reset();
}

void VRoomBaseBundle::OnDownloadError() {
    failProgress = _progress;
    _isDownloadError = true;
    _downloadStartTime.reset();
}
