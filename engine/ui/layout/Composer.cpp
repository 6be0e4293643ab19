/*
 * Builds the cells of a whole dialog, a card, a single item, a row, a button or a purse from the
 * fields of one object. Every step takes the fields it shows out of fields_, so the order of the
 * calls decides who gets what, and whatever a step puts back is there for the later ones. Dialog()
 * builds a panel for one fit after another until it has room. Inside a panel, takeFamilies()
 * gathers fields that belong together into cards_, each laid out by a Composer of its own at depth
 * 1, and takeCards() shows them.
 */
#include "engine/ui/layout/Composer.h"

#include <map>

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/AutoLayout.h"
#include "engine/view/Screen.h"
#include "engine/view/Words.h"

namespace layout {
namespace {
constexpr float halfWidth = 720;

// Names a button that has no text. A name made of nothing but these words gives an empty caption.
std::string captionOf(const Field& f) { return Words::CaptionOf(Without(f.stem, "title common main game")); }

// Replaces the piece and the padding that the cell had; its children and limits stay.
Cell skinned(Cell c, std::string skin, Vector2 padding) {
    c.piece = {Piece::Picture, std::move(skin), {}};
    c.padding = padding;
    return c;
}
Cell space() {  // takes what the others leave
    Cell c;
    c.grow = true;
    return c;
}

// A field with all that it owns. Texts are written in this style unless they have one of their own.
Cell show(const Field& f, const char* style, Vector2 size = {}) {
    if (auto text = f.node->Get<Text>()) text->suggestedStyle = style;
    // A field that owns nothing, or whose node has a layout, is one cell. Otherwise its visible
    // parts stand in a row, each with the same style and size, and the node itself gets the area
    // of that row.
    if (f.inside.empty() || f.node->Get<Layout>()) return Of(f.node, size);
    Cell c = Line(Cell::Row, 10);
    for (const Field& in : f.inside)
        if (in.Visible()) c.Add(show(in, style, size));
    c.object = f.node;
    return c;
}

// "900" costs gems unless the name says otherwise; "¥12" is money.
bool isGems(const Field& f) {
    // Looks at the first part if there are any, else at the node itself. An empty text passes as
    // well, since it has no character that is not a digit.
    Ref<Text> text = f.inside.empty() ? f.node->Get<Text>() : f.inside[0].node->Get<Text>();
    return f.role == Role::Price && text && text->Shown().find_first_not_of("0123456789,") == std::string::npos;
}
std::string currencyOf(const Field& f) {
    // A picture that the name gives but that is no currency falls back to the gem.
    std::string picture = Words::PictureOf(f.stem);
    return picture == "coin" || picture == "ticket" ? picture : "gem";
}

// Goes down through all parts, so a widget inside another field is reached too. The callers do
// this before show(), so that the widget has its look when its cell is made.
template <class F> void setAutoLayouts(const Field& f, F set) {
    if (auto l = f.node->Get<AutoLayout>()) set(*l);
    for (const Field& in : f.inside) setAutoLayouts(in, set);
}
}  // namespace

// Hidden fields are passed over and stay in fields_, so a list from here holds visible ones alone.
// The order is kept, which matters wherever fields are paired by their place.
template <class F> List<Field> Composer::takeIf(F which) {
    List<Field> taken;
    std::erase_if(fields_, [&](const Field& f) {
        if (!f.Visible() || !which(f)) return false;
        taken.push_back(f);
        return true;
    });
    return taken;
}
List<Field> Composer::take(Role role) {
    return takeIf([=](const Field& f) { return f.role == role; });
}

// ---- the column: one thing below the other, in the order in which players look ----
Cell Composer::column(int depth) {
    // Depth 0 is the panel, anything deeper a card within it or a card of its own.
    Cell all = content(depth);
    // Cut before prices and buttons are added, so these stand below both halves.
    if (fit_.halves && depth == 0) all = halves(std::move(all));
    // Takes the spare height, so that the buttons of cards of equal height lie on one line.
    if (depth > 0) all.cells.push_back(space());
    for (const Field& f : take(Role::OldPrice)) all.Add(show(f, "old"));
    takeButtons(all, depth);
    for (const Field& f : take(Role::Price)) all.Add(show(f, "value"));
    for (const Field& f : take(Role::Foot)) all.Add(show(f, "small"));
    return all;
}

Cell Composer::content(int depth) {
    // The gap falls by 4 with each squeeze: in a panel 30, 26, 22, 18, in a card 16, 12, 8, 4.
    Cell all = Line(Cell::Column, static_cast<float>((depth > 0 ? 16 : 30) - 4 * fit_.squeeze));
    for (const Field& f : take(Role::Title)) all.Add(show(f, "heading"));
    Cell choices = Line(Cell::Column, 12);
    // Runs before takePictures(), which would take the pictures and counts of the chips. They are
    // shown further down.
    takeChoices(choices);
    takePictures(all, depth);
    takeLines(all, depth);
    for (const Field& f : take(Role::Body)) {
        Cell c = show(f, depth > 0 ? "small" : "body");
        c.most = depth > 0 ? 460 : 860;
        all.Add(std::move(c));
    }
    for (const Field& f : take(Role::Bar)) {
        Cell c = skinned(Line(Cell::Stack, 0, {show(f, "", {depth > 0 ? 412.f : 712.f, 38})}), "@track", {4, 4});
        all.Add(std::move(c));
    }
    for (const Field& f : take(Role::Clock)) {
        Cell c = skinned(Line(Cell::Row, 10, {Picture("clock", {48, 48}), show(f, "hud")}), "@pill", {24, 9});
        all.Add(std::move(c));
    }
    all.Add(std::move(choices));
    takeOptions(all);
    takeLists(all);
    takeCards(all);
    return all;
}

// Two columns of about the same height.
Cell Composer::halves(Cell all) {
    // Gives every cell the height that the loop adds up.
    all.Measure(halfWidth);
    Cell left = Line(Cell::Column, all.gap.y), right = left;
    float height = 0;
    for (Cell& c : all.cells) {
        // The left side is filled up to 0.6 of the whole. With cells of 300, 200 and 100, a gap of
        // 20 and 640 in all, the limit is 384: the first comes to 320 and stays left, the second
        // to 540 and goes right. As the sum does not fall, all after it go right too and the order
        // holds. The first cell stays left however tall it is.
        height += c.measured.y + all.gap.y;
        (left.cells.empty() || height <= all.measured.y * 0.6f ? left : right).Add(std::move(c));
    }
    // The row is wrapped in a column because column() goes on adding below it.
    return Line(Cell::Column, all.gap.y, {Line(Cell::Row, 40, {std::move(left), std::move(right)})});
}

// Side by side on rays, the count at the lower right, what it saves at the upper right.
void Composer::takePictures(Cell& into, int depth) {
    // Counts and sales go to the pictures by their order, not by their names.
    List<Field> pictures = take(Role::Picture), counts = take(Role::Count), sales = take(Role::Sale);
    // Two pictures in a panel squeezed once have 250 * 0.78 * 0.7 = 136.5, which is too small for
    // rays and the large number.
    float size =
        (depth > 0 ? 190.f : 250.f) * (1 - 0.22f * static_cast<float>(fit_.squeeze)) * (pictures.size() > 1 ? 0.7f : 1);
    std::vector<Cell> shown;
    for (const Field& f : pictures) shown.push_back(show(f, "", {size, size}));
    // Card() sets this picture; it steps in when no field is one.
    if (shown.empty() && !ownPicture_.empty()) shown.push_back(Picture(ownPicture_, {size, size}));
    Cell row = Line(Cell::Row, 40);
    for (Cell& picture : shown) {
        Cell c = Line(Cell::Stack, 0);
        if (size > 150) c.Add(Picture("@rays", {size * 1.42f, size * 1.42f}));
        c.Add(std::move(picture));
        // Fixed, so that the rays reach over the edge without pushing the neighbours away.
        c.size = {size, size};
        if (!counts.empty())
            c.Hang({1, 0}, {-size * .12f, size > 150 ? 32.f : 23.f},
                   show(counts.Take(0), size > 150 ? "number2" : "number"));
        if (!sales.empty()) c.Hang({1, 1}, {size * .2f, -size * .06f}, show(sales.Take(0), "sale"));
        row.Add(std::move(c));
    }
    into.Add(std::move(row));
    // What found no picture is shown as text of its own.
    for (const Field& f : counts) into.Add(show(f, "value"));
    for (const Field& f : sales) into.Add(show(f, "sale"));
}

// A picture with a tick of its own can be chosen: "boosterIcon", "boosterCount", "boosterCheckIcon".
void Composer::takeChoices(Cell& into) {
    // Takes all of these buttons at once; what the chips do not use goes back at the end, so that
    // takeButtons() still shows it.
    List<Field> touch = takeIf([](const Field& f) { return f.role == Role::Button && f.Has("check choose select"); });
    // Hidden ticks are not among these, so each chip built here is a chosen one.
    for (const Field& tick : take(Role::Tick)) {
        List<std::string> name = Without(tick.stem, "check choose choosed selected");
        auto belongs = [&](const Field& f) {
            bool part = f.role == Role::Picture || f.role == Role::Count;
            // Without the check for an empty name, a tick called nothing but "check" would claim
            // all pictures and counts whose names are empty as well.
            return part && !name.empty() && Without(f.stem, "num count amount") == name;
        };
        Cell chip = Line(Cell::Row, 10);
        for (const Field& f : takeIf(belongs))
            chip.Add(show(f, "number", f.role == Role::Picture ? Vector2{84, 84} : Vector2()));
        chip.Hang({1, 1}, {-8, -8}, show(tick, "", {50, 50}));
        if (!touch.empty()) {
            Field button = touch.Take(0);
            setAutoLayouts(button, [](AutoLayout& l) { l.look = "touch"; });
            chip.Hang({.5f, .5f}, {}, show(button, "", {200, 108}));
        }
        chip.size.y = 108, chip.least.x = 220;
        into.Add(skinned(std::move(chip), "@card.chosen", {26, 0}));
    }
    for (const Field& f : touch) fields_.push_back(f);
}

void Composer::takeLines(Cell& into, int depth) {
    List<Field> lines = take(Role::Line);
    // A panel turns to a grid from the fourth line on, a card from the sixth.
    bool many = lines.size() > (depth > 0 ? 5u : 3u);
    Cell grid = Line(Cell::Grid, 14);
    grid.columns = lines.size() > 8 ? 3 : 2;
    for (const Field& f : lines) {
        std::string picture = f.Has("reward name") ? "" : Words::PictureOf(f.stem);
        Cell line = Line(Cell::Row, 12), text = show(f, many ? "hud" : "value");
        float size = many ? 46 : 56;
        if (!picture.empty()) line.Add(Picture(picture, {size, size}));
        line.Add(std::move(text));
        if (many) line = skinned(std::move(line), "@card", {24, 14});
        (many ? grid : into).Add(std::move(line));
    }
    // Empty unless there were many, since the lines went straight into the column then.
    into.Add(std::move(grid));
}

// One row a setting: its picture, its name, and on the right what changes it.
void Composer::takeOptions(Cell& into) {
    List<Field> options = take(Role::Option);
    auto name = [](const Field& f) { return Without(f.stem, "toggle slider input field"); };
    // The first option matches its own words, so each round takes at least one and the loop ends.
    while (!options.empty()) {
        List<std::string> words = name(options[0]);
        Cell row = Line(Cell::Row, 20);
        if (std::string picture = Words::PictureOf(words); !picture.empty()) row.Add(Picture(picture, {64, 64}));
        row.Add(Words(Words::CaptionOf(words), "value"));
        // True if the name gave a picture or words. Without either, the controls stand bare, with
        // no card and no set width.
        bool named = !row.cells.empty();
        if (named) row.cells.push_back(space());
        // From the back, so that taking one does not shift those still to be looked at. It also
        // turns the order round: the last field stands leftmost and the first at the right edge.
        for (size_t i = options.size(); i-- > 0;)
            if (name(options[i]) == words) row.Add(show(options.Take(i), "body"));
        if (named) {
            row = skinned(std::move(row), "@card", {30, 18});
            row.size.x = fit_.halves ? halfWidth : 760;
        }
        into.Add(std::move(row));
    }
}

// Several of a kind, and places that code fills, lie in a well.
void Composer::takeLists(Cell& into) {
    auto well = [&](const Field& f, Cell inside) {
        Cell c = Line(Cell::Column, 14, {Words(Words::CaptionOf(f.stem), "hud"), std::move(inside)});
        c.stretch = true;
        into.Add(skinned(std::move(c), "@well", {34, 24}));
    };
    // Takes by the node's name, whatever the role. It comes after pictures, lines and options, so
    // it finds what those have left.
    List<Field> several = takeIf([](const Field& f) { return f.node->name.find('[') != std::string::npos; });
    while (!several.empty()) {
        // A copy, since the list changes while the grid is filled.
        Field first = several[0];
        Cell grid = Line(Cell::Grid, 22);
        // Moves on just when nothing was taken; otherwise the next field has slid into this place.
        for (size_t i = 0; i < several.size();)
            if (several[i].words == first.words)
                grid.Add(show(several.Take(i), "value"));
            else
                ++i;
        grid.columns = static_cast<int>(std::min<size_t>(grid.cells.size(), 6));
        if (first.role == Role::Block)
            well(first, std::move(grid));
        else
            into.Add(std::move(grid));
    }
    for (Field f : take(Role::List)) {
        f.stem = Without(f.stem, "loop list view scroll rect content");
        // 68 is twice the side padding of the well, so that list and well together fill one half.
        well(f, show(f, "", fit_.halves ? Vector2{halfWidth - 68, 560} : Vector2{940, 430}));
    }
    for (const Field& f : takeIf([](const Field& f) { return f.role == Role::Slot && f.node->ChildCount() > 0; }))
        if (SizeOf(*f.node, 0) != Vector2()) well(f, show(f, "body"));
}

void Composer::takeCards(Cell& into) {
    Cell row = Line(Cell::Row, 30, std::exchange(cards_, {}));
    row.even = true;
    for (const Field& f : take(Role::Block)) {
        // The widgets are to shrink along with the panel, so they learn the fit before their cells
        // are made.
        setAutoLayouts(f, [&](AutoLayout& l) { l.fit = fit_; });
        row.Add(show(f, "body"));
    }
    into.Add(std::move(row));
}

// Three or more fields that share their first or last word, one of them a picture, are about one thing: a card. What is
// left then becomes the first card.
void Composer::takeFamilies() {
    // Leans on the order of the roles: all between Line and Picture count as parts, so a new role
    // put in there would join the families.
    auto isPart = [](const Field& f) { return f.role >= Role::Line && f.role <= Role::Picture && f.Visible(); };
    std::map<std::string, int> first, last;
    // Counts how many parts begin and how many end with each word. The counts are not lowered when
    // a family is taken.
    for (const Field& f : fields_)
        if (isPart(f) && !f.stem.empty()) ++first[f.stem.front()], ++last[f.stem.back()];
    auto addCard = [&](const std::string& caption, List<Field> parts) {
        // The parts go to a Composer of their own, so nothing but them can get into the card.
        Cell c = Composer(of_, std::move(parts), fit_).column(1);
        if (!caption.empty()) c.cells.insert(c.cells.begin(), Words(caption, "heading"));
        cards_.push_back(skinned(std::move(c), "@card", {36, 32}));
    };
    for (const Field& f : take(Role::Picture)) {
        // Put back before its family is gathered, or takeIf() below would not find it. The loop
        // runs over the list that take() gave, so changing fields_ does no harm to it.
        fields_.push_back(f);
        if (f.stem.empty()) continue;
        std::string head = f.stem.front(), tail = f.stem.back();
        auto alike = [&](auto& other) { return other.second >= 3 && other.second == last[tail]; };
        // If two words or more each end the same number of parts, three at least, these words are
        // the things and the last word decides. Three parts each ending in "gold" and "silver"
        // make two cards, even if another three begin with the same word. Otherwise the first word
        // is tried before the last.
        bool twins = std::count_if(last.begin(), last.end(), alike) > 1, byFirst = !twins && first[head] >= 3;
        if (!byFirst && last[tail] < 3) continue;
        const std::string& word = byFirst ? head : tail;
        List<Field> family = takeIf([&](const Field& m) {
            // A button joins if the word stands anywhere in its name.
            if (m.role == Role::Button) return m.stem.Contains(word);
            return isPart(m) && !m.stem.empty() && (byFirst ? m.stem.front() : m.stem.back()) == word;
        });
        addCard(Words::CaptionOf({word}), std::move(family));
    }
    auto isPicture = [](const Field& f) { return f.role == Role::Picture && f.Visible(); };
    // With no card yet, or no picture among what is left, the rest stays in the panel's own
    // column.
    if (cards_.empty() || std::none_of(fields_.begin(), fields_.end(), isPicture)) return;
    addCard("",
            takeIf([&](const Field& f) { return isPart(f) || (f.role == Role::Button && f.ButtonUse() == Use::Buy); }));
    // addCard() puts the new card at the end; this brings it to the front and keeps the order of
    // the others.
    std::rotate(cards_.begin(), cards_.end() - 1, cards_.end());
}

// From left to right: the second choice, the video, the way on, the purchase.
void Composer::takeButtons(Cell& into, int depth) {
    List<Field> all = take(Role::Button);
    std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.ButtonUse() < b.ButtonUse(); });
    size_t n = all.size(), across = depth > 0 ? 1 : n <= 3 ? 3 : n == 4 ? 2 : n <= 6 ? 3 : 4;
    for (size_t i = 0; i < n;) {
        // Five buttons at three a row give 2 and 3, seven at four give 3 and 4. With no remainder
        // the first row is as long as the rest.
        size_t end = std::min(n, i + (i == 0 && n % across ? n % across : across));  // the shorter row comes first
        Cell row = Line(Cell::Row, 26);
        row.even = n > 3;
        for (; i < end; ++i) {
            setAutoLayouts(all[i], [&](AutoLayout& l) { l.small = depth > 0 || n > 3; });
            row.Add(show(all[i], "button"));
        }
        into.Add(std::move(row));
    }
}

