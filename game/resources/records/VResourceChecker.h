// Finds out for every bundle of a list where it is: shipped with the app, downloaded, or still to be fetched. It
// corrects the installed record by that, and hands what is missing to the updater.
#pragma once
#include "game/resources/records/VCheckInfo.h"
#include "game/resources/records/VResourceRecord.h"
#include "game/runtime/InitTask.h"

class VDownloadManager;
struct VDownloadEventArgs;

class VResourceChecker : public Object {
public:
    using Record = Shared<VResourceRecord>;
    using IsDone = RoutineRetWrapper<bool>;

    // ---- StartUpCheck.cpp: with the lists on the device ----
    // The callback comes once: with false as soon as the game can go on with what is installed, while the comparison
    // goes on beside it; or with true when that is over.
    Routine InitCheckResourcesCo(Shared<InitTask> initTask, Callback<bool> callback);
    float checkResourceProgress = 0;  // up to 1

    // ---- VResourceChecker.cpp: with the server's list, which is fetched when it is newer than what is installed ----
    void SetDownloadManager(VDownloadManager& downloadManager);
    void CheckResources(uint32_t remoteVersion);
    void Update(float elapseSeconds);
    void Shutdown();
    Signal<int, int, int64_t> ABCheckCompleteSuccessCallback;  // no longer wanted; to fetch, and their bytes
    Signal<std::string> ABCheckCompleteFailCallBack;

private:
    // ---- StartUpCheck.cpp ----
    struct Lists {
        Record shipped, target;
        bool isFirstRun = false, isUseReadOnly = false;
    };
    static std::string ShippedList();  // its path
    Routine ReadRecord(std::string path, Record record, IsDone isRead, bool smooth, Callback<float> progress);
    Routine ChooseTarget(Shared<Lists> lists, bool smooth);
    Routine ApplyLastList(Shared<Lists> lists, Record installed, bool smooth);
    Routine Compare(Shared<Lists> lists, Record installed, bool smooth, Shared<InitTask> initTask);
    Routine EndLateComparison();
    static void ReleaseEarly();
    void SetProgress(InitTask& initTask, float progress);
    Callback<float> Part(float from, float to);  // of the progress

    // ---- RecordDiff.cpp ----
    // `smooth`: small steps, since the game is being played meanwhile. `isDone` stays false when nothing is wanted.
    Routine DiffRecord(Record target, Record local, Record readOnly, bool isUseReadOnly, IsDone isDone, bool smooth,
                       Callback<float> progress);
    Routine RefreshCheckInfoStatus(uint32_t targetVersion, int localVersion, bool smooth, Callback<float> progress);
    Routine DealDownloadStatForResourceRecord(Record target, bool smooth, Callback<float> progress);
    void Apply(VCheckInfo& info, uint32_t targetVersion, int localVersion);
    void ClearDiffInfos();
    VCheckInfo& GetOrAddCheckInfo(const VAssetBundleName& name);

    // ---- VResourceChecker.cpp ----
    void AddDownloadRemoteList();
    void OnDownloadSuccess(const VDownloadEventArgs& args);
    void OnDownloadFailure(const VDownloadEventArgs& args);
    void TryAgainAfter(float seconds);
    Routine ParseRemoteList();
    Routine ApplyRemoteList(Record target);

    std::map<VAssetBundleName, VCheckInfo> m_CheckInfos;
    Ptr<VDownloadManager> m_DownloadManager;
    int removedCount = 0, updateCount = 0;  // of the last comparison
    int64_t updateTotalLength = 0;
    std::optional<float> m_RetryListDelta;  // seconds until the next try
    int m_RetryListCount = 0;
    int m_UnfitListCount = 0;  // lists that came damaged or were too old
};
