// What stands in a dialog, in a list or at the edge of the screen.
#include "engine/core/Text.h"
#include "engine/ui/layout/Column.h"
#include "engine/ui/layout/Looks.h"
#include "engine/view/Words.h"

namespace layout {
namespace {
bool isTouch(const Field& f) { return f.IsTouch(); }
bool isButton(const Field& f) { return f.IsButton(); }

// Puts the contents of a pile on a card. The touch field is taken out before the column is built,
// since it may count as a button too and would compete for a place among them; it is laid over the
// finished content instead. Marks and the close button are hung on after that.
Cell onCard(Subject& s, const Column::Sizes& sizes, Vector2 padding) {
    const Field* touch = s.pile.TakeFirst(isTouch);
    Column column(s.pile, sizes, s.fit);
    if (s.pile.CountIf([](const Field& f) { return f.role >= Role::Option; }) == 0) column.picture = s.self.picture;
    Cell all = column.Build();
    const char* skin = s.pile.Count(Role::Tick) > 0 ? "@card.chosen" : "@card";
    all.Cover(Touch(touch));
    HangMarks(all, s.pile);
    all.Hang({1, 1}, {-10, -10}, Show(s.pile.TakeFirst(Role::Close), Fit{0, true, "close"}));
    return Skinned(std::move(all), skin, padding);
}

// As many of its last words as fit below a tile.
std::string shortCaption(Name name) {
    while (name.size() > 1 && Characters(Words::CaptionOf(name)).size() > 4) name.RemoveAt(0);
    // The caption has at most four characters here unless a single word is left: that one is kept
    // however long it is.
    return Words::CaptionOf(name);
}

// A widget that is only buttons, or only what holds others, needs no card around it.
bool needsCard(const Pile& pile) {
    // Rests on the order of the roles: those before Dot ask for a card, as does Option. One list
    // is enough to go without, whatever else is there.
    return pile.CountIf([](const Field& f) { return f.role < Role::Dot || f.role == Role::Option; }) > 0 &&
           pile.Count(Role::List) == 0;
}
}  // namespace

Cell AsCard(Subject s) {
    if (!needsCard(s.pile)) {
        // An empty pile counts as only buttons too, 0 being equal to 0, and so gets the sizes of a
        // panel.
        bool onlyButtons = s.pile.CountIf(isButton) == s.pile.Left().Count();
        return Column(s.pile, s.pile.Count(Role::List) > 0 || onlyButtons ? Column::inPanel : Column::inCard, s.fit)
            .Build();
    }
    return onCard(s, Column::inCard, {34, s.fit.Shrunk(30)});
}

Cell AsCell(Subject s) {
    if (s.pile.IsTiny() && needsCard(s.pile)) return onCard(s, Column::inCell, {s.fit.Shrunk(22), s.fit.Shrunk(18)});
    // What is not tiny is squeezed at least once. A squeeze of 0 becomes 1, and the padding of 30
    // in AsCard shrinks to 30 * 0.8 = 24; a squeeze of 2 stays and gives 18.
    s.fit.squeeze = std::max(1, s.fit.squeeze);
    return AsCard(std::move(s));
}

// What it is on the left, what it has and does on the right.
Cell AsRow(Subject s) {
    // Cells are added in reading order, so each take both picks a field and fixes its place in the
    // row. The general rules further down, for whatever texts and buttons are left, must stay
    // behind the special ones, which would otherwise find nothing.
    Pile& pile = s.pile;
    Cell all = Line(Cell::Row, 22);
    const Field* touch = pile.TakeFirst(isTouch);
    for (auto f : pile.TakeIf([](const Field& x) { return x.IsText() && HasAny(x.stem, "rank index order"); })) {
        Cell place = Line(Cell::Stack, 0, {Show(f, "value")});
        place.least.x = 64;
        all.Add(std::move(place));
    }
    // A picture brings its count along: for the stem "gem", a line "x3" belongs to it if its own
    // stem is "gem" once "count" is dropped. Frames are not matched by name, so the first picture
    // gets them all. The picture itself has left the pile already and is added by hand.
    auto takePicture = [&](const Field* f) {
        Fields parts = pile.TakeIf([&](const Field& x) {
            bool counts = x.role == Role::Count || (x.role == Role::Line && IsNumber(x.Shown()));
            return x.role == Role::Frame || (counts && Without(x.stem, "count") == f->stem);
        });
        parts.push_back(f);
        Pile own = pile.With(parts);
        return Column(own, Column::inCell, Fit{1}).Pictures();
    };
    if (const Field* first = pile.TakeFirst(Role::Picture)) all.Add(takePicture(first));

    Cell names = Line(Cell::Column, 4);
    names.align.x = 0;
    for (auto f : pile.TakeIf([](const Field& x) { return x.role == Role::Title || (x.IsText() && x.Has("name")); }))
        names.Add(Show(f, names.cells.empty() ? "hud" : "small"));
    // A body text becomes the "label" only if no title or name came before it.
    for (auto f : pile.Take(Role::Body)) names.Add(Show(f, names.cells.empty() ? "label" : "small"));
    names.Add(Column(pile, Column::inCard, {}).Bars());
    for (auto f : pile.Take(Role::Progress)) names.Add(Show(f, "small"));
    for (auto f : pile.TakeIf([](const Field& x) { return x.role == Role::Foot || x.role == Role::Clock; }))
        names.Add(Show(f, "tiny"));
    names.yields = names.grow = true;
    all.cells.push_back(std::move(names));

    while (const Field* f = pile.TakeFirst(Role::Picture)) all.Add(takePicture(f));
    for (auto f : pile.TakeIf([](const Field& x) { return x.IsText(); })) {
        Cell icon = f->picture.empty() ? Cell() : Picture(f->picture, {46, 46});
        all.Add(Line(Cell::Row, 8, {std::move(icon), Show(f, f->role == Role::OldPrice ? "old" : "hud")}));
    }
    for (auto f : pile.TakeIf([](const Field& x) { return x.role >= Role::Option || x.role == Role::Switch; }))
        all.Add(Show(f, Fit{2, true, f->role == Role::Block ? "cell" : ""}));
    for (auto f : pile.TakeIf(isButton)) all.Add(Show(f, Fit{1, true}));
    all.Add(Show(pile.TakeFirst(Role::Tick), Vector2{60, 60}));
    all.Cover(Touch(touch));
    HangMarks(all, pile);
    all.least = {640, 116};
    return Skinned(std::move(all), "@card", {28, 14});
}

Cell AsPurse(Subject s) {
    Cell all = Line(Cell::Row, 12);
    all.size.y = 68;
    all.least.x = 236;
    for (auto f : s.pile.TakeIf([](const Field& x) { return x.IsText(); }))
        all.Add(Show(f, all.cells.empty() ? "hud" : "tiny"));
    const Field* icon = s.pile.TakeFirst(Role::Picture);
    constexpr Vector2 size{88, 88};
    // The icon is 88 high and the pill 68, so it stands out over the edge. The picture falls back
    // from the field to the widget itself and then to the coin.
    all.Hang({0, .5f}, {8, 0},
             icon ? Show(icon, size) : Picture(s.self.picture.empty() ? "coin" : s.self.picture, size));
    all.Hang({1, .5f}, {-14, 0}, Show(s.pile.TakeFirst(isButton), Fit{.as = "more"}));
    return Skinned(std::move(all), "@pill", {56, 0});
}

// An entry of a menu: its picture on a plate, its name or its time over the lower edge.
Cell AsTile(Subject s) {
    const Field *icon = s.pile.TakeFirst(Role::Picture), *text = s.pile.TakeFirst([](auto& f) { return f.IsText(); });
    constexpr Vector2 size{92, 92};
    Cell all = Skinned(Line(Cell::Stack, 0), "@plate");
    all.size = {116, 116};
    all.Hang({.5f, .5f}, {0, 6},
             icon ? Show(icon, size) : Picture(s.self.picture.empty() ? "gift" : s.self.picture, size));
    // A text field wins; without one the caption is made from the widget's own stem.
    all.Hang({.5f, 0}, {0, 0}, text ? Show(text, "white") : Words(shortCaption(s.self.stem), "white"));
    all.Cover(Touch(s.pile.TakeFirst(isButton)));
    HangMarks(all, s.pile);
    return all;
}

// The player: a face, and the level in a star.
Cell AsPortrait(Subject s) {
    // The first text in the pile is taken for the level, whatever its role, so the order of the
    // fields counts.
    const Field *face = s.pile.TakeFirst(Role::Picture), *level = s.pile.TakeFirst([](auto& f) { return f.IsText(); });
    Cell all = Skinned(Line(Cell::Stack, 0), "@plate");
    all.size = {124, 124};
    all.Add(face ? Show(face, Vector2{96, 96}) : Picture("avatar", {96, 96}));
    if (level) {
        Cell star = Skinned(Line(Cell::Stack, 0, {Show(level, "badge")}), "star");
        star.size = {76, 76};
        all.Hang({1, 0}, {-10, 10}, std::move(star));
    }
    all.Cover(Touch(s.pile.TakeFirst(isButton)));
    HangMarks(all, s.pile);
    return all;
}
}  // namespace layout
