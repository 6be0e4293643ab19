// The way from an opened app to a game that can be played.
#include "engine/host/Input.h"
#include "engine/scene/Application.h"
#include "engine/scene/Spares.h"
#include "engine/scene/TemplateNode.h"
#include "engine/scene/TypeNames.h"
#include "engine/view/CalmFrame.h"
#include "engine/view/Painters.h"
#include "game/account/login/VMainLoginDialog.h"
#include "game/account/social/VSocialLogicBase.h"
#include "game/ads/VAdIdfaHelp.h"
#include "game/home/logic/VGameHomeLogic.h"
#include "game/hotupdate/VResourceLogic.h"
#include "game/network/VGameNetwork.h"
#include "game/notifications/VNotificationLogic.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/platform/VPlatformUtils.h"
#include "game/platform/analytics/VFunnelLogic.h"
#include "game/platform/analytics/VTrackingProviderInHouse.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/resources/VResourceComponent.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VDownloadComponent.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/Progress.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/runtime/VMainThreadRunner.h"
#include "game/shell/start/VMainEditionErrorDialog.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/VUIManager.h"
#include "game/ui/prompt/VCommonPromptLayer.h"
#include "game/ui/text/VLocalizeLabel.h"

static const bool mainScene = [] {
    Scenes::Define("Main", [] { Instantiate<VGameRuntime>("Scenes/Main"); });
    return true;
}();

// The stages of the start, as analytics calls them.
static constexpr const char* STAGE_NOT_STARTED = "not_started";
static constexpr const char* STAGE_START_CHECKING_RES = "start_checking_res";
static constexpr const char* STAGE_FINISH_CHECKING_RES = "finish_checking_res";
static constexpr const char* STAGE_START_LOADING_TABLE = "start_loading_table";
static constexpr const char* STAGE_FINISH_LOADING_TABLE = "finish_loading_table";
static constexpr const char* STAGE_FINISH_LOADING_USERDATA = "finish_loading_userdata";
static constexpr const char* STAGE_START_PRELOADING_RES = "start_preloading_res";
static constexpr const char* STAGE_FINISH_PRELOADING_RES = "finish_preloading_res";
static constexpr const char* STAGE_FINISHED = "finished";

static void reportModule(const std::string& name, int id, int level) {
    VTrackingArgs args("gt_module_conversion", VTrackingArgTypes::Empty);
    VTrackingProviderLUX::CustomEvent(args.Add("lev", level).Add("module_id", id).Add("module_name", name));
}

// A task that is over when its function returns.
static void addStep(Callback<> step, int weight = 1) {
    auto work = [step](const Shared<InitTask>& task) {
        step();
        task->Done();
    };
    InitTask::AddTask(loose(work), weight);
}

// A task that is a routine is over with it, also when it fails.
static Owed<> doneAtEnd(const Shared<InitTask>& task) {
    return Owed<>(loose([task] { task->Done(); }));
}

void VGameRuntime::Wake() {
    _stage = STAGE_NOT_STARTED;
    _loadingBiFlag = PhoneTime::Now().Stamp();
    if (skipButton) skipButton->SetActive(false);
    Input::multiTouch = false;
    AddGameComponents();
}

void VGameRuntime::Removed() {
    Singleton::Removed();
    InitTask::Clear();
}

void VGameRuntime::AddGameComponents() {
    SceneObject::Make("VDownloadComponent")->Add<VDownloadComponent>();
    SceneObject::Make("VResourceComponent")->Add<VResourceComponent>();
}

// ---- before the queue ----
Routine VGameRuntime::StartUp() {
    Launch();
    co_await FrameOfItsOwn();
    if (Scenes::Active() == "Main") CreateLoginDialog();
    co_await NextFrame();  // the login screen is seen before anything is loaded
    AddTasks();
    Listen(InitTask::onProgresEvent, [this](float progress) { UpdateLoadingUI(progress); });
    Listen(InitTask::onFinishEvent, [this] { StartRoutine(LoadingFinishCo()); });
    ExecuteTask();
}

