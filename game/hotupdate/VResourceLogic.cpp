#include "game/hotupdate/VResourceLogic.h"

#include "engine/data/Json.h"
#include "engine/scene/Application.h"
#include "engine/view/CalmFrame.h"
#include "game/activities/VActivityLogic.h"
#include "game/ads/VAdLogic.h"
#include "game/events/Ask.h"
#include "game/festival/FestivalResources.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/hotupdate/VMainOTAResDownloadDialog.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VDownloadManager.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/records/VResourceRecord.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/VUIManager.h"

LOGIC(VResourceLogic, 420);

using namespace GameEvents;

static constexpr const char* TABLE_BUNDLE = "table";

// ---- what it hears ----
void VResourceLogic::registerEvents() {
    ListenForComparisons();
    ListenForDownloads();
    ListenForSpace();
    ListenForPriorities();
    ListenForRooms();
    constexpr double secondsBetweenCleanings = 30;
    Repeat(secondsBetweenCleanings, [] {
        Send(IsInGame::Create([](bool isInGame) {
            if (!isInGame) VResourceManagerEx::UnloadUnusedAssets();
        }));
    });
}

static void printUpdatePriority() {
    const auto updater = VResourceManagerEx::ResourceUpdater();
    if (!updater) return;
    List<std::string> lines;
    for (const auto& info : updater->UpdateWaitingInfo()) {
        std::string retryTime;
        if (info->RetryTime)
            retryTime = Clock::Local().AddSeconds(*info->RetryTime - Clock::realTime).Text("yyyy-MM-dd HH:mm:ss");
        lines.push_back(Format("VResourceManager bundleName:{0} Priority:{1} retryTime:{2} retryCount:{3}",
                               info->AssetBundleName.Name, info->Priority(), retryTime, info->RetryCount));
    }
    Log::Info("{0}", Join(lines, "\n"));
}

void VResourceLogic::ListenForComparisons() {
    Listen<ResourceManagerExInitForceDiffed>([this](auto&) {
        Log::Info("diff forced listener, {0}", otaVersionSet);
        if (otaVersionSet) Send(ResourceCheckResourceVersion::Create(static_cast<uint32_t>(currentOtaVersion)));
    });
    Listen<UserDataProps::Level>([this](auto& e) {
        StartDiffWhenDue(e.level);
        CheckNeedOtaByLevel();
    });
    Listen<UserDataProps::Beauty>([this](auto&) {
        constexpr int almost = 5;
        const Ref<VRoomData> first =
            VUserData::Current()->ownedHouses->getUnlockedRoom(VOwnedHousesData::FIRST_ROOM_ID);
        if (first && first->FurnitureOwnedCount() > first->FurnitureNextRoom() - almost) StartRoutine(StartDiffCo());
    });
    Listen<UserDataLoaded>([this](auto&) {
        CheckNeedOtaByLevel();
        StartDiffWhenDue(VUserData::Current()->GetLevel());
        VResourceManagerEx::LoadBundle(
            VAssetBundleName("localize_" + Lower(VLocalizationManager::Instance()->CurrentLang())));
    });
    Listen<ForceDiff>([this](auto&) { StartRoutine(StartDiffCo()); });
}

void VResourceLogic::ListenForDownloads() {
    Listen<ResourceUseDefaultOtaConfig>([this](auto&) { UseDefaultOtaVersion(); });
    Listen<ResourceOtaConfigGot>([this](auto& e) { ReadOtaConfig(*e.gameConfig); });
    Listen<ResourceCheckResourceVersion>([this](auto& e) { FetchVersion(e.version); });
    Listen<ResourceBundleDownloadDone>([this](auto& e) { OnBundleDownloaded(e.bundleName); });
    Listen(VResourceManagerEx::ResourceUpdateChange,
           [this](const auto& task, const auto& error) { OnResourceUpdateChange(task, error); });
    Listen(VResourceManagerEx::DownloadRemoteListCallBack,
           [this](const auto& task, int retries, const auto& error) { OnDownloadRemoteList(task, retries, error); });
    Listen<ShowDownloadingDetail>([this](auto& e) { ShowDownloadingInfo(e.ResCheckFunc, e.Callback); });
    Listen<ResourcePrintUpdatePriority>([](auto&) { printUpdatePriority(); });
}

// An advert greets who starts the game or returns to it: a tip behind it would be gone before he sees it.
static Routine warnOfFullDiskAfterTheAdvert() {
    co_await Seconds(0.5);
    co_await Until([] { return !VAdLogic::ShowingAd(); });
    VResourceManagerEx::CheckStorageEnoughWeakly();
}

