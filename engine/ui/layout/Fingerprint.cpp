/*
 * Condenses the state of an object and all it walks below it into two numbers: one for which nodes
 * there are, one for what they hold. The walk takes each node's components before its children,
 * and noteFor picks for each component the function that mixes in its values. Both numbers depend
 * on the order of the walk, so nodes that trade places change the print.
 */
#include "engine/ui/layout/Fingerprint.h"

#include <unordered_map>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/layout/AutoLayout.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace layout {
namespace {
// Each step builds on the one before, so the order of the values counts. The added 1 matters for
// zeros: a print and a hash that are both 0 give 1, so even such a value leaves a trace.
template <class... T> void mix(uint64_t& print, const T&... values) {
    ((print = (print ^ std::hash<T>()(values)) * 0x9E3779B97F4A7C15 + 1), ...);
}

void note(uint64_t& print, const Text& c) { mix(print, c.IsEnabled(), c.Shown(), c.style, c.fontSize); }
void note(uint64_t& print, const Image& c) { mix(print, c.IsEnabled(), c.Shown(), bool(c.texture)); }
// Only whether there is something to call matters, as in Field::Visible, not what it is.
void note(uint64_t& print, const Button& c) { mix(print, c.interactable, c.handler.empty(), bool(c.onClick)); }
void note(uint64_t& print, const Toggle& c) { mix(print, c.isOn); }
void note(uint64_t& print, const Slider& c) { mix(print, c.Part()); }
// Focus counts because the cursor is drawn as part of the text.
void note(uint64_t& print, const InputField& c) { mix(print, c.text, c.placeholder, c.IsFocused()); }
void note(uint64_t& print, const ScrollRect& c) { mix(print, c.horizontal); }
void note(uint64_t& print, const AutoLayout& c) { mix(print, c.look, c.shaded); }
void note(uint64_t& print, const LayoutGroup& c) {
    mix(print, c.flow, c.columns, c.spacing.x, c.spacing.y, c.cellSize.x, c.cellSize.y);
}
void note(uint64_t& print, const Rect& c) {
    if (!c.arranged) mix(print, c.size.x, c.size.y);  // of the others it is the result
}

using Note = void (*)(uint64_t&, const Component&);
// The cast is tested once, on a first component of the class; the function returned then casts
// without a test, so it may be used only for components of that same type.
template <class T> Note noteAs(const Component& c) {
    Note as = [](uint64_t& print, const Component& any) { note(print, static_cast<const T&>(any)); };
    return dynamic_cast<const T*>(&c) ? as : nullptr;
}
Note noteFor(const Component& c) {  // none for a class that does not matter
    static std::unordered_map<const engine::ComponentType*, Note> known;
    // The empty entry goes in first, so a class that does not matter is remembered too and not
    // tested again.
    auto [i, isNew] = known.try_emplace(&c.Type(), nullptr);
    if (!isNew) return i->second;
    for (Note n :
         {noteAs<Text>(c), noteAs<Image>(c), noteAs<Button>(c), noteAs<Toggle>(c), noteAs<Slider>(c),
          noteAs<InputField>(c), noteAs<ScrollRect>(c), noteAs<AutoLayout>(c), noteAs<LayoutGroup>(c), noteAs<Rect>(c)})
        if (n) i->second = n;
    return i->second;
}

void add(const SceneObject& o, Fingerprint& print) {
    for (Component* c : o.Components())
        if (Note n = noteFor(*c)) n(print.contents, *c);
    if (o.ChildCount() == 0 || o.Get<ListView>()) return;  // a list's rows come and go, and it stays as large as it is
    mix(print.nodes, o.ChildCount());
    for (int i = 0; i < o.ChildCount(); ++i) {
        Ref<SceneObject> child = o.Child(i);
        mix(print.nodes, child->id);
        // Inactive children are walked like the others; switching one on or off changes the
        // contents and leaves the nodes as they are.
        mix(print.contents, child->ActiveItself());
        add(*child, print);
    }
}
}  // namespace

Fingerprint FingerprintOf(const SceneObject& o) {
    Fingerprint print;
    add(o, print);
    return print;
}
}  // namespace layout
