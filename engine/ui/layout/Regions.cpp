// A whole screen: names choose a region at its edges, and the middle stays free for the room or the garden.
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/AutoLayout.h"
#include "engine/ui/layout/Column.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/layout/Looks.h"
#include "engine/view/Screen.h"

namespace layout {
namespace {
// What belongs to another mode of the same screen waits until code shows it.
constexpr std::string_view otherModes = "festival event pet palace tournament challenge ticket like gohome shortcut";
constexpr std::string_view noElement = "mark tip mask cover bg fx anim parent layer container element image name desc";

bool isMenu(const Field& f) { return f.Has("left right bottom down") && f.Has("menu button"); }

// The first line that fits says how a button, a widget or a plain object looks. Others with a picture are tiles.
constexpr std::pair<std::string_view, const char*> looks[] = {
    {"head avatar portrait", "portrait"},
    {"coin gem energy ticket currency", "purse"},
    {"setting", "round"},
    {"play match start", "play"},
};

const char* lookOf(const Field& f) {
    // The order of the lines decides when several fit: a stem with both "coin" and "play" becomes
    // a purse.
    for (auto& [words, look] : looks)
        if (HasAny(f.stem, words)) return look;
    return f.picture.empty() || f.role == Role::Block ? nullptr : "tile";
}

bool looksLike(const Field& f, const char* look) {
    Ref<AutoLayout> layout = f.node->Get<AutoLayout>();
    return layout && layout->look == look;
}

// A row or a column that keeps to an edge or a corner.
void addRegion(Cell& screen, Vector2 edge, Vector2 margin, Cell content) {
    // The stretched region covers the screen, and edge places the content in it: {0, 0} is the
    // lower left corner, {1, 1} the upper right.
    Cell region = Line(Cell::Stack, 0, {std::move(content)});
    region.stretch = true;
    region.align = edge;
    region.padding = margin;
    screen.Add(std::move(region));
}
}  // namespace

bool HasMenus(const List<Field>& fields) {
    // isMenu would also accept "button", so the word "menu" is asked for once more. One menu alone
    // is not enough.
    return std::count_if(fields.begin(), fields.end(), [](auto& f) { return f.Has("menu") && isMenu(f); }) >= 2;
}

void GiveScreenLooks(const List<Field>& fields) {
    for (const Field& f : fields) {
        // What stands under a parent with a layout is left to that layout, and under an inactive
        // parent nothing is touched. Every field needs a parent here, as it is read without a
        // check.
        bool isOwned = f.node->Parent()->Get<AutoLayout>() || !f.node->Parent()->ActiveItself();
        if (isOwned || f.role == Role::Sample || f.role == Role::Floating) continue;
        // No continue follows: what is hidden here can still get its look below and has it when it
        // is shown.
        if (f.Has(otherModes) && !f.IsText() && !f.IsButton() && !f.Has("parent")) f.node->SetActive(false);
        bool isElement = f.IsPlain() || f.role == Role::Button || f.role == Role::Block || f.role == Role::Purse;
        if (!isElement || IsDrawn(*f.node) || isMenu(f) || f.Has(noElement) ||
            (f.Has("root") && f.node->ChildCount() == 0))
            continue;
        if (const char* look = lookOf(f)) AutoLayout::Suggest(*f.node, look);
    }
}

void GiveMenus(const List<Field>& fields) {
    for (const Field& f : fields) {
        if (!isMenu(f) || (!f.IsPlain() && f.role != Role::Slot)) continue;
        Ref<LayoutGroup> menu = f.node->GetOrAdd<LayoutGroup>();
        // The lower edge wins over a side: a menu named with "left" and "bottom" runs as a row.
        menu->flow = f.Has("bottom down") ? LayoutFlow::Row : LayoutFlow::Column;
        menu->spacing = {36, 40};
    }
}

// Takes fields from the pile region by region, and the order of the takes is part of the rules: a
// field goes to the first region that asks for it, and column.Build() comes last for what remains
// in the middle. Moving a block can change which region gets a field that fits two.
Cell AsScreen(Subject s) {
    Pile& pile = s.pile;
    auto row = [&](float gap, auto which, Fit fit = {}) {
        Cell c = Line(Cell::Row, gap);
        for (auto f : pile.TakeIf(which)) c.Add(Show(f, fit));
        return c;
    };
    auto look = [](const char* name) { return [=](const Field& f) { return looksLike(f, name); }; };
    auto menu = [](const char* side, bool below) {
        return [=](const Field& f) { return f.role == Role::Slot && f.Has(side) && f.Has("bottom down") == below; };
    };
    auto isCorner = [](const Field& f) { return f.role == Role::Help || looksLike(f, "round"); };
    Column column(pile, Column::inPanel, {});

    Cell screen = Line(Cell::Stack, 0);
    constexpr Vector2 margin{36, 28};
    // Taken before the portraits, though the purses are added after them. Their number must be
    // read for titleHasRoom before the cell is moved away.
    Cell purses = row(66, [](const Field& f) { return f.role == Role::Purse || looksLike(f, "purse"); });
    purses.padding = {30, 24};
    bool titleHasRoom = purses.cells.size() <= 1;
    addRegion(screen, {0, 1}, margin, Line(Cell::Row, 40, {row(20, look("portrait")), std::move(purses)}));
    addRegion(screen, {1, 1}, margin,
              Line(Cell::Row, 20,
                   {row(20, isCorner, Fit{.as = "round"}), Show(pile.TakeFirst(Role::Close), Fit{.as = "close"})}));

    // A slot with "right" and "bottom" must be taken here, as the lower left region further down
    // takes any slot with "bottom" that is left. One with "left" and "bottom" does end up there,
    // because menu("left", false) refuses it.
    addRegion(screen, {1, 0}, margin, Line(Cell::Row, 40, {row(36, menu("right", true)), row(36, look("play"))}));
    addRegion(screen, {0, 1}, {40, 230}, row(30, menu("left", false)));
    addRegion(screen, {1, 1}, {40, 180}, row(30, menu("right", false)));
    addRegion(screen, {0, 0}, {40, 44},
              Line(Cell::Row, 36, {row(36, look("tile")), row(36, menu("bottom down", true))}));

    Cell top = Line(Cell::Column, 20, {Ribbon(Show(pile.TakeFirst(Role::Title), "title")), column.Clocks()});
    top.Add(Show(pile.TakeFirst([](const Field& f) { return f.role == Role::Picture && f.Has("logo"); }),
                 Vector2{1012, 381}));
    // With two purses or more the title moves down from 36 to 150, to clear their row.
    addRegion(screen, {.5f, 1}, {0, titleHasRoom ? 36.f : 150.f}, std::move(top));

    Cell bottom = Line(Cell::Column, 18, {column.Bars()});
    for (auto f : pile.TakeIf([](const Field& x) { return x.IsText(); }))
        bottom.Add(Show(f, f->role == Role::Body ? "tip" : "white"));
    bottom.Add(column.Buttons());
    bottom.most = 900;
    addRegion(screen, {.5f, 0}, margin, std::move(bottom));

    Cell middle = column.Build();
    middle.most = 1400;
    addRegion(screen, {.5f, .5f}, {}, std::move(middle));
    return screen;
}
}  // namespace layout
