// Somebody signs in on a phone on which another one has played, or he himself. Wherever the game is killed meanwhile,
// each finds his own game, and nobody another one's.
#include <fcntl.h>
#include <unistd.h>

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/VAccountManager.h"
#include "game/account/choice/VMainDataConfirmDialog.h"
#include "game/account/social/IdentityCache.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "tests/game/shop/Customer.h"
#include "tests/journeys/Branches.h"

// ---- a kill between two changes of what the phone keeps ----

static int changesUntilKill = -1;  // none
static void (*killNow)();

// In the place of the system's, which moves each file that the game has written to its name.
extern "C" int rename(const char* from, const char* to) noexcept {
    const std::string_view path = to;
    const bool isPhones =
        path.find("/userData") != path.npos || path.ends_with("/preferences.json") || path.ends_with("/secrets.json");
    if (isPhones && changesUntilKill >= 0 && changesUntilKill-- == 0) killNow();
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}

namespace {
constexpr int product = 1;
constexpr const char *newNumber = "19900000009", *others = standin::Server::ReadyMobile;
constexpr const char* question = "Main_Data_Confirm_Dialog";

struct GameOf {
    int level, purchases;
    bool operator==(const GameOf&) const = default;
};
std::ostream& operator<<(std::ostream& out, const GameOf& game) {
    return out << "level " << game.level << " with " << game.purchases << " purchases";
}
constexpr GameOf his{5, 1}, aNewPlayers{1, 0}, theOthers{6, 0};

enum class Before { EndedSession, LogOut };
struct SignInOnHisPhone {
    const char* name;
    bool hadNumber;  // else he is a guest
    Before before;
    const char* number;  // that is typed now
    GameOf then;
    void (*atServer)() = [] {};
};

struct WhoseGameIsAsked : Accounts {};

struct WhoseGame : Branches, testing::WithParamInterface<SignInOnHisPhone> {
    static constexpr const char* HisNumber = Number;
    static void LoseHisAccount() { Server().accounts.Unlink(std::string("mobile:") + Number); }
    static void MakeAccountWithoutASave() { Server().accounts.Create(std::string("mobile:") + newNumber); }

    static GameOf In(const VUserData& save) { return {save.GetLevel(), save.iapData->GetProductBuyCount(product)}; }
    static GameOf InCloudOf(const std::string& account) {
        const VUserData::OnlyLook look;
        auto save = Own<VUserData>::Make();
        if (auto file = Server().accounts.File(account)) save->FromJson(ChildOf(ParseJson(*file), "data"));
        return In(*save);
    }
    // Each account's, in the order in which the server has made them.
    static List<GameOf> InTheCloud() {
        List<GameOf> all;
        for (int account = 10'000'001; Server().accounts.File(std::to_string(account)); ++account)
            all.push_back(InCloudOf(std::to_string(account)));
        return all;
    }
    static bool IsSignedInAs(const std::string& number) { return IdentityCache::Load().mobile == number; }

    void PlayHisGame() {
        const auto& [name, hadNumber, before, number, then, atServer] = GetParam();
        StartSettled();
        PlayTo(3);
        Customer::Buy(product);
        if (hadNumber) SignIn(HisNumber);
        Settle();
        PlayTo(4);
        if (before == Before::EndedSession) {
            Server().accounts.Unlink("token:" + Secrets.GetString(IdentityCache::SessionToken));
            SwitchServer(false);  // the cloud has not all of it
        }
        PlayTo(his.level);
        SwitchServer(true);
        if (before == Before::LogOut) LogOut();
        atServer();
    }
    static void SignInAndAgree(const std::string& number) {
        if (IsSignedInAs(number) && VGameNetwork::login.IsOnline()) return;
        SignIn(number);
        if (IsOpen(question)) Press(question, "OnConfirm");
        World::Run(1);
    }
    static void ExpectOnThePhone(const std::string& number, const GameOf& game) {
        EXPECT_EQ(In(Player()), game);
        EXPECT_TRUE(IsSignedInAs(number));
        EXPECT_EQ(Player().GetUserId(), OwnerOf(number));
        EXPECT_EQ(InCloudOf(OwnerOf(number)), game);
    }
};
}  // namespace

