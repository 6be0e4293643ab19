#include "game/shell/settings/VMainAndroidDeviceIDDialog.h"

#include "engine/io/Files.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameConfig.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainAndroidDeviceIDDialog, "Main_Android_Device_ID_Dialog");

void VMainAndroidDeviceIDDialog::Start() {
    UpdateUi();
    Listen<SDKManagerEvents::SaveImageToGalleryDone>([](auto& e) {
        if (!e.successful) return;
        Preferences.SetInt(SaveKey, 1);
        Preferences.Save();
    });
}

void VMainAndroidDeviceIDDialog::UpdateUi() {
    VLocalizeLabel::SetText(userIdText, "TID_CODE_DEVICE_ID_COPY", VUserData::Current()->GetUserId());
}

void VMainAndroidDeviceIDDialog::OnClickSave() {
    Send(GameEvents::VGTP_RequestGalleryPermission::Create(own([this](bool granted) {
        if (!granted) return GameUtils::Prompt("TID_UI_PHOTO_REQUST_TIPS");
        if (!gone()) Capture();
    })));
}

void VMainAndroidDeviceIDDialog::Capture() {
    // "hh" is meant: a picture of twelve hours later may take the place, as it shows the same id.
    const std::string name =
        Format("{0}_{1}.jpg", VUserData::Current()->GetUserId(), LocalDate::Now().Text("yyMMddhhmmss"));
    if (!Files::StaysInside(name)) return Log::Warning("The player's id cannot name a picture");  // it is the server's
    Send(GameEvents::CaptureScreen::Create(name, own([this](std::string path) {
        if (gone() || path.empty()) return;
        Delay(1, [path] { VPlatformUtils::Instance().SaveImageToGallery(VGameConfig::kProjectName, path); });
    })));
}
