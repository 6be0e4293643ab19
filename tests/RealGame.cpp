#include "tests/RealGame.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/io/Files.h"
#include "game/platform/VelSDK_Connector.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

void RealGame::Launch() {
    VResourceManagerEx::diffIniting = VResourceManagerEx::diffInited = VResourceManagerEx::diffResourceListReady =
        false;
    game::controller::VelSDK_Connector::OnBeforeSceneLoadRuntimeMethod();
    VTrackingProviderLUX::Initialize();
    Scenes::Load("Main");
}

void RealGame::Start() {
    auto isSettled = std::make_shared<bool>();
    auto events = VEventManager::Instance();
    events->Listen<GameEvents::UserDataStableFromServer>([isSettled](auto&) { *isSettled = true; });
    events->Listen<GameEvents::UserProfilesMergeConflict>([isSettled](auto&) { *isSettled = true; });
    if (Network().isDown) events->Listen<GameEvents::GameStart>([isSettled](auto&) { *isSettled = true; });
    Launch();
    ASSERT_TRUE(RunUntil([isSettled] { return *isSettled; }, 90)) << "the start does not come to its login";
}

void RealGame::PassTheOpening() {
    Send(GameEvents::StoryForceFinishAll::Create(false));
    Player().DebugSetAllStoryPassed();
    Player().DebugSetAllFTEData();
}

bool RealGame::RunUntil(const Function<bool()>& condition, double atMostSeconds) {
    for (double end = Clock::realTime + atMostSeconds; !condition(); World::Frame())
        if (Clock::realTime > end) return false;
    return true;
}

bool RealGame::IsOpen(const std::string& dialog) { return bool(VUIManager::FindDialogByName(dialog)); }

void RealGame::EarlierRun(const Action& play) {
    struct Clocks {
        DateTime utc;
        double upTime;
    };
    ASSERT_FALSE(VGameRuntime::UserData()) << "this process has started the game itself";
    Preferences.Save();
    Secrets.Save();
    void* shared = mmap(nullptr, sizeof(Clocks), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto* atItsEnd = new (shared) Clocks{Clock::Utc(), Clock::upTime};
    std::fflush(nullptr);
    pid_t run = fork();
    if (run == 0) {
        engine::guard("the earlier run", play);
        ExpectNoErrorsLogged();
        *atItsEnd = {Clock::Utc(), Clock::upTime};
        std::fflush(nullptr);
        _exit(HasFailure());
    }
    int status = 0;
    waitpid(run, &status, 0);
    EXPECT_EQ(status, 0) << "the earlier run has failed";
    Clock::SetUtc(atItsEnd->utc);
    Clock::upTime = atItsEnd->upTime;
    munmap(shared, sizeof(Clocks));
    Preferences.Reload();
    Secrets.Reload();
    Server().accounts.Reload();
}

void RealGame::UseDevice(const std::string& id) {
    Files::SetDataFolder(dataFolder + "/" + id);
    Device().idWhenNoneIsStored = id;
    Preferences.Reload();
    Secrets.Reload();
}

void RealGame::SwitchServer(bool isOn) { Network().isDown = !isOn; }
