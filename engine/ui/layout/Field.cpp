/*
 * Turns the nodes below an object into fields, each with the words of its name, a role and a
 * picture. FieldsOf walks the tree with collect; each node found gets its words from Named, its
 * kind from its components, and its role from the first fitting hint or, failing that, from
 * plainRole. Only when all are gathered does mendTypos compare their stems, so roles and pictures
 * still follow the names as written. Visibility and shown text are not stored: they are read from
 * the node at each call.
 */
#include "engine/ui/layout/Field.h"

#include <map>

#include "engine/core/Number.h"
#include "engine/data/Json.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/layout/AutoLayout.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Words.h"

namespace layout {
namespace {
// These are dropped from the stem but stay in the words, so a rule about "button" or "on" has to
// ask the words.
constexpr std::string_view kindWords =
    "text label image icon button go object node root transform rect group panel container parent ui template on "
    "click comp";

// Finds whole words only. Looking for "on" in "icon on", the hit at 2 fails because a letter
// stands before it, and the one at 5 fits. The word must not be empty, since the search moves on
// by its length.
bool isAny(const std::string& word, std::string_view words) {
    for (size_t at = 0; (at = words.find(word, at)) != words.npos; at += word.size()) {
        size_t end = at + word.size();
        if ((at == 0 || words[at - 1] == ' ') && (end == words.size() || words[end] == ' ')) return true;
    }
    return false;
}

enum class Kind : char { Text, Image, Button, Option, Scroll, Group, Widget, Plain };

// The order decides for nodes with several components: a button that also has an Image is a
// Button, and a Toggle goes before both. A layout with the look "button" or "option" is no widget
// here and is judged by its other components.
Kind kindOf(const SceneObject& o) {
    Ref<AutoLayout> layout = o.Get<AutoLayout>();
    if (IsDrawn(o)) return Kind::Widget;
    if (layout && layout->look == "sign") return Kind::Plain;
    if (layout && layout->look != "button" && layout->look != "option") return Kind::Widget;
    if (o.Get<Toggle>() || o.Get<Slider>() || o.Get<InputField>()) return Kind::Option;
    if (o.Get<Button>()) return Kind::Button;
    if (o.Get<ScrollRect>()) return Kind::Scroll;
    if (o.Get<Text>()) return Kind::Text;
    if (o.Get<Image>()) return Kind::Image;
    return o.Get<LayoutGroup>() ? Kind::Group : Kind::Plain;
}

// The first line that fits decides. Words that mean the same are one word by now: see content/theme-words.json.
struct Hint {
    Kind kind;
    Role role;
    std::string_view words = {};     // any of them; none: every name
    std::string_view andWords = {};  // and any of these
};
constexpr std::string_view currencies = "coin gem energy ticket currency";
// Narrow lines must stand above wide ones of the same kind: "price" with "old" goes before "price"
// alone, and a line without words takes all that is left of its kind. Plain has no such line, so
// its other names go on to plainRole.
constexpr Hint hints[] = {
    {Kind::Text, Role::Spare, "placeholder"},
    {Kind::Text, Role::OldPrice, "price cost", "old"},
    {Kind::Text, Role::Price, "price cost"},
    {Kind::Text, Role::Price, "button", "buy"},
    {Kind::Text, Role::Caption, "button"},
    {Kind::Text, Role::Title, "title"},
    {Kind::Text, Role::Clock, "time countdown"},
    {Kind::Text, Role::Body, "desc content tip message detail info intro protocol"},
    {Kind::Text, Role::Foot, "limit left date id"},
    {Kind::Text, Role::Count, "count number"},
    {Kind::Text, Role::Sale, "sale discount percent extra"},
    {Kind::Text, Role::Progress, "progress"},
    {Kind::Text, Role::Line},

    {Kind::Image, Role::Spare, "mask cover bg border shadow line button fx light arrow"},
    {Kind::Image, Role::Dot, "reddot unread"},
    {Kind::Image, Role::Frame, "frame"},
    {Kind::Image, Role::Bar, "progress bar fill slider fg"},
    {Kind::Image, Role::Tick, "check choose selected"},
    {Kind::Image, Role::Picture},

    {Kind::Button, Role::Backdrop, "bg mask blank panel"},
    {Kind::Button, Role::Backdrop, "close", "tip bubble"},
    {Kind::Button, Role::Close, "close"},
    {Kind::Button, Role::Tab, "tab"},
    {Kind::Button, Role::Button, "ask"},
    {Kind::Button, Role::Help, "help question rule"},
    {Kind::Button, Role::Button},

    {Kind::Option, Role::Option},
    {Kind::Scroll, Role::List},
    {Kind::Group, Role::Slot},

    {Kind::Widget, Role::Floating, "bubble"},
    {Kind::Widget, Role::Purse, currencies, "bar label ui counter"},
    {Kind::Widget, Role::Option, "switch toggle"},
    {Kind::Widget, Role::Tab, "tab"},
    {Kind::Widget, Role::Button, "button"},
    {Kind::Widget, Role::List, "list"},
    {Kind::Widget, Role::Block},

    {Kind::Plain, Role::None, "fx anim mask cover bg"},
    {Kind::Plain, Role::Dot, "reddot"},
};

// What the last word of a plain object's name makes of it.
constexpr std::pair<std::string_view, Role> endings[] = {
    {"check choose selected hook claimed got use", Role::Tick},
    {"lock new plus unlimited", Role::Mark},
    {"sale discount", Role::Sale},
    {"waiting loading offline empty", Role::Note},
};

Role plainRole(const Field& f) {
    if (f.words.empty() || f.Has("parent container")) return Role::None;
    // Must ask the words: "on" is not in the stem.
    if (isAny(f.words.back(), "on off")) return Role::Switch;
    Name stem = Without(f.stem, "mark tag flag page view");
    // A negated state, such as "NotClaimed", gets no sign; without this test its last word would
    // make it a tick.
    if (stem.empty() || HasAny(stem, "un not")) return Role::None;
    if (stem.size() == 2 && stem[0] == "no" && !f.Has("root")) return Role::Note;  // "noRank"
    // Only the last word counts, once the general ones are gone: "ClaimedMark" leaves "claimed"
    // and is a tick.
    for (auto& [words, role] : endings)
        if (isAny(stem.back(), words)) return role;
    return Role::None;
}

// A flat widget with buttons of its own is a setting: a number between minus and plus.
bool isControl(const SceneObject& o) {
    Vector2 size = Rect::AreaOf(&o).Size();
    // The width must be more than four times the height: with two buttons, 500 by 100 is a control
    // and 400 by 100 is not.
    return IsDrawn(o) && size.x > 4 * size.y && o.GetBelow<Button>(true).size() > 1;
}

Role roleOf(const Field& f, Kind kind) {
    // Goes before the hints, or a template would get the role of an ordinary field and be laid out
    // with the rest.
    if (kind != Kind::Group && f.Has("template") && !f.Has("root parent")) return Role::Sample;
    for (const Hint& h : hints) {
        bool fits = h.kind == kind && (h.words.empty() || f.Has(h.words)) && (h.andWords.empty() || f.Has(h.andWords));
        // Only a widget that no narrower line has claimed can turn into an option; one named
        // "list" stays a list whatever its shape.
        if (fits) return h.role == Role::Block && isControl(*f.node) ? Role::Option : h.role;
    }
    return plainRole(f);
}

// Puts the shorter word first, skips the common beginning and compares the rest. "pakcage" and
// "package" leave "kcage" and "ckage": the first two letters are swapped and "age" is the same, so
// they match. Equal words do not.
bool oneEditAway(const std::string& a, const std::string& b) {  // a letter more, less, another, or two swapped
    if (a.size() > b.size()) return oneEditAway(b, a);
    if (b.size() > a.size() + 1) return false;
    size_t i = 0;
    while (i < a.size() && a[i] == b[i]) ++i;
    std::string_view x = std::string_view(a).substr(i), y = std::string_view(b).substr(i);
    if (x.size() < y.size()) return x == y.substr(1);
    bool swapped = x.size() > 1 && x[0] == y[1] && x[1] == y[0] && x.substr(2) == y.substr(2);
    return swapped || (!x.empty() && x.substr(1) == y.substr(1));
}

// "PakcageSellText" belongs to "PackageIcon".
void mendTypos(List<Field>& fields) {
    // Counts each word over the stems of all fields, since how often it occurs tells the typo from
    // the word that was meant.
    std::map<std::string, int> times;
    for (Field& f : fields)
        for (auto& w : f.stem) ++times[w];
    for (Field& f : fields)
        for (auto& w : f.stem) {
            // A word is mended only if it is used once and its neighbour more than once, so two
            // rare words never replace each other. Below six letters, different words are too
            // often one letter apart.
            if (w.size() < 6 || times[w] > 1) continue;
            auto meant = std::find_if(times.begin(), times.end(),
                                      [&](auto& other) { return other.second > 1 && oneEditAway(w, other.first); });
            if (meant != times.end()) w = meant->first;
        }
}

// Goes down only through plain objects. The depth counts the steps from the arranging object, 1
// for its own children, and Visible needs it to find the plain parents again.
void collect(const SceneObject& o, int depth, List<Field>& fields) {
    for (const Ref<SceneObject>& child : o.Children()) {
        if (!IsArranged(*child)) continue;
        size_t before = fields.size();
        if (kindOf(*child) == Kind::Plain) collect(*child, depth + 1, fields);
        // A plain object whose children gave fields is left out, as they stand for it; one that
        // gave none is kept, since its name may make it a sign.
        if (fields.size() > before) continue;
        fields.push_back(Described(*child));
        fields.back().depth = depth;
    }
}

bool hasActiveChild(const SceneObject& o) {
    for (int i = 0; i < o.ChildCount(); ++i)
        if (o.Child(i)->ActiveItself()) return true;
    return false;
}
}  // namespace

bool HasAny(const Name& name, std::string_view words) {
    return std::any_of(name.begin(), name.end(), [&](auto& w) { return isAny(w, words); });
}

Name Without(const Name& name, std::string_view words) {
    Name rest;
    for (auto& w : name)
        if (!isAny(w, words)) rest.push_back(w);
    return rest;
}

// Not symmetric if words repeat: one that stands twice in the first name counts twice.
int SharedWords(const Name& a, const Name& b) {
    return static_cast<int>(std::count_if(a.begin(), a.end(), [&](auto& w) { return b.Contains(w); }));
}

bool Field::IsTouch() const {
    // "OnClick" consists of kind words, so its stem is empty. With a child it would have something
    // to show and could not be a mere touch area.
    bool isNameless = Without(stem, "choose check item detail").empty() && node->ChildCount() == 0;
    return role == Role::Backdrop || (role == Role::Button && isNameless);
}

bool Field::IsPlain() const { return kindOf(*node) == Kind::Plain; }

bool Field::Visible() const {
    const SceneObject* o = node.get();
    // Climbs from the node through the plain objects above it and stops below the arranging one.
    // Depth 1 tests the node alone, depth 2 its parent as well.
    for (int i = 0; i < depth; ++i, o = o->Parent().get())
        if (!o || !o->ActiveItself()) return false;
    // Relies on the order of Role: None, Spare, Sample and Floating come first and are not laid
    // out.
    if (role <= Role::Floating) return false;
    switch (kindOf(*node)) {
        case Kind::Text: return node->Get<Text>()->IsEnabled() && !Shown().empty();
        case Kind::Image: return node->Get<Image>()->IsEnabled() && (node->Get<Image>()->texture || !Shown().empty());
        case Kind::Button: return !node->Get<Button>()->handler.empty() || node->Get<Button>()->onClick;
        case Kind::Scroll: {
            Ref<Rect> content = node->Get<ScrollRect>()->content;
            return node->Get<ListView>() || (content && hasActiveChild(*content->object));
        }
        case Kind::Group: return hasActiveChild(*node);
        // A widget that is not drawn has an AutoLayout, or kindOf would not have called it one; so
        // the order of these two tests matters.
        case Kind::Widget: return IsDrawn(*node) || node->Get<AutoLayout>()->ShowsAnything();
        default: return true;
    }
}

std::string Field::Shown() const {
    if (auto text = node->Get<Text>()) return text->Shown();
    if (auto image = node->Get<Image>()) return image->Shown();
    return {};
}

std::string Field::Caption() const { return Words::CaptionOf(stem); }

// The order settles mixed names: "GetVideo" is Video, although "get" alone would make it Primary.
Use Field::ButtonUse() const {
    if (HasAny(stem, "video watch")) return Use::Video;
    if (HasAny(stem, "buy pay credit")) return Use::Buy;
    constexpr auto onwards =
        "play start restart confirm go get claim use continue login choose next collect update accept join";
    return HasAny(stem, onwards) ? Use::Primary : Use::Second;
}

Field Named(const SceneObject& o) {
    std::string name = o.props ? TextOf(*o.props, "as", o.name) : o.name;
    Field f;
    f.node = const_cast<SceneObject*>(&o);
    for (std::string& word : Words::Of(name))
        if (!TryParse(word, f.index)) f.words.push_back(std::move(word));
    f.stem = Without(f.words, kindWords);
    // "GoButton" has only kind words. Its stem becomes "go" again, which gives it a caption to
    // look up and makes ButtonUse call it Primary.
    if (f.stem.empty() && f.Has("go") && f.Has("on button")) f.stem = {"go"};  // here it is no kind
    f.picture = Words::PictureOf(f.stem);
    return f;
}

Field Described(const SceneObject& o) {
    Field f = Named(o);
    f.role = roleOf(f, kindOf(o));
    return f;
}

bool Says(const SceneObject& o, const char* key) { return o.props && o.props->contains(key); }

// Without "like", the first child decides: it counts as drawn if it is not arranged and its
// template gives it a place or a size. The test for no children must come before Child(0).
bool IsDrawn(const SceneObject& o) {
    if (Says(o, "like")) return true;
    if (Says(o, "children") || o.ChildCount() == 0) return false;
    const SceneObject& part = *o.Child(0);  // from the template of its class
    return !IsArranged(part) && (Says(part, "position") || Says(part, "size") || Says(part, "anchorMin"));
}

bool IsArranged(const SceneObject& o) {
    Rect* r = engine::rectOf(o);
    return r && r->arranged;
}

List<Field> FieldsOf(const SceneObject& o) {
    List<Field> fields;
    collect(o, 1, fields);
    mendTypos(fields);
    return fields;
}
}  // namespace layout
