#include "game/runtime/WeakRef.h"

#include "engine/core/Log.h"

WeakRef::WeakRef(const std::string& type, const Ref<Object>& object) : Ref(object) {
    if (!object) return;
    std::erase_if(referents, [](auto& r) { return r.expired(); });
    for (auto& r : referents)
        if (auto owner = r.lock(); owner->object == object && owner->type == type) _owner = owner;
    if (!_owner) referents.push_back(_owner = std::make_shared<Owner>(Owner{object, type}));
}

int WeakRef::GetRefCount(const Ref<Object>& object) {
    if (!object) return 0;
    long count = 0;
    for (auto& r : referents)
        if (auto owner = r.lock(); owner && owner->object == object) count += r.use_count() - 1;
    return static_cast<int>(count);
}

void WeakRef::DebugObjectReferents() {
    for (auto& r : referents)
        if (auto owner = r.lock(); owner && owner->object)
            Log::Info("{0}: Ref by {1}, Count: {2}", owner->object->ClassName(), owner->type, r.use_count() - 1);
}
