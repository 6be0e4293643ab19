// Somebody touches whatever he finds, and the game ends in the middle of it. A copy of him is left in peace there, and
// comes home. Where he has just got something, or that brings it, he must have the same when the game ends and he
// begins again: all that was on its way to him, and nothing twice.
//   MONKEY_SEED=7 MONKEY_HOURS=1 LIMIT=7200 ./test Killed
#include <filesystem>

#include "engine/data/Json.h"
#include "engine/host/Input.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/debug/SamplePlayer.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "standin/device/AdvertScreen.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Earned.h"
#include "tests/journeys/Ledger.h"
#include "tests/journeys/LongRun.h"
#include "tests/journeys/Monkey.h"
#include "tests/journeys/Newcomer.h"

namespace {
namespace fs = std::filesystem;

struct Killed : RealGame {
    ~Killed() override { fs::remove_all(Moments()); }

    static List<std::string> FestivalCurrencies() {
        List<std::string> all;
        for (auto item : VTableManager::GetItem().entries)
            if (item->Type == "festival_currency") all.push_back(item->TypeParam);
        return all;
    }

    // Without stories: what he has missed of them is told at its next occasion.
    static Json Belongings() {
        Ledger::Counts all = Ledger::Possessions();
        std::erase_if(all, [](auto& one) { return one.first.starts_with("story "); });
        all["tickets"] = Player().GetTickets();
        all["pet coins"] = Player().GetPetCoins();
        for (const std::string& currency : FestivalCurrencies())
            all[currency] = Player().GetFestivalCurrencys(currency);
        return all;
    }

    // None after a purchase: who is killed in the middle of it has neither paid nor got anything.
    static std::string Difference(const Json& from, const Json& to) {
        constexpr const char* levels = "finished levels";  // nobody buys these
        bool hasMore = false, hasLess = false;
        std::string told;
        Json all = from;
        all.update(to);
        for (auto& [what, count] : all.items()) {
            const int64_t before = IntOf(from, what.c_str()), now = IntOf(to, what.c_str());
            hasMore |= now > before;
            hasLess |= now < before;
            if (now != before) told += Format("{0}: {1} and not {2}\n", what, now, before);
        }
        const bool isPurchase = hasMore && hasLess && IntOf(from, levels) == IntOf(to, levels);
        return isPurchase ? "" : told;
    }

    // What his record holds and the file does not, but for what each start finds out anew.
    static std::string WhatIsNotWritten() {
        static constexpr std::string_view foundOutAnew[] = {"_progressId", "_syncId",         "KnownPlays",
                                                            "SentPlay",    "_lastOnlineTime", "/_state"};
        Files::Flush();
        const std::string file = VUserDataLogic::localFilePath() + VUserData::GetClientId();
        const Json save = VUserDataLogic::ParseSave(*Files::Read(file)), now = ParseJson(Player().ToJsonString());
        std::string told;
        for (auto& change : Json::diff(save, now)) {
            const std::string path = TextOf(change, "path");
            auto isPartOfIt = [&](std::string_view part) { return path.find(part) != path.npos; };
            if (std::ranges::none_of(foundOutAnew, isPartOfIt)) told += PrintJson(change) + "\n";
        }
        return told;
    }

    // In a level that he has not won yet: until then it owes him nothing.
    static bool IsPlaying() {
        if (!LiveLevel::Controller()) return false;
        const VMatch3::VEraseRuntimeData& play = LiveLevel::Play();
        if (play.goal.IsCoinGoal) return !LiveLevel::Controller()->IsInBonusTime() && !play.hasEnded();
        return !play.goal.IsTargetFinished() || play.HasNextPage();
    }

    // A won level is his, also when it is killed in its celebration. The coins, tickets and festival currency that the
    // pieces bring until the end of the bonus he has then.
    static Json PlayTheBonus() {
        Json brought = Json::object();
        if (!LiveLevel::Controller()) return brought;
        const Json before = Belongings();
        Application::paused(true);  // which settles it
        Application::paused(false);
        const Json after = Belongings();
        List<std::string> ofPieces = FestivalCurrencies();
        ofPieces.insert(ofPieces.end(), {"coins", "tickets"});
        for (const std::string& what : ofPieces)
            brought[what] = IntOf(after, what.c_str()) - IntOf(before, what.c_str());
        return brought;
    }

