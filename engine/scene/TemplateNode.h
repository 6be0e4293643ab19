#pragma once
#include <memory>

#include "engine/core/List.h"
#include "engine/core/Vector.h"
#include "engine/data/Json.h"

class Component;

namespace engine {
// One node of a template, with pieces, variants and counts written out.
struct TemplateNode {
    static constexpr const char* kit = "Kit";  // stands for all files of that folder

    std::string name, kind;
    std::string at;          // where it was written, for errors: "Dialogs/Shop.yaml:12"
    std::string namedIn;     // the file that gave it its name; none when it has only that of its kind
    List<std::string> sees;  // the files whose names the marks of its classes may take
    bool hasClass = false, hasKitClass = false;  // one that was written, and that in the kit

    Vector3 position, rotation, scale{1, 1, 1};
    int layer = 0;
    bool active = true;
    Json rect, element, group;  // the props of its Rect, LayoutElement and LayoutGroup; null: it has none
    List<std::string> classes;
    Json props = Json::object();  // of all other classes on it

    List<std::string> unseen;
    List<std::pair<std::string, std::string>> links;  // a mark, and the path to its node
    List<TemplateNode> children;

    // What its Rect, LayoutElement and LayoutGroup have read, from its second object on: rows of a list are made by the
    // hundred.
    struct Patterns {
        bool isFirst = true;
        std::shared_ptr<const Component> rect, element, group;
    };
    mutable Patterns patterns;
};

// Read once and kept for good. Raises an Error that names file and line.
const TemplateNode& compiledTemplate(const std::string& name);
void defineTemplate(const std::string& name, std::string yaml);  // for tests and benchmarks: in place of its file
}  // namespace engine
