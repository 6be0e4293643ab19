#include "game/palace/VPalaceStoryHelper.h"

#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Random.h"

using Stories = VPalaceStoryHelper;
using Palaces = VPalaceHelper;
using Kind = VStoryTriggerType;

static std::optional<List<StoryRow>> ofPalace;  // all of them, in the order of the table

void Stories::ReloadStoryCfg() { ofPalace = std::nullopt; }
List<StoryRow> Stories::AllStoryCfgs() {
    if (!ofPalace)
        ofPalace = Where(VTableManager::GetStory().entries, [](StoryRow story) {
            return KindOf(story) >= Kind::PalaceStart && KindOf(story) <= Kind::PalaceFinishExtraLevel;
        });
    return *ofPalace;
}

bool Stories::CheckReTriggerForType(Kind kind) { return kind == Kind::PalaceChapterFirstEnter; }
bool Stories::CheckNotReTriggerForType(Kind kind) {
    return kind >= Kind::PalaceChapterNotFirstEnter && kind <= Kind::PalaceFinishExtraLevel;
}

// ---- those that there are ----
static int numberIn(const std::string& text) {
    int number = 0;
    return TryParse(text, number) ? number : 0;
}

List<StoryRow> Stories::GetPalaceEventStory(int palaceId, Kind kind) {
    return Where(Stories::AllStoryCfgs(),
                 [=](StoryRow story) { return KindOf(story) == kind && numberIn(story->TriggerPara) == palaceId; });
}

static List<StoryRow> storiesOfChapter(int palaceId, int chapterId, Kind kind) {
    return Where(Stories::GetPalaceEventStory(palaceId, kind),
                 [=](StoryRow story) { return numberIn(story->Trigger2para) == chapterId; });
}

static bool isPassed(StoryRow story) { return VUserData::Current()->IsStoryPassed(story); }

StoryRow Stories::GetFirstEnterPalaceChapterStoryForId(int palaceId, int chapterId) {
    return First(storiesOfChapter(palaceId, chapterId, Kind::PalaceChapterFirstEnter));
}

List<StoryRow> Stories::GetNotFirstEnterPalaceChapterStoryForId(int palaceId, int chapterId) {
    return storiesOfChapter(palaceId, chapterId, Kind::PalaceChapterNotFirstEnter);
}

List<StoryRow> Stories::GetNotFirstEnterPalaceChapterStoryNotPassedForId(int palaceId, int chapterId) {
    return Where(GetNotFirstEnterPalaceChapterStoryForId(palaceId, chapterId), std::not_fn(isPassed));
}

static bool isAt(StoryRow story, const Palace::NodeKey& key) {
    int chapterId = -1;
    const auto place = Palace::NodeIndexKey::Gen(story->Trigger2para, -1, chapterId);
    return place == key.indexKey && chapterId == key.palaceChapterId;
}

StoryRow Stories::GetPalaceLevelStory(int palaceId, const Node& nodeKey, Kind kind) {
    return First(GetPalaceEventStory(palaceId, kind), [&](StoryRow story) { return isAt(story, nodeKey); });
}

bool Stories::CheckMatchStoryForNodeKey(const std::string& storyId, Kind kind, const Node& nodeKey) {
    auto story = VTableManager::GetStoryByID(storyId);
    return story && KindOf(story) == kind && numberIn(story->TriggerPara) == Palaces::CurPalaceId() &&
           isAt(story, nodeKey);
}

StoryRow Stories::GetPalaceEventStartStory(int palaceId, int chapterId) {
    if (!VTableManager::GetPalaceChapterByID(chapterId)) return nullptr;
    return First(storiesOfChapter(palaceId, chapterId, Kind::PalaceStart));
}

StoryRow Stories::GetPalaceEventEndStory(int palaceId) { return First(GetPalaceEventStory(palaceId, Kind::PalaceEnd)); }
bool Stories::IsPassPalaceStartStory(int palaceId) {
    const List<StoryRow> starts = GetPalaceEventStory(palaceId, Kind::PalaceStart);
    return starts.empty() || std::ranges::any_of(starts, isPassed);
}

// ---- those that are due ----
static bool canEnter(int palaceId, int chapterId) {
    return Palaces::IsEnterResourceDownloadedOrReady(palaceId, chapterId, true, false);
}

static bool isChapterOpen(int chapterId) {
    auto chapter = Palaces::PalaceData().GetPalaceChapter(chapterId);
    return chapter && chapter->IsInit() && chapter->IsRunning() && Palaces::IsPalaceRunning();
}

// As long as the map cannot open, a story that was told counts as untold.
static StoryRow unlessTold(StoryRow story, int palaceId, int chapterId) {
    return story && (!isPassed(story) || !canEnter(palaceId, chapterId)) ? story : nullptr;
}

StoryRow Stories::GetUntriggeredPalaceEventStartStory(int chapterId) {
    const int palaceId = Palaces::CurPalaceId();
    StoryRow story = GetPalaceEventStartStory(palaceId, chapterId);
    const bool isDue = story && !IsPassPalaceStartStory(palaceId) && Palaces::IsPalaceRunning() &&
                       Palaces::CheckCurEnterResourceDownloadedOrReady(true, false) > 0;
    return isDue ? story : nullptr;
}

// Who has only just reached the level of its preview has seen too little of a season to be told of its end.
StoryRow Stories::GetUntriggeredPalaceEventEndStory() {
    const VPalaceData& record = Palaces::PalaceData();
    for (int palaceId : record.ExpiredPalaces()) {
        auto palace = VTableManager::GetPalaceByID(palaceId);
        StoryRow story = GetPalaceEventEndStory(palaceId);
        if (!palace || !story || isPassed(story) || VUserData::Current()->GetLevel() <= palace->PreviewLevel) continue;
        if (record.IsRecordPreviewFlag(palaceId) || IsPassPalaceStartStory(palaceId)) return story;
    }
    return nullptr;
}

StoryRow Stories::GetUntriggeredEnterPalaceChapterStory(int palaceId, int chapterId, Kind kind, bool isNewChapter) {
    if (!isChapterOpen(chapterId)) return nullptr;
    if (kind == Kind::PalaceChapterFirstEnter)
        return isNewChapter ? unlessTold(GetFirstEnterPalaceChapterStoryForId(palaceId, chapterId), palaceId, chapterId)
                            : nullptr;
    if (Palaces::PalaceData().StoryData.GetNotFirstEnterChapterTriggerCountDown() > 0) return nullptr;
    const List<StoryRow> untold = GetNotFirstEnterPalaceChapterStoryNotPassedForId(palaceId, chapterId);
    return untold.empty() ? nullptr : GameUtils::RandomElement(untold);
}

StoryRow Stories::GetUntriggeredClickPalaceLevelStory(int palaceId, const Node& nodeKey, Kind kind) {
    const int chapterId = nodeKey.palaceChapterId;
    if (!isChapterOpen(chapterId) || !Palaces::Progress().TryGetLevelNode(chapterId, nodeKey.indexKey)) return nullptr;
    return unlessTold(GetPalaceLevelStory(palaceId, nodeKey, kind), palaceId, chapterId);
}

StoryRow Stories::GetReTriggeredStory(int palaceId, int chapterId) {
    for (const std::string& id : Palaces::PalaceData().StoryData.ReTriggerStoryId()) {
        auto story = VTableManager::GetStoryByID(id);
        if (story && CheckReTriggerForType(KindOf(story)) && numberIn(story->TriggerPara) == palaceId &&
            numberIn(story->Trigger2para) == chapterId)
            return unlessTold(story, palaceId, chapterId);
    }
    return nullptr;
}
