// The start finds out what the device holds, without any network.
#include <future>

#include "engine/io/Files.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/loading/VBundleCache.h"
#include "game/resources/records/VResourceChecker.h"
#include "game/runtime/Progress.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"

static std::string fileOf(const char* name) { return VResourceManagerEx::ReadWritePath() + "/" + name; }
std::string VResourceChecker::ShippedList() {
    return VResourceManagerEx::ReadOnlyPath() + "/" + VGameConfig::RESOURCE_LIST_FILE;
}

Callback<float> VResourceChecker::Part(float from, float to) {
    return PartOf(own([this](float progress) { checkResourceProgress = progress; }), from, to);
}

Routine VResourceChecker::ReadRecord(std::string path, Record record, IsDone isRead, bool smooth,
                                     Callback<float> progress) {
    auto reading = std::async(Files::HasThread() ? std::launch::async : std::launch::deferred, Files::Read, path);
    co_await Until([&] { return reading.wait_for(std::chrono::seconds(0)) != std::future_status::timeout; });
    auto bytes = reading.get();
    if (bytes && !bytes->empty())
        co_await VResourceRecord::InitCo(record, std::move(*bytes), isRead, smooth, std::move(progress));
}

void VResourceChecker::SetProgress(InitTask& initTask, float progress) {
    constexpr float shareOfTask = 2 / 3.f;  // the bundles that are loaded afterwards have the rest
    checkResourceProgress = progress;
    initTask.SetProgress(progress * shareOfTask);
}

Routine VResourceChecker::InitCheckResourcesCo(Shared<InitTask> initTask, Callback<bool> callback) {
    Owed<bool> answer(callback, true);
    SetProgress(*initTask, 0);
    Log::Info("OTA Procedure >> InitCheckResources {0}, {1}, {2}", fileOf(VGameConfig::RESOURCE_FILE),
              fileOf(VGameConfig::RESOURCE_LIST_FILE), ShippedList());
    VResourceManagerEx::CheckClearAllBundleCache();
    co_await NextFrame();

    const Record installed = Record::Make();
    const IsDone isInstalledRead;
    co_await ReadRecord(fileOf(VGameConfig::RESOURCE_FILE), installed, isInstalledRead, false, Part(0.1f, 0.4f));
    const auto lists = Shared<Lists>::Make();
    lists->isFirstRun = !isInstalledRead.ret || installed->IsEmpty();  // so it is after damage
    if (!lists->isFirstRun) VResourceManagerEx::ResourceRecord().CopyFrom(*installed);
    const bool isEarly = !lists->isFirstRun && installed->NativeVersion == VGameConfig::NativeVersion;
    if (isEarly) {
        ReleaseEarly();
        Log::Info("DelayDiff: EarlyCallback, {0}", Clock::realTime - VGameRuntime::appStartTime());
        answer(false);
    }
    SetProgress(*initTask, 0.4f);
    co_await NextFrame();
    co_await Compare(lists, installed, isEarly, initTask);
    SetProgress(*initTask, 1);
    if (isEarly)
        co_await EndLateComparison();
    else
        answer(true);
}

Routine VResourceChecker::Compare(Shared<Lists> lists, Record installed, bool smooth, Shared<InitTask> initTask) {
    co_await ChooseTarget(lists, smooth);
    if (lists->isFirstRun)
        installed = lists->target;
    else if (lists->target)
        co_await ApplyLastList(lists, installed, smooth);
    const IsDone isDiffed;
    co_await DiffRecord(lists->target, installed, lists->shipped, lists->isUseReadOnly, isDiffed, smooth,
                        Part(0.6f, 0.7f));
    SetProgress(*initTask, 0.7f);
    if (!isDiffed.ret) co_return;
    VResourceManagerEx::UpdateResourceRecord().CopyFrom(*lists->target);
    co_await DealDownloadStatForResourceRecord(lists->target, smooth, Part(0.7f, 0.9f));
}

// The game has gone on before the comparison was over.
Routine VResourceChecker::EndLateComparison() {
    VResourceManagerEx::diffInited = true;
    Send<GameEvents::ResourceManagerExInitForceDiffed>();
    Send<GameEvents::ResourceManagerExPreloadReady>();
    Log::Info("DelayDiff: Set diffInited true, {0}", Clock::realTime - VGameRuntime::appStartTime());
    // Only now: what had come when the last run was killed is not in the record that it left.
    constexpr int bundlesInAFrame = 1;
    co_await VResourceManagerEx::ClearOtherCachedVersionsBundle(bundlesInAFrame, {});
}

// The record does not say where a bundle is. The game goes on before the comparison finds out, so those that ship with
// the app are opened there.
void VResourceChecker::ReleaseEarly() {
    VResourceRecord& installed = VResourceManagerEx::ResourceRecord();
    installed.RefreshStreamingBundles();
    for (auto& [name, info] : installed.AssetBundleInfos())
        if (VResourceManagerEx::IsShipped(name.FullName()) && !VBundleCache::IsCached(name, info->ResourceHash128))
            info->LoadType = VLoadType::LoadFromFile;
    Send<GameEvents::ResourceManagerExInitResourceReady>();
}

// The newer one of what ships with the app and what was downloaded last.
Routine VResourceChecker::ChooseTarget(Shared<Lists> lists, bool smooth) {
    const std::string shippedPath = ShippedList();
    const Record shipped = Record::Make(), downloaded = Record::Make();
    const IsDone isShippedRead, isDownloadedRead;
    co_await ReadRecord(shippedPath, shipped, isShippedRead, smooth, Part(0.4f, 0.5f));
    if (!lists->isFirstRun)
        co_await ReadRecord(fileOf(VGameConfig::RESOURCE_LIST_FILE), downloaded, isDownloadedRead, smooth,
                            Part(0.5f, 0.6f));
    if (!isShippedRead.ret && !isDownloadedRead.ret) Log::Error("load {0} file error", VGameConfig::RESOURCE_LIST_FILE);

    if (isShippedRead.ret && isDownloadedRead.ret)
        Log::Info("VResourceManager readOnlyResourceRecord Version:{0} readWriteResourceRecord Version:{1}",
                  shipped->Version, downloaded->Version);
    lists->isUseReadOnly = isShippedRead.ret && (!isDownloadedRead.ret || shipped->Version > downloaded->Version);
    if (lists->isUseReadOnly)
        lists->target = shipped;
    else if (isDownloadedRead.ret && Files::Exists(shippedPath))  // an app without a list of its own has no bundles
        lists->target = downloaded;
    if (isShippedRead.ret) lists->shipped = shipped;
}

// What was fetched of the list that was applied last counts before another one is compared.
Routine VResourceChecker::ApplyLastList(Shared<Lists> lists, Record installed, bool smooth) {
    const Record last = Record::Make();
    const IsDone isRead, isDiffed;
    co_await ReadRecord(fileOf(VGameConfig::RESOURCE_LIST_LAST_FILE), last, isRead, smooth, {});
    if (!isRead.ret) co_return;
    if (lists->target->Version < last->Version) {
        lists->target = last;
        lists->isUseReadOnly = false;  // what ships is older than this list
    }
    if (lists->target->Version <= last->Version) co_return;
    co_await DiffRecord(last, installed, nullptr, false, isDiffed, smooth, {});
    if (isDiffed.ret) {
        VResourceManagerEx::UpdateResourceRecord().CopyFrom(*last);
        co_await RefreshCheckInfoStatus(last->Version, static_cast<int>(installed->Version), smooth, {});
    }
    ClearDiffInfos();
}
