// Somebody who never pays: he plays for so many minutes a day, buys furniture whenever he can, and takes all gifts.
// What he has after each level and each day shows whether the tables keep him in the game.
//   tools/economy     three kinds of players, from the first level to the last; else it is only one, for some levels
#include <cstdio>

#include "engine/host/Input.h"
#include "engine/io/Files.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/debug/SamplePlayer.h"
#include "game/festival/GoToFestivalRoom.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/match3/bots/VBotAI.h"
#include "game/playerdata/ItemKind.h"
#include "game/story/VIntroGroup.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Pass.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Earned.h"
#include "tests/journeys/EventProgress.h"
#include "tests/journeys/LongRun.h"
#include "tests/journeys/Newcomer.h"
#include "tests/journeys/Visitor.h"

namespace {
struct Economy : RealGame {
    static constexpr int lastLevel = 60;          // of m3_level.txt
    const int strength = Setting("STRENGTH", 3);  // of the bot that chooses his moves: 1 to 5
    const bool isLong = std::getenv("NOTES") != nullptr;
    const int minutesADay = isLong ? 30 : 12;
    const int days = Setting("DAYS", 0);  // 0: until he has won all levels
    const unsigned seed = Setting("SEED", 1u);
    const bool buysThePass = Setting("PASS", 0) > 0;
    int day = 0;

    // ---- what is noted; it outlives the processes of the single days ----
    std::string Chronicle() const { return isLong ? std::getenv("NOTES") : dataFolder + "/economy"; }
    void Note(const std::string& line) const {
        std::FILE* file = std::fopen(Chronicle().c_str(), "a");
        std::fprintf(file, "%s\n", line.c_str());
        std::fclose(file);
    }
    // 0 before the first Keep.
    int Kept(const char* what) const { return ParseInt("0" + Files::Read(dataFolder + "/" + what).value_or("")); }
    void Keep(const char* what, int value) const { Files::Write(dataFolder + "/" + what, std::to_string(value)); }

    // ---- how long he has played ----
    double begun = 0;
    int MinutesToday() const { return static_cast<int>((Clock::realTime - begun) / 60); }
    bool IsTired() const { return MinutesToday() >= minutesADay; }
    static bool HasNoHearts() {
        const EnergyData& energy = *Player().energyData;
        return energy.hasEmptyEnergy() && !energy.hasUnlimitedEnergy();
    }
    static void WaitForHearts() {
        constexpr double hours = 2.5;
        SkipTime(hours * 3600);
        Pass(3);
    }

    // ---- what he does ----
    VMatch3::VBotAI bot{true};
    void Move() {
        constexpr int secondsToThink = 2;  // with the finger's way and the falls, four
        Pass(secondsToThink);
        if (!LiveLevel::Controller() || !LiveLevel::IsPlayable()) return;
        Newcomer::MoveAsTheBotWould(bot, strength);
    }
    // Only when he can buy something there that he could not at his last visit.
    bool GoToTheFestival() {
        const std::string festival = VFestivalHelper::CurrentRunningFestival();
        const int held = festival.empty() ? 0 : VFestivalHelper::GetFestivalCurrencyCountForId(festival);
        if (held <= heldAtTheFestival || VFestivalHelper::GetFestivalCanUnlockCount(festival) == 0) {
            heldAtTheFestival = std::min(heldAtTheFestival, held);
            return false;
        }
        heldAtTheFestival = held;
        GoToFestivalRoom(VFestivalHelper::GetFestivalLastUnlockRoomId(festival), false);
        return true;
    }
    int heldAtTheFestival = 0;

    // The challenge gives new moves each day. In a short run there would be time for nothing else.
    bool HasMovesInTheChallenge() const {
        const VUserChallengeData& week = VChallengeHelper::Data();
        return isLong && week.IsOpen() && (week.isNew || week.stepLeft > 0) &&
               VChallengeHelper::GetCurrentNode().type != VChallengeNode::NodeType::END;
    }

    static void Cook() {
        for (auto recipe : VTableManager::GetSnackRecipe().entries)
            while (VSnackBarHelper::IsShopOpen() && VSnackBarHelper::IsMaterialEnough(recipe))
                Send(SnackBarEvents::CookRecipe::Create(recipe));
        if (VBakeCakeHelper::IsEventRunning())
            Send(BakeCakeEvents::TakeAllBakeCakeReward::Create({}, loose([](const List<int>&) {})));
    }