void VResourceLogic::ListenForSpace() {
    Listen<GameToHome>([](auto&) { VResourceManagerEx::CheckStorageEnoughSilently(); });
    Listen<FirstEnterMain>([this](auto&) { StartRoutine(warnOfFullDiskAfterTheAdvert()); });
    Listen(Application::paused, [this](bool isPaused) {
        if (isPaused) StartRoutine(warnOfFullDiskAfterTheAdvert());  // it goes on when he is back
    });
}

void VResourceLogic::ListenForPriorities() {
    auto sortEvents = [this](auto&) {
        InitEventPriority();
        VResourceManagerEx::UpdateInfoSort();
    };
    Listen<EventOpen>(sortEvents);
    Listen<RefreshActivityBundleManually>(sortEvents);
    Listen<FestivalStateUpdated>([this](auto& e) {
        if (e.state != VFestivalState::NotYetCome && e.state != VFestivalState::Overtime) InitFestivalPriority();
    });
    Listen<ResourceChangeFestivalPriority>([this](auto& e) { ChangeFestivalPriority(e.festivalId); });
    Listen<ForceDownloadFesUIForAudition>([this](auto&) { FixPriorityForAudition(); });
    auto sortPalace = [this](auto& e) {
        if (e.curState == VPalaceTimeState::NotYetCome || e.curState == VPalaceTimeState::Expired) return;
        InitPalacePriority();
        VResourceManagerEx::UpdateInfoSort();
    };
    Listen<PalaceEvents::PalaceStateUpdated>(sortPalace);
    Listen<PalaceEvents::PalaceChapterStateUpdated>(sortPalace);
    Listen(VLocalizationManager::Instance()->LanguangeChangeEvent, [this](const std::string& code) {
        SetPriorityToTop(PriorityPeriod::CURRENT, PriorityType::LOCALIZE, VAssetBundleName("localize_" + Lower(code)));
        VResourceManagerEx::UpdateInfoSort();
    });
}

void VResourceLogic::ListenForRooms() {
    Listen<ResourcePreloadBundle>([](auto& e) {
        RoutineExtensions::Execute(VResourceManagerEx::PreloadResourcesForAssetNames(e.assetNames, e.callbackProgress),
                                   e.doneCallback);
    });
    Listen<ResourcePreloadRoomBundle>([](auto& e) {
        RoutineExtensions::Execute(
            VResourceManagerEx::PreloadResourcesForAssetNames(GetEnterRoomPreloadAssetNames(e.roomId), {}),
            e.doneCallback);
    });
    Listen<ResourceCheckRoomBundlePreloadDone>([](auto& e) { e.CallBack(CheckRoomBundlePreloadDone(e.RoomId)); });
    Listen<ResourceUnloadRoomBundles>([this](auto& e) { StartRoutine(UnloadRoomBundles(e.roomId, e.houseId)); });
    Listen<ResourceSetRoomBundlesToTop>([this](auto& e) { SetRoomBundlesToTop(e.roomId); });
    Listen<ResourceSetFurnitureGroupBundlesToTop>([this](auto& e) {
        SetFurnitureGroupPriorityToTop(e.furGroupId);
        VResourceManagerEx::UpdateInfoSort();
    });
    Listen<NewRoomUnlocked>([](auto& e) {
        if (auto room = e.roomData->entry()) Send(ResourceSetRoomBundlesToTop::Create(room->NextRoom));
    });
    Listen<NewHouseUnlocked>([this](auto& e) {
        if (e.houseData) ReleaseEventRooms(e.houseData->id());
    });
    Listen<UserDataStableFromServer>([this](auto&) { ReleaseUnlockedRooms(); });
}

// ---- the comparison of the bundles, for players who were too new for it at the start ----
void VResourceLogic::StartDiffWhenDue(int level) {
    if (level >= BEGIN_DIFF_LEVEL) StartRoutine(StartDiffCo());
}

// Another player of this phone may have fetched newer tables, but the start of a new player reads only the app's own.
static bool hasFetchedTables() {
    const auto tables = VResourceManagerEx::GetABInfoForBundleName(VAssetBundleName(TABLE_BUNDLE));
    return tables && tables->LoadType == VLoadType::LoadFromCache;
}

Routine VResourceLogic::StartDiffCo() {
    if (VResourceManagerEx::diffIniting || VResourceManagerEx::diffInited) co_return;
    co_await VResourceManagerEx::CompareAndPreload(Shared<InitTask>::Make(), 1);
    Log::Info("VResourceLogic diffed force");
    if (hasFetchedTables()) co_await ReadNewTables();
    if (FestivalResources::IsResourceLoaded()) Send<FestivalResLoadSuccess>();
}

