// Copies of a scene object that are used again; the idle ones wait, hidden, below a parent.
// Nobody has such a pool yet.
#pragma once
#include "engine/scene/SceneObject.h"

class VSimpleObjectPool {
public:
    VSimpleObjectPool(Ref<SceneObject> parent, Ref<SceneObject> sample) : m_Parent(parent), _template(sample) {}
    Ref<SceneObject> GetObject();
    void ReturnObject(const Ref<SceneObject>& toReturn);  // one of another pool is destroyed

private:
    Ref<SceneObject> m_Parent, _template;
    List<Ref<SceneObject>> inactiveInstances;
};