void VGameRuntime::Launch() {
    _appStartTime = Clock::realTime;
    VMainThreadRunner::Init();
    VGameConfig::MainServerList.Load();
    DrawABTestGroup();
    for (const char* type : {"VBiExLogic", "VAdIdfaLogic"})
        if (auto logic = AddLogicInactive(type)) logic->object->SetActive(true);

    VTrackingManager::RegisterProvider<VTrackingProviderInHouse>();
    if (VPlatformUtils::Instance().GetPlatform() == "Android") VTrackingManager::RegisterAttributionProvider();

    VFunnelLogic::appLaunch();
    SendLoadingBi();
    reportModule("app_launch", 1, TryToReadLocalLevel());
    if (ShouldPlayMovie())
        PlayMovie();
    else
        Destroy(skipButton);
}

// A device keeps the group that it fell into at its first start.
void VGameRuntime::DrawABTestGroup() {
    _currentABTestGroup = Preferences.GetInt(VUserData::AB_TEST_PREF_KEY, -1);
    if (_currentABTestGroup != -1) return;
    _currentABTestGroup =
        GameUtils::GroupByStringWithWeights(VPlatformUtils::Instance().GetUUID(), VGameConfig::ABTEST_GROUP_WEIGHTS);
    Preferences.SetInt(VUserData::AB_TEST_PREF_KEY, _currentABTestGroup);
}

// ---- the film ----
bool VGameRuntime::ShouldPlayMovie() {
    if (_moviePlaying) return true;
    if (!IsNewPlayer()) return false;
    constexpr int firstThatPlaysIt = 5;  // of the phone's system
    const bool isOld = GameUtils::MajorSystemVersion().value_or(firstThatPlaysIt) < firstThatPlaysIt;
    return !isOld && Preferences.GetInt(VUserData::MOVIE_PLAYED_KEY) == 0;
}

void VGameRuntime::PlayMovie() {
    VFunnelLogic::newPlayerStartMovie();
    _moviePlaying = _movieJustPlayed = true;
    reportModule("play_movie", 0, 1);
    Listen(movie->over, [this] { StopMovie(); });
    Listen(Application::paused, [this](bool isAway) {
        if (!movie) return;
        if (isAway)
            movie->Pause();
        else
            movie->UnPause();
    });
    constexpr int firstPicture = 100;  // those before it are black (tools/film.cpp)
    movie->Play("loading.mp4", firstPicture);
}

void VGameRuntime::StopMovie() {
    if (!std::exchange(_moviePlaying, false)) return;
    VFunnelLogic::newPlayerEndMovie();
    Preferences.SetInt(VUserData::MOVIE_PLAYED_KEY, 1);
    Preferences.Save();
    Destroy(movie->object);
    Destroy(skipButton);
    if (_loginDialog) _loginDialog->OnMovieEnd();
}

// ---- the login screen ----
void VGameRuntime::CreateLoginDialog() {
    _loginDialog = VUIManager::PushDialog<VMainLoginDialog>(VMainLoginDialog::TemplateOfTheDay());
    _loginDialog->Init(VLoginOpenScene::FromStart);
}

void VGameRuntime::DestroyLoginDialog() {
    if (auto dialog = std::exchange(_loginDialog, nullptr)) VUIManager::PopDialog(dialog);
}

void VGameRuntime::UpdateLoadingUI(float progress) {
    if (_loginDialog) _loginDialog->SetLoadingProgress(progress);
}

// ---- the queue ----
// Going on without the player's save would make a new player in his place.
static bool loadSave(VUserData& user) {
    VUserDataLogic::EndBrokenChange(VSocialLogicBase::IsLoggedIn());
    switch (VUserDataLogic::LoadFromLocal(user)) {
        case LocalSaveState::Usable:
            // The last run may have ended when this save was there, but not its player's preferences.
            OwnPreferences::GiveTo(user.GetUserId());
            return true;
        case LocalSaveState::TooNew:
            VUIManager::PushDialog<VMainEditionErrorDialog>(VMainEditionErrorDialog::TemplateName, {.isTop = true});
            return false;
        case LocalSaveState::Unreadable:
            auto message = VCommonMessageDialog::Show(false, false, [](int) { Application::Quit(); }, true);
            VLocalizeLabel::SetText(message->messageLabel, "TID_UI_SAVE_UNREADABLE");
            VLocalizeLabel::SetText(message->titleLabel, "TID_UI_TIPS");
            VLocalizeLabel::SetText(message->buttonOneLabel, "TID_UI_SAVE_UNREADABLE_QUIT");
            return false;
    }
}

