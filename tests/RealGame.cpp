/*
 * Starts the whole game inside a test, drives it frame by frame and replays kills and restarts.
 * Start launches the main scene and lets frames pass until a login event arrives. An earlier run
 * plays in a forked child, which leaves behind its files and its two clocks in shared memory. This
 * process then takes both over through GoOnAt, as it does when it goes on from a kept copy.
 */
#include "tests/RealGame.h"

#include <filesystem>

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/io/Files.h"
#include "engine/view/CalmFrame.h"
#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/platform/VelSDK_Connector.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/dialogs/VStoryDialogBase.h"
#include "game/ui/VUIManager.h"
#include "tests/Copies.h"
#include "tests/Looks.h"

void RealGame::Open(const std::string& scene) {
    // These flags are static and last as long as the process, so they are lowered before each
    // scene is opened.
    VResourceManagerEx::diffIniting = VResourceManagerEx::diffInited = VResourceManagerEx::diffResourceListReady =
        false;
    game::controller::VelSDK_Connector::OnBeforeSceneLoadRuntimeMethod();
    VTrackingProviderLUX::Initialize();
    Scenes::Load(scene);
}

void RealGame::SkipTheFilm() {
    if (!VGameRuntime::ShouldPlayMovie()) return;
    ASSERT_TRUE(RunUntil([] { return IsShown("跳过"); }));
    TapOn("跳过");
    EXPECT_FALSE(VGameRuntime::ShouldPlayMovie());
}

// In a window the home comes some frames after the login that leads there. What tests do next is done at home.
static void awaitDividedHome() {
    constexpr int most = 8;
    // Without divided work no frame passes here. With it the frames are simply run, up to 8, and
    // nothing asks whether home has come.
    for (int frame = 0; engine::dividesWork && frame < most; ++frame) World::Frame();
}

void RealGame::Start() {
    Preferences.SetInt(VUserData::MOVIE_PLAYED_KEY, 1);
    Launch();
    AwaitLogin();
    awaitDividedHome();
}

void RealGame::AwaitLogin() {
    // Nothing here removes the listeners, so they can outlive this call. They share ownership of
    // the flag, where a reference to a local variable would dangle.
    auto isSettled = std::make_shared<bool>();
    auto events = VEventManager::Instance();
    events->Listen<GameEvents::UserDataStableFromServer>([isSettled](auto&) { *isSettled = true; });
    events->Listen<GameEvents::UserProfilesMergeConflict>([isSettled](auto&) { *isSettled = true; });
    if (Network().isDown) events->Listen<GameEvents::GameStart>([isSettled](auto&) { *isSettled = true; });
    ASSERT_TRUE(RunUntil([isSettled] { return *isSettled; }, 90)) << "the start does not come to its login";
}

void RealGame::PassTheOpening() {
    Send(GameEvents::StoryForceFinishAll::Create(false));
    Player().DebugSetAllStoryPassed();
    Player().DebugSetAllFTEData();
    Player().beginnerEventData->PassAll();
}

void RealGame::HearOfFeatures(const std::string& butNot) {
    for (auto feature : VTableManager::GetNewFeature().entries)
        if (feature->Id != butNot) Player().AddPopedFeature(feature->Id);
}

void RealGame::ReachLevel(int level) {
    Player().SetFinishedLevel(level - 1);
    Player().SetLevel(level);
}

// The condition is asked before the first frame, so one that already holds costs none. After each
// frame it is asked before the deadline, so success in a late frame still counts. The limit is
// measured on Clock::realTime.
bool RealGame::RunUntil(const Function<bool()>& condition, double atMostSeconds) {
    for (double end = Clock::realTime + atMostSeconds; !condition(); World::Frame())
        if (Clock::realTime > end) return false;
    return true;
}

bool RealGame::IsOpen(const std::string& dialog) { return bool(VUIManager::FindDialogByName(dialog)); }

