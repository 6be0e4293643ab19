#include "game/start/VGameLogic.h"

#include "engine/data/Json.h"
#include "engine/host/Input.h"
#include "game/account/login/VServerCommandLogic.h"
#include "game/activities/gifts/VPlayerBackLogic.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/start/VVersionLogic.h"
#include "game/start/VOnlineTimeLogic.h"
#include "game/tables/defs/VTableVersionUpdate.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/Hearing.h"
#include "tests/Pass.h"
#include "tests/game/playerdata/Player.h"
#include "tests/game/shell/Pop.h"

namespace {
struct GameLogic : Player, Hearing {
    GameLogic() {
        Fill(VTableManager::GetFeature(), {{{"ID_ID", "1"}, {"ID_IS_PLAYER_BACK", "1"}}});
        Fill(VTableManager::GetGameConfig(), {{{"ID_ID", "1"},
                                               {"ID_PLAYER_BACK_TIME", "7"},
                                               {"ID_PLAYER_BACK_LEVEL", "5"},
                                               {"ID_PLAYER_BACK_CHEST", "3"},
                                               {"ID_RECOMMEND_UPDATE_LEVEL", "5"},
                                               {"ID_RECOMMEND_UPDATE_GUIDE", "3600"},
                                               {"ID_LAST_VERSION_LEVEL_LIMIT", "50"}}});
        Restart();
    }
    void Restart() {
        if (logics) Destroy(logics);
        logics = SceneObject::Make("logics");
        logics->Add<VMatch3::VEraseGameLogic>();
        logics->Add<VOnlineTimeLogic>();
        logics->Add<VPlayerBackLogic>();
        logics->Add<VServerCommandLogic>();
        logics->Add<VVersionLogic>();
        logics->Add<VGameLogic>();
    }
    static std::string Name(const Ref<VGameDialogBase>& dialog) { return dialog ? dialog->dialogName : ""; }
    static std::string Top() { return Name(VUIManager::GetTop()); }

    Ref<SceneObject> logics;
};
}  // namespace

TEST_F(GameLogic, TimeOnlineIsReportedInWholeSeconds) {
    Hear<GameEvents::SaveOnlineTime>([](auto& e) { return Format("{0}:{1}+{2}", e.reason, e.m3Time, e.otherTime); });
    Pass(600);
    EXPECT_EQ(Heard(), "");
    Pass(0.5);
    EXPECT_EQ(Heard(), "online:0+600");
    Pass(0.7);
    Application::paused(true);
    EXPECT_EQ(Heard(), "");   // not a whole one
    World::Frame(15 * 3600);  // from 8 in the morning
    Application::paused(false);
    Pass(2980);
    Heard();
    Pass(30);
    Pass(30);
    EXPECT_EQ(Heard(), "zero_oclock:0+598");
}

TEST_F(GameLogic, TimeOnlineWaitsForTheNet) {
    Hear<GameEvents::SaveOnlineTime>([](auto& e) { return Format("{0}:{1}", e.reason, e.otherTime); });
    Application::hasNetwork = false;
    World::Run(3.5);
    Application::paused(true);
    EXPECT_EQ(Heard(), "");
    Preferences.SetString("UseronlineTimeStr", "damaged;1,x,2;" + Preferences.GetString("UseronlineTimeStr") + "1,2");
    Restart();
    Application::hasNetwork = true;
    World::Run(2.5);
    Send<GameEvents::UserDataLoaded>();
    EXPECT_EQ(Heard(), "login:3; login:2");
    EXPECT_EQ(Preferences.GetString("UseronlineTimeStr"), "");
}

TEST_F(GameLogic, TheDayTurnsAtSixteenUtc) {
    Hear<GameEvents::NormalDayRefresh>("new");
    Hear<GameEvents::NormalDayNotRefreshWhenLogin>("same");
    Clock::SetUtc(DateTime::Of(2026, 3, 1, 15, 59, 55));
    Send<GameEvents::LoginFinished>();
    Send<GameEvents::LoginFinished>();
    EXPECT_EQ(Heard(), "new; same");
    World::Run(4);
    EXPECT_EQ(Heard(), "");
    World::Run(4);
    EXPECT_EQ(Heard(), "new");
    EXPECT_EQ(user->lastRefreshNormalTime, 20260302);
}

