// The game as players start it, with the stand-ins for phone and server.
//
//   EarlierRun([&] { Start(); Player().ModifyCoins(5, true); World::Run(2); });     it is killed at the end
//   Start();                                                                        the next start, on the same data
#pragma once
#include "game/playerdata/VUserData.h"
#include "standin/device/Device.h"
#include "standin/server/Transport.h"

class RealGame : public Game {
protected:
    static void Launch() { Open("Main"); }  // only opens the app
    static void LaunchWithTheLogo() { Open("Splash"); }
    static void SkipTheFilm();  // as soon as he is offered to; the next day there is none
    // Until the login has come to an end, or found a conflict. With the server down: until the local save is loaded.
    static void AwaitLogin();
    static void Start();  // Launch and AwaitLogin, for somebody who has seen the film
    // Puts all stories, tutorials and events of the first days behind him. Else a new player starts in the first story.
    static void PassTheOpening();
    // Puts the notices of all features but one behind him: they would open before anything else.
    static void HearOfFeatures(const std::string& butNot = "");
    static void ReachLevel(int level);  // as if he had won all before it
    [[nodiscard]] static bool RunUntil(const Function<bool()>& condition, double atMostSeconds = 30);
    static VUserData& Player() { return *VUserData::Current(); }
    static bool IsOpen(const std::string& dialog);
    // With the back key, until nothing more opens in front of the home screen. Stories are skipped. The answer lists
    // the dialogs on the way.
    static std::string CloseAll();

    // In a process of its own, which saves nothing at its end: what it sets in memory is gone, what it expects counts.
    // Only before this test's own Start. The clocks go on from where it left them.
    void EarlierRun(const Action& play);
    static void KillNow();  // from anywhere within an earlier run

    // Plays on in a copy of this process and its files, and then here as if nothing had been: tests/Copies.h.
    std::string InACopy(const Function<std::string()>& play, bool mustBeSound = false) const;

    // A copy of all that this phone and the server have kept, as after a kill; and going on from one, before Start.
    void KeepCopy(const std::string& folder) const;
    void GoOnFromCopy(const std::string& folder);

    void UseDevice(const std::string& id);  // another phone, with a data folder of its own, and the same server
    static standin::Server& Server() { return Network().server; }
    static void SwitchServer(bool isOn);

private:
    static void Open(const std::string& scene);
    static void GoOnAt(DateTime utc, double upTime);  // with the files as they are now
};
