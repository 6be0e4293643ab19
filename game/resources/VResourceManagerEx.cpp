#include "game/resources/VResourceManagerEx.h"

#include <set>

#include "engine/io/Files.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/loading/VResourceLoader.h"
#include "game/resources/records/VResourceChecker.h"
#include "game/runtime/VGameConfig.h"

struct VResourceManagerEx::Parts {
    VResourceRecord m_ResourceRecord, m_UpdateResourceRecord;
    VResourceLoader m_ResourceLoader;
    Own<VResourceChecker> m_ResourceChecker = Own<VResourceChecker>::Make();
    Own<VResourceUpdater> m_ResourceUpdater = Own<VResourceUpdater>::Make();
    std::string m_UpdatePrefixUri;
    CheckSuccess m_CheckResourcesCompleteSuccess;
    Callback<std::string> m_CheckResourcesCompleteFail;
    Callback<> m_UpdateResourcesCompleteCallback;
    bool m_IsCheckResource = false, m_IsUpdaterResource = false;

    Parts() {
        m_ResourceChecker->ABCheckCompleteSuccessCallback += OnCheckComplete;
        m_ResourceChecker->ABCheckCompleteFailCallBack += [](const std::string& errorMessage) {
            parts().m_CheckResourcesCompleteSuccess = nullptr;
            std::exchange(parts().m_CheckResourcesCompleteFail, nullptr)(errorMessage);
        };
        m_ResourceUpdater->ResourceUpdateChange += OnUpdateChange;
        m_ResourceUpdater->ResourceUpdateAllComplete += OnUpdateAllComplete;
    }
};

// Made at the first question; they last as long as the program.
VResourceManagerEx::Parts& VResourceManagerEx::parts() {
    static auto* all = new Parts;
    return *all;
}

VResourceRecord& VResourceManagerEx::ResourceRecord() { return parts().m_ResourceRecord; }
VResourceRecord& VResourceManagerEx::UpdateResourceRecord() { return parts().m_UpdateResourceRecord; }
VResourceLoader& VResourceManagerEx::ResourceLoader() { return parts().m_ResourceLoader; }
Ptr<VResourceUpdater> VResourceManagerEx::ResourceUpdater() { return parts().m_ResourceUpdater.get(); }
Ptr<VResourceChecker> VResourceManagerEx::ResourceChecker() { return parts().m_ResourceChecker.get(); }

// ---- where things are ----
std::string VResourceManagerEx::ReadOnlyPath() { return Resources::Folder() + "/" + VGameConfig::OtaName; }
std::string VResourceManagerEx::ReadWritePath() { return Files::DataFolder(); }

bool VResourceManagerEx::IsShipped(const std::string& fileName) {
    static std::string folder;
    static std::set<std::string> names;  // comparisons ask for thousands
    if (folder != ReadOnlyPath()) {
        folder = ReadOnlyPath();
        const std::vector<std::string> all = Files::List(folder);
        names = {all.begin(), all.end()};
    }
    return names.contains(fileName);
}

const std::string& VResourceManagerEx::UpdatePrefixUri() { return parts().m_UpdatePrefixUri; }
void VResourceManagerEx::UpdatePrefixUri(const std::string& uri) {
    parts().m_UpdatePrefixUri = uri;
    if (auto updater = ResourceUpdater()) updater->UpdateInfoUri();
}

// Up to an hour: what is spoilt on all servers costs its whole size each time.
float VResourceManagerEx::PauseAfter(int failures, int triesAtAllServers) {
    constexpr int mostDoublings = 7;
    const int doublings = std::clamp(failures - triesAtAllServers + 1, 0, mostDoublings);
    return RetryTime * static_cast<float>(1 << doublings);
}

void VResourceManagerEx::SetDownloadManager(VDownloadManager& downloadManager) {
    if (auto checker = ResourceChecker()) checker->SetDownloadManager(downloadManager);
}

