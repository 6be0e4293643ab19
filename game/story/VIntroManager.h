// The catalogue of tutorials, which of them the player has seen, and what the one that shows wants of other features.
// A tutorial is a group of steps; the VIntroLogic runs them.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Singleton.h"
#include "game/story/StoryTypes.h"
#include "game/story/VIntroGroup.h"

class VIntroManager : public Singleton<VIntroManager> {
public:
    using Group = VIntroGroup;
    using Trigger = VIntroTrigger;

    // ---- kinds of groups ----
    static bool IsGroupNormalGroup(Group group) { return static_cast<int>(group) < 1000; }
    static bool IsGroupTriggerGroup(Group group) { return static_cast<int>(group) / 1000 == 1; }  // leads into another
    static bool IsLevelFte(Group group);  // the slot of a level's own lesson on its board
    static bool IsPalaceLevelFte(Group group);
    static bool HasInM3LevelFte(int levelId);

    // ---- the catalogue ----
    static std::string IntroTemplateByGroup(Group group);  // empty for the slots of levels
    static Group TemplateNameToType(const std::string& name);
    static List<Group> SortedGroups();  // as they are loaded, and so asked
    void InitCoGroup();
    List<Group> CoGroups(Group group) const;  // the groups that are over when this one is
    static void LinkTriggerStepWithNormalStep(Group triggerGroup, Group normalGroup);
    static List<Group> GetTriggerGroups(Group normalGroup);

    // ---- what the player has seen ----
    static bool IsGroupFinished(Group group);
    void SetSaveBeforeFinish(Group group);  // it goes on, but would not come again after a restart
    void FinishGroup(Group group);

    // ---- the step that shows ----
    void BeginStep(const std::string& id, Group group, bool choosesFurniture);
    const std::string& CurrentStepId() const { return _currentStepId; }  // also when it is over
    bool ShouldDisableChooseFurniture() const;

    // ---- the decoration panel that opens next shows its pointer ----
    void SetNextPanelIntro(bool isTaught) { IfSetNexPanelIntro = isTaught; }
    bool TakeNextPanelIntro() { return std::exchange(static_cast<bool&>(IfSetNexPanelIntro), false); }

    // ---- a fade covers the screen ----
    bool IsLoadingToMainDialog() const { return _hasScreenFade; }
    void SetLoadingToMainDialog(bool hasScreenFade) { _hasScreenFade = hasScreenFade; }

    // ---- nobody calls these yet ----
    static bool IsGroupSpecialGroup(Group group) { return static_cast<int>(group) >= 5000; }
    int CurrentRunningGroupValue() const { return _runningGroup; }  // 0: none

private:
    struct CoGroup {
        List<Group> checkPoints, finishedWithThem;
    };
    List<CoGroup> _coGroups;
    Dict<Group, List<Group>> _triggerNormalGroupMap;
    PerPlayer<std::optional<Group>> _savedBeforeItsEnd;  // it still goes on, unless it was broken off
    std::string _currentStepId;
    int _runningGroup = 0;
    bool ShouldAutoChooseFurniture = false;
    PerPlayer<bool> IfSetNexPanelIntro = false;
    bool _hasScreenFade = false;
};
