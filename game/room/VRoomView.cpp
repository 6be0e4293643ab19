#include "game/room/VRoomView.h"

#include "engine/motion/Skeleton.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/activities/pet/VPetTrigger.h"
#include "game/events/Ask.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/RoomPictures.h"
#include "game/room/VDecorationMarks.h"
#include "game/room/VFurnitureGroupIcon.h"
#include "game/room/VFurniturePalaceKey.h"
#include "game/room/VRoomFinishShow.h"
#include "game/room/VRoomMarks.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePet.h"

TYPE_NAME(VRoomView, "VRoomView");

// ---- loading ----

static std::string templateOf(const VRoomData& room) { return room.entry()->BgRes + "/" + VRoomView::TEMPLATE_NAME; }

List<std::string> VRoomView::TemplatesOf(const VRoomData& room) {
    List<std::string> names{templateOf(room)};
    for (auto& group : room.furnitureGroups()) {
        auto furniture = group->decoratedFurnitureEntry();
        if (!furniture && group->entry()) furniture = VTableManager::GetFurnitureByID(group->entry()->DefaultShow);
        if (furniture && group->visible()) names.push_back(furniture->ArtRes);
    }
    return names;
}

Ref<VRoomView> VRoomView::LoadRoomView(Ref<VRoomData> roomData) {
    auto view = VResourceManager::CreateSync<VRoomView>(templateOf(*roomData));
    if (view) view->SetData(roomData);
    return view;
}

Routine VRoomView::LoadRoomViewCo(Ref<VRoomData> roomData, RoutineRetWrapper<Ref<VRoomView>> result) {
    auto loading = Shared<bool>::Make(true);
    VResourceManager::CreateAsync<VRoomView>(templateOf(*roomData), loose([=](Ref<VRoomView> view) {
        *loading = false;
        if (!roomData) return Destroy(view ? view->object : nullptr);  // another save was loaded meanwhile
        if (view) view->SetData(roomData);
        result.ret = view;
    }));
    while (*loading) co_await NextFrame();
}

Hold VRoomView::FurnishingForTesters() {
    isDebugging = true;
    return Hold([] { isDebugging = false; });
}

static Ref<SceneObject> makePoint(const std::string& name, const Ref<SceneObject>& parent) {
    Ref<SceneObject> point = SceneObject::Make(name, parent);
    point->Add<Rect>()->size = {};
    return point;
}

void VRoomView::Wake() {
    GameUtils::FindChildTypeRecursive(object, _groups);
    if (iconRedPoint) iconRedPoint->SetActive(false);
    iconButtonParent = makePoint("iconButtonParent", object);
    _finishShow = object->Add<VRoomFinishShow>();
    for (auto& group : _groups) {
        group->Init(this);
        makePoint(group->object->name, iconButtonParent);
    }
}

void VRoomView::Start() {
    if (Ask<GameEvents::HasStoryRunning>()) HideAllUIs();
    ListenToHome();
    UpdateFurIconParents();
    VRoomMarks::Watch(this);
}

void VRoomView::ListenToHome() {
    using namespace GameEvents;
    Listen<HideAllRoomUis>([this](auto& e) {
        if (e.needAction && !Ask<VGH_IsInPhotoMode>()) HideAllUIs();
    });
    Listen<UpdateAllRoomUis>([this](auto& e) {
        if (e.needAction && !Ask<VGH_IsInPhotoMode>()) UpdateAllUIs();
    });
    Listen<HaveToyFurnitures>(
        [this](auto& e) { e.ResultCallback(!VGameTableTools::FindToyFurnitureGroupViews(_groups).empty()); });
    Listen<BorrowToyFurnitures>([this](auto& e) { BorrowToys(e.TempRoot); });
    Listen<ReturnToyFurnitures>([this](auto& e) { ReturnToys(e.delay); });
    Listen<ResourceBundleDownloadDone>([this](auto& e) {
        for (auto& group : _groups) group->OnResourceDownloadDone(e.bundleName);
    });
    Listen<EnterRoomDecorationMode>([this](auto&) { EnterDecorationMode(); });
    Listen<ExitRoomDecorationMode>([this](auto&) { ExitDecorationMode(); });
}

void VRoomView::UpdateFurIconParents() {
    for (auto& group : _groups)
        if (auto holder = iconButtonParent->Find(group->object->name)) group->Icon()->UpdateIconParent(holder);
}