TEST_F(GameLogic, ARecordMayNeedANewerVersion) {
    Hear<VAchievementEvent::InitAchievement>("init");
    Hear<VAchievementEvent::DiffAchievement>("diff");
    struct {
        int newest, least;
        const char* versions;
        int thenLeast;
        std::string heard, dialog;
    } cases[] = {
        {0, 0, "", 112, "init", ""},
        {41, 0, "112 : 112,113:113", 112, "diff", ""},
        {42, 0, "", 112, "", ""},
        {112, 113, "", 113, "", "Main_Edition_Error_Dialog"},
        {0, 0, "111:1，112:114", 114, "", "Main_Edition_Error_Dialog"},
    };
    for (auto& c : cases) {
        user->MaxPlayerLoginVersion = c.newest;
        user->MinSupportVersion = c.least;
        Send(GameEvents::ReceiveServeVersionMap::Create(c.versions));
        EXPECT_EQ(user->MaxPlayerLoginVersion, 112);
        EXPECT_EQ(user->MinSupportVersion, c.thenLeast);
        EXPECT_EQ(Heard(), c.heard) << c.newest;
        EXPECT_EQ(Top(), c.dialog) << c.newest;
        VUIManager::ClearDialogs();
        World::Run(1);
    }
}

TEST_F(GameLogic, WhoWasAwayForAWeekIsWelcomedWithAGift) {
    Fill(VTableManager::GetItem(), {{{"ID_ID", "501"}, {"ID_TYPE", "coin"}, {"ID_ICON", "coin"}}});
    Fill(VTableManager::GetChest(), {{{"ID_ID", "3"},
                                      {"ID_ITEM_ID_1", "501"},
                                      {"ID_NUM_1", "2"},
                                      {"ID_ITEM_ID_3", "502"},
                                      {"ID_NUM_3", "1"},
                                      {"ID_ITEM_ID_4", "503"}}});
    Hear<GameEvents::UserAddItemWithAnim>(
        [](auto& e) { return Format("{0}x{1}@{2}", e.itemId, e.count, e.startPos.x); });
    user->SetLevel(5);
    constexpr int week = 7 * 86400;
    auto away = [&](int seconds) {
        user->SetLastOnlineTime(ServerTime::Now() - seconds);
        Send<GameEvents::LoginFinished>();
        return Name(Pop(VPopEvent::regress_reward));
    };
    EXPECT_EQ(away(week - 1), "");
    EXPECT_EQ(away(week), "Main_Player_Back_Dialog");
    EXPECT_EQ(away(60), "Main_Player_Back_Dialog") << "he was killed before he took it";
    for (int i = 0; i < 2; ++i) Send(GameEvents::GetRegressReward::Create({{7, 0, 0}}));
    EXPECT_EQ(Heard(), "501x2@7; 502x1@0");
    EXPECT_EQ(away(60), "");
    user->SetLevel(4);
    EXPECT_EQ(away(week), "");
}

TEST_F(GameLogic, AnUpdateIsIntroducedOnce) {
    Fill(VTableManager::GetVersionUpdate(), {{{"ID_ID", "2"}, {"ID_SHOW_UPDATE", "1"}},
                                             {{"ID_ID", "1"}, {"ID_SHOW_UPDATE", "1"}},
                                             {{"ID_ID", "3"}, {"ID_SHOW_UPDATE", "0"}}});
    struct {
        int seen, version, level;
        std::string dialog;
        int thenVersion;
    } cases[] = {
        {1, 0, 10, "", 112},   // new players know nothing else
        {1, 100, 9, "", 100},  // too early
        {1, 100, 10, "Main_Version_Update_Dialog", 112},
        {2, 100, 10, "", 100},  // nothing to tell
        {-1, 100, 10, "", 100},
        {1, 112, 10, "", 112},
    };
    for (auto& c : cases) {
        user->UpdateIntroductionEntryId = c.seen;
        user->UpdateIntroductionVer = c.version;
        user->SetLevel(c.level);
        EXPECT_EQ(Name(Pop(VPopEvent::version_update)), c.dialog) << c.seen << " " << c.level;
        EXPECT_EQ(user->UpdateIntroductionVer, c.thenVersion);
        EXPECT_EQ(user->UpdateIntroductionEntryId, 3);
    }
}

