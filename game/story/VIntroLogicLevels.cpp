// The tutorials of levels. The table level_intro names their templates; they take turns in a few fixed groups, the
// slots.
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/story/VIntroLogic.h"
#include "game/story/VIntroManager.h"
#include "game/story/tutorials/RunningLevel.h"
#include "game/story/tutorials/VIntroBase.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalace.h"

// Keeps the tutorials of main, extra and palace levels loaded in their slots and answers what
// levels want to know about them. Events that change the level or chapter lead to ReloadSlot,
// which swaps the template in a slot for the one the table gives now. From then on the steps are
// triggered like those of other groups. The queries read the loaded groups and the running step,
// so their answers depend on the slots having been loaded before.
static constexpr const char* levelDialog = "Game_Dialog";

void VIntroLogic::ListenForLevels() {
    using namespace GameEvents;
    // The chapter -1 means that none is shown; the slots then stay as they are.
    auto loadChapter = [this](int chapterId) {
        if (chapterId != -1) _LoadCurrentPalaceLevelIntros(chapterId);
    };
    Listen<PalaceMainLevelUpdated>([this](auto& event) { _LoadCurrentPalaceLevelIntros(event.palaceChapterId); });
    Listen<VUIEvents::DialogPushFinish>([=](auto& event) {
        if (event.dialogName == "Main_Palace_Dialog") loadChapter(VUserData::Current()->PalaceData->RecentChapterId);
    });
    Listen<PalaceEvents::PalaceEventScreenFadeOut>(
        [=](auto&) { loadChapter(VPalaceHelper::GetMainPlaceDialogChapterId()); });

    Listen<CouldTriggerLevelFte>([this](auto& event) {
        // Asks as if the level's dialog were being pushed, without starting anything.
        if (event.callback) event.callback(CouldTrigger(*IntroTrigger::DialogPush(levelDialog)));
    });
    Listen<GameEvents::ResetLevelFte>([this](auto& event) { ResetLevelFte(event); });
    Listen<QueryBoosterForFte>([this](auto& event) { event.callback(HasInGameBoosterFte(event.levelId)); });
    Listen<GameToHome>([this](auto&) { OnGameToHome(); });
    Listen<IsCoordValidInFTE>([this](auto& event) { event.validCallback(IsCoordValid(event.coord)); });
    Listen<IsCoordsValidInFTE>([this](auto& event) {
        // All the cells have to be valid; an empty list counts as valid.
        event.validCallback(std::ranges::all_of(event.coords, [this](auto cell) { return IsCoordValid(cell); }));
    });
    Listen<EraseStartGame>([this](auto&) {
        if (_runningStep && !_runningStep->isLevelIntro) FinishGroup(_runningStep->Group, false);
    });
}

// ---- the slots ----
void VIntroLogic::ReloadSlot(VIntroGroup slot, Row<VTableLevelIntro::Entry> intro) {
    const Ref<SceneObject> loaded = _introObjs.Get(slot);
    const bool isBeingTold = _runningStep && _runningStep->Group == slot;
    if (isBeingTold && intro && loaded && loaded->name == intro->Id) return;  // and goes on, whatever opens meanwhile
    // Also reached without a table row, in which case the slot is just emptied, even while its
    // lesson is running.
    Unload(slot);
    if (intro) Load(slot, intro->Id);
}

void VIntroLogic::_LoadCurrentLevelIntro() {
    int level = VUserData::Current()->GetLevel();
    ReloadSlot(VIntroGroup::IntroPreM3LevelIntro, VGameTableTools::GetLevelIntro(level, false));
    ReloadSlot(VIntroGroup::IntroInM3LevelIntro, VGameTableTools::GetLevelIntro(level, true));
}

void VIntroLogic::_LoadCurrentExtraLevelIntro() {
    ReloadSlot(VIntroGroup::IntroExtraLevelIntro, VGameTableTools::GetExtraLevelIntro(VExtraLevelHelper::GetLevelId()));
}