void VRoomView::SetData(Ref<VRoomData> roomData) {
    m_data = roomData;
    _isInitializing = true;
    for (auto& group : m_data->furnitureGroups()) BindGroup(group);
    _isInitializing = false;
    if (!VRoomChapterHelper::IsInMySweetHome()) {
        HideAllUIs();
        ShowPet(true);
    }
    AddPet();
    PreloadToySound();
}

Routine VRoomView::SetDataCo(Ref<VRoomData> roomData) {
    m_data = roomData;
    for (int i = 0; m_data && i < m_data->furnitureGroups().Count(); ++i) {
        BindGroup(m_data->furnitureGroups()[i]);
        co_await NextFrame();
    }
    AddPet();
    PreloadToySound();
}

void VRoomView::BindGroup(Ref<VFurnitureGroupData> group) {
    if (auto view = GetFurnitureGroupView(group->id())) view->SetData(group);
}

// Binds the groups that new tables have brought since the room came.
void VRoomView::BindNewGroups() {
    if (!m_data) return;
    for (auto& group : m_data->furnitureGroups())
        if (auto view = GetFurnitureGroupView(group->id()); view && !view->GetData()) view->SetData(group);
}

const std::string& VRoomView::RoomType() const { return m_data->entry()->Type; }
bool VRoomView::isPlayingRoomFinish() const { return _finishShow->IsPlaying(); }

// ---- groups ----

Ref<VFurnitureGroupView> VRoomView::GetGroupView(const std::string& name) const {
    for (auto& group : _groups)
        if (group->object->name == name) return group;
    Log::Info("can NOT find the furniture group ({0}).", name);
    return nullptr;
}

Ref<VFurnitureGroupView> VRoomView::GetFurnitureGroupView(int groupId) const {
    if (auto row = VTableManager::GetFurnitureGroupByID(groupId)) return GetGroupView(row->PositionParam);
    Log::Info("can NOT find the furniture group entry (id: {0}).", groupId);
    return nullptr;
}

bool VRoomView::AreKeysFlying() const {
    return std::ranges::any_of(_groups, [](auto& group) { return group && group->PalaceKey()->IsFlying(); });
}

void VRoomView::SelectFurniture(Ref<VFurnitureGroupView> groupView) {
    if (isPlayingRoomFinish()) return;
    for (auto& group : _groups) group->SetSelected(group == groupView);
    Send(GameEvents::HomeSelectFurnitureGroup::Create(groupView, RoomType()));
}

void VRoomView::UpdateFurnitureGroups(Ref<VFurnitureGroupView> excluding) {
    for (auto& group : m_data->furnitureGroups())
        if (!excluding || excluding->GetData() != group) UpdateFurnitureGroup(group->id());
}

void VRoomView::UpdateFurnitureGroup(int groupId) {
    if (auto view = GetFurnitureGroupView(groupId)) view->UpdateUI();
}

void VRoomView::PauseUpdateUI(bool pause) {
    for (auto& group : _groups) group->PauseUpdateUI(pause);
}

void VRoomView::HideAllUIs() {
    for (auto& group : _groups) group->HideAllUIs();
    ShowPet(false);
}

void VRoomView::UpdateAllUIs(bool refreshFurniture, bool hideIcon) {
    PauseUpdateUI(false);
    BindNewGroups();
    for (auto& group : _groups) group->UpdateUI(refreshFurniture, hideIcon);
    ShowPet(MayPetBeSeen());
}

// ---- decoration mode ----

void VRoomView::SetDecorationMode(bool on) {
    _isDecorationMode = on;
    CheckPetVisible();
}

void VRoomView::EnterDecorationMode() {
    SetDecorationMode(true);
    for (int i = 0; i < _groups.Count(); ++i) _groups[i]->Marks()->EnterDecorationMode(i);
    ShowPet(false);  // the marks are there: it has no time to fade
}

void VRoomView::ExitDecorationMode() {
    SetDecorationMode(false);
    for (auto& group : _groups) group->Marks()->ExitDecorationMode();
}

// ---- the pet and its toys ----

void VRoomView::ShowPet(bool shown) {
    if (petRoot) petRoot->SetActive(shown);
}

bool VRoomView::MayPetBeSeen() const {
    return !_isDecorationMode && !_isToyMode && !isPlayingRoomFinish() && !Ask<GameEvents::HasStoryRunning>();
}