TEST_P(WhoseGame, IsHisWhereverTheGameIsKilled) {
    const auto& [name, hadNumber, before, number, then, atServer] = GetParam();
    SkipOpening();
    EarlierRun([&] { PlayHisGame(); });
    BranchHere();
    bool isKilled = true;
    for (int changes = 0; isKilled; ++changes) {
        SCOPED_TRACE(Format("killed before change {0}", changes));
        const std::string done = dataFolder + "/done";
        Branch([&] {
            EarlierRun([&] {
                StartSettled();
                if (before == Before::EndedSession) EndSession();
                killNow = &KillNow;
                changesUntilKill = changes;
                SignInAndAgree(number);
                changesUntilKill = -1;
                Files::Write(done, "");
            });
            isKilled = !Files::Exists(done);
            EarlierRun([&] {
                StartSettled();
                SignInAndAgree(number);
                Settle();
                ExpectOnThePhone(number, then);
                LogOut();
                if (hadNumber && then != his) SignInAndAgree(HisNumber);
                Settle();
                EXPECT_EQ(In(Player()), then != his ? his : aNewPlayers) << "he has lost it, or a guest has got a copy";
                const int lostAccounts = atServer == &LoseHisAccount ? 1 : 0;  // nobody comes to these any more
                EXPECT_EQ(std::ranges::count(InTheCloud(), his.purchases, &GameOf::purchases), 1 + lostAccounts);
            });
        });
        if (HasFailure()) return;
    }
}
INSTANTIATE_TEST_SUITE_P(
    , WhoseGame,
    testing::Values(
        SignInOnHisPhone{"HisOwnAfterAnEndedSession", true, Before::EndedSession, WhoseGame::HisNumber, his},
        SignInOnHisPhone{"HisOwnThoughTheServerHasLostHisAccount", true, Before::EndedSession, WhoseGame::HisNumber,
                         his, &WhoseGame::LoseHisAccount},
        SignInOnHisPhone{"ANewOneAfterAnEndedSession", true, Before::EndedSession, newNumber, aNewPlayers},
        SignInOnHisPhone{"OneWithoutASaveAfterAnEndedSession", true, Before::EndedSession, newNumber, aNewPlayers,
                         &WhoseGame::MakeAccountWithoutASave},
        SignInOnHisPhone{"AnothersAfterAnEndedSession", true, Before::EndedSession, others, theOthers},
        SignInOnHisPhone{"ANewOneOfAGuestAfterAnEndedSession", false, Before::EndedSession, newNumber, his},
        SignInOnHisPhone{"OneWithoutASaveAfterAGuestsEndedSession", false, Before::EndedSession, newNumber, aNewPlayers,
                         &WhoseGame::MakeAccountWithoutASave},
        SignInOnHisPhone{"AnothersAfterAGuestsEndedSession", false, Before::EndedSession, others, theOthers},
        SignInOnHisPhone{"HisOwnAfterALogOut", true, Before::LogOut, WhoseGame::HisNumber, his},
        SignInOnHisPhone{"ANewOneAfterALogOut", true, Before::LogOut, newNumber, aNewPlayers},
        SignInOnHisPhone{"OneWithoutASaveAfterALogOut", true, Before::LogOut, newNumber, aNewPlayers,
                         &WhoseGame::MakeAccountWithoutASave},
        SignInOnHisPhone{"AnothersAfterALogOut", true, Before::LogOut, others, theOthers}),
    [](auto& info) { return info.param.name; });

TEST_F(WhoseGameIsAsked, BeforeANewNumberBeginsAnew) {
    SkipOpening();
    StartSettled();
    PlayTo(his.level);
    SignIn(Number);
    Settle();
    const std::string account = Player().GetUserId();
    EndSession();
    auto refuseNewNumbers = [](WebRequest& exchange) {
        if (exchange.body.find(newNumber) == exchange.body.npos) return;
        exchange.answer = R"({"err_code":"40"})";
        exchange.answerHeaders.clear();
    };
    Network().tamper = refuseNewNumbers;
    SignIn(newNumber);
    EXPECT_TRUE(IsShown("登录失败，请稍后再试"));
    TapOn("确定");
    Network().tamper = {};

    SignIn(newNumber);
    ASSERT_TRUE(IsOpen(question));
    Shot("new-number");
    auto dialog = VUIManager::FindDialogByName(question).as<VMainDataConfirmDialog>();
    EXPECT_TRUE(dialog->txtContent->text.starts_with(newNumber + std::string("还没有存档")));
    ExpectUsable(dialog);
    Press(question, "OnCancel");
    World::Run(1);
    SignIn(Number);
    Settle();
    ExpectInStep(account, his.level);
}
