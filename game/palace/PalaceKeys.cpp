#include "game/palace/PalaceKeys.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/palace/PalaceSchedule.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VisiblePalace.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialogButtonLogic.h"
#include "game/tables/VGameTableTools.h"

// ---- side lines that want keys ----
static List<PalaceKeys::VPalaceExtraLineWrapper> lockedLines(bool alsoThoseStillHidden) {
    List<PalaceKeys::VPalaceExtraLineWrapper> locked;
    VPalaceData& palace = SavedPalace::PalaceData();
    for (auto chapter : palace.GetRunningPalaceChapters()) {
        const int chapterId = chapter->PalaceChapterId();
        for (auto node : palace.ProgressData.GetAllSubLines(chapterId)) {
            if (!node->IsVisibleSubNode() || node->IsOpenSubNode()) continue;
            if (node->IsNewest() && !alsoThoseStillHidden) continue;
            auto line = VGameTableTools::GetPalaceSubLineCfg(chapterId, node->sectionIndex(), node->mainLevelIndex());
            if (line)
                locked.push_back({chapterId, line->Id, palace.KeyData.KeyNum() >= line->UnlockKeyNum,
                                  node->mainLevelIndex(), node->sectionIndex()});
        }
    }
    return locked;
}

bool PalaceKeys::QuerySubLineOpenableStatus() {
    return std::ranges::any_of(lockedLines(true), &VPalaceExtraLineWrapper::Unlockable);
}

List<PalaceKeys::VPalaceExtraLineWrapper> PalaceKeys::GetAllOpenButLockedExtraLine() { return lockedLines(false); }
List<PalaceKeys::VPalaceExtraLineWrapper> PalaceKeys::GetSortedAllOpenButLockedExtraLine() {
    List<VPalaceExtraLineWrapper> lines = GetAllOpenButLockedExtraLine();
    std::ranges::stable_sort(lines, {}, [](const VPalaceExtraLineWrapper& line) {
        const int64_t start = PalaceSchedule::GetPalaceChapterStartTime(line.ChapterID).Unix();
        return std::tuple(!line.Unlockable, -start, line.ChapterID, line.ExtraLineID);
    });
    return lines;
}

// ---- the keys that he still needs ----
int PalaceKeys::GetExtraLineTotalKeyNumber() {
    int needed = 0;
    for (const VPalaceExtraLineWrapper& line : GetAllOpenButLockedExtraLine())
        needed += VTableManager::GetPalaceExtraLineByID(line.ExtraLineID)->UnlockKeyNum;
    return needed;
}

bool PalaceKeys::ShouldRefreshM3LevelKey() {
    return SavedPalace::PalaceData().KeyData.KeyNum() < GetExtraLineTotalKeyNumber();
}

// ---- keys in his newest room ----
List<int> PalaceKeys::GetRoomDecoratedFurnitureID() {
    List<int> groups;
    if (auto room = VUserData::Current()->ownedHouses->MainNewRoomData())
        for (auto& group : room->decoratedFurnitureGroups()) groups.push_back(group->id());
    return groups;
}

int PalaceKeys::RefreshRoomTotalKeyCount() {
    VPalaceData& palace = SavedPalace::PalaceData();
    const int missing = std::max(GetExtraLineTotalKeyNumber() - palace.KeyData.KeyNum(), 0);
    const int count =
        std::min({GetRoomDecoratedFurnitureCount(), VGameRuntime::GameConfig()->PalaceExtraRefreshNum, missing});
    palace.KeyData.RefreshRoomTotalKeyNum(count);
    return count;
}

void PalaceKeys::SetTotalKeyInRoom() {
    VPalaceData& palace = SavedPalace::PalaceData();
    palace.KeyData.ClearBindFurnitures();  // of a room that he has finished meanwhile
    List<int> groups = GetRoomDecoratedFurnitureID();
    for (int count = RefreshRoomTotalKeyCount(); count > 0; --count)
        palace.KeyData.AddFurnitureByID(groups.Take(static_cast<size_t>(Random::Range(0, groups.Count()))));
}

bool PalaceKeys::HasRefreshRoomKey() {
    const VPalaceData& palace = SavedPalace::PalaceData();
    return palace.KeyData.RoomRemainKeyNum() < 1 && palace.KeyData.RoomKeyRefreshRemainingTime() <= 0 &&
           ShouldRefreshM3LevelKey() && GetRoomDecoratedFurnitureCount() > 0;
}

// ---- a key that a won level has paid ----
Ref<SceneObject> PalaceKeys::GetPalaceKeyFlyTarget() {
    auto buttons = VGameRuntime::GetLogic<VMainDialogButtonLogic>();
    return buttons ? buttons->FindButtonByName("Button-palace") : nullptr;
}

bool PalaceKeys::TryToFlyPalaceKey(const VMatch3::VEraseRuntimeData& runtime) {
    if (!VisiblePalace::IsPalaceRunning() || !std::exchange(_isGetMainLevelKey, false)) return false;
    auto button = GetPalaceKeyFlyTarget();
    auto logic = VGameRuntime::GetLogic<VPalaceLogic>();
    if (!button || !logic) return false;
    logic->ShowKeyOnButton(button, runtime.levelId);
    return true;
}
