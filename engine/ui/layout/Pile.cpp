/*
 * Gives the layout rules one shared supply of fields to draw from. A Pile starts with the visible
 * fields, less those that repeat an earlier one, and each Take removes what it returns, so rules
 * that run first choose first and a taken field is not offered again. The Show functions turn a
 * field into a cell and pass the wanted style or fit on to its node.
 */
#include "engine/ui/layout/Pile.h"

#include "engine/ui/Text.h"
#include "engine/ui/layout/AutoLayout.h"

namespace layout {
static bool contains(const Name& all, const Name& some) { return SharedWords(some, all) == some.Count(); }

// Two that stand for the same: templates that people draw have them in one place.
static bool areRivals(const Field& a, const Field& b) {
    if (a.role != b.role || a.IsButton() || a.role == Role::Block || a.role == Role::Slot) return false;
    if (a.role == Role::List) return a.stem == b.stem;
    if (a.index != b.index || a.node->name == b.node->name) return false;
    // States of one thing differ in their state words alone, so the stems are compared without
    // those. Switches are compared this way even when their stems are equal.
    if (a.role == Role::Switch || a.stem != b.stem)
        if (Without(a.stem, states) == Without(b.stem, states)) return true;
    bool saysTheSame = !a.Shown().empty() && a.Shown() == b.Shown();
    if (!saysTheSame) return false;
    Name x = Without(a.stem, states), y = Without(b.stem, states);
    return a.stem == b.stem || (!x.empty() && !y.empty() && (contains(x, y) || contains(y, x)));
}

Pile::Pile(const List<Field>& all) : all_(&all) {
    // left_ is asked while it is being filled, so a field is compared with those already kept: the
    // first in the list wins, and a hidden one keeps nobody out.
    for (const Field& f : all)
        if (f.Visible() && CountIf([&](const Field& earlier) { return areRivals(earlier, f); }) == 0)
            left_.push_back(&f);
}

Pile Pile::With(Fields some) const {
    Pile part = *this;
    // all_ stays that of the whole, so HasAnywhere still sees all fields. Nothing is removed from
    // this pile: take the fields out of it first, or they can be placed twice.
    part.left_ = std::move(some);
    return part;
}

Fields Pile::Take(Role role) {
    return TakeIf([=](const Field& f) { return f.role == role; });
}
const Field* Pile::TakeFirst(Role role) {
    return TakeFirst([=](const Field& f) { return f.role == role; });
}
int Pile::Count(Role role) const {
    return CountIf([=](const Field& f) { return f.role == role; });
}

Cell Show(const Field* f, const char* style) {
    if (!f) return {};
    if (auto text = f->node->Get<Text>()) text->suggestedStyle = style;
    return Of(f->node);
}

Cell Show(const Field* f, Vector2 size) { return f ? Of(f->node, size) : Cell(); }

Cell Show(const Field* f, Fit fit) {
    if (!f) return {};
    if (auto layout = f->node->Get<AutoLayout>()) layout->fit = fit;
    if (f->role != Role::Slot) return Of(f->node);
    for (auto& child : f->node->Children())
        if (auto layout = child->Get<AutoLayout>()) layout->fit.squeeze = fit.squeeze;
    return Of(f->node);
}

Cell Touch(const Field* button) { return Show(button, Fit{.as = "touch"}); }

bool Pile::IsTiny() const {
    auto isLarge = [](const Field& f) {
        // Rests on the order of the roles: Option and those after it count as large.
        return f.role == Role::Body || f.role == Role::Bar || f.role >= Role::Option || (f.IsButton() && !f.IsTouch());
    };
    return CountIf(isLarge) == 0 && CountIf([](const Field& f) { return f.IsText(); }) <= 2;
}

std::string CurrencyOf(const Field& price) {
    if (price.role != Role::Price || !IsNumber(price.Shown())) return {};
    return price.picture == "coin" || price.picture == "ticket" ? price.picture : "gem";
}

bool IsNumber(const std::string& text) {
    return text.find_first_not_of("0123456789,./+-x% ") == text.npos && text.find_first_of("0123456789") != text.npos;
}
}  // namespace layout
