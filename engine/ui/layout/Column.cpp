/*
 * Turns a pile of sorted fields into one tree of cells standing below one another, for panels,
 * cards and small cells. Build() goes from top to bottom, and its helpers take fields out of the
 * shared pile, so whoever asks first decides where a field is shown. What is being built is told
 * by the address of the Sizes handed in: a copy of inPanel would not count as a panel. Pictures(),
 * Bars(), Clocks() and Buttons() draw on the same pile when they are called on their own.
 */
#include "engine/ui/layout/Column.h"

#include "engine/core/Text.h"
#include "engine/ui/ListView.h"
#include "engine/ui/layout/AutoLayout.h"
#include "engine/view/Words.h"

namespace layout {
namespace {
constexpr float halfWidth = 730;

// Two columns of about the same height.
Cell halved(Cell all) {
    // The loop reads the heights that this leaves in the cells, so it has to come first.
    all.Measure(halfWidth);
    size_t cut = 1;
    float above = 0, best = all.measured.y;
    // Tries a cut before every cell but the first and keeps the one whose taller side is lowest.
    // With cells of 300, 200 and 100, gaps of 20 and 640 in all, a cut at 1 gives 320 and 320, a
    // cut at 2 gives 540 and 100, so 1 stays. A single cell goes to the left, and the right stays
    // empty.
    for (size_t i = 1; i < all.cells.size(); ++i) {
        above += all.cells[i - 1].measured.y + all.gap.y;
        if (float taller = std::max(above, all.measured.y - above); taller < best) {
            best = taller;
            cut = i;
        }
    }
    Cell left = Line(Cell::Column, all.gap.y), right = left;
    for (size_t i = 0; i < all.cells.size(); ++i) (i < cut ? left : right).Add(std::move(all.cells[i]));
    left.most = 900;
    return Line(Cell::Row, 40, {std::move(left), std::move(right)});
}

// Stretching gives wells that stand below one another the same width, however little one of them
// holds. Lists hand in an empty caption.
Cell well(const std::string& caption, Cell inside, Vector2 padding) {
    Cell c = Line(Cell::Column, 10, {Words(caption, "hud"), std::move(inside)});
    c.stretch = true;
    return Skinned(std::move(c), "@well", padding);
}

// Without the words for what kind of option it is.
Name settingOf(const Field& f) { return Without(f.stem, "toggle slider switch input field off"); }

// Widgets of one name, and all single ones that are no more than a picture with its count.
bool areAlike(const Field& a, const Field& b) {
    // A numbered widget is not tiny, whatever its size. One with a layout of its own is judged by
    // its fields, the others by a measured width below 200.
    auto isTiny = [](const Field& f) {
        Ref<AutoLayout> layout = f.node->Get<AutoLayout>();
        return f.index < 0 && (layout ? Pile(layout->Fields()).IsTiny() : SizeOf(*f.node, 0).x < 200);
    };
    // Two single blocks of 150 and 180 without layouts are alike under different names; at 150 and
    // 250 they need the same stem.
    return a.role == Role::Block && b.role == Role::Block && (a.stem == b.stem || (isTiny(a) && isTiny(b)));
}

// The largest is the tallest: its width comes along even if another item is wider. Zero means that
// the height is unknown, for a ListView as for an empty list, and lists() then falls back on fixed
// heights.
Vector2 itemSizeOf(const ScrollRect& scroll) {  // of the largest; rows that are used again are not asked
    Vector2 largest;
    if (dynamic_cast<const ListView*>(&scroll)) return largest;
    for (auto& item : scroll.content->object->Children())
        if (Vector2 size = SizeOf(*item, 0); item->ActiveItself() && size.y > largest.y) largest = size;
    return largest;
}

// The first layout found inside speaks for the whole slot. An empty slot counts as one for cells,
// so it gets a well too.
bool holdsCells(const Field& slot) {
    List<Ref<AutoLayout>> inside = slot.node->GetBelow<AutoLayout>();
    return inside.empty() || inside[0]->look == "cell" || inside[0]->look == "row";
}
}  // namespace

Cell Column::Build() {
    // Asked before content() runs, which takes the titles out of the pile.
    bool untitled = pile_.Count(Role::Title) == 0;
    Cell all = Line(Cell::Column, gap(), {tabs()}), upper = content();
    // Just the upper part is cut in two. Tabs, lists that run across, prices and buttons keep the
    // full width above and below both halves.
    if (halves)
        all.Add(halved(std::move(upper)));
    else
        for (Cell& c : upper.cells) all.Add(std::move(c));
    all.Add(lists(true));
    // The space at the end takes the spare height and pushes price and buttons to the bottom.
    // Without a title a second one on top shares that height, so the content stands in the middle.
    // The buttons must still be in the pile when they are counted here.
    if (!isPanel() && !all.cells.empty() && pile_.Count(Role::Button) > 0) {  // cards have their buttons at one height
        if (untitled) all.cells.insert(all.cells.begin(), Space());
        all.cells.push_back(Space());
    }
    for (auto f : pile_.Take(Role::OldPrice)) all.Add(Show(f, "old"));
    for (auto f : pile_.Take(Role::Price)) {
        std::string currency = CurrencyOf(*f);
        all.Add(Line(Cell::Row, 10, {currency.empty() ? Cell() : Picture(currency, {50, 50}), Show(f, sizes_.value)}));
    }
    all.Add(Buttons());
    for (auto f : pile_.Take(Role::Caption)) all.Add(Show(f, sizes_.text));
    Cell feet = Line(isPanel() ? Cell::Row : Cell::Column, isPanel() ? 40 : 2);
    for (auto f : pile_.Take(Role::Foot)) feet.Add(Show(f, isPanel() ? "small" : sizes_.text));
    all.Add(std::move(feet));
    return all;
}

// The order of the calls is the order of the claims; the order of the Adds is what players see.
// The two differ for chips and settings, which are built early and stand further down.
Cell Column::content() {
    Cell all = Line(Cell::Column, gap());
    // In a header the titles stay in the pile, and addLines() shows them among the values to save
    // height.
    if (!isHeader())
        for (auto f : pile_.Take(Role::Title)) all.Add(Show(f, sizes_.heading));
    Cell chips = choices(), settings = options();  // first: they take their own pictures and buttons
    Cell pictures = Pictures();
    // Has to be read before the cell is moved away on the next line.
    bool pictured = !pictures.cells.empty();
    all.Add(std::move(pictures));
    addLines(all, pictured);
    for (auto f : pile_.Take(Role::Body)) {
        Cell c = Show(f, sizes_.text);
        c.most = sizes_.body;
        all.Add(std::move(c));
    }
    all.Add(Line(isHeader() ? Cell::Row : Cell::Column, gap(), {Bars(), Clocks()}));
    all.Add(std::move(chips));
    all.Add(std::move(settings));
    addWells(all);
    // After addWells(), which has taken the blocks that come in groups; what is left here are the
    // single ones.
    all.Add(widgets());
    // isHeader() counts the lists that are still in the pile. Taken any earlier, they would make
    // the titles, lines and bars above fall back to the tall arrangement.
    all.Add(lists(false));
    // A list that runs across is still in the pile here and gets the note hung over it later, in
    // Build(). Otherwise the next note stands in the column itself.
    if (pile_.Count(Role::List) == 0) all.Add(Show(pile_.TakeFirst(Role::Note)));
    return all;
}

Cell Column::tabs() {
    Cell row = Line(Cell::Row, 16);
    row.even = true;
    for (auto f : pile_.Take(Role::Tab)) row.Add(Show(f, Fit{fit_.squeeze, true, {}}));
    return row;
}

// ---- pictures ----
// With its frame, its count at the lower right and what it saves at the upper right.
Cell Column::framed(const Field* f, float size, const Fields& others) {
    bool large = size > 140;
    Name name = f ? f->stem : Name();
    auto takeOwn = [&](Role role) {  // the one that has most of its name, unless another picture has more
        auto isOwn = [&](const Field& x) {
            // A tie is no reason to wait, so a count that shares no word with any picture goes to
            // the first one that asks. With the pictures "coin" and "gem", a "gemCount" is left
            // alone by the coin, because the gem shares more words with it.
            auto suitsBetter = [&](const Field* other) {
                return SharedWords(x.stem, other->stem) > SharedWords(x.stem, name);
            };
            // A count has to fit on the corner of the picture. Longer ones that are not numbers
            // stay in the pile, and addLines() shows them as lines.
            bool isShort = role != Role::Count || IsNumber(x.Shown()) || Characters(x.Shown()).size() <= 4;
            return x.role == role && isShort && std::none_of(others.begin(), others.end(), suitsBetter);
        };
        return pile_.TakeFirst(isOwn);
    };
    // A number whose stem is exactly that of the picture comes before any field with the role of a
    // count.
    const Field* count =
        pile_.TakeFirst([&](const Field& x) { return x.role == Role::Line && x.stem == name && IsNumber(x.Shown()); });
    if (!count) count = takeOwn(Role::Count);

    Cell c = Line(Cell::Stack, 0);
    // The fixed size keeps the rays, which are 1.42 times as large, from taking room in the grid.
    c.size = {size, size};
    if (const Field* frame = takeOwn(Role::Frame)) {
        c.Add(Show(frame, c.size));
        // From here on size is that of the picture inside its frame, and the corners move in with
        // it. The style of the count follows too: 112 becomes about 87, which means "number3"
        // instead of "number". What counts as large was settled before.
        size *= 0.78f;
    } else if (large) {
        c.Add(Picture("@rays", c.size * 1.42f));
    }
    c.Add(f ? Show(f, Vector2{size, size}) : Picture(picture, {size, size}));
    const char* style = large ? "number2" : size > 95 ? "number" : "number3";
    c.Hang({1, 0}, {size * .1f, large ? 34 : size * .13f}, Show(count, style), {1, .5f});
    c.Hang({1, 1}, {size * (large ? .3f : .2f), -size * .04f}, Show(takeOwn(Role::Sale), "sale"), {1, .5f});
    return c;
}

Cell Column::Pictures() {
    Fields pictures = pile_.Take(Role::Picture);
    // Frames stand in for pictures when there are none. Otherwise they stay in the pile, where
    // framed() looks for them.
    if (pictures.empty()) pictures = pile_.Take(Role::Frame);

    // Two to four pictures get 0.7 of the size, more get 0.45. Unshrunk, two in a card have 190 *
    // 0.7 = 133, and five in a cell would have 50, which is raised to 64.
    float share = pictures.size() > 4 ? 0.45f : pictures.size() > 1 ? 0.7f : 1;
    float size = std::round(std::max(64.f, fit_.Shrunk(sizes_.picture) * share));
    Cell grid = Line(Cell::Grid, size * 0.3f);
    grid.columns = pictures.Count();
    for (auto f : pictures) grid.Add(framed(f, size, pictures));
    if (pictures.empty() && !picture.empty()) grid.Add(framed(nullptr, size, {}));
    return grid;
}

// A picture with a tick of its own can be chosen: "boosterIcon", "boosterCount", "boosterCheckIcon".
Cell Column::choices() {
    auto chooses = [](const Field& f) { return f.role == Role::Button && HasAny(f.stem, "check choose"); };
    Cell row = Line(Cell::Row, 16);
    // Goes over a list of its own, because the body takes fields out of the pile.
    for (auto f : Fields(pile_.Left())) {
        Name name = f->stem;
        // A chip uses up one of these buttons. Once they run out, the pictures that are left go to
        // Pictures() like any other.
        if (f->role != Role::Picture || name.empty() || !pile_.CountIf(chooses)) continue;
        auto isItsTick = [&](const Field& x) { return x.role == Role::Tick && Without(x.stem, "check") == name; };
        if (!pile_.HasAnywhere(isItsTick)) continue;
        Cell chip = Line(Cell::Row, 10);
        for (auto part :
             pile_.TakeIf([&](const Field& x) { return !x.IsButton() && Without(x.stem, "count") == name; }))
            chip.Add(part->IsText() ? Show(part, "number") : Show(part, Vector2{76, 76}));
        // There may be none to take although one was found above; the chip then gets the plain
        // card instead of the chosen one.
        const Field* tick = pile_.TakeFirst(isItsTick);
        chip.Hang({1, 1}, {-8, -8}, Show(tick, Vector2{50, 50}));
        // Buttons are handed out in the order of the pile, not by name, so they must come in the
        // same order as the pictures.
        chip.Cover(Touch(pile_.TakeFirst(chooses)));
        chip.size.y = 100;
        chip.least.x = 220;
        row.Add(Skinned(std::move(chip), tick ? "@card.chosen" : "@card", {26, 0}));
    }
    return row;
}

// ---- texts ----
// A bare number gets the picture or the words that its name gives. More than a few stand in a grid.
void Column::addLines(Cell& into, bool pictured) {
    // Progress belongs on its bar if there is one, so it is left for Bars() then. A small cell is
    // not roomy: it gets no captions, and pictures beside its lines just when none stands above.
    bool hasBar = pile_.Count(Role::Bar) > 0, roomy = &sizes_ != &inCell;
    Fields lines = pile_.TakeIf([&](const Field& f) {
        return f.role == Role::Title || f.role == Role::Line || f.role == Role::Count ||
               (f.role == Role::Progress && !hasBar);
    });
    bool many = !isHeader() && lines.size() > (isPanel() ? 3u : 5u);
    Cell all = Line(many ? Cell::Grid : Cell::Column, many ? 12 : gap());
    // A header goes sideways: up to five values in one row, more in a grid of four columns.
    if (isHeader()) all = Line(lines.size() > 5 ? Cell::Grid : Cell::Row, 44);
    all.columns = isHeader() ? 4 : lines.size() > 8 ? 3 : 2;
    for (auto f : lines) {
        Cell line = Line(Cell::Row, 10);
        float size = many || !roomy ? 42 : 54;
        if (!f->picture.empty() && !f->Has("reward name title") && (roomy || !pictured))
            line.Add(Picture(f->picture, {size, size}));
        else if (roomy && IsNumber(f->Shown()))
            line.Add(Words(f->Caption(), "small"));
        line.Add(Show(f, many && roomy ? "hud" : sizes_.value));
        line.most = sizes_.body;
        all.Add(many ? Skinned(std::move(line), "@card", {24, 14}) : std::move(line));
    }
    into.Add(std::move(all));
    // Those that framed() found no picture for.
    for (auto f : pile_.Take(Role::Sale)) into.Add(Show(f, "sale"));
}

Cell Column::Bars() {
    Cell all = Line(Cell::Column, gap());
    for (auto f : pile_.Take(Role::Bar)) {
        Cell bar = Line(Cell::Stack, 0, {Show(f, Vector2{sizes_.bar, isPanel() ? 42.f : 32.f})});
        // One progress text a bar, in the order of the pile.
        bar.Hang({.5f, .5f}, {}, Show(pile_.TakeFirst(Role::Progress), "white"));
        all.Add(Skinned(std::move(bar), "@track", {4, 4}));
    }
    return all;
}

Cell Column::Clocks() {
    Fields clocks = pile_.Take(Role::Clock);
    Cell all = Line(Cell::Grid, 12);
    all.columns = 2;
    for (auto f : clocks) {
        if (&sizes_ == &inCell) {
            all.Add(Show(f, "tiny"));
            continue;
        }
        all.Add(Skinned(Line(Cell::Row, 10, {Picture("clock", {44, 44}), Show(f, "label")}), "@pill", {22, 9}));
    }
    return all;
}

// ---- settings ----
Cell Column::options() {
    // Ends because TakeFirst() removes a field in each round, and option() takes all others of the
    // same setting with it.
    auto isOption = [](const Field& f) { return f.role == Role::Option || f.role == Role::Switch; };
    Cell all = Line(Cell::Column, 12);
    all.even = true;
    while (const Field* first = pile_.TakeFirst(isOption)) all.Add(option(*first));
    return all;
}

// One row a setting: its picture, its name, and on the right what changes it.
Cell Column::option(const Field& first) {
    Name name = settingOf(first);
    Cell controls = Line(Cell::Row, 20);
    for (auto f : pile_.TakeIf([&](const Field& x) { return x.role == Role::Option && settingOf(x) == name; }))
        controls.Add(Show(f));
    // Comes after the others of its name, so the first field found stands furthest to the right.
    controls.Add(Show(&first));

    // A switch that is only its two states is thrown by a button: "OnMusic", or "OnMusicOff" while it is on.
    if (first.role == Role::Switch || first.Has("switch")) {
        // Takes every button of the setting, also those that end up unused, so that Buttons() does
        // not show them again at the bottom.
        Fields buttons = pile_.TakeIf([&](const Field& x) { return x.role == Role::Button && settingOf(x) == name; });
        // Of two buttons the one that ends like the switch is passed over. A switch ending in
        // "Music" skips "OnMusic" and gets "OnMusicOff"; one ending in "Off" keeps "OnMusic".
        if (buttons.size() > 1 && buttons[0]->words.back() == first.words.back()) buttons.RemoveAt(0);
        if (!buttons.empty()) controls.Cover(Touch(buttons[0]));
    }

    std::string caption = Words::CaptionOf(name), icon = Words::PictureOf(name);
    // With no name to show there is no row either: the controls stand bare, without picture or
    // card.
    if (caption.empty()) return controls;
    Cell row = Line(Cell::Row, 20, {icon.empty() ? Cell() : Picture(icon, {60, 60}), Words(caption, "value")});
    row.cells.push_back(Space());
    row.Add(std::move(controls));
    row.least.x = isPanel() ? 680 : 0;
    return Skinned(std::move(row), "@card", {30, fit_.squeeze > 0 ? 12.f : 18.f});
}

// ---- what holds others ----
// Several widgets of a kind, and the places that code has filled.
void Column::addWells(Cell& into) {
    Vector2 padding{28, fit_.Shrunk(22)};
    auto add = [&](const Name& name, Cell inside) {
        std::string caption = Words::CaptionOf(Without(name, "item content list grid layout"));
        into.Add(isPanel() ? well(caption, std::move(inside), padding) : std::move(inside));
    };
    for (auto f : Fields(pile_.Left())) {
        auto isAlike = [&](const Field& x) { return areAlike(*f, x); };
        int alike = pile_.CountIf(isAlike);
        // None are left when an earlier round took this field with its group. A single block
        // without an index is left for widgets(), but a single numbered one is a group of one.
        if (alike == 0 || (alike == 1 && f->index < 0)) continue;
        Cell grid = Line(Cell::Grid, 18);
        grid.columns = 0;
        Name name = f->stem;
        for (auto one : pile_.TakeIf(isAlike)) {
            grid.Add(Show(one, Fit{fit_.squeeze, true, "cell"}));
            // Blocks may be grouped for being tiny alone. Their names then differ, none speaks for
            // all, and the well goes without a caption.
            if (one->stem != name) name.clear();
        }
        add(name, std::move(grid));
    }
    for (auto f : pile_.Take(Role::Slot)) {
        Cell inside = Show(f, fit_);
        // The slot is gone from the pile all the same, so one that measures nothing is not shown
        // anywhere.
        if (SizeOf(*f->node, 0) == Vector2()) continue;
        holdsCells(*f) ? add(f->stem, std::move(inside)) : into.Add(std::move(inside));
    }
}

// Those that run down stand among the rest, those that run across below all of it.
Cell Column::lists(bool horizontal) {
    // A widget without a ScrollRect of its own counts as running down.
    Fields all = pile_.TakeIf([&](const Field& f) {
        Ref<ScrollRect> scroll = f.node->Get<ScrollRect>();
        return f.role == Role::List && (scroll && scroll->horizontal) == horizontal;
    });
    Cell row = Line(horizontal ? Cell::Column : Cell::Row, 24);
    for (auto f : all) {
        Ref<ScrollRect> scroll = f->node->Get<ScrollRect>();
        Cell c = Show(f, fit_);
        if (!scroll) {  // a widget with a list in it
            row.Add(std::move(c));
            continue;
        }
        Vector2 item = itemSizeOf(*scroll);
        c.size.x = horizontal || item.y > 300 ? 1480 : all.size() > 1 ? 600 : halves || !isPanel() ? 800 : 1040;
        constexpr float glimpse = 76;  // of the next row, so that players know that there is one
        // A height that is asked for wins over that of the fit, but one item and the glimpse must
        // go in. With listHeight 300, an item of 250 makes it 326.
        c.size.y = std::max(item.y + glimpse, listHeight > 0 ? listHeight : fit_.Shrunk(400) + 140);
        if (horizontal) c.size.y = item.y > 0 ? item.y + 30 : 400;
        c = well({}, std::move(c), {18, 16});
        c.Hang({.5f, .5f}, {}, Show(pile_.TakeFirst(Role::Note)));
        row.Add(std::move(c));
    }
    return row;
}

Cell Column::widgets() {
    // The cards handed in come first, and they are used up: a second call would not show them
    // again.
    std::vector<Cell> all = std::exchange(cards, {});
    for (auto f : pile_.TakeIf([](const Field& x) { return x.role == Role::Block || x.role == Role::Purse; }))
        all.push_back(Show(f, Fit{fit_.squeeze, true, {}}));
    Cell row = Line(all.size() > 3 ? Cell::Grid : Cell::Row, 28, std::move(all));
    row.even = true;
    row.columns = 0;
    return row;
}

// From left to right: the second choice, the video, the way on, the purchase. Many stand in rows of equal widths.
Cell Column::Buttons() {
    Fields all = pile_.TakeIf([](const Field& f) { return f.role == Role::Button || f.role == Role::Help; });
    // Stable, so buttons of the same use keep the order that they had in the pile.
    std::stable_sort(all.begin(), all.end(), [](auto a, auto b) { return a->ButtonUse() < b->ButtonUse(); });
    bool many = all.size() > 3;
    Cell c = Line(many || !isPanel() ? Cell::Grid : Cell::Row, many || !isPanel() ? 18 : 26);
    // Up to three buttons in a panel stand in a row, where this has no effect. Halves are asked
    // about before the count of four, so four buttons stand in one line there and in two pairs in
    // a normal panel.
    c.columns = !isPanel()                 ? (many ? 2 : 1)
                : all.size() > 9           ? 5
                : all.size() > 6 || halves ? 4
                : all.size() == 4          ? 2
                                           : 3;
    for (auto f : all) c.Add(Show(f, Fit{.small = many || !isPanel() || fit_.small, .quiet = all.size() > 6}));
    return c;
}

// Takes one of each kind at most. Tick and dot share the upper right corner, the dot a little
// further in; the mark has the upper left.
void HangMarks(Cell& on, Pile& pile) {
    on.Hang({1, 1}, {-12, -12}, Show(pile.TakeFirst(Role::Tick), Vector2{50, 50}));
    on.Hang({1, 1}, {-16, -16}, Show(pile.TakeFirst(Role::Dot), Vector2{34, 34}));
    on.Hang({0, 1}, {-2, -22}, Show(pile.TakeFirst(Role::Mark)), {0, .5f});
}
}  // namespace layout
