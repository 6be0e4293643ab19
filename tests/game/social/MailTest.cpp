#include "game/social/mail/VMailLogic.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/EnergyData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/social/mail/VMainInboxDialog.h"
#include "game/social/mail/VUserMailData.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/PlayersText.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/game/account/Accounts.h"

struct Mails : RealGame {
    static constexpr int gem = 2, energy = 3, sofa = 101;  // of the table item
    static VMailLogic& Inbox() { return *VGameRuntime::GetLogic<VMailLogic>(); }
    static void Arrive() {
        Start();
        PassTheOpening();
        World::Run(5);
        VUIManager::ClearDialogsTillLevel(1);
    }
    static void OpenInbox() {
        auto notebook = VUIManager::PushDialog<VMainManageDialog>("Main_Manage_Dialog");
        World::Run(1);
        notebook->OnClickChangeTab("Inbox");
        World::Run(1);
    }
    void LoseNewMail() {
        Network().tamper = [](WebRequest& request) {
            if (request.url.ends_with("/get_new_mail")) request.status = 0;
        };
    }
    static void SendToOneself(const std::string& title, List<VJson::MailDataReward> rewards,
                              const std::string& type = "system") {
        auto content = Shared<VJson::MailContent>::Make();
        content->type = type;
        content->title = title;
        content->data.emplace().rewards = std::move(rewards);
        Send(GameEvents::MailSend::Create(content, Player().GetUserId()));
        World::Run(1);
        Send<GameEvents::MailFetchFromServer>();
        World::Run(1);
    }
    static std::string NumbersOnTabs() {
        std::string numbers;
        for (auto& text : World::Find<VMainInboxDialog>()->object->FindBelow("pages")->GetBelow<Text>(false))
            if (!text->text.empty() && std::isdigit(text->text[0])) numbers += text->text + " ";
        return numbers;
    }
    static int64_t Gems() { return Player().GetGems(); }
};

TEST_F(Mails, APlayerReadsCollectsAndDeletes) {
    Arrive();
    EXPECT_EQ(Inbox().GetMailCount(), 3);
    OpenInbox();
    Shot("mail_inbox");
    EXPECT_EQ(NumbersOnTabs(), "3 ");
    ExpectUsable(VUIManager::GetTop());
    const int64_t gems = Gems();
    TapOn("桂奶奶的信");
    World::Run(1);
    Shot("mail_with_rewards");
    ExpectUsable(VUIManager::GetTop());
    TapOn("领取");
    World::Run(1);
    EXPECT_EQ(Gems(), gems + 5);
    EXPECT_EQ(Inbox().GetMailCount(), 2);
    EXPECT_EQ(NumbersOnTabs(), "2 ");

    TapOn("小屋来信");
    World::Run(1);
    Shot("mail_with_link");
    ExpectUsable(VUIManager::GetTop());
    std::string opened;
    Application::openUrl = loose([&](const std::string& url) { opened = url; });
    TapOn("打开链接");
    EXPECT_EQ(opened, "https://example.com/");
    TapOn("确定");
    World::Run(1);
    EXPECT_EQ(Inbox().GetMailCount(), 1);
    for (const char* title : {"小屋来信", "有位邻居想认识你"}) {
        TapOn(title);
        World::Run(1);
        TapOn("删除");
        World::Run(1);
    }
    Shot("mail_empty");
    EXPECT_TRUE(IsShown("信箱里还没有邮件"));
    Send<GameEvents::MailFetchFromServer>();
    World::Run(2);
    EXPECT_TRUE(Inbox().Mails().empty());
}

TEST_F(Mails, ThatComeWhileHeLooksStandInTheList) {
    Arrive();
    OpenInbox();
    TapOn("全部领取");  // so that there is room for it
    SendToOneself("刚写好的信", {});
    EXPECT_TRUE(IsShown("刚写好的信"));
}

TEST_F(Mails, ArePaidOnceThoughTheServerNeverHearsOfIt) {
    EarlierRun([&] {
        Arrive();
        OpenInbox();
        Network().isDown = true;
        TapOn("全部领取");
        World::Run(2);
    });
    Arrive();
    EXPECT_EQ(Gems(), VGameRuntime::GameConfig()->InitGem + 5);
    EXPECT_EQ(Inbox().Mails().Count(), 2);
    for (const VJson::Mail& mail : Inbox().Mails()) EXPECT_FALSE(VMainMailPage::HasItems(mail));
}

