/*
 * Holds new objects back from the screen until all that belongs to them can be drawn. BeginFrame
 * comes first, Drew then records the strokes of the arrivals, and HoldBack and NoteSeen must
 * follow once all are recorded, since one unfinished part hides the whole arrival. The frame
 * numbers kept here let AllHasCome wait for a frame in which nothing was missing, and the list of
 * late arrivals tells SeenSince when an object came on screen.
 */
#include "engine/view/Arrivals.h"

#include <limits>

#include "engine/core/Clock.h"
#include "engine/view/Painters.h"
#include "engine/view/Strokes.h"
#include "engine/view/Surroundings.h"

static int64_t lastDrawn = -1, lastAwaited = -1;  // frames

static bool isDrawn() {
    constexpr int seldom = 30;  // frames
    return Painters::AreStarted() && lastDrawn >= 0 && Clock::frame - lastDrawn < seldom;
}

// A curtain that never opens would be worse than a hole.
Routine AllHasCome() {
    if (!isDrawn()) co_return;
    constexpr double patience = 10;
    co_await Until([begun = Clock::frame, latest = Clock::realTime + patience] {
        // Begun in frame 100, the wait ends in frame 102 at the earliest, and then only if frame
        // 101 lacked nothing. If something was last awaited in frame 105, it ends in 107, unless
        // patience runs out before.
        const bool isSeen = Clock::frame > begun + 1 && lastAwaited < Clock::frame - 1;
        return isSeen || Clock::realTime > latest;
    });
}

static bool isPartOf(const SceneObject* object, const SceneObject* whole) {
    while (object && object != whole) object = object->Parent().get();
    return object;
}

static List<Ref<SceneObject>> incomplete;

Hold MoreIsComing(Ref<SceneObject> object) {
    if (!Painters::AreStarted()) return {};
    incomplete.push_back(object);
    return Hold(loose([object] { incomplete.Remove(object); }));
}

static bool isMoreComing(const SceneObject* arrival) {
    auto isPartOfIt = [=](const Ref<SceneObject>& object) { return isPartOf(object.get(), arrival); };
    return std::ranges::any_of(incomplete, isPartOfIt);
}

static bool drawsAnything(const SceneObject& object) {
    return std::ranges::any_of(object.GetBelow<Renderer>(), [](auto& renderer) { return renderer->Running(); });
}

// What draws nothing, as a dialog that only keeps touches off, is never seen and has come at once.
bool IsStillComing(const SceneObject& object) {
    if (!isDrawn() || !object.Active() || engine::Arrivals::WasSeen(object)) return false;
    return isMoreComing(&object) || drawsAnything(object);
}

// What has come lately, and since when it is on screen: from the beginning of the next frame on.
namespace {
struct Arrived {
    const SceneObject* what;  // only compared: it may be gone
    std::optional<double> seenSince;
};
}  // namespace
static std::deque<Arrived> lately;

namespace engine {
void Arrivals::BeginFrame() {
    constexpr double asLongAsATapWaits = 3;  // seconds: those of a long frame are heard one by one
    lastDrawn = Clock::frame;
    // New entries are at the back without a time, so the walk stops at the first that has one.
    // Afterwards all have a time, which the next line needs, as it reads it unchecked.
    for (auto one = lately.rbegin(); one != lately.rend() && !one->seenSince; ++one) one->seenSince = Clock::realTime;
    while (!lately.empty() && *lately.front().seenSince < Clock::realTime - asLongAsATapWaits) lately.pop_front();
}

double Arrivals::SeenSince(const SceneObject& o) {
    if (!isDrawn()) return 0;
    if (!WasSeen(o)) return std::numeric_limits<double>::infinity();
    double since = 0;
    // An object can belong to several arrivals, its own or a parent's: the latest counts. If the
    // list has none of them any more, 0 remains.
    for (const Arrived& one : lately)
        if (isPartOf(&o, one.what)) since = std::max(since, one.seenSince.value_or(Clock::realTime));
    return since;
}

void Arrivals::Postpone() {
    BeginFrame();
    lastAwaited = Clock::frame;
}

void Arrivals::Drew(const Seen& seen, size_t firstStroke, size_t endOfStrokes, bool isWhole) {
    if (!seen.arrival) return;
    parts_.push_back({seen.arrival, firstStroke, endOfStrokes});
    // The part is recorded before this, since NoteSeen goes through parts_. An arrival that is
    // held back already is not listed twice, and one part that is not whole is enough to hold it
    // back.
    if (isHeldBack(seen.arrival) || (isWhole && !isMoreComing(seen.arrival))) return;
    unfinished_.push_back(seen.arrival);
    lastAwaited = Clock::frame;
}

bool Arrivals::isHeldBack(const SceneObject* arrival) const { return unfinished_.Contains(arrival); }

bool Arrivals::HoldBack(Strokes& strokes) const {
    if (unfinished_.empty()) return false;
    for (const Part& part : parts_)
        if (isHeldBack(part.arrival)) strokes.Hide(part.firstStroke, part.endOfStrokes);
    return true;
}

void Arrivals::NoteSeen() const {
    auto note = [](auto& self, const SceneObject& o) -> void {
        o.seen_ = true;
        // Inactive children are left unmarked, so that they can still count as new when they are
        // shown.
        for (const SceneObject* child : o.children_)
            if (child->active_) self(self, *child);
    };
    // An arrival may have several parts: seen_ is set at the first, so the others do not enter it
    // in the list again.
    for (const Part& part : parts_) {
        if (part.arrival->seen_ || isHeldBack(part.arrival)) continue;
        note(note, *part.arrival);
        lately.push_back({part.arrival, {}});
    }
}
}  // namespace engine
