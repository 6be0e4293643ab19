#include "game/palace/PalaceLookups.h"

#include "game/palace/PalaceSchedule.h"
#include "game/palace/dialogs/VMainPalaceRoomDialog.h"
#include "game/palace/map/MainPalaceDialog.h"
#include "game/tables/defs/VTablePalaceCollection.h"
#include "game/tables/queries/Search.h"
#include "game/ui/VUIManager.h"

namespace Tables = VTableManager;

// ---- what belongs to what ----
int PalaceLookups::GetPalaceIdByChapterId(int chapterId) {
    if (chapterId < 1) return -1;  // as empty slots are
    auto palace =
        First(PalaceSchedule::GetPalaceEntries(), [=](auto palace) { return Holds(palace->Chapter, chapterId); });
    return palace ? palace->Id : -1;
}

int PalaceLookups::GetPalaceChapterIdByRoomId(int roomId) {
    auto chapter = First(Tables::GetPalaceChapter().entries, [=](auto chapter) {
        auto house = Tables::GetHouseByID(chapter->HouseId);
        return house && house->GetRoomByIndex(0) == roomId;
    });
    return chapter ? chapter->Id : -1;
}

int PalaceLookups::GetPalaceChapterIdByHouseId(int houseId) {
    auto chapter = First(Tables::GetPalaceChapter().entries, [=](auto chapter) { return chapter->HouseId == houseId; });
    return chapter ? chapter->Id : -1;
}

List<int> PalaceLookups::GetPalaceListByChapterId(int chapterId) {
    List<int> pieces;
    for (auto piece : Tables::GetPalaceCollection().entries)
        if (piece->ChapterId == chapterId) pieces.push_back(piece->Id);
    return pieces;
}

// ---- what is in view ----
int PalaceLookups::GetMainPlaceDialogChapterId() {
    auto map = VUIManager::FindDialogByName(MainPalaceDialog::TemplateName).as<Palace::IPalaceMap>();
    return map ? map->PalaceChapterId() : -1;
}

int PalaceLookups::GetMainPalaceRoomChapterId() {
    auto room = VUIManager::FindDialogByName(VMainPalaceRoomDialog::TemplateName).as<VMainPalaceRoomDialog>();
    return room ? room->PalaceChapterId() : -1;
}

int PalaceLookups::GetCurPalaceChapterIdByDialog() {
    const int ofMap = GetMainPlaceDialogChapterId();
    return ofMap == -1 ? GetMainPalaceRoomChapterId() : ofMap;
}

bool PalaceLookups::SendErrorMsg(bool cond, const std::string& value, const std::string& key) {
    if (!cond) Send(GameEvents::DebugSetValue::Create(key, value));
    return !cond;
}
