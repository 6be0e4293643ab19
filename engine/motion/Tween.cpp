/*
 * Changes values over time, singly or in sequences. A Tween is a handle on a shared Motion; its
 * constructor enters the Motion in the list of Tweens and starts it. Each frame Follow calls step,
 * which advances the time through go; go calls begin once, show for the present state and `then`
 * at the end. A Sequence holds its parts in a Parts motion, whose show drives them, so they are no
 * longer stepped by themselves. A playing Motion holds itself, and end, Pause or the list's
 * destructor must let go of it.
 */
#include "engine/motion/Tween.h"

#include <algorithm>
#include <limits>

#include "engine/motion/Property.h"
#include "engine/scene/World.h"

namespace engine {
constexpr double before = -1;    // where a tween is that has not begun
constexpr double almost = 1e-5;  // clocks add up fractions: what is almost there is there

enum class Subject : char { None, Gone, There };  // what a tween changes; of a sequence's parts the highest counts

// One tween: how it goes, and how far it is. This plain one changes nothing and only takes its time.
struct Motion {
    virtual ~Motion() = default;
    virtual void begin() {}              // looks where it starts from
    virtual void show(float /*way*/) {}  // from 0 to 1, and with some eases beyond
    virtual void goBack() { show(0); }
    virtual Subject subject() const {
        if (target.life.empty()) return Subject::None;
        return target.life.alive() ? Subject::There : Subject::Gone;
    }
    virtual bool owes() const { return bool(then); }
    virtual void drop() { then = nullptr; }  // functions may hold this very tween

    // The delay counts once, not for each loop: delay 0.5 and 3 loops of 1 second make 3.5.
    double length() const {
        if (loops == Tween::Forever) return std::numeric_limits<double>::infinity();
        return delay + static_cast<double>(seconds) * loops;
    }
    bool stopped() const { return over || (whole && whole->stopped()); }
    float way(double part) const {
        // Odd passes run backwards: in pass 1, part 0.25 is eased as 0.75.
        const bool isOnWayBack = thereAndBack && pass % 2;
        return Eased(ease, static_cast<float>(isOnWayBack ? 1 - part : part), overshoot);
    }
    void go(double to);
    void rewind();
    void step();
    void end(bool complete);

    float seconds = 0, delay = 0, overshoot = usualOvershoot;
    int loops = 1;
    bool thereAndBack = false, inWorld = false;
    Ease ease = Ease::OutQuad;
    std::string id;
    Target target;
    Action then;

