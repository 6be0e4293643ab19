#include "game/runtime/WeakRef.h"

#include "engine/core/Log.h"

static const char* familyOf(const Shared<MyObject>&) { return "WeakRef"; }
static const char* familyOf(const Ref<Object>&) { return "WeakRefEngine"; }

static std::string describe(const Shared<MyObject>& target) { return ", Type: " + target->ClassName(); }
static std::string describe(const Ref<Object>& target) {
    std::string name;
    if (auto* node = dynamic_cast<SceneObject*>(target.get())) name = node->name;
    if (auto* component = dynamic_cast<Component*>(target.get())) name = component->object->name;
    return ", Type: " + target->ClassName() + ", name: " + name;
}

template <class Target> void BasicWeakRef<Target>::SetObject(const std::string& owner, const Target& obj) {
    const int known = IdOf(obj);
    Clear();
    if (!obj) return;
    objID = known != 0 ? known : ++lastId;
    type = owner;
    IncRef(obj);
}

template <class Target> Target BasicWeakRef<Target>::GetObject() const {
    auto item = GetItem(objID);
    return item ? item->obj : Target();
}

template <class Target> void BasicWeakRef<Target>::Clear() {
    DecRef();
    objID = 0;
    type.clear();
}

template <class Target> BasicWeakRef<Target>& BasicWeakRef<Target>::Copy(const BasicWeakRef& other) {
    Clear();
    objID = other.objID;
    type = other.type;
    IncRef({});
    return *this;
}

template <class Target> void BasicWeakRef<Target>::IncRef(const Target& obj) {
    if (objID == 0) return;
    Item& item = referents[objID];
    if (obj) item.obj = obj;
    ++item.count;
    ++item.owners[type];
}

template <class Target> void BasicWeakRef<Target>::DecRef() {
    auto item = referents.Find(objID);
    if (!item || !item->owners.Has(type)) return;
    --item->owners[type];
    if (--item->count > 0) return;
    // Its own handles may end with it, and must find the registry whole.
    [[maybe_unused]] const Target last = item->obj;
    referents.Remove(objID);
}

template <class Target> int BasicWeakRef<Target>::IdOf(const Target& obj) {
    for (auto& [id, item] : referents)
        if (obj && item.obj.get() == obj.get()) return id;
    return 0;
}

template <class Target> int BasicWeakRef<Target>::GetRefCount(const Target& obj) {
    auto item = GetItem(IdOf(obj));
    return item ? item->count : 0;
}

template <class Target> auto BasicWeakRef<Target>::GetItem(int instID) -> Ptr<const Item> {
    return referents.Has(instID) ? &referents.At(instID) : nullptr;
}

template <class Target> void BasicWeakRef<Target>::ObjectReleased(const Target& obj) { referents.Remove(IdOf(obj)); }

template <class Target> void BasicWeakRef<Target>::ClearAll() { const auto gone = std::exchange(referents, {}); }

template <class Target> void BasicWeakRef<Target>::Print() const {
    const std::string name = type + " " + std::to_string(objID) + " Referent";
    Log::Info("{{{{{ Begin " + name);
    if (auto item = GetItem(objID)) DebugItemReferents(*item);
    Log::Info("}}}}} End " + name);
}

template <class Target> void BasicWeakRef<Target>::DebugItemReferents(const Item& item) {
    for (auto& [owner, count] : item.owners)
        if (count != 0) Log::Info("========: Ref by {0}, Count: {1}", owner, count);
}

template <class Target> void BasicWeakRef<Target>::DebugObjectReferents() {
    const std::string family = familyOf(Target());
    Log::Info("{{{{{{{{{{{{{{{{ " + family + " Begin Referents");
    for (auto& [id, item] : referents) {
        Log::Info("===============> ObjID: {0}, Count: {1}{2}", id, item.count, item.obj ? describe(item.obj) : "");
        DebugItemReferents(item);
    }
    Log::Info("}}}}}}}}}}}}}}} " + family + " End Referents");
}

template class BasicWeakRef<Shared<MyObject>>;
template class BasicWeakRef<Ref<Object>>;