    // He sees an advert to its end, and pays what he is asked for. The game learns it then.
    static void EarnWhatIsOffered() {
        static constexpr const char* pay = "假装付款";
        auto isWatching = [] { return bool(World::Find<standin::AdvertScreen>()); };
        if (IsShown(pay)) TapOn(pay);
        if (!isWatching()) return;
        while (isWatching()) World::Frame();
        World::Frame();
    }

    // Without taking or buying anything. False when he is led into something else.
    static bool ComesHome() {
        Newcomer manners;
        manners.skipsStories = manners.wantsHome = true;
        manners.movesAPiece = manners.whenAtHome = [] {};
        auto isLed = [] { return VStoryLogic::IsRunningOrDue() || VGameRuntime::IsIntroRunning(); };
        auto isAtHome = [&] { return LiveLevel::Top() == "Main_Dialog" && !isLed(); };
        for (int step = 0; step < 40 && !IsPlaying(); ++step) {
            if (isAtHome()) Pass(3);  // something may open by itself
            if (isAtHome()) return true;
            const bool isAsked = isLed() || LiveLevel::Controller() || step % 4 == 3;
            isAsked ? manners.DoWhatTheScreenAsks() : Input::PressBack();
            Pass(1);
        }
        return false;
    }

    std::string Moments() const { return dataFolder + "-moments"; }
    std::string Folder(int moment, bool isInPeace) const {
        return Format("{0}/{1}{2}", Moments(), moment, isInPeace ? " in peace" : "");
    }
    std::string Story(int moment) const { return Format("{0}/{1}.txt", Moments(), moment); }

    // Whoever reads about a difference wants to know what has come, and what for.
    static void ListGifts(std::string& list) {
        VEventManager::Instance()->Listen<BiEvents::VGB_SendAddItemBi>([&list](auto& e) {
            list += Format(" {0} of item {1} for {2},", e.itemCount, e.itemId, e.reason.value_or(""));
        });
    }

    // Keeps this moment when it is worth two new starts: what he has just got might come again after a kill, and what
    // is on its way to him might be lost.
    void LookAhead(const Monkey& monkey) {
        ++_looks;
        const Json has = Belongings();
        const bool hasGotSomething = !Difference(std::exchange(_had, has), has).empty();
        const std::string story = InACopy([&] {
            EarnWhatIsOffered();
            KeepCopy(Folder(_moments, false));
            const Json before = Belongings();
            const Json bonus = PlayTheBonus();
            Files::Write(Folder(_moments, false) + "/bonus", PrintJson(bonus));
            std::string gifts;
            ListGifts(gifts);
            if (!ComesHome()) return std::string();
            if (!hasGotSomething && Difference(before, Belongings()).empty()) return std::string();
            KeepCopy(Folder(_moments, true));
            return Format("after\n{0}\nin peace came{1}\n", monkey.Diary(), gifts);
        });
        if (!story.empty()) Files::Write(Story(_moments++), story);
    }

    void Play(unsigned seed, double seconds) {
        SeedTheGame(seed);
        Start();
        Monkey monkey(seed);
        monkey.seeks = {"OnReward",       "OnClickReward",    "OnClaim", "OnClickClaim", "OnCollect",
                        "OnClickCollect", "OnCollectAll",     "OnChest", "OnClickChest", "onReceive",
                        "OnConfirm",      "OnComfirm",        "OnBuy",   "OnClickBuy",   "OnPay",
                        "OnContinue",     "OnClickSpin",      "OnVideo", "OnVideoPlay",  "OnWatchRV",
                        "OnWatchVideo",   "onReceiveAndWatch"};
        monkey.visits = &VAchievementHelper::ShowManageDialog;
        _had = Belongings();
        monkey.waits = [&](double wait) {  // and the game ends at some frame of it, rather soon after the touch
            const double end = Clock::realTime + wait;
            const double moment = Clock::realTime + wait * monkey.Chance() * monkey.Chance();
            while (Clock::realTime < moment) World::Frame();
            EXPECT_EQ(WhatIsNotWritten(), "") << "after\n" << monkey.Diary();
            if (!IsPlaying()) LookAhead(monkey);
            while (Clock::realTime < end) World::Frame();
        };
        monkey.Play(seconds);
        std::printf("%d moments, %d of them brought something\n", _looks, _moments);
    }

