#include "game/hotupdate/VDownloadingTaskInfo.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/runtime/VGameConfig.h"
#include "game/tables/queries/Search.h"

static std::string savedCountKey() {
    return VDownloadingTaskInfo::SaveKey + std::to_string(VGameConfig::NativeVersion);
}

VDownloadingTaskInfo::VDownloadingTaskInfo(int topRoomId)
    : TopRoomId(topRoomId), _savedTotalCount(Preferences.GetInt(savedCountKey())) {}

void VDownloadingTaskInfo::SetSavedTotalCount(int count) {
    if (count > _savedTotalCount) Preferences.SetInt(savedCountKey(), count);  // the next start never counts from less
    _savedTotalCount = count;
}

bool VDownloadingTaskInfo::IsCheckingRes() { return !VResourceManagerEx::diffInited; }

void VDownloadingTaskInfo::Update() {
    if (!IsCheckingRes()) return UpdateTasks();
    FinishedCount = 0;
    TotalCount = 1;
    Progress = VResourceManagerEx::DiffProgress();
}

void VDownloadingTaskInfo::UpdateTasks() {
    _curTask = nullptr;
    _tasks = VResourceManagerEx::GetDownloadingTasks();
    const auto updater = VResourceManagerEx::ResourceUpdater();
    const int left = _tasks.Count() + (updater ? updater->UpdateWaitingInfo().Count() : 0);
    TotalCount = std::max(_savedTotalCount, left);
    if (_savedTotalCount < 1) SetSavedTotalCount(TotalCount);
    FinishedCount = TotalCount - left;

    float speed = 0;
    for (const Shared<VUpdateTask>& task : _tasks) {
        speed += task->DownloadSpeed();
        if (!_curTask || task->UserData->Length < _curTask->UserData->Length) _curTask = task;
    }
    Progress = _curTask ? std::clamp(_curTask->Progress, 0.f, 1.f) : 0;
    if (!_tasks.empty()) DownloadSpeed = (DownloadSpeed + speed) / 2;
}

bool VDownloadingTaskInfo::IsDone() const {
    const bool isIdle = std::ranges::all_of(_tasks, [](const auto& task) { return task->Done; });
    return !IsCheckingRes() && isIdle && FinishedCount >= TotalCount;
}

std::string VDownloadingTaskInfo::BundleName() const {
    return _curTask ? _curTask->UserData->AssetBundleName.Name : "--";
}

// ---- what a bundle holds ----
static bool isFestival(const std::string& name) {
    return bool(First(VTableManager::GetFestival().entries, [&](auto row) { return row->PlatformId == name; }));
}

static bool isEvent(const std::string& name) {
    auto isEvents = [&](auto row) { return row->OtaBundle == name; };
    auto isPalaces = [&](auto row) { return row->OtaBundle == name || row->CollectionOtaBundle == name; };
    auto isChapters = [&](auto row) { return row->ChapterOtaBundle == name; };
    return First(VTableManager::GetEvent().entries, isEvents) || First(VTableManager::GetPalace().entries, isPalaces) ||
           First(VTableManager::GetPalaceChapter().entries, isChapters);
}

VDownloadingTaskInfo::ResType VDownloadingTaskInfo::TypeOf(const std::string& bundleName) {
    auto contains = [&](const char* part) { return bundleName.find(part) != bundleName.npos; };
    if (contains("character_common")) return ResType::Data;
    if (contains("brand")) return ResType::Brand;
    if (contains("house_")) return ResType::Story;
    if (contains("room")) return ResType::Room;
    if (isFestival(bundleName)) return ResType::Festival;
    return isEvent(bundleName) ? ResType::Event : ResType::Others;
}
