// A player in the real game, on the home screen, with a store that is ready.
#pragma once
#include "game/platform/PlatformTypes.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/RealGame.h"

struct Customer : RealGame {
    static constexpr int fewGems = 1, manyGems = 5;  // products

    static void Arrive();      // a new player finds the light home screen
    void ArriveAt(int level);  // an earlier run has brought him to that level
    static void ComeHome();    // arrives, and closes what opens in front of the home
    // The dialog opens by itself, perhaps after stories and other dialogs, which he leaves.
    [[nodiscard]] static bool ComesUp(const std::string& dialog);
    static std::string Top() { return VUIManager::GetTop()->dialogName; }
    static Ref<SceneObject> ButtonOf(const Ref<SceneObject>& below, const std::string& handler);  // only shown ones
    static void Tap(const std::string& handler);    // the top dialog's button
    static void TapAtHome(const char* buttonName);  // opens the list of offers first when the button is in it
    static void TakeGoods();                        // closes the dialog that shows what was bought
    static void LookAt(const std::string& shotName);
    // "60", "1小时": the amounts that a view promises, sorted. The time left is none of them, nor is the mark that
    // repeats doubled gems.
    static List<std::string> AmountsIn(const Ref<SceneObject>& view);

    // ---- buying with a finger ----
    static void ComeToTheSheet();  // chooses a store, whose payment sheet opens
    static void Pay();             // chooses a store and pays in its sheet

    // ---- buying without dialogs ----
    static std::string Order(int productId, const std::string& store = "Weixin");  // answers with the order's id
    static void MarkPaid(const std::string& order);                                // the server hears of the payment
    static void Report(VPayResult code, const std::string& order, const std::string& product = {});  // by the store
    static std::string StateOf(const std::string& order);                                            // at the server
    static void Buy(int productId);
    static int TimesGranted(int productId);
    static void LeaveAndComeBack();      // as to the store's app
    static void Lose(const char* path);  // the answers to requests with that path
};
