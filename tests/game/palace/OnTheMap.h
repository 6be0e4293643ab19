// A player on the map of the demo's spring garden, with a finger. The season runs; nothing is won yet.
//
//   Enter();  Win({1, 1, -1, -1});  Tap({1, 2, -1, -1});
#pragma once
#include "game/palace/VPalaceData.h"
#include "game/palace/map/MainPalaceDialog.h"
#include "tests/game/level/LiveLevel.h"

struct OnTheMap : LiveLevel {
    using Place = Palace::NodeIndexKey;
    using Reason = PalaceEvents::PalaceEnterReason;
    static constexpr int Chapter = 2, Other = 1;

    OnTheMap();
    static void Enter(Reason reason = Reason::HOME, std::optional<Palace::NodeKey> played = {});
    static void Win(const Place& level);  // plays it elsewhere, and comes back
    static void Tap(const Place& place);  // what happens then has its time
    static void Settle();                 // until the map waits for the player

    static Ref<MainPalaceDialog> Map();
    static std::string Shown(const Place& place);  // how it stands, as the player sees it
    static bool CanTouch();
    static VPalaceData& Record();
};
