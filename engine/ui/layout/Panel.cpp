// A dialog: a panel in the middle of the screen.
#include "engine/ui/layout/Column.h"
#include "engine/ui/layout/Looks.h"
#include "engine/view/Screen.h"
#include "engine/view/Words.h"

namespace layout {
namespace {
// Relies on the order of Role between Line and Frame. The stem must not be empty, since Has reads
// its first or last word.
bool isPart(const Field& f) { return f.role >= Role::Line && f.role <= Role::Frame && !f.stem.empty(); }

// Three or more different fields that share their first or last word, one of them a picture, are about one thing.
struct Family {
    std::string word;
    bool last = false;

    bool Has(const Field& f) const { return isPart(f) && (last ? f.stem.back() : f.stem.front()) == word; }
    int Size(const Pile& pile) const {
        // Counts different stems, so two fields with the same stem are one: house, house name and
        // house level make 3, enough for a family.
        List<Name> names;
        for (auto f : pile.Left())
            if (Has(*f) && !names.Contains(f->stem)) names.push_back(f->stem);
        return names.Count();
    }
};

// Last words count for twins only: "imgHouseLocal" and "imgHouseSvr".
List<Family> familiesIn(const Pile& pile) {
    List<Family> byFirst, byLast;
    auto add = [&](List<Family>& to, const Family& family) {
        bool known = std::any_of(to.begin(), to.end(), [&](auto& x) { return x.word == family.word; });
        if (!known && family.Size(pile) >= 3) to.push_back(family);
    };
    for (auto f : pile.Left()) {
        if (f->role != Role::Picture || f->stem.empty()) continue;
        add(byFirst, {f->stem.front(), false});
        add(byLast, {f->stem.back(), true});
    }
    // A single family by last word does not make twins, so first words then decide.
    return byLast.size() > 1 ? byLast : byFirst;
}

Cell card(Pile pile, const std::string& caption, Fit fit) {
    Cell c = Column(pile, Column::inCard, fit).Build();
    if (!caption.empty()) c.cells.insert(c.cells.begin(), Words(caption, "heading"));
    return Skinned(std::move(c), "@card", {36, fit.Shrunk(30)});
}

// Each family is a card with its buttons. What is left becomes the first card, when it has a picture too.
std::vector<Cell> takeCards(Pile& pile, Fit fit) {
    List<Family> families = familiesIn(pile);
    // families[0] is only reached after the check for an empty list on the next line. Without a
    // picture outside the first family nothing is split: one family that holds all pictures stays
    // in the panel.
    auto isOtherPicture = [&](const Field& f) { return f.role == Role::Picture && !families[0].Has(f); };
    if (families.empty() || pile.CountIf(isOtherPicture) == 0) return {};
    std::vector<Cell> cards;
    for (const Family& family : families) {
        // What is taken leaves the pile, so a field that fits two families goes to the earlier
        // one.
        Fields members = pile.TakeIf(
            [&](const Field& f) { return family.Has(f) || (f.role == Role::Button && f.stem.Contains(family.word)); });
        cards.push_back(card(pile.With(members), Words::CaptionOf({family.word}), fit));
    }
    if (pile.Count(Role::Picture) == 0) return cards;
    Fields rest = pile.TakeIf([](const Field& f) {
        return (f.role >= Role::Line && f.role <= Role::Frame) || (f.role == Role::Button && f.ButtonUse() == Use::Buy);
    });
    cards.insert(cards.begin(), card(pile.With(rest), {}, fit));
    return cards;
}

// A class's own way to close ("TryToClose") knows better than the one that all dialogs have.
const Field* takeClose(Pile& pile) {
    const Field* own =
        pile.TakeFirst([](const Field& f) { return f.role == Role::Close && f.node->name != "OnClose"; });
    return own ? own : pile.TakeFirst(Role::Close);
}

// Gets its own copy of the subject, because it takes fields out of the pile and AsDialog calls it
// several times. Title, close and help go first, so that they do not count among the contents
// below.
Cell panel(Subject s, bool halves, float listHeight) {
    const Field *title = s.pile.TakeFirst(Role::Title), *close = takeClose(s.pile),
                *help = s.pile.TakeFirst(Role::Help);
    bool onlyWords = s.pile.CountIf([](const Field& f) { return !f.IsText() && !f.IsButton(); }) == 0;
    Column column(s.pile, Column::inPanel, s.fit);
    column.cards = takeCards(s.pile, s.fit);
    column.halves = halves;
    column.listHeight = listHeight;
    if (onlyWords && s.pile.Count(Role::Button) <= 3) column.picture = s.self.picture;
    Cell all = column.Build();

    Name name = Without(s.self.stem, "common main game");
    Cell ribbon = Ribbon(title ? Show(title, "title") : Words(Words::CaptionOf(name), "title"));
    if (ribbon.size.x > 0) {
        Cell below;  // its lower half
        // Together with the gap after it this makes 44: a gap of 18 leaves 26. It never falls
        // below 1.
        below.size = {1, std::max(1.f, 44 - all.gap.y)};
        all.cells.insert(all.cells.begin(), std::move(below));
    }
    // A ribbon 600 wide makes the panel at least 930, which leaves 165 on either side of it for
    // the corners.
    all.least = {std::max(860.f, ribbon.size.x + 330), 460};
    all.Hang({.5f, 1}, {0, -12}, std::move(ribbon));
    all.Hang({1, 1}, {-22, -22}, Show(close, Fit{.as = "close"}));
    all.Hang({0, 1}, {22, -22}, Show(help, Fit{.as = "round"}));
    return Skinned(std::move(all), "@panel", {72, s.fit.squeeze > 0 ? 50.f : 60.f});
}
}  // namespace

Cell Ribbon(Cell title) {
    title.most = 900;
    title.Measure();
    // An empty title gives a cell of width 0, by which panel knows that there is no ribbon.
    // Otherwise a title 200 wide gives 450, and one of 500 gives 680.
    if (title.measured.x <= 0) return {};
    float width = std::max(300.f, title.measured.x + 30) + 150;
    Cell ribbon = Skinned(Line(Cell::Stack, 0, {std::move(title)}), "@ribbon");
    ribbon.size = {width, 98};
    return ribbon;
}

Panel AsDialog(const Subject& subject, bool shaded) {
    Subject s = subject;
    Cell screen = Line(Cell::Stack, 0);
    if (shaded) {
        Cell shade;
        shade.piece.kind = Piece::Shade;
        shade.size = Screen::world.Size() * 2;  // the dialog grows as it opens
        screen.Hang({.5f, .5f}, {}, std::move(shade));
    }
    screen.Cover(Touch(s.pile.TakeFirst(Role::Backdrop)));
    Fields purses = s.pile.Take(Role::Purse);

    // The ribbon needs room above the panel, its lip below.
    const Vector2 room{1700, purses.empty() ? 970.f : 880.f};
    struct Attempt {
        int squeeze;
        bool halves;
    };
    auto attempt = [&](Attempt a) {
        s.fit.squeeze = a.squeeze;
        constexpr float tallestList = 660, lowestList = 380;  // a list takes the height that is left
        Panel p;
        auto plan = [&](float listHeight) {
            p.cell = panel(s, a.halves, listHeight);
            p.cell.most = room.x;
            p.cell.Measure();
        };
        plan(tallestList);
        // With 1100 measured and room for 970, the list shrinks from 660 to 530 and the panel is
        // planned again. Below 380 it does not go; the zoom makes up for the rest.
        if (float over = p.cell.measured.y - room.y; over > 0 && s.pile.Count(Role::List) > 0)
            plan(std::max(lowestList, std::floor(tallestList - over)));
        p.zoom = std::min({1.f, room.x / p.cell.measured.x, room.y / p.cell.measured.y});
        return p;
    };
    constexpr Attempt attempts[] = {{0, false}, {1, false}, {0, true}, {2, false}, {1, true}, {2, true}, {3, true}};
    Attempt best = attempts[0];
    Panel p{{}, 0};
    // Stops at the first attempt that fits unzoomed. Otherwise the largest zoom wins, and of equal
    // ones the earlier, because the comparison is strict.
    for (float largest = 0; const Attempt& a : attempts) {
        p = attempt(a);
        if (p.zoom > largest) {
            largest = p.zoom;
            best = a;
        }
        if (p.zoom >= 1) break;
    }
    if (p.zoom < 1) p = attempt(best);  // anew: the fields keep what the last attempt told them

    // The zoom applies to the whole, so the screen is measured in unzoomed units: a height of 1080
    // at 0.8 gives a `top` of 675. `lowest` is how far the panel may sink with 30 left below it.
    float top = Screen::height / p.zoom / 2, lowest = top - p.cell.measured.y / 2 - 30;
    // Purses stand 300 apart around the middle: two at -150 and 150, three at -300, 0 and 300.
    float x = 150 * static_cast<float>(1 - purses.Count());
    for (auto f : purses) screen.Hang({.5f, .5f}, {std::exchange(x, x + 300), top - 62}, Show(f, Fit{.as = "purse"}));
    screen.Hang({.5f, .5f}, {0, -std::min(purses.empty() ? 16.f : 60.f, lowest)}, std::move(p.cell));
    return {std::move(screen), p.zoom};
}
}  // namespace layout
