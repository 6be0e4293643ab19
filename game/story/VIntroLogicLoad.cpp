// Which tutorials are loaded.
#include "game/account/VAccountManager.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VIntroLogic.h"
#include "game/story/VIntroManager.h"
#include "game/story/tutorials/VIntroBase.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

static std::string pathOf(const std::string& templateName) { return "Intro/" + templateName; }

void VIntroLogic::ListenForLoading() {
    Listen<GameEvents::GroupTableReloaded>([this](auto&) { _LoadIntros(); });
    Listen<GameEvents::ResetFestivalInitFte>([this](auto& event) { ResetFestivalInitFte(event); });
    Listen<GameEvents::UserDataLoaded>([this](auto&) { OnUserDataLoaded(); });
    Listen<GameEvents::ExtraLevelUpdated>([this](auto&) {
        if (IsSwitchedOn()) _LoadIntros();
        _LoadCurrentExtraLevelIntro();
    });
    Listen<UserDataProps::Level>([this](auto&) {
        if (IsSwitchedOn()) _LoadIntros();
        _LoadCurrentLevelIntro();
    });
}

// ---- all groups ----
// Who has bought the furniture that the preview is shown with needs no telling any more.
static void passPreviewWhenBought(VUserData& player) {
    constexpr int firstRoom = 1, previewedGroup = 104;
    constexpr VIntroGroup preview = VIntroGroup::IntroTenthFurniturePreviewNext;
    auto room = player.ownedHouses->getUnlockedRoom(VTableManager::GetRoomByID(firstRoom));
    auto group = room ? room->GetFurGroupDataById(previewedGroup) : nullptr;
    if (group && group->decorated() && !player.IsFTEPassed(preview)) player.SetFTEPassed(preview);
}

void VIntroLogic::_LoadIntros() {
    if (_currentABTestGroup != VGameRuntime::CurrentABTestGroup() && IsLevelIntroRunning()) {
        _waitForLazyLoad = true;
        return;
    }
    _currentABTestGroup = VGameRuntime::CurrentABTestGroup();
    passPreviewWhenBought(*VUserData::Current());
    VUserData::Current()->MigrateLevelIntroData();

    const List<VIntroGroup> groups = VIntroManager::SortedGroups();
    Set<VIntroGroup> done;
    for (VIntroGroup group : groups) {
        if (!VIntroManager::IsGroupFinished(group)) continue;
        for (VIntroGroup coGroup : VIntroManager::Instance()->CoGroups(group))
            if (done.Add(coGroup)) FinishGroup(coGroup, false);
    }
    for (VIntroGroup group : groups) {
        Ptr<int> count = CountOf(group);
        int limit = VIntroManager::IsGroupNormalGroup(group) ? MAX_NORMAL_COUNT : MAX_TRIGGER_COUNT;
        if (done.Has(group) || (count && *count >= limit)) continue;
        if (_LoadOneIntro(group) && count) ++*count;
    }

    _LoadCurrentLevelIntro();
    _LoadCurrentExtraLevelIntro();
    if (int chapter = ShownPalaceChapter(); chapter > 0) _LoadCurrentPalaceLevelIntros(chapter);
}

void VIntroLogic::ForceLoadAllIntros() {
    MAX_NORMAL_COUNT = MAX_TRIGGER_COUNT = 100;
    _LoadIntros();
}

void VIntroLogic::ClearGroups() {
    for (VIntroGroup group : AllOf<VIntroGroup>()) FinishGroup(group, false);
}

void VIntroLogic::OnUserDataLoaded() {
    if (VAccountManager::Instance()->lastTimeMergeResult() != VRecordMergeResult::UseLocal)
        Send<GameEvents::FteForceFinishAll>();
    if (!IsSwitchedOn()) return;
    ClearGroups();
    _status.Clear();
    _LoadIntros();
}

// ---- one group ----
Ptr<VIntroLogic::GroupData> VIntroLogic::FindLoaded(VIntroGroup group) {
    auto data = std::ranges::find(_intros, group, &GroupData::group);
    return group == VIntroGroup::None || data == _intros.end() ? nullptr : &*data;
}

