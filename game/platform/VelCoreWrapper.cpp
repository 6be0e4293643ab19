#include "game/platform/VelCoreWrapper.h"

#include "game/platform/native/NativeLayer.h"

using VelSDK::VelCoreWrapper;

static constexpr NativeClass coreWrapperClass{"com.vel.core.wrapper.EngineWrapper"};

void VelCoreWrapper::SetGotUserConsentWithUrl(const std::string& url) {
    Log::Info("VelCore SetGotUserConsentWithUrl {0}", url);
    coreWrapperClass.Call("setGotUserConsentWithUrl", url);
}

void VelCoreWrapper::ShowUserConsentPrompt() {
    Log::Info("VelCore ShowUserConsentPrompt");
    coreWrapperClass.Call("promptUserConsent", NativeLayer::Activity());
}

void VelCoreWrapper::ShowDebugView() {
    Log::Info("VelCore ShowDebugView");
    coreWrapperClass.Call("showDebugView");
}

void VelCoreWrapper::ShowLogView() {
    Log::Info("VelCore ShowLogView");
    coreWrapperClass.Call("ShowLogView");  // the layer writes this one with a capital
}

bool VelCoreWrapper::IsDeviceRooted() { return coreWrapperClass.Call("isDeviceRooted").Flag(); }

void VelCoreWrapper::OpenAppSetting() { Log::Info("VelCore OpenAppSetting does nothing on this platform"); }
