// Templates: a YAML file under content/ says what stands where, and the marks of the classes take its nodes by their
// names. Nothing is made up: what does not fit is an error that names file, line and node. The language and its kit are
// told in docs/templates.md.
#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
using AddComponent = Component* (*)(SceneObject&);
Ref<SceneObject> instantiate(const std::string& name, const Ref<SceneObject>& parent, AddComponent add);
const SceneObject* whoAnswers(const SceneObject& button, std::string_view method);  // the nearest one with that method
bool registerType(const char* name, AddComponent add);
}  // namespace engine

// A new object from the template of that name with a T on it. Nothing wakes before all of it is there. Raises an Error
// when there is no such template, or one that cannot be read.
template <class T> Ref<T> Instantiate(const std::string& name, const Ref<SceneObject>& parent = nullptr) {
    auto add = [](SceneObject& o) -> Component* { return o.GetOrAdd<T>().get(); };
    return engine::instantiate(name, parent, add)->template Get<T>();
}
// With the classes that the template names, and the one that is registered for the name of its file.
Ref<SceneObject> Instantiate(const std::string& name, const Ref<SceneObject>& parent = nullptr);
bool HasTemplate(const std::string& name);

// A copy of a living object with all below it: components anew, marked fields as they are now. Without a parent it
// stands beside the original.
Ref<SceneObject> Clone(const Ref<SceneObject>& from, const Ref<SceneObject>& parent = nullptr);
template <class T> Ref<T> Clone(const Ref<T>& from, const Ref<SceneObject>& parent = nullptr) {
    return Clone(from->object, parent)->template Get<T>();
}

// Classes that templates or tables name by text: TYPE_NAME(VRankList, "VRankList"); in the class's .cpp.
Ref<Component> AddByName(SceneObject& o, const std::string& typeName);  // raises Error for a name nobody registered
bool IsTypeName(const std::string& typeName);
#define TYPE_NAME(Class, name)                                                \
    [[maybe_unused]] static const bool ENGINE_CAT(named_type_, __COUNTER__) = \
        ::engine::registerType(name, [](SceneObject& o) -> Component* { return o.GetOrAdd<Class>().get(); })
