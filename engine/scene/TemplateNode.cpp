// What the words of the template language mean.
#include "engine/scene/TemplateNode.h"

#include <unordered_set>

#include "engine/data/Codec.h"
#include "engine/io/Resources.h"
#include "engine/motion/AnimationClip.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateSource.h"
#include "engine/view/Pictures.h"
#include "engine/view/Theme.h"

namespace engine {
namespace {
using Source = TemplateSource;

const List<std::string> groupKinds{"row", "column", "grid", "stack", "ring"};
const List<std::string> otherKinds{"label", "image", "space", "area", "node"};
const Json none = Json::array({0, 0});  // no size
constexpr int deepest = 60;
constexpr int mostCopies = 1000;

bool placesChildren(const std::string& kind) { return kind != "label" && kind != "area" && kind != "node"; }

std::string capitalized(const std::string& word) {
    return Upper(word.substr(0, 1)) + word.substr(word.empty() ? 0 : 1);
}

// Turns one node of a plain kind into props, key by key. What is left over belongs to its classes.
class Translation {
public:
    Translation(Source& source, TemplateNode& node) : source_(source), node_(node) {}

    void Run(bool hasGroupAround) {
        const bool isFree = source_.Has("position") && !source_.Has("pin");
        transform();
        if (node_.kind != "node") {
            size();
            place(isFree);
            group(!hasGroupAround || isFree);
        }
        looks();
        behaviour();
        node_.props.get_ref<Json::object_t&>().reserve(node_.props.size() + source_.keys.size());
        for (auto& [key, said] : source_.keys)
            if (key != "name") node_.props[key] = std::move(said.value);
    }

private:
    void transform() {
        if (source_.Has("radius")) node_.position.y = number("radius");
        if (source_.Has("position")) node_.position = vector("position", 0);
        if (isNumber("rotation")) node_.rotation.z = number("rotation");
        if (source_.Has("rotation")) node_.rotation = vector("rotation", 0);
        if (isNumber("scale")) source_.keys["scale"].value = pair("scale");
        if (source_.Has("scale")) node_.scale = vector("scale", 1);
        if (source_.Has("layer")) node_.layer = static_cast<int>(number("layer"));
        node_.active = source_.Take("hidden") != true;
    }

    void size() {
        Json size = source_.Has("size") ? pair("size") : none;
        if (source_.Has("width")) size[0] = number("width");
        if (source_.Has("height")) size[1] = number("height");
        const bool getsSize = source_.Has("stretch") || source_.Has("pin") || source_.Has("anchorMax");
        if (node_.kind == "image" && size == none) size = sizeOfDrawing();
        const bool hasSize = size != none;
        if (node_.kind == "image" && !hasSize && !getsSize) source_.Fail("an image needs a size");
        node_.rect = JsonWithRoomFor(1);
        Append(node_.rect, "size", size);
        node_.element = JsonWithRoomFor(4);
        Append(node_.element, "size", size);
        Append(node_.element, "given", size);
        if (node_.kind == "space" && !hasSize) node_.element["grow"] = true;
        if (source_.Has("least")) node_.element["least"] = pair("least");
        if (source_.Has("taller") && node_.element["size"][1] == 0) source_.Fail("what gets taller needs a height");
        pass({"anchorMin", "anchorMax", "pivot"}, node_.rect);
        pass({"most", "taller", "grow", "stretch", "keep", "vital", "out", "hold"}, node_.element);
    }

    // As it was drawn, unless it covers something.
    Json sizeOfDrawing() const {
        auto said = [&](const char* key) { return source_.Has(key) ? source_.keys[key].value : Json(); };
        const Json sprite = said("sprite"), pin = said("pin");
        if (!sprite.is_string() || !Pictures::HasOwnSize(sprite)) return none;
        if (source_.Has("stretch") || source_.Has("anchorMax") || pin == "fill" || pin == "screen") return none;
        const Vector2 size = Pictures::SizeOf(sprite);
        return Json::array({size.x, size.y});
    }

