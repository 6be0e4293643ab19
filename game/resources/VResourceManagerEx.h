// The bundles that content comes in. Two records say which there are: the installed one has those that can be used now,
// the update record the newest list that was accepted. What is on the device is compared with its lists at the start
// or, for a new player, later; from then on the server's list is fetched, and what is new in it.
//
// A text names an asset, by its path; a bundle is a VAssetBundleName.
#pragma once
#include "game/resources/VResourceManager.h"
#include "game/resources/VResourceStatus.h"
#include "game/resources/images/VRunTimeImages.h"
#include "game/resources/loading/VLoadAssetCallbacks.h"
#include "game/resources/records/VAssetBundleInfo.h"
#include "game/runtime/InitTask.h"
#include "game/runtime/RoutineExtensions.h"

class VDownloadManager;
class VDownloadTask;
class VResourceChecker;
class VResourceLoader;
class VResourceRecord;
class VResourceUpdater;
class VUpdateTask;

class VResourceManagerEx : public VRunTimeImages {
public:
    // ---- VResourceManagerEx.cpp: what it is made of ----
    static VResourceRecord& ResourceRecord();
    static VResourceRecord& UpdateResourceRecord();
    static VResourceLoader& ResourceLoader();
    static Ptr<VResourceUpdater> ResourceUpdater();  // none after Shutdown
    static std::string ReadOnlyPath();               // the folder of the bundles that ship with the app
    static std::string ReadWritePath();              // the folder of the records
    static bool IsShipped(const std::string& fileName);
    static const std::string& UpdatePrefixUri();  // the folder on the server that the next list is fetched from
    static void UpdatePrefixUri(const std::string& uri);
    static inline int InternetReachability = 0;                    // 0: there is no network
    static constexpr float RetryTime = 30;                         // seconds before a failed download is tried again
    static float PauseAfter(int failures, int triesAtAllServers);  // RetryTime, but longer when no server has helped
    static void SetDownloadManager(VDownloadManager& downloadManager);
    static void Update(float elapseSeconds, float realElapseSeconds);
    static void Shutdown();

    // ---- StartUpChain.cpp: compares with the lists on the device, then with the server's ----
    // How far the first comparison is. It ends before or after the game has all that it needs.
    static inline bool diffIniting = false;            // the comparison has begun
    static inline bool diffResourceListReady = false;  // what is installed is known, and what all need is loaded
    static inline bool diffInited = false;             // the comparison is over
    static float DiffProgress();
    // Compares, and loads the bundles that are always loaded. It may end before the comparison does. segmentLength: so
    // many bundles are cleaned up in a frame.
    static Routine CompareAndPreload(Shared<InitTask> task, int segmentLength);
    static Routine ClearOtherCachedVersionsBundle(int segmentLength, Callback<float> progress);
    static void CheckClearAllBundleCache();  // after a change of the engine

    using CheckSuccess = Callback<bool, int, int, int64_t>;  // has updates, removed, to fetch, their bytes
    static void CheckResource(uint32_t remoteVersion, CheckSuccess success, Callback<std::string> fail);
    static void UpdateResources(Callback<> complete);                             // lets all that is new be fetched
    static inline Signal<Shared<VUpdateTask>, std::string> ResourceUpdateChange;  // with the message of an error
    static inline Signal<Shared<VDownloadTask>, int, std::string> DownloadRemoteListCallBack;
    static inline int CurrentUpdatingVersion = 0;  // of the content that is fetched; 0: the one that ships with the app

    // ---- States.cpp: what can be used now, and how far the newest version of it is ----
    static VResourceStatus CheckAssetState(const VAssetBundleName& name);
    static VResourceStatus CheckAssetState(const std::string& assetName);
    static VResourceStatus CheckAssetLatestStatus(const VAssetBundleName& name);
    static VResourceStatus CheckAssetLatestStatus(const std::string& assetName);
    static bool IsLatestReady(const VAssetBundleName& name);  // loaded, or no bundle at all
    static bool IsLatestReady(const std::string& assetName);
    static VAssetBundle GetResourceInfoForAssetName(const std::string& assetName);
    static VAssetBundle GetABInfoForBundleName(const VAssetBundleName& name);

