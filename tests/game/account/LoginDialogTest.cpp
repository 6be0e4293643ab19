#include "game/account/login/VMainLoginDialog.h"

#include "game/account/login/VMainLoginSelectDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/defs/VTableString.h"
#include "game/ui/VUIManager.h"
#include "tests/Hearing.h"
#include "tests/Looks.h"

struct LoginDialog : Game, Hearing {
    LoginDialog() {
        Preferences.SetInt(VUserData::MOVIE_PLAYED_KEY, 1);
        Hear<GameEvents::StartLogin>("login");
        Hear<GameEvents::GameStart>("start");
        Hear<GameEvents::LoginUIClosed>("closed");
        Hear<GameEvents::FromLogoutLoginDialogClose>("closed after logout");
        Hear<GameEvents::PlayHomeMusic>("music");
        Hear<GameEvents::RetriggerEnterHomeStory>("story");
    }
    static Ref<VMainLoginDialog> Open(VLoginOpenScene scene) {
        auto d = VUIManager::PushDialog<VMainLoginDialog>("Main_Login_Dialog");
        d->Init(scene);
        return d;
    }
    static Ref<SceneObject> Node(const char* name) { return VUIManager::GetTop()->object->FindBelow(name); }
    static float Bar() { return Node("progressBar")->Get<Image>()->fill; }
};

TEST_F(LoginDialog, FillsItsBarAndEndsOnce) {
    auto d = Open(VLoginOpenScene::FromStart);
    bool filled = false;
    d->ProgressAction(0.9f, 2, loose([&] { filled = true; }));
    World::Run(1);
    EXPECT_NEAR(Bar(), 0.45f, 0.02f);
    EXPECT_FALSE(filled);
    World::Run(1.1);
    EXPECT_TRUE(filled);
    d->SetLoadingProgress(0.5f);
    EXPECT_FLOAT_EQ(Bar(), 0.95f);
    d->SetLoadingProgress(1);
    EXPECT_TRUE(IsShown("100%"));
    bool finished = false;
    d->FinishAnim(loose([&] { finished = true; }));
    World::Run(2);
    EXPECT_TRUE(finished);
    EXPECT_EQ(heard, "login; start");
}

TEST_F(LoginDialog, EndsOnlyAfterItsFirstClip) {
    auto d = Open(VLoginOpenScene::FromStart);
    d->FinishAnim({});
    World::Run(1);
    EXPECT_EQ(heard, "");
    World::Run(2);
    EXPECT_EQ(heard, "login; start");
}

TEST_F(LoginDialog, IsTidyAndShowsATipAtATime) {
    auto d = Open(VLoginOpenScene::FromStart);
    d->ProgressAction(0.9f, 2, {});
    auto shown = [] {
        std::string tips;
        for (auto name : {"goArrayTips[0]", "goArrayTips[1]", "goArrayTips[2]"})
            tips += Node(name)->Active() ? '1' : '0';
        return tips;
    };
    for (auto [until, tips] : {std::pair{2.9, "000"}, {3.2, "100"}, {6.2, "010"}, {10.2, "001"}, {20., "001"}}) {
        World::Run(until - Clock::realTime);
        EXPECT_EQ(shown(), tips) << until;
        ExpectUsable(VUIManager::GetTop());
    }
    EXPECT_TRUE(IsShown("正在布置房间") && IsShown("90%") && IsShown("适龄提示"));
}