    // ---- what he has ----
    static int Boosters() {
        int sum = 0;
        for (const char* id : {"pre_line_erase", "pre_double_bomb", "pre_color_erase", "in_one_erase", "in_line_erase",
                               "in_bomb_set", "in_shuffle"})
            sum += Player().m3UserData->GetBoosterCount(id);
        return sum;
    }
    static int Pieces() {
        int sum = 0;
        for (auto& room : Player().ownedHouses->GetAllUnlockRoomDatas())
            if (room->entry() && room->entry()->Type == "main") sum += room->FurnitureOwnedCount();
        return sum;
    }
    // Called when he has bought all that he could.
    void NoteLevel() const {
        const int level = Player().GetFinishedLevel();
        if (level == Kept("level")) return;
        const int pieces = Pieces();
        Note(Format("level {0} day {1} minute {2} tries {3} coins {4} gems {5} boosters {6} pieces {7}", level, day + 1,
                    Kept("minutes") + MinutesToday(), Kept("tries"), Player().GetCoins(), Player().GetGems(),
                    Boosters(), pieces));
        const int winsWithoutNew = pieces > Kept("pieces") ? 0 : Kept("winsWithoutNew") + 1;
        Keep("winsWithoutNew", winsWithoutNew);
        Keep("longestWait", std::max(Kept("longestWait"), winsWithoutNew));
        Keep("tries", 0);
        Keep("level", level);
        Keep("pieces", pieces);
    }
    void NoteEvening(const Earned& earned) const {
        Note(Format("evening {0} level {1}", day + 1, Player().GetFinishedLevel()));
        for (const EventProgress& one : EventsUnderWay())
            Note(Format("event {0} {1} {2} {3} {4} {5}", day + 1, Replace(one.event, " ", "_"), one.period,
                        one.isDaily ? "daily" : "whole", one.reached, one.needed));
        for (const std::string& line : earned.Summary()) Note(Format("earned {0} {1}", day + 1, line));
    }

