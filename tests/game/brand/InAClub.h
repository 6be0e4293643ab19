// The real game of a player who may join clubs, with those of the stand-in server.
#pragma once
#include "game/brand/members/VBrandHelper.h"
#include "tests/Notes.h"
#include "tests/RealGame.h"

struct InAClub : RealGame {
    InAClub();
    void StartAtLevel(int level);                  // played in an earlier run; now he comes home
    void PlayUntil(int level);                     // in an earlier run, which ends there
    static void ComeHome();                        // at home, after the login
    void RunAndKill(void (*step)());               // a run that ends after the step
    static int Spent() { return Noted("spent"); }  // gems, in all such runs
    static int Paid() { return Noted("paid"); }    // by contests and treasures in all such runs, whatever the items
    static void AskToJoin(const std::string& id);
    static void JoinClub(const std::string& id);
    static void LeaveClub();
    static void AskToFound(const std::string& name = "猫咪之家");
    static void FoundClub();                                        // the player has paid it, and leads it
    static void PutMessage(const char* club, const Json& message);  // that the server has from elsewhere
    static std::string MessagesFrom(const std::string& userId);     // as they are shown, with commas between

    // The server does what it is asked, but the player never hears so. Without paths all answers come again.
    static void LoseAnswersOf(const List<std::string>& paths);
};