// ---- the version of the content ----
void VResourceLogic::ReadOtaConfig(const Json& gameConfig) {
    const bool isComplete = TryParse(TextOf(gameConfig, "ota_version_android"), currentOtaVersion) &&
                            TryParse(TextOf(gameConfig, "min_native_version_android"), currentOtaSupportNativeVersion);
    if (!isComplete) {
        currentOtaVersion = VOTAConfig::OTAVersion;
        currentOtaSupportNativeVersion = VGameConfig::NativeVersion;
    }
    VResourceManagerEx::CurrentUpdatingVersion = currentOtaVersion;
    if (!isComplete) throw Error("the login reply has no version of the content");
    CheckNeedOtaByLevel();
}

// The server's list is asked for once a run. So it has to wait for the login, which tells its version or fails. Where
// the present tables end early, his finished level is the higher one: the next tables may mend that.
void VResourceLogic::CheckNeedOtaByLevel() {
    const bool isVersionKnown = currentOtaVersion != -1;
    const VUserData& user = *VUserData::Current();
    if (isVersionKnown && std::max(user.GetLevel(), user.GetFinishedLevel()) > BEGIN_OTA_LEVEL) CheckNeedOtaImp();
}

static int storedVersion() { return Preferences.GetInt(VResourceLogic::CURRENT_OTA_VER_KEY, VOTAConfig::OTAVersion); }

void VResourceLogic::CheckNeedOtaImp() {
    const bool needsNewerApp = currentOtaSupportNativeVersion > VGameConfig::NativeVersion;
    currentOtaVersion = std::max<int>(needsNewerApp ? storedVersion() : currentOtaVersion, VOTAConfig::OTAVersion);
    Log::Info("OTA Procedure >> check ota version {0}", currentOtaVersion);
    Preferences.SetInt(CURRENT_OTA_VER_KEY, currentOtaVersion);
    ApplyOtaVersion();
}

void VResourceLogic::UseDefaultOtaVersion() {
    Log::Info("OTA Procedure >> login failed, user default ota config");
    currentOtaVersion = storedVersion();
    ApplyOtaVersion();
}

void VResourceLogic::ApplyOtaVersion() {
    VResourceManagerEx::CurrentUpdatingVersion = currentOtaVersion;
    VOTAConfig::ApplyOTAVersion(currentOtaVersion);
    VResourceManagerEx::UpdatePrefixUri(VOTAConfig::OTAServer());
    otaVersionSet = true;
    if (VResourceManagerEx::diffInited)
        Send(ResourceCheckResourceVersion::Create(static_cast<uint32_t>(currentOtaVersion)));
}

// ---- the downloads ----
void VResourceLogic::FetchVersion(uint32_t version) {
    constexpr double secondsBetweenPolls = 30;
    _reachabilityPoll.Stop();
    _reachabilityPoll = Repeat(secondsBetweenPolls, [this] { PollReachability(); });
    Log::Info("OTA Procedure >> start download bundle manifest");
    auto compared = [this](bool isUpdate, int removedCount, int updateCount, int64_t updateTotalLength) {
        Log::Info("OTA Procedure >> 当前需要下载的资源个数:{0} 移除资源:{1} 更新的资源总大小:{2}", updateCount,
                  removedCount, updateTotalLength);
        if (isUpdate) StartRoutine(BeginDownloads());
    };
    auto failed = [](const std::string& errorMsg) { Log::Warning("检查资源失败:{0}", errorMsg); };
    VResourceManagerEx::CheckResource(version, own(compared), failed);
}

Routine VResourceLogic::BeginDownloads() {
    constexpr int notInTheQueue = -1;
    co_await FrameOfItsOwn();
    SetResourceInitPriority();
    Log::Info("OTA Procedure >> start download table bundle");
    if (VResourceManagerEx::StartUpdateAssetBundle(VAssetBundleName(TABLE_BUNDLE)) != notInTheQueue)
        co_return Log::Info("OTA Procedure >> first download table");
    Log::Info("OTA Procedure >> no need to download table");
    DownloadAllResources();
}

void VResourceLogic::PollReachability() {
    const int now = Application::hasNetwork, before = VResourceManagerEx::InternetReachability;
    if (now != before) Log::Info("VResourceManager NetWork {0}Connect.", now ? "" : "not ");
    if (now > before) SetResourceInitPriority();
    VResourceManagerEx::InternetReachability = VDownloadManager::Instance().InternetReachability = now;
}

void VResourceLogic::DownloadAllResources() {
    VResourceManagerEx::CheckStorageEnoughWeakly();
    VResourceManagerEx::UpdateResources(own([this] {
        Log::Info("资源下载完成");
        _reachabilityPoll.Stop();
        VResourceManagerEx::SaveResourceRecord();
    }));
}

