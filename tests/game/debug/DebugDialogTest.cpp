#include <filesystem>
#include <set>

#include "game/activities/VEventHelper.h"
#include "game/activities/album/VAlbumData.h"
#include "game/debug/VAutoRunLogic.h"
#include "game/debug/VCommonDebugDialog.h"
#include "game/debug/VDebugLogger.h"
#include "game/events/Ask.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/VM3EndGameDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/tables/defs/VTableGameContinueConfirm.h"
#include "game/ui/VUIManager.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/RealGame.h"

using VMatch3::VEraseManager;

// A tester in the started game.
class DebugDialog : public RealGame {
protected:
    DebugDialog() {
        (*Server().settings.calendar).erase("snack_bar");  // only the tester opens it
        Start();
        PassTheOpening();
        dialog = VCommonDebugDialog::Load();
        World::Run(1);
    }
    void Open() {
        dialog->OnShow();
        World::Run(0.1);
    }
    Ref<SceneObject> Control(const std::string& name) const { return dialog->object->FindBelow(name); }
    void Click(const std::string& label) {
        Control("btn_" + label)->Get<Button>()->Click();
        World::Run(0.1);
    }
    void Type(const std::string& key, const std::string& text) {
        auto field = Control("input" + key)->Get<InputField>();
        field->Set(text);
        field->onEndEdit(text);
    }
    void Search(const std::string& label) {
        dialog->ChooseCommand(0);  // the search for controls
        dialog->object->FindBelow<InputField>("cmdInput")->Set(label);
        dialog->DoCommand();
        World::Run(0.2);
    }
    void EnterLevel() {
        Click("屏蔽引导剧情");
        Send(GameEvents::ErasePrepare::Create(1));
        ASSERT_TRUE(RunUntil(
            [] { return VEraseManager::eraseController && VEraseManager::eraseController->isWaitingForInput(); }));
    }
    Ref<VCommonDebugDialog> dialog;
};

// Replies and links can send events: none of those must open the panel.
struct WithoutDebugSwitch : RealGame {};
TEST_F(WithoutDebugSwitch, PlayersHaveNothingOfThePanel) {
    Start();
    PassTheOpening();
    Send(GameEvents::ToggleAutoRun::Create(0));
    Send(GameEvents::DebugSetValue::Create("key", "value"));
    World::Run(5);
    EXPECT_FALSE(VCommonDebugDialog::Current());
    EXPECT_FALSE(World::Find<VCommonDebugDialog>());
    EXPECT_FALSE(World::Find<VAutoRunLogic>());
    EXPECT_FALSE(World::Find<VDebugLogger>());
}

TEST_F(DebugDialog, ATesterFindsACommandAndGivesHimselfCoins) {
    World::Run(5);
    Shot("debug_closed");
    TapOn(Control("open"));
    World::Run(0.2);
    Shot("debug_open");
    const int before = Player().GetCoins();
    TapOn("加金币");
    World::Run(0.2);
    EXPECT_EQ(Player().GetCoins(), before + 100000);

    for (ItemGroup group : AllOf<ItemGroup>()) {
        dialog->SetGroup(group);
        World::Run(0.1);
        Shot("debug_" + NameOf(group));
    }

    Search("加一天");
    Shot("debug_found");
    EXPECT_TRUE(IsShown("加一天normal"));
    EXPECT_FALSE(IsShown("加金币"));
    Search("");
    EXPECT_TRUE(IsShown("加金币"));
    EXPECT_FALSE(IsShown("加一天normal"));

    TapOn("时间");
    World::Run(0.2);
    const ServerTime time = ServerTime::Now();
    TapOn("加一天normal");
    EXPECT_NEAR(ServerTime::Now() - time, VTimeUtils::One_Day_Second, 1);
}

TEST_F(DebugDialog, TheLinesOfItsInformationKeepTheirOrder) {
    Open();
    Shot("debug_information");
    const std::string information = dialog->object->FindBelow<Text>("logLabel")->text;
    size_t previous = 0;
    for (const char* key : {"env", "server", "user id", "last dlg", "ab test", "normal time", "local stable time",
                            "memory", "channelType", "diff state", "总内存:", "story id", "ota server", "lang"}) {
        const size_t begin = ("\n" + information).find(Format("\n{0}: ", key));
        ASSERT_NE(begin, std::string::npos) << key;
        EXPECT_GE(begin, previous) << key;
        previous = begin;
    }
}

