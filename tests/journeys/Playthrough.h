// Somebody who plays the whole game and touches only what he sees; a bot chooses his moves. Nothing is set, given or
// skipped for him. SEED=7 gives him other boards.
#pragma once
#include "game/match3/bots/VBotAI.h"
#include "tests/RealGame.h"
#include "tests/journeys/Newcomer.h"

class Playthrough : public RealGame {
protected:
    Playthrough();

    void PlayUntil(const Function<bool()>& isReached);
    void ComeToRest();  // plays on until he is at home and nothing more opens by itself
    static void Touch(const std::string& handler);
    void FurnishOrPlay();  // at home
    static std::string Possessions();
    static void Tell(const std::string& news);  // prints it when JOURNEY is set
    void TellOfIncome() const;                  // coins and free play, by where they have come from

    Newcomer newcomer;
    int plays = 0, losses = 0;

private:
    static bool IsHomeQuiet();
    void Note(VItemType type, int count, const std::string& from);
    static void TellOfPlay(const VMatch3::VEraseRuntimeData& play, bool isWon);

    VMatch3::VBotAI _bot{true};
    Dict<std::string, int> _income;
};
