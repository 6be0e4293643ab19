// Shows what others will see, and the ways to share it.
#pragma once
#include "game/platform/PlatformTypes.h"
#include "game/social/sharing/VShareCapture.h"
#include "game/ui/VGameDialogBase.h"

class VMainShareDialog : public VGameDialogBase {
public:
    // True: by the device's own sheet, whatever the platform.
    using ShareCallback = Callback<VSocialPlatformType, bool>;
    void Init(const VShareCapture::Contents& contents, ShareCallback callback);

    CALLED(OnShare, platformName);  // none: the device's own sheet
    CLICK(OnShareAnywhere) { OnShare(""); }
    CLICK(OnShareSina) { OnShare("Sina"); }
    CLICK(OnShareWechatSession) { OnShare("WechatSession"); }
    CLICK(OnShareWechatTimeLine) { OnShare("WechatTimeLine"); }
    CLICK(OnShareQQ) { OnShare("QQ"); }
    void OnClose() override;

private:
    NODE(VShareCapture, card);
    std::string _id;
    ShareCallback _shareCallback;
};
