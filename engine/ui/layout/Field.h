// What the name and the components of a node tell about it.
#pragma once
#include "engine/core/List.h"
#include "engine/scene/SceneObject.h"

namespace layout {
enum class Role : char {
    None,      // shows nothing, or is an effect that shows itself
    Spare,     // a background or a lining: the theme has its own
    Sample,    // code makes copies of it
    Floating,  // a bubble: code shows it where it wants

    // Texts.
    Title,
    Line,
    Body,
    Count,
    Progress,
    Price,
    OldPrice,
    Sale,
    Foot,
    Caption,  // of a button
    Clock,

    // Images, and plain objects that are drawn for what their names say.
    Picture,
    Frame,  // around a picture
    Bar,
    Tick,
    Mark,    // in a corner: a lock, "new"
    Dot,     // red
    Note,    // "loading", "offline"
    Switch,  // one of its two states

    // Buttons.
    Button,
    Tab,
    Close,
    Help,
    Backdrop,  // all that lies around the panel

    Option,  // toggles, sliders, input fields
    List,    // scrolls
    Purse,   // what the player owns of a currency
    Block,   // a widget or a group with fields of its own
    Slot,    // code will put something there
};

// The colour of a button, which also gives its place: from left to right.
enum class Use : char { Second, Video, Primary, Buy };

using Name = List<std::string>;  // its words

// Lists of words are one text: "price cost".
bool HasAny(const Name& name, std::string_view words);
Name Without(const Name& name, std::string_view words);
int SharedWords(const Name& a, const Name& b);

// Names that differ only by these are states of one thing.
constexpr std::string_view states =
    "normal common hard super full non empty red gray grey golden lock unlock on off open close active inactive "
    "claimed finished expired connect disconnect done not no un enough selected self other channel loose tight "
    "with without unlimited limited";

struct Field {
    Ref<SceneObject> node;
    Name words, stem;  // the stem leaves out what only names its kind
    int index = -1;    // among several of one name
    Role role{};
    std::string picture;  // that its name brings to mind
    int depth = 1;        // below the object that arranges it

    bool Has(std::string_view anyOf) const { return HasAny(words, anyOf); }
    bool IsText() const { return role >= Role::Title && role <= Role::Clock; }
    bool IsButton() const { return role >= Role::Button && role <= Role::Backdrop; }
    bool IsTouch() const;         // "OnClick", "OnSelect": all of its widget is the button
    bool IsPlain() const;         // no more than an object: it neither shows nor does anything by itself
    bool Visible() const;         // active, and with something to show or to do
    std::string Shown() const;    // its text, or the name of its picture
    std::string Caption() const;  // what its name says to players
    Use ButtonUse() const;
};

Field Named(const SceneObject& o);      // only what its name says; a template may give it another with "as"
Field Described(const SceneObject& o);  // with its role
// The nodes below it that are arranged by name. A plain object that owns others is not among them, those are.
List<Field> FieldsOf(const SceneObject& o);
bool Says(const SceneObject& o, const char* key);  // its template does
bool IsArranged(const SceneObject& o);
bool IsDrawn(const SceneObject& o);  // by a template of its own: it gets a place, and stays as it is
}  // namespace layout