    double at = before;  // seconds since its start, with delay and loops
    int64_t pass = 0;
    int going = 0;  // steps that are under way: its own functions may end it
    bool begun = false, done = false, over = false;
    int64_t since = 0;                // the frame in which it began to play
    std::shared_ptr<Motion> playing;  // itself: while it plays it needs no other holder
    Motion* whole = nullptr;          // the sequence that it is part of
};

// Everything between where it is and `to` happens; of passes that were skipped, only the end of the first.
void Motion::go(double to) {
    // What lies past the end is cut to it, so a sequence may hand a part any later time; the next
    // line then leaves a finished part alone.
    if (to + almost >= length()) to = length();
    if (to == at || over) return;
    at = to;
    if (to < delay && !begun) return;
    if (!begun) {
        begun = true;
        // Start values are read when the delay is over, not when the tween is made, so a later
        // part of a sequence starts from where the earlier ones have led.
        begin();
    }
    // Without a duration all passes count as done at once, which also avoids a division by zero.
    const double passes = seconds > 0 ? std::max(0., to - delay) / seconds : loops;
    auto presentPass = static_cast<int64_t>(passes);
    // The very end belongs to the last pass: with 3 loops, passes 3 becomes pass 2 with part 1, so
    // the end is shown and not the start of a fourth pass.
    if (loops != Tween::Forever) presentPass = std::min<int64_t>(presentPass, loops - 1);
    if (presentPass > pass) {
        // Closes the old pass before the new one begins; pass must still be the old one here, as
        // way() takes the direction from it.
        show(way(1));
        if (stopped()) return;
        if (!thereAndBack) goBack();
    }
    pass = presentPass;
    show(way(passes - static_cast<double>(presentPass)));
    // show may run functions that end this tween, and then `then` must not follow.
    if (stopped()) return;
    // `then` comes once on arrival. Going back below the end clears done, so a repeated pass can
    // call it again.
    const bool wasDone = std::exchange(done, to >= length());
    if (done && !wasDone) guard("tween", then);
}

// begun stays set: the start values from the first time are used again.
void Motion::rewind() {
    if (begun) goBack();
    at = before;
    pass = 0;
    done = false;
}

void Motion::step() {
    // Keeps the motion alive to the end of this method, even if its own functions pause or end it.
    auto held = playing;
    // With its target gone a tween still takes its time if it owes a `then`, so that this comes
    // when expected; an endless one never would, so it ends.
    if (subject() == Subject::Gone && (loops == Tween::Forever || !owes())) return end(false);
    // No time passes in the frame in which it began to play; a new one shows its start.
    const bool hasJustBegun = since == Clock::frame;
    ++going;
    go(std::max(at, 0.) + (hasJustBegun ? 0 : Clock::delta));
    --going;
    // Also finishes what a function ended during go: end could not drop the functions while one of
    // them was running.
    if (over || at >= length()) end(false);
}

void Motion::end(bool complete) {
    // When its own last step asks for completion there is nothing left to do; step ends it
    // afterwards.
    if (complete && going > 0 && at >= length()) return;  // it is just getting there
    auto held = std::move(playing);
    ++going;
    // An endless tween completes the pass it is in: in pass 4, loops becomes 5, which gives it a
    // finite length.
    if (complete && loops == Tween::Forever) loops = static_cast<int>(pass + 1);
    // Must come before over is set, as go does nothing after that. Without complete, the values
    // stay where they are and `then` is not called.
    if (complete) go(length());
    --going;
    over = true;
    if (going == 0) drop();
}

namespace {
struct Change : Motion {  // of numbers on a scene object
    Change(Property property, std::initializer_list<float> to) : property(property) {
        std::copy(to.begin(), to.end(), this->to);
    }
    void begin() override {
        if (!target.life.alive()) return;
        numbers = numbersOf(*target.object, property, target.life.get());
        std::copy_n(numbers.first, numbers.count, from);
    }
    void show(float way) override {
        // first points into the owner, which can be a component that goes before its object does,
        // so both are checked.
        if (!numbers.owner.alive() || !target.life.alive()) return;
        // The exact target is written at 1, as the blend could miss it by rounding.
        for (int i = 0; i < numbers.count; ++i) numbers.first[i] = way == 1 ? to[i] : from[i] + (to[i] - from[i]) * way;
    }
    Property property;
    Numbers numbers;
    float from[4], to[4];
};

struct Travel : Motion {
    Travel(Path::Kind kind, List<Vector3> points) : kind(kind), points(std::move(points)) {}
    void begin() override {
        if (!target.life.alive()) return;
        // The present place becomes the first point, so a Bezier can be given three points at
        // most.
        points.insert(points.begin(), inWorld ? target.object->WorldPosition() : target.object->position);
        path.emplace(kind, points);
    }
    void show(float way) override {
        if (!path || !target.life.alive()) return;
        Vector3 now = way == 1 ? points.back() : path->At(way);
        if (inWorld)
            target.object->SetWorldPosition(now);
        else
            target.object->position = now;
    }
    Path::Kind kind;
    List<Vector3> points;
    std::optional<Path> path;
};

struct Steps : Motion {  // whatever the function does
    explicit Steps(Function<void(float)> work) : work(std::move(work)) {}
    void show(float way) override {
        // A function without an owner always runs; one whose owner is gone does not.
        if (subject() != Subject::Gone && !guard("tween", [&] { work(way); })) work = nullptr;
    }
    void drop() override {
        Motion::drop();
        work = nullptr;
    }
    Function<void(float)> work;
};

struct Parts : Motion {  // a sequence
    // A handle may outlive the sequence, so its part is marked as ended and loses the pointer to
    // what is destroyed here.
    ~Parts() override {
        for (Part& part : parts) {
            part.motion->over = true;
            part.motion->whole = nullptr;
        }
    }
    struct Part {
        double from;
        std::shared_ptr<Motion> motion;
    };
    void add(double from, std::shared_ptr<Motion> motion) {
        if (!motion || motion->loops == Tween::Forever) throw Error("a sequence cannot hold what never ends");
        motion->whole = this;
        // The part lets go of itself, as the sequence holds it from now on.
        motion->playing = nullptr;
        // The length is read here, so loops or a delay that are given to the part later do not
        // count.
        seconds = std::max(seconds, static_cast<float>(from + motion->length()));
        // Keeps the parts ordered by their begin; those with the same begin stay in the order in
        // which they were added.
        auto later = std::find_if(parts.begin(), parts.end(), [&](const Part& part) { return part.from > from; });
        parts.insert(later, {from, std::move(motion)});
    }
    void show(float way) override {
        double now = way * seconds;
        // Backwards the parts run in reverse, so that where two change the same value the earlier
        // one has the last word.
        bool forward = now >= std::exchange(shown, now);
        for (size_t i = 0, n = parts.size(); i < n && !stopped(); ++i) {
            // Both are copied, because a part's function may add parts and thereby move the
            // vector's contents.
            auto [from, motion] = parts[forward ? i : n - 1 - i];  // whole, even when it adds more of them
            // A part from 1 with a length of 0.5 gets 0.2 at second 1.2, and at second 2 it gets
            // 1, which go cuts to 0.5.
            if (now + almost >= from)
                motion->go(std::max(0., now - from));
            else if (!forward && motion->at != before)
                motion->rewind();
        }
    }
    void goBack() override {
        for (size_t i = parts.size(); i-- > 0;) parts[i].motion->rewind();
        shown = 0;
    }
    Subject subject() const override {
        Subject best = Motion::subject();
        // A target of the sequence's own decides alone. Otherwise one living target among the
        // parts is enough, and parts without a target do not keep it going.
        for (size_t i = 0; i < parts.size() && target.life.empty() && best != Subject::There; ++i)
            best = std::max(best, parts[i].motion->subject());
        return best;
    }
    bool owes() const override {
        return then || std::any_of(parts.begin(), parts.end(), [](auto& part) { return part.motion->owes(); });
    }
    void drop() override {
        Motion::drop();
        for (Part& part : parts) part.motion->drop();
    }
    std::vector<Part> parts;
    double last = 0;   // where the part begins that was appended last
    double shown = 0;  // the second that is shown
};

// All tweens, in the order in which they were made.
struct Tweens {
    // A playing motion refers to itself and would never be freed otherwise.
    ~Tweens() {
        for (auto& known : all)
            if (auto motion = known.lock()) motion->playing = nullptr;
    }
    static constexpr World::Phase phase = World::Animation;
    void Follow() {
        each([](Motion& motion) {
            if (motion.playing) motion.step();
        });
        // Paused tweens stay in the list; ended ones, freed ones and those that became parts leave
        // it.
        std::erase_if(all, [](auto& known) {
            auto motion = known.lock();
            return !motion || motion->over || motion->whole;
        });
    }
    template <class F> void each(F action) {  // but for those that it adds
        // The count is fixed beforehand, so tweens made by an action wait for the next round. The
        // index stays valid when the vector grows.
        for (size_t i = 0, count = all.size(); i < count; ++i)
            if (auto motion = all[i].lock(); motion && !motion->whole) action(*motion);
    }
    std::vector<std::weak_ptr<Motion>> all;
};

// Parts of sequences are passed over by each, so only the whole can be ended this way, by its own
// id or target.
template <class F> void kill(bool complete, F which) {
    World::System<Tweens>().each([&](Motion& motion) {
        if (!motion.over && which(motion)) motion.end(complete);
    });
}
}  // namespace
}  // namespace engine