    void place(bool isFree) {
        if (isFree) node_.element["ignoreLayout"] = true;
        if (source_.Has("when")) {
            const std::string when = source_.TakeText("when");
            if (when != "on" && when != "off") source_.Fail("when is on or off");
            node_.element["when"] = capitalized(when);
        }
        if (!source_.Has("pin")) return;
        const std::string pin = source_.TakeText("pin");
        if (pin == "fill" || pin == "screen") {
            node_.element["pin"] = capitalized(pin);
            return;
        }
        if (node_.kind == "image" && node_.rect["size"] == none) source_.Fail("an image needs a size");
        static const std::map<std::string, std::pair<const char*, const char*>> outside{{"above", {"top", "bottom"}},
                                                                                        {"below", {"bottom", "top"}},
                                                                                        {"before", {"left", "right"}},
                                                                                        {"after", {"right", "left"}}};
        auto beside = outside.find(pin);
        node_.element["pin"] = "Point";
        node_.element["pinAt"] = point(beside == outside.end() ? pin : beside->second.first);
        node_.element["pinBy"] = point(beside == outside.end() ? pin : beside->second.second);
    }

    // A node that is no group still needs one to hold its children, or to get its size where nobody else gives it one.
    void group(bool standsAlone) {
        if (!groupKinds.Contains(node_.kind)) {
            auto isPlaced = [](const TemplateNode& child) {
                return !child.element.is_null() && !child.element.contains("ignoreLayout");
            };
            const bool stacks = placesChildren(node_.kind) && std::ranges::any_of(node_.children, isPlaced);
            const bool wantsSize =
                node_.kind == "label" || node_.element.contains("pin") || node_.element.contains("stretch");
            if (stacks || (standsAlone && wantsSize)) node_.group = {{"flow", stacks ? "Stack" : "Free"}};
            return;
        }
        node_.group = {{"flow", capitalized(source_.Has("flow") ? source_.TakeText("flow") : node_.kind)}};
        if (node_.kind == "grid" && !source_.Has("columns")) source_.Fail("a grid needs columns");
        if (source_.Has("gap")) node_.group["spacing"] = pair("gap");
        if (source_.Has("align")) node_.group["align"] = point(source_.TakeText("align"));
        if (source_.Has("pad")) padding();
        pass({"columns", "even", "reverse", "margin"}, node_.group);
    }

    void padding() {
        const Json& said = source_.keys["pad"].value;
        if (said.size() != 4) {
            node_.group["padding"] = pair("pad");
            return;
        }
        const List<float> sides = numbers("pad");
        const float left = sides[0], top = sides[1], right = sides[2], bottom = sides[3];
        node_.group["padding"] = {(left + right) / 2, (top + bottom) / 2};
        node_.group["lean"] = {(left - right) / 2, (bottom - top) / 2};
    }

    void looks() {
        if (source_.Has("skin")) {
            const std::string skin = source_.TakeText("skin");
            const size_t dot = skin.find('.');
            if (dot != skin.npos && !Theme::HasColors(skin.substr(dot + 1)))
                source_.Fail("the theme has no colours for " + skin);
            if (skin != "none") source_.keys["sprite"].value = "@" + skin;
        }
        if (node_.kind == "label") return label();
        const bool isSeen = node_.kind == "image" || source_.Has("sprite") || source_.Has("tap");
        if (isSeen && node_.kind != "node") node_.classes.push_back("Image");
    }

    void label() {
        node_.classes.push_back("Text");
        if (source_.Has("text")) node_.props["text"] = source_.TakeText("text");
        if (source_.Has("align")) node_.props["align"] = capitalized(source_.TakeText("align"));
        if (!source_.Has("style")) return;
        const std::string style = source_.TakeText("style");
        if (!Theme::HasText(style)) source_.Fail("the theme has no text style " + style);
        node_.props["style"] = style;
    }

    void behaviour() {
        if (source_.Has("tap")) {
            node_.classes.push_back("Button");
            if (Json handler = source_.Take("tap"); handler != true) node_.props["handler"] = handler;
        }
        if (source_.Has("play")) {
            const std::string clip = source_.TakeText("play");
            if (!AnimationClip::Find(clip)) source_.Fail("there is no clip " + clip);
            node_.classes.push_back("Animation");
            node_.props["clip"] = clip;
            node_.props["playAtStart"] = true;
        }
        if (source_.Take("through") == true) {
            node_.classes.push_back("CanvasGroup");
            node_.props["blocksRaycasts"] = false;
        }
    }

