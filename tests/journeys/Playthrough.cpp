/*
 * Plays the game as a newcomer would, one small step at a time, until what a journey waits for has
 * come true. PlayUntil hands each step to the newcomer, and the hooks set in the constructor
 * answer for him: the bot moves the pieces, and at home he furnishes or starts a level. Listeners
 * count losses and income meanwhile. Possessions is the sign of progress, so a run in which that
 * text stops changing is given up.
 */
#include "tests/journeys/Playthrough.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceMapQueries.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/LongRun.h"

Playthrough::Playthrough() {
    if (std::getenv("SEED")) SeedTheGame(Setting("SEED", 1u));
    VEventManager::Instance()->Listen<GameEvents::EraseGameFinish>([this](auto& e) {
        losses += !e.success;
        TellOfPlay(*e.runtime, e.success);
    });
    // An item can arrive by either of two events, so both lead to Note; with only one of them the
    // income would come out too low.
    VEventManager::Instance()->Listen<GameEvents::UserAddItem>([this](auto& e) { Note(e.itemType, e.count, e.slot); });
    VEventManager::Instance()->Listen<GameEvents::UserAddItemWithAnim>(
        [this](auto& e) { Note(e.itemType, e.count, e.slot); });
    newcomer.movesAPiece = [this] { Newcomer::MoveAsTheBotWould(_bot, 5); };
    newcomer.whenAtHome = [this] { FurnishOrPlay(); };
}

// ---- on his way ----
void Playthrough::PlayUntil(const Function<bool()>& isReached) {
    std::string had;
    // The limit of 0 is never tested as it stands: had is empty on the first pass, so it differs
    // from Possessions and the limit is set to 1800 seconds from now.
    for (double givesUpAt = 0; !isReached() && !HasFailure(); World::Run(0.2)) {
        if (std::exchange(had, Possessions()) != had) givesUpAt = Clock::realTime + 1800;
        // The picture has to be taken first, because the assertion below leaves the method.
        if (Clock::realTime > givesUpAt) Shot("journey_stuck");
        ASSERT_LE(Clock::realTime, givesUpAt)
            << "nothing new for half an hour: " << had << ", over " << VUIManager::DumpUIStack();
        newcomer.DoWhatTheScreenAsks();
    }
}

void Playthrough::ComeToRest() {
    // Quiet must last: if anything opens within the next 4 seconds, he plays on and the wait
    // begins again.
    do PlayUntil(IsHomeQuiet);
    while (!HasFailure() && RunUntil([] { return !IsHomeQuiet(); }, 4));
}

bool Playthrough::IsHomeQuiet() {
    return LiveLevel::Top() == "Main_Dialog" && !VStoryLogic::IsRunningOrDue() && !VGameRuntime::IsIntroRunning();
}

void Playthrough::Touch(const std::string& handler) {
    EXPECT_TRUE(Newcomer::TapButton(VUIManager::GetTop()->object, handler)) << handler << " in " << LiveLevel::Top();
    World::Run(1);
}

// ---- what he does ----
void Playthrough::FurnishOrPlay() {
    const Ref<SceneObject> home = VUIManager::GetTop()->object;
    if (Newcomer::BuyFurniture() || Newcomer::TapButton(home, "OnEventRoomToMainRoom")) return;
    // Counts each time he turns to a level, whether or not the button answers.
    ++plays;
    Newcomer::TapButton(home, "OnMatch3");
}

// ---- what he has ----
void Playthrough::Note(VItemType type, int count, const std::string& from) {
    if (type == VItemType::COIN) _income["coins from " + from] += count;
    if (type == VItemType::UNLIMITED_ENERGY) _income["seconds of free play from " + from] += count;
}

void Playthrough::TellOfIncome() const {
    for (auto& [what, count] : _income)
        if (count > 0) std::printf("%6d %s\n", count, what.c_str());
}

// PlayUntil compares this text to see whether he gets on, so a gain that isn't named here doesn't
// put off the moment when it gives up.
std::string Playthrough::Possessions() {
    const VOwnedHousesData& home = *Player().ownedHouses;
    return Format("{0} coins, {1} gems, level {2}, {3} in the palace, {4} pieces of furniture in {5} rooms",
                  Player().GetCoins(), Player().GetGems(), Player().GetLevel(),
                  PalaceMapQueries::CalcPassedLevelCountAllChapter(std::numeric_limits<int>::max(), true),
                  home.FurnitureOwnedCount(), home.OwnedRoomCount());
}

void Playthrough::TellOfPlay(const VMatch3::VEraseRuntimeData& play, bool isWon) {
    // A negative successMoveLeft means that it holds no count, and moveLeft is told instead: -1
    // and 3 give 3, while 5 and 0 give 5.
    const int left = play.successMoveLeft < 0 ? play.moveLeft : play.successMoveLeft;
    Tell(Format("{0} {1} {2} with {3} of {4} moves left, {5} boosters at its start, {6} times gone on",
                isWon ? "won" : "lost", NameOf(play.gameMode), play.levelId, left, play.moveTotal,
                play.usedItems.Count(), play.ContinueTimes));
}

void Playthrough::Tell(const std::string& news) {
    if (!std::getenv("JOURNEY")) return;
    const EnergyData& energy = *Player().energyData;
    const std::string hearts = energy.hasUnlimitedEnergy()
                                   ? Format("{0} minutes of free play", energy.unlimitedEnergyRemainingTime() / 60)
                                   : Format("{0} hearts", energy.curValue());
    std::printf("%4.0f min, %s: %s, %s\n", Clock::realTime / 60, news.c_str(), Possessions().c_str(), hearts.c_str());
    // Shows each line at once, also when the output goes to a file or a pipe.
    std::fflush(stdout);
}