TEST_F(LoginDialog, OffersTheWaysAfterALogout) {
    VGameRuntime::server.AreKnown = true;  // until then nobody knows whether a mobile login may be offered
    LoadTexts();
    VEventManager::Instance()->Listen<GameEvents::CheckLastLoginState>([](auto& e) { e.callBack(false, true, false); });
    auto d = Open(VLoginOpenScene::FromLogout);
    World::Run(3);
    Shot("login_after_logout");
    ExpectUsable(d);
    EXPECT_TRUE(IsShown("游客登录") && IsShown("手机登录"));
    EXPECT_FALSE(IsShown("苹果登录") || IsShown("渠道登录")) << "this channel has none";
    EXPECT_TRUE(Node("lastMobileLoginTipObj")->Active());
    EXPECT_FALSE(Node("lastGuestLoginTipObj")->Active());
    EXPECT_TRUE(IsShown("已绑定手机"));
    EXPECT_TRUE(VMainLoginDialog::isLogoutIng());

    for (auto way : {"goAppleSignIn", "goOppoSignIn"}) Node(way)->SetActive(true);
    World::Frame();
    Shot("login_all_ways");
    ExpectUsable(d);

    TapOn("游客登录");
    EXPECT_FALSE(VMainLoginDialog::isLogoutIng());
    World::Run(1);
    EXPECT_FALSE(d);
    EXPECT_EQ(heard, "music; story; closed; closed after logout");
}

// Its texts stand in the template, since they are shown before the tables are read.
TEST_F(LoginDialog, TellsWhomTheGameIsFor) {
    Open(VLoginOpenScene::FromStart);
    World::Run(2);
    TapOn("适龄提示");
    World::Run(0.5);
    ASSERT_EQ(VUIManager::GetTop()->dialogName, "Main_Age_Labeling_Dialog");
    Shot("age");
    EXPECT_TRUE(IsShown("游戏设有实名认证。未成年人的游戏时间和充值金额，都会按照国家的规定受到限制。"));
    ExpectUsable(VUIManager::GetTop());
    TapOn(VUIManager::GetTop()->object->GetBelow<Button>()[0]->object);
    World::Run(0.5);
    EXPECT_EQ(VUIManager::GetDialogDepth(), 1);
}

TEST_F(LoginDialog, WaitsForTheMovie) {
    Preferences.SetInt(VUserData::MOVIE_PLAYED_KEY, 0);
    auto d = Open(VLoginOpenScene::FromStart);
    World::Run(4);
    EXPECT_FALSE(IsShown("跳过")) << "it is too early to skip";
    d->OnSkipMovie();
    ASSERT_TRUE(Node("skipButton"));
    EXPECT_FALSE(Node("goArrayTips[0]")->Active() || Node("loopingAudio")->Get<AudioSource>()->IsPlaying());
    d->OnMovieEnd();
    World::Run(3.1);
    EXPECT_TRUE(Node("goArrayTips[0]")->Active());
    EXPECT_FALSE(Node("movieBg")->Active());
}

TEST_F(LoginDialog, HidesTheMiddleOfANumber) {
    Fill(VTableManager::GetString(), {{{"ID_ID", "TID_CODE_LOGINING_NUM"}, {"ID_CHS", "{0}"}}});
    auto d = Open(VLoginOpenScene::FromNowhere);
    for (auto [mobile, apple, shown] : {std::tuple{"13812345678", "", "138****5678"},
                                        {"138", "", "138****"},
                                        {"138123456", "", "138****56"},
                                        {"", "someone", "someone"}}) {
        d->ShowLoginOngoing(mobile, apple);
        EXPECT_EQ(Node("txtLoginInfo")->Get<Text>()->text, shown);
    }
}

TEST_F(LoginDialog, TheOfferOfAnAccountClosesWhenItIsTaken) {
    LoadTexts();
    Open(VLoginOpenScene::FromLogout);
    auto d = VUIManager::PushDialog<VMainLoginSelectDialog>("Main_Login_Select_Dialog", {.isTop = true});
    World::Run(2);
    Shot("login_select");
    ExpectUsable(d);
    TapOn("游客登录");
    EXPECT_EQ(heard, "") << "it keeps touches off the screen behind it";
    Hear<GameEvents::ShowMobileLoginDialogOnTop>("mobile");
    TapOn("登录");
    EXPECT_EQ(heard, "mobile");
    Send(GameEvents::SocialConfirmLogInSMS::Create(false, "", {}));
    EXPECT_TRUE(VUIManager::IsDialogShow(d));
    Send(GameEvents::SocialConfirmLogInSMS::Create(true, "", {}));
    EXPECT_FALSE(VUIManager::IsDialogShow(d));
}