// ---- what the column stands on ----
Cell Composer::Dialog() {
    Cell screen = Line(Cell::Stack, 0);
    float right = 31;  // where the home screen shows gems
    // Each purse stands 300 to the left of the one before. They are taken before fields_ is copied
    // below, so no panel shows them a second time.
    for (const Field& f : take(Role::Purse))
        screen.Hang({.5f, 1}, {std::exchange(right, right - 300), -90}, show(f, ""));
    // Below the purse there must be room for the ribbon; at the bottom for the panel's lip.
    const float highest = screen.pins.empty() ? 960 : 880, widest = 1640;
    // From the most generous to the tightest: one squeeze is tried before two columns, and
    // stronger ones after both.
    constexpr Fit fits[] = {{0, false}, {1, false}, {0, true}, {1, true}, {2, true}, {3, true}};
    for (const Fit& fit : fits) {
        // Each try works on its own copy of the fields. Styles and looks are written to the nodes
        // themselves, though; as the loop stops at the panel it keeps, that one has written last.
        Cell c = Composer(of_, fields_, fit).panel();
        c.Measure(widest);
        // The last fit is taken even if it is too large, so there is a panel in any case.
        if ((c.measured.x > widest || c.measured.y > highest) && &fit != std::end(fits) - 1) continue;
        // Moves the panel down by at most 16, or 96 below a purse, and no nearer than 20 to the
        // lower edge. With 200 of height to spare that is 100 - 20 = 80 below a purse. With less
        // than 40 to spare the value is negative and the panel moves up.
        float lower = std::min(16 + 960 - highest, (Screen::height - c.measured.y) / 2 - 20);
        screen.Hang({.5f, .5f}, {0, -lower}, std::move(c));
        break;
    }
    return screen;
}

