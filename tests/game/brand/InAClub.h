// The real game of a player who may join clubs, with those of the stand-in server.
#pragma once
#include "game/brand/members/VBrandHelper.h"
#include "tests/RealGame.h"

struct InAClub : RealGame {
    InAClub();
    void StartAtLevel(int level);  // at home, after the login
    static void JoinClub(const std::string& id);
    static std::string MessagesFrom(const std::string& userId);  // as they are shown, with commas between
};
