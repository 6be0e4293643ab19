// A player in the real game while the demo's festivals run:
//
//   day 0 to 10     "winter_joy", with the rooms 2801 and 2802
//   day 28 to 38    "summer_sea", with the rooms 2803 and 2804
//   day 56 to 66    "halloween_2018", with the room 2805
//   day 84 to 90    "launch_sale", a fair without a house
//   from day 112    the house of "winter_joy" is open again for who has missed it
#pragma once
#include "tests/game/shop/Customer.h"

struct Festivalgoer : Customer {
    void ComeOnDay(int day, int level = 20);   // he plays from day 0 on, or from an earlier one, until this day
    void BeginOnDay(int day, int level = 20);  // he plays for the first time on this day
    void ComeBack();                           // starts the game again after an EarlierRun
    static void PassDays(double days);         // with the game open
    static void BackHome() { CloseAll(); }     // closes whatever is open above the home
    static void GoToRoom(int roomId);
    static void ConfirmLook(int groupId, int look);             // in the panel of looks; the group must be bought
    static Ref<SceneObject> AtHome(const std::string& button);  // a node of the home screen; none while it is hidden
    static void ExpectHomeHasItsButtons();                      // which panels and stories hide for a while
    static void Tap(const Ref<SceneObject>& node);
    using Customer::Tap;

private:
    void arrive(int day, int level);
};