    // ---- a day ----
    void ListenToTheGame() {
        auto bus = VEventManager::Instance();
        bus->Listen<GameEvents::EraseGameFinish>([this](auto& e) {
            if (e.runtime->gameMode == VMatch3::VGameMode::NORMAL) Keep("tries", Kept("tries") + 1);
        });
        bus->Listen<GameEvents::ErasePrepare>([this](auto& e) {
            const bool isLeft = !Player().ownedHouses->currentRoom()->iconShowingFurnitureGroups().empty();
            Note(Format("leaves {0} {1}", e.levelId, isLeft ? "furniture" : "nothing"));
        });
        bus->Listen<BiEvents::VGB_SendAddItemBi>([this](auto& e) {
            if (e.itemId != ItemKind::Of(VItemType::COIN).itemId) return;
            const std::string source = Replace(e.reason.value_or("others"), " ", "_");
            Note(Format("coins {0} level {1} from {2}", e.itemCount, Player().GetFinishedLevel(), source));
        });
    }
    void BeginTheDay() {
        SeedTheGame(seed * 1000 + static_cast<unsigned>(day));
        if (day > 0 || !isLong) return Start();
        LaunchWithTheLogo();
        SkipTheFilm();
        AwaitLogin();
    }
    void PlayADay() {
        BeginTheDay();
        begun = Clock::realTime;
        if (buysThePass && VBattlePassHelper::IsActivityOpen() && !VBattlePassHelper::EventData()->isBoughtCredit)
            Send<GameEvents::BattlePassBuy>();
        ListenToTheGame();
        bool isDone = false;
        Newcomer manners;
        manners.movesAPiece = [this] { Move(); };
        manners.whenAtHome = [&] {
            const Ref<SceneObject> home = VUIManager::GetTop()->object;
            if (Newcomer::BuyFurniture() || GoToTheFestival() || Newcomer::TapButton(home, "OnEventRoomToMainRoom"))
                return;
            NoteLevel();
            isDone = IsTired();
            if (isDone) return;
            if (HasMovesInTheChallenge() && Newcomer::TapButton(home, "OnChallenge")) return;
            if (HasNoHearts()) return WaitForHearts();
            Newcomer::TapButton(home, "OnMatch3");
        };
        PlayUntilDone(manners, isDone);
        TakeWhatTheDayHasBrought();
        Keep("minutes", Kept("minutes") + MinutesToday());
    }
    bool WantsHome(const std::string& top) const {
        if (top.starts_with("Main_Weekly_Challenge")) return IsTired() || !HasMovesInTheChallenge();
        const bool isOffer =
            top.find("Continue") != top.npos || top.find("Shop") != top.npos || top.find("Pack") != top.npos;
        return !top.starts_with("Game_") || isOffer || ((HasNoHearts() || IsTired()) && !LiveLevel::IsPlayable());
    }
    void PlayUntilDone(Newcomer& manners, const bool& isDone) const {
        constexpr double patience = 45;  // in seconds, with what he does not understand
        const double givesUpAt = begun + 60 * (minutesADay + 40);
        std::string top;
        for (double topSince = 0; !isDone && !HasFailure(); Pass(0.25)) {
            ASSERT_LT(Clock::realTime, givesUpAt)
                << "day " << day << " does not end over " << VUIManager::DumpUIStack();
            if (std::exchange(top, LiveLevel::Top()) != LiveLevel::Top()) topSince = Clock::realTime;
            manners.wantsHome = WantsHome(top);
            if (Clock::realTime > topSince + patience && !top.starts_with("Game_") && top != "Main_Dialog") {
                Input::PressBack();
                topSince = Clock::realTime;
            }
            manners.DoWhatTheScreenAsks();
        }
    }
    void TakeWhatTheDayHasBrought() const {
        Visitor visitor;
        visitor.ComeHome();
        Earned::SellJuice();
        Cook();
        Pass(2);
        visitor.ComeHome();
        for (const VIntroGroup group :  // the pass teaches with its rewards, which he takes by himself here
             {VIntroGroup::IntroBattlepassBasicHelp, VIntroGroup::IntroBattlepassHowToGetPass,
              VIntroGroup::IntroBattlepassBasicHelpTrigger, VIntroGroup::IntroBattlepassBasicHelpPreTrigger})
            Player().SetFTEPassed(group);
        Earned earned(dataFolder + "/earned");
        earned.TakeAll();
        visitor.ComeHome();
        NoteEvening(earned);
    }
    bool HasMoreToPlay() const {
        if (!isLong) return day < 2;  // what the first day brings in the evening, the second one spends
        return days > 0 ? day < days : Kept("level") < lastLevel;
    }
    void PlayDays() {
        const DateTime first = Clock::Utc();
        const double up = Clock::upTime;
        for (day = 0; HasMoreToPlay() && !HasFailure(); ++day) {
            EarlierRun([&] { PlayADay(); });
            Clock::SetUtc(first.AddDays(day + 1));
            Clock::upTime = up + 86400.0 * (day + 1);
        }
    }

    // ---- one room ----
    struct Stage {
        int room, level;  // at which he comes into it
    };
    void BeginAt(const Stage& stage) const {
        Start();
        SamplePlayer::BecomeOneAt(stage.level);
        for (int room = 1; room < stage.room; ++room) Furnish(Player().ownedHouses->getUnlockedRoom(room));
        Player().ModifyCoins(-Player().GetCoins(), true);
        Pass(5);
        Keep("level", Player().GetFinishedLevel());
        Keep("pieces", Pieces());
        Keep("winsWithoutNew", 0);
        Keep("longestWait", 0);
    }
};
}  // namespace

TEST_F(Economy, AlwaysHasSomethingToFurnish) {
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    if (isLong) return PlayDays();  // who reads its notes judges
    for (const Stage& stage : {Stage{3, 16}, Stage{4, 28}, Stage{5, 44}}) {
        EarlierRun([&] { BeginAt(stage); });
        const int level = Kept("level"), pieces = Kept("pieces");
        PlayDays();
        const int wins = Kept("level") - level, bought = Kept("pieces") - pieces;
        ASSERT_GE(4 * bought, 3 * wins) << "room " << stage.room << ": " << bought << " pieces in " << wins << " wins";
        ASSERT_GT(bought, 0);
        EXPECT_LE(Kept("longestWait"), 3) << "wins without new furniture in room " << stage.room;
    }
}