// ---- its life ----
void VResourceManagerEx::Update(float elapseSeconds, float realElapseSeconds) {
    if (auto checker = ResourceChecker()) checker->Update(elapseSeconds);
    if (auto updater = ResourceUpdater()) updater->Update(elapseSeconds, realElapseSeconds);
    ResourceLoader().Update(elapseSeconds, realElapseSeconds);
}

void VResourceManagerEx::Shutdown() {
    if (auto checker = std::exchange(parts().m_ResourceChecker, nullptr)) checker->Shutdown();
    if (auto updater = std::exchange(parts().m_ResourceUpdater, nullptr)) updater->Shutdown();
    ResourceLoader().DropTasks();
    ResourceRecord().Clear();
    UpdateResourceRecord().Clear();
    parts().m_CheckResourcesCompleteSuccess = nullptr;  // without a server they still wait
    parts().m_CheckResourcesCompleteFail = nullptr;
    parts().m_UpdateResourcesCompleteCallback = nullptr;
}

// ---- the server's list ----
void VResourceManagerEx::CheckResource(uint32_t remoteVersion, CheckSuccess success, Callback<std::string> fail) {
    if (!success) throw Error("Check resources complete success callBack is invalid.");
    if (!fail) throw Error("Check resources complete fail callback is invalid.");
    const auto checker = ResourceChecker();
    if (!checker) return Log::Warning("You can not use CheckResources at this time.");
    if (std::exchange(parts().m_IsCheckResource, true)) return Log::Warning("CheckResource processed");
    parts().m_CheckResourcesCompleteSuccess = std::move(success);
    parts().m_CheckResourcesCompleteFail = std::move(fail);
    checker->CheckResources(remoteVersion);
}

void VResourceManagerEx::OnCheckComplete(int removedCount, int updateCount, int64_t updateTotalLength) {
    if (auto checker = std::exchange(parts().m_ResourceChecker, nullptr)) checker->Shutdown();
    if (auto updater = ResourceUpdater()) {
        updater->CheckResourceComplete(false);
        if (updateCount < 1) {  // nothing will come
            updater->ResourceUpdateChange.Clear();
            updater->ResourceUpdateAllComplete.Clear();
        }
    }
    std::exchange(parts().m_CheckResourcesCompleteSuccess, nullptr)(updateCount > 0, removedCount, updateCount,
                                                                    updateTotalLength);
}

// ---- the downloads ----
void VResourceManagerEx::UpdateResources(Callback<> complete) {
    if (!complete) throw Error("Update resources complete callback is invalid.");
    const auto updater = ResourceUpdater();
    if (!updater) return Log::Warning("You can not use UpdateResources at this time.");
    if (parts().m_IsUpdaterResource) return Log::Warning("UpdateResources processed");
    updater->UpdateResources();
    parts().m_UpdateResourcesCompleteCallback = std::move(complete);
    parts().m_IsUpdaterResource = true;
}

void VResourceManagerEx::OnUpdateChange(const Shared<VUpdateTask>& task, const std::string& errorMessage) {
    ResourceUpdateChange(task, errorMessage);
    if (task->Status != VTaskStatus::Done) return;
    const int left = ResourceUpdater()->UpdateWaitingInfo().Count();
    Log::Info("DelayDiff: task done, left count = {0}", left);
    if (left == 0) Log::Info("DelayDiff: All resource that could be downloaded is done");
    const bool areTables = task->UserData->AssetBundleName == VAssetBundleName("table");
    if (left == 0 || areTables) SaveResourceRecord();  // the next start reads the tables before it compares anything
}

// The agents stay: what was not to be fetched at all may be wanted yet, as the house of a festival that comes back.
void VResourceManagerEx::OnUpdateAllComplete() { std::exchange(parts().m_UpdateResourcesCompleteCallback, nullptr)(); }

// A bundle that is loaded in an older version is written down with its new one, for the next start.
bool VResourceManagerEx::SaveResourceRecord() {
    VResourceRecord complete;
    complete.CopyFrom(ResourceRecord());
    ResourceLoader().ProcessUnReplaceBundleInfoForRecord(complete);
    complete.ReadWritePath = ReadWritePath();
    return complete.Save(VGameConfig::RESOURCE_FILE);
}
