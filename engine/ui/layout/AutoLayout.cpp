#include "engine/ui/layout/AutoLayout.h"

#include "engine/data/Json.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animation.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollRect.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/layout/Composer.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Words.h"

using layout::Cell;
using layout::Field;
using layout::Role;

TYPE_NAME(AutoLayout, "AutoLayout");

static Cell round(const char* skin, float size, Cell sign) {
    Cell c = layout::Line(Cell::Stack, 0, {std::move(sign)});
    c.piece = {layout::Piece::Picture, skin, {}};
    c.size = {size, size};
    return c;
}

static Cell option(const SceneObject& o) {
    if (auto toggle = o.Get<Toggle>()) return layout::Picture(toggle->isOn ? "@on" : "@off", {132, 68});
    if (auto slider = o.Get<Slider>()) {
        constexpr float length = 420, knob = 64;
        float at = (length - knob) * slider->Part();
        Cell all = layout::Line(Cell::Stack, 0, {layout::Picture("@track", {length, 30})});
        all.size = {length, 68}, all.align = {0, .5f};
        if (at > 0) all.Add(layout::Picture("@bar", {at + knob / 2, 22}));
        all.Hang({0, .5f}, {at + knob / 2, 0}, layout::Picture("@round.quiet", {knob, knob}));
        return all;
    }
    auto field = o.Get<InputField>();
    bool empty = field->text.empty() && !field->IsFocused();
    std::string shown = empty ? field->placeholder : field->text + (field->IsFocused() ? "|" : "");
    Cell line = layout::Line(Cell::Row, 0, {layout::Words(shown, empty ? "small" : "hud")});
    line.piece = {layout::Piece::Picture, "@well", {}};
    line.size = {420, 84}, line.padding = {28, 0}, line.align = {0, .5f};
    return line;
}

Cell AutoLayout::Plan() const {
    if (!known_) fields_ = layout::FieldsOf(*object), known_ = true;
    layout::Composer composer(*object, fields_, fit);
    if (look == "dialog") return composer.Dialog();
    if (look == "cell") return composer.One();
    if (look == "row") return composer.Row();
    if (look == "purse") return composer.Purse();
    if (look == "button") return composer.Button(small);
    if (look == "close") return round("@round.danger", 96, layout::Picture("@cross", {96, 96}));
    if (look == "help") return round("@round.second", 96, layout::Words("?", "button.second"));
    if (look == "more") return round("@round.primary", 54, layout::Picture("@plus", {54, 54}));
    if (look == "touch") return {};
    if (look == "option") return option(*object);
    return composer.Card();
}

