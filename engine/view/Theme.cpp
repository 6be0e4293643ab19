/*
 * Reads colours and text styles from the theme once, at the first question, and answers by name
 * from two maps. Styles with a dot in their name are put together when first asked for and then
 * kept. One lock guards both maps; the references handed out outlast it, because a std::map does
 * not move its entries when others are added.
 */
#include "engine/view/Theme.h"

#include <map>
#include <mutex>

#include "engine/core/Log.h"
#include "engine/data/Json.h"
#include "engine/io/Resources.h"
#include "engine/view/paint/Sheet.h"

namespace {
Color colorOf(const Json& text) { return paint::ColorOf(text.get_ref<const std::string&>()); }
// A short list repeats its last colour: of two, the second also serves as lip and edge. An empty
// list throws.
Color nth(const Json& list, size_t i) { return colorOf(list.at(std::min(i, list.size() - 1))); }

struct All {
    std::map<std::string, Palette> colors;
    std::map<std::string, TextStyle> texts;
    // Recursive, because Text calls itself and Colors, and HasText calls HasColors, while holding
    // it.
    std::recursive_mutex lock;  // painters ask too
    bool isThere;               // some tests bring a content folder of their own

    All() {
        auto file = Resources::Text("theme");
        isThere = file.has_value();
        Json j = ParseJson(file.value_or(""));
        const Json& palettes = ChildOf(j, "colors");
        for (auto& [name, said] : palettes.items()) {
            // A name is followed once only, so it has to lead to a list and not to another name.
            // It is looked up in the file, so the order of the entries does not matter.
            const Json& c = said.is_string() ? palettes.at(said.get<std::string>()) : said;  // "quiz": "wheel"
            colors[name] = {nth(c, 0), nth(c, 1), nth(c, 2), nth(c, 3)};
        }
        for (auto& [name, t] : ChildOf(j, "texts").items()) texts[name] = style(t);
    }
    static TextStyle style(const Json& t) {
        TextStyle s;
        // The values of a fresh TextStyle serve as defaults here, so a style may leave out its
        // size or font.
        s.size = static_cast<int>(IntOf(t, "size", s.size));
        s.font = TextOf(t, "font", s.font);
        // A style without "colors" throws; with a single colour, top and bottom are the same.
        s.top = nth(t.at("colors"), 0);
        s.bottom = nth(t.at("colors"), 1);
        s.outline = static_cast<int>(IntOf(t, "outline"));
        if (t.contains("edge")) s.edge = colorOf(t["edge"]);
        s.thick = static_cast<int>(IntOf(t, "thick"));
        s.shadow = static_cast<int>(IntOf(t, "shadow"));
        s.leading = static_cast<float>(NumberOf(t, "leading", s.leading));
        s.wraps = BoolOf(t, "wraps");
        s.struck = BoolOf(t, "struck");
        s.skin = TextOf(t, "skin");
        constexpr float aboveAndBelow = 8;
        s.padding = {static_cast<float>(NumberOf(t, "padding")), aboveAndBelow};
        return s;
    }
};
All& all() {
    static All a;
    return a;
}
}  // namespace

const Palette& Theme::Colors(const std::string& name) {
    std::lock_guard hold(all().lock);
    auto& colors = all().colors;
    auto i = colors.find(name);
    if (i != colors.end()) return i->second;
    if (all().isThere) Log::Error("the theme has no colours for {0}", name);
    // A blank palette is stored under the name, so the error is logged once and not at each call.
    return colors[name];
}

const TextStyle& Theme::Text(const std::string& name) {
    std::lock_guard hold(all().lock);
    auto& texts = all().texts;
    if (auto i = texts.find(name); i != texts.end()) return i->second;
    size_t dot = name.find('.');
    if (dot == name.npos) {
        if (all().isThere) Log::Error("the theme has no text style {0}", name);
        return texts[name];
    }
    // "button.buy" starts as a copy of "button" and takes its edge from the colours "buy". The
    // part before the first dot has no dot itself, so this goes only one level deep.
    TextStyle s = Text(name.substr(0, dot));
    std::string role = name.substr(dot + 1);
    s.edge = Theme::Colors(role).edge;
    if (role == "quiet") {  // a light colour: dark letters without an outline are read best on it
        s.top = s.bottom = s.edge;
        s.outline = s.shadow = s.thick = 0;
    }
    return texts[name] = s;
}

bool Theme::HasColors(const std::string& name) {
    std::lock_guard hold(all().lock);
    // Without a theme file each name counts as known, just as Colors and Text then log no error.
    return !all().isThere || all().colors.contains(name);
}

bool Theme::HasText(const std::string& name) {
    std::lock_guard hold(all().lock);
    size_t dot = name.find('.');
    if (dot != name.npos && !HasColors(name.substr(dot + 1))) return false;
    return !all().isThere || all().texts.contains(name.substr(0, dot));
}