using engine::Motion, engine::Parts, engine::Property;

// It plays at once, but no step happens here, so settings chained to the call still count from the
// beginning.
Tween::Tween(std::shared_ptr<Motion> motion, Target target, float seconds) : motion_(std::move(motion)) {
    motion_->target = target;
    motion_->seconds = seconds;
    World::System<engine::Tweens>().all.push_back(motion_);
    Play();
}

static auto change(Property p, std::initializer_list<float> to) { return std::make_shared<engine::Change>(p, to); }

Tween Tween::Rotate(Target o, Vector3 to, float s) { return {change(Property::rotation, {to.x, to.y, to.z}), o, s}; }
Tween Tween::Scale(Target o, Vector3 to, float s) { return {change(Property::scale, {to.x, to.y, to.z}), o, s}; }
Tween Tween::Tint(Target o, Color to, float s) { return {change(Property::color, {to.r, to.g, to.b, to.a}), o, s}; }
Tween Tween::Alpha(Target o, float to, float s) { return {change(Property::alpha, {to}), o, s}; }
Tween Tween::Fill(Target o, float to, float s) { return {change(Property::fill, {to}), o, s}; }

Tween Tween::step(Target owner, float seconds, Function<void(float)> show) {
    return {std::make_shared<engine::Steps>(std::move(show)), owner, seconds};
}

