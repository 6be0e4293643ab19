// A level or a chest on the map: shows how it stands, and answers taps.
#pragma once
#include "game/palace/PalaceMapQueries.h"
#include "game/palace/map/PalaceMapNodeView.h"

class VSimpleRewardBubble;

namespace Palace {
class IPalaceMap;
class PalaceMapNodeBinderObject;

class PalaceMapNode : public VComponentBase {
public:
    using Status = EPalaceNodeVisibleStatus;
    static constexpr const char *CommonChestNodeTemplateName = "chestNode",
                                *CommonMainLevelNodeTemplateName = "mainLevelNode",
                                *CommonSubLevelNodeTemplateName = "subLevelNode";

    // Clips of the views. SubLevelNodeFirstFixed is stored under a name that ends with a space.
    static constexpr const char *AnimChestAppear = "Main_chesnode_box_appear",
                                *AnimChestMainAvailable = "Main_chesnode_box_main",
                                *AnimChestSubAvailable = "Main_chesnode_box_sub",
                                *AnimChestOpen = "Main_chesnode_box_open",
                                *AnimChestFadeIn = "Main_chesnode_box_fadein",
                                *AnimMainAppear = "main_levelnode_appear", *AnimMainIdle = "main_levelnode_idle",
                                *AnimMainLocked2Activated = "main_levelnode_locked_to_activated",
                                *AnimMainActivated2Passed = "main_levelnode_activated_to_passed",
                                *SubLevelNodeFirstLock = "sub_levelnode_first_lock",
                                *SubLevelNodeFirstIdle = "sub_levelnode_first_idle",
                                *SubLevelNodeFirstFixed = "sub_levelnode_first_fixed ",
                                *SubLevelNodeFirstToActivated = "sub_levelnode_first_to_activated",
                                *SubLevelNodeActivatedAppear = "sub_levelnode_activated_appear",
                                *SubLevelNodeActivatedIdle = "sub_levelnode_activated_idle",
                                *SubLevelNodeActivatedToPassed = "sub_levelnode_activated_to_passed",
                                *SubLevelNodeLockedToActivated = "sub_levelnode_locked_to_activated",
                                *SubLevelNodeLockedAppear = "sub_levelnode_locked_appear",
                                *LevelNodeContentClick = "levelnode_content_click";

    // Makes the node of a place that the map's template marks. None for one that the tables don't have.
    static Ref<PalaceMapNode> Factory(int palaceChapterId, const Ref<PalaceMapNodeBinderObject>& pos);

    const Palace::NodeKey& NodeKey() const { return _key; }
    const NodeIndexKey& IndexKey() const { return _key.indexKey; }
    const Ref<PalaceMapNodeView>& ControlView() const { return _view; }
    Status VisibleStatus() const { return _status; }

    void Refresh(Status status);
    void Refresh();  // to what the player's record says

    // Answers with the clip's length in seconds. When that has ended, the idle clip plays.
    float PlayAnim(const std::string& clip, const std::string& idle = {});
    void StopAnim();
    // Shows the state that it has when the delay is over.
    void ComeOut(float delay, const std::string& clip, const std::string& idle = {});

protected:
    virtual const char* TemplateName() const = 0;
    virtual void Show() = 0;
    virtual void OnClick() = 0;

    void OpenLevel() const;
    Status _status = Status::None;

private:
    void Init(const Palace::NodeKey& key, const std::string& specialTemplate);

    Palace::NodeKey _key;
    Ref<PalaceMapNodeView> _view;
    RoutineHandle _next;
};
}  // namespace Palace
