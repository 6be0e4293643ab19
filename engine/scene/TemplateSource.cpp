#include "engine/scene/TemplateSource.h"

#include <ranges>

#include "engine/data/Yaml.h"
#include "engine/io/Resources.h"
#include "engine/scene/TemplateNode.h"

namespace engine {
namespace {
using Source = TemplateSource;

std::string asText(const Json& value) {
    if (value.is_null()) return "";
    return value.is_string() ? value.get<std::string>() : value.dump();
}

// ---- reading ----
// Most words are plain text, and parsing each as JSON would take long to find that out.
bool mayBeNumberOrFlag(const std::string& word) {
    return word == "true" || word == "false" || word[0] == '-' || (word[0] >= '0' && word[0] <= '9');
}

Json valueOf(const Yaml& written) {
    if (written.kind == Yaml::Nothing) return nullptr;
    if (written.kind == Yaml::List) {
        Json list = Json::array();
        for (const Yaml& item : written.items) list.push_back(valueOf(item));
        return list;
    }
    if (written.kind == Yaml::Map) {
        Json object = JsonWithRoomFor(written.pairs.size());
        for (const auto& [key, value] : written.pairs)
            object[key.text] = value.kind == Yaml::Nothing ? Json(true) : valueOf(value);
        return object;
    }
    Json value;
    const bool isNumberOrFlag =
        written.kind == Yaml::Plain && mayBeNumberOrFlag(written.text) && TryParseJson(written.text, value);
    return isNumberOrFlag ? value : Json(written.text);
}

void say(Source& source, const std::string& key, Json value) {
    if (!source.keys.emplace(key, Source::Key{std::move(value), source.file}).second)
        source.Fail(key + " is said twice");
}

void readHead(Source& source, const Yaml& head) {
    if (head.pairs.empty()) source.Fail("write {kind: name, key: value}, and a colon before children");
    for (const auto& [key, written] : head.pairs) {
        Json value = valueOf(written);
        if (source.kind.empty()) {
            source.kind = key.text;
            if (!value.is_null()) say(source, key.text == "like" ? "like" : "name", std::move(value));
        } else {
            bool isFlag = value.is_null() && source.kind != "piece";
            say(source, key.text, isFlag ? Json(true) : std::move(value));
        }
    }
}

// `file` is whose names these are, `path` what errors call it.
Source read(const Yaml& head, const Yaml& below, const std::string& file, const std::string& path) {
    Source source{"", file, Format("{0}:{1}", path, head.line), {}, {}};
    readHead(source, head);
    if (below.kind != Yaml::Nothing && below.kind != Yaml::List) source.Fail("each child begins with a dash");
    for (const Yaml& child : below.items) {
        if (child.pairs.size() != 1) {
            source.children.push_back(read(child, {}, file, path));
            continue;
        }
        const auto& [first, second] = child.pairs[0];
        if (first.kind == Yaml::Map)
            source.children.push_back(read(first, second, file, path));
        else if (first.text == "unseen" || first.text == "links" || first.text == "with")
            say(source, first.text, valueOf(second));  // long ones may stand among the children
        else
            source.children.push_back(read(child, {}, file, path));
    }
    return source;
}

std::map<std::string, std::string>& definedTexts() {  // by their paths
    static std::map<std::string, std::string> all;
    return all;
}

std::map<std::string, size_t>& knownVersions() {  // by their paths
    static std::map<std::string, size_t> all;
    return all;
}

std::string textOf(const std::string& path) {
    auto defined = definedTexts().find(path);
    std::string text = defined != definedTexts().end() ? defined->second : Resources::Text(path).value_or("");
    knownVersions()[path] = std::hash<std::string>()(text);
    return text;
}

struct File {
    std::optional<Source> root;
    std::map<std::string, Source> pieces;

    void Add(Source entry) {
        if (entry.kind != "piece") {
            if (root) entry.Fail("a template has one root");
            root = std::move(entry);
            return;
        }
        std::string name = entry.TakeText("name");
        if (entry.children.size() != 1) entry.Fail("the piece " + name + " must be one node");
        if (pieces.contains(name)) entry.Fail("there is a piece " + name + " already, at " + pieces[name].at);
        pieces[name] = std::move(entry);
    }

