/*
 * Opens the palace screen for one chapter, builds its map and nodes, and lends itself to
 * PalaceMapImplement, which decides where to look and what to play. Opening and changing the
 * chapter both go through LoadAndInitMap: it replaces the map, fills _nodes and then scrolls, and
 * the lookups, scrolling and validation read what it filled. Palace events are handed on to
 * PalaceMapImplement or applied to the nodes here. Input is blocked by counted holds, and leaving
 * goes through OnDialogClose, which asks for a room and does the rest in a callback.
 */
#include "game/palace/map/MainPalaceDialog.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Pictures.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/palace/dialogs/VMainPalaceExtraKeyDialog.h"
#include "game/palace/map/PalaceMapImplement.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/story/AroundAMap.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalaceSection.h"

TYPE_NAME(MainPalaceDialog, MainPalaceDialog::TemplateName);

using Palace::NodeIndexKey;
using Palace::PalaceMapImplement;

// ---- opening ----
Routine MainPalaceDialog::Show(Palace::MainPalaceDialogArgs args) {
    auto dialog = VPalaceDialogHelper::PushPalaceDialog<MainPalaceDialog>(TemplateName);
    // Stored before Init is called, which takes the chapter id and the completion callback from
    // here.
    dialog->_startArgs = std::move(args);
    co_await dialog->UntilFilled(dialog->Init());
}

// The dialog's own routine, as it may be closed meanwhile; who waits for it goes on then.
Routine MainPalaceDialog::UntilFilled(Routine fill) {
    const RoutineHandle filling = Component::StartRoutine(std::move(fill));
    // The handle is caught by value, so this wait reads no member of a dialog that may be gone by
    // then.
    co_await Until([filling] { return !filling.Running(); });
}

void MainPalaceDialog::Wake() {
    OfferPopDialog(this, VPopEvent::palace_chapter_end,
                   [this] { return PalaceMapImplement::OnTryPopChapterEndDialog(this); });
}

Routine MainPalaceDialog::Init() {
    // Held to the end of the routine, so touches stay blocked in the frames before and after
    // LoadAndInitMap, which has a hold of its own.
    const Hold input = TakeInput();
    InitEventButton();
    co_await NextFrame();
    co_await LoadAndInitMap(_startArgs.palaceChapterId, {});
    // Set before the event goes out, so that its listeners already find the flag true.
    VPalaceHelper::PalaceData().IsEnterPalaceMain = true;
    Send<PalaceEvents::PalaceMainInitialized>();
    co_await NextFrame();
    // The member is emptied before the call, so the callback cannot be run from here a second
    // time.
    std::exchange(_startArgs.onInitCompleted, nullptr)();
}

void MainPalaceDialog::InitEventButton() {
    VPalaceDialogHelper::AddEventButton("Button-LuckyDraw", eventButtonRoot);
    VPalaceDialogHelper::AddEventButton("Button-jigsaw-puzzle-palace-down", eventButtonRoot);
    VPalaceDialogHelper::AddEventButton("Button-Palace-Quiz-Reward-down", eventButtonRoot);
    VPalaceDialogHelper::AddEventButton("Button-palace-chapter-package", leftRoot);
}

// ---- a chapter ----
Routine MainPalaceDialog::ChangeChapter(int palaceChapterId, std::optional<IndexKey> lookAt) {
    co_await UntilFilled(LoadAndInitMap(palaceChapterId, lookAt));
}

Routine MainPalaceDialog::LoadAndInitMap(int palaceChapterId, std::optional<IndexKey> lookAt) {
    const Hold input = TakeInput();
    // What is playing works on nodes of the old map, so it has to stop before LoadMap destroys
    // them.
    _show.Stop();
    _chapterId = palaceChapterId;
    auto chapter = VPalaceHelper::PalaceData().GetPalaceChapter(palaceChapterId);
    // Read before SetOld marks the chapter as seen; IsFirstEnterMap still gives this answer
    // afterwards.
    _isFirstEnterMap = chapter && chapter->IsNew();
    if (_isFirstEnterMap) {
        VPalaceHelper::PalaceData().SetOld(*chapter);
        Send(BiEvents::VGB_PalaceStart::Create(false, palaceChapterId, "begin"));
    }
    chapterList->Init(palaceChapterId, this);
    palaceRoomBtn->SetRoomButton(palaceChapterId);
    extraKeyEntrance->Init();
    LoadMap();
    co_await LoadNodes();
    const bool isOnTheMap = lookAt && NodeAt(*lookAt);  // the place behind the last level is not
    // A key without a node would make ScrollTo return at once and leave the view where it was,
    // hence the fallback.
    const IndexKey first = isOnTheMap ? *lookAt : PalaceMapImplement::LocateMapOriginalPosition(this);
    co_await ScrollTo(first, 0);
}

