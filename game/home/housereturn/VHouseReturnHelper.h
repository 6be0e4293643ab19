// What others ask about the event that reopens the house of an old festival.
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/tables/queries/Search.h"

class VHouseReturnData;

namespace HouseReturn {
// As buttons and lists show it: closed, announced, waiting for its content or another room, played.
NAMED_ENUM(HouseReturnState, None, OutOfTime, InTimeLock, OpenUnChooseRoom, Activting)
}  // namespace HouseReturn

class VHouseReturnHelper {
public:
    using Product = Row<VTableIapStore::Entry>;
    using Festival = Row<VTableFestival::Entry>;
    using Room = Row<VTableRoom::Entry>;
    static constexpr const char* ActivityTag = "house_return";
    static constexpr int FESTIVAL_INTERVAL_EVENT_DAYS = 90;  // a festival rests so long after its start

    // Preferences; the first {0} is the period.
    static constexpr const char* FurniturePackagePopupKey = "house_return_festival_furniture_package_popup_{0}_{1}";
    static constexpr const char* ShowHouseReturnDialogKey = "show_house_return_main_dialog";
    static constexpr const char* PreFestivalStartTimeKey = "pre_festival_start_time_{0}";
    static constexpr const char* PreFesShowHouseReturnDialogKey = "pre_fes_show_house_return_main_dialog";
    static std::string GetFurniturePackagePanelPopupKey(int packageId);

    // ---- the period; times in seconds ----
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
    static bool CheckPreRoomDecorate(Room& preRoom);  // the room that must be finished first

    // ---- its festival, or before it opens the one that he would get; an empty id: none ----
    static std::string GetCurFestivalIdAndRoomIds(List<int>& roomIds);
    static std::string GetCurFestivalId();
    static List<int> GetCurRoomIds();
    static Festival GetCurFestivalEntry();
    static Row<VTableHouse::Entry> GetCurHouseEntry();
    static std::string GetCanFestivalId(int houseReturnId, List<int>& roomIds);
    static List<int> GetFestivalCanHouseReturnRoomIds(Festival festival);
    static Rows<VTableStory> GetFesRoomStorys(int roomId);
    static bool CheckFestivalRoomAllDecorated(const std::string& festivalId);
    static bool IsRoomKept(int roomId);  // he has it, and it has not lapsed

    // ---- where the player is; all false while he visits a friend ----
    static bool CheckIsPlayHouseReturnFestival(const std::string& festivalId);
    static bool CheckIsPlayHouseReturnRoom(int roomId);
    static bool IsInHouseReturnRoom();
    static bool IsInHouseReturnFestival();  // also in a room of it that he has kept

    // ---- its bundles; checkReady: loaded, not only downloaded ----
    static std::string GetEventBundleName();
    static bool IsEventResourceDownloadedOrReady(bool checkReady);
    static bool IsFestivalDownloadedOrReady(const std::string& festivalId, bool checkReady);
    static bool IsFestivalDownloadedOrReady(bool checkReady);
    static bool IsRoomResourceDownloadedOrReady(const List<int>& roomIds, bool checkReady);
    static bool IsRoomResourceDownloadedOrReady(bool checkReady);
    static bool IsResourceForOpenReady(const std::string& festivalId, const List<int>& roomIds);
    static bool IsResourceForOpenReady();
    static std::string GetHouseReturnFestivalImage(const std::string& imageName);  // empty: none

    // ---- its currency ----
    static int CurrentFestivalCurrencyId();
    static std::string CurrentFestivalCurrencyIcon();
    static bool IsCurrencyEnough(const std::string& festivalId);  // he was told so
    static bool CheckFestivalCurrencyEnough();                    // for all that is left in the house
    static bool CheckConvertFestivalCurrencyUseDiamond(int roomId, bool& isRoomReturn);
    static Product GetCurCoinPackageIapEntry();
    static bool CanOpenCoinPackageDialog(bool isCheckShowSec);
    static int64_t LocalSeconds();  // the clock of that pack's offers

    // ---- its furniture packs: the festival's own are shown, and others sold in their place ----
    using PackMapping = Dict<int, int>;                           // shown -> sold
    static Dict<int, PackMapping> GetFesFurnitureIapIdMapping();  // by room
    static PackMapping GetFesRoomFurnitureIapIdMapping(int roomId);
    static List<Product> GetFesFurniturePackage(Room room, bool isConvertBuyIap);
    static List<int> GetHouseReturnFurniturePackages(int roomId);   // those sold; -1: in all rooms
    static int ConvertFesFurIapIdToBuyIapId(int iapId, Room room);  // -1: none
    static int ConvertBuyIapIdToFesFurIapId(int iapId);

    // ---- what is granted for a product that it sells, though the store answers after its end ----
    static int ContentsSoldNow(int soldId);  // -1: it sells no such product
    static Product ContentsOf(int soldId);   // by its latest order, else by what is sold now; null: none
    static int RoomOfPack(int packId);       // whose furniture that holds; -1: none
    static bool MayBePaid(int roomId);       // he began to buy a pack of it in this period; the store may yet answer
};