// Testers look for a control beside those they use with it, whatever feature brings them.
TEST_F(DebugDialog, ControlsStandInTheOrderOfTheirUse) {
    const List<List<std::string>> orders{
        {"清除复刻货币足够", "清空延时礼包购买记录", "测试节日单笔付费档位", "活跃天数打印"},
        {"重置failCount", "重置LostData", "AddRed", "清除cmd命令", "完成第1套家具", "添加成就"},
        {"运行随机池", "新手CD倒计时", "[蛋糕]获得一个蛋糕", "活动剧情数据", "[快餐店]制作+1", "[周年]关键词"},
        {"master指定关卡", "连胜次数加一", "替换关卡清空", "[支线] 减能量", "尝试构建调试工具", "Elite加分"}};
    List<std::string> controls;
    for (auto& button : dialog->object->GetBelow<Button>(true)) controls.push_back(button->object->name);
    for (auto& order : orders) {
        int last = -1;
        for (auto& label : order) {
            const int place = controls.IndexOf("btn_" + label);
            EXPECT_GT(place, last) << label;
            last = place;
        }
    }
}

TEST_F(DebugDialog, ClocksMoveByWhatWasTyped) {
    using Time = VTimeUtils;
    constexpr int day = Time::One_Day_Second;
    const auto stable = StableTime::Now();
    const auto server = ServerTime::Now();
    const auto local = PhoneTime::Now();
    auto expectAhead = [&](int stableBy, int serverBy, int localBy) {
        EXPECT_NEAR(StableTime::Now() - stable, stableBy, 3);
        EXPECT_NEAR(ServerTime::Now() - server, serverBy, 3);
        EXPECT_NEAR(PhoneTime::Now() - local, localBy, 3);
    };
    Click("加一天stable");
    Click("加一天stable");  // within the same second
    expectAhead(2 * day, 0, 0);
    Type("加n秒normal", "-3600");
    Click("加n秒normal");
    expectAhead(2 * day, -3600, 0);
    Click("加一天ns");
    expectAhead(3 * day, day - 3600, 0);
    Click("加一天local");
    Click("重置ns时间");
    expectAhead(3 * day, 0, day);  // the stable clock goes back with the next start
    Click("加一天stable");         // or with this, from the device's date on
    expectAhead(2 * day, 0, day);

    Type("加n秒normal", "soon");
    Click("加n秒normal");
    EXPECT_TRUE(Logged("no number"));
    EXPECT_TRUE(dialog->IsOpen());
    EXPECT_NE(dialog->Line("error").find("soon"), std::string::npos);
    expectAhead(2 * day, 0, day);
}

TEST_F(DebugDialog, AMembershipLastsAsLongAsWasTyped) {
    Type("模拟订阅", "60");
    Click("模拟订阅");
    EXPECT_TRUE(VUserData::Current()->isMemberShip());
    World::Run(65);
    EXPECT_FALSE(VUserData::Current()->isMemberShip());
}

TEST_F(DebugDialog, TheGameGoesOnAtWhateverSpeedWasTyped) {
    for (const char* speed : {"1e30", "-2", "1"}) {
        SCOPED_TRACE(speed);
        const double before = Clock::time;
        Type("游戏速度", speed);
        Click("游戏速度");
        EXPECT_GE(Clock::time, before);
        EXPECT_LT(Clock::time, before + 60);
    }
    EXPECT_TRUE(std::isfinite(Clock::time));
}

TEST_F(DebugDialog, LevelsRoomsAndThePiggyBankGoWhereTheTesterWants) {
    Type("设置当前等级", "12");
    Click("设置当前等级");
    EXPECT_EQ(Player().GetLevel(), 12);
    Click("减等级");
    EXPECT_EQ(Player().GetLevel(), 11);

    Type("解锁到房间", "2");
    Click("解锁到房间");
    EXPECT_TRUE(Player().ownedHouses->getUnlockedRoom(2)->allDecorated());
    EXPECT_FALSE(Player().ownedHouses->getUnlockedRoom(3));
    Click("解锁所有");
    EXPECT_TRUE(Player().ownedHouses->getUnlockedRoom(5));
    EXPECT_FALSE(Player().ownedHouses->getUnlockedRoom(6)) << "it is only announced, and has no picture yet";

    Type("宫殿章节id", "99");  // there is none, and its record would stay in the save
    EXPECT_TRUE(Logged("the palace has no chapter 99"));
    Click("主线进度加1");
    EXPECT_NE(dialog->Line("LogLevelRecords").find("chapter id:1"), std::string::npos);
    EXPECT_EQ(dialog->Line("LogLevelRecords").find("chapter id:99"), std::string::npos);

    VPiggyBankHelper::SetBankState(PiggyBankState::OPEN);
    Player().piggyBankData->BankId = 1;
    Type("添加存钱罐货币", "50");
    Click("添加存钱罐货币");
    EXPECT_NEAR(Player().piggyBankData->CurrencyNum, 50, 1);
}

