#include "game/resources/download/VResourceUpdater.h"

#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateAgent.h"
#include "game/resources/loading/VResourceLoader.h"
#include "game/resources/records/VResourceRecord.h"

using Info = VResourceUpdater::Info;

// ---- the queue ----
Info VResourceUpdater::Queue::Find(const VAssetBundleName& name) const {
    auto found = _byName.find(name);
    return found == _byName.end() ? nullptr : found->second;
}

void VResourceUpdater::Queue::Add(const Info& info) {
    if (const Info older = Find(info->AssetBundleName)) Remove(older);
    _infos.push_back(info);
    _byName[info->AssetBundleName] = info;
}

void VResourceUpdater::Queue::Remove(const Info& info) {
    _infos.Remove(info);
    _byName.erase(info->AssetBundleName);
}

Info VResourceUpdater::Queue::Take(const VAssetBundleName& name) {
    const Info info = Find(name);
    if (info) Remove(info);
    return info;
}

void VResourceUpdater::Queue::Sort() {
    std::stable_sort(_infos.begin(), _infos.end(),
                     [](const Info& a, const Info& b) { return a->Priority() < b->Priority(); });
}

void VResourceUpdater::Queue::Clear() {
    _infos.clear();
    _byName.clear();
}

// A bundle lies beside the list that names it, though the server may have gone on to another version, or back.
static std::string addressOf(const VUpdateInfo& info) {
    const int version = static_cast<int>(VResourceManagerEx::UpdateResourceRecord().Version);
    return Replace(VOTAConfig::FolderOf(version) + "/" + info.AssetBundleName.FullName(), "\\", "/");
}

static std::string presentTime() { return Clock::Local().Text("yyyy-MM-dd HH:mm:ss"); }

// ---- set-up ----
void VResourceUpdater::AddUpdaterAgentHelper(const Ref<VUpdateAgentHelper>& helper) {
    auto agent = Own<VUpdateAgent>::Make(helper);
    agent->DownloadAgentChange.Add(helper, [this](auto& task, auto& error) { OnDownloadChange(task, error); });
    m_TaskPool.AddAgent(Own<ITaskAgent<VUpdateTask>>(agent.release()));
}

void VResourceUpdater::AddResourceUpdate(const VAssetBundleName& name, int64_t length, const Hash128& hash,
                                         int retryCount) {
    m_UpdateWaitingInfo.Add(Info::Make(name, length, hash, retryCount));
}

void VResourceUpdater::CheckResourceComplete(bool isReset) {
    m_CheckResourcesComplete = !isReset;
    if (isReset) m_UpdateWaitingInfo.Clear();
    UpdateInfoUri();
}

void VResourceUpdater::UpdateResources() {
    if (!m_CheckResourcesComplete) throw Error("You must check resources complete first.");
    m_UpdateAllowed = true;
}

void VResourceUpdater::Shutdown() {
    m_UpdateWaitingInfo.Clear();
    m_StartUpdateInfo.Clear();
    m_WaitUpdateInfo.clear();
    m_TaskPool.Shutdown();
}

// ---- each frame ----
void VResourceUpdater::Update(float elapseSeconds, float realElapseSeconds) {
    if (VResourceManagerEx::InternetReachability == 0) return;
    m_TaskPool.Update(elapseSeconds, realElapseSeconds);
    if (!m_CheckResourcesComplete || !IsMemoryEnough) return;
    if (m_TaskPool.FreeAgentCount() > 0) BeginNext(m_UpdateAllowed ? m_UpdateWaitingInfo : m_StartUpdateInfo);
    if (m_UpdateComplete || m_UpdatingCount > 0 || !m_UpdateWaitingInfo.All().empty() ||
        !m_StartUpdateInfo.All().empty() || !m_WaitUpdateInfo.empty())
        return;
    m_UpdateComplete = true;
    ResourceUpdateAllComplete();
}

int VResourceUpdater::TriesAtAllServers() { return SWITCH_OTA_SERVER_FOR_ONE * VOTAConfig::ServerOptions().Count(); }

