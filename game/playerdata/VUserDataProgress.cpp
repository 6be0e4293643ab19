// How far the player has come: levels, tutorials, stories.
#include "engine/data/Json.h"
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VIntroManager.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/VGameTableTools.h"

void VUserData::SetLevel(int level) {
    _level = level;
    Preferences.SetInt(LEVEL_PREF_KEY, level);
    Preferences.Save();
    LevelChangedEvent();
    NotifyDataChange();
}

void VUserData::SetFinishedLevel(int level) {
    LostLevelData->AddPassLevel(level - std::exchange(_finishedLevel, level));
    NotifyDataChange();
}

bool VUserData::IsM3Finished() {
    auto user = Current();
    auto& levels = VTableManager::GetM3Level().entries;
    return user->_finishedLevel >= user->_level && levels.Count() > 0 && levels[levels.Count() - 1]->Id == user->_level;
}

// ---- tutorials ----

// The tutorials of the first level, in all their forms, are behind everybody who is past it.
static bool ofFirstLevel(VIntroGroup group) {
    using enum VIntroGroup;
    if (group == IntroFourthRematch) return false;  // its number lies among them, but it comes later
    return (group >= IntroFirstSofaBuy && group <= IntroSecondFloor) ||
           (group >= IntroSecondFloorTrigger && group <= IntroFirstWallSetPreTrigger);
}

bool VUserData::IsFTEPassed(VIntroGroup group) const {
    return (_level > 1 && ofFirstLevel(group)) || _passedFTEs.Contains(group);
}

using Intro = Row<VTableLevelIntro::Entry>;

// A test group may have a row of its own.
static Intro introOf(VIntroGroup group) {
    std::string name = VIntroManager::IntroTemplateByGroup(group);
    Intro own = VTableManager::GetLevelIntroByID(name + "_" + std::to_string(VGameRuntime::CurrentABTestGroup()));
    return own ? own : VTableManager::GetLevelIntroByID(name);
}

static bool hasType(const Intro& intro) { return intro && !GameUtils::IsConfigStringNull(intro->Type); }

void VUserData::SetFTEPassed(VIntroGroup group) {
    if (VIntroManager::IsLevelFte(group) || VIntroManager::IsGroupTriggerGroup(group)) return;
    if (group == VIntroGroup::IntroPreM3LevelIntro) {
        Intro intro = VGameTableTools::GetLevelIntro(_level, false);
        if (hasType(intro)) SetLevelIntroTypePassed(intro->Type);
        return;
    }
    if (VIntroManager::IsGroupNormalGroup(group))
        for (VIntroGroup trigger : VIntroManager::GetTriggerGroups(group)) _passedFTEs.push_back(trigger);
    _passedFTEs.push_back(group);  // also when it stands there already: a save holds each time that it was passed
    if (Intro intro = introOf(group); hasType(intro)) SetLevelIntroTypePassed(intro->Type);
    NotifyDataChange();
}

void VUserData::SetFTENotPassed(VIntroGroup group) {
    std::erase(_passedFTEs, group);
    if (Intro intro = introOf(group); hasType(intro)) std::erase(_passedLevelIntroTypes, intro->Type);
    NotifyDataChange();
}

void VUserData::SetLevelIntroTypePassed(const std::string& type) {
    if (!IsLevelIntroTypePassed(type)) _passedLevelIntroTypes.push_back(type);
    NotifyDataChange();
}

void VUserData::SetLevelIntroTypeNotPassed(const std::string& type) {
    _passedLevelIntroTypes.Remove(type);
    NotifyDataChange();
}

// Old saves know the groups that were passed, not the types of their tutorials.
void VUserData::MigrateLevelIntroData() {
    if (_levelIntroTypeMigrated) return;
    for (VIntroGroup group : _passedFTEs) {
        Intro intro = introOf(group);
        if (!hasType(intro) || intro->IsPreIntro != 0) continue;
        int level = intro->GetGroupByIndex(VGameRuntime::CurrentABTestGroup());
        const bool wouldComeAgain = level >= 1 && _level < level;  // new tables have it at a later level
        if (wouldComeAgain) SetLevelIntroTypePassed(intro->Type);
    }
    _levelIntroTypeMigrated = true;
    NotifyDataChange();
}

