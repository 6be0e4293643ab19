// Buttons, switches, and the small signs that plain objects stand for.
#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/layout/Column.h"
#include "engine/ui/layout/Looks.h"
#include "engine/view/Words.h"

namespace layout {
namespace {
constexpr Vector2 switchSize{132, 68};

// A name that the theme has no words for is shown as it is: so its author sees what to add.
std::string captionOf(const Field& button) {
    // The word "tab" only tells what sort of button this is, so the theme is asked for a caption
    // without it.
    std::string caption = Words::CaptionOf(Without(button.stem, "tab"));
    if (!caption.empty()) return caption;
    if (!button.stem.empty()) return Join(button.stem, " ");
    // Only an empty stem comes this far, as with a node named just "Button". An arranged parent
    // may then lend the caption of its own name, and the last resort is the theme's caption for
    // "confirm".
    Ref<SceneObject> widget = button.node->Parent();
    caption = widget && IsArranged(*widget) ? Named(*widget).Caption() : "";
    return caption.empty() ? Words::CaptionOf({"confirm"}) : caption;
}

Cell round(std::string skin, float size, Cell sign) {
    Cell c = Skinned(Line(Cell::Stack, 0, {std::move(sign)}), std::move(skin));
    c.size = {size, size};
    return c;
}

Cell slider(const Slider& s) {
    constexpr float length = 300, knob = 60;
    // With Part() between 0 and 1 this runs from 0 to 240, the track's length less the knob. At
    // 0.5 it is 120, and both the bar's length and the knob's offset come to 150, so the two meet.
    float at = (length - knob) * s.Part();
    Cell all = Line(Cell::Stack, 0, {Picture("@track", {length, 26})});
    all.size = {length, 68};
    all.align = {0, .5f};
    // At 0 the bar is left out, or 30 units of it would still be drawn.
    if (at > 0) all.Add(Picture("@bar", {at + knob / 2, 22}));
    all.Hang({0, .5f}, {at + knob / 2, 0}, Picture("@round.quiet", {knob, knob}));
    return all;
}

Cell input(const InputField& field) {
    // A focused field does not count as empty: with no text it shows just the cursor "|", not the
    // placeholder.
    bool empty = field.text.empty() && !field.IsFocused();
    std::string shown = empty ? field.placeholder : field.text + (field.IsFocused() ? "|" : "");
    Cell line = Line(Cell::Row, 0, {Words(shown, empty ? "small" : "hud")});
    line.size.y = 92;
    line.least.x = 520;
    line.align = {0, .5f};
    return Skinned(std::move(line), "@well", {28, 0});
}
}  // namespace

Cell AsButton(Subject s) {
    static const char* colors[] = {"second", "video", "primary", "buy"};
    Fields texts = s.pile.TakeIf([](const Field& f) { return f.IsText(); });
    bool costs = std::any_of(texts.begin(), texts.end(), [](auto f) { return f->role == Role::Price; });
    // A price among the texts makes it a buying button, whatever its name says.
    Use use = costs ? Use::Buy : s.self.ButtonUse();
    Ref<Button> button = s.self.node->Get<Button>();
    // The colors stand in the order of the values of Use; a change to one needs the same change to
    // the other.
    std::string color = colors[static_cast<int>(use)];
    if (s.self.Has("tab") || (s.fit.quiet && use == Use::Second)) color = "quiet";
    // Comes last, so that a button that can't be pressed looks "off" even when it is a tab or
    // costs something.
    if (button && !button->interactable) color = "off";

    bool small = s.fit.small;
    std::string style = (small ? "button2." : "button.") + color;
    Vector2 iconSize = small ? Vector2{50, 50} : Vector2{64, 64};
    Cell face = Line(Cell::Row, 12);
    // A picture field wins over what the name suggests. Without one, a video button gets the video
    // sign and a second one the picture of its name; the other two uses get none.
    if (const Field* icon = s.pile.TakeFirst(Role::Picture))
        face.Add(Show(icon, iconSize));
    else if (use == Use::Video || (use == Use::Second && !s.self.picture.empty()))
        face.Add(Picture(use == Use::Video ? "video" : s.self.picture, iconSize));
    // A button named "Unlock" with a price as its only text gets its caption before the price. One
    // whose name already says buying or "confirm" shows the price alone.
    bool onlyPrice = costs && texts.size() == 1 && s.self.ButtonUse() != Use::Buy && !s.self.Has("confirm");
    if (onlyPrice) face.Add(Words(s.self.Caption(), style));  // it must say what for
    for (auto f : texts) {
        if (std::string currency = CurrencyOf(*f); !currency.empty()) face.Add(Picture(currency, iconSize));
        face.Add(Show(f, style.c_str()));
    }
    if (texts.empty()) face.Add(Words(captionOf(s.self), style));
    HangMarks(face, s.pile);
    face.size.y = small ? 84 : 108;
    // Tight places come first, then the use, then the size. The comparison relies on the order of
    // Use: Second and Video lie below Primary and get 220; the others get 250 when small, or else
    // 320.
    face.least.x = s.fit.squeeze > 0 ? 160 : use < Use::Primary ? 220 : small ? 250 : 320;
    return Skinned(std::move(face), "@button." + color, {small ? 30.f : 44.f, 0});
}

// The way into the game.
Cell AsPlay(Subject s) {
    Cell all = Line(Cell::Column, 0, {Words(Words::CaptionOf({"play"}), "play")});
    all.Add(Show(s.pile.TakeFirst([](const Field& f) { return f.IsText(); }), "button2.primary"));
    all.size = {400, 176};
    all.Hang({0, 1}, {40, -4}, Picture("apple", {104, 104}));
    all.Hang({1, 1}, {-36, -2}, Picture("blueberry", {96, 96}));
    // The group's button covers the whole face, so the caption and the text need no touch of their
    // own.
    all.Cover(Touch(s.pile.TakeFirst(Role::Button)));
    return Skinned(std::move(all), "@button.primary");
}

Cell AsClose(Subject s) {
    float size = s.fit.small ? 64 : 96;
    return round("@round.danger", size, Picture("@cross", {size, size}));
}

// With the picture of its name, or else a question mark.
Cell AsRound(Subject s) {
    Cell sign = s.self.picture.empty() ? Words("?", "button.second") : Picture(s.self.picture, {66, 66});
    Cell c = round("@round.second", 96, std::move(sign));
    c.Cover(Touch(s.pile.TakeFirst(Role::Button)));
    HangMarks(c, s.pile);
    return c;
}

Cell AsMore(Subject) { return round("@round.primary", 54, Picture("@plus", {54, 54})); }

// The node must have a Toggle, a Slider or an InputField, tried in this order: the last is read
// without a test.
Cell AsOption(Subject s) {
    const SceneObject& o = *s.self.node;
    if (auto toggle = o.Get<Toggle>()) return Picture(toggle->isOn ? "@on" : "@off", switchSize);
    if (auto pulled = o.Get<Slider>()) return slider(*pulled);
    return input(*o.Get<InputField>());
}

// A group of two states, "on" and "off".
Cell AsSwitch(Subject s) {
    Cell all = Line(Cell::Stack, 0, {Show(s.pile.TakeFirst(Role::Switch))});
    all.Cover(Touch(s.pile.TakeFirst(Role::Button)));
    return all;
}

Cell AsSign(Subject s) {
    const Field& f = s.self;
    auto badge = [](const std::string& word) {
        return Skinned(Line(Cell::Row, 0, {Words(Words::CaptionOf({word}), "badge")}), "@badge", {16, 4});
    };
    switch (f.role) {
        // Asks the words and not the stem, because "on" names a kind and is left out of the stem.
        case Role::Switch: return Picture(f.words.back() == "on" ? "@on" : "@off", switchSize);
        case Role::Tick: return Picture("tick", {50, 50});
        case Role::Dot: return Picture("@badge", {34, 34});
        case Role::Sale: return badge("sale");
        case Role::Mark:
            // What is left after the general words makes the badge: "NewTag" shows the caption of
            // "new". plainRole gives this role only if a word is left, so back() has one to
            // return.
            return f.Has("lock") ? Picture("lock", {56, 56}) : badge(Without(f.stem, "mark tag flag page view").back());
        default: break;
    }
    // What remains is a note. "NoRank" or a name ending in "empty" has none of these words and so
    // becomes "nothing".
    const char* word = f.Has("waiting loading") ? "waiting" : f.Has("offline") ? "offline" : "nothing";
    return Line(Cell::Column, 10,
                {Picture(Words::PictureOf(Name{word}), {110, 110}), Words(Words::CaptionOf({word}), "small")});
}
}  // namespace layout
