#include "game/runtime/VSimpleObjectPool.h"

#include "engine/core/Log.h"
#include "engine/scene/Template.h"

struct PooledObject : Component {
    VSimpleObjectPool* pool = nullptr;
};

Ref<SceneObject> VSimpleObjectPool::GetObject() {
    Ref<SceneObject> object;
    while (!object && !inactiveInstances.empty()) object = inactiveInstances.Take(inactiveInstances.size() - 1);
    if (!object) {
        object = Clone(_template);
        object->Add<PooledObject>()->pool = this;
    }
    object->SetParent(nullptr);
    object->SetActive(true);
    return object;
}

void VSimpleObjectPool::ReturnObject(const Ref<SceneObject>& toReturn) {
    if (!toReturn || inactiveInstances.Contains(toReturn)) return;
    auto pooled = toReturn->Get<PooledObject>();
    if (!pooled || pooled->pool != this) {
        Log::Warning("{0} was returned to a pool it wasn't spawned from! Destroying.", toReturn->name);
        return Destroy(toReturn);
    }
    toReturn->SetActive(false);
    toReturn->SetParent(m_Parent);
    inactiveInstances.push_back(toReturn);
}
