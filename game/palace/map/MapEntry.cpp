// Where the map looks when it opens, and what it shows then.
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/map/PalaceMapImplement.h"
#include "game/palace/map/PalaceMapScroll.h"
#include "game/runtime/VGameRuntime.h"

namespace Palace {
using Implement = PalaceMapImplement;
using Map = Implement::Map;
using Reason = PalaceEvents::PalaceEnterReason;
using Helper = VPalaceHelper;

// ---- the first view ----
static bool isChestWaiting(int chapterId, const NodeIndexKey& chest) {
    return Helper::NodeVisibleStatus(chapterId, chest) == EPalaceNodeVisibleStatus::WaitOpen;
}

// What a won level has brought: its chest, or the level after it.
static std::optional<NodeIndexKey> wonFrom(int chapterId, const NodeIndexKey& played, const PalaceLevelNode& line) {
    // A won side level brings its line's chest if that is waiting, and otherwise nothing, so the
    // view stays with the played level.
    if (!played.IsMain()) {
        const NodeIndexKey chest = Helper::GetChestIndexBySubIndex(played);
        return isChestWaiting(chapterId, chest) ? std::optional(chest) : std::nullopt;
    }
    const NodeIndexKey chest = Helper::GetChestIndexByMainIndex(played);
    // When level 5 of section 2 was the last, the line now stands in section 3, and the chest of
    // section 2 is shown if it waits.
    if (line.sectionIndex() == played.sectionIndex + 1 && isChestWaiting(chapterId, chest)) return chest;
    // After level 3 of section 2 the line stands at level 4 there, which is shown unless the
    // previous level is to be located. A replayed older level matches neither case.
    const bool isNext = line.sectionIndex() == played.sectionIndex && line.mainLevelIndex() == played.mainIndex + 1;
    return isNext && !Helper::LocatePreviousLevelNodeWhenMapLoaded ? std::optional(line.ToNodeIndexKey())
                                                                   : std::nullopt;
}

// Behind the last level of a line the map has no place: there it looks at that level.
static NodeIndexKey insideItsLine(int chapterId, const NodeIndexKey& place, bool isNewest) {
    NodeIndexKey previous;
    const bool goesBack =
        Helper::IsPastTheEnd(chapterId, place) || (isNewest && Helper::LocatePreviousLevelNodeWhenMapLoaded);
    // If there is no previous level the place itself is kept, so the caller gets a key in either
    // case.
    return goesBack && Helper::TryGetPreviousLevelNodeIndexKey(chapterId, place, previous) ? previous : place;
}

// Tries three sources in turn: the level just played, the place stored for the chapter, and the
// activated main level. The first that answers wins.
NodeIndexKey Implement::LocateMapOriginalPosition(const Map& map) {
    VPalaceData& palace = Helper::PalaceData();
    const int chapterId = map->PalaceChapterId();
    const MainPalaceDialogArgs& args = map->StartArgs();
    if (args.playedLocator) {
        const NodeIndexKey played = args.playedLocator->indexKey;
        auto line = palace.ProgressData.TryGetLevelNode(chapterId, played);
        if (line && !line->IsChest()) {
            // Only a won level at the front of its line can have brought something; else the view
            // stays with what was played.
            if (line->IsNewest() && args.reason == Reason::SUCCESS)
                if (auto won = wonFrom(chapterId, played, *line)) return *won;
            return insideItsLine(chapterId, played, line->IsNewest());
        }
    }
    if (NodeIndexKey last; palace.ProgressData.GetMapLoactor(chapterId, last)) {
        auto line = palace.ProgressData.TryGetLevelNode(chapterId, last);
        // A chest is no step of a level line, so it is taken as it is. A line that is not found
        // counts as not newest.
        return last.IsChest() ? last : insideItsLine(chapterId, last, line && line->IsNewest());
    }
    auto main = palace.ProgressData.GetActivatedMainLevel(chapterId);
    // With the newest level at the start of section 3, a waiting chest of section 2 is looked at
    // first, as it still has to be opened.
    const NodeIndexKey chestBefore{main->sectionIndex() - 1, -1, -1, 1};
    if (main->IsNewest() && main->mainLevelIndex() == 1 && isChestWaiting(chapterId, chestBefore)) return chestBefore;
    return insideItsLine(chapterId, main->ToNodeIndexKey(), main->IsNewest());
}

// ---- what is shown then, one after the other ----
Shared<WorkflowNode> JobOf(Routine work, const std::string& tag) {
    auto job = Shared<YieldWorkflowNode>::Make();
    job->YieldHandle = std::move(work);
    job->Tag = tag;
    return job;
}

void PlayMapSound(const char* name) { Send(GameEvents::PlaySound::Create(name)); }
static Routine pause(double seconds) { co_await Seconds(seconds); }

static Routine showWhatWasAskedFor(Map map) {
    // Without a requested place the job ends at once and the queue goes on.
    if (auto wanted = map->StartArgs().locator) co_await map->ScrollTo(wanted->indexKey);
}

static Routine handOver(Map map, Hold input) {
    co_await Seconds(0.1);
    // Comes after showWhatWasAskedFor in the queue, which still reads its place from these
    // arguments.
    map->StartArgs().ClearEnterInfo();
    map->Map()->ElasticShrinkModeForceClamped = false;
    input.End();
}

// The first tutorial that starts ends the entry: nothing opens by itself over it.
static Shared<WorkflowNode> introJob(const Map& map, const Shared<Implement::Statistics>& statistics) {
    using Trigger = PalaceEvents::PalaceEventTriggerIntro;
    auto job = Shared<EasyWorkflowNode>::Make();
    job->Tag = "新手引导(这个是最后一步)";  // the last step on the map: only windows follow
    job->DoWork = loose([map, statistics](Shared<WorkflowNode> self) {
        auto isRunning = [] { return VGameRuntime::IsIntroRunning(); };
        auto offer = [&](Trigger::EIntroType type, const NodeIndexKey& place, int passed) {
            // Asked anew before each trigger, since the one before may have started a tutorial;
            // the rest are then not sent.
            if (!isRunning()) Send(Trigger::Create(type, statistics->reason, self, place, map, passed));
        };
        // Taken before the first trigger, to tell a tutorial that starts here from one already
        // running.
        const bool wasRunning = isRunning();
        NodeIndexKey now = Helper::Progress().GetActivatedMainLevel(map->PalaceChapterId())->ToNodeIndexKey();
        const int passed = Helper::CalcPassedLevelCount(map->PalaceChapterId(), now, false);
        // The position is the level after those passed: 7 passed gives 8. For unlocked levels
        // below it is the reverse, so index 3 means 2 passed.
        now.levelLineIndex = passed + 1;
        offer(Trigger::EIntroType::Enter, now, passed);
        for (const NodeKey& unlocked : statistics->UnlockLevelNode)
            offer(Trigger::EIntroType::LevelNode, unlocked.indexKey, unlocked.indexKey.levelLineIndex - 1);
        // A tutorial that ran before this job does not end the queue, only one begun by it.
        self->Break = !wasRunning && isRunning();
        self->Done = true;
    });
    return job;
}

static VPopCondition occasionOf(Reason reason) {
    if (reason == Reason::SUCCESS) return VPopCondition::palace_m3_pass;
    // Any reason but success and failure counts as a plain entry; NONE does not get here, as the
    // caller leaves it out.
    return reason == Reason::FAILED ? VPopCondition::palace_m3_fail : VPopCondition::enter_palace;
}

void Implement::OnPalaceEventScreenFadeOut(const Map& map, Reason reason, const std::optional<NodeKey>& nodeKey) {
    // Shared by the jobs: ShowMainLevel and ShowSubLevel get it first, and the intro job reads the
    // unlocked levels from it when its turn comes.
    auto statistics = Shared<Statistics>::Make();
    statistics->reason = reason;
    map->PushJob(JobOf(pause(0.2), ""));
    map->PushJob(JobOf(ShowMainLevel(map, statistics), "定位到最新主线关卡,进行各种刷新"));
    map->PushJob(JobOf(ShowSubLevel(map, statistics), "支线关卡显示，通关刷新"));
    map->PushJob(JobOf(pause(0.2), ""));
    map->PushJob(JobOf(PlayStory(map, reason, nodeKey, false), "尝试播放剧情"));
    map->PushJob(JobOf(PlayAnimThatOpenLockOfSubLine(map), "播放支线正式开启动画"));
    map->PushJob(JobOf(showWhatWasAskedFor(map), "定义到外部请求的位置"));
    map->PushJob(JobOf(handOver(map, map->TakeInput()), ""));  // no touches from this call on
    map->PushJob(introJob(map, statistics));
    // Without a reason the queue ends with the intro job, and no dialog is offered.
    if (reason != Reason::NONE) {
        map->PushJob(Shared<WorkflowNodePopDialog>::Make(occasionOf(reason)));
        map->PushJob(JobOf(pause(0.2), ""));
    }
    // Started only when the whole order stands, so the runner meets the jobs in the order pushed
    // above.
    map->DoJobs();
}
}  // namespace Palace