// ---- stories ----

// A story that begins with a choice is passed with the one that follows it.
bool VUserData::IsStoryPassed(std::string id) const {
    constexpr int choice = 8, storyFollows = 1;
    for (Set<std::string> seen; seen.Add(id);) {
        auto story = VTableManager::GetStoryByID(id);
        if (!story || story->GetNextEventTypeByIndex(0) != storyFollows) break;
        auto step = VTableManager::GetStoryContentByID(story->GetDialogByIndex(0));
        if (!step || step->Type != choice) break;
        id = story->GetNextEventParamByIndex(0);
    }
    return IsStoryPassedOrigin(id);
}

// The first two are behind everybody who is past the first level.
bool VUserData::IsStoryPassedOrigin(const std::string& id) const {
    return (_level > 1 && (id == "new_player_1" || id == "new_player_2")) || _passedStories.Has(id);
}

List<std::string> VUserData::GetPassedStories() const {
    List<std::string> ids;
    for (auto& [id, option] : _passedStories) ids.push_back(id);
    return ids;
}

void VUserData::SetStoryPassed(const std::string& id, int option, bool withRepelled) {
    auto story = withRepelled ? VTableManager::GetStoryByID(id) : nullptr;
    if (story && !GameUtils::IsConfigStringNull(story->RepelId))
        for (auto& repelled : Split(story->RepelId, ';')) SetStoryPassed(repelled, 0, false);
    _passedStories[id] = option;
    NotifyDataChange();
}

// The next period of its event tells the story again, so to forget it is no play of his.
void VUserData::ResetStory(const std::string& id) {
    if (_passedStories.Has(id)) NotAsPlay([&] { _passedStories.Remove(id); });
    NotifyDataChange();
}

JsonValue VUserData::GetStoryExtraRecords(const std::string& id) const {
    return _passedStoriesExtraRecords.Get(id, Json::object());
}

JsonValue VUserData::GetStoryOptionRecord(const std::string& id) const {
    return _passedStoriesOptionRecords.Get(id, Json::object());
}

void VUserData::SetStoryExtraRecords(const std::string& id, const Json& record) {
    _passedStoriesExtraRecords[id] = record;
    NotifyDataChange();
}

void VUserData::SetStoryOptionRecord(const std::string& id, const Json& record) {
    _passedStoriesOptionRecords[id] = record;
    NotifyDataChange();
}

bool VUserData::IsOptionAllFinished(Row<VTableStory::Entry> story, Row<VTableStoryContent::Entry> step) const {
    JsonValue chosen = GetStoryOptionRecord(story->Id);
    for (int i = 1; i <= step->OptionCount; ++i)
        if (!BoolOf(*chosen, std::to_string(i).c_str())) return false;
    return true;
}

// ---- for testers ----

void VUserData::DebugSetAllFTEData() {
    for (VIntroGroup group : AllOf<VIntroGroup>()) SetFTEPassed(group);
}

void VUserData::DebugSetAllStoryPassed() {
    for (auto story : VTableManager::GetStory().entries)
        if (story->Trigger != static_cast<int>(VStoryTriggerType::ReviewStory)) DebugSetStoryPassed(story->Id);
}

void VUserData::TestClearFestivalStory() {
    _passedFTEs.Remove(VIntroGroup::IntroNinthFestivalRoomDesc);
    _passedFTEs.Remove(VIntroGroup::IntroNinthFestivalRoomDescTrigger);
    ResetStory("peachblossom_2019");
}

void VUserData::SwapFTEData() {
    _passedFTEs.clear();
    _passedLevelIntroTypes.clear();
    NotifyDataChange();
}

void VUserData::SwapStoryAndFTEData() {
    _passedStories.Clear();
    _passedStoriesOptionRecords.Clear();
    SwapFTEData();
}
