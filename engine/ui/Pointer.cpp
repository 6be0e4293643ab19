#include "engine/ui/Pointer.h"

#include "engine/host/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GrabHandler.h"
#include "engine/ui/Selection.h"
#include "engine/ui/Taps.h"
#include "engine/view/Screen.h"
#include "engine/view/Surroundings.h"

namespace engine {
namespace {
// ---- who is meant ----
template <class Handler> struct Handled {  // a component that may be gone by now
    Ref<Component> component;
    static Handled Above(const SceneObject* o) {
        for (; o; o = o->Parent().get())
            for (Component* c : o->Components())
                if (c->Running() && c->As<Handler>()) return {c};
        return {};
    }
    template <class... A> void Tell(void (Handler::*what)(A...), std::type_identity_t<A>... a) const {
        if (auto* h = component ? component->As<Handler>() : nullptr)
            guard("touch", [&] { (h->*what)(a...); }, &component->Type().name);
    }
    bool operator==(const Handled&) const = default;
};
using Press = Handled<PressHandler>;

bool answers(const Press& press) { return press.component && surroundingsOf(*press.component->object).interactable; }

Press pressAt(Vector2 at, const List<Seen>& seen) {
    const Ref<Graphic> front = Canvas::Front(Screen::FromWorld(at), seen);
    return front ? Press::Above(front->object.get()) : Press();
}

Vector2 nearestIn(const Box& area, Vector2 to) {
    return {std::clamp(to.x, area.x, area.Max().x), std::clamp(to.y, area.y, area.Max().y)};
}

// A fingertip hides what it aims at, and comes down beside a small button.
Press besidePress(Vector2 screenPoint, const List<Seen>& seen) {
    constexpr float millimetre = 16;  // on a phone whose screen is 67 high
    const Vector2 at = Screen::ToWorld(screenPoint);
    float shortest = millimetre;
    Press nearest;
    for (const Seen& one : seen) {
        auto* graphic = one.renderer->As<Graphic>();
        if (!graphic || !graphic->raycastTarget || !one.in.touchable) continue;
        const Box area = one.in.world.Around(graphic->Rectangle().Area()).Common(one.in.clip).Grown(-1);
        if (area.w <= 0 || area.h <= 0) continue;
        const Vector2 edge = nearestIn(area, at);
        const float distance = (edge - at).Length();
        if (distance > shortest) continue;
        const Press press = Press::Above(graphic->object.get());
        if (!answers(press) || pressAt(edge, seen) != press) continue;
        shortest = distance;
        nearest = press;
    }
    return nearest;
}

// ---- fingers ----
struct Finger {
    Pointer pointer;
    Press press;
    Handled<DragHandler> drag;
    bool dragging = false;
};
std::map<int, Finger> fingers;

struct Click {
    Ref<SceneObject> on;
    Vector2 at;
    double time;
    int64_t frame;
};
std::optional<Click> lastClick;

SceneObject* under(Vector2 screenPoint) {
    const Ref<Graphic> front = Canvas::Front(screenPoint);
    return front ? front->object.get() : nullptr;
}

Press pressedBy(Vector2 screenPoint, const SceneObject* front) {
    const Press press = Press::Above(front);
    return press.component ? press : besidePress(screenPoint, everythingSeen());
}

// The second of two quick taps on one place is meant for what lay there at the first: nobody has seen yet what has come
// since, as the buttons of a dialog that has just opened. Those of a long frame are heard one by one in the next ones,
// so it counts when a finger came down.
bool isMeantForWhatWasThere(const Press& press, Vector2 at, int64_t cameIn) {
    constexpr double quick = 0.3;
    constexpr int untilItIsSeen = 2;  // frames, which may be long: one makes the dialog, the next one draws it
    constexpr float onePlace = 100;
    if (!lastClick || (at - lastClick->at).Length() > onePlace) return false;
    if (press.component->object == lastClick->on) return false;  // it has moved a little
    const bool isQuick = Clock::realTime - lastClick->time <= quick;
    if (!isQuick && cameIn - lastClick->frame >= untilItIsSeen) return false;
    const Vector2 there = Screen::FromWorld(lastClick->at);
    const Press now = pressedBy(there, under(there));
    return !now.component || now.component->object != lastClick->on;
}

void down(const Touch& t) {
    Finger& f = fingers[t.id] = {};
    SceneObject* o = under(t.position);
    f.pointer = {t.id, Screen::ToWorld(t.position), Screen::ToWorld(t.position), {}, o};
    f.press = pressedBy(t.position, o);
    f.drag = Handled<DragHandler>::Above(o);
    if (f.press.component && (!answers(f.press) || isMeantForWhatWasThere(f.press, f.pointer.at, t.cameIn))) {
        if (f.drag.component == f.press.component) f.drag = {};
        f.press = {};
    }
    Handled<GrabHandler>{f.drag.component}.Tell(&GrabHandler::OnGrab);
    Selection::Set(f.press.component ? f.press.component->object : nullptr);
    f.press.Tell(&PressHandler::OnPointerDown, f.pointer);
}

void move(Finger& f, const Touch& t) {
    constexpr float threshold = 12;
    f.pointer.at = Screen::ToWorld(t.position);
    f.pointer.delta = t.delta;
    if (!f.dragging && (f.pointer.at - f.pointer.start).Length() > threshold) {
        f.dragging = true;
        f.drag.Tell(&DragHandler::OnBeginDrag, f.pointer);
        if (f.drag.component && f.drag.component != f.press.component)
            std::exchange(f.press, {}).Tell(&PressHandler::OnPointerUp, f.pointer);
    }
    if (f.dragging) f.drag.Tell(&DragHandler::OnDrag, f.pointer);
}

void up(Finger f, const Touch& t) {
    f.press.Tell(&PressHandler::OnPointerUp, f.pointer);
    if (f.dragging) f.drag.Tell(&DragHandler::OnEndDrag, f.pointer);
    bool inside = f.press.component && pressedBy(t.position, under(t.position)) == f.press;
    if (!inside || t.phase != TouchPhase::Ended) return;
    lastClick = {f.press.component->object, f.pointer.at, Clock::realTime, Clock::frame};
    Taps::heard(f.press.component);
    f.press.Tell(&PressHandler::OnPointerClick, f.pointer);
}
}  // namespace

void followFingers() {
    for (const Touch& t : List<Touch>(Input::touches)) {
        if (t.phase == TouchPhase::Began) down(t);
        auto f = fingers.find(t.id);
        if (f == fingers.end()) continue;
        if (t.delta != Vector2()) move(f->second, t);
        if (t.phase < TouchPhase::Ended) continue;
        Finger over = std::move(f->second);
        fingers.erase(f);
        up(std::move(over), t);
    }
    if (Input::wheel != 0)
        Handled<DragHandler>::Above(under(Input::pointer))
            .Tell(&DragHandler::OnScroll, {0, {}, Screen::ToWorld(Input::pointer), {}, nullptr}, Input::wheel);
}
}  // namespace engine

bool Canvas::IsOver(Vector2 screenPoint) {
    const List<engine::Seen> seen = engine::everythingSeen();
    return Front(screenPoint, seen) || engine::besidePress(screenPoint, seen).component;
}
