#include "engine/data/Json.h"
#include "game/network/VGameNetwork.h"
#include "game/social/SocialMessages.h"
#include "standin/server/Transport.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct LotteryServer : LivePlayer {
    LotteryServer() {
        Clock::SetUtc(DateTime::Of(2026, 3, 3, 4));
        *Network().server.settings.calendar = ParseJson(R"({"gift_money": {"rows": [1], "days": 1, "pause": 1}})");
        LogIn("13800000001");
    }
    static void LogIn(const std::string& mobile) {
        VGameNetwork::EndSession();
        VGameNetwork::LoginBySMS(mobile, Network().server.settings.smsCode);
        World::Run(0.5);
    }
    static Json Answer(const Function<void(VGameNetwork::Answer)>& ask) {
        Json reply;
        ask(loose([&reply](bool ok, std::string body) { reply = ok ? ParseJson(body) : Json(); }));
        World::Run(0.1);
        return reply;
    }
    static std::string Draw(int count) {
        return TextOf(Answer([count](auto answer) { VGameNetwork::Lottery(count, answer); }), "final_key");
    }
    static std::string Winner() {
        return TextOf(Answer([](auto answer) { VGameNetwork::LotteryFinal(answer); }), "uid");
    }
    static void PassDay() { Clock::SetUtc(Clock::Utc().AddDays(1)); }
};
}  // namespace

TEST_F(LotteryServer, EachPacketIsATicketForTheGreatPrize) {
    constexpr int PERIODS = 150, PACKETS = 4, OTHERS = 30;
    const std::string me = VGameNetwork::uid();
    Dict<std::string, int> wins;
    Set<std::string> numbers;
    for (int period = 0; period < PERIODS; ++period) {
        for (int count = 0; count < PACKETS; ++count) numbers.Add(Draw(count));
        EXPECT_EQ(Draw(0), Draw(0)) << "a request that is repeated brings the same one";
        PassDay();
        const std::string winner = Winner();
        EXPECT_EQ(winner, Winner());
        ++wins[winner];
        PassDay();
    }
    EXPECT_GT(numbers.Count(), PERIODS * PACKETS * 0.99) << "some may meet by chance";
    const int expected = PERIODS * PACKETS / (PACKETS + OTHERS);
    EXPECT_NEAR(wins.Get(me), expected, 12);
    EXPECT_GT(wins.Count(), 25) << "of the others each may win";
}

TEST_F(LotteryServer, WhoHasNoPacketWinsNothing) {
    const std::string me = VGameNetwork::uid();
    LogIn("13800000002");
    for (int period = 0; period < 100; ++period) {
        Draw(0);
        PassDay();
        EXPECT_NE(Winner(), me);
        PassDay();
    }
}

TEST_F(LotteryServer, MailsTheGreatPrizeToWhoComesBackDuringTheNextLottery) {
    (*Network().server.settings.lottery)["winner"] = VGameNetwork::uid();
    Draw(0);
    PassDay();
    PassDay();
    int64_t prizes = 0;
    auto count = loose([&prizes](bool, const List<VJson::Mail>& mails) {
        prizes = std::ranges::count(mails, "TID_MAIL_LOTTERY_TITLE", [](auto& mail) { return mail.content.title_id; });
    });
    for (int visit = 0; visit < 2; ++visit) {
        VGameNetwork::LoadMail(count);
        World::Run(0.1);
        EXPECT_EQ(prizes, 1);
    }
}
