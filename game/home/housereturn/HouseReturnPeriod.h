// The periods of the event that reopens the house of an old festival. Times are in seconds.
#pragma once
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableHouseReturn.h"

class VHouseReturnData;

namespace HouseReturn {
// As buttons and lists show it: closed, announced, waiting for its content or another room, played.
NAMED_ENUM(HouseReturnState, None, OutOfTime, InTimeLock, OpenUnChooseRoom, Activting)
}  // namespace HouseReturn

struct HouseReturnPeriod {
    static constexpr const char* ActivityTag = "house_return";
    static constexpr int FESTIVAL_INTERVAL_EVENT_DAYS = 90;  // a festival rests so long after its start

    // Preferences. {0} is the id of the period.
    static constexpr const char* FurniturePackagePopupKey = "house_return_festival_furniture_package_popup_{0}_{1}";
    static constexpr const char* ShowHouseReturnDialogKey = "show_house_return_main_dialog";
    static constexpr const char* PreFestivalStartTimeKey = "pre_festival_start_time_{0}";
    static constexpr const char* PreFesShowHouseReturnDialogKey = "pre_fes_show_house_return_main_dialog";
    static std::string GetFurniturePackagePanelPopupKey(int packageId);

    static Ptr<VHouseReturnData> HouseReturnData();  // none without a player
    static VHouseReturnData& Data();                 // an error without one
    static HouseReturn::HouseReturnState GetCurState();
    static bool IsEventPlay();
    static bool IsEventOpenOrPlay();
    static int GetPreNoticeCountDown();  // the largest int: none is planned
    static int GetEndCountdown();
    static int GetEventCountdown() { return IsEventOpenOrPlay() ? GetEndCountdown() : GetPreNoticeCountDown(); }
    static Row<VTableHouseReturn::Entry> GetHouseReturnEntry(int id) { return VTableManager::GetHouseReturnByID(id); }
    static Row<VTableHouseReturn::Entry> GetCurHouseReturnEntry();
    static bool CheckPreRoomDecorate(Row<VTableRoom::Entry>& preRoom);  // whether the room that comes first is finished
};
