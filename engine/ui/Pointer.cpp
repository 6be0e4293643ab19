#include "engine/ui/Pointer.h"

#include "engine/host/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GrabHandler.h"
#include "engine/ui/Selection.h"
#include "engine/ui/Taps.h"
#include "engine/view/Arrivals.h"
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

SceneObject* under(Vector2 screenPoint, const List<Seen>& seen) {
    const Ref<Graphic> front = Canvas::Front(screenPoint, seen);
    return front ? front->object.get() : nullptr;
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
        if (!answers(press) || Press::Above(under(Screen::FromWorld(edge), seen)) != press) continue;
        shortest = distance;
        nearest = press;
    }
    return nearest;
}

Press pressedBy(Vector2 screenPoint, const List<Seen>& seen = everythingSeen()) {
    const Press press = Press::Above(under(screenPoint, seen));
    return press.component ? press : besidePress(screenPoint, seen);
}

// ---- what was seen ----
// A press is for what its player saw when the finger came down. What a long frame has made meanwhile was not on screen
// yet. And who taps on one place again means what lay there, until he had time to see that something else has come.

struct Tap {
    Ref<SceneObject> heardBy;
    Vector2 at;
    std::optional<double> seenSince;  // when its effect came on screen, in real time; none until the next frame
};
std::optional<Tap> lastTap;

bool isInPlaceOfAnother(const SceneObject& pressed, Vector2 at) {
    constexpr float onePlace = 100;
    if (!lastTap || (at - lastTap->at).Length() > onePlace) return false;
    const SceneObject* before = lastTap->heardBy.get();
    if (before == &pressed) return false;  // it has moved a little
    const Press now = pressedBy(Screen::FromWorld(lastTap->at));
    return !before || !now.component || now.component->object.get() != before;
}

bool wasSeen(const SceneObject& pressed, const Touch& touch) {
    constexpr double toNotice = 0.25;
    const double since = Arrivals::SeenSince(pressed);
    if (!isInPlaceOfAnother(pressed, Screen::ToWorld(touch.position))) return touch.cameAfter >= since;
    return touch.cameAfter >= std::max(since, lastTap->seenSince.value_or(Clock::realTime)) + toNotice;
}

// ---- fingers ----
struct Finger {
    Pointer pointer;
    Press press;
    Handled<DragHandler> drag;
    bool dragging = false;
};
std::map<int, Finger> fingers;

void down(const Touch& t) {
    Finger& f = fingers[t.id] = {};
    const List<Seen> seen = everythingSeen();
    SceneObject* o = under(t.position, seen);
    f.pointer = {t.id, Screen::ToWorld(t.position), Screen::ToWorld(t.position), o};
    f.press = pressedBy(t.position, seen);
    f.drag = Handled<DragHandler>::Above(o);
    if (f.press.component && (!answers(f.press) || !wasSeen(*f.press.component->object, t))) {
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
    bool inside = f.press.component && pressedBy(t.position) == f.press;
    if (!inside || t.phase != TouchPhase::Ended) return;
    lastTap = {f.press.component->object, f.pointer.at, {}};
    Taps::heard(f.press.component);
    f.press.Tell(&PressHandler::OnPointerClick, f.pointer);
}
}  // namespace

void followFingers() {
    if (lastTap && !lastTap->seenSince) lastTap->seenSince = Clock::realTime;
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
        Handled<DragHandler>::Above(under(Input::pointer, everythingSeen()))
            .Tell(&DragHandler::OnScroll, {0, {}, Screen::ToWorld(Input::pointer), nullptr}, Input::wheel);
}
}  // namespace engine

bool Canvas::IsOver(Vector2 screenPoint) {
    const List<engine::Seen> seen = engine::everythingSeen();
    return Front(screenPoint, seen) || engine::besidePress(screenPoint, seen).component;
}
