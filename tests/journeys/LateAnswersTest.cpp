// Whatever the game asks the server for: while the answer is on its way the player logs out, another phone's save
// comes, or his events end. Nothing of it may reach what is there then.
//   MONKEY_SEED=7 MONKEY_HOURS=1 ./test LateAnswers
#include "engine/data/Json.h"
#include "game/debug/SamplePlayer.h"
#include "game/playerdata/VUserDataLogic.h"
#include "standin/server/FestivalDates.h"
#include "tests/Pass.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/LongRun.h"
#include "tests/journeys/Monkey.h"
#include "tests/journeys/SaveStamps.h"

namespace {
struct LateAnswers : Accounts {
    // One with a number, and the phone's own; both are far in the game.
    static void TwoPlayers() {
        StartSettled();
        SamplePlayer::BecomeOneAt(45);
        Pass(5);
        SignIn(Number);
        Settle();
        LogOut();
        SamplePlayer::BecomeOneAt(45);
        Pass(5);
        SwitchTo(Number);
        Pass(5);
    }

    // The server gets each new request, but its answer waits.
    void HoldWhatIsNew() {
        Network().holds = [this](const WebRequest& request) {
            if (_held.Contains(&request)) return true;
            const std::string path = Split(request.url, '?')[0];
            if (_isPlaying && Concerns(path) && !_known.Has(path) && !_paths.Contains(path)) {
                _held.push_back(&request);
                _paths.push_back(path);
            }
            return false;
        };
    }
    static bool Concerns(const std::string& path) {
        for (const char* other : {"//content", "//events", "/login/login", "/save_file", "/get_dyn_tables"})
            if (path.find(other) != path.npos) return false;
        return true;
    }
    void LetGo() {
        _held.clear();
        _paths.clear();
    }

    // ---- what may happen meanwhile ----

    static bool LeaveTheAccount() {
        const std::string first = Player().GetUserId();
        if (first != OwnerOf(Number)) {
            SwitchTo(Number);
        } else {
            Send<GameEvents::LogOutToGuestAccount>();
            Pass(8);
        }
        return Player().GetUserId() != first;
    }
    void TakeAnotherPhonesSave() const {
        auto save = Own<VUserData>::Make();
        {
            VUserData::OnlyLook look;
            save->FromJson(ParseJson(_earlierSave));
        }
        VUserDataLogic::ReplaceRecord(*save);
        Player().NotifyDataChange();
        Pass(1);
    }
    static void StayAway(int days) {
        SkipTime(days * 86400.0);
        Pass(3);
    }

    // ---- what the answer then changes ----

    enum class Answer { None, Lost, Comes };

    // His save at once, and later, when the server may have put it right.
    std::string SavesAfter(Answer answer) {
        if (answer == Answer::Lost)
            Network().tamper = [lost = _held](WebRequest& request) {
                if (lost.Contains(&request)) request.error = "lost";
            };
        if (answer != Answer::None) LetGo();
        Pass(0.5);
        const std::string atOnce = Player().ToJsonString();
        Pass(5);
        return Format("[{0},{1}]", atOnce, Player().ToJsonString());
    }
    struct Saves {
        Json without, with;
    };
    Saves SavesWithoutAndWithAnswers(Answer otherwise) {
        const std::string without = InACopy([&] { return SavesAfter(otherwise); }, true);
        return {ParseJson(without), ParseJson(SavesAfter(Answer::Comes))};  // this is a copy itself
    }

    static std::string Difference(Json without, Json with) {
        for (Json* save : {&without, &with})
            for (const char* stamp : saveStamps) save->erase(stamp);
        std::string told;
        for (const Json& one : Json::diff(without, with)) told += "  " + PrintJson(one).substr(0, 300) + "\n";
        return told;
    }

    std::string WhatReachesAnotherSave(Answer otherwise) {
        const Saves saves = SavesWithoutAndWithAnswers(otherwise);
        std::string told;
        for (size_t moment = 0; moment < saves.with.size(); ++moment)
            told += Difference(saves.without[moment], saves.with[moment]);
        return told;
    }

    static std::string PeriodOf(const Json& record) {
        return TextOf(record, "_uniqueId") + TextOf(record, "_eventUniqueId");
    }
    // Only records of events count: what belongs to no event he may still get.
    std::string WhatReachesTheNextPeriods(const Json& before) {
        const Saves saves = SavesWithoutAndWithAnswers(Answer::Lost);
        std::string told;
        for (size_t moment = 0; moment < saves.with.size(); ++moment)
            for (auto& [name, record] : before.items()) {
                const Json &lost = ChildOf(saves.without[moment], name.c_str()),
                           &come = ChildOf(saves.with[moment], name.c_str());
                const bool isNext = PeriodOf(lost) != PeriodOf(record) && PeriodOf(lost) == PeriodOf(come);
                if (!isNext) continue;
                if (const std::string difference = Difference(lost, come); !difference.empty())
                    told += name + "\n" + difference;
            }
        return told;
    }

    void TryWhatMayHappenMeanwhile() {
        if (_held.empty() || LiveLevel::Controller()) return LetGo();
        _isPlaying = false;
        ExpectNothing("a log-out", [this] {
            return LeaveTheAccount() ? WhatReachesAnotherSave(Answer::None) : std::string("he is still there");
        });
        ExpectNothing("another phone's save", [this] {
            TakeAnotherPhonesSave();
            return WhatReachesAnotherSave(Answer::Lost);  // his account is the same: he may ask again
        });
        ExpectNothing("a week", [this] {
            const Json before = ParseJson(Player().ToJsonString());
            StayAway(7);
            return WhatReachesTheNextPeriods(before);
        });
        _isPlaying = true;
        for (const std::string& path : _paths) _known.Add(path);
        LetGo();
    }

    void ExpectNothing(const char* afterWhat, const Function<std::string()>& whatArrives) const {
        EXPECT_EQ(InACopy(whatArrives, true), "")
            << "of the answers to " << Join(_paths, " ") << " after " << afterWhat;
    }

    std::string _earlierSave;
    bool _isPlaying = true;
    List<const WebRequest*> _held;
    List<std::string> _paths;  // of the held requests
    Set<std::string> _known;   // paths whose late answers were tried out
};
}  // namespace

TEST_F(LateAnswers, ReachOnlyWhoHasAsked) {
    const auto seed = Setting("MONKEY_SEED", 1u);
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    Server().settings.runsEverything = true;
    SkipOpening();
    EarlierRun(&TwoPlayers);
    SeedTheGame(seed);
    HoldWhatIsNew();
    Start();
    _earlierSave = Player().ToJsonString();
    Monkey monkey(seed);
    monkey.waits = [&](double seconds) {
        World::Run(seconds);
        TryWhatMayHappenMeanwhile();
    };
    EXPECT_EQ(monkey.Play(3600 * Setting("MONKEY_HOURS", 0.03)), "");
    EXPECT_GT(_known.Count(), 10) << "so few requests were answered late";
    Network().holds = {};
}