// One that has failed stands back for a while, but not in the way of those behind it.
static Info nextOf(const List<Info>& source) {
    auto mayStart = [tries = VResourceUpdater::TriesAtAllServers()](const Info& info) {
        if (!info->RetryTime) return true;
        return Clock::realTime - *info->RetryTime >= VResourceManagerEx::PauseAfter(info->RetryCount, tries);
    };
    auto next = std::find_if(source.begin(), source.end(), mayStart);
    return next == source.end() ? nullptr : *next;
}

void VResourceUpdater::BeginNext(Queue& source) {
    const Info info = nextOf(source.All());
    if (!info) return;
    if (info->RetryTime)
        Log::Info("VResourceManager Updater error retry url:{0} Wait EndTime:{1} delta:{2}", info->DownloadUri,
                  presentTime(), Clock::realTime - *info->RetryTime);
    info->RetryTime = {};
    source.Remove(info);
    m_TaskPool.AddTask(Shared<VUpdateTask>::Make(info));
    ++m_UpdatingCount;
}

void VResourceUpdater::OnDownloadChange(const Shared<VUpdateTask>& task, const std::string& errorMessage) {
    const Info& info = task->UserData;
    if (task->Status == VTaskStatus::Done) Register(*info);
    ResourceUpdateChange(task, errorMessage);
    if (task->Status == VTaskStatus::Done || task->Status == VTaskStatus::Error) --m_UpdatingCount;
    if (task->Status == VTaskStatus::Error) TryAgainLater(info);
    if (task->Status != VTaskStatus::Doing)
        Log::Info("VResourceManager Updater OnDownloadChange url:{0} id:{1} progress:{2} state:{3} msg:{4}",
                  info->DownloadUri, task->SerialId, task->Progress, task->Status, errorMessage);
}

void VResourceUpdater::Register(const VUpdateInfo& info) {
    const int version = static_cast<int>(VResourceManagerEx::ResourceRecord().Version);
    VResourceLoader& loader = VResourceManagerEx::ResourceLoader();
    if (loader.GetResourceObject(info.AssetBundleName))
        loader.AddUnRePlaceBundleInfo(VAssetBundle::Make(info.AssetBundleName, VLoadType::LoadFromCache, info.Length,
                                                         info.ResourceHash128, false, version));
    else
        VResourceManagerEx::ProcessABInfo(info.AssetBundleName, info.Length, info.ResourceHash128,
                                          VLoadType::LoadFromCache, false, version);
}

void VResourceUpdater::TryAgainLater(const Info& info) {
    ++info->RetryCount;
    const bool isFileMissing = ++m_FailuresHere[info->AssetBundleName] >= SWITCH_OTA_SERVER_FOR_ONE;
    if (++m_TotalRetryCount >= SWITCH_OTA_SERVER_THREDHOLD || isFileMissing) {
        m_TotalRetryCount = 0;
        m_FailuresHere.clear();
        VResourceManagerEx::SwitchDownloadServer();
    }
    info->RetryTime = Clock::realTime;
    Log::Info("VResourceManager Updater error url:{0} retry Wait StartTime:{1}", info->DownloadUri, presentTime());
    info->DownloadUri = addressOf(*info);
    (m_UpdateAllowed ? m_UpdateWaitingInfo : m_StartUpdateInfo).Add(info);
}

// ---- what comes when ----
void VResourceUpdater::SetUpdateInfoPriority(const VAssetBundleName& name, int priority) {
    if (Info info = m_UpdateWaitingInfo.Find(name)) info->SetPriority(priority);
}

void VResourceUpdater::UpdateInfoSort() { m_UpdateWaitingInfo.Sort(); }

int VResourceUpdater::StartUpdateAssetBundle(const VAssetBundleName& name) {
    if (!m_UpdateWaitingInfo.Find(name)) return -1;
    if (m_TaskPool.FreeAgentCount() == 0) return 0;
    m_StartUpdateInfo.Add(m_UpdateWaitingInfo.Take(name));
    return 1;
}