void VResourceLogic::OnResourceUpdateChange(const Shared<VUpdateTask>& task, const std::string& errmsg) {
    const bool isDone = task->Status == VTaskStatus::Done;
    if (!isDone && task->Status != VTaskStatus::Error) return;
    const VUpdateInfo& info = *task->UserData;
    const std::string name = info.AssetBundleName.FullName();
    if (isDone) {
        Log::Info("Bundle {0} Downloaded", name);
        Send(ResourceBundleDownloadDone::Create(name));
    }
    Send(BiEvents::VGB_DownloadAssets::Create(isDone, task->ElapseSeconds(), isDone ? "" : errmsg, name,
                                              VResourceManagerEx::ResourceRecord().Version, info.RetryCount,
                                              info.DownloadUri));
    if (isDone) VResourceManagerEx::CheckStorageEnoughSilently();
    if (!isDone && name == TABLE_BUNDLE) GoOnWithoutTables(info);
}

// All content waits for the tables, but not when no server can deliver them. They are still sought, beside the rest.
void VResourceLogic::GoOnWithoutTables(const VUpdateInfo& tables) {
    const int failures = tables.RetryCount + 1;  // with this one
    if (failures != VResourceUpdater::TriesAtAllServers()) return;
    Log::Warning("OTA Procedure >> no server can deliver the table bundle, start the rest");
    DownloadAllResources();
}

void VResourceLogic::OnDownloadRemoteList(const Shared<VDownloadTask>& task, int retryCount,
                                          const std::string& errorMsg) {
    if (!task || (task->Status != VTaskStatus::Done && task->Status != VTaskStatus::Error)) return;
    const std::string& address = task->DownloadUri;
    const bool isDone = task->Status == VTaskStatus::Done;
    Send(BiEvents::VGB_DownloadAssets::Create(isDone, task->ElapseSeconds(), isDone ? "" : errorMsg,
                                              address.substr(address.rfind('/') + 1),
                                              static_cast<uint32_t>(currentOtaVersion), retryCount, address));
}

// ---- what has come ----
void VResourceLogic::OnBundleDownloaded(const std::string& bundleName) {
    if (bundleName == TABLE_BUNDLE) ReloadTables();
    const VAssetBundleName name(bundleName);
    if (IsActivityBundle(bundleName)) {
        VResourceManagerEx::UnloadAsset(name, false);
        VResourceManagerEx::LoadBundle(
            name,
            {.m_LoadAssetSuccessCallback = loose([bundleName] { Send(ActivityResourceLoaded::Create(bundleName)); }),
             .m_LoadAssetFailureCallback = [](auto, auto&&) { Log::Info("Festival Res load Failed"); }});
        return;
    }
    static const Set<std::string> shared{"room_icon", "character_common", "achievement", "pet", "share_ota",
                                         "brand",     "m3background"};
    if (!shared.Has(bundleName) && bundleName.find("house_") == bundleName.npos) return;
    VResourceManagerEx::UnloadAsset(name, false);
    VResourceManagerEx::LoadBundle(name);
}

// The rest of the content may need the new tables. When they cannot be loaded the old ones stay, and the rest comes.
void VResourceLogic::ReloadTables() {
    const VAssetBundleName table(TABLE_BUNDLE);
    Log::Info("OTA Procedure >> table bundle downloaded, start download proc");
    VResourceManagerEx::UnloadAsset(table, true);
    auto loaded = [this] { StartRoutine(FollowNewTables()); };
    auto failed = [this](auto, const std::string& message) {
        Log::Warning("OTA Procedure >> the new table bundle cannot be loaded: {0}", message);
        DownloadAllResources();
    };
    VResourceManagerEx::LoadBundle(
        table, {.m_LoadAssetSuccessCallback = own(loaded), .m_LoadAssetFailureCallback = own(failed)});
}

Routine VResourceLogic::FollowNewTables() {
    co_await ReadNewTables();
    DownloadAllResources();
}

Routine VResourceLogic::ReadNewTables() {
    co_await FrameOfItsOwn();
    Log::Info("OTA Procedure >> new table bundle loaded, start reload tables");
    VGameTableTools::ReloadTables("Tables", -1, VGameRuntime::CurrentABTestGroup());
    VUserDataLogic::FollowTables(*VUserData::Current());
    co_await FrameOfItsOwn();
    VActivityLogic::InitActivityData();  // the row of an event that runs may be gone
}

void VResourceLogic::ShowDownloadingInfo(Function<bool()> checkFunc, Callback<> callback) {
    if (!Ask<CheckNetworkAccessibleState>()) return;
    auto goOn = loose([callback, same = SamePlayer()] {
        if (same) callback();
    });
    VUIManager::PushDialog<VMainOTAResDownloadDialog>("Main_Ota_Res_Download_Dialog")
        ->Init(Shared<VDownloadingTaskInfo>::Make(_curTopRoomId), std::move(checkFunc), goOn);
}
