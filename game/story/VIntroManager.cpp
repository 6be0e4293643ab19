#include "game/story/VIntroManager.h"

#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VIntroLogic.h"
#include "game/tables/VGameTableTools.h"

bool VIntroManager::IsLevelFte(Group group) {
    return group == Group::IntroInM3LevelIntro || group == Group::IntroExtraLevelIntro || IsPalaceLevelFte(group);
}

bool VIntroManager::IsPalaceLevelFte(Group group) {
    return group >= Group::IntroPalaceLevelIntroChapter1 && group <= Group::IntroPalaceLevelIntroChapter4;
}

bool VIntroManager::HasInM3LevelFte(int levelId) { return VGameTableTools::HasInM3LevelIntro(levelId); }

List<VIntroGroup> VIntroManager::CoGroups(Group group) const {
    for (const CoGroup& coGroup : _coGroups)
        if (coGroup.checkPoints.Contains(group)) return coGroup.finishedWithThem;
    return {};
}

bool VIntroManager::ShouldDisableChooseFurniture() const {
    return VGameRuntime::IsIntroRunning() && !ShouldAutoChooseFurniture;
}

void VIntroManager::BeginStep(const std::string& id, Group group, bool choosesFurniture) {
    _currentStepId = id;
    _runningGroup = static_cast<int>(group);
    ShouldAutoChooseFurniture = choosesFurniture;
}

void VIntroManager::LinkTriggerStepWithNormalStep(Group triggerGroup, Group normalGroup) {
    List<Group>& triggers = Instance()->_triggerNormalGroupMap[normalGroup];
    if (!triggers.Contains(triggerGroup)) triggers.push_back(triggerGroup);
}

List<VIntroGroup> VIntroManager::GetTriggerGroups(Group normalGroup) {
    return Instance()->_triggerNormalGroupMap.Get(normalGroup);
}

bool VIntroManager::IsGroupFinished(Group group) {
    if (IsGroupTriggerGroup(group) || Instance()->_savedBeforeItsEnd == group) return false;
    return !VIntroLogic::IsSwitchedOn() || VUserData::Current()->IsFTEPassed(group);
}

void VIntroManager::SetSaveBeforeFinish(Group group) {
    _savedBeforeItsEnd = group;
    VUserData::Current()->SetFTEPassed(group);
}

void VIntroManager::FinishGroup(Group group) {
    _runningGroup = 0;
    _savedBeforeItsEnd.reset();
    auto player = VUserData::Current();
    player->SetFTEPassed(group);

    auto logic = VGameRuntime::GetLogic<VIntroLogic>();
    Ref<SceneObject> loaded = logic ? logic->GetIntroSceneObjByGroup(group) : nullptr;
    Send(GameEvents::FteEnd::Create(IntroTemplateByGroup(group), group, loaded ? loaded->name : ""));

    VTrackingArgs report("gt_guide", VTrackingArgTypes::Empty);
    report.Add("lev", player->GetLevel()).Add("guide_id", static_cast<int>(group)).Add("guide_name", NameOf(group));
    VTrackingProviderLUX::CustomEvent(report);
    if (group == Group::IntroRoomModelAndBlueprint) Send<GameEvents::DecoratedModelGuideFinish>();
}
