#pragma once
#include "engine/core/List.h"
#include "engine/scene/SceneObject.h"

namespace layout {
// What a node is for, as far as its name and its components tell.
enum class Role : char {
    None,    // nothing to arrange: roots of effects, backgrounds
    Sample,  // code makes copies of it
    Dot,     // red, in a corner
    Title,
    Line,
    Body,
    Count,
    Price,
    OldPrice,
    Sale,
    Foot,
    Caption,
    Clock,  // texts
    Picture,
    Bar,
    Tick,  // images
    Button,
    Close,
    Help,
    Option,  // toggles, sliders, input fields
    List,    // scrolls
    Purse,   // what the player owns of a currency
    Block,   // a widget or a group with fields of its own
    Slot,    // code will put something there
};

// The colour of a button, which also gives its place: from left to right.
enum class Use : char { Second, Video, Primary, Buy };

struct Fit {              // what is done for a crowd
    int squeeze = 0;      // smaller pictures and gaps, up to three times
    bool halves = false;  // two columns
};

struct Field {
    Ref<SceneObject> node;
    List<std::string> words, stem;  // of the name; the stem leaves out what only names its kind
    Role role{};
    List<Field> inside;  // the nodes that it owns

    bool Has(const char* anyOf) const;  // "price cost"
    bool Visible() const;               // active, and with something to show
    Use ButtonUse() const;
};

Field Named(const SceneObject& o);           // only what its name says
List<Field> FieldsOf(const SceneObject& o);  // its children that are arranged by name
bool IsArranged(const SceneObject& o);
List<std::string> Without(const List<std::string>& words, const char* some);
}  // namespace layout