void VResourceUpdater::ChangeUpdateToWaitList(const VAssetBundleName& name) {
    const Info info = m_UpdateWaitingInfo.Take(name);
    if (info && !m_WaitUpdateInfo.emplace(name, info).second)
        Log::Warning("VResourceManager m_WaitUpdateInfo bundleName:{0} duplicate", name.FullName());
}

void VResourceUpdater::ChangeWaitToUpdateList(const VAssetBundleName& name) {
    for (InfosByName* infos : {&m_WaitUpdateInfo, &m_RemoveUpdateInfo})
        if (auto found = infos->extract(name)) return m_UpdateWaitingInfo.Add(found.mapped());
}

void VResourceUpdater::RemoveUpdateInfo(const VAssetBundleName& name) {
    auto waiting = m_WaitUpdateInfo.extract(name);
    Info removed = waiting ? waiting.mapped() : m_UpdateWaitingInfo.Take(name);
    if (!removed) removed = m_StartUpdateInfo.Take(name);
    if (removed) m_RemoveUpdateInfo[name] = removed;
}

void VResourceUpdater::UpdateInfoUri() {
    for (const Queue* queue : {&m_UpdateWaitingInfo, &m_StartUpdateInfo})
        for (const Info& info : queue->All()) info->DownloadUri = addressOf(*info);
    for (const InfosByName* infos : {&m_WaitUpdateInfo, &m_RemoveUpdateInfo})
        for (auto& [name, info] : *infos) info->DownloadUri = addressOf(*info);
}

void VResourceUpdater::ChangeUpdateInfoUri(const VAssetBundleName& name) {
    if (Info info = m_UpdateWaitingInfo.Find(name)) info->DownloadUri = addressOf(*info);
}

// ---- questions ----
static VResourceStatus statusOf(const VUpdateTask& task) {
    switch (task.Status) {
        case VTaskStatus::Start:
        case VTaskStatus::Doing: return VResourceStatus::Downloading;
        case VTaskStatus::Done: return VResourceStatus::BundleUnuse;
        default: return VResourceStatus::DownloadWait;
    }
}

Shared<VUpdateTask> VResourceUpdater::CheckUpdateInfoStatus(const VAssetBundleName& name,
                                                            VResourceStatus& status) const {
    auto task =
        m_TaskPool.GetWaitOrWorkingTask([&](const VUpdateTask& t) { return t.UserData->AssetBundleName == name; });
    if (m_UpdateWaitingInfo.Find(name))  // also when its last try has just failed
        status = VResourceStatus::DownloadWait;
    else if (task)
        status = statusOf(*task);
    else if (m_StartUpdateInfo.Find(name) || m_WaitUpdateInfo.contains(name))
        status = VResourceStatus::DownloadWait;
    else
        status = m_RemoveUpdateInfo.contains(name) ? VResourceStatus::ResourceDiscard : VResourceStatus::None;
    return task;
}

int64_t VResourceUpdater::GetTotalUpdateSize() const {
    int64_t size = 0;
    for (const Queue* queue : {&m_UpdateWaitingInfo, &m_StartUpdateInfo})
        for (const Info& info : queue->All()) size += info->Length;
    return size;
}

int64_t VResourceUpdater::GetDownloadingAssetSize() const {
    int64_t size = 0;
    for (const Shared<VUpdateTask>& task : GetDownloadingTasks())
        if (task && !task->Done) size += std::max<int64_t>(0, task->UserData->Length - task->DownloadedBytes());
    return size;
}

int64_t VResourceUpdater::GetPrepareUpdateAssetSize(Info& info) const {
    info = nextOf((m_UpdateAllowed ? m_UpdateWaitingInfo : m_StartUpdateInfo).All());
    return info ? info->Length : 0;
}

std::string VResourceUpdater::DumpInfo() const {
    std::string lines;
    for (const Info& info : UpdateWaitingInfo())
        lines += Format("name:{0},priority:{1},url:{2},len:{3}\n", info->AssetBundleName.FullName(), info->Priority(),
                        info->DownloadUri, info->Length);
    return lines;
}
