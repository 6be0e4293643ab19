// The lottery: its draws at the server, also when an answer is lost, and what follows its end.
#include "engine/data/Json.h"
#include "game/activities/lottery/VGiftMoneyDialog.h"
#include "game/activities/lottery/VGiftMoneyIcon.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/ads/VRvType.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/start/VersionUpdate.h"
#include "game/social/mail/VMailLogic.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/playerdata/Player.h"
#include "tests/game/shop/Customer.h"

namespace {
using Draws = VLotteryHelper;
constexpr const char *PACKETS = "Main_Event_Gift_Money_Dialog", *PRIZE = "Main_Event_Gift_Money_Open_Dialog";

struct Lottery : Customer {
    Lottery() {
        OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 4, 12));
        OnTheCalendar::PutOnCalendar("gift_money", {2721}, 3, 4);
        EarlierRun([] {
            Start();
            ReachLevel(60);
            HearOfFeatures();
            PassTheOpening();
            World::Run(2);
        });
    }
    static VLotteryData& Record() { return Draws::LotteryData(); }
    // Everything that a draw may add to, and what was drawn.
    static std::string Possessions() {
        auto& user = Player();
        return Format("{0} {1} {2} {3}", user.GetCoins(), user.GetGems(), user.energyData->UnlimitedTimeStamp(),
                      ToJson(*user.m3UserData)["_booster"].dump());
    }
    static void LoseAnswers(bool isLost) {
        Network().tamper = nullptr;
        if (!isLost) return;
        Network().tamper = [](WebRequest& request) {
            if (request.url.find("/v2/lottery/") != std::string::npos) request.status = 0;
        };
    }
    static bool Draw() {
        auto answer = std::make_shared<std::optional<bool>>();
        Send(GameEvents::CommitALottery::Create(loose([answer](bool isDrawn, auto, bool) { *answer = isDrawn; })));
        EXPECT_TRUE(RunUntil([&] { return answer->has_value(); }));
        World::Run(1);
        while (Top() == PRIZE) {
            VUIManager::GetTop()->CloseDialog();
            World::Run(1);
        }
        return answer->value_or(false);
    }
    static Ref<VGiftMoneyIcon> Icon() { return VUIManager::GetTop()->object->GetBelow<VGiftMoneyIcon>(true)[0]; }
    static void ClickIcon() {  // with so many events it may be folded away
        Icon()->OnClick();
    }
    static auto GreatPrizes() {  // that the mail has brought
        return std::ranges::count(VGameRuntime::GetLogic<VMailLogic>()->Mails(), "TID_MAIL_LOTTERY_TITLE",
                                  [](auto& mail) { return mail.content.title_id; });
    }
    static void OpenPackets() {
        Draws::ShowEventDialog();
        World::Run(2);
    }
};

struct Winners : Player {};
}  // namespace