Ptr<int> VIntroLogic::CountOf(VIntroGroup group) {
    if (VIntroManager::IsGroupNormalGroup(group)) return &normalGroupCount;
    return VIntroManager::IsGroupTriggerGroup(group) ? &triggerGroupCount : nullptr;
}

bool VIntroLogic::_LoadOneIntro(VIntroGroup group, bool ignoreFinish, bool enable) {
    if (Ptr<GroupData> loaded = FindLoaded(group)) {
        loaded->ignoreFinish = ignoreFinish;
        return false;
    }
    std::string name = VIntroManager::IntroTemplateByGroup(group);
    if (name.empty()) return false;
    std::string ofTestGroup = Format("{0}_{1}", name, VGameRuntime::CurrentABTestGroup());
    if (HasTemplate(pathOf(ofTestGroup)))
        name = ofTestGroup;
    else if (!HasTemplate(pathOf(name)))
        return false;

    Ptr<GroupData> data = Load(group, name);
    if (!data) return false;
    data->ignoreFinish = ignoreFinish;
    data->enable = enable;
    if (VIntroManager::IsGroupTriggerGroup(group))
        VIntroManager::LinkTriggerStepWithNormalStep(group, FindNormalGroup(data->steps));
    return true;
}

VIntroGroup VIntroLogic::FindNormalGroup(const List<Step>& steps) {
    for (const Step& step : steps)
        if (!step->nextFteName.empty()) return VIntroManager::TemplateNameToType(step->nextFteName);
    return VIntroGroup::None;
}

Ptr<VIntroLogic::GroupData> VIntroLogic::Load(VIntroGroup group, const std::string& templateName) {
    Unload(group);  // a template without steps may be left from the last try
    Ref<SceneObject> root = VUIManager::LoadTemplateToFront(pathOf(templateName));
    if (!root) return nullptr;
    _introObjs[group] = root;
    List<Step> steps = root->GetBelow<VIntroBase>(true);
    if (steps.empty()) return nullptr;

    Log::Info("intro: load group " + NameOf(group));
    std::erase_if(steps, [](const Step& step) { return !step->Running(); });
    for (const Step& step : steps) {
        Log::Info("intro: load step " + step->stepName);
        step->JoinGroup(group, root->name, step == steps.front());
    }
    if (_freeSlots.empty()) {
        _freeSlots.push_back(_intros.Count());
        _intros.emplace_back();
    }
    GroupData& slot = _intros[_freeSlots.Take(_freeSlots.size() - 1)];
    slot = {.group = group, .steps = std::move(steps)};
    return &slot;
}

void VIntroLogic::Unload(VIntroGroup group) {
    if (Ptr<GroupData> data = FindLoaded(group)) {
        _freeSlots.push_back(static_cast<int>(data.get() - _intros.data()));
        for (const Step& step : std::exchange(*data, {}).steps) step->Finish(true);  // or its mask would stay
    }
    Destroy(_introObjs.Get(group));
    _introObjs.Remove(group);
}

// Each festival tells anew of the currency that it begins with.
void VIntroLogic::ResetFestivalInitFte(const GameEvents::ResetFestivalInitFte& event) {
    constexpr VIntroGroup group = VIntroGroup::IntroFestivalInitialCurHelp;
    VUserData::Current()->SetFTENotPassed(group);
    _LoadOneIntro(group);
    Ptr<GroupData> data = FindLoaded(group);
    if (!data || data->steps.empty()) return;
    ForgetFinishedSteps(*data);

    const Step& first = data->steps.front();
    first->passedStory = event.storyName;
    first->inRoom = event.roomId;
    auto festival = VGameTableTools::GetFestivalByFestivalId(event.fesId);
    auto currency = festival ? VTableManager::GetItemByID(festival->CurrencyId) : nullptr;
    if (!currency) return;
    first->msgTID = GameUtils::Localization("TID_CODE_GUIDE_FESTIVAL_INITIAL_CUR", festival->FestivalInitialCurNum,
                                            GameUtils::Localization(currency->Title));
}
