// Somebody plays on two phones in turns, on a bad network, and each time the game is killed at some moment. What he
// does is noted in his record, so that each save tells what it holds: none may be mixed of two, and none may go unasked
// that holds what the other does not.
//   WEEK=3 ./test TwoPhones     a whole week, with the seed 3; else it is only some visits
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/VAccountManager.h"
#include "game/debug/SamplePlayer.h"
#include "game/platform/analytics/VTrackingManager.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "standin/server/FestivalDates.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/BadNetwork.h"
#include "tests/journeys/Ledger.h"
#include "tests/journeys/Visitor.h"

namespace {
using Deeds = std::set<std::string>;

Deeds deedsIn(const VUserData& save) { return {save.PassCommandIds().begin(), save.PassCommandIds().end()}; }

struct TwoPhones : RealGame {
    static constexpr const char *choiceDialog = "Main_Data_Change_Dialog", *confirmation = "Main_Data_Confirm_Dialog";

    // ---- what is noted beside the saves ----
    std::string Notes(const char* what) const { return dataFolder + "/" + phone + "." + what; }
    static Deeds ReadDeeds(const std::string& file) {
        Deeds all;
        for (const std::string& deed : Split(Files::Read(file).value_or(""), '\n'))
            if (!deed.empty()) all.insert(deed);
        return all;
    }
    static void WriteDeeds(const std::string& file, const Deeds& all) {
        Files::Write(file, Join(List<std::string>(all.begin(), all.end()), "\n"));
    }
    void KeepDeeds() const { WriteDeeds(Notes("deeds"), deedsIn(Player())); }
    std::string GivenUp() const { return dataFolder + "/given-up"; }

    // ---- what he does ----
    static Ledger::Counts Possessions() {
        Ledger::Counts all = Ledger::Possessions();
        all["stories"] = Player().GetPassedStories().Count();  // also those that will be told again
        all["master levels"] = Player().m3UserData->masterLevelPassed;
        return all;
    }

    void NoteDeeds() {
        const Ledger::Counts before = std::exchange(possessions, Possessions());
        // Only what does not count as play changes this note, as the pay at the end of a day, which comes on both
        // phones.
        const std::string note = Player().ValueKeyData->GetValue("LastPlay", std::string());
        const bool isPlay = std::exchange(lastPlay, note) == note;
        if (!isPlay || before.empty() || before == possessions) return;
        std::string what;
        for (auto& [name, count] : possessions)
            if (auto had = before.find(name); had == before.end() || had->second != count) what += ", " + name;
        Player().SetPassCommandId(Format("{0}.{1}{2}", visit, ++deeds, what));
        KeepDeeds();
    }

    void AnswerWhatIsAsked() {
        if (!IsOpen(choiceDialog)) return;
        if (!IsOpen(confirmation)) {
            const Ref<SceneObject> dialog = VUIManager::FindDialogByName(choiceDialog)->object;
            Newcomer::TapButton(dialog, chance() < 0.5 ? "OnChooseLocal" : "OnChooseServer");
            Pass(1);
        }
        if (IsOpen(confirmation)) Newcomer::TapButton(VUIManager::FindDialogByName(confirmation)->object, "OnConfirm");
        Pass(1);
    }

    void TryOutSomething() {
        Visitor visitor;
        visitor.curiosity = 8;
        visitor.answersQuestions = [this] { AnswerWhatIsAsked(); };
        visitor.ComeHome();
        const List<std::string> offers = HasFailure() ? List<std::string>() : Visitor::Offers();
        if (offers.empty()) return;
        const std::string& offer = offers[static_cast<int>(chance() * offers.Count())];
        Tell("  tries {0}", offer);
        visitor.TryOut(offer);
    }

