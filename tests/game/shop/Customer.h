// A player in the real game, on the home screen, with a store that is ready.
#pragma once
#include "game/platform/PlatformTypes.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/RealGame.h"

struct Customer : RealGame {
    static void Arrive();                                          // a new player finds the light home screen
    void ArriveAt(int level);                                      // as one who has played before
    static void ComeHome();                                        // with nothing in front
    [[nodiscard]] static bool ComesUp(const std::string& dialog);  // there by itself, after others that he closes
    static std::string Top() { return VUIManager::GetTop()->dialogName; }
    static Ref<SceneObject> ButtonOf(const Ref<SceneObject>& below, const std::string& handler);  // that is shown
    static void Tap(const std::string& handler);  // of the top dialog, with a finger
    static void LookAt(const std::string& shotName);
    // "60", "1小时": how much of what a view shows, in order. The time that is left is none of it.
    static List<std::string> AmountsIn(const Ref<SceneObject>& view);

    // With a finger, from the choice of the store on.
    static void ComeToTheSheet();
    static void Pay();

    // ---- in place of the sheet ----
    static std::string Order(int productId, const std::string& store = "Weixin");  // its id; the channel says nothing
    static void MarkPaid(const std::string& order);
    static void Report(VPayResult code, const std::string& order, const std::string& product = {});
    static std::string StateOf(const std::string& order);  // at the server
    static void Buy(int productId);
};
