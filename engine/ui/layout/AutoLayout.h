#pragma once
#include "engine/ui/layout/Field.h"
#include "engine/ui/layout/Layout.h"

// Arranges the nodes that no template gives a place, by their names and kinds, and draws what belongs around them: a
// panel with a ribbon, cards, the faces of buttons. `look` says as what its object is shown:
//
//   dialog     a panel in the middle of the screen
//   card       a widget or a group among others; cell: one of many; row: of a list
//   button, close, help, more, option, purse
//   touch      nothing to see: a button that lies over what it chooses
class AutoLayout : public Layout {
public:
    PROP(std::string, look) = "card";
    bool small = false;  // a button among many or in a card: whoever places it says so
    layout::Fit fit;

private:
    layout::Cell Plan() const override;
    bool OwnSize() const override { return look != "dialog" && !Frame().arranged; }
    bool Hit(Vector2 point) const override { return look == "touch" || Layout::Hit(point); }
    mutable List<layout::Field> fields_;  // found when they are first needed
    mutable bool known_ = false;
};

namespace engine {
// For a new object from a template: nodes without a place get their owners, their order and what is hidden at first.
void arrange(SceneObject& root, const std::string& look);
}  // namespace engine