    // ---- values; each of these takes its key ----
    void pass(std::initializer_list<const char*> keys, Json& to) {
        for (const char* key : keys)
            if (source_.Has(key)) to[key] = source_.Take(key);
    }
    bool isNumber(const std::string& key) const { return source_.Has(key) && source_.keys[key].value.is_number(); }
    List<float> numbers(const std::string& key) {
        const Json said = source_.Take(key);
        List<float> all;
        for (const Json& one : said) {
            if (!one.is_number()) source_.Fail(said.dump() + " does not fit " + key);
            all.push_back(one);
        }
        return all;
    }
    float number(const std::string& key) {
        const List<float> all = numbers(key);
        if (all.size() != 1) source_.Fail(key + " is one number");
        return all[0];
    }
    Json pair(const std::string& key) {  // 5 is [5, 5]
        const List<float> all = numbers(key);
        if (all.empty() || all.size() > 2) source_.Fail(key + " is a number, or two");
        return Json::array({all.front(), all.back()});
    }
    Vector3 vector(const std::string& key, float usualZ) {
        const List<float> all = numbers(key);
        if (all.size() != 2 && all.size() != 3) source_.Fail(key + " is two or three numbers");
        return {all[0], all[1], all.size() == 3 ? all[2] : usualZ};
    }
    Json point(const std::string& words) const {  // "top-left"
        Json part = Json::array({0.5, 0.5});
        for (const std::string& word : Split(words, '-')) {
            if (word == "left" || word == "right")
                part[0] = word == "right" ? 1 : 0;
            else if (word == "bottom" || word == "top")
                part[1] = word == "top" ? 1 : 0;
            else if (word != "center")
                source_.Fail(words + " is no side or corner");
        }
        return part;
    }

    Source& source_;
    TemplateNode& node_;
};

// Writes out pieces, variants and counts.
class Expansion {
public:
    Set<std::string> others;  // the templates that it has used, besides the kit

    void Add(Source source, List<TemplateNode>& siblings, int depth, bool hasGroupAround) {
        const size_t outerChanges = changes_.size();
        TemplateNode node;
        node.sees = {source.Has("name") ? source.keys["name"].file : source.file};
        if (becomePlain(source, node, depth)) {
            for (Source& child : source.children)
                Add(std::move(child), node.children, depth + 1, placesChildren(source.kind));
            finish(source, std::move(node), siblings, hasGroupAround);
        }
        for (; changes_.size() > outerChanges; changes_.pop_back())
            if (!changes_.back().isUsed) source.Fail("there is no node " + changes_.back().node + " to change");
    }

private:
    struct Change {  // a part of a `with`
        std::string node, file;
        Json keys;
        bool isUsed = false;
    };

    // False when the node is left out.
    bool becomePlain(Source& source, TemplateNode& node, int depth) {
        applyChanges(source);
        for (int step = depth;; ++step) {
            if (step > deepest) source.Fail("it contains itself");
            if (source.kind == "slot" || !isWanted(source)) return false;
            gather(source, node);
            if (groupKinds.Contains(source.kind) || otherKinds.Contains(source.kind)) return true;
            if (source.kind != "like") {
                source.BecomePiece();
                continue;
            }
            const Json with = source.Take("with");
            for (auto& [name, keys] : with.items()) changes_.push_back({name, source.file, keys});
            node.sees.push_back(source.TakeText("like"));
            others.Add(node.sees.back());
            source.BecomeLike(node.sees.back());
        }
    }

    static bool isWanted(Source& source) {
        if (!source.Has("if")) return true;
        const Json condition = source.Take("if");
        return !condition.is_null() && condition != false && condition != "";
    }

    // The outermost variant has the last word.
    void applyChanges(Source& source) {
        if (!source.Has("name") || source.keys["name"].file == TemplateNode::kit) return;
        const Json name = source.keys["name"].value;
        for (auto change = changes_.rbegin(); change != changes_.rend(); ++change) {
            if (name != change->node) continue;
            change->isUsed = true;
            for (auto& [key, value] : change->keys.items()) source.keys[key] = {value, change->file};
        }
    }

