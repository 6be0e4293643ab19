// The one runtime object, in the scene "Main": it starts the game. Through it everybody reaches the player, the logics
// (VGameRuntime::GetLogic<VShopLogic>()) and what the server switched on.
#pragma once
#include "engine/scene/Application.h"
#include "engine/view/VideoPlayer.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/InitTask.h"
#include "game/runtime/VGameRuntimeBase.h"
#include "game/tables/defs/VTableChangeGroupConfig.h"
#include "game/tables/defs/VTableFeature.h"

class VMainLoginDialog;
class VUserData;

// What the server told at the login. It stays through a log-out.
struct ServerSwitches {
    bool AreKnown = false;  // a login of this run has told them
    bool IsIAPEnabled = false;
    bool CertificationEnabled = false, CertificationPopEnabled = false, CertificationUnderageEnabled = false;
    bool AndroidAudit = false;  // a store looks at this version
    int AndroidAuditVersion = 0;
    bool NicknameEditEnabled = true;
};

class VGameRuntime : public VGameRuntimeBase<VGameRuntime> {
public:
    static Ref<VUserData> UserData();  // none before start-up has made it
    static auto GameConfig() { return VTableManager::GetGameConfigByID(1); }
    static auto Feature() { return VTableManager::GetFeatureByID(1); }
    static auto ChangeGroupConfig() { return VTableManager::GetChangeGroupConfigByID(1); }

    // ---- the server ----
    static inline ServerSwitches server;  // to ask, take the functions of the same names
    static bool HasLoggedIn() { return _hasLoggedIn; }
    static void SetLoggedIn(bool on);
    static bool IsOffline() { return !Application::hasNetwork || !HasLoggedIn(); }
    static bool IsIAPEnabled() { return server.IsIAPEnabled && HasLoggedIn(); }
    static bool CertificationEnabled();
    static bool CertificationPopEnabled() { return server.CertificationPopEnabled && CertificationEnabled(); }
    static bool CertificationUnderageEnabled();
    static bool AndroidAudit();
    static constexpr bool IOSAudit = false, IOSFestivalAudit = false;                    // of another edition
    static constexpr const char* KEY_NICKNAME_EDIT_ENABLE = "key_nickname_edit_enable";  // kept for the next start
    static bool NicknameEditEnabled();
    static void SetNicknameEditEnabled(bool on);

    // ---- the player ----
    static bool IsNewPlayer();
    static int TryToReadLocalLevel();                                     // also before the save is loaded
    static bool UserDataExceptionGot() { return _userDataExceptionGot; }  // his save contradicted itself
    static void NoteUserDataException() { _userDataExceptionGot = true; }
    static int CoinLimit();       // for analytics: what the furniture that he lacked cost when it was first asked
    static int CurrentBILevel();  // for analytics: the one that is played, else the next one
    static void SetCurrentBILevel(int level) { _currentBILevel = level; }

    // The test group decides which tables count.
    static int CurrentABTestGroup() { return std::max(_currentABTestGroup, 0); }
    static void SetCurrentABTestGroup(int value, Callback<> callback = {}, bool isAsync = false);

    // ---- tutorials; none runs while their logic is not there ----
    static bool IsIntroRunning();
    static bool IsIntroMaskActive();
    static int GetIntroRunningGroup();  // -1 when none runs
    static std::string GetIntroRunningStepName();
    static bool IsIntroStepFinished(VIntroGroup group, const std::string& step);

    // ---- the device ----
    static void RateApp();
    static int NotifyAuthorizationStateNum();  // as analytics count: 0 denied, 1 authorized, 2 anything else
    static void SetNotifyAuthorizationState(std::string state) { NotifyAuthorizationState = std::move(state); }
    CALLED(OnNotificationAuthorizationCallback, status);

    // ---- start-up ----
    static double appStartTime() { return _appStartTime; }  // on the clock of real time
    Ref<VMainLoginDialog> LoginDialog() const { return _loginDialog; }
    void CreateLoginDialog();
    void DestroyLoginDialog();

    // New players see a film before anything else.
    static bool ShouldPlayMovie();
    void StopMovie();
    static bool moviePlaying() { return _moviePlaying; }
    static bool movieJustPlayed() { return _movieJustPlayed; }  // since the app was opened

private:
    void Wake() override;
    void Start() override { StartRoutine(StartUp()); }
    void Frame() override;
    void Removed() override;
    void AddGameComponents();

    Routine StartUp();
    void Launch();
    void DrawABTestGroup();
    void PlayMovie();

    void AddTasks();
    void AddLogicTasks();
    void AddTask(Routine (VGameRuntime::*work)(Shared<InitTask>), int weight);
    void ExecuteTask();
    Routine InitCheckResourceTask(Shared<InitTask> task);
    Routine LoadTables(Shared<InitTask> task);
    void MakeUserData(const Shared<InitTask>& task);
    Routine PreloadRoom(Shared<InitTask> task);
    void RequestNotifications();

    Routine LoadingFinishCo();
    void UpdateLoadingUI(float progress);
    void SendLoadingBi();

    NODE(VideoPlayer, movie);
    NODE(SceneObject, skipButton);
    Ref<VMainLoginDialog> _loginDialog;
    Own<VUserData> _userData;
    std::string _stage;      // of the start, as analytics calls it
    int _loadingBiFlag = 0;  // tells the reports of this start from those of others
    double _lastTimeSendLoadingBi = 0;
    static inline bool _hasLoggedIn = false, _moviePlaying = false, _movieJustPlayed = false;
    static inline PerPlayer<bool> _userDataExceptionGot = false;
    static inline double _appStartTime = 0;
    static inline std::string NotifyAuthorizationState = "authorized";  // whether it may notify, in the phone's words
    static inline int _currentABTestGroup = -1;
    static inline PerPlayer<int> _coinLimit = 0, _currentBILevel = -1, localCachedLevel = -1;
};
