// Commands that look into the running scene: at the node of a path, at its components and at one member of them.
#include "engine/data/Codec.h"
#include "game/debug/DebugCommands.h"
#include "game/ui/VUIManager.h"

static constexpr const char* notFound = "找不到";

// ---- as text ----
static std::string GetTransPath(const SceneObject& node) {
    return node.Parent() ? GetTransPath(*node.Parent()) + "/" + node.name : node.name;
}

static std::string describe(const Vector3& v) { return Format("({0:F1}, {1:F1}, {2:F1})", v.x, v.y, v.z); }

static std::string PrintGoInfo(const SceneObject& node) {
    return Format("SceneObject.name={0},activeSelf={1},position:{2},scale:{3}", node.name, node.ActiveItself(),
                  describe(node.position), describe(node.scale));
}

static std::string PrintAllProperty(const Component& component) {
    std::string names;
    for (auto& member : component.Type().marks.fields) names += member.name + "\n";
    return names;
}

static std::string valueOf(const engine::MarkedField& member, const void* at) {
    if (member.kind->many) return std::to_string(member.kind->count(at));
    if (member.kind->what == engine::Kind::Group) return "...";
    if (member.kind->what == engine::Kind::Node) {
        const SceneObject* node = member.kind->node(at);
        return node ? node->name : "null";
    }
    JsonWriter value;
    member.kind->codec().write(at, value, JsonStyle::Plain);
    return value.Finish();
}

// Members without a mark are not known by their names.
static std::string PrintCompProp(const Component& component, const std::string& name) {
    const auto& members = component.Type().marks.fields;
    auto member = std::ranges::find(members, name, &engine::MarkedField::name);
    if (member == members.end()) return "null";
    const void* at = static_cast<const char*>(dynamic_cast<const void*>(&component)) + member->offset;
    return component.Type().name + "." + name + "=" + valueOf(*member, at);
}

// ---- by path ----
static Ref<SceneObject> find(std::string_view path) {
    if (path.starts_with('/')) path.remove_prefix(1);
    auto node = path.empty() ? nullptr : World::Find(path);
    return node && node->Active() ? node : nullptr;
}

static std::string describeNode(const std::string& path) {
    auto node = find(path);
    if (!node) node = find("Canvas/content/" + path);  // a dialog's own name will do
    return node ? PrintGoInfo(*node) : notFound;
}

static Component* componentOf(const SceneObject& node, const std::string& type) {
    auto all = node.Components();
    auto found = std::ranges::find(all, type, [](Component* component) { return component->Type().name; });
    return found == all.end() ? nullptr : *found;
}

// "Image" names its members, "Image.sprite" tells one. Without such a component only the first answers nothing.
static std::optional<std::string> queryMember(const std::string& path, const std::string& query) {
    auto node = find(path);
    if (!node) return notFound;
    const List<std::string> parts = Split(Trim(query), '.');
    if (parts[0].empty() && parts.Count() == 1) return "请输入要查询属性";
    const Component* component = componentOf(*node, parts[0]);
    if (parts.Count() == 1) return component ? std::optional(PrintAllProperty(*component)) : std::nullopt;
    return component ? PrintCompProp(*component, parts[1]) : notFound;
}

static std::string listChildren(const SceneObject& node) {
    std::string text;
    for (auto& child : node.Children()) text += "----:" + child->name + "\n";
    return text;
}

static std::string listComponents(const SceneObject& node) {
    std::string text;
    for (const Component* component : node.Components()) text += "----type:" + component->Type().name + "\n";
    return text;
}

// ---- the commands ----
static const DebugCommands inspectionCommands(314, [](VCommonDebugDialog& dialog) {
    constexpr auto group = ItemGroup::None;
    std::string &path = dialog.Keep(std::string()), &query = dialog.Keep(std::string());

    auto input = dialog.AddInputField("[Editor]路径", Typed(path), group)->Get<InputField>();
    dialog.AddButton("[Editor]TopUIPath", [&path, input] {
        auto top = VUIManager::GetTop();
        if (!top) return;
        path = GetTransPath(*top->object);
        input->Set(path);
    }, group);
    dialog.AddButton("[Editor]SceneObject", [&] { dialog.SetLine("[Editor]SceneObject信息", describeNode(path)); },
                     group);
    dialog.AddButton("[Editor]Image", [&] {
        auto node = find(path);
        if (!node) return dialog.SetLine("[Editor]打印Image", notFound);
        auto image = node->Get<Image>();
        if (image) dialog.SetLine("[Editor]打印Image", image->sprite.empty() ? "null" : image->sprite);
    }, group);
    dialog.AddButton("[Editor]GetChildren", [&] {
        if (auto node = find(path)) dialog.SetLine("[Editor]打印Children", listChildren(*node));
    }, group);
    dialog.AddButton("[Editor]GetComps", [&] {
        if (auto node = find(path)) dialog.SetLine("[Editor]打印Comp", listComponents(*node));
    }, group);

    dialog.AddInputField("[Editor]组件.属性", Typed(query), group);
    dialog.AddButton("[Editor]查询值", [&] {
        if (auto answer = queryMember(path, query)) dialog.SetLine("[Editor]打印属性", *answer);
    }, group);
});
