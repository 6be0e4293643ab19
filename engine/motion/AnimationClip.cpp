/*
 * Reads motion clips from JSON and works out a track's value at a given time. AnimationClip::Find
 * asks one shared Library, which holds the raw text of the files below Clips and parses a file
 * once a name is wanted that stands in it. readClip builds tracks and events from one JSON object,
 * then derives the length. The Library keeps its results, empty ones too, until a changed clip
 * file replaces it as a whole.
 */
#include "engine/motion/AnimationClip.h"

#include <algorithm>
#include <map>

#include "engine/core/Log.h"
#include "engine/core/Number.h"
#include "engine/core/Text.h"
#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "engine/io/Resources.h"

using engine::Property;

// Needs at least one key, and keys in rising order of time. Before the first key its value holds,
// after the last key that one's. In between the later key's ease counts: from 120 at 0 to 0 at
// 0.25, time 0.1 is the part 0.4, which with Linear gives 72.
std::array<float, 4> AnimationClip::Track::At(float time) const {
    auto next = std::find_if(keys.begin(), keys.end(), [=](const Key& k) { return k.time > time; });
    if (next == keys.begin()) return next->value;
    const Key& last = next[-1];
    // An on or off cannot be blended, so it holds until the next key's time is reached.
    if (next == keys.end() || property == Property::active) return last.value;
    float way = Eased(next->ease, (time - last.time) / (next->time - last.time));
    std::array<float, 4> value;
    for (size_t i = 0; i < value.size(); ++i) value[i] = last.value[i] + (next->value[i] - last.value[i]) * way;
    return value;
}

static AnimationClip::Key readKey(Property p, const std::string& at, const Json& j) {  // "0.25 OutBack": [0, 12]
    AnimationClip::Key key;
    size_t blank = at.find(' ');
    key.time = ParseFloat(at.substr(0, blank));
    if (blank != at.npos) key.ease = engine::named<Ease>(at.substr(blank + 1));
    // What a short array leaves out stays neutral: [2, 3] as a scale becomes 2, 3, 1, 1.
    if (p == Property::scale || p == Property::color) key.value.fill(1);
    if (j.is_array())
        for (size_t i = 0; i < std::min(j.size(), key.value.size()); ++i) key.value[i] = j[i];
    else if (p == Property::rotation)
        key.value[2] = j;  // in the plane of the screen
    else
        key.value.fill(j.is_boolean() ? j.get<bool>() : j.get<float>());
    return key;
}

static void readEvents(AnimationClip& clip, float time, const Json& j) {
    if (j.is_array()) {
        for (auto& one : j) readEvents(clip, time, one);
        return;
    }
    std::string call = j;
    // Without a blank this is the text's size, as substr would throw for a start at npos; the text
    // after the method is then empty.
    size_t blank = std::min(call.find(' '), call.size());
    clip.events.push_back({time, call.substr(0, blank), std::string(Trim(call.substr(blank)))});
}

static Shared<AnimationClip> readClip(const Json& j) {
    auto clip = Shared<AnimationClip>::Make();
    for (auto& [key, value] : j.items()) {
        if (key == "loop" || key == "length" || key == "hides") continue;
        if (key == "events") {
            for (auto& [at, call] : value.items()) readEvents(*clip, ParseFloat(at), call);
            continue;
        }
        // "star/active" gives 5, so the path is "star" and the property "active". Without a slash
        // npos + 1 wraps to 0, and the whole key is the property.
        size_t name = key.rfind('/') + 1;
        AnimationClip::Track track{
            name > 0 ? key.substr(0, name - 1) : "", engine::named<Property>(key.substr(name)), {}};
        for (auto& [at, to] : value.items()) track.keys.push_back(readKey(track.property, at, to));
        // Track::At and the back() below need a key, so a track without any is left out.
        if (!track.keys.empty()) clip->tracks.push_back(std::move(track));
    }
    for (auto& t : clip->tracks) clip->length = std::max(clip->length, t.keys.back().time);
    for (auto& e : clip->events) clip->length = std::max(clip->length, e.time);
    clip->length = std::max(clip->length, static_cast<float>(NumberOf(j, "length")));
    clip->loop = BoolOf(j, "loop");
    clip->hides = BoolOf(j, "hides");
    return clip;
}

// Parsing all files would take a frame of the start: one is parsed when somebody asks for a name that stands in it.
namespace {
class Library {
public:
    Library() {
        for (const std::string& file : Resources::Below("Clips")) unread_[file] = Resources::Text(file).value_or("");
    }

    // The name is sought with its quotes, so a longer name that contains it does not count. Every
    // unread file that has it is parsed, and with it all other clips of that file.
    Shared<AnimationClip> Find(const std::string& name) {
        if (auto known = known_.find(name); known != known_.end()) return known->second;
        while (const auto file = takeUnread("\"" + name + "\"")) read(file.key(), ParseJson(file.mapped()));
        // The entry is taken out before the search goes on, so two names that point at each other
        // end in an empty result instead of endless recursion.
        if (const auto other = otherNames_.extract(name)) return known_[name] = another(name, other.mapped());
        // Stores an empty clip for an unknown name, so that the next request ends at the first
        // line.
        return known_[name];
    }

private:
    using Texts = std::map<std::string, std::string>;  // by their files

    Texts::node_type takeUnread(const std::string& key) {  // one that has it; none is left: empty
        auto hasIt = [&](auto& file) { return file.second.find(key) != std::string::npos; };
        const auto file = std::ranges::find_if(unread_, hasIt);
        return file == unread_.end() ? Texts::node_type() : unread_.extract(file);
    }

    void read(const std::string& file, const Json& clips) {
        for (auto& [name, clip] : clips.items())
            if (clip.is_string())
                otherNames_[name] = clip;
            else
                engine::guard((file + ": " + name).c_str(), [&] { known_[name] = readClip(clip); });
    }

    Shared<AnimationClip> another(const std::string& name, const std::string& same) {
        auto clip = Find(same);
        if (!clip) Log::Error("Clips: {0} is {1}, which is not there", name, same);
        return clip;
    }

    Texts unread_;
    std::map<std::string, std::string> otherNames_;  // of clips that nobody has asked for by them
    std::map<std::string, Shared<AnimationClip>> known_;
};
}  // namespace

Shared<AnimationClip> AnimationClip::Find(const std::string& name) {
    static Library all;
    // Being static, this subscribes once, however often Find is called.
    static const int listening = Resources::changed += [](const std::vector<std::string>& files) {
        auto isOfClips = [](const std::string& file) { return file.starts_with("Clips/"); };
        if (std::any_of(files.begin(), files.end(), isOfClips)) all = Library();
    };
    (void)listening;
    return all.Find(name);
}