Cell Composer::panel() {
    List<Field> titles = take(Role::Title), close = take(Role::Close), help = take(Role::Help);
    takeFamilies();
    // The first title goes on the ribbon; the others return and become headings in content().
    for (size_t i = 1; i < titles.size(); ++i) fields_.push_back(titles[i]);
    Cell all = column(0);
    Cell head;
    // Keeps the top free where the ribbon hangs into the panel.
    head.size = {1, 26};
    all.cells.insert(all.cells.begin(), std::move(head));
    all.least = {860, 460};

    Cell title = titles.empty() ? Words(Words::CaptionOf(Words::Split(of_.name)), "title") : show(titles[0], "title");
    // The width is needed before the panel is measured as a whole. A title that measures nothing
    // gets no ribbon.
    title.Measure();
    if (title.measured.x > 0) {
        Cell ribbon = skinned(Line(Cell::Stack, 0, {std::move(title)}), "@ribbon", {});
        // The title has been moved into the ribbon, so its width is read from there. A title of
        // 400 gives 430 + 150 = 580, and the panel is then at least 910 wide, which leaves room
        // for the corners beside it.
        ribbon.size = {std::max(300.f, ribbon.cells[0].measured.x + 30) + 150, 98};
        all.least.x = std::max(all.least.x, ribbon.size.x + 330);
        all.Hang({.5f, 1}, {0, -12}, std::move(ribbon));
    }
    if (!close.empty()) all.Hang({1, 1}, {-22, -22}, show(close[0], ""));
    if (!help.empty()) all.Hang({0, 1}, {22, -22}, show(help[0], ""));
    return skinned(std::move(all), "@panel", {72, 60});
}

