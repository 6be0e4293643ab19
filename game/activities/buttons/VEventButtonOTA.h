// The button of an event that has a bundle. Until that is here it shows the download in place of the countdown.
#pragma once
#include "game/activities/buttons/VEventButton.h"
#include "game/hotupdate/VDownloadingTaskInfo.h"
#include "game/resources/download/VUpdateTask.h"

class VEventButtonOTA : public VEventButton {
public:
    void UpdateUI() override;
    CLICK(OnClick);

protected:
    virtual std::string BundleName() const = 0;
    virtual void ClickAction() = 0;  // once the bundle is ready
    virtual bool IsBundleReady() const;
    virtual VDownloadingTaskInfo::ResType ResType() const { return VDownloadingTaskInfo::ResType::Event; }
    virtual void InitDownload();
    virtual void UnInitDownload();
    virtual void SetDownloadProgress(float progress) { DownloadBar->fill = progress; }
    void OnAnimationFinished() override;
    void Start() override;

    // The countdown shows once, although the bundle that has just come is not loaded yet. Asking ends it.
    bool ForceRefresh() { return std::exchange(_forceRefresh, false); }
    void SetForceRefresh(bool isForced) { _forceRefresh = isForced; }

    NODE(SceneObject, DownloadNode, TimeNode);
    NODE(Image, DownloadBar);

private:
    void UpdateDownloadProgress(const VUpdateTask& task);

    bool _forceRefresh = false;
    int _downloadListener = 0;
};
