// What is done once for a new object: its nodes become the tree that a person would have built.
#include "engine/ui/Animation.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/AutoLayout.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/layout/Looks.h"

using namespace layout;

namespace {
constexpr std::string_view containers = "parent container content list grid layout";

// The template says where it stands, or where something in it does.
bool hasPlace(const SceneObject& o) {
    if (Says(o, "position") || Says(o, "anchorMin") || Says(o, "anchorMax")) return true;
    if (IsDrawn(o)) return false;
    if (Says(o, "size") || Says(o, "scale") || Says(o, "rotation")) return true;
    List<Ref<SceneObject>> children = o.Children();
    return std::any_of(children.begin(), children.end(), [](auto& child) { return hasPlace(*child); });
}

bool isWidget(const SceneObject& o) {
    auto isPart = [](const engine::MarkedField& f) { return f.kind->what != engine::Kind::Value; };
    auto isClick = [](const engine::MarkedCall& m) { return m.isClick; };
    return std::any_of(o.Components().begin(), o.Components().end(), [&](Component* c) {
        auto& marks = c->Type().marks;
        return std::any_of(marks.fields.begin(), marks.fields.end(), isPart) ||
               std::any_of(marks.calls.begin(), marks.calls.end(), isClick);
    });
}

// A plain object that the template gives children only owns them, unless it names a look.
bool onlyOwns(const SceneObject& o) {
    return Says(o, "children") && !Says(o, "look") && !isWidget(o) && !o.Get<Button>() && !o.Get<Layout>() &&
           o.name.find('[') == o.name.npos;
}

std::string lookOf(const SceneObject& o) {
    Field f = Named(o);
    if (o.Get<Button>() && (f.Has("button") || !isWidget(o))) return "button";
    if (f.Has("switch toggle")) return "switch";
    return f.index >= 0 || f.Has("template") ? "cell" : "card";
}

// ---- who owns what ----
bool begins(const Name& name, const Name& with, size_t count) {
    return count > 0 && count <= name.size() && std::equal(with.data(), with.data() + count, name.data());
}
bool ends(const Name& name, const Name& with) {
    return !with.empty() && with.size() <= name.size() && std::equal(with.rbegin(), with.rend(), name.rbegin());
}

// Code fills and empties it, so nothing else may lie in it.
bool isContainer(const Field& f, const List<Field>& all) {
    auto isItsSample = [&](const Field& x) { return x.role == Role::Sample && x.stem == f.stem && f.words.size() > 1; };
    return f.Has(containers) || std::any_of(all.begin(), all.end(), isItsSample);
}

// "boostersSellText" belongs into "boostersSellRoot": who hides the one hides the other. The claim counts 10 for each
// word of the stem and, between equals, 1 for each word of the whole name; 0: there is none.
int claim(const Field& owner, const Field& f) {
    if (owner.words == Name{"root"}) return f.role == Role::Note ? 0 : 1;
    if (owner.index != f.index) return 0;
    Name stem = Without(owner.stem, "flag");
    size_t n = stem.size();
    int kindred = SharedWords(owner.words, f.words);
    if (f.IsButton()) {  // an object and a method that share their words are one button
        Name own = Without(stem, "normal channel"), other = Without(f.stem, "watch");
        bool same = !own.empty() && (own == other || (owner.Has("button") && SharedWords(own, other) > 0));
        return same ? 10 + kindred : 0;
    }
    if (begins(f.stem, stem, n) || (f.role < Role::Option && ends(f.stem, stem))) return 10 * stem.Count() + kindred;
    bool lastWordIsFree = n > 2 || (n == 2 && HasAny({stem[0]}, states));  // "hardLevelGo" owns "hardTitle"
    return lastWordIsFree && begins(f.stem, stem, n - 1) ? 10 * (stem.Count() - 1) : 0;
}

void giveOwners(const List<Field>& fields) {
    List<const Field*> owners;
    for (const Field& f : fields) {
        bool isEffect = f.Has("fx anim mask cover bg reddot") || f.role == Role::Switch;
        if (f.IsPlain() && !isEffect && f.role != Role::Sample && !isContainer(f, fields)) owners.push_back(&f);
    }
    for (const Field& f : fields) {
        const Field* best = nullptr;
        int strongest = 0, equals = 0;
        for (const Field* owner : owners) {
            bool mayOwn = owner != &f && f.role != Role::Sample && (!f.IsPlain() || owner->words == Name{"root"});
            int strength = mayOwn && owner->node->Parent() == f.node->Parent() ? claim(*owner, f) : 0;
            if (strength > strongest) {
                best = owner;
                strongest = strength;
                equals = 0;
            }
            equals += strength == strongest;
        }
        bool isTorn = f.IsButton() && equals > 1;  // whichever of them is shown, it must work
        if (best && !isTorn) f.node->SetParent(best->node);
    }
}

// A field and a method of the same name are one button.
void giveHandlers(const List<Field>& fields) {
    for (const Field& f : fields)
        for (const Field& h : fields) {
            if (!f.node || !h.node || !f.IsButton() || !h.IsButton() || f.stem != h.stem) continue;
            Ref<Button> button = f.node->Get<Button>(), method = h.node->Get<Button>();
            if (!button || !method || !button->handler.empty() || method->handler != h.node->name) continue;
            button->handler = method->handler;
            button->onlyUnheard = true;
            Destroy(h.node);
        }
}

// How well a price, a caption or a red dot suits a button. 0: not at all.
int suits(const Field& f, const Field& button) {
    int shared = SharedWords(Without(f.stem, "price cost current"), button.stem);
    int use = static_cast<int>(button.ButtonUse());
    if (f.role == Role::Dot) return shared;
    if (button.role != Role::Button) return 0;
    if (f.role == Role::Price) return shared > 0 || use >= static_cast<int>(Use::Primary) ? 10 * shared + use : 0;
    bool works = button.node->Get<Button>() && !button.node->Get<Button>()->handler.empty();
    return 1 + 10 * shared + 4 * works + use;
}

// A price is the face of the button that costs it, a button's text that of the button.
void giveFaces(const List<Field>& fields) {
    for (const Field& f : fields) {
        if (f.role != Role::Price && f.role != Role::Caption && f.role != Role::Dot) continue;
        Ref<SceneObject> moved = f.node;  // with the owners that own nothing else
        int depth = f.depth;
        for (; depth > 1 && moved->Parent()->ChildCount() == 1; --depth) moved = moved->Parent();
        const Field* best = nullptr;
        for (const Field& b : fields) {
            bool buysIt = f.role == Role::Price && b.ButtonUse() == Use::Buy;
            bool mayHold = b.IsButton() && b.node->Get<Button>() && (buysIt || b.node->IsBelow(moved->Parent()));
            if (mayHold && suits(f, b) > (best ? suits(f, *best) : 0)) best = &b;
        }
        if (best) moved->SetParent(best->node);
    }
}

// A widget that has the face of a button, or a tick, but no method for it, gets the button of the dialog.
void lendButtons(const List<Field>& fields) {
    for (const Field& widget : fields) {
        if (widget.role != Role::Block || widget.index >= 0 || IsDrawn(*widget.node)) continue;
        List<Field> inside = FieldsOf(*widget.node);
        auto has = [&](auto which) { return std::any_of(inside.begin(), inside.end(), which); };
        auto lend = [&](auto which) {
            auto isFree = [&](const Field& b) {
                return b.role == Role::Button && b.node->Parent() == widget.node->Parent();
            };
            auto button = std::find_if(fields.begin(), fields.end(), [&](auto& b) { return isFree(b) && which(b); });
            if (button != fields.end()) button->node->SetParent(widget.node);
        };
        if (has([](auto& f) { return f.IsButton(); })) continue;
        if (has([](auto& f) { return f.IsText() && f.Has("button"); }))
            lend([](const Field& b) { return b.ButtonUse() >= Use::Primary; });
        if (has([](auto& f) { return f.role == Role::Tick && f.Has("check"); }))
            lend([](const Field& b) { return b.Has("check"); });
        giveFaces(FieldsOf(*widget.node));
    }
}

// ---- places that code fills ----
void makeSlot(SceneObject& o) {
    Ref<LayoutGroup> group = o.GetOrAdd<LayoutGroup>();
    if (!Says(o, "flow")) group->flow = LayoutFlow::Grid;
    group->fit = true;
}

// Copies are mostly made beside their sample: there they must find a place, and nothing else.
void giveHolder(const Field& sample) {
    Ref<SceneObject> holder = SceneObject::Make(sample.node->name + "s", sample.node->Parent());
    holder->SetSiblingIndex(sample.node->SiblingIndex());
    holder->Add<Rect>()->arranged = true;
    makeSlot(*holder);
    sample.node->SetParent(holder);
}

// "scrollRect" moves "contentRoot".
void giveContent(const Field& list, const List<Field>& fields) {
    Ref<ScrollRect> scroll = list.node->Get<ScrollRect>();
    if (!scroll || scroll.as<ListView>() || !scroll->content || Says(*list.node, "children")) return;
    auto fits = [&](const Field& f) {
        if (f.role != Role::Slot || !IsArranged(*f.node) || f.node->ChildCount() > 0) return 0;
        return 2 + 4 * SharedWords(f.stem, list.stem) + 2 * f.Has("content") - f.Has("parent");
    };
    auto best = std::max_element(fields.begin(), fields.end(), [&](auto& a, auto& b) { return fits(a) < fits(b); });
    if (fits(*best) > 0) {
        Destroy(scroll->content->object);
        scroll->content = best->node->Get<Rect>();
        scroll->content->arranged = false;
        best->node->SetParent(list.node);
    }
    makeSlot(*scroll->content->object);
    Ref<LayoutGroup> group = scroll->content->object->Get<LayoutGroup>();
    group->padding = {12, 14};
    if (scroll->horizontal) {
        group->flow = LayoutFlow::Row;
        group->even = true;
    }
}

void giveSlots(SceneObject& o) {
    for (const Field& f : FieldsOf(o)) {
        bool isAnchor = f.Has("fx anim mask cover bg fly bubble pos anchor");
        bool isEmpty = f.IsPlain() && f.role == Role::None && f.node->ChildCount() == 0;
        if ((isEmpty && !isAnchor && (f.Has(containers) || f.Has("root node"))) || f.role == Role::Slot)
            makeSlot(*f.node);
        if (f.role == Role::Sample) {
            f.node->SetActive(false);
            giveHolder(f);
        }
    }
    List<Field> fields = FieldsOf(o);
    for (const Field& f : fields)
        if (f.role == Role::List) giveContent(f, fields);
}

// ---- how they look at first ----
void dress(const Field& f, bool withPictures) {
    if (IsDrawn(*f.node) && f.role != Role::Floating) return;
    if (auto image = f.node->Get<Image>(); image && image->placeholder.empty()) {
        if (f.role == Role::Picture && withPictures) image->placeholder = f.picture;
        if (f.role == Role::Tick) image->placeholder = "tick";
        if (f.role == Role::Dot) image->placeholder = "@badge";
        if (f.role == Role::Bar) {
            image->placeholder = "@bar";
            image->Rectangle().pivot.x = 0;
        }  // code may set its width
    }
    bool isSign = f.IsPlain() && f.role > Role::Floating;
    if (isSign) AutoLayout::Suggest(*f.node, "sign");
    if (f.role == Role::Option && !f.node->Get<AutoLayout>()) AutoLayout::Suggest(*f.node, "option");
    if (f.IsButton() && !f.node->Get<AutoLayout>()) AutoLayout::Suggest(*f.node, "button");

    bool comesLater = (isSign && f.role != Role::Switch) || f.role == Role::Dot || f.role == Role::Floating ||
                      (!f.IsButton() && f.Has("mask cover fx"));
    if (comesLater && !f.node->Get<Animation>() && !Says(*f.node, "active")) f.node->SetActive(false);
}

// What lies over others comes after them.
int layerOf(const Field& f) {
    constexpr Role fromBehind[] = {Role::Backdrop, Role::None,    Role::Spare, Role::Slot,  Role::List,
                                   Role::Frame,    Role::Picture, Role::Bar,   Role::Block, Role::Switch,
                                   Role::Option,   Role::Line,    Role::Button};
    auto i = std::find(std::begin(fromBehind), std::end(fromBehind), f.IsText() ? Role::Line : f.role);
    return 2 * static_cast<int>(i - std::begin(fromBehind)) + (f.IsButton() && !f.IsTouch()) +
           (f.role == Role::Floating);
}

void stack(SceneObject& o, const List<Field>& fields) {
    List<std::pair<int, Ref<SceneObject>>> layers;
    for (const Ref<SceneObject>& child : o.Children()) {
        int layer = -1;
        for (const Field& f : fields)
            if (f.node == child || f.node->IsBelow(child)) layer = std::max(layer, layerOf(f));
        if (layer < 0) continue;
        layers.push_back({layer, child});
        if (!child->Get<Layout>() && !child->Get<ScrollRect>()) stack(*child, fields);
    }
    std::stable_sort(layers.begin(), layers.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (auto& [layer, child] : layers) child->SetParent(&o);
}

// Also what it has just been given lies in its buttons and widgets.
void dressAll(SceneObject& o, bool withPictures) {
    List<Field> fields = FieldsOf(o);
    for (const Field& f : fields) {
        dress(f, withPictures);
        if (f.node->Get<AutoLayout>()) dressAll(*f.node, true);
    }
    stack(o, fields);
}

// The regions lie over what the template has drawn. Layers that code fills are as large as the screen.
SceneObject& giveRegions(SceneObject& o) {
    for (const Field& f : FieldsOf(o)) {
        if (!f.IsPlain() || !f.Has("parent layer") || f.depth > 1) continue;
        f.node->Get<Rect>()->arranged = false;
        f.node->Get<Rect>()->Fill();
    }
    List<Ref<SceneObject>> children = o.Children();
    Ref<SceneObject> regions = SceneObject::Make("regions", &o);
    regions->Add<Rect>()->Fill();
    for (const Ref<SceneObject>& child : children)
        if (IsArranged(*child)) child->SetParent(regions);
    return *regions;
}

void arrangeBelow(SceneObject& o, std::string look);

void adopt(SceneObject& o) {
    List<Ref<SceneObject>> children = o.Children();
    auto asksForPlace = [](auto& child) { return !hasPlace(*child) && !IsDrawn(*child); };
    if (!IsArranged(o) && !Says(o, "look") && std::none_of(children.begin(), children.end(), asksForPlace)) return;
    for (const Ref<SceneObject>& child : children) {
        if (hasPlace(*child)) continue;
        child->GetOrAdd<Rect>()->arranged = true;
        if (IsDrawn(*child) || child->Get<ScrollRect>()) continue;
        if (onlyOwns(*child) || child->Get<LayoutGroup>())
            adopt(*child);
        else if (child->ChildCount() > 0 || Says(*child, "look"))
            arrangeBelow(*child, lookOf(*child));
    }
}

// A widget to which the template gives a place and a look, and no more.
void arrangePlaced(SceneObject& o) {
    for (const Ref<SceneObject>& child : o.Children()) {
        if (!hasPlace(*child)) continue;
        if (Says(*child, "look")) arrangeBelow(*child, lookOf(*child));
        arrangePlaced(*child);
    }
}

void arrangeBelow(SceneObject& whole, std::string look) {
    adopt(whole);
    if (look == "dialog" && HasMenus(FieldsOf(whole))) {
        look = "screen";
        Destroy(whole.Find("OnClose"));  // nothing lies behind such a screen
    }
    SceneObject& o = look == "screen" ? giveRegions(whole) : whole;
    giveHandlers(FieldsOf(o));
    List<Field> fields = FieldsOf(o);
    if (fields.empty() && !Says(whole, "look")) return;
    giveOwners(fields);
    lendButtons(FieldsOf(o));
    if (look == "screen") GiveScreenLooks(fields);
    if (look != "button") giveFaces(FieldsOf(o));
    giveSlots(o);
    if (look == "screen") GiveMenus(FieldsOf(o));
    dressAll(o, look != "screen");
    AutoLayout::Suggest(o, look);
}
}  // namespace

void engine::arrange(SceneObject& root, const std::string& look) {
    arrangePlaced(root);
    arrangeBelow(root, look);
    Ref<SceneObject> regions = root.Find("regions");
    Ref<AutoLayout> all = (regions ? *regions : root).Get<AutoLayout>();
    if (!all) return;
    if (look == "dialog" || look == "screen") root.GetOrAdd<Rect>()->Fill();
    all->Rebuild();
}