    // ---- Loading.cpp ----
    static void LoadBundle(const VAssetBundleName& name, VLoadAssetCallbacks callbacks = {});
    static void UnloadAsset(const VAssetBundleName& name, bool unloadAllLoadedObjects);
    static void UnloadAsset(const std::string& assetName, bool unloadAllLoadedObjects);  // or a bundle of that name
    static void UnloadUnusedAssets();
    static List<VAssetBundleName> GetAssetBundleNames(const List<std::string>& assetNames);
    // Both end when each bundle has loaded or failed. Names that are not installed are left out.
    static Routine PreloadResources(List<std::string> bundleNames, Callback<float> progress);
    static Routine PreloadResourcesForAssetNames(List<std::string> assetNames, Callback<float> progress);

    // ---- Updating.cpp: what is fetched, and what of it is installed ----
    static void SetUpdateInfoPriority(const VAssetBundleName& name, int priority);
    static void SetUpdateInfoPriority(const std::string& assetName, int priority);
    static void UpdateInfoSort();
    static std::string DumpUpdateInfo();
    static int StartUpdateAssetBundle(const VAssetBundleName& name);
    static List<Shared<VUpdateTask>> GetDownloadingTasks();
    static void MoveFromUpdateToWaitList(const VAssetBundleName& name);  // fetched later
    static void MoveFromUpdateToWaitList(const std::string& assetName);
    static void MoveFromWaitToUpdateList(const VAssetBundleName& name);
    static void MoveFromWaitToUpdateList(const std::string& assetName);
    static void RemoveUpdateInfo(const VAssetBundleName& name);  // never fetched
    static void RemoveUpdateInfo(const std::string& assetName);
    static void ProcessABInfo(const VAssetBundleName& name, int64_t length, const Hash128& hash, VLoadType loadType,
                              bool storageInReadOnly, int bundleVer);
    static void ProcessABInfoForRecord(VResourceRecord& record, const VAssetBundleName& name, int64_t length,
                                       const Hash128& hash, VLoadType loadType, bool storageInReadOnly, int bundleVer);
    static void ProcessABRemoveInfo(const VAssetBundleName& name);
    static bool SaveResourceRecord();
    // Removes a bundle from the device, and has it fetched anew.
    static bool ClearAllCachedVersions(const VAssetBundleName& name, VResourceStatus updateInfoState);
    static void SwitchDownloadServer();

    // ---- Storage.cpp: downloads begin only while there is room ----
    static constexpr float SizeScaleFactor = 4;          // a download needs so many times its size
    static constexpr int64_t PreserveSpace = 300 << 20;  // bytes that stay free
    static int64_t GetTotalUpdateSize();                 // what the player is asked to make free, for all that waits
    static int64_t GetUpdateNeedSpaceSize();             // what must be free for the next download to begin
    static bool IsMemoryEnough();                        // whether there was room when it was last checked
    static bool CheckStorageEnoughSilently();            // checks anew: without room no download begins
    static void CheckStorageEnoughWeakly();              // with a tip
    static void CheckStorageEnoughStrongly();            // with a dialog
    static std::string DumpSizeInfo();

private:
    struct Parts;
    static Parts& parts();
    static Ptr<VResourceChecker> ResourceChecker();  // none once the server's list is applied
    static void OnCheckComplete(int removedCount, int updateCount, int64_t updateTotalLength);
    static void OnUpdateChange(const Shared<VUpdateTask>& task, const std::string& errorMessage);
    static void OnUpdateAllComplete();

    static bool TakeTurnToHint(double secondsBetween);  // false, and nothing noted: the last one was a moment ago
    static inline std::optional<double> _lastTimeHintMemoryLack;  // in real time
    static inline bool _isShowingMemoryLack = false;
};
