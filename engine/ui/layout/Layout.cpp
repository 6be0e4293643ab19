/*
 * Once a frame, turns a plan of cells that a subclass supplies into places for objects and pieces
 * to draw. RebuildAll starts at the outermost layouts, Rebuild goes down from there, and apply
 * plans, measures, arranges and hands out the areas. `placed_` remembers what an object was last
 * given, so that the next pass writes only differences; `drawn_` carries the pieces over to Draw
 * and Hit. Owners must get their places before what they own, whose positions are relative to
 * them.
 */
#include "engine/ui/layout/Layout.h"

#include "engine/scene/World.h"
#include "engine/view/Pen.h"
#include "engine/view/Pictures.h"

using layout::Cell;
using layout::Piece;

struct Layouts {
    List<Ref<Layout>> all;
    static Layouts& get() {
        static std::weak_ptr<Layouts> now;  // they end with the world
        auto layouts = now.lock();
        if (!layouts) {
            now = layouts = std::make_shared<Layouts>();
            // The callback's copy keeps the list alive after this function returns, since `now` is
            // only a weak pointer. When the world drops the callback, the list goes too, and the
            // next call registers anew.
            World::Every(World::Layout, [layouts] { Layout::RebuildAll(); });
        }
        return *layouts;
    }
};

static Box around(const Box& a, const Box& b) {
    return Box::Between({std::min(a.x, b.x), std::min(a.y, b.y)},
                        {std::max(a.Max().x, b.Max().x), std::max(a.Max().y, b.Max().y)});
}

void Layout::Enabled() { Layouts::get().all.push_back(this); }
void Layout::Disabled() { Layouts::get().all.Remove(this); }

void Layout::RebuildAll() {
    // Goes over a copy, because arranging may switch layouts on or off and so change the list.
    for (const Ref<Layout>& l : List<Ref<Layout>>(Layouts::get().all)) {
        Ref<SceneObject> parent = l->object->Parent();
        if (!parent || !parent->GetAbove<Layout>()) l->Rebuild();
    }
}

void Layout::Rebuild() {
    for (const Ref<Layout>& l : object->GetBelow<Layout>(true)) l->apply();  // each before those inside it
}

Vector2 Layout::PreferredSize(float width) const {
    Cell c = Plan();
    c.Measure(width);
    return c.measured;
}

void Layout::apply() {
    if (!IsEnabled() || !IsOutdated()) return;
    Cell all = Plan();
    Rect& frame = Rectangle();
    Vector2 room = frame.Size();
    // Width 0 leaves the cells free to choose; otherwise they are measured for the frame's width.
    // The frame is resized before Arrange, which works on its area.
    all.Measure(OwnSize() ? 0 : room.x);
    if (OwnSize() && room != all.measured) frame.SetSize(all.measured);
    all.Arrange(frame.Area());
    placeOwners(all);
    size_t count = 0;
    all.Each([&](const Cell& c) {
        if (c.piece.kind != Piece::None) show(c.piece, c.area, count);
        if (c.object && c.object != object) place(c.object, c.area);
    });
    drawn_.resize(count);
    std::erase_if(placed_, [](const Placed& p) { return !p.object; });
    Arranged(all);
}

// What only owns others stands around them, so that things fly from there and grow about their middle.
void Layout::placeOwners(const Cell& all) {
    List<std::pair<Ref<SceneObject>, Box>> owners;  // each before those that it owns
    all.Each([&](const Cell& c) {
        if (!c.object || c.object == object) return;
        // A new owner goes in before the one met just below it. For a cell under B under A, B is
        // appended first and A then put in front of it, giving A, B.
        auto next = owners.end();
        for (Ref<SceneObject> o = c.object->Parent(); o && o != object; o = o->Parent()) {
            auto known = std::find_if(owners.begin(), owners.end(), [&](auto& owner) { return owner.first == o; });
            if (known == owners.end()) known = owners.insert(next, {o, c.area});
            known->second = around(known->second, c.area);
            next = known;
        }
    });
    for (auto& [owner, area] : owners) place(owner, area);
}

Vector2 Layout::originOf(const Ref<SceneObject>& o) const {  // at rest: a clip may have moved it
    if (!o || o == object) return {};
    for (const Placed& p : placed_)
        if (p.object == o) return p.origin;
    return originOf(o->Parent()) + engine::anchor(*o) + o->position;
}

void Layout::place(const Ref<SceneObject>& o, const Box& area) {
    auto known = std::find_if(placed_.begin(), placed_.end(), [&](auto& p) { return p.object == o; });
    if (known == placed_.end()) known = placed_.insert(known, {o, {}, {}, {}});
    if (auto inside = o->Get<Layout>()) inside->wasPlaced = true;
    Ref<Rect> rect = o->GetOrAdd<Rect>();
    if (rect->anchorMin != rect->anchorMax) rect->SetAnchors({.5f, .5f}, {.5f, .5f});
    // Kept even when nothing is written below: if parent and child both move by 10, `to` stays the
    // same but the child's origin does not, and deeper objects are reckoned from it.
    known->origin = area.At(rect->pivot);
    Vector2 to = known->origin - originOf(o->Parent()) - engine::anchor(*o);
    if (known->position == to && known->size == area.Size()) return;
    known->position = to;
    known->size = rect->size = area.Size();
    o->position.x = to.x;
    o->position.y = to.y;
}

void Layout::show(const Piece& piece, const Box& area, size_t& count) {
    if (count == drawn_.size()) drawn_.emplace_back();
    Drawn& d = drawn_[count++];
    // Slots are reused by index, and the writing is made anew only for a changed piece; a new area
    // alone keeps it. The comparison has to come before the assignment below.
    if (piece.kind == Piece::Words && d.piece != piece) d.writing = Writing(piece.name, Theme::Text(piece.style), 0);
    d.piece = piece;
    d.area = area;
}

bool Layout::Hit(Vector2 point) const {
    return std::any_of(drawn_.begin(), drawn_.end(), [&](const Drawn& d) { return d.area.Contains(point); });
}

void Layout::Draw(Pen& pen) {
    float sharpness = Sharpness(pen);
    for (Drawn& d : drawn_) {
        if (d.area.w <= 0 || d.area.h <= 0) continue;
        if (d.piece.kind == Piece::Words)
            d.writing.Draw(pen, d.area, 0.5f, sharpness);
        else if (d.piece.kind == Piece::Shade)
            pen.Fill(d.area, Theme::Colors("mask").top.WithAlpha(0.62f));
        else
            Pictures::Draw(pen, d.piece.name, d.area, sharpness);
    }
}