namespace engine {
namespace {
// Nodes of a template file that say nothing about their place, and all that were made from marks.
bool hasPlace(const SceneObject& o) {
    if (!o.props) return false;
    for (const char* key : {"position", "scale", "rotation", "size", "anchorMin", "anchorMax", "children"})
        if (o.props->contains(key)) return true;
    return false;
}

bool hasParts(const SceneObject& o) {  // a widget, or a group of fields
    if (o.Get<ScrollRect>()) return false;
    for (Component* c : o.Components()) {
        auto& marks = c->Type().marks;
        auto isPart = [](const MarkedField& f) { return f.kind->what != Kind::Value; };
        auto isClick = [](const MarkedCall& m) { return m.isClick; };
        if (std::any_of(marks.fields.begin(), marks.fields.end(), isPart) ||
            std::any_of(marks.calls.begin(), marks.calls.end(), isClick))
            return true;
    }
    return o.Components().size() <= 1 && o.ChildCount() > 0;  // only its rectangle
}

std::string lookOf(const SceneObject& o) {
    List<std::string> words = Words::Split(o.name);
    if (o.name.find('[') != std::string::npos || words.Contains("template") || words.Contains("prefab")) return "cell";
    return words.Contains("bar") && !Words::PictureOf(words).empty() ? "purse" : "card";
}

void setLook(SceneObject& o, const std::string& look) { o.GetOrAdd<AutoLayout>()->look = look; }

// "boostersSellText" belongs into "boostersSellRoot": who hides the one hides the other.
void giveOwners(const List<Field>& fields) {
    auto continues = [](const List<std::string>& name, const List<std::string>& stem, size_t n) {
        return n > 0 && n <= name.size() &&
               std::equal(stem.begin(), stem.begin() + static_cast<ptrdiff_t>(n), name.begin());
    };
    for (const Field& f : fields) {
        if (f.role <= Role::Dot || f.role >= Role::Option || f.role == Role::Close || f.role == Role::Help) continue;
        const Field* owner = nullptr;
        size_t longest = 0;
        for (const Field& o : fields) {
            bool canOwn = (o.role == Role::Slot || o.role == Role::Sale) && !o.node->Get<Text>() && o.node != f.node;
            size_t n = o.stem.size();
            if (canOwn && !continues(f.stem, o.stem, n)) n = n > 2 && continues(f.stem, o.stem, n - 1) ? n - 1 : 0;
            if (canOwn && f.role == Role::Button && n == 0 && f.ButtonUse() == layout::Use::Video &&
                o.ButtonUse() == layout::Use::Video)
                n = 1;
            if (canOwn && n > longest) owner = &o, longest = n;
        }
        if (owner) f.node->SetParent(owner->node);
    }
}

void buttonsOf(const List<Field>& fields, List<Field>& all) {
    for (const Field& f : fields) {
        if (f.role == Role::Button) all.push_back(f);
        buttonsOf(f.inside, all);
    }
}

// A price is the face of the button that costs it, a button's text that of the button.
void giveFaces(const List<Field>& fields) {
    List<Field> buttons;
    buttonsOf(fields, buttons);
    for (const Field& f : fields) {
        if (f.role != Role::Button) giveFaces(f.inside);
        if ((f.role != Role::Price && f.role != Role::Caption) || buttons.empty()) continue;
        auto fits = [&](const Field& b) {
            int shared = 0;
            for (auto& w : layout::Without(f.stem, "price buy cost current")) shared += b.stem.Contains(w) ? 10 : 0;
            return shared + (f.role == Role::Price ? static_cast<int>(b.ButtonUse()) : 0);
        };
        const Field* best = &buttons[0];
        for (const Field& b : buttons)
            if (fits(b) > fits(*best)) best = &b;
        if (f.role == Role::Caption || fits(*best) > 1) f.node->SetParent(best->node);
    }
}

// A field and a method of the same name are one button.
void giveHandlers(const List<Field>& fields) {
    List<Field> buttons;
    buttonsOf(fields, buttons);
    for (const Field& f : buttons)
        for (const Field& h : buttons) {
            Ref<Button> method = f.node && h.node && f.stem == h.stem ? h.node->Get<Button>() : nullptr;
            if (!method || method->handler != h.node->name) continue;
            Ref<Button> button = f.node->GetOrAdd<Button>();
            if (!button->handler.empty()) continue;
            button->handler = method->handler;
            button->onlyUnheard = true;
            Destroy(h.node);
        }
}

// What code shows in its time, and all but the first of several states.
void hide(const List<Field>& fields) {
    constexpr auto states =
        "normal hard super full non empty red gray grey lock locked unlock off active inactive claimed "
        "finished finish expired connect disconnect done not enough common un selected choosed";
    for (size_t i = 0; i < fields.size(); ++i) {
        const Field& f = fields[i];
        hide(f.inside);
        bool later = f.role == Role::Sample || f.role == Role::Dot || f.Has("mask blocker cover fx effect");
        for (size_t j = 0; j < i && !later && f.role != Role::Button && f.role != Role::Block; ++j)
            later = fields[j].role == f.role && fields[j].stem != f.stem && fields[j].node->ActiveItself() &&
                    layout::Without(fields[j].stem, states) == layout::Without(f.stem, states);
        if (later && !f.node->Get<Animation>()) f.node->SetActive(false);
    }
}

void sort(SceneObject& o, List<Field> fields) {  // what lies over pictures comes after them
    auto rank = [](const Field& f) {
        static constexpr Role order[] = {Role::None,   Role::Slot,   Role::Picture, Role::Bar,   Role::Block,
                                         Role::Button, Role::Option, Role::Line,    Role::Count, Role::Sale,
                                         Role::Tick,   Role::Dot,    Role::Purse,   Role::Help,  Role::Close};
        auto i = std::find(std::begin(order), std::end(order), f.role);
        return i == std::end(order) ? std::find(std::begin(order), std::end(order), Role::Line) : i;
    };
    std::stable_sort(fields.begin(), fields.end(), [&](auto& a, auto& b) { return rank(a) < rank(b); });
    for (const Field& f : fields) f.node->SetParent(&o);
}

void fillIn(const List<Field>& fields) {
    for (const Field& f : fields) {
        fillIn(f.inside);
        if (auto image = f.node->Get<Image>()) {
            if (f.role == Role::Picture) image->placeholder = Words::PictureOf(f.words);
            if (f.role == Role::Tick) image->placeholder = "tick";
            if (f.role == Role::Bar) image->placeholder = "@bar";
        }
        if (auto text = f.node->Get<Text>(); text && f.role == Role::Title)
            text->placeholder = Words::CaptionOf(layout::Without(f.stem, "title common main game"));
        if (f.node->Get<Button>())
            setLook(*f.node, f.role == Role::Close ? "close" : f.role == Role::Help ? "help" : "button");
        if (f.role == Role::Option) setLook(*f.node, "option");
        if (f.role == Role::Slot && f.Has("parent container content list grid layout") && f.node->ChildCount() == 0) {
            auto group = f.node->GetOrAdd<LayoutGroup>();
            group->flow = LayoutFlow::Grid, group->fit = true;
        }
    }
}
}  // namespace

static void arrangeBelow(SceneObject& o, const std::string& look) {
    for (const Ref<SceneObject>& child : o.Children()) {
        if (hasPlace(*child)) continue;
        child->GetOrAdd<Rect>()->arranged = true;
        if (hasParts(*child)) arrangeBelow(*child, lookOf(*child));
    }
    giveOwners(layout::FieldsOf(o));
    giveHandlers(layout::FieldsOf(o));
    giveFaces(layout::FieldsOf(o));
    List<Field> fields = layout::FieldsOf(o);
    if (fields.empty()) return;
    fillIn(fields);
    hide(fields);
    sort(o, fields);
    setLook(o, look);
}

void arrange(SceneObject& root, const std::string& look) {
    arrangeBelow(root, look);
    auto all = root.Get<AutoLayout>();
    if (!all) return;
    if (look == "dialog") all->Frame().Fill();
    all->Rebuild();
}
}  // namespace engine