TEST_F(Lottery, AnotherOneFollowsAndALostAnswerCostsNothing) {
    for (int period = 0; period < 2; ++period) {
        EarlierRun([&] {
            if (period > 0) OnTheCalendar::Skip(4 * 86400);
            ComeHome();
            ASSERT_TRUE(Record().IsOpen()) << period;
            ASSERT_TRUE(Draws::IsActivityOpening());
            EXPECT_FALSE(Record().KnownResult());
            EXPECT_EQ(Draws::ActivityDayIndex(), 0);
            World::Run(3);  // the day's sign-in is paid
            const std::string before = Possessions();
            LoseAnswers(true);
            EXPECT_FALSE(Draw());
            EXPECT_FALSE(Record().HasCommitedLotteryToday());
            EXPECT_EQ(Possessions(), before);
            LoseAnswers(false);
            EXPECT_TRUE(Draw());
            EXPECT_EQ(Record().LastLotteryIndex(), 1);
            EXPECT_NE(Possessions(), before);
            EXPECT_FALSE(Record().FinalId->empty());
            EXPECT_TRUE(Record().HasClaimedFreeRewardForDay(0));
        });
        // Over midnight the next packet is free again. After the last day the great prize is drawn for half a day, and
        // for another half he can ask who has won it.
        EarlierRun([] {
            OnTheCalendar::Skip(86400);
            ComeHome();
            EXPECT_FALSE(Record().HasCommitedLotteryToday());
            EXPECT_TRUE(Draw());
            EXPECT_TRUE(Record().HasClaimedFreeRewardForDay(1));
            OnTheCalendar::PassDays(1);
            EXPECT_TRUE(Draws::IsActivityOpening());
            OnTheCalendar::Skip(12 * 3600 + 60);
            World::Run(3);
            EXPECT_FALSE(Record().IsOpen());
            EXPECT_TRUE(Draws::IsActivityClearing());
            EXPECT_FALSE(Draw());
            OnTheCalendar::Skip(12 * 3600);
            World::Run(2);
            EXPECT_TRUE(Draws::IsActivityCleared());
            CloseAll();
            LoseAnswers(true);
            ClickIcon();
            World::Run(2);
            EXPECT_EQ(Top(), "Main_Dialog") << "the result is lost on its way";
            LoseAnswers(false);
            ClickIcon();
            World::Run(2);
            ASSERT_EQ(Top(), PACKETS);
            LookAt("lottery_result_waits");
            const std::string before = Possessions();
            Tap("OnClickShowResult");
            EXPECT_NE(Possessions(), before);
            LookAt("lottery_result");
            Tap("OnClose");
            World::Run(2);
            EXPECT_EQ(Top(), "Main_Dialog");
            EXPECT_TRUE(Record().HasFinalResult);
            EXPECT_FALSE(Draws::ShouldPreserveGiftMoneyIcon());
        });
    }
}

TEST_F(Lottery, OneThatFollowsAtOnceIsOpenFromItsFirstDay) {
    OnTheCalendar::PutOnCalendar("gift_money", {2721}, 3, 0);
    ComeHome();
    EXPECT_TRUE(Draw());
    const int first = Record().Id();
    OnTheCalendar::PassDays(3);
    EXPECT_GT(Record().Id(), first);
    EXPECT_EQ(Draws::ActivityDayIndex(), 0);
    EXPECT_TRUE(Draws::IsActivityOpening());
    EXPECT_TRUE(Draw());
    EXPECT_TRUE(Record().HasClaimedFreeRewardForDay(0));
}

TEST_F(Lottery, WhoMissesTheResultIsNotCalledToItLaterButGetsHisPresent) {
    ComeHome();
    EXPECT_TRUE(Draw());
    OnTheCalendar::Skip(2.6 * 86400);
    World::Run(2);
    EXPECT_TRUE(Draws::ShouldPreserveGiftMoneyIcon());
    CloseAll();
    OnTheCalendar::Skip(10 * 3600);
    World::Run(2);
    EXPECT_EQ(Icon()->object->FindBelow<Text>("TxtTime")->text, "开奖结果");
    const int gems = Player().GetGems();
    OnTheCalendar::PassDays(1);
    EXPECT_EQ(Player().GetGems(), gems + 10);
    EXPECT_FALSE(Draws::ShouldPreserveGiftMoneyIcon());
    EXPECT_FALSE(Draws::IsActivityCleared());
    EXPECT_GT(Draws::ActivityPrenoticingCountdown(), 0) << "the next one's";
}

TEST_F(Lottery, ItsIconGoesADayAfterTheLastOneAlsoWhenTheResultIsUnknown) {
    OnTheCalendar::PutOnCalendar("gift_money", {2721}, 3, 400);
    ComeHome();
    EXPECT_TRUE(Draw());
    LoseAnswers(true);
    for (const bool isShown : {true, false}) {
        OnTheCalendar::PassDays(isShown ? 3 : 1);
        EXPECT_TRUE(Record().IsResultAwaited());
        EXPECT_EQ(Icon()->object->ActiveItself(), isShown);
    }
}

TEST_F(Lottery, WhoWinsWhileHeIsAwayGetsHisMail) {
    ComeHome();
    EXPECT_TRUE(Draw());
    (*Server().settings.lottery)["winner"] = Player().GetUserId();
    OnTheCalendar::PassDays(4);
    Send<GameEvents::MailFetchFromServer>();
    World::Run(1);
    EXPECT_EQ(GreatPrizes(), 1);
}

