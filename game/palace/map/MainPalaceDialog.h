// The palace's screen: the map of a chapter, and all that stands around it.
#pragma once
#include "game/palace/map/IPalaceMap.h"
#include "game/palace/map/MainPalaceDialogChapterList.h"
#include "game/palace/map/PalaceMapNode.h"
#include "game/palace/map/PalaceMapScroll.h"
#include "game/palace/map/VPalaceMapExtraKeyEntrance.h"
#include "game/palace/map/VPalaceRoomButton.h"
#include "game/ui/VFaceElementView.h"
#include "game/ui/VGameDialogBase.h"

// PalaceMapImplement and the chapter list work with this screen as a Palace::IPalaceMap, so a
// change to those overrides reaches the shows, the entry jobs and the chapter switch.
class MainPalaceDialog : public VGameDialogBase, public Palace::IPalaceMap {
public:
    using IndexKey = Palace::NodeIndexKey;
    static constexpr const char* TemplateName = "Main_Palace_Dialog";
    static Routine Show(Palace::MainPalaceDialogArgs args);  // until the map stands

    // Goes back to a room without calling onQuit, and keeps other dialogs from opening by
    // themselves.
    void OnClose() override { OnDialogClose({.blockPopDialog = true}); }
    // The way out that calls the onQuit of the start arguments.
    CLICK(OnClickCloseDialog) { OnDialogClose({.isCheckLevelQuit = true}); }
    CLICK(OnClickExtraButton);

    // ---- Palace::IPalaceMap ----
    int PalaceChapterId() const override { return _chapterId; }
    Routine ChangeChapter(int palaceChapterId, std::optional<IndexKey> lookAt) override;
    // A reference, because handOver clears the entry information in place.
    Palace::MainPalaceDialogArgs& StartArgs() override { return _startArgs; }
    bool IsFirstEnterMap() const override { return _isFirstEnterMap; }
    // Null before the first LoadMap, and another object after each change of chapter.
    Ref<Palace::PalaceMapScroll> Map() const override { return _map; }
    Ref<VPalaceMapExtraKeyEntrance> ExtraKeyEntrance() const override { return extraKeyEntrance; }
    // Null when the map has no such place, so callers test it.
    Ref<Palace::PalaceMapNode> NodeAt(const IndexKey& key) const override;
    bool LevelNodeInsideScreen(const IndexKey& key) const override;
    Routine ScrollTo(IndexKey key) override;
    Routine ScrollTo(IndexKey key, float seconds) override;
    // Touches stay blocked for as long as the returned Hold is kept.
    Hold TakeInput() override;
    // Only queues the job; DoJobs sets the queue going.
    void PushJob(Shared<WorkflowNode> job) override { _jobs.Append(std::move(job)); }
    void DoJobs() override;
    RoutineHandle StartRoutine(Routine show) override;

    List<std::string> ValidateTemplateAndConfig() const;  // places that the tables have and the map lacks

private:
    ON(PalaceEvents::PalaceEventOnChestOpen, e);
    ON(PalaceEvents::PalaceEventScreenFadeOut, e);
    ON(PalaceEvents::PalaceEventSubLineUnlockAnim, e);
    ON(PalaceEvents::SetAllPalaceDialogUiElementActive, e);
    ON(PalaceEvents::ClosePalaceDialog, e);
    ON(PalaceEvents::PalaceEnd);
    ON(GameEvents::FteStart) { _map->Draggable = false; }
    ON(GameEvents::FteEnd) { _map->Draggable = true; }
    void Wake() override;

    Routine Init();
    Routine UntilFilled(Routine fill);
    Routine LoadAndInitMap(int palaceChapterId, std::optional<IndexKey> lookAt);
    void LoadMap();
    Routine LoadNodes();
    void InitEventButton();
    // The defaults are a plain return to a room, and each caller names just what differs.
    struct Closing {
        bool isCheckLevelQuit = false;  // whoever has led here goes on, so nothing opens by itself
        bool isJumNewestRoom = false;   // not to the room that he came from
        Callback<> callBack = {};
        std::string reason = {};  // for the dialogs that open by themselves
        bool blockPopDialog = false;
    };
    void OnDialogClose(const Closing& how);

    NODE(SceneObject, mapRoot, eventButtonRoot, leftRoot);
    NODE(VPalaceMapExtraKeyEntrance, extraKeyEntrance);
    NODE(VPalaceRoomButton, palaceRoomBtn);
    NODE(MainPalaceDialogChapterList, chapterList);
    NODE(VFaceElementView, faceView);

    Palace::MainPalaceDialogArgs _startArgs;
    // Stays -1 until LoadAndInitMap sets it, which it does before anything is loaded.
    int _chapterId = -1;
    bool _isFirstEnterMap = false;
    // Holds still open; raycasts pass only at 0.
    int _inputHolds = 0;
    Ref<Palace::PalaceMapScroll> _map;
    // One node for each key, all of the present _map; both are replaced together.
    Dict<IndexKey, Ref<Palace::PalaceMapNode>> _nodes;
    // The queue of the entry, run one job after the other and apart from _show.
    YieldWorkflow _jobs;
    // The latest show begun through StartRoutine, stopped when a chapter is loaded.
    RoutineHandle _show;
};