Cell Composer::Card() {
    ownPicture_ = Words::PictureOf(of_.name);
    // Hidden fields do not count, and neither does having no fields at all: both give a bare
    // column of buttons without a card behind it.
    auto isButton = [](const Field& f) { return f.role == Role::Button || !f.Visible(); };
    if (std::all_of(fields_.begin(), fields_.end(), isButton)) {
        Cell plain = Line(Cell::Column, 12);
        takeButtons(plain, 1);
        return plain;
    }
    return skinned(column(1), "@card", {36, 32});
}

Cell Composer::One() {
    List<Field> pictures = take(Role::Picture), counts = take(Role::Count), ticks = take(Role::Tick);
    Cell all = Line(Cell::Column, 6);
    if (!pictures.empty()) {
        Cell c = Line(Cell::Stack, 0, {show(pictures[0], "", {112, 112})});
        // All counts hang on the first picture, and the list is cleared below so that they are not
        // shown again as text.
        for (const Field& f : counts) c.Hang({1, 0}, {-14, 8}, show(f, "number"));
        all.Add(std::move(c));
        counts.clear();
    }
    for (Role r : {Role::Title, Role::Line, Role::Body, Role::Price, Role::Foot})
        for (const Field& f : take(r)) {
            // Compares by the order of the roles: titles and lines come before the rest.
            Cell c = show(f, r <= Role::Line ? "hud" : "small");
            c.most = 190;
            all.Add(std::move(c));
        }
    for (const Field& f : counts) all.Add(show(f, "hud"));
    List<Field> buttons = take(Role::Button);
    if (buttons.size() == 1) {  // all of it can be touched
        setAutoLayouts(buttons[0], [](AutoLayout& l) { l.look = "touch"; });
        all.Measure();
        // The padding of the card, 22 and 18, is added on both sides, so the button reaches the
        // card's edges and not just those of its content. That is why the content is measured
        // first.
        all.Hang({.5f, .5f}, {}, show(buttons[0], "", all.measured + Vector2{44, 36}));
    } else {
        for (const Field& f : buttons) all.Add(show(f, "button"));
    }
    if (!ticks.empty()) all.Hang({1, 1}, {-12, -12}, show(ticks[0], "", {54, 54}));
    return skinned(std::move(all), ticks.empty() ? "@card" : "@card.chosen", {22, 18});
}

