#include "game/runtime/GameUtils/Scene.h"

#include "engine/host/Input.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/Skeleton.h"
#include "engine/ui/Canvas.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

namespace GameUtils {
// ---- searches ----
Node FindChildTransform(const Node& transform, std::string_view name) {
    for (const Node& child : transform->Children())
        if (child->name == name) return child;
    return nullptr;
}

Node FindChildRecursive(const Node& parent, std::string_view childName) {
    Node found;
    for (const Node& child : parent->Children()) {
        if (child->name == childName) found = child;
        if (!found) found = FindChildRecursive(child, childName);
    }
    return found;
}

void GetParents(const Node& A, List<Node>& parents) {
    for (Node parent = A->Parent(); parent; parent = parent->Parent()) parents.push_back(parent);
}

void TraverseTransform(const Node& root, const Function<void(const Node&)>& callback) {
    callback(root);
    if (!root) return;
    for (const Node& child : root->Children())
        if (child) TraverseTransform(child, callback);
}

int CompareHierarchy(const Node& A, const Node& B) {
    List<Node> a{A}, b{B};
    GetParents(A, a);
    GetParents(B, b);
    while (!a.empty() && !b.empty() && a.back() == b.back()) {
        a.pop_back();
        b.pop_back();
    }
    if (a.empty() || b.empty()) return a.Count() - b.Count();  // one stands above the other
    return a.back()->SiblingIndex() - b.back()->SiblingIndex();
}

// ---- changes ----
void RemoveAllChildren(const Node& parent) {
    for (const Node& child : parent->Children()) Destroy(child);
}

void RemoveAllChildrenImmediate(const Node& parent) {
    if (parent) RemoveAllChildren(parent);
}

void MakeParentAndNormal(const Node& parent, const Node& child) {
    child->SetParent(parent);
    child->position = {};
    child->scale = {1, 1, 1};
}

void SetNameInEditor(const Node& target, const std::string& name) {
    if (target) target->name = name;
}
void SetNameInEditor(const Ref<Component>& target, const std::string& name) {
    if (target) target->object->name = name;
}

// ---- what is seen and touched ----
void SetLayerRecursive(const Node& parent, int layer) {
    TraverseTransform(parent, [layer](const Node& o) { o->layer = layer; });
}

void SetRenderLayerAndOrder(const Node& go, SortingLayer layer, int order) {
    for (const Ref<Renderer>& renderer : go->GetBelow<Renderer>()) {
        renderer->sortingLayer = layer;
        renderer->order = order;
    }
}

void DisableRaycastTargetRecursive(const Node& root) {
    for (const Ref<Graphic>& graphic : root->GetBelow<Graphic>(true))
        if (!graphic->object->Get<Button>()) graphic->raycastTarget = false;
}

bool IsPointerOverUIObject(const Ref<Canvas>& uiRaycaster) {
    if (!uiRaycaster) return false;
    return std::ranges::any_of(Canvas::AllAt(Input::pointer), [&](const Ref<Graphic>& hit) {
        return hit->object == uiRaycaster->object || hit->object->IsBelow(uiRaycaster->object);
    });
}

// The theme's own font has all Chinese letters, so no device is asked for one.
void ReplaceSystemChsFont(const Ref<Text>& text) {
    if (text) text->font.clear();
}

// ---- clips, skeletons, particles ----
void ResetAnimation(const Node& sceneObject) {
    if (auto animation = sceneObject->Get<Animation>()) animation->Rest(animation->clip);
}

float GetAnimationClipLength(const Ref<Component>& target, const std::string& clipName) {
    if (Trim(clipName).empty()) return 0;
    Ref<Animation> animation = target.as<Animation>();
    if (!animation) animation = Animation::For(target->object, clipName);
    return animation ? animation->Length(clipName) : 0;
}

void SetSkeletonAnimation(const Ref<Skeleton>& skeletonGraphic, const std::string& animName, bool loop) {
    if (skeletonGraphic && !animName.empty()) skeletonGraphic->Play(animName, loop);
}

// The kinds of vehicle that the player may ride, the best first.
static List<std::string> vehicleTypes() {
    auto player = VUserData::Current();
    auto newest = player ? player->ownedHouses->NewestMainHouse() : nullptr;
    if (!newest) return {""};
    List<std::string> types;
    for (auto house : VGameTableTools::GetOrderedMainHouse())
        if (house->Order <= newest->Order) types.push_back(house->LevelCompAniType);
    std::ranges::reverse(types);
    return types;
}

Ref<Skeleton> LoadHouseVehicleSkeleton(std::string& suffix) {
    for (const std::string& type : vehicleTypes()) {
        suffix = VGameTableTools::TranslateLevelCompAniType(type);
        if (auto vehicle = VResourceManager::CreateSync<Skeleton>("Vehicles/Level_Finish" + suffix)) return vehicle;
    }
    suffix = VGameTableTools::TranslateLevelCompAniType("");
    return nullptr;
}

void PlayParticalSystem(const Node& go) {
    auto particles = go->Get<ParticleSystem>();
    if (!particles) return;
    particles->Clear();
    particles->emission = true;
    particles->Play();
}

void PauseParticalSystem(const Node& go) {
    if (auto particles = go->Get<ParticleSystem>()) particles->Pause();
}

void StopParticalSystem(const Node& go) {
    auto particles = go->Get<ParticleSystem>();
    if (!particles) return;
    particles->emission = false;
    particles->Clear();
    particles->Stop();
}

float ParticleSystemLength(const Node& go) {
    float longest = 0;
    for (const Ref<ParticleSystem>& p : go->GetBelow<ParticleSystem>()) {
        if (!p->emission) continue;
        if (p->loop) return -1;
        float lasts = p->rate <= 0 ? p->lifetime : std::max(p->duration, p->lifetime);
        longest = std::max(longest, p->startDelay + lasts);
    }
    return longest;
}
}  // namespace GameUtils
