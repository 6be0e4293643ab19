#include "game/resources/download/VDownloadComponent.h"

#include "engine/scene/Application.h"
#include "game/resources/download/VDownloadAgentHelper.h"

TYPE_NAME(VDownloadComponent, "VDownloadComponent");

// Whoever searches the logs knows these lines as they are, misspelt or not.
static void logProgress(const char* what, const VDownloadEventArgs& e) {
    Log::Info(
        "Download {0}, download serial id '{1}', download path '{2}', download uri '{3}',currentLength '{4}' "
        "progress '{5}'.",
        what, e.Task->SerialId, e.Task->DownloadPath, e.Task->DownloadUri, e.CurrentLength, e.DownloadProgress);
}

void VDownloadComponent::Wake() {
    VDownloadManager& manager = VDownloadManager::Instance();
    Listen(manager.DownloadStart, [](const auto& e) { logProgress("Start", e); });
    Listen(manager.DownloadUpdate, [](const auto& e) { logProgress("update", e); });
    Listen(manager.DownloadSuccess, [](const auto& e) { logProgress("sucess", e); });
    Listen(manager.DownloadFailure, [](const auto& e) {
        Log::Warning(
            "Download failure, download serial id '{0}', download path '{1}', download uri '{2}', error message "
            "'{3}'.",
            e.Task->SerialId, e.Task->DownloadPath, e.Task->DownloadUri, e.ErrorMessage);
    });
    manager.InternetReachability = Application::hasNetwork;
}

void VDownloadComponent::Start() {
    for (int i = 0; i < m_DownloadAgentHelperCount; ++i) {
        Ref<SceneObject> helper = SceneObject::Make(Format("Download Agent Helper - {0}", i), object);
        VDownloadManager::Instance().AddDownloadAgentHelper(helper->Add<VDownloadEngineWebRequestAgentHelper>());
    }
}
