// Somebody who never pays: he plays for so many minutes a day, buys furniture whenever he can, and takes all gifts.
// What he has after each level and each day shows whether the tables keep him in the game.
//   tools/economy     three kinds of players, from the first level to the last; else it is only one, for some levels
#include <cstdio>

#include "engine/host/Input.h"
#include "engine/io/Files.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/juice/VJuiceActiveData.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/debug/SamplePlayer.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/match3/bots/VBotAI.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/story/VIntroGroup.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Finger.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Earned.h"
#include "tests/journeys/Newcomer.h"
#include "tests/journeys/Visitor.h"

namespace {
int setting(const char* name, int usual) {
    const char* text = std::getenv(name);
    return text ? ParseInt(text) : usual;
}

struct Economy : RealGame {
    static constexpr int lastLevel = 60;
    const int strength = setting("STRENGTH", 3);  // of the bot that chooses his moves: 1 to 5
    const bool isLong = std::getenv("NOTES") != nullptr;
    const int minutesADay = isLong ? 30 : 12;
    const int days = setting("DAYS", 0);  // 0: until he has won all levels
    const int seed = setting("SEED", 1);
    int day = 0;

    // ---- what is noted; it outlives the processes of the single days ----
    std::string Chronicle() const { return isLong ? std::getenv("NOTES") : dataFolder + "/economy"; }
    void Note(const std::string& line) const {
        std::FILE* file = std::fopen(Chronicle().c_str(), "a");
        std::fprintf(file, "%s\n", line.c_str());
        std::fclose(file);
    }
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
        Clock::SetUtc(Clock::Utc().AddDays(hours / 24));
        Clock::upTime += hours * 3600;
        Pass(3);
    }

    // ---- what he does ----
    VMatch3::VBotAI bot{true};
    void Move() {
        constexpr int secondsToThink = 2;  // with the finger's way and the falls, four
        Pass(secondsToThink);
        if (!LiveLevel::Controller() || !LiveLevel::IsPlayable()) return;
        bot.SetAiLevel(strength);
        bot.Init(*LiveLevel::Controller()->eraseFlow());
        const auto move = bot.GetMove();
        if (!move) return World::Run(0.5);  // the board shuffles itself
        if (move->type == VMatch3::VBotAI::AIMoveType::SWAP) return LiveLevel::Drag(move->coFrom, move->coTo);
        Finger::Tap(LiveLevel::PlaceOf(move->coFrom));
        Finger::Tap(LiveLevel::PlaceOf(move->coFrom));
    }
    static void Cook() {
        for (const JuiceOrder& order : VJuiceActiveHelper::Menu().orders)
            if (VJuiceActiveHelper::IsJuiceOpen() && !Player().JuiceActiveData->IsCollected(order.id) &&
                VJuiceActiveHelper::CheckCanCollect(order))
                Send(JuiceActiveEvent::CollectOrder::Create(order.id, loose([](bool) {})));
        for (auto recipe : VTableManager::GetSnackRecipe().entries)
            if (VSnackBarHelper::IsShopOpen() && VSnackBarHelper::IsMaterialEnough(recipe))
                Send(SnackBarEvents::CookRecipe::Create(recipe));
        Pass(2);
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
    // He has bought all that he could.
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
        const std::string festival = VFestivalHelper::CurrentRunningFestival();
        const int currency = festival.empty() ? 0 : VFestivalHelper::GetFestivalCurrencyCountForId(festival);
        const int pass = VBattlePassHelper::EventData() ? *VBattlePassHelper::EventData()->score : 0;
        Note(Format("evening {0} level {1} pass {2} festival {3} juice {4} photos {5}", day + 1,
                    Player().GetFinishedLevel(), pass, currency, VJuiceActiveHelper::CurrentScore(),
                    VAlbumData::Current().CollectedPhotos().Count()));
        for (const std::string& line : earned.Summary()) Note(Format("earned {0} {1}", day + 1, line));
    }

    // ---- a day ----
    void ListenToTheGame() {
        auto bus = VEventManager::Instance();
        bus->Listen<GameEvents::EraseGameFinish>([this](auto& e) {
            if (e.runtime->gameMode == VMatch3::VGameMode::NORMAL) Keep("tries", Kept("tries") + 1);
        });
        auto income = [this](auto& e) {
            if (e.itemType != VItemType::COIN) return;
            Note(Format("coins {0} level {1} from {2}", e.count, Player().GetFinishedLevel(), e.slot));
        };
        bus->Listen<GameEvents::UserAddItem>(income);
        bus->Listen<GameEvents::UserAddItemWithAnim>(income);
    }
    void BeginTheDay() {
        VMatch3::VEraseRandom::generator.SetSeed(seed * 1000 + day);
        Random::Seed(seed * 1000 + day);
        if (day > 0 || !isLong) return Start();
        LaunchWithTheLogo();
        ASSERT_TRUE(RunUntil([] { return IsShown("跳过"); }));
        TapOn("跳过");
        AwaitLogin();
    }
    void PlayADay() {
        BeginTheDay();
        begun = Clock::realTime;
        ListenToTheGame();
        bool isDone = false;
        Newcomer manners;
        manners.movesAPiece = [this] { Move(); };
        manners.whenAtHome = [&] {
            const Ref<SceneObject> home = VUIManager::GetTop()->object;
            if (Newcomer::BuyFurniture() || Newcomer::TapButton(home, "OnEventRoomToMainRoom")) return;
            NoteLevel();
            isDone = IsTired();
            if (isDone) return;
            if (HasNoHearts()) return WaitForHearts();
            Newcomer::TapButton(home, "OnMatch3");
        };
        PlayUntilDone(manners, isDone);
        TakeWhatTheDayHasBrought();
        Keep("minutes", Kept("minutes") + MinutesToday());
    }
    void PlayUntilDone(Newcomer& manners, const bool& isDone) const {
        constexpr double patience = 45;  // in seconds, with what he does not understand
        const double midnight = begun + 60 * (minutesADay + 40);
        std::string top;
        for (double topSince = 0; !isDone && !HasFailure(); Pass(0.25)) {
            ASSERT_LT(Clock::realTime, midnight) << "day " << day << " does not end over " << VUIManager::DumpUIStack();
            if (std::exchange(top, LiveLevel::Top()) != LiveLevel::Top()) topSince = Clock::realTime;
            const bool isOffer =
                top.find("Continue") != top.npos || top.find("Shop") != top.npos || top.find("Pack") != top.npos;
            manners.wantsHome =
                !top.starts_with("Game_") || isOffer || ((HasNoHearts() || IsTired()) && !LiveLevel::IsPlayable());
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
        Cook();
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
        if (!isLong) return day < 1;
        return days > 0 ? day < days : Kept("level") < lastLevel;
    }
};
}  // namespace

TEST_F(Economy, AlwaysHasSomethingToFurnish) {
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    if (!isLong)
        EarlierRun([] {
            constexpr int levelInTheFourthRoom = 35;
            Start();
            SamplePlayer::BecomeOneAt(levelInTheFourthRoom);
            Pass(5);
        });
    const DateTime first = Clock::Utc();
    const double up = Clock::upTime;
    for (; HasMoreToPlay() && !HasFailure(); ++day) {
        EarlierRun([&] { PlayADay(); });
        Clock::SetUtc(first.AddDays(day + 1));
        Clock::upTime = up + 86400.0 * (day + 1);
    }
    if (isLong) return;  // who reads its notes judges
    EXPECT_GT(Kept("pieces"), 0);
    EXPECT_LE(Kept("longestWait"), 3) << "wins without new furniture";
}
