#include "engine/scene/Binder.h"

#include "engine/data/Codec.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateNode.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/view/Pictures.h"

namespace engine {
namespace {
const TemplateNode standInNode;  // of what is unseen, and of all that its own marks want

bool isStandIn(const SceneObject& node) { return node.written == &standInNode; }
bool isNode(const MarkedField& field) { return field.kind->what != Kind::Value; }
std::string_view withoutIndex(std::string_view name) { return name.substr(0, name.find('[')); }

void complain(const SceneObject& node, const std::string& what) {
    Log::Error("{0} \"{1}\": {2}", node.written ? node.written->at : "", node.name, what);
}

bool leavesOut(const SceneObject& node, const std::string& mark) {  // "lines" stands for "lines[2]" too
    auto isIt = [&](const std::string& name) { return name == mark || name == withoutIndex(mark); };
    return isStandIn(node) || std::ranges::any_of(node.written->unseen, isIt);
}

// Keys without a value field here are passed over in silence, since they may belong to another
// class on the node; checkNames reports those that fit none. A value that cannot be read costs a
// complaint, and the remaining keys are still read.
void readValues(const SceneObject& node, const Marks& marks, char* base, const Json& props) {
    for (auto said = props.begin(); said != props.end(); ++said) {
        auto field = std::ranges::find(marks.fields, said.key(), &MarkedField::name);
        if (field == marks.fields.end() || isNode(*field)) continue;
        try {
            field->kind->codec().read(base + field->offset, *said, JsonStyle::Api);
        } catch (const std::exception&) {
            complain(node, said->dump() + " does not fit " + field->name);
        }
    }
}

// A missing node is no error here: the field keeps what it had. For a group, the node found
// becomes the root under which the group's own marks are looked for.
void bindByName(SceneObject& root, const Marks& marks, char* base) {
    for (const MarkedField& field : marks.fields) {
        const Kind& kind = *field.kind;
        auto put = [&](void* at, SceneObject& node) {
            if (kind.what == Kind::Node)
                kind.put(at, node);
            else
                bindByName(node, kind.inner(), static_cast<char*>(at));
        };
        if (!isNode(field)) continue;
        if (kind.many) {
            // Counts up to the first gap: with row[0], row[1] and row[3] the list gets two
            // entries.
            for (size_t i = 0; auto node = root.FindBelow(Format("{0}[{1}]", field.name, i)); ++i)
                put(kind.at(base + field.offset, i, true), *node);
        } else if (auto node = root.FindBelow(field.name)) {
            put(base + field.offset, *node);
        }
    }
}

// The marks of one class or group, on one node of a template.
class Binder {
public:
    Binder(SceneObject& root, const Marks& marks, void* base, std::string owner)
        : root_(root), marks_(marks), base_(static_cast<char*>(base)), owner_(std::move(owner)) {}

    void Bind() {
        const TemplateNode& written = *root_.written;
        readValues(root_, marks_, base_, written.props);
        if (std::ranges::none_of(marks_.fields, isNode)) return;
        // Runs parallel to marks_.fields. Value fields have a state too; it stays Open, and
        // makeUpFor passes over them.
        states_.resize(marks_.fields.size(), Open);
        for (const auto& [mark, path] : written.links) link(mark, path);
        // The order gives precedence: links win over the kit, and the kit over the files in sees.
        // Within one pass a field is only Bound, so that lists can grow and take can notice a
        // second node; once Settled, it is closed to later passes.
        settle();
        if (written.hasKitClass) search(root_, {TemplateNode::kit}, 1);
        settle();
        search(root_, written.sees, 1);
        for (size_t i = 0; i < states_.size(); ++i)
            if (states_[i] == Open) makeUpFor(marks_.fields[i]);
    }

private:
    enum State : char { Open, Bound, Settled };  // what a link or the kit has settled is not looked for again

    void settle() { std::ranges::replace(states_, Bound, Settled); }