void MainPalaceDialog::LoadMap() {
    // Emptied before the old map is destroyed, so NodeAt does not hand out its nodes. Until
    // LoadNodes is through, places not yet made give null.
    _nodes.Clear();
    if (_map) Destroy(_map->object);
    auto row = VTableManager::GetPalaceChapterByID(_chapterId);
    _map = Instantiate<Palace::PalaceMapScroll>(VPalaceDialogHelper::LoadChapterTemplate(_chapterId, row->ChapterScene),
                                                mapRoot);
    // Stays on while the entry is shown; handOver turns it off again.
    _map->ElasticShrinkModeForceClamped = true;
    // The loop below reads the size of each screen, which has to be laid out by then.
    LayoutGroup::Settle(*_map->object);
    for (auto& screen : _map->content->object->GetBelow<Image>())  // while it is still covered
        Pictures::PaintAhead(screen->sprite, screen->Rectangle().Size());
}

Routine MainPalaceDialog::LoadNodes() {
    // Spreads the work over frames: 25 nodes wait twice, after the 10th and the 20th. Places that
    // are skipped do not count.
    constexpr int nodesInAFrame = 10;
    int made = 0;
    for (auto& place : _map->ForeachNodeBinder()) {
        auto node = Palace::PalaceMapNode::Factory(_chapterId, place);
        if (VPalaceHelper::SendErrorMsg(bool(node), "no such place in the tables:" + place->IndexKey().ToString()))
            continue;
        // Of two places with the same key the first keeps its entry; the later one is reported and
        // left out.
        if (VPalaceHelper::SendErrorMsg(!_nodes.Has(node->IndexKey()), "repeat node：" + node->IndexKey().ToString()))
            continue;
        _nodes[node->IndexKey()] = node;
        node->Refresh();
        if (++made % nodesInAFrame == 0) co_await NextFrame();
    }
    _map->OpenGates(_chapterId, false);
}

// ---- its places ----
Ref<Palace::PalaceMapNode> MainPalaceDialog::NodeAt(const IndexKey& key) const {
    auto node = _nodes.Find(key);
    return node ? *node : nullptr;
}

// A node that is only partly in view counts as outside, and so does a key without a node.
bool MainPalaceDialog::LevelNodeInsideScreen(const IndexKey& key) const {
    auto node = NodeAt(key);
    return node && _map->ViewRect()->WorldArea().Contains(node->object->Get<Rect>()->WorldArea());
}

// The distance over StandardScrollTime serves as the time, so that the view always goes at the same speed.
Routine MainPalaceDialog::ScrollTo(IndexKey key) {
    constexpr float atMost = 5;
    auto node = NodeAt(key);
    if (!node) co_return;
    // With a result of 3 the move is given 3 seconds; with 7 it is given 5 and so goes faster.
    const float seconds = _map->CalcScrollSpeed(node->object, _map->StandardScrollTime);
    co_await ScrollTo(key, std::min(atMost, seconds));
}

// Waits for the move itself: one that is stopped does not call back.
Routine MainPalaceDialog::ScrollTo(IndexKey key, float seconds) {
    auto node = NodeAt(key);
    if (!node) co_return;
    const RoutineHandle move =
        _map->ScrollToCenter(node->object->Get<Rect>(), 0, _map->CalcScrollSpeed(node->object, seconds));
    co_await Until([move] { return !move.Running(); });
}

// ---- what is shown ----
Hold MainPalaceDialog::TakeInput() {
    // A hold may outlive the dialog, so the screen is looked up through a Ref and nothing happens
    // once it is gone.
    auto change = [screen = Ref<MainPalaceDialog>(this)](int by) {
        if (!screen) return;
        screen->_inputHolds += by;
        screen->object->GetOrAdd<CanvasGroup>()->blocksRaycasts = screen->_inputHolds == 0;
    };
    change(1);
    return Hold(loose([change] { change(-1); }));
}

void MainPalaceDialog::DoJobs() {
    // Starts no second runner while one is at work. It uses the component's own StartRoutine, so
    // the queue is not kept in _show and a chapter change does not stop it there.
    if (!_jobs.IsWorking()) Component::StartRoutine(_jobs.Wait());
}

