// Decides which content is downloaded, what comes first, and which bundles are loaded when.
//
// Until level 10, or until his first room is almost full, the player sees only what ships with the game. From then on
// the bundles on the device are compared with the lists there; above level 15, and after a failed login, the server's
// list of the version in use is fetched, the table bundle comes first, then the whole queue.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/resources/records/VAssetBundleInfo.h"
#include "game/runtime/VLogicBase.h"

class VDownloadTask;
class VUpdateInfo;
class VUpdateTask;

class VResourceLogic : public VLogicBase {
public:
    static constexpr int BEGIN_DIFF_LEVEL = 10, BEGIN_OTA_LEVEL = 15;
    static constexpr const char* CURRENT_OTA_VER_KEY = "CURRENT_OTA_VERSION";
    using Assets = List<std::string>;  // names; some are those of whole bundles

    // ---- ResourceLists.cpp: what belongs to what ----
    static Assets GetPreloadBundleNames();                              // also before there are tables and a player
    static Assets GetRoomRelatedAssetNames(int roomId, bool onlyShow);  // onlyShow: what stands in it now
    static Assets GetEnterRoomPreloadAssetNames(int roomId);
    static bool CheckRoomBundlePreloadDone(int roomId);
    static int GetCurrentRoomId();
    static std::string NeededFestivalId();  // whose content is wanted now; empty: none
    static bool IsActivityBundle(const std::string& bundleName);
    static Assets FestivalsForReviewers();  // that the account may see at any time; mostly none

    // ---- ResourcePriorities.cpp: the lower the number, the earlier it comes ----
    MEMBER_ENUM(PriorityType, CHARACTER, ROOM, LOCALIZE, FESTVIAL, PALACE, EVENT, BRAND, OTHER)
    MEMBER_ENUM(PriorityPeriod, CURRENT, OWNED, COMMING)  // in use, his but not in use, not yet his
    static int GetBasePriority(PriorityPeriod period, PriorityType type);
    // Puts a bundle before all that were put to the top of its kind earlier. It counts from the next UpdateInfoSort on.
    void SetPriorityToTop(PriorityPeriod period, PriorityType type, const VAssetBundleName& bundleName);
    void SetPriorityToTop(PriorityPeriod period, PriorityType type, const std::string& assetName);
    void SetRoomPriorityToTop(PriorityPeriod period, int roomId, PriorityType type = PriorityType::ROOM);
    void SetResourceInitPriority();  // all of the queue; what nobody needs now leaves it

private:
    void registerEvents() override;
    void ListenForComparisons();
    void ListenForDownloads();
    void ListenForSpace();
    void ListenForPriorities();  // of what is downloaded
    void ListenForRooms();

    // ---- VResourceLogic.cpp ----
    Routine StartDiffCo();
    void StartDiffWhenDue(int level);
    void ReadOtaConfig(const Json& gameConfig);
    void CheckNeedOtaByLevel();
    void CheckNeedOtaImp();
    void UseDefaultOtaVersion();
    void ApplyOtaVersion();
    void FetchVersion(uint32_t version);
    Routine BeginDownloads();
    void DownloadAllResources();
    void PollReachability();
    void OnResourceUpdateChange(const Shared<VUpdateTask>& task, const std::string& errmsg);
    void OnDownloadRemoteList(const Shared<VDownloadTask>& task, int retryCount, const std::string& errorMsg);
    void OnBundleDownloaded(const std::string& bundleName);
    void ReloadTables();
    Routine FollowNewTables();
    static Routine ReadNewTables();
    void GoOnWithoutTables(const VUpdateInfo& tables);
    void ShowDownloadingInfo(Function<bool()> checkFunc, Callback<> callback);

    // ---- ResourceRooms.cpp ----
    void SetRoomBundlesToTop(int roomId);
    void MoveRoomFromWaitToUpdate(int roomId);
    void ReleaseUnlockedRooms();
    void ReleaseEventRooms(int houseId);
    void ChangeFestivalPriority(const std::string& festivalId);
    Routine UnloadRoomBundles(int roomId, int houseId);

    // ---- ResourcePriorities.cpp ----
    void SetFurnitureGroupPriorityToTop(int furGroupId);
    void InitBundlePriority();
    void InitRoomPriority();
    void InitLocalizationPriority();
    void InitEventPriority();
    void InitFestivalPriority(std::string festivalId = {});
    void InitPalacePriority();
    void InitPriorityBetweenPalaces();
    void InitPriorityOfPresentPalace();
    void SetPalaceBundleToTop(PriorityPeriod period, const std::string& bundle);  // an empty name is none
    void SetHousePriority(Row<VTableHouse::Entry> house, bool onlyLocked);
    void FixPriorityForAudition();

    // ---- ResourceFilters.cpp: what is kept back or dropped ----
    struct RoomsByUse {
        Dict<int, Row<VTableRoom::Entry>> lockedMain, lockedEvent;  // without the next ones to open
        List<Row<VTableRoom::Entry>> unlocked;                      // the latest first
        List<int> next;                                             // to open, of each kind
    };
    static RoomsByUse FilterRoomResourceListData();
    void FilterUpdateResourceListForRoom();
    void FilterUpdateResourceListForInPackageResource();
    void FilterPalaceResource();

    int _curPriorityStep = 0;
    PerPlayer<int> _curTopRoomId = -1;  // that the player waits for
    int currentOtaVersion = -1, currentOtaSupportNativeVersion = -1;
    bool otaVersionSet = false;
    RoutineHandle _reachabilityPoll;
};