std::string RealGame::CloseAll() {
    constexpr int many = 20;
    constexpr double calm = 2.5, untilClosed = 1.5;
    auto isHome = [] { return VUIManager::GetTop()->dialogName.starts_with("Main_Dialog"); };  // or the light one
    std::string met;
    Ref<VGameDialogBase> last;
    for (int closed = 0; closed < many; ++closed) {
        // Being at home once is not enough: a dialog may still open by itself, so home has to last
        // through 2.5 seconds.
        if (isHome()) World::Run(calm);
        if (isHome()) return met;
        const auto top = VUIManager::GetTop();
        // A dialog that stays on top after its back key is written down once, not once per round.
        if (top != last) met += top->dialogName + " ";
        last = top;
        if (auto page = top.as<VStoryDialogBase>())
            page->OnSkip();
        else
            VUIManager::OnBackKey();
        World::Run(untilClosed);
    }
    throw Error("never at home: " + met);
}

static Action endOfRun;
void RealGame::KillNow() { endOfRun(); }

void RealGame::EarlierRun(const Action& play) {
    struct Clocks {
        DateTime utc;
        double upTime;
    };
    ASSERT_FALSE(VGameRuntime::UserData()) << "this process has started the game itself";
    // GoOnAt will read both stores from their files again, so what the test has set until now has
    // to be there.
    Preferences.Save();
    Secrets.Save();
    // Ordinary memory is copied by the fork. Only a shared mapping lets this process read what the
    // child has written.
    void* shared = mmap(nullptr, sizeof(Clocks), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    // Begins with the present clocks, so a child that dies before writing its own leaves the time
    // as it was.
    auto* atItsEnd = new (shared) Clocks{Clock::Utc(), Clock::upTime};
    // Buffered output would be copied into the child and printed twice.
    std::fflush(nullptr);
    pid_t run = fork();
    if (run == 0) {
        endOfRun = [atItsEnd] {
            ExpectNoErrorsLogged();
            *atItsEnd = {Clock::Utc(), Clock::upTime};
            std::fflush(nullptr);
            // _exit runs no destructors or exit handlers, as a kill would not, and does not flush,
            // hence the line before. The status is 1 when an expectation has failed.
            _exit(HasFailure());
        };
        engine::guard("the earlier run", play);
        KillNow();
    }
    int status = 0;
    waitpid(run, &status, 0);
    // A child ended by a signal gives a status other than 0 too.
    EXPECT_EQ(status, 0) << "the earlier run has failed";
    GoOnAt(atItsEnd->utc, atItsEnd->upTime);
    munmap(shared, sizeof(Clocks));
}

std::string RealGame::InACopy(const Function<std::string()>& play, bool mustBeSound) const {
    return InACopyOf(dataFolder, play, mustBeSound);
}

void RealGame::GoOnAt(DateTime utc, double upTime) {
    Clock::SetUtc(utc);
    Clock::upTime = upTime;
    Preferences.Reload();
    Secrets.Reload();
    Server().accounts.Reload();
}

static constexpr const char* clocks = "/clocks";
void RealGame::KeepCopy(const std::string& folder) const {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    std::filesystem::copy(dataFolder, folder, std::filesystem::copy_options::recursive);
    // Milliseconds and up time with one space between, such as "5000 12.5", which GoOnFromCopy
    // splits again.
    Files::Write(folder + clocks, Format("{0} {1}", Clock::Utc().Milliseconds(), Clock::upTime));
}
void RealGame::GoOnFromCopy(const std::string& folder) {
    using std::filesystem::copy_options;
    // Files of the same name are replaced, but those that the copy lacks stay in the data folder.
    std::filesystem::copy(folder, dataFolder, copy_options::recursive | copy_options::overwrite_existing);
    const List<std::string> times = Split(Files::Read(folder + clocks).value_or("0 0"), ' ');
    GoOnAt(DateTime::FromMilliseconds(std::stoll(times[0])), std::stod(times[1]));
}

void RealGame::UseDevice(const std::string& id) {
    // The folder has to change before the reloads, or they would read the former phone's files.
    Files::SetDataFolder(dataFolder + "/" + id);
    Device().idWhenNoneIsStored = id;
    Preferences.Reload();
    Secrets.Reload();
}

void RealGame::SwitchServer(bool isOn) { Network().isDown = !isOn; }