// Keeps the handle of the last show only, which is the one that LoadAndInitMap can stop.
RoutineHandle MainPalaceDialog::StartRoutine(Routine show) { return _show = Component::StartRoutine(std::move(show)); }

void MainPalaceDialog::On(PalaceEvents::PalaceEventOnChestOpen& e) {
    PalaceMapImplement::OnPalaceEventOnOpenChest(this, e.Key);
}

void MainPalaceDialog::On(PalaceEvents::PalaceEventScreenFadeOut& e) {
    PalaceMapImplement::OnPalaceEventScreenFadeOut(this, e.Reason, e.NodeKey);
}

void MainPalaceDialog::On(PalaceEvents::PalaceEventSubLineUnlockAnim& e) {
    PalaceMapImplement::OnPalaceEventOpenSubLine(this, e);
}

void MainPalaceDialog::On(PalaceEvents::SetAllPalaceDialogUiElementActive& e) {
    for (auto& element : faceView->Currencys())
        if (element) element->object->SetActive(e.isActive);
    ShowAroundMap({mapRoot}, e.isActive);
}

// The end of a season has just paid the chests that were left.
void MainPalaceDialog::On(PalaceEvents::PalaceEnd&) {
    for (auto& [place, node] : _nodes) node->Refresh();
}

void MainPalaceDialog::OnClickExtraButton() { VMainPalaceExtraKeyDialog::Push()->Init(); }

// ---- leaving ----
void MainPalaceDialog::On(PalaceEvents::ClosePalaceDialog& e) {
    // isCheckLevelQuit stays false, so onQuit is not called on this way out.
    OnDialogClose({.isJumNewestRoom = e.isJumNewestRoom,
                   .callBack = e.Callback,
                   .reason = e.reason,
                   .blockPopDialog = e.blockPopDialog});
}

void MainPalaceDialog::OnDialogClose(const Closing& how) {
    const Callback<> onQuit = how.isCheckLevelQuit ? _startArgs.onQuit : Callback<>();
    const int roomId = VPalaceRoomHelper::GetRoomToReturnTo(how.isJumNewestRoom);
    // Catches copies and not the dialog, since it runs once the room change calls it. The caller's
    // callBack comes last, after both events have been sent.
    auto left = [onQuit, callBack = how.callBack] {
        onQuit();
        Send<PalaceEvents::ClearCurPalaceBundle>();
        Send<PalaceEvents::PalaceMainDialogClosed>();
        callBack();
    };
    // The last argument holds back the dialogs that open by themselves: for the close button
    // through isCheckLevelQuit, for OnClose through blockPopDialog.
    Send(GameEvents::GoToRoomForId::Create(roomId, false, true, {}, loose(left), {}, how.reason,
                                           how.isCheckLevelQuit || how.blockPopDialog));
}

// ---- for those who make maps ----
List<std::string> MainPalaceDialog::ValidateTemplateAndConfig() const {
    // Compares the tables with _nodes, so it needs a chapter that LoadNodes has finished. An empty
    // list means that no expected place is missing.
    List<std::string> missing;
    auto expect = [&](const IndexKey& key) {
        if (!_nodes.Has(key)) missing.push_back(key.ToString());
    };
    auto chapter = VTableManager::GetPalaceChapterByID(_chapterId);
    // Keys count from 1 and the getters from 0: section 1 is read with index 0, and the same goes
    // for levels and extra levels below.
    for (int s = 1; chapter && s <= chapter->SectionCount; ++s) {
        auto section = VTableManager::GetPalaceSectionByID(chapter->GetSectionByIndex(s - 1));
        if (!section) continue;
        if (section->SectionChest > 0) expect({s, -1, -1, 1});
        for (int m = 1; m <= section->SectionLevelCount; ++m) {
            if (section->GetSectionLevelByIndex(m - 1) < 0) continue;
            // For section 2, level 3 with two extra levels and a chest the keys are {2,3,-1,-1},
            // {2,3,1,-1}, {2,3,2,-1} and {2,3,-1,1}; the section's own chest is {2,-1,-1,1}.
            expect({s, m, -1, -1});
            auto line = VGameTableTools::GetPalaceSubLineCfg(_chapterId, s, m);
            if (!line) continue;
            for (int k = 1; k <= line->ExtraLevelCount; ++k)
                if (line->GetExtraLevelByIndex(k - 1) > 0) expect({s, m, k, -1});
            if (line->ExtraChest > 0) expect({s, m, -1, 1});
        }
    }
    return missing;
}