TEST_F(Mails, ThoseThatThePhoneKeepsAreAnnouncedWithoutTheServer) {
    EarlierRun([] { Arrive(); });
    LoseNewMail();
    Arrive();
    EXPECT_EQ(Inbox().GetMailCount(), 3);
    EXPECT_TRUE(VMenuButtonManager::Instance().GetState(VMenuButtonId::MAIL).notify);
}

TEST_F(Mails, ThatHaveExpiredAreNeitherCountedNorShown) {
    Arrive();
    Network().isDown = true;
    SkipTime(VMailLogic::SecondsLeft(Inbox().Mails()[0]));
    EXPECT_EQ(Inbox().GetMailCount(), 0);
    OpenInbox();
    EXPECT_TRUE(IsShown("信箱里还没有邮件"));
}

// The device keeps them for whoever played last.
TEST_F(Mails, OfAnotherAccountAreNotShown) {
    EarlierRun([&] {
        Arrive();
        EXPECT_FALSE(Inbox().Mails().empty());
        const std::string cache = dataFolder + "/mail" + VPlatformUtils::Instance().GetUUID();
        World::Run(1);
        Files::Write(cache, Replace(Files::Read(cache).value_or(""), Player().GetUserId(), "77"));
    });
    LoseNewMail();
    Arrive();
    EXPECT_TRUE(Inbox().Mails().empty());
}

// The row of a collected mail shows the next one at once.
TEST_F(Mails, AnalyticsHearOfTheMailThatWasCollected) {
    Arrive();
    VJson::MailContent content;
    content.type = "system";
    List<VJson::Mail> mails;
    for (const char* title : {"第一封信", "第二封信"}) {
        content.title = title;
        content.message_params = Json{{"of", title}};
        mails.push_back({title, "", content, false, 0, Inbox().Mails()[0].expired_time});
    }
    OpenInbox();
    World::Find<VMainInboxDialog>()->Init(mails);
    World::Run(0.5);
    List<std::string> reported;
    VEventManager::Instance()->Listen<BiEvents::VGB_RankReward>(
        [&](auto& e) { reported.push_back(TextOf(*e.selfRank, "of")); });
    TapOn("第一封信");
    EXPECT_EQ(reported, List<std::string>{"第一封信"});
}

TEST_F(Mails, FurnitureThatHeHasIsPaidInCoins) {
    Arrive();
    auto collect = [] {
        OpenInbox();
        TapOn("全部领取");
        World::Run(3);
    };
    collect();  // what he had already
    VUIManager::ClearDialogsTillLevel(1);
    int64_t coins = 0;
    for (const char* dialog : {"Main_Furniture_Guide_Dialog", "Common_Get_Reward_Dialog"}) {
        coins = Player().GetCoins();
        SendToOneself("一张沙发", {{sofa, 1}});
        collect();
        ASSERT_TRUE(IsOpen(dialog)) << VUIManager::DumpUIStack();
        Shot(std::string("mail_") + dialog);
        ExpectUsable(VUIManager::GetTop());
        VUIManager::ClearDialogsTillLevel(1);
        World::Run(1);
    }
    EXPECT_EQ(Player().GetCoins() - coins, VGameRuntime::GameConfig()->MailFurnitureExchangeCoin);
}

TEST_F(Mails, FriendsGiveNoMoreEnergyADayThanItsLimit) {
    Arrive();
    SendToOneself("<b>一</b>", {{gem, 3}});
    EXPECT_EQ(Inbox().Mails().Count(), 4);
    Player().userMailData->TodayReceivedEnergy = 4;
    Player().energyData->DecreaseEnergy(4);
    const int before = Player().energyData->curValue();
    for (int i = 0; i < 2; ++i) SendToOneself("", {{energy, 1}}, "friend_energy");
    OpenInbox();
    Shot("mail_energy");
    TapOn("全部领取");
    World::Run(0.3);
    EXPECT_TRUE(IsShown("今天领取的好友体力已达上限"));
    TapOn("好友");
    World::Run(0.5);
    Shot("mail_friends");
    EXPECT_EQ(Player().energyData->curValue(), before + 1);
    EXPECT_EQ(Player().userMailData->TodayReceivedEnergy, 5);
    EXPECT_EQ(Inbox().Mails().Count(), 3);
}