Tween Tween::Along(Target o, Path::Kind kind, List<Vector3> points, float seconds) {
    return {std::make_shared<engine::Travel>(kind, std::move(points)), o, seconds};
}

template <class F> Tween& Tween::set(F change) {
    if (motion_) change(*motion_);
    return *this;
}

Tween& Tween::Ease(::Ease ease, float overshoot) {
    return set([&](Motion& motion) {
        motion.ease = ease;
        motion.overshoot = overshoot;
    });
}
Tween& Tween::Delay(float seconds) {
    return set([&](Motion& motion) { motion.delay = seconds; });
}
Tween& Tween::Loops(int times, bool thereAndBack) {
    return set([&](Motion& motion) {
        motion.loops = times;
        motion.thereAndBack = thereAndBack;
    });
}
Tween& Tween::InWorld() {
    return set([](Motion& motion) { motion.inWorld = true; });
}
Tween& Tween::Then(Callback<> action) {
    return set([&](Motion& motion) { motion.then = std::move(action); });
}
Tween& Tween::Then(Target owner, Action f) {
    // The owner is checked when the action is due, not when it is set.
    return Then(loose([life = owner.life, f = std::move(f)] {
        if (life.alive()) f();
    }));
}
Tween& Tween::On(Target target) {
    return set([&](Motion& motion) { motion.target = target; });
}
Tween& Tween::Id(std::string id) {
    return set([&](Motion& motion) { motion.id = std::move(id); });
}

void Tween::Play() {
    // A part is driven by its sequence and cannot play by itself.
    if (Ended() || motion_->whole || motion_->playing) return;
    motion_->playing = motion_;
    motion_->since = Clock::frame;
}
void Tween::Pause() {
    // From here on the motion lives only as long as a handle holds it.
    if (motion_) motion_->playing = nullptr;
}
void Tween::Kill(bool complete) {
    if (!Ended()) motion_->end(complete);
}
bool Tween::Ended() const { return !motion_ || motion_->over; }
bool Tween::Playing() const { return motion_ && motion_->playing; }
float Tween::Length() const { return motion_ ? static_cast<float>(motion_->length()) : 0; }

void Tween::KillOn(Target target, bool complete) {
    engine::kill(complete,
                 [&](Motion& motion) { return motion.target.object && motion.target.object == target.object; });
}
void Tween::KillId(std::string_view id, bool complete) {
    engine::kill(complete, [&](Motion& motion) { return motion.id == id; });
}
void Tween::KillAllBut(std::string_view id, bool complete) {
    engine::kill(complete, [&](Motion& motion) { return motion.id != id; });
}

// Linear, since the eased way times the length is the second that the parts are shown at; the
// default ease would distort their timing.
Sequence::Sequence() : Tween(std::make_shared<Parts>(), {}, 0) { motion_->ease = ::Ease::Linear; }

Sequence& Sequence::Insert(float seconds, const Tween& tween) {
    static_cast<Parts&>(*motion_).add(seconds, tween.motion_);
    return *this;
}
Sequence& Sequence::Append(const Tween& tween) {
    auto& parts = static_cast<Parts&>(*motion_);
    // Must be set before Insert raises seconds. After parts of 1 and 2 seconds last is 1, so a
    // Join begins together with the second.
    parts.last = parts.seconds;
    return Insert(parts.seconds, tween);
}
Sequence& Sequence::Join(const Tween& tween) { return Insert(static_cast<Parts&>(*motion_).last, tween); }
// A plain Motion changes nothing and only adds its length; a Join that follows begins with the
// wait, not after it.
Sequence& Sequence::Wait(float seconds) { return Append(Tween(std::make_shared<Motion>(), {}, seconds)); }
Sequence& Sequence::Call(Callback<> f) { return Append(Tween(std::make_shared<Motion>(), {}, 0).Then(std::move(f))); }
Sequence& Sequence::Call(engine::Target owner, Action f) {
    return Append(Tween(std::make_shared<Motion>(), {}, 0).Then(owner, std::move(f)));
}