TEST_F(GameLogic, TheBackKeyLeavesNoDialogThatWaitsForAnAnswer) {
    auto stays = [] {
        Input::PressBack();
        World::Run(1);
        return Top() != "";
    };
    VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
    const Hold waiting = VMainWaitingDialog::Wait();
    EXPECT_TRUE(stays());
    waiting.End();
    EXPECT_FALSE(stays());
}

TEST_F(GameLogic, TheBackKeyPressedTwiceInHasteLeavesOneDialog) {
    VUIManager::PushDialog<VGameDialogBase>("Main_Recommend_Update_Dialog");
    VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
    World::Run(1);
    for (int i = 0; i < 2; ++i) {
        Input::PressBack();
        World::Run(0.1f);
    }
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Recommend_Update_Dialog");
}

TEST_F(GameLogic, NewVersionsAreOfferedWhereTheyDontDisturb) {
    auto tell = [](const char* answer) { VVersionLogic::RecodeVersionUpdateInfo(ParseJson(answer)); };
    auto pop = [](VPopCondition condition) { return Name(Pop(VPopEvent::recommend_update, condition)); };
    tell(R"({"update_type":"NO_NEED_UPDATE"})");
    EXPECT_EQ(pop(VPopCondition::logged_in), "");
    tell(R"({"update_type":"must_update"})");
    EXPECT_TRUE(Logged("version update fail error: "));

    tell(R"({"update_type":"SUGGEST_UPDATE"})");
    EXPECT_EQ(pop(VPopCondition::logged_in), "");  // too early for this player
    user->SetLevel(5);
    EXPECT_EQ(pop(VPopCondition::enter_home), "Main_Recommend_Update_Dialog");
    EXPECT_EQ(pop(VPopCondition::enter_home), "");
    tell(R"({"update_type":"1"})");
    for (int zone : {8, 16, 0}) {
        Clock::zone = zone * 3600;
        EXPECT_EQ(pop(VPopCondition::enter_home), "") << "not again so soon, nor after a flight";
    }
    Pass(3601);
    EXPECT_EQ(pop(VPopCondition::enter_home), "Main_Recommend_Update_Dialog");
    tell(R"({"update_type":"1"})");
    EXPECT_EQ(pop(VPopCondition::logged_in), "Main_Recommend_Update_Dialog");

    VUIManager::ClearDialogs();
    tell(R"({"update_type":2})");
    EXPECT_EQ(Top(), "");
    VUIManager::PushDialog<VGameDialogBase>("Main_Dialog");
    tell(R"({"update_type":2})");
    EXPECT_EQ(Top(), "Main_Compel_Update_Dialog");
}

TEST_F(GameLogic, ANeededUpdateWaitsForNoLevelAndNoPause) {
    user->SetLevel(1);
    for (int i = 0; i < 2; ++i) {
        VVersionLogic::RecodeVersionUpdateInfo(ParseJson(R"({"update_type":"MUST_UPDATE"})"));
        EXPECT_EQ(Name(Pop(VPopEvent::recommend_update, VPopCondition::enter_home)), "Main_Compel_Update_Dialog");
        VUIManager::ClearDialogs();
    }
}

TEST_F(GameLogic, CommandsOfTheServerRunOnce) {
    Hear<GameEvents::OperationRoomInDebug>("rooms");
    auto order = [] {
        Send(GameEvents::ServerDebugCommand::Create({"a,test", "b", ",test", "c,later", "d,test,more"}));
    };
    order();
    World::Run(5);
    Send(GameEvents::ClearRoomCache::Create(1));
    World::Run(5);
    EXPECT_EQ(Heard(), "");  // it is not settled which save counts
    Send(GameEvents::UserLoadRemote::Create(VRecordMergeResult::UseLocal, false));
    Send<GameEvents::LoginFinished>();
    World::Run(1.4);
    EXPECT_EQ(Heard(), "");
    World::Run(0.2);
    EXPECT_EQ(Heard(), "rooms");
    World::Run(3);
    EXPECT_EQ(Heard(), "rooms");
    EXPECT_EQ(Join(user->PassCommandIds(), " "), "a d");

    order();
    Send(GameEvents::UserLoadRemote::Create(VRecordMergeResult::UseServer, false));
    Send(GameEvents::ClearRoomCache::Create(1));
    World::Run(5);
    EXPECT_EQ(Heard(), "");
}

