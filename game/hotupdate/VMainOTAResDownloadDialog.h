// Shows how the content that the player waits for comes, and closes itself when it is there.
#pragma once
#include "game/hotupdate/VDownloadingTaskInfo.h"
#include "game/ui/VGameDialogBase.h"

class VMainOTAResDownloadDialog : public VGameDialogBase {
public:
    // The callback is called when the check finds it there, and never when the player closes the dialog.
    void Init(Shared<VDownloadingTaskInfo> info, Function<bool()> resCheckFunc, Callback<> callback);

protected:
    NODE(Image, ImgProgressBar);
    NODE(Text, TxtProgress, TxtTaskCount, TxtDownloadSpeed, TxtTitle, TxtState);
    NODE(Text, TxtCurDownDesc, TxtOtherDesc, TxtError);

private:
    ON(SDKManagerEvents::ChangeNetworkAccessibleState, e);
    void Start() override;
    void Frame() override;

    bool UpdateProgress();  // true: it was the last time
    void ShowChecking();
    void ShowDownloading();
    void ShowSpeed();
    void CheckErrorState();

    Shared<VDownloadingTaskInfo> _curInfo;
    Callback<> _callback;
    Function<bool()> _resCheckFunc;
    bool _networkAccessible = true;
};
