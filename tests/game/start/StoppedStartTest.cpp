#include <unistd.h>

#include <filesystem>

#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "engine/view/CalmFrame.h"
#include "game/account/login/VMainLoginDialog.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/start/VMainEditionErrorDialog.h"
#include "game/ui/VUIManager.h"
#include "standin/server/FestivalDates.h"
#include "tests/Looks.h"
#include "tests/RealGame.h"

namespace {
struct StoppedStart : RealGame {
    static std::string SavePath() { return VUserDataLogic::localFilePath() + VUserData::GetClientId(); }
    static void ExpectAnUpdateIsAskedFor(const std::string& fields, const std::string& picture) {
        const std::string save = R"({"_completeBegin":"1","_minSupportVersion":"113",)" + fields +
                                 R"(,"_maxPlayerLoginVersion":"113","_completeEnd":"1"})";
        Files::Write(SavePath(), save);
        engine::dividesWork = true;  // as in a window: the home comes after the dialog
        Launch();
        ASSERT_TRUE(RunUntil([] { return IsOpen(VMainEditionErrorDialog::TemplateName); }));
        World::Run(10);
        Shot(picture);
        ExpectUsable(VUIManager::FindDialogByName(VMainEditionErrorDialog::TemplateName));
        TapOn("更新");
        World::Run(0.5);
        EXPECT_TRUE(IsShown("请到应用商店更新游戏")) << "no server has told its page";
        EXPECT_EQ(Files::Read(SavePath()), save);
        EXPECT_TRUE(Logged("an older data") && Logged("Older data"));
    }
};
}  // namespace

TEST_F(StoppedStart, AnUnreadableSaveIsToldAndLeftAlone) {
    std::filesystem::create_directories(dataFolder);
    ASSERT_EQ(symlink("/no/such/drive", SavePath().c_str()), 0);
    Launch();
    World::Run(15);
    Shot("start_unreadable");
    EXPECT_TRUE(Logged("Load local userdata error: cannot read"));
    EXPECT_FALSE(VGameRuntime::HasLoggedIn());
    TapOn("退出游戏");
    EXPECT_TRUE(RunUntil([] { return Application::IsQuitting(); }, 2));
    Application::quitting();
    EXPECT_FALSE(Files::Exists(SavePath()) || Files::IsMissing(SavePath())) << "the link is still there";
}

TEST_F(StoppedStart, ANewerSaveThatMakesNoSenseAsksForAnUpdate) {
    ExpectAnUpdateIsAskedFor(R"("_coins":{"gold":"5"})", "start_too_new");
    EXPECT_TRUE(Logged("Load local userdata error: "));
}

TEST_F(StoppedStart, ANewerSaveThatCanBeReadAsksForAnUpdate) {
    ExpectAnUpdateIsAskedFor(R"("_coins":"5")", "start_newer");
}

TEST_F(StoppedStart, TheIdThatNamesTheSaveIsNeverReplaced) {
    const std::string path = dataFolder + "/standin/device-id";
    std::filesystem::create_directories(dataFolder + "/standin");
    ASSERT_EQ(symlink("/no/such/drive", path.c_str()), 0);
    Device().idWhenNoneIsStored = "";
    EXPECT_THROW(Device().Id(), Error);
    EXPECT_FALSE(Files::Exists(path));
}

TEST_F(StoppedStart, ADeviceIdThatCannotBeKeptIsNotGiven) {
    std::filesystem::create_directories(dataFolder);
    ASSERT_EQ(symlink("/proc", (dataFolder + "/standin").c_str()), 0);
    Device().idWhenNoneIsStored = "";
    EXPECT_THROW(Device().Id(), Error);
    EXPECT_TRUE(Logged("cannot write a file"));
}

TEST_F(StoppedStart, WithoutItsAccountsTheServerAnswersNobody) {
    const std::string accounts = dataFolder + "/standin/accounts.json", damaged = R"({"keys": {"device:)";
    Files::Write(accounts, damaged);
    standin::DateFestivals(Server(), Clock::Utc().Unix());  // as each start with a window does
    Launch();
    World::Run(20);
    EXPECT_TRUE(IsShown("跳过")) << "he is told the first story";
    EXPECT_FALSE(VGameRuntime::HasLoggedIn());
    EXPECT_EQ(Files::Read(accounts), damaged);
    EXPECT_TRUE(Logged("accounts.json is damaged"));
}

TEST_F(StoppedStart, ALoginScreenThatWasDestroyedIsForgotten) {
    Launch();
    World::Run(1);
    auto runtime = VGameRuntime::Instance();
    auto dialog = runtime->LoginDialog();
    ASSERT_TRUE(dialog);
    runtime->DestroyLoginDialog();
    EXPECT_FALSE(runtime->LoginDialog());
    World::Run(2);
    EXPECT_FALSE(dialog);
    runtime->DestroyLoginDialog();
}