// The first answer is lost each time.
TEST_F(Lottery, WhoMissesTheResultGetsTheGreatPrizeOrAPresentWheneverHeComesBack) {
    ComeHome();
    EXPECT_TRUE(Draw());
    auto comeBackAfter = [](int days, bool hasWon) {
        (*Server().settings.lottery)["winner"] = hasWon ? Player().GetUserId() : "2001";
        int presents = 0;
        VEventManager::Instance()->Listen<BiEvents::VGB_SendAddItemBi>([&presents](auto& e) {
            constexpr int gems = 2;  // are a part of it
            presents += e.reason == "pop_up" && e.itemId == gems;
        });
        LoseAnswers(true);
        OnTheCalendar::PassDays(days);
        EXPECT_EQ(presents, 0);
        LoseAnswers(false);
        for (int login = 0; login < 2; ++login) {
            Send<GameEvents::LoginFinished>();
            World::Run(2);
            Send<GameEvents::MailFetchFromServer>();
            World::Run(1);
            EXPECT_EQ(GreatPrizes(), hasWon) << days;
            EXPECT_EQ(presents, !hasWon) << days;
        }
        return std::string();
    };
    for (const int days : {4, 8, 12, 36})  // in a pause, and while another one runs
        for (const bool hasWon : {true, false}) InACopy([&] { return comeBackAfter(days, hasWon); }, true);
}

TEST_F(Lottery, AVideoIsWorthADrawWhateverHappensAfterIt) {
    EarlierRun([] {
        ComeHome();
        OpenPackets();
        ASSERT_EQ(Top(), PRIZE) << "today's packet opens by itself";
        LookAt("lottery_packet");
        Tap("OnClickOpen");
        LookAt("lottery_prize");
        Tap("OnClose");
        ASSERT_EQ(Top(), PACKETS);
        Device().hasAdverts = true;
        ASSERT_TRUE(RunUntil([] { return GameUtils::CheckRvAvailable(VRvType::giftMoney); }));
        World::Run(2);
        LookAt("lottery");
        LoseAnswers(true);
        Tap("OnClicked");
        EXPECT_TRUE(RunUntil([] { return IsShown("网络未连接，无法抽奖"); }, 6));
        World::Run(3);
        EXPECT_EQ(Record().OwedDraws, 1);
        EXPECT_EQ(Record().LastLotteryIndex(), 1);
    });
    ComeHome();
    const std::string before = Possessions();
    OpenPackets();
    ASSERT_EQ(Top(), PRIZE);
    EXPECT_NE(Possessions(), before);
    EXPECT_EQ(Record().OwedDraws, 0);
    EXPECT_EQ(Record().LastLotteryIndex(), 2);
    EXPECT_FALSE(Record().HasChanceNow()) << "not before the pause is over";
    int draws = 2;
    for (; draws < 9; ++draws) {
        OnTheCalendar::Skip(700);
        if (!Draw()) break;
    }
    EXPECT_EQ(draws, 4) << "one is free, three for videos";
}

TEST_F(Lottery, APrizeOfTheRealWorldHasACode) {
    (*Server().settings.lottery)["prizes"] = {{{"id", 2000000002}, {"count", 1}, {"weight", 1}, {"isInKind", true}}};
    ComeHome();
    OpenPackets();
    ASSERT_EQ(Top(), PRIZE);
    EXPECT_FALSE(Record().CdKey->empty());
    Tap("OnClickOpen");
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_CODE_GIFT_MONEY_REWARD_DESC3", *Record().CdKey)));
    LookAt("lottery_in_kind");
    Tap("OnClose");
    TapOn(VUIManager::GetTop()->object->FindBelow("goGiftMoneyRoot[2]"));
    World::Run(0.5);
    LookAt("lottery_own_win");
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_CODE_GIFT_MONEY_UNOPEN")));
    Tap("OnClose");

    (*Server().settings.lottery)["winner"] = Player().GetUserId();
    OnTheCalendar::Skip(2.6 * 86400);
    World::Run(3);
    CloseAll();
    Draws::ShowEventDialog();
    World::Run(1);
    LookAt("lottery_drawing");
    Tap("OnClose");
    OnTheCalendar::Skip(43200);
    World::Run(3);
    CloseAll();
    ClickIcon();
    World::Run(2);
    Tap("OnClickShowResult");
    LookAt("lottery_won");
    EXPECT_EQ(GreatPrizes(), 1);
    Send(GameEvents::QueryFinalLotteryResult::Create(true, {}));
    Send<GameEvents::MailFetchFromServer>();
    World::Run(1);
    EXPECT_EQ(GreatPrizes(), 1);
}