void VRoomView::AddPet() {
    if (!petRoot) return;
    GameUtils::RemoveAllChildren(petRoot);
    if (!VPetHelper::IsPetEnabled() || !VUserData::Current()->PetData->HasClaimed) return;
    if (!m_data || !m_data->entry() || m_data->entry()->PetDisplay == 0) return;

    auto row = VTableManager::GetPetByID(m_data->entry()->PetDisplay);
    auto pet = row ? VResourceManager::CreateSync<SceneObject>("Pet/base/Pet/" + row->PetRes, petRoot) : nullptr;
    if (!pet) return;
    if (auto figure = GameUtils::GetComponentInSelfOrChild<Skeleton>(pet)) {
        figure->animation = row->IdleSkeleton;
        figure->loop = true;
        figure->Initialize();
    }
    if (auto trigger = GameUtils::GetComponentInSelfOrChild<VPetTrigger>(pet))
        trigger->Init(row->IdleSkeleton, row->TapSkeleton, row->TapAudio);
}

void VRoomView::CheckPetVisible() {
    if (MayPetBeSeen()) return ShowPet(true);
    auto pet = petRoot ? GameUtils::FindChildTypeRecursive<VPetTrigger>(petRoot) : nullptr;
    if (pet && pet->object->Active())
        PlayObjectAnimation(pet->object, "A_Alpha_disappear", [this] { ShowPet(MayPetBeSeen()); });
}

void VRoomView::PreloadToySound() {
    Log::Info("++++PreloadToySound");
    auto toys = VGameTableTools::FindToysInCurrentRoom(_groups);
    if (!toys.empty()) Send(PetEvents::PreloadPetToyAudio::Create(toys));
}

void VRoomView::BorrowToys(const Ref<SceneObject>& tempRoot) {
    const auto toys = VGameTableTools::FindToyFurnitureGroupViews(_groups);
    if (toys.empty() || std::exchange(_isToyMode, true)) return;
    for (auto& toy : toys) toyFurPosList.push_back({toy->object, toy->object->SiblingIndex()});
    std::ranges::sort(toyFurPosList, {}, &TempPositionData::indexInParent);
    for (auto& toy : toyFurPosList) toy.Obj->MoveBelow(tempRoot);
    ShowPet(false);
}

void VRoomView::ReturnToys(float delay) {
    if (!std::exchange(_isToyMode, false)) return;
    for (auto& toy : std::exchange(toyFurPosList, {})) {
        toy.Obj->MoveBelow(object);
        toy.Obj->SetSiblingIndex(toy.indexInParent);
    }
    Delay(delay, [this] { ShowPet(MayPetBeSeen()); });
}

// ---- previews ----

// Furniture that no group lists is known by its number: 12345 belongs to group 123.
static int groupIdOf(int furnitureId) {
    auto group = VGameTableTools::FindGroupForFurniture(furnitureId);
    return group ? group->Id : furnitureId / 100;
}

void VRoomView::ShowFurniturePreview(const List<int>& furnitureIds) {
    HideAllUIs();
    for (int id : furnitureIds) {
        auto view = GetFurnitureGroupView(groupIdOf(id));
        if (!view || view->GetData() != m_data->getFurnitureGroup(groupIdOf(id)))
            continue;  // rooms share names of places
        view->UpdateDecoratedFurniture(VTableManager::GetFurnitureByID(id), VFurnitureGroupView::EffectType::NONE);
        view->ShowFurnitureOutline();
    }
}

void VRoomView::PreloadFurniturePreview(const List<int>& furnitureIds, Callback<> successCallback,
                                        Callback<> failCallback) {
    auto isOfThisRoom = [this](int id) { return bool(m_data->getFurnitureGroup(groupIdOf(id))); };
    if (std::ranges::none_of(furnitureIds, isOfThisRoom)) return failCallback();
    List<std::string> arts;
    for (int id : furnitureIds)
        if (auto furniture = VTableManager::GetFurnitureByID(id)) arts.push_back(furniture->ArtRes);
    for (auto& art : arts)
        if (IsStillToCome(VResourceManagerEx::CheckAssetState(art))) return failCallback();
    RoutineExtensions::Execute(VResourceManagerEx::PreloadResourcesForAssetNames(arts, {}), successCallback);
}
