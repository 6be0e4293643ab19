// The way to the pet. A story introduces it, some days later it comes, and then it has a room of its own in a house of
// its own. Who gets furniture for it before that has it at once.
#pragma once
#include "engine/core/NamedEnum.h"
#include "game/tables/defs/VTableHouse.h"
#include "game/tables/defs/VTableRoom.h"

namespace Pet {
NAMED_ENUM(EPetUnlockState, None, Lock, PreViewPet, PetUnlockAndUnreceive, UnlockPetLockRoom, UnlockPetRoom)
}

class VPetHelper {
public:
    static constexpr const char* PRE_NOTICE_STORY_ID = "pet_corgi_show";
    static constexpr const char* GET2_PET_STORY_ID = "pet_corgi_get2";
    static constexpr const char* PET_ENTER_STORY_ID = "pet_corgi_enter";
    static constexpr const char* OPEN_CHANGE_PET_NAME_ID = "open_change_pet_name";  // 1: he has seen where to name it

    static bool IsPetEnabled();
    static bool ShouldDownloadPetResources() { return IsPetEnabled(); }
    static Pet::EPetUnlockState GetCurPetState();
    static Pet::EPetUnlockState GetCurPetStateForOwnerPetFur();
    static int ActivityPrenoticingCountdown();  // seconds until it comes; -1: nobody waits for it
    static bool IsActivityPrenoticing() { return ActivityPrenoticingCountdown() >= 0; }
    static bool IsActivityClaiming();

    // ---- its room ----
    static Row<VTableRoom::Entry> GetPetRoomEntry();
    static Row<VTableHouse::Entry> GetPetHouseEntry();
    static void TryUnlockPetRoom();
    static void RefreshFurnitureGroupData();  // what he got for it before it had a room
    static void GotoPetRoom();
    static void DecoPetHouse();  // for testers: complete, with all looks

    // ---- what has to be downloaded for it ----
    static List<std::string> GetPetRoomRelatedBundleNames();
    static List<std::string> DownloadedResourceNames();
    static bool IsRoomDownloaded();        // as it is now
    static bool ResourcesAllDownloaded();  // true for good, even if there is something newer
    static bool IsUIResourceDownloaded();
    static bool IsUIResourceLoaded();
    static bool ShouldPopUnlockDialogConsideringResource();

    // ---- its toys ----
    static void CacheToyConfig();
    static bool IsPetToyFurniture(int furnitureId) { return furToToy.Has(furnitureId); }
    static bool IsPetToyFurnitureGroup(int groupId);

    static void ShowPetCoinGetDialog();

private:
    static inline Dict<int, int> furToToy;
    static inline bool _allResourceDownloaded = false;
};