TEST_F(Lottery, AnOpenScreenFollowsItsDaysAndItsEnd) {
    const auto part = [](const char* name) { return VUIManager::FindDialogByName(PACKETS)->object->FindBelow(name); };
    ComeHome();
    OpenPackets();
    VUIManager::GetTop()->CloseDialog();  // the prize
    World::Run(1);
    EXPECT_TRUE(part("goOngoing")->Active());
    OnTheCalendar::Skip(2.6 * 86400);
    World::Run(2);
    EXPECT_FALSE(part("goOngoing")->Active());
    LookAt("lottery_over_while_open");
    EXPECT_FALSE(part("goCheckResult")->Active());
    LoseAnswers(true);
    OnTheCalendar::Skip(10 * 3600);
    World::Run(3);
    EXPECT_FALSE(part("goCheckResult")->Active());
    LoseAnswers(false);
    EXPECT_TRUE(RunUntil([&] { return part("goCheckResult")->Active(); }, 12)) << "he has waited for the result";
    Tap("OnClickShowResult");
    EXPECT_TRUE(Record().HasFinalResult);
}

TEST_F(Lottery, HasOneTipAtATime) {
    ComeHome();
    OpenPackets();
    VUIManager::GetTop()->CloseDialog();  // the prize
    World::Run(1);
    const auto packets = VUIManager::GetTop()->object->GetBelow<VGiftMoneyPacket>();
    std::string tips;
    for (int tapped : {1, 2, 2}) {
        packets[tapped]->OnClick();
        for (const auto& packet : packets) tips += packet->object->FindBelow("goGiftMoneyTip")->Active() ? "1" : "0";
        tips += " ";
    }
    EXPECT_EQ(tips, "010 001 000 ");
}

TEST_F(Lottery, ExplainsItselfAndIsAnnounced) {
    ComeHome();
    OpenPackets();
    Tap("OnClickOpen");
    CloseAll();
    OpenPackets();
    Tap("OnClickHelp");
    LookAt("lottery_help");
    CloseAll();
    OnTheCalendar::Skip(2 * 86400);
    World::Run(2);
    EXPECT_TRUE(Draw());
    Device().hasAdverts = false;
    OnTheCalendar::Skip(4 * 86400 + 8 * 3600);
    World::Run(3);
    CloseAll();
    ASSERT_TRUE(Draws::IsActivityPrenoticing());
    LookAt("lottery_announced");
    ClickIcon();
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Event_Pre_Notice_Dialog");
    LookAt("lottery_notice");
}

TEST_F(Winners, AreMoreFromHourToHourAndOthersOnTheNextDay) {
    const auto count = [] { return Draws::DumpFakeLotteryInfo().Count(); };
    const auto listAt = [](int minute) {
        Clock::SetUtc(GameDate::Of(2026, 3, 4).Utc().AddSeconds(minute * 60));
        Draws::AddFakeLotteryInfoWhenDue();
    };
    constexpr int day = 24 * 60;
    for (int minute = 0; minute < day; ++minute) listAt(minute);
    EXPECT_GT(count(), 40);
    for (auto [prize, aDay] : {std::pair(2000000001, 5), {2000000002, 10}, {2000000003, 50}})
        EXPECT_EQ(std::ranges::count(Draws::DumpFakeLotteryInfo(), prize, &Draws::FakeLotteryInfo::ItemId), aDay - 1)
            << "the last one may be his";
    listAt(day);
    EXPECT_EQ(count(), 1);
    user->SetUserId("123456789");
    Draws::AddNewRealLotteryInfo(2000000002);
    EXPECT_EQ(std::ranges::count(Draws::DumpFakeLotteryInfo(), "123***789",
                                 [](auto& one) { return Draws::MaskedId(one.UserId); }),
              1);
}