// The home and the first level need dozens of templates. Compiled during the start, they cost no long frame later.
static void readTemplatesAhead() {
    List<std::string> names{"Dialogs/Main_Dialog_Lite",
                            "Dialogs/Main_Dialog",
                            "Dialogs/Main_Story_Type_0_Dialog",
                            "Dialogs/Main_Story_Type_1_Dialog",
                            "Dialogs/Main_Story_Type_6_Dialog",
                            "Dialogs/Game_Start_Dialog",
                            "Dialogs/Game_Dialog",
                            "Dialogs/Game_Target_Display_Dialog",
                            "Dialogs/Game_Success_Dialog",
                            "Dialogs/Game_Level_Complete_Dialog"};
    for (const std::string& file : Resources::Below("Buttons")) names.push_back(file.substr(0, file.rfind('.')));
    for (const std::string& name : names)
        addStep(loose([name] { engine::guard(name.c_str(), [&] { engine::compiledTemplate(name); }); }), 0);
}

// Each task and each logic of the start takes a frame of its own. Until all are done, no frame waits for its turn.
constexpr int usualFrameRate = 60, loadingFrameRate = 1000;

void VGameRuntime::AddTasks() {
    const bool needsBundles = TryToReadLocalLevel() >= VResourceLogic::BEGIN_DIFF_LEVEL;
    addStep([] {}, 6);  // the bar begins to move before the first long task
    if (needsBundles) AddTask(&VGameRuntime::InitCheckResourceTask, 120);
    AddTask(&VGameRuntime::LoadTables, 1);
    addStep([] { VLocalizationManager::Instance()->Init(); });
    addStep([] { VGameSettings::Instance()->Init(); });
    InitTask::AddTask(own([this](const Shared<InitTask>& task) { MakeUserData(task); }), 1);
    addStep([] {
        if (auto layer = VUIManager::LoadTemplateToFront("Dialogs/Common_Prompt_Layer"))
            VUIManager::CommonPromptLayer = layer->Get<VCommonPromptLayer>();
    });
    auto readSave = [this](const Shared<InitTask>& task) {
        if (!loadSave(*_userData)) {
            Application::targetFrameRate = usualFrameRate;  // the start ends here, with a message
            return;
        }
        task->Done();
        _stage = STAGE_FINISH_LOADING_USERDATA;
    };
    InitTask::AddTask(own(readSave), 1);
    addStep([] { VUIManager::LoadTemplateToFront("Dialogs/Image_Prompt_Layer"); });
    addStep([] { VGameNetwork::Instance(); });
    AddLogicTasks();
    if (Painters::AreStarted()) readTemplatesAhead();  // without a window nobody sees a long frame
    if (needsBundles) AddTask(&VGameRuntime::PreloadRoom, 10);
    addStep(own([this] {
        Log::Info("GameRuntime.Init duration = {0}s", static_cast<float>(Clock::realTime - _appStartTime));
        RequestNotifications();
    }));
}

// A logic that nobody makes would never hear an event.
static void reportForgottenLogics(const List<std::string>& logics) {
    const List<std::string> madeByOthers{"VBiExLogic", "VAdIdfaLogic", "VNetworkLogic"};
    for (const std::string& name : engine::typeNames())
        if (name.ends_with("Logic") && !madeByOthers.Contains(name) && !logics.Contains(name))
            Log::Error("{0} lacks its LOGIC({0}), so it never lives", name);
}

void VGameRuntime::AddLogicTasks() {
    const List<std::string> logics = LogicPlace::All();
    reportForgottenLogics(logics);
    for (const std::string& type : logics) addStep(own([this, type] { AddLogicInactive(type); }));
}

void VGameRuntime::ExecuteTask() {
    Application::targetFrameRate = loadingFrameRate;
    if (_loginDialog) _loginDialog->ProgressAction(0.9f, 2, own([this] { StartRoutine(InitTask::Execute()); }));
}

void VGameRuntime::AddTask(Routine (VGameRuntime::*work)(Shared<InitTask>), int weight) {
    InitTask::AddTask(own([this, work](const Shared<InitTask>& task) { StartRoutine((this->*work)(task)); }), weight);
}

