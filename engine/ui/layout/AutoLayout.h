#pragma once
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/Pile.h"

// Arranges the nodes that no template gives a place, by their names and kinds, and draws what belongs around them: a
// panel with a ribbon, cards, the faces of buttons. `look` says as what its object is shown:
//
//   dialog     a panel in the middle of the screen; screen: regions at its edges
//   card       a widget or a group among others; cell: one of many; row: of a list
//   tile       an entry of a menu; purse: what the player owns of a currency; portrait: the player
//   button, close, round, more, play, option, switch
//   sign       what a plain object stands for: a lock, a red dot, "loading"
//   touch      nothing to see: a button that lies over what it chooses
class AutoLayout : public Layout {
public:
    PROP(std::string, look) = "card";
    PROP(bool, shaded) = false;  // a dialog that darkens what lies behind it, and keeps touches off it
    layout::Fit fit;             // whoever places it says so

    static void Suggest(SceneObject& o, const std::string& look);  // unless its template names one
    const List<layout::Field>& Fields() const;
    bool ShowsAnything() const;
    Vector2 PreferredSize(float width = 0) const override;

private:
    std::string_view shownAs() const { return fit.as.empty() ? look : fit.as; }
    layout::Cell Plan() const override;
    bool OwnSize() const override;
    bool IsOutdated() override;
    void Arranged(const layout::Cell& all) override;
    bool Hit(Vector2 point) const override;
    void follow() const;

    // Planning is much work: all of this is kept until something below changes.
    struct Measured {
        layout::Fit fit;
        float width;
        Vector2 size;
    };
    mutable uint64_t nodes_ = 0, contents_ = 0;  // fingerprints
    mutable layout::Field self_;
    mutable List<layout::Field> fields_;
    mutable List<Measured> measured_;
    mutable std::optional<Measured> arranged_;
    mutable float zoom_ = 1;
};

namespace engine {
// For a new object from a template: nodes without a place get their owners, their order and what is hidden at first.
void arrange(SceneObject& root, const std::string& look);
}  // namespace engine
