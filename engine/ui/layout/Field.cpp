#include "engine/ui/layout/Field.h"

#include <map>

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollRect.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/layout/AutoLayout.h"
#include "engine/view/Words.h"

namespace layout {
namespace {
constexpr auto kinds =
    "txt text label lbl img image icon pic sprite btn button go gos obj object node root trans transform group panel "
    "container parent ui template prefab on click";

bool isAny(const std::string& word, std::string_view list) {
    for (size_t at = 0; (at = list.find(word, at)) != list.npos; at += word.size()) {
        size_t end = at + word.size();
        if ((at == 0 || list[at - 1] == ' ') && (end == list.size() || list[end] == ' ')) return true;
    }
    return false;
}

enum Kind : char { Text_, Image_, Button_, Option_, List_, Block_, Object_ };

Kind kindOf(const SceneObject& o) {
    if (o.Get<Button>()) return Button_;
    if (o.Get<Toggle>() || o.Get<Slider>() || o.Get<InputField>()) return Option_;
    if (o.Get<ScrollRect>()) return List_;
    if (o.Get<Text>()) return Text_;
    if (o.Get<Image>()) return Image_;
    return o.Get<AutoLayout>() ? Block_ : Object_;
}

// The first line that fits decides.
struct Hint {
    Kind kind;
    const char* words;  // any of them; none: all
    Role role;
};
constexpr Hint hints[] = {
    {Text_, "price cost", Role::Price},
    {Text_, "sell sale discount off percent extra", Role::Sale},
    {Text_, "button btn", Role::Caption},
    {Text_, "time countdown remaining remain down cd", Role::Clock},
    {Text_, "limit", Role::Foot},
    {Text_, "title", Role::Title},
    {Text_, "desc description content tip hint msg message detail info", Role::Body},
    {Text_, "num count amount", Role::Count},
    {Text_, nullptr, Role::Line},
    {Image_, "mask blocker cover bg background frame border shadow line", Role::None},
    {Image_, "redpoint redmark", Role::Dot},
    {Image_, "progress bar fill slider", Role::Bar},
    {Image_, "check choose choosed selected", Role::Tick},
    {Image_, nullptr, Role::Picture},
    {Button_, "close cancel exit", Role::Close},
    {Button_, "help question info rule intro", Role::Help},
    {Button_, nullptr, Role::Button},
    {Option_, nullptr, Role::Option},
    {List_, nullptr, Role::List},
    {Block_, "bar", Role::Purse},
    {Block_, nullptr, Role::Block},
    {Object_, "fx effect ani anim animation particle mask blocker cover bg background", Role::None},
    {Object_, "redpoint redmark", Role::Dot},
    {Object_, "discount sell sale", Role::Sale},
    {Object_, nullptr, Role::Slot},
};

Role roleOf(const Field& f, Kind kind) {
    if (f.Has("template prefab")) return Role::Sample;
    if (kind != Text_ && f.Has("red") && f.Has("point mark dot")) return Role::Dot;
    for (const Hint& h : hints) {
        if (h.kind != kind || (h.words && !f.Has(h.words))) continue;
        if (h.role == Role::Purse && Words::PictureOf(f.stem).empty()) continue;
        if (h.role == Role::Price && f.Has("org origin original old")) return Role::OldPrice;
        if (h.role == Role::Caption && f.Has("buy")) return Role::Price;
        return h.role;
    }
    return Role::None;
}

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
    std::map<std::string, int> times;
    for (Field& f : fields)
        for (auto& w : f.stem) ++times[w];
    for (Field& f : fields)
        for (auto& w : f.stem) {
            if (w.size() < 6 || times[w] > 1) continue;
            for (auto& [other, count] : times)
                if (count > 1 && oneEditAway(w, other)) {
                    w = other;
                    break;
                }
        }
}
}  // namespace

List<std::string> Without(const List<std::string>& words, const char* some) {
    List<std::string> rest;
    for (auto& w : words)
        if (!isAny(w, some)) rest.push_back(w);
    return rest;
}

bool Field::Has(const char* anyOf) const {
    return std::any_of(words.begin(), words.end(), [&](auto& w) { return isAny(w, anyOf); });
}

bool Field::Visible() const {
    if (!node || !node->ActiveItself()) return false;
    if (auto text = node->Get<Text>()) return !text->Shown().empty();
    if (auto image = node->Get<Image>()) return image->texture || !image->Shown().empty();
    if (role == Role::Button) return true;
    auto visible = [](const Field& f) { return f.Visible(); };
    return inside.empty() ? role != Role::None : std::any_of(inside.begin(), inside.end(), visible);
}

Use Field::ButtonUse() const {
    if (Has("rv video watch ad")) return Use::Video;
    if (Has("buy purchase pay")) return Use::Buy;
    if (Has("play confirm start ok go get claim receive use sure continue login choose restart next collect"))
        return Use::Primary;
    return Use::Second;
}

Field Named(const SceneObject& o) {
    Field f{
        const_cast<SceneObject*>(&o), Words::Split(std::string_view(o.name).substr(0, o.name.find('['))), {}, {}, {}};
    f.stem = Without(f.words, kinds);
    return f;
}

bool IsArranged(const SceneObject& o) {
    Rect* r = engine::rectOf(o);
    return r && r->arranged;
}

List<Field> FieldsOf(const SceneObject& o) {
    List<Field> fields;
    for (const Ref<SceneObject>& child : o.Children()) {
        if (!IsArranged(*child)) continue;
        Field f = Named(*child);
        Kind kind = kindOf(*child);
        f.role = roleOf(f, kind);
        if (kind == Object_ || kind == Button_) f.inside = FieldsOf(*child);
        if (f.role == Role::Slot && f.inside.size() == 1) f.role = f.inside[0].role, f.words = f.inside[0].words;
        fields.push_back(std::move(f));
    }
    mendTypos(fields);
    return fields;
}
}  // namespace layout
