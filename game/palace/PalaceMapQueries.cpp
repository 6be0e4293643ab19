#include "game/palace/PalaceMapQueries.h"

#include "game/palace/PalaceSchedule.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/map/IPalaceMap.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalaceSection.h"

namespace Tables = VTableManager;
using Palace::EStatus;
using Palace::NodeIndexKey;
using Palace::PalaceLevelNode;
using Shown = Palace::EPalaceNodeVisibleStatus;
using ChapterRow = PalaceSchedule::ChapterRow;

static Row<VTablePalaceSection::Entry> sectionOf(ChapterRow chapter, int sectionIndex) {
    return chapter ? Tables::GetPalaceSectionByID(chapter->GetSectionByIndex(sectionIndex - 1)) : nullptr;
}

// ---- how a place is shown ----

// `reached` is the level that is next on its line; the map still has to unlock one that is new.
static Shown levelOn(const PalaceLevelNode& line, int reached, int level) {
    if (level > reached) return Shown::Locked;
    if (level == reached) return line.IsNewest() ? Shown::Locked : Shown::Activated;
    const bool wasJustWon = line.IsNewest() && level == reached - 1;
    return wasJustWon && !PalaceMapQueries::LockPassedLevelImmediately ? Shown::Activated : Shown::Passed;
}

static bool isStillHidden(const PalaceLevelNode& sideLine) {
    return sideLine.IsNewest() && sideLine.subLevelIndex() == 1;
}

static Shown levelOfSideLine(int chapterId, const NodeIndexKey& key) {
    auto line = SavedPalace::Progress().TryGetActivatedSubLevel(chapterId, key.sectionIndex, key.mainIndex);
    if (!line || isStillHidden(*line)) return Shown::Hide;
    if (!line->IsVisibleSubNode()) return Shown::None;
    const bool isFirst = key.subIndex == 1;
    if (!line->IsOpenSubNode()) return isFirst ? Shown::WaitOpen : Shown::Locked;
    if (isFirst && line->Has(EStatus::PlaySubUnlockAnim)) return Shown::Activated;
    return levelOn(*line, line->subLevelIndex(), key.subIndex);
}

static Shown chest(int chapterId, const NodeIndexKey& key) {
    VPalaceData& palace = SavedPalace::PalaceData();
    if (auto reached = palace.ProgressData.TryGetChestNode(chapterId, key))
        return reached->ChestIsRewardDone() ? Shown::Done : Shown::WaitOpen;
    if (key.mainIndex < 1) return Shown::Locked;
    auto line = palace.ProgressData.TryGetActivatedSubLevel(chapterId, key.sectionIndex, key.mainIndex);
    return line && !isStillHidden(*line) ? Shown::Locked : Shown::Hide;
}

Shown PalaceMapQueries::NodeVisibleStatus(int palaceChapterId, const IndexKey& key) {
    const PalaceLevelNode& main = *SavedPalace::Progress().GetActivatedMainLevel(palaceChapterId);
    if (key.sectionIndex > main.sectionIndex()) return Shown::Hide;
    if (key.sectionIndex == main.sectionIndex() && main.IsHidedMainNode()) return Shown::Hide;
    if (key.chestIndex >= 0) return chest(palaceChapterId, key);
    if (key.subIndex > 0) return levelOfSideLine(palaceChapterId, key);
    if (key.sectionIndex < main.sectionIndex()) return Shown::Passed;
    return levelOn(main, main.mainLevelIndex(), key.mainIndex);
}

// ---- what comes after and before a place ----
bool PalaceMapQueries::TryGetNextLevelNodeIndexKey(int palaceChapterId, const IndexKey& indexKey, IndexKey& next) {
    const IndexKey key = indexKey;  // `next` may be the same variable
    next = IndexKey::Error;
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    auto section = sectionOf(chapter, key.sectionIndex);
    if (key.IsChest() || key.IsError() || !section) return false;
    if (key.subIndex < 1) {
        if (section->GetSectionLevelByIndex(key.mainIndex - 1) < 0) return false;
        const bool isLast = section->GetSectionLevelByIndex(key.mainIndex) < 0;
        const IndexKey candidate =
            isLast ? IndexKey{key.sectionIndex + 1, 1, -1, -1} : IndexKey{key.sectionIndex, key.mainIndex + 1, -1, -1};
        const bool exists = chapter->GetSectionByIndex(candidate.sectionIndex - 1) >= 0;
        next = exists ? candidate : key;
        return exists;
    }
    auto line = VGameTableTools::GetPalaceSubLineCfg(palaceChapterId, key.sectionIndex, key.mainIndex);
    if (!line || line->GetExtraLevelByIndex(key.subIndex - 1) < 1) return false;
    const bool exists = line->GetExtraLevelByIndex(key.subIndex) > 0;
    next = exists ? IndexKey{key.sectionIndex, key.mainIndex, key.subIndex + 1, -1} : key;
    return exists;
}

bool PalaceMapQueries::IsTheEndOfLevelLine(int palaceChapterId, const IndexKey& indexKey, bool& outOfRange) {
    outOfRange = false;
    IndexKey next;
    if (indexKey.IsChest() || indexKey.IsError() || TryGetNextLevelNodeIndexKey(palaceChapterId, indexKey, next))
        return false;
    outOfRange = next.IsError();
    return true;
}

bool PalaceMapQueries::IsPastTheEnd(int palaceChapterId, const IndexKey& place) {
    bool isPast = false;
    IsTheEndOfLevelLine(palaceChapterId, place, isPast);
    return isPast;
}

