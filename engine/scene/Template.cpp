#include "engine/scene/Template.h"

#include <map>

#include "engine/core/Text.h"
#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "engine/io/Resources.h"
#include "engine/scene/Engine.h"
#include "engine/scene/TemplateStep.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/AutoLayout.h"

namespace engine {
SceneObject* nodeOf(const SceneObject* o) { return const_cast<SceneObject*>(o); }
SceneObject* nodeOf(const Component* c) { return c ? c->object.get() : nullptr; }

// ---- marks to nodes ----
const SceneObject* whoAnswers(const SceneObject& button, std::string_view method) {
    for (const SceneObject* o = &button; o; o = o->Parent().get())
        for (Component* c : o->Components())
            if (c->Type().marks.call(method)) return o;
    return nullptr;
}

namespace {
struct Instantiating {
    bool fromFile = false;
    int depth = 0;
};
Instantiating* now = nullptr;  // the innermost one, while a template is being made

// A child, or a node that the file has put deeper. Never one that was made for the marks of a widget.
Ref<SceneObject> ownNode(const SceneObject& root, const std::string& name) {
    if (auto child = root.Find(name)) return child;
    List<Ref<SceneObject>> nodes = root.Children();
    for (size_t i = 0; i < nodes.size(); ++i) {
        if (!nodes[i]->props) continue;
        if (nodes[i]->name == name) return nodes[i];
        for (auto& child : nodes[i]->Children()) nodes.push_back(child);
    }
    return nullptr;
}

struct Binder {
    SceneObject& root;