// What it is on the left, what it has and does on the right.
Cell Composer::Row() {
    Cell all = Line(Cell::Row, 22);
    // Taken by name before the values further down, which would otherwise show the rank on the
    // right.
    for (const Field& f : takeIf([](const Field& f) { return f.Has("rank index"); })) all.Add(show(f, "value"));
    for (const Field& f : take(Role::Picture)) all.Add(show(f, "", {84, 84}));
    Cell names = Line(Cell::Column, 2);
    names.align.x = 0;
    // Names must go before the values too, for a name can have the role of a line.
    for (const Field& f : takeIf([](const Field& f) { return f.Has("name title") || f.role == Role::Body; }))
        names.Add(show(f, f.role == Role::Body ? "small" : "hud"));
    all.Add(std::move(names));
    // Pushes values and buttons to the right edge.
    all.cells.push_back(space());
    for (const Field& f : takeIf([](const Field& f) { return f.role >= Role::Line && f.role <= Role::Clock; })) {
        if (std::string picture = Words::PictureOf(f.stem); !picture.empty()) all.Add(Picture(picture, {46, 46}));
        all.Add(show(f, "value"));
    }
    for (const Field& f : take(Role::Button)) {
        setAutoLayouts(f, [](AutoLayout& l) { l.small = true; });
        all.Add(show(f, "button"));
    }
    all.least.y = 120;
    return skinned(std::move(all), "@card", {28, 14});
}

