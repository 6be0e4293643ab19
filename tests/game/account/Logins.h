// The real game while it logs in, on one phone or on two that share an account.
#pragma once
#include "game/network/VGameNetwork.h"
#include "game/ui/VUIManager.h"
#include "tests/game/account/Accounts.h"

struct Logins : Accounts {
    static constexpr const char *first = "10000001", *second = "10000002";  // the stand-in counts its accounts
    static constexpr const char* choice = "Main_Data_Change_Dialog";
    static constexpr const char* confirmation = "Main_Data_Confirm_Dialog";

    static LoginStage Stage() { return VGameNetwork::login.Stage(); }
    static bool IsAtHome() {
        return (IsOpen("Main_Dialog") || IsOpen("Main_Dialog_Lite")) && !VUIManager::HasLoginUI();
    }
    static void HoldLogins(bool holds) {
        Network().holds = [holds](const WebRequest& request) { return holds && request.url.ends_with("/login"); };
    }
    static void HoldSaves() {
        Network().holds = [](const WebRequest& request) { return request.url.ends_with("/save_file"); };
    }
    static void StartAndBind(int level) {
        StartSettled();
        PlayTo(level);
        SignIn(Number);
    }

    // Both phones are on one account at level 3; the second has then played on to 5.
    void TwoPhones() {
        UseDevice("one");
        EarlierRun([] { StartAndBind(3); });
        UseDevice("two");
        EarlierRun([] {
            StartSettled();
            SwitchTo(Number);
            ExpectInStep(first, 3);
            PlayTo(5);
        });
        UseDevice("one");
    }
    // The second phone plays on, and then the first one starts.
    void StartAfterTheOtherPlaysTo(int level) {
        UseDevice("two");
        EarlierRun([level] {
            StartSettled();
            PlayTo(level);
        });
        UseDevice("one");
        StartSettled();
    }
    void PlayOfflineTo(int level) {
        EarlierRun([level] {
            SwitchServer(false);
            StartSettled();
            PlayTo(level);
        });
    }
    static void Choose(bool isLocal) {
        ASSERT_TRUE(IsOpen(choice));
        Press(choice, isLocal ? "OnChooseLocal" : "OnChooseServer");
        World::Run(1);
        Press(confirmation, "OnConfirm");
        Settle();
    }
};