    // From the outside in, so that a widget has taken its own nodes before the search comes to them.
    void search(const SceneObject& parent, const List<std::string>& files, int depth) {
        for (int i = 0; i < parent.ChildCount(); ++i) {
            SceneObject& child = *Engine::children(&parent)[static_cast<size_t>(i)];
            if (!child.written || isStandIn(child)) continue;
            // The nearest owner wins. If a widget at depth 2 has bound its direct child, that
            // child holds 1; the outer search meets it at depth 3 and leaves it alone. 0 means
            // unowned, and an equal distance does not block, so two classes on one node can share
            // a child.
            const bool isTaken = child.ownerDistance > 0 && child.ownerDistance < depth;
            if (!isTaken && files.Contains(child.written->namedIn) && offer(child.name, child))
                child.ownerDistance = depth;
            search(child, files, depth + 1);
        }
    }

    void link(const std::string& mark, const std::string& path) {
        auto isIt = [&](const MarkedField& field) { return withoutIndex(field.name) == withoutIndex(mark); };
        if (std::ranges::none_of(marks_.fields, isIt)) return;  // of another class on this node
        Ref<SceneObject> node = &root_;
        // Each step starts from the node that the last one found: "../row/icon" goes to the
        // parent, then to row below it, then to icon below that. Once a step fails, the rest are
        // skipped.
        for (const std::string& step : Split(path, '/'))
            if (node && step != ".") node = step == ".." ? node->Parent() : node->FindBelow(step);
        // A link leaves ownerDistance as it is, so a search may still give the same node to
        // another mark.
        if (node)
            offer(mark, *node);
        else
            complain(root_, "the link " + path + " leads nowhere");
    }

    // True means that a field was open to this name, even if take then refused the node. A list
    // field "lines" answers to "lines[0]" but not to plain "lines".
    bool offer(const std::string& name, SceneObject& node) {
        for (size_t i = 0; i < states_.size(); ++i) {
            const MarkedField& field = marks_.fields[i];
            const bool fits =
                field.kind->many ? name.ends_with(']') && withoutIndex(name) == field.name : name == field.name;
            if (!fits || !isNode(field) || states_[i] == Settled) continue;
            take(field, std::exchange(states_[i], Bound) == Bound, name, node);
            return true;
        }
        return false;
    }

    void take(const MarkedField& field, bool hasOne, const std::string& name, SceneObject& node) {
        const Kind& kind = *field.kind;
        void* at = base_ + field.offset;
        // The index must be the list's present length: after two entries only "lines[2]" is
        // accepted, and a gap or a repeated index is reported and dropped.
        if (kind.many && name != Format("{0}[{1}]", field.name, kind.count(at)))
            return complain(node, "it is out of order for " + owner_);
        // The first node stays; the second is not bound.
        if (hasOne && !kind.many) return complain(node, "it is placed twice for " + owner_);
        if (leavesOut(root_, name)) complain(node, "it is placed, and unseen too");
        put(field, kind.many ? kind.at(at, 0, true) : at, node);
        if (!node.written || !TemplateCheck::isWanted) return;
        // Compares the components that the node carries after binding with the kind that was
        // written for it.
        const bool isLabel = node.written->kind == "label";
        if (!isLabel && node.Get<Text>()) complain(node, "its mark in " + owner_ + " wants a label");
        if (isLabel && node.Get<Image>()) complain(node, "its mark in " + owner_ + " wants an image");
    }

    void put(const MarkedField& field, void* at, SceneObject& node) const {
        const Kind& kind = *field.kind;
        if (kind.what == Kind::Node) return kind.put(at, node);
        if (!node.written) return bindByName(node, kind.inner(), static_cast<char*>(at));
        // A group is no component, so marksOn could not find its marks on this node without this
        // note.
        TemplateCheck::NoteGroup(node, kind.inner());
        Binder(node, kind.inner(), at, owner_ + "." + field.name).Bind();
    }

    // Code may write to a stand-in, switch it and play its clips: nothing shows.
    void makeUpFor(const MarkedField& field) const {
        // An optional mark without a node is left as it is, without a complaint.
        if (!isNode(field) || field.kind->optional) return;
        const char* first = field.kind->many ? "[0]" : "";
        if (!leavesOut(root_, field.name))
            complain(root_, "the mark " + field.name + first + " of " + owner_ + " is neither placed nor unseen");
        if (field.kind->many || standsInForItself(field)) return;
        Ref<SceneObject> node = SceneObject::Make(field.name, &root_);
        node->Add<Unseen>();
        node->Add<LayoutElement>()->ignoreLayout = true;
        node->written = &standInNode;
        put(field, base_ + field.offset, *node);
    }