Routine VGameRuntime::LoadTables(Shared<InitTask> task) {
    VTableManager::LoadTableConfig("Tables");
    _stage = STAGE_START_LOADING_TABLE;
    Log::Info("TableManager AddLoadTableTasks {0}", CurrentABTestGroup());
    _stage = STAGE_FINISH_LOADING_TABLE;  // as analytics knows it: once the loading has begun
    co_await VTableManager::AddLoadTableTasksCo("Tables", CurrentABTestGroup(), ProgressOf(task));
    task->Done();  // not when this fails: without tables there is no game
}

// Without a player there is no game: the start goes no further.
void VGameRuntime::MakeUserData(const Shared<InitTask>& task) {
    bool made = engine::guard("the game cannot start without a player record", [this] {
        _userData = Own<VUserData>::Make();
        _userData->BecomeCurrent();
    });
    if (made) task->Done();
}

// The player has come further than what ships with the game.
Routine VGameRuntime::InitCheckResourceTask(Shared<InitTask> task) {
    Owed<> done = doneAtEnd(task);
    _stage = STAGE_START_CHECKING_RES;
    constexpr int bundlesInAFrame = 100;
    co_await VResourceManagerEx::CompareAndPreload(task, bundlesInAFrame);
    _stage = STAGE_FINISH_CHECKING_RES;
}

// The room that the player was in last, if it can be shown.
static int roomToEnter() {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    if (auto replacement = VPalaceRoomHelper::CheckReplacePlaceRoomData(room)) room = replacement;
    if (room && VGameHomeLogic::CheckRoomBundleIsReady(room->entry())) return room->id();
    Log::Info("VResourceManagere initTask CheckRoomBundleIsReady not ready");
    return VOwnedHousesData::FIRST_ROOM_ID;
}

Routine VGameRuntime::PreloadRoom(Shared<InitTask> task) {
    Owed<> done = doneAtEnd(task);
    _stage = STAGE_START_PRELOADING_RES;
    auto assets = VResourceLogic::GetEnterRoomPreloadAssetNames(roomToEnter());
    co_await VResourceManagerEx::PreloadResourcesForAssetNames(assets, ProgressOf(task));
    _stage = STAGE_FINISH_PRELOADING_RES;
}

// Who has seen a little of the game is asked once whether it may notify him.
void VGameRuntime::RequestNotifications() {
    constexpr const char* asked = VNotificationLogic::KEY_REQUEST_NOTIFICATION_AUTHORIZATION;
    if (IsNewPlayer() || Preferences.GetInt(asked) == 1) return;
    VPlatformUtils::Instance().RequestNotificationAuthorization();
    Preferences.SetInt(asked, 1);
}

// ---- after the queue ----
Routine VGameRuntime::LoadingFinishCo() {
    _stage = STAGE_FINISHED;
    SendLoadingBi();
    VAdIdfaHelp::ReportPermission();
    co_await NextFrame();
    for (auto& [type, logic] : Dict(_logics)) {  // one a frame: each registers what it hears
        logic->object->SetActive(true);
        co_await NextFrame();
    }
    Application::targetFrameRate = usualFrameRate;
    if (Painters::AreStarted())
        Spares::CompileAhead({"Match3", "Widgets", "Intro", "Story", "Dialogs", "Event", "Brand", "Festival"});
    if (skipButton) skipButton->SetActive(true);
    co_await Until([] { return !_moviePlaying; });
    Send<GameEvents::LoadingFinish>();
    co_await NextFrame();
    UpdateLoadingUI(1);
    if (_loginDialog) _loginDialog->FinishAnim({});
}

// ---- reports ----
void VGameRuntime::SendLoadingBi() {
    _lastTimeSendLoadingBi = Clock::realTime;
    auto seconds = static_cast<float>(Clock::realTime - _appStartTime);
    Send(BiEvents::VGB_SendLoginProgress::Create(seconds, _stage, _loadingBiFlag));
}

void VGameRuntime::Frame() {
    if (_stage != STAGE_FINISHED && Clock::realTime - _lastTimeSendLoadingBi > 1) SendLoadingBi();
}