Cell Composer::Button(bool small) {
    // Indexed by Use, so the order here must be that of the enum.
    static const char* skins[] = {"second", "video", "primary", "buy"};
    Field me = Named(of_);
    Use use = me.ButtonUse();
    List<Field> texts = takeIf([](const Field& f) { return f.role != Role::None; });
    // A price in the first place makes it a purchase, whatever the button is called.
    if (!texts.empty() && texts[0].role == Role::Price) use = Use::Buy;
    std::string role = skins[static_cast<int>(use)], style = (small ? "button2." : "button.") + role;
    Cell face = Line(Cell::Row, 12);
    // Just the video and the second choice carry a picture; the others stand out by their skin.
    std::string picture = use == Use::Video ? "video" : use == Use::Second ? Words::PictureOf(me.words) : "";
    float size = small ? 50 : 64;
    if (!picture.empty()) face.Add(Picture(picture, {size, size}));
    for (const Field& f : texts) {
        if (!f.Visible()) continue;
        // The currency stands before its number: "900" gets a picture, "¥12" already says what it
        // is.
        if (isGems(f)) face.Add(Picture(currencyOf(f), {size, size}));
        face.Add(show(f, style.c_str()));
    }
    if (texts.empty()) {
        std::string caption = captionOf(me);
        // Stands in when the name holds no word worth showing.
        face.Add(Words(caption.empty() ? "确定" : caption, style));
    }
    face.size.y = small ? 84 : 108;
    // The way on and the purchase keep a least width, so that a short word does not make them
    // small.
    if (use >= Use::Primary) face.least.x = small ? 250 : 320;
    return skinned(std::move(face), "@button." + role, {small ? 30.f : 44.f, 0});
}

Cell Composer::Purse() {
    Cell all = Line(Cell::Row, 0);
    all.size = {240, 72};
    for (const Field& f : takeIf([](const Field& f) { return f.role != Role::Button; })) all.Add(show(f, "hud"));
    // Hung over the left edge, because at 92 it is taller than the strip of 72 and would not fit
    // in the row.
    all.Hang({0, .5f}, {10, 0}, Picture(Words::PictureOf(of_.name), {92, 92}));
    for (const Field& f : take(Role::Button)) {
        setAutoLayouts(f, [](AutoLayout& l) { l.look = "more"; });
        all.Hang({1, .5f}, {-14, 0}, show(f, ""));
    }
    return skinned(std::move(all), "@pill", {34, 0});
}
}  // namespace layout
