// The bundles that a room needs before it can be shown, and how far the download of its own one is.
#pragma once
#include "game/resources/VResourceStatus.h"
#include "game/resources/records/VAssetBundleInfo.h"

class VRoomBaseBundle {
public:
    explicit VRoomBaseBundle(int roomId);
    static bool IsRoomBundle(const VAssetBundle& info);

    // DownloadWait: it cannot be shown; Downloading: its own bundle is here or on its way; BundleUnuse: all are here.
    VResourceStatus RoomBundleStatus() const;
    float Progress() const { return _progress; }
    void SetProgress(float progress) { _progress = failProgress + (1 - failProgress) * progress; }
    float DownloadTime() const;  // seconds so far
    bool isDownloadError() const { return _isDownloadError; }

    void OnDownloadStart(float progress);
    void OnDownloadDone();
    void OnDownloadError();
    void ForgetError() { _isDownloadError = false; }  // the player asks for it again

    const int roomId;
    const List<VAssetBundle> infos;

private:
    float _progress = 0;
    float failProgress = 0;  // the bar goes on from where a download failed
    bool _isDownloadError = false;
    std::optional<double> _downloadStartTime;  // in real time
};
