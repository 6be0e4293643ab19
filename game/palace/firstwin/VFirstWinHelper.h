// While the event runs, a palace level that is won at the first try brings a chest.
#pragma once
#include "game/playerdata/FlyingReward.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableFirstWin.h"

class VFirstWinData;

class VFirstWinHelper {
public:
    static constexpr const char* ActivityTag = "first_win";

    static VFirstWinData& EventData();
    static bool IsEventRunning();
    static Row<VTableEvent::Entry> EventCfg();
    static Row<VTableFirstWin::Entry> FirstWinCfg();  // of the present period
    static std::string BundleName();

    struct Prize {
        std::string icon;
        int count = 0;
    };
    static Prize FirstItem();  // of the chest, as dialogs advertise it
    static List<FlyingReward> TakeChestReward();
};