TEST_F(DebugDialog, AnEventOpensAndEndsWhenTheTesterWants) {
    constexpr int snackBar = 2601;
    auto isRunning = [] { return VEventHelper::IsEventRunning("snack_bar"); };
    Type("强制开启活动", std::to_string(snackBar));
    auto days = dialog->object->GetBelow<InputField>(true);
    std::erase_if(days, [](auto& field) { return field->txtPlaceholder->text != "活动天数"; });
    days[0]->onEndEdit("1");
    Click("强制开启活动");
    EXPECT_FALSE(isRunning()) << "the player is in the first level";
    Type("设置当前等级", "30");
    Click("设置当前等级");
    EXPECT_TRUE(RunUntil(isRunning));
    Click("加一天normal");
    Click("加一天normal");
    EXPECT_TRUE(RunUntil([&] { return !isRunning(); }));

    days[0]->onEndEdit("9999");  // for ever
    Click("强制开启活动");
    EXPECT_TRUE(RunUntil(isRunning));
    World::Run(3);
    EXPECT_TRUE(isRunning());
}

TEST_F(DebugDialog, TheLogCanBeReadBesideTheCommands) {
    Open();
    dialog->OnSwitchLog();
    VDebugLogger::Instance()->HandleLog("I a line");
    World::Run(0.1);
    Shot("debug_log");
    EXPECT_TRUE(IsShown("I a line"));
}

TEST_F(DebugDialog, ALevelIsWonAtOnce) {
    EnterLevel();
    Click("一键过关");
    EXPECT_TRUE(RunUntil([] { return Player().GetLevel() == 2; }));
}

TEST_F(DebugDialog, TheLastDialogOfALevelShowsWhatWouldBeLost) {
    Fill(VTableManager::GetEvent(), {{{"ID_ID", "1"}, {"ID_EVENT_PARAM", "battle_pass"}}});
    Fill(VTableManager::GetGameContinueConfirm(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "event"}, {"ID_TYPE_PARAM", "1"}, {"ID_TEMPLATE_NAME", "Battle_Pass"}}});
    EnterLevel();
    const char* askAlways = "[失败二次确认] 强制显示";
    Type(askAlways, "1");
    Click(askAlways);
    auto asking = VUIManager::PushDialog<VM3EndGameDialog>("Game_End_Confirm_Dialog");
    asking->Init(VEraseManager::CurrentPlay());
    EXPECT_FALSE(asking->object->Get<Reprompt>()->IsInvalid()) << "no pass runs";
    Type(askAlways, "-1");
    Click(askAlways);
    Click("尝试构建调试工具");
    Type("更换二次提示", "1");
    Click("更换二次提示");
    Click("刷新二次提示");
    Shot("debug_reprompt");
    Click("尝试构建调试工具");
    EXPECT_FALSE(Control("btn_刷新二次提示"));
}