    Ref<SceneObject> node(const std::string& name, bool make) const {
        if (Ref<SceneObject> o = linked(name)) return o;
        Ref<SceneObject> o = now ? ownNode(root, name) : root.FindBelow(name);
        if (!o && now && make && !leavesOut(name)) o = SceneObject::Make(name, &root);
        return o;
    }
    Ref<SceneObject> linked(const std::string& name) const {
        std::string path = root.props ? TextOf(ChildOf(*root.props, "links"), name.c_str()) : "";
        if (path.empty()) return nullptr;
        Ref<SceneObject> o = &root;
        for (auto& step : Split(path, '/'))
            if (o) o = step == ".." ? o->Parent() : o->Find(step);
        if (!o) throw Error("the link " + name + " of " + root.name + " leads nowhere");
        return o;
    }
    bool leavesOut(const std::string& name) const {
        List<std::string> names;
        return root.props && readKey(*root.props, "without", names) && names.Contains(name);
    }
    static void put(const Kind& k, void* at, SceneObject& o) {
        if (k.what == Kind::Node)
            k.put(at, o);
        else
            Binder{o}.bind(k.inner(), static_cast<char*>(at));
    }
    void field(const MarkedField& f, void* at) const {
        const Kind& k = *f.kind;
        if (k.what == Kind::Value) {
            if (!root.props) return;
            auto value = root.props->find(f.name);
            if (value != root.props->end()) k.codec().read(at, *value, JsonStyle::Api);
        } else if (!k.many) {
            if (auto o = node(f.name, !k.optional)) put(k, at, *o);
        } else {
            size_t sample = now && !now->fromFile ? 2 : 0;  // a plain template shows two of each
            if (now && root.props) sample = static_cast<size_t>(IntOf(*root.props, f.name.c_str()));
            for (size_t i = 0; auto o = node(f.name + "[" + std::to_string(i) + "]", i < sample); ++i)
                put(k, k.at(at, i, true), *o);
        }
    }
    void bind(const Marks& marks, char* base) const {
        for (auto& f : marks.fields) field(f, base + f.offset);
        if (!now) return;
        List<Ref<Button>> buttons = root.GetBelow<Button>(true);
        for (auto& c : marks.calls) {
            auto calls = [&](const Ref<Button>& b) {
                return b->handler == c.name && whoAnswers(*b->object, c.name) == &root;
            };
            if (!c.isClick || std::any_of(buttons.begin(), buttons.end(), calls)) continue;
            if (auto o = node(c.name, true)) o->GetOrAdd<Button>()->handler = c.name;
        }
    }
};

// ---- type names ----
std::map<std::string, AddComponent>& types() {
    static std::map<std::string, AddComponent> all;
    return all;
}

std::vector<TemplateStep>& steps() {
    static std::vector<TemplateStep> all;
    return all;
}

// ---- files ----
void makeNodes(SceneObject& o, const std::shared_ptr<const Json>& j);

void makeChildren(SceneObject& o, const std::shared_ptr<const Json>& j) {
    for (const Json& c : ChildOf(*j, "children"))
        makeNodes(*SceneObject::Make(TextOf(c, "name"), &o), std::shared_ptr<const Json>(j, &c));
}

void makeNodes(SceneObject& o, const std::shared_ptr<const Json>& j) {
    o.props = j;
    auto read = [&](const char* key, auto& value) { readKey(*j, key, value, JsonStyle::Api); };
    read("position", o.position);
    read("rotation", o.rotation);
    read("scale", o.scale);
    read("layer", o.layer);
    makeChildren(o, j);
    if (!BoolOf(*j, "active", true)) o.SetActive(false);
}

// Once all nodes are there: a link may lead to a later one.
void addTypes(SceneObject& o) {
    if (!o.props) return;
    for (auto& child : o.Children()) addTypes(*child);
    for (const Json& t : ChildOf(*o.props, "types")) AddByName(o, t.get<std::string>());
}

void build(SceneObject& o, const std::shared_ptr<const Json>& j) {
    makeNodes(o, j);
    addTypes(o);
}

// A node with a "text" or a "sprite" shows it, though no mark has asked for that. On a button it is the caption.
void showProps(SceneObject& o) {
    for (auto& child : o.Children()) showProps(*child);
    if (!o.props) return;
    if (o.props->contains("sprite") && !o.Get<Renderer>()) o.Add<Image>();
    if (o.props->contains("handler")) o.GetOrAdd<Button>();
    if (!o.props->contains("text") || o.Get<Text>() || o.Get<InputField>()) return;
    if (o.Get<Button>())
        SceneObject::Make("buttonText", &o)->Add<Text>()->text = TextOf(*o.props, "text");
    else
        o.Add<Text>();
}

std::shared_ptr<const Json> file(const std::string& name);

void changeNodes(Json& node, const Json& changes) {
    if (!node.contains("children")) return;
    for (Json& child : node["children"]) {
        if (auto change = changes.find(TextOf(child, "name")); change != changes.end()) child.update(*change);
        changeNodes(child, changes);
    }
}

// Writes out what "like" and "with" stand for.
void expand(Json& node) {
    if (node.contains("children"))
        for (Json& child : node["children"]) expand(child);
    const std::string like = TextOf(node, "like");
    if (like.empty()) return;
    auto other = file(like);
    if (!other) throw Error("there is no template " + like + " to be like");
    Json own = std::exchange(node, *other);
    node.update(own);
    changeNodes(node, ChildOf(own, "with"));
}

std::shared_ptr<const Json> file(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const Json>> known;
    if (auto i = known.find(name); i != known.end()) return i->second;
    auto text = Resources::Text(name);
    if (!text) return nullptr;
    auto j = std::make_shared<Json>();
    if (!TryParseJson(*text, *j) || !j->is_object()) throw Error("the template " + name + " is no JSON object");
    expand(*j);
    return known[name] = j;
}

// A widget for which the template names no parts has those that its class has everywhere.
void giveUsualParts(Component& widget) {
    SceneObject& o = *widget.object;
    auto usual = o.ChildCount() == 0 ? file("Widgets/" + widget.Type().name) : nullptr;
    if (!usual) return;
    makeChildren(o, usual);
    for (auto& child : o.Children()) addTypes(*child);
    if (!o.props || !o.props->contains("size")) readKey(*usual, "size", o.GetOrAdd<Rect>()->size, JsonStyle::Api);
}
}  // namespace

bool registerType(const char* name, AddComponent add) {
    if (!types().emplace(name, add).second) Log::Error("two classes go by the name {0}", name);
    return true;
}

bool registerTemplateStep(TemplateStep step) {
    steps().push_back(step);
    return true;
}

void bindMarks(Component& c) {
    if (now && now->depth > 20) throw Error("the template of " + c.Type().name + " contains itself");
    if (now) ++now->depth;
    if (now) giveUsualParts(c);
    Binder{*c.object}.bind(c.Type().marks, static_cast<char*>(Engine::self(&c)));
    if (now) --now->depth;
}

Ref<SceneObject> instantiate(const std::string& name, const Ref<SceneObject>& parent, AddComponent add) {
    size_t slash = name.rfind('/');
    Ref<SceneObject> o = SceneObject::Make(name.substr(slash == name.npos ? 0 : slash + 1));
    o->SetActive(false);
    o->SetParent(parent);
    Instantiating here;
    Instantiating* outer = std::exchange(now, &here);
    std::string look = name.starts_with("Dialogs/") ? "dialog" : name.starts_with("Buttons/") ? "tile" : "card";
    guard(name.c_str(), [&] {
        auto j = file(name);
        here.fromFile = j != nullptr;
        if (j) {
            build(*o, j);
            look = TextOf(*j, "look", look);
        }
        add(*o);
        showProps(*o);
        for (TemplateStep step : steps()) step(*o);
        arrange(*o, look);
    });
    now = outer;
    o->SetActive(true);
    return o;
}

// ---- clones ----
using Twins = std::vector<std::pair<const SceneObject*, SceneObject*>>;

void Engine::copyNode(const SceneObject* from, SceneObject* to) {
    to->layer = from->layer;
    to->position = from->position;
    to->rotation = from->rotation;
    to->scale = from->scale;
    to->props = from->props;
    to->active_ = from->active_;
}

static void twin(const SceneObject* from, SceneObject* to, Twins& twins) {
    Engine::copyNode(from, to);
    twins.push_back({from, to});
    for (SceneObject* c : Engine::children(from)) twin(c, SceneObject::Make(c->name, to).get(), twins);
}

static void copyFields(const Marks& marks, char* to, const char* from, const Twins& twins) {
    for (auto& f : marks.fields) {
        const Kind& k = *f.kind;
        void* at = to + f.offset;
        if (from) k.copy(at, from + f.offset);
        auto one = [&](void* e) {
            if (k.what == Kind::Group) return copyFields(k.inner(), static_cast<char*>(e), nullptr, twins);
            SceneObject* old = k.node(e);  // what lies inside the cloned tree becomes its twin, the rest stays
            for (auto& t : twins)
                if (t.first == old) return k.put(e, *t.second);
        };
        if (k.what != Kind::Value && !k.many) one(at);
        for (size_t i = 0; k.many && i < k.count(at); ++i) one(k.at(at, i, false));
    }
}
}  // namespace engine