TEST_F(Mails, OthersTextsAreShownAsTheyAreWrittenAndHaveAPage) {
    Arrive();
    VJson::MailContent content;
    content.type = "friend";
    content.title = "<size=90>你好";
    content.message = "<b>看这里</b> <url>https://example.com/</url>";
    content.from = {"2003", "<b>小明", ""};
    List<VJson::Mail> mails;
    for (const char* type : {"friend", "guild_help"}) {
        content.type = type;
        mails.push_back({type, "", content, false, 0, Inbox().Mails()[0].expired_time});
    }
    OpenInbox();
    World::Find<VMainInboxDialog>()->Init(mails);
    World::Run(0.5);
    Shot("mail_of_players");
    EXPECT_TRUE(IsShown(PlayersText(content.title)));
    TapOn(PlayersText(content.title));
    World::Run(1);
    Shot("mail_of_player");
    EXPECT_TRUE(IsShown(PlayersText("<b>看这里</b> ") + "<color=#0765cdff>https://example.com/</color>"));
}

TEST_F(Mails, OthersNameOnlyTextsThatTheGameHas) {
    Arrive();
    VJson::MailContent content;
    content.type = "friend";
    content.title_id = content.message_id = "<size=300>\n你好";
    content.message_params = Json{{"p", Json::array({Json::array({"<size=300>"}), 2003})}};
    content.from = {"2003", "小明", ""};
    VJson::MailContent known = content;
    known.title_id = "TID_MAIL_FRIEND_TITLE";
    known.message_id = "TID_MAIL_FRIEND_TEXT";
    OpenInbox();
    const int end = Inbox().Mails()[0].expired_time;
    World::Find<VMainInboxDialog>()->Init({{"1", "", content, false, 0, end}, {"2", "", known, false, 0, end}});
    World::Run(0.5);
    const std::string title = "有位邻居想认识你";
    EXPECT_TRUE(IsShown(title));
    auto showsTheirSize = [] {
        const auto& top = VUIManager::GetTop()->object;
        return std::ranges::any_of(top->GetBelow<Text>(),
                                   [](auto& text) { return text->text.find("<size=300>") != std::string::npos; });
    };
    EXPECT_FALSE(showsTheirSize());
    TapOn(title);
    World::Run(1);
    Shot("mail_of_player_by_id");
    EXPECT_FALSE(showsTheirSize());
}

TEST_F(Mails, EachPrizeByPostKeepsItsMail) {
    Arrive();
    const std::string firstPrize = "20";
    for (int i = 0; i < 2; ++i) Send(GameEvents::CreateFakeGiftMoneyMail::Create(10));
    Send(GameEvents::MailConsumeOne::Create(firstPrize));
    Send(GameEvents::CreateFakeGiftMoneyMail::Create(10));
    Send<GameEvents::MailFetchFromServer>();
    World::Run(2);
    List<std::string> ids;
    for (const VJson::Mail& mail : Inbox().Mails())
        if (mail.id.starts_with(firstPrize)) ids.push_back(mail.id);
    EXPECT_EQ(ids, (List<std::string>{"20-2", "20-3"}));
}

namespace {
struct MailsOfTwo : Accounts {};
}  // namespace

TEST_F(MailsOfTwo, TheNextPlayerGetsHisThoughTheLastOnesAreOnTheirWay) {
    SkipOpening();
    StartSettled();
    SignIn(Number);
    Settle();
    const std::string last = Player().GetUserId();
    const WebRequest* held = nullptr;
    Network().holds = [&](const WebRequest& request) {
        if (!held && request.url.ends_with("/get_new_mail")) held = &request;
        return held == &request;
    };
    Send<GameEvents::MailFetchFromServer>();
    World::Run(1);
    LogOut();
    ASSERT_TRUE(RunUntil([&] { return VGameRuntime::HasLoggedIn() && Player().GetUserId() != last; }, 10));
    World::Run(1);
    EXPECT_FALSE(VGameRuntime::GetLogic<VMailLogic>()->Mails().empty());
}

TEST(MailMessages, SendersTravelEscaped) {
    VJson::MailContent content;
    content.from = {"7", "a b\\c\n(小明)", "12"};
    VJson::MailContent read;
    read.FromJson(content.WriteJson());
    EXPECT_EQ(read.from->name, content.from->name);
    EXPECT_EQ(TextOf(content.WriteJson()["from"], "name"), "a\\ b\\\\c\\n\\(小明\\)");
}
