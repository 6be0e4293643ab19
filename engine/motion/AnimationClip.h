// A motion that objects play: keys over time for their place and look, and for those of what is below them.
//
//   {                                                         content/Clips/*.json
//     "form_tips_open": {
//       "position": {"0": [0, 120], "0.25 OutBack": [0, 0]},  from where it stands at rest
//       "alpha": {"0": 0, "0.15": 1},                         a key may name the ease that leads to it
//       "star/active": {"0": false, "0.2": true},
//       "events": {"0.1": "OnSound ui_tips"}},                a CLICK or CALLED method, and its text
//     "form_mid1_open": "form_tips_open"                      the same by another name
//   }
// Besides: rotation, scale, color, fill; "loop": true; "length", when it is more than the last key's time; "hides":
// true for one that makes things vanish: once its object is inactive, all is as before, so that showing it again shows
// it.
#pragma once
#include <array>

#include "engine/core/Pointers.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Property.h"

struct AnimationClip {
    struct Key {
        float time = 0;
        Ease ease = Ease::InOutSine;
        std::array<float, 4> value{};
    };
    struct Track {
        std::string path;  // of the object below
        engine::Property property{};
        std::vector<Key> keys;
        std::array<float, 4> At(float time) const;
    };
    struct Event {
        float time = 0;
        std::string method, text;
    };
    float length = 0;  // seconds
    bool loop = false, hides = false;
    std::vector<Track> tracks;
    std::vector<Event> events;

    // The clip of that name in content/Clips, none when there is none. All who play it share it.
    static Shared<AnimationClip> Find(const std::string& name);
};
