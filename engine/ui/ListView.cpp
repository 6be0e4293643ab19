#include "engine/ui/ListView.h"

#include <numeric>

#include "engine/ui/layout/AutoLayout.h"

TYPE_NAME(ListView, "ListView");

// ---- rows ----
void ListView::findTemplates() {
    for (const Ref<SceneObject>& child : content->object->Children())
        if (std::none_of(shown_.begin(), shown_.end(), [&](auto& r) { return r->object == child; }) &&
            std::none_of(spare_.begin(), spare_.end(), [&](auto& r) { return r->object == child; }))
            addTemplate(child);
}
void ListView::addTemplate(const Ref<SceneObject>& o) {
    o->SetActive(false);
    o->SetParent(object);
    if (auto layout = o->Get<AutoLayout>()) layout->look = "row", layout->Frame().arranged = true;
    templates[o->name].object = o;
}

void ListView::Init(int count, Provider provider, float defaultSize) {
    findTemplates();
    provider_ = std::move(provider);
    defaultSize_ = defaultSize;
    SetItemCount(count);
}

void ListView::SetItemCount(int count, bool resetPosition) {
    float known = defaultSize_ > 0 ? defaultSize_ : 100;
    sizes_.resize(static_cast<size_t>(std::max(0, count)), known);
    if (resetPosition) {
        glide_.reset();
        StopMovement();
        moveContent(0);
    }
    RefreshAllShown();
}

Shared<ListRow> ListView::NewRow(const std::string& name) {
    for (size_t i = 0; i < spare_.size(); ++i)
        if (spare_[i]->templateName == name) return spare_.Take(i);
    RowTemplate* t = templates.Find(name).get();
    if (!t || !t->object) throw Error(object->name + " has no row template " + name);
    return Shared<ListRow>::Make(ListRow{Clone(t->object, content->object), -1, name, false});
}

void ListView::RefreshAllShown() {
    for (auto& row : shown_) row->object->SetActive(false);
    spare_.insert(spare_.end(), shown_.begin(), shown_.end());
    shown_.clear();
    if (provider_) show();
}

Shared<ListRow> ListView::RowAt(int index) const {
    for (auto& row : shown_)
        if (row->index == index) return row;
    return nullptr;
}

Shared<ListRow> ListView::take(int index) {
    if (auto row = RowAt(index)) return row;
    auto row = provider_(*this, index);
    if (!row) return nullptr;
    row->index = index;
    row->object->SetActive(true);
    Ref<Rect> rect = row->object->GetOrAdd<Rect>();
    bool across = horizontal;
    Vector2 room = content->Area().Size(), size = layout::SizeOf(*row->object, across ? 0 : room.x);
    if (!across && row->object->Get<Layout>()) size.x = room.x;
    rect->pivot = across ? Vector2{0, .5f} : Vector2{.5f, 1};
    rect->SetAnchors(across ? Vector2{0, .5f} : Vector2{.5f, 1}, across ? Vector2{0, .5f} : Vector2{.5f, 1});
    rect->size = size;
    float whole = (across ? size.x : size.y) + templates[row->templateName].padding;
    if (defaultSize_ <= 0) std::fill(sizes_.begin(), sizes_.end(), defaultSize_ = whole);
    sizes_[static_cast<size_t>(index)] = whole;
    return row;
}

// Rows come and go until those on screen are there, and no others.
void ListView::show() {
    List<Shared<ListRow>> now;
    float from = at(), to = from + length(), where = 0;
    for (int i = 0; i < Count(); ++i) {
        if (where >= to) break;
        if (where + SizeOf(i) > from)
            if (auto row = take(i)) {
                (horizontal ? row->object->position.x : row->object->position.y) = horizontal ? where : -where;
                now.push_back(row);
            }
        where += SizeOf(i);
    }
    for (auto& row : shown_)
        if (!now.Contains(row)) row->object->SetActive(false), spare_.push_back(row);
    shown_ = std::move(now);
    Rect& all = *content;
    float whole = std::accumulate(sizes_.begin(), sizes_.end(), 0.f);
    all.SetSize(horizontal ? Vector2{whole, all.Size().y} : Vector2{all.Size().x, whole});
}

// ---- movement ----
float ListView::start(int index) const {
    auto n = static_cast<ptrdiff_t>(std::clamp(index, 0, Count()));
    return std::accumulate(sizes_.begin(), sizes_.begin() + n, 0.f);
}
float ListView::length() const {
    Vector2 s = ViewRect()->Size();
    return horizontal ? s.x : s.y;
}
float ListView::at() const { return horizontal ? -content->object->position.x : content->object->position.y; }
void ListView::moveContent(float to) {
    to = std::clamp(to, 0.f, std::max(0.f, start(Count()) - length()));
    (horizontal ? content->object->position.x : content->object->position.y) = horizontal ? -to : to;
}

void ListView::MoveTo(int index, float offset, float seconds) {
    StopMovement();
    glide_.reset();
    if (seconds > 0)
        glide_ = Glide{at(), seconds, 0, index, offset};
    else
        moveContent(start(index) - offset), show();
}

void ListView::glide() {
    glide_->since += Clock::realDelta;
    float part = Clamp01(glide_->since / glide_->seconds);
    float to = start(glide_->index) - glide_->offset;  // anew: rows on the way tell their size
    moveContent(Lerp(glide_->from, to, 1 - (1 - part) * (1 - part)));
    if (part < 1) return;
    Glide over = *std::exchange(glide_, std::nullopt);
    if (over.snaps) onSnapFinished(over.index);
}

void ListView::snap() {
    if (dragging) snapped_ = -1;
    if (dragging || std::fabs(velocity.x) + std::fabs(velocity.y) > 60) return;
    float middle = at() + length() / 2;
    int nearest = 0;
    while (nearest + 1 < Count() && start(nearest + 1) <= middle) ++nearest;
    if (nearest == snapped_) return;
    snapped_ = nearest;
    Center(nearest, 0.25f);
    glide_->snaps = true;
}

void ListView::LateFrame() {
    ScrollRect::LateFrame();
    if (!provider_ || sizes_.empty()) return;
    if (dragging) glide_.reset();
    if (glide_)
        glide();
    else if (snapping)
        snap();
    show();
}