static std::optional<NodeIndexKey> lastLevelBefore(PalaceSchedule::ChapterRow chapter, int sectionIndex) {
    for (int index = sectionIndex - 1; index > 0; --index)
        if (auto section = sectionOf(chapter, index))
            for (int level = section->SectionLevelCount; level > 0; --level)
                if (section->GetSectionLevelByIndex(level - 1) > 0) return NodeIndexKey{index, level, -1, -1};
    return std::nullopt;
}

bool PalaceMapQueries::TryGetPreviousLevelNodeIndexKey(int palaceChapterId, const IndexKey& indexKey,
                                                       IndexKey& previous) {
    const IndexKey key = indexKey;  // `previous` may be the same variable
    previous = IndexKey::Error;
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    if (key.IsChest() || key.IsError() || !chapter) return false;
    const bool isPastTheEnd = !sectionOf(chapter, key.sectionIndex);
    if (isPastTheEnd || (key.subIndex < 1 && key.mainIndex == 1 && key.sectionIndex > 1)) {
        auto last = lastLevelBefore(chapter, key.sectionIndex);
        previous = last.value_or(IndexKey::Error);
        return last.has_value();
    }
    const bool isOnSideLine = key.subIndex > 0;
    if (isOnSideLine && !VGameTableTools::GetPalaceSubLineCfg(palaceChapterId, key.sectionIndex, key.mainIndex))
        return false;
    previous = key;
    int& index = isOnSideLine ? previous.subIndex : previous.mainIndex;
    if (index == 1) return false;
    --index;
    return true;
}

bool PalaceMapQueries::MainIndexIsLess(const IndexKey& a, const IndexKey& b) {
    if (a.subIndex >= 0 || b.subIndex >= 0) return false;
    return std::pair(a.sectionIndex, a.mainIndex) < std::pair(b.sectionIndex, b.mainIndex);
}

bool PalaceMapQueries::SubIndexIsLess(const IndexKey& a, const IndexKey& b) {
    return a.sectionIndex == b.sectionIndex && a.mainIndex == b.mainIndex && a.subIndex < b.subIndex;
}

// ---- how many were won ----
static int levelsOf(Row<VTablePalaceSection::Entry> section) {
    return section ? static_cast<int>(UpToGap(section->SectionLevel).size()) : 0;
}

int PalaceMapQueries::CalcPassedLevelCount(int palaceChapterId, const std::optional<IndexKey>& index,
                                           bool containsSub) {
    VPalaceData& palace = SavedPalace::PalaceData();
    auto main = palace.ProgressData.TryGetActivatedMainLevel(palaceChapterId);
    if (!index && !main) return 0;
    const IndexKey place = index ? *index : main->ToNodeIndexKey();
    int passed = place.mainIndex - 1;
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    for (int section = 1; section < place.sectionIndex; ++section) passed += levelsOf(sectionOf(chapter, section));
    if (!containsSub) return passed;
    for (auto line : palace.ProgressData.GetAllSubLines(palaceChapterId)) {
        const bool isBefore =
            std::pair(line->sectionIndex(), line->mainLevelIndex()) < std::pair(place.sectionIndex, place.mainIndex);
        if (isBefore && line->IsOpenSubNode()) passed += line->subLevelIndex() - 1;
    }
    return passed;
}

int PalaceMapQueries::CalcPassedLevelCountAllChapter(int ceiling, bool containsSub) {
    int passed = 0;
    for (int chapterId : SavedPalace::Progress().ActivatedChapters()) {
        passed += CalcPassedLevelCount(chapterId, {}, containsSub);
        if (passed >= ceiling) break;
    }
    return passed;
}

PalaceMapQueries::LevelCount PalaceMapQueries::GetLevelCountByPalaceChapterId(int id) {
    LevelCount count{.passed = CalcPassedLevelCount(id, {}, true)};
    auto chapter = Tables::GetPalaceChapterByID(id);
    if (!chapter) return count;
    for (int sectionId : chapter->Section) count.total += levelsOf(Tables::GetPalaceSectionByID(sectionId));
    for (int lineId : chapter->ChapterExtraLine)
        if (auto line = Tables::GetPalaceExtraLineByID(lineId))
            count.total += static_cast<int>(UpToGap(line->ExtraLevel).size());
    return count;
}

// ---- in the chapters that run ----
static List<int> thatOrAllRunning(int palaceChapterId) {
    const List<int> running = PalaceSchedule::RunningChapterIds();
    return running.Contains(palaceChapterId) ? List<int>{palaceChapterId} : running;
}

bool PalaceMapQueries::AnyPassedMainLevel(int palaceChapterId) {
    return std::ranges::any_of(thatOrAllRunning(palaceChapterId), [](int chapterId) {
        auto main = SavedPalace::Progress().TryGetActivatedMainLevel(chapterId);
        return main && (main->mainLevelIndex() > 1 || main->sectionIndex() > 1);
    });
}

bool PalaceMapQueries::AnyAvailableSubLevel(int palaceChapterId,
                                            const Function<bool(const PalaceLevelNode&)>& predicate) {
    return std::ranges::any_of(thatOrAllRunning(palaceChapterId), [&](int chapterId) {
        return std::ranges::any_of(SavedPalace::Progress().GetAllSubLines(chapterId),
                                   [&](auto line) { return predicate(*line); });
    });
}

void PalaceMapQueries::ToChapterNonCheck(int palaceChapterId, Ref<Palace::IPalaceMap> map) {
    IndexKey locator;
    std::optional<IndexKey> lookAt;
    if (SavedPalace::Progress().GetMapLoactor(palaceChapterId, locator)) lookAt = locator;
    Send(PalaceEvents::ChangChapterMap::Create(palaceChapterId, map, lookAt, false));
}