// The account that they were for has been left: before it was settled which save counts, or after.
TEST_F(GameLogic, CommandsOfTheServerReachNobodyElse) {
    user->SetLevel(30);
    auto settle = [] {
        Send(GameEvents::UserLoadRemote::Create(VRecordMergeResult::UseServer, false));
        Send(GameEvents::ClearRoomCache::Create(1));
    };
    VGameNetwork::LoginByTokenOrDid("");
    World::Run(1);
    for (const std::string& present : {std::string("another"), VGameNetwork::uid()}) {
        Send(GameEvents::ServerDebugCommand::Create({"x,clearUserData"}));
        user->SetUserId(present);
        settle();
        VUserDataLogic::ReplaceRecord(*user);
        World::Run(2);
        EXPECT_EQ(user->GetLevel(), 30) << present;
    }
}

// He is on a slow network: the repeat of an earlier login goes on meanwhile.
TEST_F(GameLogic, OnlyWhoIsOnlineIsNotedAsOnline) {
    auto note = [this] {
        user->SetLastOnlineTime(ServerTime(5));
        World::Run(31);
        return user->lastOnlineTime() != ServerTime(5);
    };
    Send<GameEvents::LoginFinished>();
    EXPECT_FALSE(note());
    VGameNetwork::login.Note(LoginChange::Begin);
    VGameNetwork::login.Note(LoginChange::Finish);
    EXPECT_TRUE(note());
}

TEST_F(GameLogic, TheServerCanStartAPlayerAnew) {
    user->SetLevel(30);
    user->SetPassCommandId("before");
    user->currentRunningStory = "interrupted";
    Send(GameEvents::ServerDebugCommand::Create({"x,clearUserData"}));
    Send(GameEvents::UserLoadRemote::Create(VRecordMergeResult::UseServer, false));
    Send(GameEvents::ClearRoomCache::Create(1));
    World::Run(2);
    EXPECT_EQ(user->GetLevel(), 1);
    EXPECT_EQ(user->currentRunningStory->value_or(""), "");
    EXPECT_EQ(Join(user->PassCommandIds(), " "), "before x");
}

TEST_F(GameLogic, ABoosterIsFreeInTheLevelThatBringsIt) {
    Fill(VTableManager::GetBooster(), {{{"ID_ID", "a"}, {"ID_UNLOCK_LEVEL", "8"}, {"ID_UNLIMITED_INTRO", "1"}},
                                       {{"ID_ID", "b"}, {"ID_UNLOCK_LEVEL", "8"}, {"ID_UNLIMITED_INTRO", "0"}},
                                       {{"ID_ID", "c"}, {"ID_UNLOCK_LEVEL", "9"}, {"ID_UNLIMITED_INTRO", "1"}}});
    auto free = [&](int level) {
        Send(UserDataProps::Level::Create(level));
        std::string all;
        for (const char* booster : {"a", "b", "c"})
            if (user->m3UserData->IfBoosterUnlimitedInCurrentLevel(booster)) all += booster;
        return all;
    };
    EXPECT_EQ(free(8), "a");
    EXPECT_EQ(free(9), "c");
    EXPECT_EQ(free(10), "");
}

TEST_F(GameLogic, WithoutTheServerThePlayerIsTold) {
    std::string answers;
    auto ask = [&] {
        Send(GameEvents::CheckUserOffline::Create(loose([&](bool on) { answers += on ? "yes " : "no "; })));
    };
    ask();
    EXPECT_EQ(answers, "");
    EXPECT_TRUE(Press(VUIManager::GetTop()->object, "OnFirstButton"));
    EXPECT_EQ(answers, "no ");
    VGameRuntime::SetLoggedIn(true);
    ask();
    EXPECT_EQ(answers, "no yes ");
}

TEST_F(GameLogic, ThePlayerIsAskedBeforeTheGameEnds) {
    Send<GameEvents::GameAskForQuit>();
    EXPECT_EQ(Top(), "Main_Android_Quit_Dialog");
    EXPECT_FALSE(Application::IsQuitting());
    World::Run(1);
    EXPECT_TRUE(Press(VUIManager::GetTop()->object, "OnYes"));
    EXPECT_TRUE(Application::IsQuitting());
}
