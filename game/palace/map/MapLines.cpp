// Progress on the main line and on side lines. The record says what the map has not shown yet; each show takes that
// mark away as it begins, so one that was cut off is not lost: the next visit shows the places as they stand.
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/logic/PalaceJobMapStoryHandle.h"
#include "game/palace/map/PalaceMapImplement.h"
#include "game/palace/map/PalaceMapNode.h"
#include "game/palace/map/PalaceMapScroll.h"
#include "game/palace/map/VPalaceMapExtraKeyEntrance.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"

namespace Palace {
using Implement = PalaceMapImplement;
using Map = Implement::Map;
using Entry = Shared<Implement::Statistics>;
using Helper = VPalaceHelper;
using Shown = EPalaceNodeVisibleStatus;
using Node = PalaceMapNode;

static std::optional<NodeIndexKey> before(int chapterId, const NodeIndexKey& place) {
    NodeIndexKey previous;
    return Helper::TryGetPreviousLevelNodeIndexKey(chapterId, place, previous) ? std::optional(previous) : std::nullopt;
}

static List<NodeIndexKey> sideLinesOf(int chapterId) {
    List<NodeIndexKey> lines;
    for (auto line : Helper::Progress().GetAllSubLines(chapterId)) lines.push_back(line->ToNodeIndexKey());
    return lines;
}

static Row<VTablePalaceExtraLine::Entry> rowOf(int chapterId, const NodeIndexKey& line) {
    return VGameTableTools::GetPalaceSubLineCfg(chapterId, line.sectionIndex, line.mainIndex);
}

static bool hasKeysFor(int chapterId, const NodeIndexKey& line) {
    auto row = rowOf(chapterId, line);
    return row && Helper::PalaceData().KeyData.KeyNum() >= row->UnlockKeyNum;
}

// ---- steps that both kinds of lines have ----
Routine Implement::PlayStory(Map map, PalaceEvents::PalaceEnterReason reason, std::optional<NodeKey> node,
                             bool isLevelPassed) {
    auto story = Shared<PalaceEvents::PalaceJobMapStoryHandle>::Make();
    Send(PalaceEvents::PalaceEventEnterMapStory::Create(reason, map->PalaceChapterId(), node, map->IsFirstEnterMap(),
                                                        isLevelPassed, story));
    co_await Until([story] { return story->Done; });
}

static Routine endLevel(Map map, Entry entry, NodeIndexKey won, std::string clip) {
    const int chapterId = map->PalaceChapterId();
    auto node = map->NodeAt(won);
    if (node && !Helper::LockPassedLevelImmediately) {  // else it has looked passed from the first moment on
        node->Refresh(Shown::Passed);
        co_await Seconds(node->PlayAnim(clip));
    }
    co_await Implement::PlayStory(map, entry->reason, NodeKey::Gen(chapterId, won), true);
}

static void activate(const Map& map, const Entry& entry, const NodeIndexKey& place, const char* clip,
                     const char* idle) {
    auto node = map->NodeAt(place);
    if (!node) return;
    entry->UnlockLevelNode.push_back(node->NodeKey());
    PlayMapSound("palace_map_new_level");
    Helper::Progress().EraseNewestFlags(map->PalaceChapterId(), place);
    node->Refresh();
    node->PlayAnim(clip, idle);
}

static void play(const Map& map, const NodeIndexKey& place, const char* clip) {
    if (auto node = map->NodeAt(place)) node->PlayAnim(clip);
}

static Routine flyKey(Vector3 from, Ref<SceneObject> goal) {
    auto key = VPalaceDialogHelper::LoadMainTemplate("fx_palace_key_fly");
    if (!key) co_return;
    auto hasLanded = Shared<bool>::Make(false);
    constexpr bool isReverse = false, destroysKey = true;
    constexpr float bend = 0.2f, scale = 1, delay = 0;
    Send(GameEvents::FlyEffectAnim::Create(key, from, goal, loose([hasLanded] { *hasLanded = true; }), isReverse, bend,
                                           destroysKey, scale, delay));
    const double atLast = Clock::time + 3;  // tweens may be killed
    co_await Until([=] { return *hasLanded || Clock::time > atLast; });
}

// ---- the main line ----
static Routine showNewSideLines(Map map, Entry entry);

Routine Implement::ShowMainLevel(Map map, Entry entry) {
    const int chapterId = map->PalaceChapterId();
    const bool isNewest = Helper::Progress().GetActivatedMainLevel(chapterId)->IsNewest();
    const NodeIndexKey now = Helper::Progress().GetActivatedMainLevel(chapterId)->ToNodeIndexKey();
    const auto won = before(chapterId, now);
    auto chest = Helper::Progress().TryGetChestNode(chapterId, now.sectionIndex - 1, -1);
    const bool isBehindChest = isNewest && now.mainIndex == 1 && chest && !chest->ChestIsRewardDone();
    if (Helper::IsPastTheEnd(chapterId, now) || isBehindChest) {
        if (won) co_await PlayStory(map, entry->reason, NodeKey::Gen(chapterId, *won), true);
        co_return co_await showNewSideLines(map, entry);
    }
    if (!isNewest || !won) {
        play(map, now, Node::AnimMainIdle);
        co_return;
    }
    co_await endLevel(map, entry, *won, Node::AnimMainActivated2Passed);
    co_await showNewSideLines(map, entry);
    activate(map, entry, now, Node::AnimMainLocked2Activated, Node::AnimMainIdle);
}

// ---- side lines that come into view ----
static Routine comeOut(Map map, NodeIndexKey place, const char* clip) {
    auto node = map->NodeAt(place);
    if (!node) co_return;
    if (!map->LevelNodeInsideScreen(place) || Helper::LocateLevelNodeWhenSubLineBecomeToVisible)
        co_await map->ScrollTo(place);
    node->ComeOut(0, clip);
    co_await Seconds(map->Map()->OpenChestShowNextSectionNodeIntervalTime);
}

static Routine showSideLine(Map map, Entry entry, NodeIndexKey line) {
    const int chapterId = map->PalaceChapterId();
    auto row = rowOf(chapterId, line);
    auto first = map->NodeAt(line);
    if (!row || !first) co_return;
    entry->UnlockLevelNode.push_back(first->NodeKey());
    PlayMapSound("palace_extra_line_open");
    for (int level = 1; level <= row->ExtraLevelCount; ++level)
        if (row->GetExtraLevelByIndex(level - 1) > 0)
            co_await comeOut(map, {line.sectionIndex, line.mainIndex, level, -1},
                             level == 1 ? Node::SubLevelNodeActivatedAppear : Node::SubLevelNodeLockedAppear);
    if (row->ExtraChest > 0) co_await comeOut(map, Helper::GetChestIndexBySubIndex(line), Node::AnimChestAppear);
    if (!map->LevelNodeInsideScreen(line)) co_await map->ScrollTo(line);
    first->Refresh();
    co_await Seconds(first->PlayAnim(Node::SubLevelNodeFirstLock));
    if (hasKeysFor(chapterId, line)) first->PlayAnim(Node::SubLevelNodeFirstIdle);
    co_await flyKey(first->ControlView()->object->WorldPosition(), map->ExtraKeyEntrance()->object);
    map->ExtraKeyEntrance()->InScreen();
}

static Routine showNewSideLines(Map map, Entry entry) {
    const int chapterId = map->PalaceChapterId();
    for (const NodeIndexKey& line : sideLinesOf(chapterId)) {
        auto node = Helper::Progress().TryGetActivatedSubLevel(chapterId, line.sectionIndex, line.mainIndex);
        if (line.subIndex != 1 || !node || !node->IsNewest()) continue;
        Helper::Progress().EraseNewestFlags(chapterId, line);
        if (node->IsVisibleSubNode() && !node->IsOpenSubNode()) co_await showSideLine(map, entry, line);
    }
}

// ---- side lines that are played ----
Routine Implement::ShowSubLevel(Map map, Entry entry) {
    const int chapterId = map->PalaceChapterId();
    for (const NodeIndexKey& now : sideLinesOf(chapterId)) {
        auto line = Helper::Progress().TryGetActivatedSubLevel(chapterId, now.sectionIndex, now.mainIndex);
        if (!line || line->Has(EStatus::PlaySubUnlockAnim)) continue;
        const auto won = before(chapterId, now);
        const bool isOpen = line->IsOpenSubNode(), isNewest = line->IsNewest();
        if (Helper::IsPastTheEnd(chapterId, now)) {
            if (won) co_await PlayStory(map, entry->reason, NodeKey::Gen(chapterId, *won), true);
        } else if (isOpen && !isNewest) {
            play(map, now, Node::SubLevelNodeActivatedIdle);
        } else if (isOpen && now.subIndex > 1) {
            if (won) co_await endLevel(map, entry, *won, Node::SubLevelNodeActivatedToPassed);
            activate(map, entry, now, Node::SubLevelNodeLockedToActivated, Node::SubLevelNodeActivatedIdle);
            Helper::Progress().SetMapLocator(chapterId, now);
        } else if (!isOpen && line->IsVisibleSubNode() && now.subIndex == 1 && hasKeysFor(chapterId, now)) {
            play(map, now, Node::SubLevelNodeFirstIdle);
        }
    }
}

// ---- side lines that were opened with keys ----
static Routine unlock(Map map, NodeIndexKey line) {
    auto node = map->NodeAt(line);
    auto entrance = map->ExtraKeyEntrance();
    if (!node) co_return;
    if (!map->LevelNodeInsideScreen(line)) co_await map->ScrollTo(line);
    PlayMapSound("palace_extra_line_unlock");
    entrance->SetTipStatus();
    entrance->PlayUse();
    co_await flyKey(entrance->object->WorldPosition(), node->ControlView()->object);
    node->Refresh(Shown::Activated);
    node->PlayAnim(Node::SubLevelNodeFirstToActivated, Node::SubLevelNodeActivatedIdle);
}

Routine Implement::PlayAnimThatOpenLockOfSubLine(Map map) {
    const Hold input = map->TakeInput();
    const int chapterId = map->PalaceChapterId();
    for (const NodeIndexKey& now : sideLinesOf(chapterId)) {
        auto line = Helper::Progress().TryGetActivatedSubLevel(chapterId, now.sectionIndex, now.mainIndex);
        if (!line) continue;
        if (line->Has(EStatus::PlaySubUnlockAnim)) {
            if (Helper::IsPastTheEnd(chapterId, now)) continue;
            Helper::Progress().EraseFlags(line, EStatus::PlaySubUnlockAnim);
            Helper::Progress().EraseNewestFlags(chapterId, now);
            co_await unlock(map, now);
        } else if (line->IsVisibleSubNode() && !line->IsOpenSubNode() && !hasKeysFor(chapterId, now)) {
            if (auto node = map->NodeAt(now)) node->StopAnim();
            play(map, now, Node::SubLevelNodeFirstFixed);
        }
    }
    if (!map->ExtraKeyEntrance()->QuerySubLineStatus()) map->ExtraKeyEntrance()->OutScreen();
}

static Routine showWhereTheKeyGoes(Map map, NodeIndexKey line) {
    co_await map->ScrollTo(line);
    GameUtils::Prompt("TID_CODE_PALACE_EXTRA_TAP_KEY");
}

void Implement::OnPalaceEventOpenSubLine(const Map& map, const PalaceEvents::PalaceEventSubLineUnlockAnim& e) {
    const NodeIndexKey line = e.IndexKey;
    if (e.PalaceChapterId != map->PalaceChapterId()) {
        auto isLocked = [](const PalaceLevelNode& node) { return node.IsVisibleSubNode() && !node.IsOpenSubNode(); };
        if (std::ranges::any_of(Helper::Progress().GetAllSubLines(e.PalaceChapterId),
                                [&](auto node) { return isLocked(*node); }))
            Send(PalaceEvents::ChangChapterMap::Create(e.PalaceChapterId, map, line, false));
        return;
    }
    if (!e.autoOpen) {
        map->PushJob(JobOf(showWhereTheKeyGoes(map, line), "scroll"));
        return map->DoJobs();
    }
    auto node = Helper::Progress().TryGetActivatedSubLevel(e.PalaceChapterId, line.sectionIndex, line.mainIndex);
    const bool isToShow = node && (!node->IsOpenSubNode() || node->Has(EStatus::PlaySubUnlockAnim));
    if (isToShow)
        map->PushJob(JobOf(PlayAnimThatOpenLockOfSubLine(map), "播放支线正式开启动画"));
    else if (node)
        e.OnAnimCompleted(nullptr);  // only here: after the show the player goes on with a tap of his own
    map->DoJobs();
}
}  // namespace Palace
