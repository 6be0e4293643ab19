// A mother and two children take turns on two phones. She and the girl have numbers, and the boy plays as a guest of
// the first phone. They hand a phone on in the middle of a purchase, a flying reward or an upload, the game is killed
// at times, and sessions end. What each has done is noted in his record: whoever comes back, on either phone, finds all
// of it, and nothing of the others.
//   FAMILY_SEED=3 FAMILY_TURNS=100 ./test Family
#include <random>

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/social/IdentityCache.h"
#include "game/network/VGameNetwork.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "tests/Pass.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/shop/Customer.h"
#include "tests/journeys/Ledger.h"
#include "tests/journeys/LongRun.h"

namespace {
constexpr int product = Customer::fewGems;

struct Somebody {
    std::string name, number;  // without one he is a guest
    int level = 1, purchases = 0;
    List<std::string> deeds = {};
    std::string savedOnlyOn = {};  // this phone: the cloud may not have all of it yet
};

enum class Deed { WinsALevel, Buys, GetsAReward, Orders, Count };
enum class End { IsKilled, IsKilledAtOnce, LogsOut, LogsOutOffline, Count };

struct Turn {
    std::string phone;
    List<Deed> deeds;
    End end;
};

struct Family : Accounts {
    static constexpr const char *phones[] = {"one", "two"}, *phoneOfTheGuest = phones[0];

    // Each begins on a phone of his own: a new number takes the game of the phone's guest along.
    Family() {
        for (const Somebody& one : all) {
            UseDevice(one.number.empty() ? phoneOfTheGuest : one.name);
            EarlierRun([&] {
                SkipOpening();
                StartSettled();
                if (!one.number.empty()) SignIn(one.number);
                Settle();
            });
        }
    }

    // Of an enumeration, one that stands before `count`.
    template <class T> T Any(T count) { return static_cast<T>(chance() % static_cast<unsigned>(count)); }

    Turn Plan(const Somebody& who) {
        const bool isGuest = who.number.empty();
        Turn turn{isGuest ? phoneOfTheGuest : phones[Any(2)], {}, Any(isGuest ? End::LogsOut : End::Count)};
        if (!who.savedOnlyOn.empty()) turn.phone = who.savedOnlyOn;
        for (int more = Any(3); more > 0; --more) turn.deeds.push_back(Any(Deed::Orders));
        turn.deeds.push_back(Any(Deed::Count));
        // What is paid later may come to her other phone. With unsent play here, that is a reason to ask her.
        if (turn.deeds.back() == Deed::Orders) turn.end = isGuest ? End::IsKilled : End::LogsOut;
        return turn;
    }

    // ---- within a run ----

    static void ComeToPlay(const Somebody& who) {
        StartSettled();
        const std::string before = IdentityCache::Load().mobile;
        const bool isRefused = VGameNetwork::login.IsRefused();
        if (before == who.number && !isRefused) return;
        if (!before.empty() && (!isRefused || who.number.empty())) LogOut();
        if (who.number.empty()) return;
        SignIn(who.number);
        if (IsOpen("Main_Data_Confirm_Dialog")) Press("Main_Data_Confirm_Dialog", "OnConfirm");
        Settle();
        EXPECT_FALSE(IsOpen("Main_Data_Change_Dialog")) << "she has only played on elsewhere";
    }

    static int Purchases() { return Player().iapData->GetProductBuyCount(product); }
    void ExpectAllOf(const Somebody& who) const {
        EXPECT_TRUE(RunUntil([&] { return Purchases() == who.purchases; })) << Purchases() << ", not " << who.purchases;
        EXPECT_EQ(Join(Player().PassCommandIds(), " "), Join(who.deeds, " "));
        EXPECT_EQ(Player().GetLevel(), who.level);
        const Json had = ParseJson(Files::Read(Possessions(who)).value_or("{}"));
        Ledger::Counts has = Ledger::Possessions();
        for (auto& [what, count] : had.items()) EXPECT_GE(has[what], count.get<int64_t>()) << what;
    }

    void Do(Deed deed) const {
        if (deed == Deed::WinsALevel) Send(GameEvents::FinishM3Level::Create(Player().GetLevel()));
        if (deed == Deed::Buys) Customer::Buy(product);
        if (deed == Deed::GetsAReward) Send(GameEvents::UserAddItemWithAnim::Create(VItemType::COIN, 50, "chest"));
        if (deed == Deed::Orders) Files::Write(order, Customer::Order(product));
    }

    static void Leave(End end) {
        if (end == End::IsKilled) Settle();
        if (end == End::IsKilledAtOnce) World::Frame();
        if (end == End::LogsOutOffline) SwitchServer(false);
        if (end == End::LogsOut || end == End::LogsOutOffline) LogOut();
    }

    // ---- between them ----

    // In the store's own app: somebody else may have the phone by then.
    void PayWhatWasOrdered() const {
        if (auto id = Files::Read(order)) Customer::MarkPaid(*id);
        Files::Delete(order);
    }
    static void ForgetSession() { Server().accounts.Unlink("token:" + Secrets.GetString(IdentityCache::SessionToken)); }

    std::string Possessions(const Somebody& who) const { return dataFolder + "/possessions-" + who.name; }
    const std::string order = dataFolder + "/order";
    std::mt19937 chance{Setting("FAMILY_SEED", 1u)};
    List<Somebody> all{{"mum", "19900000001"}, {"ann", "19900000002"}, {"ben", ""}};
};
}  // namespace

TEST_F(Family, EachFindsHisOwnGame) {
    const int turns = Setting("FAMILY_TURNS", 25);
    for (int number = 0; number < turns && !HasFailure(); ++number) {
        Somebody& who = all[Any(all.Count())];
        const Turn turn = Plan(who);
        SCOPED_TRACE(Format("turn {0}: {1} on phone {2}", number, who.name, turn.phone));
        UseDevice(turn.phone);
        const std::string mark = Format("{0}{1}", who.name, number);
        EarlierRun([&] {
            ComeToPlay(who);
            ExpectAllOf(who);
            Player().SetPassCommandId(mark);
            for (const Deed deed : turn.deeds) Do(deed);
            Files::Write(Possessions(who), PrintJson(Ledger::Possessions()));
            Leave(turn.end);
        });
        who.deeds.push_back(mark);
        for (const Deed deed : turn.deeds) {
            who.level += deed == Deed::WinsALevel;
            who.purchases += deed == Deed::Buys || deed == Deed::Orders;
        }
        const bool isSent = turn.end == End::IsKilled || turn.end == End::LogsOut;
        who.savedOnlyOn = isSent ? "" : turn.phone;
        PayWhatWasOrdered();
        if (Any(3) == 0) ForgetSession();
        SkipTime(3600.0 * Any(40));
    }
}
