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

    NODE(SceneObject, DownloadNode, TimeNode);
    NODE(Image, DownloadBar);

private:
    void UpdateDownloadProgress(const VUpdateTask& task);

    bool _hasJustCome = false;  // its bundle, which takes a moment to load
    int _downloadListener = 0;
};
