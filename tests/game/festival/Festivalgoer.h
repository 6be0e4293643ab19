// A player in the real game while the demo's festivals run: "winter_joy" from day 0 to 10, "summer_sea" from 28 to 38.
#pragma once
#include "tests/game/shop/Customer.h"

struct Festivalgoer : Customer {
    void ComeOnDay(int day, int level = 20);   // he starts on day 0 or before, and is back home on that one
    void BeginOnDay(int day, int level = 20);  // that is his first
    void ComeBack();                           // after an earlier run
    static void PassDays(double days);         // with the game open, and then a moment at home
    static void BackHome() { CloseAll(); }     // out of whatever is open
    static void GoToRoom(int roomId);
    static void ConfirmLook(int groupId, int look);  // in the panel of looks, of a group that he has furnished
    static Ref<SceneObject> AtHome(const std::string& button);  // of the home screen; none while it is hidden
    static void ExpectHomeHasItsButtons();                      // panels and stories hide them
    static void Tap(const Ref<SceneObject>& node);
    using Customer::Tap;

private:
    void arrive(int day, int level);
};
