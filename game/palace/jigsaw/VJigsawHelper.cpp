#include "game/palace/jigsaw/VJigsawHelper.h"

#include "game/activities/VEventHelper.h"
#include "game/palace/PalaceSchedule.h"
#include "game/palace/VBasePalaceTimeData.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/ui/VUIManager.h"

using Helper = VJigsawHelper;

VJigsawData& Helper::JigsawData() { return *VUserData::Current()->JigsawData; }
Row<VTableJigsawPuzzle::Entry> Helper::JigsawCfg() {
    return VTableManager::GetJigsawPuzzleByID(JigsawData().JigsawId());
}

bool Helper::IsActivityOpen() { return JigsawData().IsOpen(); }
bool Helper::HasQuests() { return IsActivityOpen() && JigsawData().JigsawId() == PalaceJigsawId; }

// ---- pictures ----
// Each chapter brings the picture of its number, as soon as it is announced. -1: none was.
static int newestPicture() {
    auto chapter = PalaceSchedule::GetNewestPalaceChapter();
    return chapter ? chapter->PalaceChapterId() - 1 : -1;
}

static bool isOfPalace(const VTableJigsawPuzzle::Entry& puzzle) { return puzzle.PuzzleType == "palace"; }

static int lastUnfinishedPicture(Row<VTableJigsawPuzzle::Entry> row) {
    for (int i = newestPicture(); i >= 0; --i) {
        const bool exists = i < row->PuzzlePicCount && !row->PuzzlePic[i].empty();
        if (exists && !Helper::JigsawData().IsPuzzleClaimed(i)) return i;
    }
    return -1;
}

int Helper::GetCurPuzzleIndex() {
    auto row = JigsawCfg();
    if (!row) Log::Error("GetCurPuzzleIndex JigsawId:{0}", JigsawData().JigsawId());
    return row && isOfPalace(*row) ? lastUnfinishedPicture(row) : -1;
}

bool Helper::IsJigsawFinish() {
    auto row = JigsawCfg();
    if (!row) return false;
    if (!isOfPalace(*row)) return true;
    return newestPicture() >= 0 && lastUnfinishedPicture(row) < 0;
}

// ---- its bundle ----
std::string Helper::BundleName() {
    auto event = VTableManager::GetEventByID(JigsawData().EventId());
    return event ? event->OtaBundle : "";
}

bool Helper::IsResourceReady() { return IsResourceReady(BundleName()); }
bool Helper::IsResourceReady(const std::string& bundleName) { return VEventHelper::IsReadyOrNotNeeded(bundleName); }

Ref<SceneObject> Helper::LoadTemplate(const std::string& name) {
    return VResourceManager::CreateSync<SceneObject>(VEventHelper::WidgetPath(BundleName(), name));
}

Ref<VGameDialogBase> Helper::ShowPalacePuzzleEndDialog() {
    if (JigsawData().IsShowEnd) return nullptr;
    JigsawData().IsShowEnd = true;
    return VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Palace_Puzzle_End_Dialog");
}