    void Read(const std::string& file, const std::string& path) {
        Yaml all;
        try {
            all = Yaml::Read(textOf(path));
        } catch (const Error& e) {
            throw Error(path + ":" + e.what());
        }
        if (all.kind == Yaml::Nothing) return;
        const bool isOneLine = all.pairs.empty() || all.pairs[0].key.kind != Yaml::Map;
        if (isOneLine) return Add(read(all, {}, file, path));
        for (const auto& [head, below] : all.pairs) Add(read(head, below, file, path));
    }
};

std::map<std::string, File>& knownFiles();

void forget(const std::vector<std::string>& paths) {
    for (const std::string& path : paths) {
        knownVersions().erase(path);
        knownFiles().erase(path.substr(0, path.rfind('.')));
        if (path.starts_with(TemplateNode::kit + std::string("/"))) knownFiles().erase(TemplateNode::kit);
    }
}

std::map<std::string, File>& knownFiles() {
    static std::map<std::string, File> all;
    static const int listening = Resources::changed += forget;
    (void)listening;
    return all;
}

const File& fileOf(const std::string& name) {
    if (auto known = knownFiles().find(name); known != knownFiles().end()) return known->second;
    File file;
    if (name == TemplateNode::kit) {
        for (const std::string& path : Resources::Below(name)) file.Read(name, path);
    } else {
        file.Read(name, name + ".yaml");
    }
    return knownFiles()[name] = std::move(file);
}

// ---- pieces ----
void substitute(Json& value, std::string& file, const Source::Keys& arguments) {
    if (value.is_structured())
        for (Json& part : value) substitute(part, file, arguments);
    if (!value.is_string() || value.get_ref<std::string&>().find('$') == std::string::npos) return;
    std::string text = value;
    if (auto whole = arguments.find(text.substr(1)); text.starts_with('$') && whole != arguments.end()) {
        value = whole->second.value;
        file = whole->second.file;
        return;
    }
    for (const auto& [name, argument] : arguments | std::views::reverse) {  // $textStyle before $text
        if (text.starts_with("$" + name)) file = argument.file;
        text = Replace(text, "$" + name, asText(argument.value));
    }
    value = text;
}

void substitute(Source& source, const Source::Keys& arguments, const std::string& usedAt) {
    if (source.file == TemplateNode::kit) source.at = usedAt;
    for (auto& [name, key] : source.keys) substitute(key.value, key.file, arguments);
    // What the caller left out is not said; only an `if` that gets nothing stays, and leaves out its node.
    std::erase_if(source.keys, [](auto& key) { return key.second.value.is_null() && key.first != "if"; });
    for (Source& child : source.children) substitute(child, arguments, usedAt);
}

// Takes from `given` those that belong into a slot below this node.
void fillSlots(Source& source, List<Source>& given) {
    for (Source& child : std::exchange(source.children, {})) {
        if (child.kind != "slot") {
            fillSlots(child, given);
            source.children.push_back(std::move(child));
            continue;
        }
        const Json slot = child.Take("name");
        for (Source& one : std::exchange(given, {})) {
            bool belongs = (one.Has("into") ? one.keys["into"].value : Json()) == slot;
            if (belongs) one.Take("into");
            (belongs ? source.children : given).push_back(std::move(one));
        }
    }
}
}  // namespace

Json JsonWithRoomFor(size_t keys) {
    Json object = Json::object();
    object.get_ref<Json::object_t&>().reserve(keys);
    return object;
}

const Source* TemplateSource::RootOf(const std::string& file) {
    if (!Exists(file)) return nullptr;  // and may come later, with a bundle
    const std::optional<Source>& root = fileOf(file).root;
    return root ? &*root : nullptr;
}

bool TemplateSource::Exists(const std::string& file) {
    return definedTexts().contains(file + ".yaml") || Resources::Has(file + ".yaml");
}

void TemplateSource::Define(const std::string& file, std::string yaml) {
    definedTexts()[file + ".yaml"] = std::move(yaml);
    knownFiles().erase(file);
}

void TemplateSource::Forget(const std::string& file) { knownFiles().erase(file); }

size_t TemplateSource::Version(const std::string& file) {
    const std::string path = file + ".yaml";
    if (!knownVersions().contains(path)) textOf(path);
    return knownVersions()[path];
}

void TemplateSource::Fail(const std::string& why) const {
    throw Error(Format("{0} \"{1}\": {2}", at, Has("name") ? asText(keys.at("name").value) : kind, why));
}

Json TemplateSource::Take(const std::string& key) {
    auto taken = keys.extract(key);
    return taken ? std::move(taken.mapped().value) : Json();
}

std::string TemplateSource::TakeText(const std::string& key) { return asText(Take(key)); }

void TemplateSource::BecomePiece() {
    const File& own = fileOf(file);
    const auto& pieces = own.pieces.contains(kind) ? own.pieces : fileOf(TemplateNode::kit).pieces;
    auto piece = pieces.find(kind);
    if (piece == pieces.end()) Fail("there is no kind or piece " + kind);
    Keys arguments = piece->second.keys;
    for (auto& [name, argument] : arguments)
        if (auto given = keys.extract(name)) argument = std::move(given.mapped());
    Source body = piece->second.children[0];
    substitute(body, arguments, at);
    become(std::move(body));
}

void TemplateSource::BecomeLike(const std::string& other) {
    const Source* body = RootOf(other);
    if (!body) Fail("there is no template " + other + " to be like");
    become(*body);
}

// What the caller says besides stands over what the body says.
void TemplateSource::become(TemplateSource body) {
    fillSlots(body, children);
    for (Source& child : children) body.children.push_back(std::move(child));
    for (auto& [name, key] : keys) body.keys[name] = std::move(key);
    body.at = at;
    *this = std::move(body);
}
}  // namespace engine
