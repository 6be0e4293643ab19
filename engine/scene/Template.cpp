#include "engine/scene/Template.h"

#include <set>

#include "engine/scene/Binder.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Spares.h"
#include "engine/scene/TemplateNode.h"
#include "engine/scene/TemplateSource.h"
#include "engine/scene/TemplateStep.h"
#include "engine/scene/TypeNames.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {
namespace {
std::map<std::string, AddComponent>& types() {
    static std::map<std::string, AddComponent> all;
    return all;
}

std::vector<TemplateStep>& steps() {
    static std::vector<TemplateStep> all;
    return all;
}

// The parts of the layout have props of their own: "size" and "align" mean other things to other classes.
template <class T>
void addWith(SceneObject& object, const Json& props, std::shared_ptr<const Component>& pattern, bool isFirst) {
    if (props.is_null()) return;
    Component* added = typeOf<T>().make();
    Engine::attach(&object, added);
    if (pattern) return Engine::copyMarks(*pattern, *added);
    readProps(*added, props);
    if (isFirst) return;
    const std::shared_ptr<Component> kept(typeOf<T>().make());
    Engine::copyMarks(*added, *kept);
    pattern = kept;
}

void makeNodes(SceneObject& object, const TemplateNode& node) {
    object.written = &node;
    object.position = node.position;
    object.rotation = node.rotation;
    object.scale = node.scale;
    object.layer = node.layer;
    if (!node.active) object.SetActive(false);
    auto& [isFirst, rect, element, group] = node.patterns;
    addWith<Rect>(object, node.rect, rect, isFirst);
    addWith<LayoutElement>(object, node.element, element, isFirst);
    addWith<LayoutGroup>(object, node.group, group, isFirst);
    isFirst = false;
    for (const TemplateNode& child : node.children) makeNodes(*SceneObject::Make(child.name, &object), child);
}

// Once all nodes are there, as a link may lead to a later one; the inner ones first, as they keep what they take.
void addClasses(SceneObject& object) {
    if (!object.written) return;
    for (const Ref<SceneObject>& child : object.Children()) addClasses(*child);
    for (const std::string& name : object.written->classes) AddByName(object, name);
}

// False when it was noted before. What fits once fits always: rows of a list are made by the hundred.
bool noteCheck(const TemplateNode& root, AddComponent add) {
    static std::set<std::pair<const TemplateNode*, AddComponent>> checked;
    return checked.insert({&root, add}).second;
}
}  // namespace

const SceneObject* whoAnswers(const SceneObject& button, std::string_view method) {
    for (const SceneObject* o = &button; o; o = o->Parent().get())
        for (Component* c : o->Components())
            if (c->Type().marks.call(method)) return o;
    return nullptr;
}

bool registerType(const char* name, AddComponent add) {
    if (!types().emplace(name, add).second) Log::Error("two classes go by the name {0}", name);
    return true;
}

List<std::string> typeNames() {
    List<std::string> names;
    for (auto& [name, add] : types()) names.push_back(name);
    return names;
}

bool registerTemplateStep(TemplateStep step) {
    steps().push_back(step);
    return true;
}

static Ref<SceneObject> makeHidden(const std::string& name) {
    Ref<SceneObject> object = SceneObject::Make(name.substr(name.rfind('/') + 1));
    object->SetActive(false);
    return object;
}

static void fill(SceneObject& object, const TemplateNode& root, AddComponent add) {
    makeNodes(object, root);
    addClasses(object);
    add(object);
}

static void takeSteps(SceneObject& object) {
    for (TemplateStep step : steps()) step(object);
}

static Component* addRegistered(SceneObject& o) { return IsTypeName(o.name) ? AddByName(o, o.name).get() : nullptr; }

Ref<SceneObject> instantiate(const std::string& name, const Ref<SceneObject>& parent, AddComponent add) {
    const TemplateNode& root = compiledTemplate(name);
    const bool needsCheck = TemplateCheck::isWanted && noteCheck(root, add);
    const Ref<SceneObject> spare = needsCheck ? nullptr : Spares::Take(name, root);
    const Ref<SceneObject> object = spare ? spare : makeHidden(name);
    object->SetParent(parent);
    guard(name.c_str(), [&] {
        if (spare) {
            add(*object);
        } else {
            TemplateCheck check;
            fill(*object, root, add);
            if (needsCheck) check.Run(*object);
            takeSteps(*object);
        }
        LayoutGroup::Settle(*object);
    });
    object->SetActive(root.active);
    return object;
}

Ref<SceneObject> makeSpare(const std::string& name) {
    const Ref<SceneObject> object = makeHidden(name);
    guard(name.c_str(), [&] {
        fill(*object, compiledTemplate(name), &addRegistered);
        takeSteps(*object);
    });
    return object;
}
}  // namespace engine

Ref<SceneObject> Instantiate(const std::string& name, const Ref<SceneObject>& parent) {
    return engine::instantiate(name, parent, &engine::addRegistered);
}

bool HasTemplate(const std::string& name) { return engine::TemplateSource::Exists(name); }

bool IsTypeName(const std::string& typeName) { return engine::types().contains(typeName); }

Ref<Component> AddByName(SceneObject& o, const std::string& typeName) {
    auto i = engine::types().find(typeName);
    if (i == engine::types().end()) throw Error("no class goes by the name " + typeName);
    return i->second(o);
}
