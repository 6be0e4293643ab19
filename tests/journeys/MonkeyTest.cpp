// Somebody who presses everything, on a phone that sleeps, loses the server and is switched off.
//   MONKEY_SEED=7 MONKEY_HOURS=5 ./test Monkey           tools/monkey does so in the optimised build
#include <filesystem>

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/palace/VPalaceData.h"
#include "game/platform/analytics/VTrackingManager.h"
#include "game/playerdata/VM3UserData.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/journeys/BadNetwork.h"
#include "tests/journeys/Ledger.h"
#include "tests/journeys/LongRun.h"
#include "tests/journeys/Monkey.h"
#include "tests/journeys/Receipts.h"
#include "tests/journeys/Situations.h"

namespace {
struct Beginning {
    int level, day;  // of the calendar; festivals begin on the days 0, 28 and 56, the fair on 84
};
constexpr int afterTheLast = std::numeric_limits<int>::max();
const List<Beginning> beginnings{{1, 0},
                                 {20, 0},
                                 {40, 28},
                                 {afterTheLast, 56},
                                 {20, 14},
                                 {afterTheLast, 28},
                                 {afterTheLast, 17},
                                 {40, 0},
                                 {30, 26},
                                 {afterTheLast, 9},
                                 {afterTheLast, 65},
                                 {afterTheLast, 84},
                                 {afterTheLast, 112},
                                 {58, 36}};

class MonkeyAtPlay : public SituatedGame {
protected:
    // A new player, one made for the tests, one in a situation of his own, or one whom the journey has left: the seed
    // says which, whether he is rich, and where he plays.
    void BeginWith(unsigned seed) {
        List<std::string> saves;
        const char* folder = std::getenv("MONKEY_SAVES");
        if (folder && std::filesystem::exists(folder))
            for (auto& save : std::filesystem::directory_iterator(folder)) saves.push_back(save.path());
        std::ranges::sort(saves);
        const int made = beginnings.Count() + Situations().Count();
        const int count = made + saves.Count(), choice = static_cast<int>(seed - 1) % count;
        const int round = static_cast<int>(seed - 1) / count;
        if (choice >= beginnings.Count() && choice < made) {
            _situation = &Situations()[choice - beginnings.Count()];
            std::printf("seed %u: somebody %s\n", seed, _situation->name);
            return BeginIn(*_situation);
        }
        const Place& place = places[(choice + round) % places.Count()];
        const bool isRich = (choice / places.Count() + round) % 2 == 1;  // so each place has both
        std::printf("seed %u: %s player, %s, ", seed, isRich ? "rich" : "poor", place.name);
        place.arrange();
        _hasBadNetwork = place.hasBadNetwork;
        const bool isFromJourney = choice >= made;
        isFromJourney ? GoOnFromJourney(saves[choice - made])
                      : BeginAt(beginnings[choice].level, beginnings[choice].day);
        if (choice > 0) EarlierRun(isRich ? &BecomeAbleToBuyAll : &BecomePoor);  // the first one is new
    }
    void GoOnFromJourney(const std::string& save) {
        std::printf("%s\n", save.c_str());
        GoOnFromCopy(save);
    }
    static void BecomeAbleToBuyAll() {
        Start();
        BecomeRich();
        VUserData& player = Player();
        player.ModifyPetCoins(5'000, true);
        player.PalaceData->EnergyData.IncreaseEnergy(200);
        player.PalaceData->StarData.IncreaseStar(1'000);
        player.PalaceData->TicketData.IncreaseTicket(200);
        player.PalaceData->KeyData.IncreaseKeyNumber(200);
        Pass(5);
    }

    // He lacks what he is offered to buy.
    static void BecomePoor() {
        Start();
        VUserData& player = Player();
        player.ModifyCoins(-player.GetCoins(), true);
        player.ModifyGems(5 - player.GetGems(), true);
        player.m3UserData->ClearBoosters();
        Pass(5);
    }

    // What it has learned goes on from run to run. It begins with what others knew when this seed was first played, so
    // that the seed repeats its run.
    using Counts = std::map<std::string, int>;
    static Json Learned(const std::string& file) {
        const Json learned = ParseJson(Files::Read(file).value_or(""));
        return learned.contains("touches") ? learned : Json{{"touches", Json::object()}, {"templates", Json::object()}};
    }
    void LearnFromOthers(const std::string& notes, unsigned seed) const {
        const std::string known = Format("{0}/{1}.known", notes, seed);
        Counts touches;
        for (auto& file : std::filesystem::directory_iterator(notes))
            if (file.path().extension() == ".json")
                for (auto& [name, count] : Learned(file.path())["touches"].get<Counts>())
                    touches[name] = std::max(touches[name], count);
        if (!Files::Exists(known))
            Files::Write(known, PrintJson({{"touches", touches}, {"templates", Json::object()}}, 1));
        Files::Write(dataFolder + "/learned", Files::Read(known).value_or(""));
    }
    void Remember(const Monkey& monkey) const {
        auto templates = Learned(dataFolder + "/learned")["templates"].get<Counts>();
        for (auto& [name, count] : Monkey::MadeTemplates()) templates[name] += count;
        const std::string learned = PrintJson({{"touches", monkey.touches}, {"templates", templates}}, 1);
        Files::Write(dataFolder + "/learned", learned);
        if (const char* notes = std::getenv("MONKEY_NOTES"))
            Files::Write(Format("{0}/{1}.json", notes, Setting("MONKEY_SEED", 1)), learned);
    }

    // Fewer than were asked for when a run had nothing left to do after a minute.
    double SecondsPlayed() const {
        return std::strtod(Files::Read(dataFolder + "/played").value_or("0").c_str(), nullptr);
    }
    void NotePlay(double seconds) const {
        Files::Write(dataFolder + "/played", std::to_string(SecondsPlayed() + seconds));
    }

    void PlayOneRun(Monkey& monkey, double seconds) {
        monkey.touches = Learned(dataFolder + "/learned")["touches"].get<Counts>();
        auto& ledger = VTrackingManager::RegisterProvider<Ledger>(dataFolder + "/ledger");
        std::string complaint;
        std::optional<Receipts> receipts;
        if (std::getenv("RECEIPTS")) receipts.emplace(dataFolder + "/receipts");
        std::optional<BadNetwork> network;
        if (_hasBadNetwork) network.emplace(Network(), static_cast<unsigned>(1000 * monkey.Chance()));
        if (_situation) _situation->be(monkey);
        if (_situation && _situation->isReinstalled) {
            Launch();  // he sees the film again
            AwaitLogin();
        } else {
            Start();
        }
        monkey.atTimes = [&] { SomethingHappens(monkey); };
        monkey.isSomethingWrong = [&] {
            if (complaint.empty()) complaint = ledger.Complaint();
            return HasFailure() || Log::errors > 0 || !complaint.empty();
        };
        const double before = Clock::realTime;
        if (!monkey.isSomethingWrong()) EXPECT_EQ(monkey.Play(seconds), "");
        NotePlay(Clock::realTime - before - monkey.slept);
        if (complaint.empty()) complaint = ledger.Complaint();  // also notes for the next run what came last
        Remember(monkey);
        if (receipts) std::printf("RECEIPTS %s\n", Join(Receipts::Complaints(dataFolder + "/receipts"), "\n").c_str());
        EXPECT_EQ(complaint, "");
        ExpectNoErrorsLogged();
        if (!HasFailure()) return;
        Shot("monkey_failed");
        std::printf("%s\n", monkey.Diary().c_str());
        PrintLog();
    }

    // The last lines, without those that are written all the time.
    static void PrintLog() {
        std::vector<std::string> told;
        for (const std::string& line : Log::lines) {
            const bool isNoise = std::ranges::any_of(noise, [&](auto& word) { return line.find(word) != line.npos; });
            if (!isNoise) told.push_back(line);
        }
        const size_t count = std::min<size_t>(told.size(), 600);
        for (const std::string& line : std::span(told).last(count)) std::printf("%s\n", line.c_str());
    }
    static constexpr std::string_view noise[] = {"ending url", "WWW ",       "BiCache",       "session headers",
                                                 "LoadAsset",  "GetComming", "Notification ", "[VBaseEventLogic]"};

    // Mostly for some hours, and now and then for up to a month.
    static void LeavePhoneOff(double chance) {
        const double days = chance < 0.85 ? chance : 200 * (chance - 0.85);
        std::printf("%.1f days off\n", days);
        SkipTime(days * 86400);
    }

    static int PurchasesUnderWay() {
        int count = 0;
        for (auto& [id, order] : Server().accounts.State("orders").items()) count += TextOf(order, "state") == "paid";
        return count;
    }

private:
    static void RefuseAll() {
        RefusePhotos(Device());
        Device().hasAdverts = false;
    }

    struct Place {
        const char* name;
        Action arrange;
        bool hasBadNetwork;
    };
    static inline const List<Place> places{
        {"on the usual phone", [] {}, false},
        {"where he must say who he is", [] { Server().settings.certification = true; }, false},
        {"with another store", [] { Device().channel = "Oppo"; }, false},
        {"on a phone that allows nothing", [] { RefuseAll(); }, false},
        {"on a bad network", [] {}, true},
    };

    bool _hasBadNetwork = false;
    Ptr<const Situation> _situation;

    static void SwitchPhonesNetwork() {
        using enum SDKManagerEvents::VelNetworkAccessibleState;
        Send(SDKManagerEvents::ChangeNetworkAccessibleState::Create(Application::hasNetwork ? VYNetworkRestricted
                                                                                            : VYNetworkAccessible));
    }

    static void SomethingHappens(Monkey& monkey) {
        const double choice = monkey.Chance();
        if (choice < 0.1) return SwitchPhonesNetwork();
        if (choice < 0.4) return SwitchServer(Network().isDown);
        const double longest = choice < 0.8 ? 3600 : choice < 0.99 ? 3 * 86400 : 60 * 86400;
        Application::paused(true);
        World::Frame(longest * monkey.Chance());  // as long as he was away
        Application::paused(false);
    }
};
}  // namespace

TEST_F(MonkeyAtPlay, FindsNoDeadEndAndLosesNothing) {
    const auto seed = Setting("MONKEY_SEED", 1u);
    const double seconds = 3600 * Setting("MONKEY_HOURS", 0.1);
    BeginWith(seed);
    if (const char* notes = std::getenv("MONKEY_NOTES")) LearnFromOthers(notes, seed);
    double played = 0;
    for (unsigned run = 0; played < seconds && !HasFailure(); ++run) {
        Monkey monkey(seed * 1000 + run);
        SeedTheGame(seed * 1000 + run);
        const double length = std::min(30 + 1200 * monkey.Chance(), std::max(60.0, seconds - played));
        EarlierRun([&] { PlayOneRun(monkey, length); });
        LeavePhoneOff(monkey.Chance());
        if (HasFailure()) std::printf("seed %u, run %u, after %.0f s\n", seed, run, played);
        played += length;
    }
    std::printf("%.2f hours played\n", SecondsPlayed() / 3600);
    Start();
    World::Run(30);  // until the lists of content are compared
    EXPECT_EQ(PurchasesUnderWay(), 0) << "paid for, and never received";
}