    bool standsInForItself(const MarkedField& field) const {  // a class with a mark of its own kind
        for (const SceneObject* node = &root_; isStandIn(*node); node = node->Parent().get())
            if (node->name == field.name && node != &root_) return true;
        return false;
    }

    SceneObject& root_;
    const Marks& marks_;
    char* base_;
    std::string owner_;
    std::vector<State> states_;  // of each field
};
}  // namespace

void bindMarks(Component& component) {
    const ComponentType& type = component.Type();
    if (type.marks.fields.empty()) return;
    if (component.object->written)
        Binder(*component.object, type.marks, Engine::self(&component), type.name).Bind();
    else
        bindByName(*component.object, type.marks, static_cast<char*>(Engine::self(&component)));
}

void readProps(Component& component, const Json& props) {
    readValues(*component.object, component.Type().marks, static_cast<char*>(Engine::self(&component)), props);
}

// ---- the check ----
TemplateCheck::TemplateCheck() : outer_(std::exchange(innermost_, this)) {}
// Checks nest, each giving back the one it replaced, so they must end in the reverse order of
// their start.
TemplateCheck::~TemplateCheck() { innermost_ = outer_; }

// Keeps bare pointers, so node and marks must outlive the check. Without a running check nothing
// is noted.
void TemplateCheck::NoteGroup(const SceneObject& node, const Marks& marks) {
    if (innermost_) innermost_->groups_.push_back({&node, &marks});
}

void TemplateCheck::Run(const SceneObject& node) {
    if (!node.written || isStandIn(node)) return;
    checkNames(node);
    if (std::string handler = TextOf(node.written->props, "handler"); !handler.empty()) {
        const SceneObject* who = whoAnswers(node, handler);
        if (!who) complain(node, "no class at or above it has the handler " + handler);
        tapped_.push_back({who, handler});
    }
    for (const SceneObject* child : Engine::children(&node)) Run(*child);
    // Comes after the children, because taps below may be answered by this node and must be in
    // tapped_ by then.
    checkHandlers(node);
}

List<const Marks*> TemplateCheck::marksOn(const SceneObject& node) const {
    List<const Marks*> all;
    for (Component* component : node.Components()) all.push_back(&component->Type().marks);
    for (const auto& [holder, marks] : groups_)
        if (holder == &node) all.push_back(marks);
    return all;
}

void TemplateCheck::checkNames(const SceneObject& node) const {
    const TemplateNode& written = *node.written;
    if (written.props.empty() && written.unseen.empty() && written.links.empty()) return;
    const List<const Marks*> all = marksOn(node);
    auto hasField = [&](std::string_view name, bool asNode) {
        // A field whose own name has an index also answers to the name without it.
        auto isIt = [&](const MarkedField& field) {
            return isNode(field) == asNode && (field.name == name || withoutIndex(field.name) == name);
        };
        return std::ranges::any_of(all, [&](const Marks* marks) { return std::ranges::any_of(marks->fields, isIt); });
    };
    for (auto said = written.props.begin(); said != written.props.end(); ++said)
        if (!hasField(said.key(), false)) complain(node, "unknown key " + said.key());
    for (const std::string& name : written.unseen) {
        // The unseen list may name handlers as well as nodes; checkHandlers then accepts that
        // nothing taps them.
        const bool isCall = std::ranges::any_of(all, [&](const Marks* marks) { return marks->call(name); });
        if (!isCall && !hasField(name, true)) complain(node, "there is no mark " + name + " to be unseen");
    }
    for (const auto& [mark, path] : written.links)
        if (!hasField(withoutIndex(mark), true)) complain(node, "there is no mark " + mark + " to link");
    if (std::string sprite = TextOf(written.props, "sprite"); !sprite.empty() && !Pictures::Has(sprite))
        complain(node, "there is no picture " + sprite);
}

void TemplateCheck::checkHandlers(const SceneObject& node) const {
    // Looks at the calls of components only, not at those of groups.
    for (Component* component : node.Components())
        for (const MarkedCall& call : component->Type().marks.calls)
            if (call.isClick && !tapped_.Contains({&node, call.name}) && !leavesOut(node, call.name))
                complain(node, Format("the handler {0} of {1} is neither tapped nor unseen", call.name,
                                      component->Type().name));
}
}  // namespace engine
