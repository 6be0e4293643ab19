// A phone in Chinese with 4 GB of memory.
#include "engine/core/Clock.h"
#include "engine/core/Digest.h"
#include "engine/host/Host.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/platform/native/Externs.h"
#include "game/platform/native/VPlatformUtilsEditor.h"
#include "standin/KeptFile.h"
#include "standin/device/Device.h"
#include "standin/device/ShareSheet.h"

namespace standin {
// The id is the guest's credential and names his save: it is stored at once, for his eyes only. With another one at the
// next start he would be a new player for good.
std::string Device::Id() {
    const std::string path = Files::DataFolder() + "/standin/device-id";
    const std::string stored = ReadKeptFile(path).value_or("");
    if (!stored.empty()) return stored;
    if (!idWhenNoneIsStored.empty()) return idWhenNoneIsStored;
    const std::string id = RandomId();
    if (!Files::Write(path, id, 0600)) throw Error("cannot write " + path);
    return id;
}

void Device::AddPhone() {
    On(Utils, "getUDID", [this](auto&) { return Id(); });
    On(Utils, "getLanguage", "zhs");
    On(Utils, "getCountryCode", "CN");
    On(Utils, "getDeviceName", "stand-in");
    On(Utils, "getOSVersion", "14");
    On(Utils, "getTotalMemory", 4096);
    On(Utils, "getSystemUpTime", [](auto&) { return static_cast<int64_t>(Clock::upTime * 1000); });
    On(Utils, "getFileSystemFreeSize", [](auto&) { return Files::FreeSpace(Files::DataFolder()) / 1024; });
    constexpr const char* core = VelCore::Android::Externs::wrapperClass.name;
    On(core, "hasNotchScreen", [this](auto&) { return notch > 0; });
    On(core, "getNotchHeight", [this](auto&) { return notch; });
    When(Utils, "setClipboard", [this](auto& call) {
        clipboard = call[0].Text();
        Host::Copy(clipboard);
    });
    When(Utils, "exit", [](auto&) { Application::Quit(); });
    When(Utils, "rateApp",
         [](auto& call) { Application::openUrl("market://details?id=" + UrlEncode(call[0].Text())); });
    When(Utils, "sendEmail",
         [](auto& call) { VPlatformUtilsEditor().SendEmail(call[0].Text(), call[1].Text(), call[2].Text()); });
}

void Device::AddNotifications() {
    auto add = [this](const NativeCall& call) {
        int interval = call.arguments.Has(4) ? call[4].Int() : 0;
        _nextNotifications.push_back({call[0].Int(), call[1].Int(), call[2].Text(), call[3].Text(), interval});
    };
    When(Utils, "beginScheduleNotification", [this](auto&) { _nextNotifications.clear(); });
    When(Utils, "addNotification", add);
    When(Utils, "addRepeatNotification", add);
    When(Utils, "endScheduleNotification", [this](auto&) { notifications = _nextNotifications; });
    When(Utils, "unScheduleNotification", [this](auto&) { notifications.clear(); });
}

// There is only a sheet for pictures: a text alone counts as sent.
void Device::Share(const std::string& text, const std::string& picture, Callback<bool> callback) {
    if (picture.empty())
        callback(true);
    else
        ShareSheet::Show(text, picture, std::move(callback));
}

void Device::AddSharing() {
    When(Utils, "nativeShare", [](auto& call) {
        Share(call[1].Text(), call[3].Text(), loose([listener = call[4].Listener()](bool isSent) {
            Later(listener, "onShareResult", {isSent ? "0 success" : "1 cancel"});
        }));
    });
    for (bool isImage : {true, false})
        When(Utils, isImage ? "saveImageToGallery" : "saveVideoToGallery", [isImage](auto& call) {
            bool isSaved = Files::Exists(call[1].Text());
            Later(call[2].Listener(), isSaved ? "onSucceedInSavingToGallery" : "onFailedToSaveToGallery", {isImage});
        });
    On(Utils, "requestGalleryPermission", true);

    When(Social, "init", [this](auto& call) { _shareListener = call[2].Listener(); });
    On(Social, "isInstall", true);
    On(Social, "isSupport", true);
    When(Social, "shareToPlatform", [this](auto& call) {
        Share(call[1].Text(), call[2].Text(), loose([listener = _shareListener](bool isSent) {
            Later(listener, isSent ? "shareSuccessCallback" : "shareFailedCallback");
        }));
    });
}
}  // namespace standin
