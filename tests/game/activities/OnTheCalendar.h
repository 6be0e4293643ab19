// The real game, with the stand-in server's calendar and days that pass in no time.
#pragma once
#include "tests/RealGame.h"

struct OnTheCalendar : RealGame {
    // ---- before the start ----
    static void PutOnCalendar(const std::string& tag, const List<int>& rows, int days, int pause = 0);
    static void SetGameTime(GameDate time);
    void PlayUntil(int level);    // in an earlier run, on a Wednesday and without adverts
    static void HadTodaysGift();  // no sign-in gift opens today, so that the next start may tell of an event

    // ---- the game ----
    static void Start();               // until the calendar has come too, when the server is on
    static void Enter();               // until nothing is in front of the home screen
    static void Skip(double seconds);  // without a frame, as when the device sleeps
    static void PassDays(int days);    // then the timers have their turn
    static void RunOverMidnight();     // frame by frame, from just before the next one
};
