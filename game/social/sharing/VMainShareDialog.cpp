#include "game/social/sharing/VMainShareDialog.h"

#include "game/social/sharing/VShareLogic.h"

TYPE_NAME(VMainShareDialog, "Main_Share_Dialog");

void VMainShareDialog::Init(const VShareCapture::Contents& contents, ShareCallback callback) {
    _id = contents.shareId;
    _shareCallback = std::move(callback);
    card->Init(contents);
}

void VMainShareDialog::OnShare(const std::string& platformName) {
    const bool useNative = platformName.empty();
    const auto platform =
        useNative ? VSocialPlatformType::SocialPlatformType_QQ : VShareLogic::CheckSharePlatform(platformName);
    if (!platform) return;
    _shareCallback(*platform, useNative);
    if (!VShareLogic::StaysOpenAfterSharing(_id)) OnClose();
}

void VMainShareDialog::OnClose() {
    Send(GameEvents::ShareDialogClose::Create(_id));
    VGameDialogBase::OnClose();
}