    // These add up, where all other keys of a caller replace those of what it calls. The caller's classes come first:
    // one that is derived from a later one stands for that too.
    static void gather(Source& source, TemplateNode& node) {
        node.hasClass |= source.Has("class");
        if (source.Has("class") && source.keys["class"].file == TemplateNode::kit) node.hasKitClass = true;
        for (const Json& name : source.Take("class")) {
            if (!name.is_string() || !IsTypeName(name)) source.Fail("no class goes by the name " + name.dump());
            node.classes.push_back(name);
        }
        for (const Json& name : source.Take("unseen")) {
            if (!name.is_string()) source.Fail("unseen is a list of names");
            node.unseen.push_back(name);
        }
        const Json links = source.Take("links");
        for (auto& [mark, path] : links.items()) {
            if (!path.is_string()) source.Fail("links are {mark: path}");
            node.links.push_back({mark, path});
        }
    }

    static void finish(Source& source, TemplateNode node, List<TemplateNode>& siblings, bool hasGroupAround) {
        const Json count = source.Take("count");
        if (!count.is_null() && (!count.is_number_integer() || count < 0 || count > mostCopies))
            source.Fail(count.dump() + " is no count");
        if (source.Has("into")) source.Fail("there is no slot " + source.TakeText("into"));
        node.kind = source.kind;
        node.at = source.at;
        Translation(source, node).Run(hasGroupAround);
        if (source.Has("name")) node.namedIn = source.keys["name"].file;
        const std::string name = source.Has("name") ? source.TakeText("name") : source.kind;
        if (count.is_null()) {
            node.name = name;
            return siblings.push_back(std::move(node));
        }
        for (int i = 0; i < count; ++i) {
            node.name = Format("{0}[{1}]", name, i);
            siblings.push_back(node);
        }
    }

    List<Change> changes_;  // of the variants around the node at hand
};

struct Compiled {
    struct Known {
        const TemplateNode* root;
        Set<std::string> others;
        size_t version;
        bool isCertain = true;  // that no file has come over those it was made of
    };
    std::map<std::string, Known> byName;
    std::deque<TemplateNode> all;  // also the older ones: objects point at them

    void Doubt(const std::vector<std::string>& files) {
        std::unordered_set<std::string> covered;
        for (const std::string& file : files) {
            if (file.starts_with(TemplateNode::kit + std::string("/"))) return byName.clear();
            if (file.ends_with(".yaml")) covered.insert(file.substr(0, file.rfind('.')));
        }
        auto isCovered = [&](const std::string& name) { return covered.contains(name); };
        for (auto& [name, known] : byName)
            if (isCovered(name) || std::ranges::any_of(known.others, isCovered)) known.isCertain = false;
    }
};
Compiled& compiled() {
    static Compiled templates;
    static const int listening = Resources::changed +=
        [](const std::vector<std::string>& files) { templates.Doubt(files); };
    (void)listening;
    return templates;
}

size_t versionOf(const std::string& name, const Set<std::string>& others) {
    size_t version = Source::Version(name);
    for (const std::string& other : others) version = version * 31 + Source::Version(other);
    return version;
}

// Most bundles bring what is there already, and come again and again.
bool isUpToDate(const std::string& name, Compiled::Known& known) {
    if (!known.isCertain) known.isCertain = versionOf(name, known.others) == known.version;
    return known.isCertain;
}
}  // namespace

const TemplateNode& compiledTemplate(const std::string& name) {
    auto known = compiled().byName.find(name);
    if (known != compiled().byName.end() && isUpToDate(name, known->second)) return *known->second.root;
    const Source* root = Source::RootOf(name);
    if (!root) throw Error("there is no template " + name);
    Expansion expansion;
    List<TemplateNode> made;
    expansion.Add(*root, made, 0, false);
    if (made.size() != 1) root->Fail("a template has one root");
    if (!name.starts_with("Widgets/")) Source::Forget(name);  // hardly anything is like a dialog
    const TemplateNode& kept = compiled().all.emplace_back(std::move(made[0]));
    const size_t version = versionOf(name, expansion.others);
    compiled().byName[name] = {&kept, std::move(expansion.others), version};
    return kept;
}

void defineTemplate(const std::string& name, std::string yaml) {
    compiled().byName.clear();  // any other may be like it
    Source::Define(name, std::move(yaml));
}
}  // namespace engine
