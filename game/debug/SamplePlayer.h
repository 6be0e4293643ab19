// A player for who wants to see what comes late in the game: he has won the levels up to his, and their coins went into
// furniture, room after room, with the stories that this brought.
#pragma once
#include "game/playerdata/VUserData.h"

class SamplePlayer {
public:
    // In place of the one who plays, whatever is on the screen. After the last level he has won them all. He stands in
    // that room, which is half furnished, or in the newest of his own.
    static void BecomeOneAt(int level, int room = 0);

private:
    static void Play(VUserData& player, int level);
    static void WinNextLevel(VUserData& player);
    static void Furnish(VUserData& player);
    static void FurnishHalf(VRoomData& room);
    static void HearStories(const VRoomData& room);
    static void BeOld(VUserData& player);
};
