// Templates: a JSON file under content/ says what stands where; what it leaves out is made from the marks of the class,
// and without a file all of it is.
//
//   { "children": [                                          content/Dialogs/Friend_Tabs.json
//       {"name": "title", "text": "TID_UI_FRIENDS"},         props are the PROPs of the components on the node
//       {"name": "rows", "types": ["VRankList"], "active": false, "children": [...]} ],
//     "without": ["OnClose"],                              marks that this template has no node for
//     "like": "Dialogs/Friend_Pages",                      has what this one does not say; any node may be like a file
//     "with": {"icon": {"sprite": "gift"}},                what is different in the nodes that it has from there
//     "links": {"closeTarget": "../panel"}}                marks whose node has another name, or is not below this one
//
// A widget whose node has no children gets those of content/Widgets/<its class>.json, and the size.
#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
using AddComponent = Component* (*)(SceneObject&);
Ref<SceneObject> instantiate(const std::string& name, const Ref<SceneObject>& parent, AddComponent add);
void bindMarks(Component& c);
const SceneObject* whoAnswers(const SceneObject& button, std::string_view method);  // the nearest one with that method
bool registerType(const char* name, AddComponent add);
}  // namespace engine

// A new object from the template of that name with a T on it. Nothing wakes before all of it is there.
template <class T> Ref<T> Instantiate(const std::string& name, const Ref<SceneObject>& parent = nullptr) {
    auto add = [](SceneObject& o) -> Component* { return o.GetOrAdd<T>().get(); };
    return engine::instantiate(name, parent, add)->template Get<T>();
}
bool HasTemplate(const std::string& name);

// A copy of a living object with all below it: components anew, marked fields as they are now.
Ref<SceneObject> Clone(const Ref<SceneObject>& from, const Ref<SceneObject>& parent = nullptr);
template <class T> Ref<T> Clone(const Ref<T>& from, const Ref<SceneObject>& parent = nullptr) {
    return Clone(from->object, parent)->template Get<T>();
}

// Classes that templates or tables name by text: TYPE_NAME(VRankList, "VRankList"); in the class's .cpp.
Ref<Component> AddByName(SceneObject& o, const std::string& typeName);  // raises Error for a name nobody registered
bool IsTypeName(const std::string& typeName);
#define TYPE_NAME(Class, name)                                             \
    [[maybe_unused]] static const bool ENGINE_CAT(named_type_, __LINE__) = \
        ::engine::registerType(name, [](SceneObject& o) -> Component* { return o.GetOrAdd<Class>().get(); })
