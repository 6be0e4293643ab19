// Searches and changes in the tree of scene objects, and what plays on them. Searches look at inactive objects too,
// unless they say otherwise.
#pragma once
#include "engine/view/Renderer.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/VTimerManager.h"

class Canvas;
class Skeleton;
class Text;

namespace GameUtils {
using Node = Ref<SceneObject>;

// ---- searches ----
Node FindChildTransform(const Node& transform, std::string_view name);
// The last child of that name; without one, what the first child that holds one has below it.
Node FindChildRecursive(const Node& parent, std::string_view childName);
// The first child of that name with a T; without one, what the first child that holds one has below it.
template <class T> Ref<T> FindChildRecursiveNameAndType(const Node& parent, std::string_view childName) {
    Ref<T> deeper;
    for (const Node& child : parent->Children()) {
        if (Ref<T> found = child->name == childName ? child->Get<T>() : nullptr) return found;
        if (!deeper) deeper = FindChildRecursiveNameAndType<T>(child, childName);
    }
    return deeper;
}
// Below the parent, in tree order.
template <class T> List<Ref<T>>& FindChildTypeRecursive(const Node& parent, List<Ref<T>>& list) {
    for (const Node& child : parent->Children())
        for (const Ref<T>& found : child->GetBelow<T>(true)) list.push_back(found);
    return list;
}
template <class T> Ref<T> FindChildTypeRecursive(const Node& parent) {
    for (const Node& child : parent->Children()) {
        if (Ref<T> found = child->Get<T>()) return found;
        if (Ref<T> found = FindChildTypeRecursive<T>(child)) return found;
    }
    return nullptr;
}
// On the parent and below it, of objects that are shown.
template <class T> List<Ref<T>>& FindChildTypeRecursiveActive(const Node& parent, List<Ref<T>>& list) {
    if (parent->Active())
        for (const Ref<T>& found : parent->GetBelow<T>()) list.push_back(found);
    return list;
}
template <class T> Ref<T> GetComponentInSelfOrChild(const Node& trans) {  // of the children only active ones
    if (Ref<T> own = trans->Get<T>()) return own;
    List<Ref<T>> below = trans->GetBelow<T>();
    return below.empty() ? nullptr : below[0];
}
void GetParents(const Node& A, List<Node>& parents);  // the nearest first
void TraverseTransform(const Node& root, const Function<void(const Node&)>& callback);
int CompareHierarchy(const Node& A, const Node& B);  // below 0: A comes first in tree order

// ---- changes ----
void RemoveAllChildren(const Node& parent);
void RemoveAllChildrenImmediate(const Node& parent);  // the parent may be none
void MakeParentAndNormal(const Node& parent, const Node& child);
template <class T> Ref<T> LoadTemplateSync(const std::string& path, const Node& parent) {
    return VResourceManager::CreateSync<T>(path, parent);
}

// ---- what is seen and touched ----
inline void SetVisible(const Node& go, bool isVisible) { go->SetActive(isVisible); }
void SetLayerRecursive(const Node& parent, int layer);
void SetRenderLayerAndOrder(const Node& go, SortingLayer layer, int order);  // of all that are active
void DisableRaycastTargetRecursive(const Node& root);                        // but for buttons
bool IsPointerOverUIObject(const Ref<Canvas>& uiRaycaster);
void ReplaceSystemChsFont(const Ref<Text>& text);  // for what players wrote: a font with all Chinese letters

// ---- clips, skeletons, particles ----
void ResetAnimation(const Node& sceneObject);  // stands still at the beginning of its default clip
float GetAnimationClipLength(const Ref<Component>& target, const std::string& clipName);
// What the player rides when a level is won: that of his newest house, else of an earlier one. `suffix` says which.
Ref<Skeleton> LoadHouseVehicleSkeleton(std::string& suffix);
void PlayParticalSystem(const Node& go);
void StopParticalSystem(const Node& go);
float ParticleSystemLength(const Node& go);  // seconds, though late particles may fade after them; -1 when one loops

// ---- timers ----
class Timers : public Component {
public:
    using Component::Repeat;
};
// Every so many seconds of real time, until the action answers true or the object is destroyed. Rests while that is
// hidden.
VelSDK::LoopedCallback ScheduleTimedCallback(const Node& go, double timeInterval, Lasting auto action) {
    return go->GetOrAdd<Timers>()->Repeat(timeInterval, std::move(action));
}

// ---- nobody calls these yet ----
template <class T> Ref<T> FindParentType(const Node& self) { return self->GetAbove<T>(); }
template <class T> Ref<T> GetOrAddComponent(const Node& go) { return go->GetOrAdd<T>(); }
void SetNameInEditor(const Node& target, const std::string& name);
void SetNameInEditor(const Ref<Component>& target, const std::string& name);
void SetSkeletonAnimation(const Ref<Skeleton>& skeletonGraphic, const std::string& animName, bool loop);
void PauseParticalSystem(const Node& go);
}  // namespace GameUtils