// A tester presses these at home, during a level and in another festival.
TEST_F(DebugDialog, AVisitorIsShownPlayersOfLaterLevelsAndFestivals) {
    auto show = [&](const std::string& what) {
        SCOPED_TRACE(what);
        Click(what);
        World::Run(8);
        Shot("show_" + what);
        if (!Ask<GameEvents::HasStoryRunning>())
            EXPECT_EQ(VUIManager::GetTop()->dialogName, "Main_Dialog") << "his home, not what is sold there";
        EXPECT_FALSE(VEraseManager::IsInM3());
    };
    auto isInHouseOf = [](const std::string& festival) {
        return VFestivalHelper::GetFestivalIdForRoomId(Player().ownedHouses->currentRoom()->id()) == festival;
    };
    show("玩家：第20关");
    EXPECT_EQ(Player().GetLevel(), 20);
    EXPECT_GT(Player().ownedHouses->OwnedRoomCount(), 1);
    EXPECT_FALSE(Player().GetUserName().empty()) << "others see it";

    Send(GameEvents::ErasePrepare::Create(20));
    World::Run(1);
    Send<GameEvents::BeginPlayM3>();
    ASSERT_TRUE(RunUntil([] { return bool(VEraseManager::eraseController); }));
    show("玩家：第40关");
    EXPECT_EQ(Player().GetLevel(), 40);

    show("节日：海洋节");
    EXPECT_TRUE(VFestivalHelper::FestivalActive());
    EXPECT_EQ(VFestivalHelper::CurrentRunningFestival(), "summer_sea");
    EXPECT_TRUE(isInHouseOf("summer_sea"));
    EXPECT_GT(Player().ownedHouses->currentRoom()->FurnitureOwnedCount(), 3) << "no ruin";
    show("玩家：全部通关");
    EXPECT_TRUE(VUserData::IsM3Finished());
    show("节日：冬日节");  // which was weeks ago
    EXPECT_EQ(VFestivalHelper::CurrentRunningFestival(), "winter_joy");
    EXPECT_TRUE(isInHouseOf("winter_joy"));
}

TEST_F(DebugDialog, TheAutomaticPlayerWinsLevelsAndBuysFurniture) {
    SceneObject::Make("VAutoRunLogic")->Add<VAutoRunLogic>();
    Click("屏蔽引导剧情");
    Click("自动战斗");
    EXPECT_TRUE(RunUntil([] { return Player().GetLevel() > 2; }, 300));
    Shot("auto_run");
    EXPECT_TRUE(RunUntil([] { return Player().ownedHouses->currentRoom()->FurnitureOwnedCount() > 1; }, 300));
}

TEST_F(DebugDialog, TheAutomaticPlayerIsNotHeldUpByALevelThatWantsMore) {
    constexpr int level = 36;  // it wants two rockets swapped, which careless moves never do
    SceneObject::Make("VAutoRunLogic")->Add<VAutoRunLogic>();
    ReachLevel(level);
    Click("屏蔽引导剧情");
    Send(GameEvents::ToggleAutoRun::Create(VAutoRunLogic::LevelsOnly));
    EXPECT_TRUE(RunUntil([] { return Player().GetLevel() > level; }, 1200));
}

static std::set<std::string> filesWhereItWasStarted() {
    std::set<std::string> names;
    for (auto& entry : std::filesystem::directory_iterator(".")) names.insert(entry.path().filename());
    return names;
}

// Every button is pressed twice: while the inputs are empty, and with a number in each.
TEST_F(DebugDialog, EverythingCanBePressed) {
    const std::set<std::string> filesBefore = filesWhereItWasStarted();
    List<Ref<Button>> buttons;
    for (auto& button : dialog->object->GetBelow<Button>(true))
        if (button->object->name.starts_with("btn_")) buttons.push_back(button);
    auto pressAll = [&] {
        for (auto& button : buttons) {
            Log::Info("pressing " + button->object->name);
            button->Click();
            World::Run(0.1);
            VUIManager::ClearDialogsTillLevel(1);
        }
    };
    pressAll();
    for (auto& field : dialog->object->GetBelow<InputField>(true)) {
        field->Set("1");
        field->onEndEdit("1");
    }
    pressAll();
    World::Run(5);
    for (const char* refusal :
         {"no number", "no date", "selectShowId < 4", "ForciblyOpenCalendar", "Dialog not open", "tour not open",
          "DebugAddCollection", "no tutorial is called", "Texture is empty"})  // no screen to share
        EXPECT_TRUE(Logged(refusal)) << refusal;
    EXPECT_EQ(filesWhereItWasStarted(), filesBefore) << "commands write into the data folder";
}

TEST_F(DebugDialog, PhotosCanBeNewAgainAndThePalacesBeCollectedAgain) {
    VAlbumData& album = VAlbumData::Current();
    for (const char* photo : {"sapling", "frozengate"}) {
        album.AddPhoto(photo);
        album.OpenPhoto(photo);
    }
    Open();
    Click("照片全是新的");
    EXPECT_TRUE(album.IsNewPhoto("sapling"));
    Click("重置宫殿相册");
    EXPECT_TRUE(album.IsPhotoCollected("sapling"));
    EXPECT_FALSE(album.IsPhotoCollected("frozengate"));
}
