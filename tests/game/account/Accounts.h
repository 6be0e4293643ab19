// The real game, with what tests of accounts do in it.
#pragma once
#include "tests/RealGame.h"

class Accounts : public RealGame {
protected:
    static constexpr const char* Number = "19900000001";

    static void SkipOpening();               // before the start: this player has seen every story and tutorial
    static void Settle() { World::Run(3); }  // long enough for the home to load, and for the cloud save
    static void StartSettled();
    static void PlayTo(int level);
    static void Press(const std::string& dialog, const char* handler);
    static void SignIn(const std::string& number, const std::string& code = "1234");  // through the dialog
    static void SwitchTo(const std::string& number);
    static void LogOut();
    static void RefuseSessions();       // from now on the server takes no save, though it still lets everybody log in
    static void RefuseCodesAtLogins();  // as a server does with codes that were used before
    static void EndSession();           // the player is refused until he signs in, a guest until his phone does so
    static bool Pops(VPopEvent event);  // asks as the queue does, and closes what opens

    static std::string OwnerOf(const std::string& number) { return Server().accounts.Find("mobile:" + number); }
    static int LevelOnServer(const std::string& account);             // 0: it has no save
    static void ExpectInStep(const std::string& account, int level);  // on this device and on the server
};
