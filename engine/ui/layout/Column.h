#pragma once
#include "engine/ui/layout/Pile.h"

namespace layout {
// One thing below the other, in the order in which players look: what it is, how it looks, what it does, what it costs.
class Column {
public:
    struct Sizes {
        float picture, gap, bar, body;       // the last two are widths
        const char *heading, *value, *text;  // styles
    };
    static constexpr Sizes inPanel{250, 28, 712, 860, "heading", "value", "body"};
    static constexpr Sizes inCard{190, 14, 380, 460, "heading", "value", "small"};
    static constexpr Sizes inCell{112, 4, 140, 200, "label", "label", "tiny"};

    Column(Pile& pile, const Sizes& sizes, Fit fit) : pile_(pile), sizes_(sizes), fit_(fit) {}

    std::string picture;      // when no field is one
    std::vector<Cell> cards;  // beside those of its widgets
    bool halves = false;      // in two columns, for what is too tall

    float listHeight = 0;  // 0: as the fit says

    Cell Build();

    // For those who put things in another order.
    Cell Pictures();
    Cell Bars();
    Cell Clocks();
    Cell Buttons();

private:
    bool isPanel() const { return &sizes_ == &inPanel; }
    float gap() const { return std::max(4.f, sizes_.gap - 4 * static_cast<float>(fit_.squeeze)); }
    Cell content();
    Cell tabs();
    Cell choices();
    Cell framed(const Field* picture, float size, const Fields& others);
    void addLines(Cell& into, bool pictured);
    Cell options();
    Cell option(const Field& first);
    void addWells(Cell& into);
    Cell lists(bool horizontal);
    Cell widgets();
    bool isHeader() const { return isPanel() && !halves && pile_.Count(Role::List) > 0; }  // above a list: keeps low

    Pile& pile_;
    const Sizes& sizes_;
    Fit fit_;
};

void HangMarks(Cell& on, Pile& pile);  // ticks, locks and red dots, in its corners
}  // namespace layout
