// What the screen with a chapter's map offers to its places, to the shows on it and to other features.
#pragma once
#include "game/runtime/YieldWorkflow.h"

class VPalaceMapExtraKeyEntrance;

namespace Palace {
class PalaceMapNode;
class PalaceMapScroll;

struct MainPalaceDialogArgs {
    PalaceEvents::PalaceEnterReason reason{};
    int palaceChapterId = -1;
    std::optional<NodeKey> playedLocator = {}, locator = {};  // the level just played; a place to show
    Callback<> onInitCompleted = {}, onQuit = {};
    void ClearEnterInfo() { playedLocator = locator = std::nullopt; }
};

class IPalaceMap {
public:
    virtual ~IPalaceMap() = default;
    virtual int PalaceChapterId() const = 0;
    virtual Routine ChangeChapter(int palaceChapterId, std::optional<NodeIndexKey> lookAt) = 0;
    virtual MainPalaceDialogArgs& StartArgs() = 0;
    virtual bool IsFirstEnterMap() const = 0;  // he has never seen this chapter before

    virtual Ref<PalaceMapScroll> Map() const = 0;
    virtual Ref<VPalaceMapExtraKeyEntrance> ExtraKeyEntrance() const = 0;
    virtual Ref<PalaceMapNode> NodeAt(const NodeIndexKey& key) const = 0;  // none where the map has no such place
    virtual bool LevelNodeInsideScreen(const NodeIndexKey& key) const = 0;
    virtual Routine ScrollTo(NodeIndexKey key) = 0;  // at the map's own speed
    virtual Routine ScrollTo(NodeIndexKey key, float seconds) = 0;

    virtual Hold TakeInput() = 0;  // nothing on the screen can be touched meanwhile
    // Jobs run one after another: what the map shows, stories, tutorials, pop-ups.
    virtual void PushJob(Shared<WorkflowNode> job) = 0;
    virtual void DoJobs() = 0;
    virtual RoutineHandle StartRoutine(Routine show) = 0;  // ends with the chapter's map
};
}  // namespace Palace
