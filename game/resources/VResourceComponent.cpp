#include "game/resources/VResourceComponent.h"

#include "engine/scene/Application.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VDownloadAgentHelper.h"
#include "game/resources/download/VDownloadManager.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/loading/VResourceLoader.h"

void VResourceComponent::Wake() {
    VResourceManagerEx::SetDownloadManager(VDownloadManager::Instance());
    VResourceManagerEx::UpdatePrefixUri(VOTAConfig::OTAServer());
    VResourceManagerEx::InternetReachability = Application::hasNetwork;
    VResourceLoader& loader = VResourceManagerEx::ResourceLoader();
    for (int i = 0; i < m_LoadResourceAgentHelperCount; ++i) loader.AddLoadResourceAgentHelper();
    for (int i = 0; i < m_UpdaterResourceAgentHelperCount; ++i) AddUpdaterAgentHelper(i);
    for (int i = 0; i < m_LoadBundleAgentHelperCount; ++i) loader.AddLoadBundleAgentHelper();
    Listen(Application::lowMemory, [] {
        Log::Warning("Low memory reported...");
        VResourceManagerEx::UnloadUnusedAssets();
    });
}

void VResourceComponent::AddUpdaterAgentHelper(int index) {
    auto helper = SceneObject::Make(Format("Resource Updater Agent Helper - {0}", index), object);
    VResourceManagerEx::ResourceUpdater()->AddUpdaterAgentHelper(helper->Add<VUpdateAgentHelper>());
}

void VResourceComponent::Frame() { VResourceManagerEx::Update(Clock::delta, Clock::realDelta); }
void VResourceComponent::Removed() { VResourceManagerEx::Shutdown(); }