using engine::Engine;

Ref<SceneObject> Clone(const Ref<SceneObject>& from, const Ref<SceneObject>& parent) {
    Ref<SceneObject> o = SceneObject::Make(from->name);
    bool active = from->ActiveItself();
    o->SetActive(false);
    o->SetParent(parent ? parent : from->Parent());
    engine::Twins twins;
    engine::twin(from.get(), o.get(), twins);
    o->SetActive(false);
    for (auto& [old, copy] : twins)
        for (Component* c : old->Components()) Engine::attach(copy, c->Type().make());
    for (auto& [old, copy] : twins)
        for (size_t i = 0; i < old->Components().size(); ++i) {
            Component *a = old->Components()[i], *b = copy->Components()[i];
            engine::copyFields(a->Type().marks, static_cast<char*>(Engine::self(b)),
                               static_cast<char*>(Engine::self(a)), twins);
            b->SetEnabled(a->IsEnabled());
        }
    o->SetActive(active);
    return o;
}

bool HasTemplate(const std::string& name) { return Resources::Has(name); }

bool IsTypeName(const std::string& typeName) { return engine::types().contains(typeName); }
Ref<Component> AddByName(SceneObject& o, const std::string& typeName) {
    auto i = engine::types().find(typeName);
    if (i == engine::types().end()) throw Error("no class goes by the name " + typeName);
    return i->second(o);
}