    // Few windows open at a start or after a level, and none over a story: what he is owed may need several.
    static void SeeAllThatComes() {
        constexpr int occasions = 4;
        Send<GameEvents::GameToHome>();
        for (int times = 0; times < occasions; ++times)
            for (VPopCondition occasion : {VPopCondition::logged_in, VPopCondition::m3_pass}) {
                Send(PopDialogEvents::PopCondition::Create(occasion));
                ComesHome();
            }
    }

    static void TakeAllThatWaits() {
        SeeAllThatComes();
        if (VBrandHelper::IsInBrand()) Send<BrandEvents::BrandTakeFirstJoinGift>();
        Earned(Files::DataFolder() + "/earned").TakeAll();
        ComesHome();
    }

    struct Outcome {
        Json has;
        std::string gifts;
    };
    Outcome AfterANewStart(const std::string& folder) {
        fs::remove_all(dataFolder);
        GoOnFromCopy(folder);
        EarlierRun([&] {
            Start();
            std::string gifts;
            ListGifts(gifts);
            ComesHome();
            TakeAllThatWaits();
            Files::Write(folder + "/has", PrintJson(Belongings()));
            Files::Write(folder + "/gifts", gifts);
        });
        return {ParseJson(Files::Read(folder + "/has").value_or("")), Files::Read(folder + "/gifts").value_or("")};
    }

    std::string WhatIsLostAt(int moment) {
        const Outcome inPeace = AfterANewStart(Folder(moment, true));
        Outcome killed = AfterANewStart(Folder(moment, false));
        const Json bonus = ParseJson(Files::Read(Folder(moment, false) + "/bonus").value_or("{}"));
        for (auto& [what, count] : bonus.items())
            if (killed.has.contains(what)) killed.has[what] = IntOf(killed.has, what.c_str()) + count.get<int64_t>();
        const std::string lost = Difference(inPeace.has, killed.has);
        if (lost.empty()) return "";
        return Format("{0}{1}at the next start{2}\nand without peace{3}\n", lost,
                      Files::Read(Story(moment)).value_or(""), inPeace.gifts, killed.gifts);
    }

    void BecomeSomebodyAtHome() {
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Server().settings.runsEverything = true;
        EarlierRun([] {
            Start();
            SamplePlayer::BecomeOneAt(45);
            Send<GameEvents::EraseCheckBoosterUnlock>();  // what his next level brings, whenever he begins it
            Player().ModifyCoins(200'000, true);
            Player().ModifyGems(20'000, true);
            Pass(5);
        });
        EarlierRun([] {
            Start();
            EXPECT_TRUE(ComesHome());
            SeeAllThatComes();
            Pass(5);
        });
    }
    std::string WhatIsLost() {
        std::string lost;
        for (int moment = 0; fs::exists(Folder(moment, true)); ++moment) lost += WhatIsLostAt(moment);
        return lost;
    }

    Json _had;  // at the last look
    int _moments = 0, _looks = 0;
};
}  // namespace

TEST_F(Killed, AtAnyMomentHeHasWhatWasOnItsWay) {
    BecomeSomebodyAtHome();
    EarlierRun([&] { Play(Setting("MONKEY_SEED", 22u), 3600 * Setting("MONKEY_HOURS", 0.005)); });
    EXPECT_TRUE(fs::exists(Folder(0, true))) << "nothing was on its way to him";
    EXPECT_EQ(WhatIsLost(), "");
}

// The monkey's short play seldom wins a level.
TEST_F(Killed, InTheCelebrationOfALevelHeHasWonIt) {
    BecomeSomebodyAtHome();
    EarlierRun([&] {
        Start();
        EXPECT_TRUE(ComesHome());
        _had = Belongings();
        Send(GameEvents::EraseDirectlyStart::Create(Player().GetLevel()));
        ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable, 60)) << VUIManager::DumpUIStack();
        while (IsPlaying() && LiveLevel::Settle()) LiveLevel::ReachGoal();
        const Monkey nobody(1);
        for (const double seconds : {0.1, 2.0, 4.0}) {
            _had = Json::object();  // so that each of these moments is compared
            World::Run(seconds);
            LookAhead(nobody);
        }
        EXPECT_GT(_moments, 0);
    });
    EXPECT_EQ(WhatIsLost(), "");
}