static VIntroGroup palaceSlot(int chapterId) {
    // Chapter 1 gives the first palace group, chapter 3 the one two places after it. The palace
    // groups must therefore stay consecutive in the enum, in the order of the chapters.
    return static_cast<VIntroGroup>(static_cast<int>(VIntroGroup::IntroPalaceLevelIntroChapter1) + chapterId - 1);
}

static Row<VTableLevelIntro::Entry> palaceIntro(int chapterId) {
    // Null makes ReloadSlot empty the slot.
    if (!VPalaceHelper::IsPalaceRunning()) return nullptr;
    const int progress = VUserData::Current()->PalaceData->ProgressData.QueryProgressByActivatedMainNode(chapterId);
    return VGameTableTools::GetPalaceLevelIntro(VPalaceHelper::CurPalaceId(), chapterId, progress);
}

void VIntroLogic::_LoadCurrentPalaceLevelIntros(int chapterId) {
    // Goes through all chapters, not only the given one, so that lessons of the others are
    // unloaded.
    for (int chapter = 1; chapter <= VTablePalace::Entry::ChapterCount; ++chapter)
        ReloadSlot(palaceSlot(chapter), chapter == chapterId ? palaceIntro(chapter) : nullptr);
}

// On the map, or else of the level that is played; -1: none.
int VIntroLogic::ShownPalaceChapter() {
    // The map takes precedence. Without it the running level is asked, and a level with no palace
    // node gives -1 too.
    if (int chapter = VPalaceHelper::GetMainPlaceDialogChapterId(); chapter != -1) return chapter;
    auto level = RunningLevel::Now();
    return level && level->palaceNode ? level->palaceNode->palaceChapterId : -1;
}

void VIntroLogic::OnGameToHome() {
    if (!_waitForLazyLoad) return;
    // A level's tutorial still running on the way home counts as finished and is saved. This
    // precedes the loading, so that the load already takes it into account.
    if (IsLevelIntroRunning()) FinishGroup(_runningStep->Group, true);
    _waitForLazyLoad = false;
    _LoadIntros();
}

// ---- what levels ask ----
static bool beginsWithTheLevel(const List<Ref<VIntroBase>>& steps) {
    if (steps.empty()) return false;
    const VIntroBase& first = *steps.front();
    // An empty parameter means that the step names no particular dialog, so it counts as well.
    return first.dialogPush && (first.dialogPushedPara.empty() || first.dialogPushedPara == levelDialog);
}

std::string VIntroLogic::HasInGameBoosterFte(int /*levelId*/) {
    Ptr<GroupData> data = FindLoaded(VIntroGroup::IntroInM3LevelIntro);
    // Only the first step is looked at, and the level asked about plays no part: the loaded lesson
    // decides.
    return data && beginsWithTheLevel(data->steps) ? data->steps.front()->boosterOwned : "";
}

void VIntroLogic::ResetLevelFte(const GameEvents::ResetLevelFte& event) {
    for (const GroupData& data : _intros) {
        if (!data.enable || !beginsWithTheLevel(data.steps)) continue;
        // Each flag that is set narrows the choice to its kind of level; with none set, the groups
        // of all kinds go on to the test below.
        if (event.isExtra && data.group != VIntroGroup::IntroExtraLevelIntro) continue;
        if (event.isMain && data.group != VIntroGroup::IntroInM3LevelIntro) continue;
        if (event.isPalace && !VIntroManager::IsPalaceLevelFte(data.group)) continue;
        const VIntroBase& first = *data.steps.front();
        // Clears only the steps remembered in _status; the saved state of the group is not
        // changed.
        if (first.isLevelIntro || first.isExtraLevelIntro || first.isPalaceLevelIntro) ForgetFinishedSteps(data);
    }
}

bool VIntroLogic::IsCoordValid(VMatch3::VCoordinate cell) const {
    // Without a running step, or when it names no areas, the whole board is open.
    if (!_runningStep || !_runningStep->coords) return true;
    // Cell (3, 4) becomes the box {3, 4, 1, 1}. One single area has to contain it, and a list with
    // no areas in it rejects each cell.
    Box square{static_cast<float>(cell.x), static_cast<float>(cell.y), 1, 1};
    return std::ranges::any_of(*_runningStep->coords, [&](const Box& area) { return area.Contains(square); });
}