    void PlayFor(double seconds, BadNetwork& network, Ledger& ledger) {
        std::string complaint;
        Newcomer manners;
        manners.skipsStories = true;
        manners.movesAPiece = &LiveLevel::BeginLastMove;
        manners.whenAtHome = [] { Newcomer::TapButton(VUIManager::GetTop()->object, "OnMatch3"); };
        for (const double end = Clock::realTime + seconds; Clock::realTime < end && !HasFailure(); Pass(0.5)) {
            AnswerWhatIsAsked();
            manners.DoWhatTheScreenAsks();
            network.ChangeAtTimes();
            if (complaint = ledger.Complaint(); !complaint.empty()) break;
            World::Frame();
            KeepDeeds();
        }
        EXPECT_EQ(complaint + ledger.Complaint(), "");
    }

    // ---- which save holds ----
    void WatchTheSaves() {
        VEventManager::Instance()->Listen<GameEvents::UserLoadRemote>([this](auto& e) {
            const Deeds server = deedsIn(*VAccountManager::Instance()->userDataServer());
            const Deeds local = ReadDeeds(Notes("deeds")), now = deedsIn(Player());
            Tell("  {0}{1}: {2} deeds here, {3} there", e.userChoice, e.isConflict ? ", as he chose" : "", local.size(),
                 server.size());
            possessions.clear();
            const bool holdsAll = std::ranges::includes(server, local) || std::ranges::includes(local, server);
            if (e.isConflict && !server.empty() && holdsAll)
                ADD_FAILURE() << "one of the two saves holds all that the other does, and yet he was asked";
            const bool isServers = e.userChoice == VRecordMergeResult::UseServer;
            EXPECT_EQ(now, isServers ? server : local);
            Deeds givenUp = ReadDeeds(GivenUp());
            for (const Deeds& save : {local, server})
                for (const std::string& deed : save)
                    if (!now.contains(deed) && givenUp.insert(deed).second && !e.isConflict)
                        ADD_FAILURE() << deed << " went unasked";
            WriteDeeds(GivenUp(), givenUp);
        });
    }

    void Visit(int number, unsigned seed) {
        visit = number;
        generator.seed(seed * 1000 + static_cast<unsigned>(number));
        BadNetwork network(Network(), generator());
        auto& ledger = VTrackingManager::RegisterProvider<Ledger>(Notes("ledger"));
        WatchTheSaves();
        Start();
        Player().DataChangedEvent += loose([this] { NoteDeeds(); });  // in the same save as the deed
        Tell("visit {0} on phone {1}: level {2}, {3} coins", number, phone, Player().GetLevel(), Player().GetCoins());
        if (chance() < 0.5) TryOutSomething();
        PlayFor(std::getenv("WEEK") ? 60 + 240 * chance() : 60, network, ledger);
        if (!HasFailure() && Log::errors == 0) return;
        for (auto line = Log::lines.end() - std::min<std::ptrdiff_t>(std::ssize(Log::lines), 300);
             line != Log::lines.end(); ++line)
            std::printf("%s\n", line->c_str());
    }

    template <class... A> static void Tell(const char* format, const A&... values) {
        if (std::getenv("WEEK")) std::printf("%s\n", Format(format, values...).c_str());
    }

    double chance() { return std::uniform_real_distribution<>(0, 1)(generator); }

    std::string phone;
    int visit = 0, deeds = 0;
    Ledger::Counts possessions;  // none as long as this save is new to him
    std::string lastPlay;
    std::mt19937 generator;
};
}  // namespace

TEST_F(TwoPhones, LoseNothingUnasked) {
    const char* week = std::getenv("WEEK");
    const int visits = week ? 28 : 3;
    phone = "one";
    UseDevice(phone);
    EarlierRun([&] {
        Start();
        SamplePlayer::BecomeOneAt(20);
        Pass(8);
        KeepDeeds();
    });
    Server().accounts.Link("device:two", Server().accounts.Find("device:one"));
    for (int number = 1; number <= visits && !HasFailure(); ++number) {
        phone = number % 2 ? "two" : "one";
        UseDevice(phone);
        EarlierRun([&] { Visit(number, week ? static_cast<unsigned>(ParseInt(week)) : 1); });
        if (number % 4 == 0) Clock::SetUtc(Clock::Utc().AddDays(0.8));
    }
    EXPECT_TRUE(Files::Exists(GivenUp())) << "no login has brought the other phone's save";
}
