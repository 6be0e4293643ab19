#include "engine/ui/ListView.h"

#include "engine/core/VectorMath.h"
#include "engine/scene/Template.h"
#include "engine/ui/layout/LayoutGroup.h"

TYPE_NAME(ListView, "ListView");

// ---- templates ----
void ListView::findTemplates() {
    if (!content) return;
    for (const Ref<SceneObject>& child : content->object->Children()) {
        auto isIt = [&](const Shared<ListRow>& row) { return row->object == child; };
        if (std::ranges::none_of(shown_, isIt) && std::ranges::none_of(spare_, isIt) &&
            std::ranges::none_of(lent_, isIt))
            AddTemplate(child);
    }
}

Ptr<ListView::RowTemplate> ListView::FindTemplate(const std::string& name) {
    findTemplates();
    return templates.Find(name);
}

ListView::RowTemplate& ListView::AddTemplate(const Ref<SceneObject>& o) {
    o->SetActive(false);
    o->SetParent(object);
    if (o->Get<LayoutGroup>()) o->GetOrAdd<LayoutElement>()->sizedOutside = true;
    RowTemplate& added = templates[o->name];
    added.object = o;
    added.padding = rowGap;
    return added;
}

Vector2 ListView::SizeOfRow(const Ref<SceneObject>& o) const {
    Ref<LayoutGroup> layout = o->Get<LayoutGroup>();
    if (!layout) return o->GetOrAdd<Rect>()->Size();
    if (horizontal) return {layout->PreferredSize().x, content->Size().y};
    float width = content->Size().x;
    return {width, layout->PreferredSize(width).y};
}

// ---- rows ----
void ListView::Init(int count, Provider provider, float defaultSize) {
    findTemplates();
    LayoutGroup::Settle(*object);  // the view has its size before rows are counted
    provider_ = std::move(provider);
    defaultSize_ = defaultSize;
    SetItemCount(count);
}

void ListView::SetItemCount(int count, bool resetPosition) {
    if (resetPosition) {
        letGo();
        StopMovement();
        starts_ = {0};
    }
    expectSizes(std::max(0, count));
    if (resetPosition || !dragging) moveContent(resetPosition ? 0 : at());  // a shorter list may end before the view
    for (auto& row : std::exchange(shown_, {})) putAway(row);
    show();
}

void ListView::RefreshAllShown() {
    if (expectedSize) expectSizes(Count());
    for (auto& row : std::exchange(shown_, {})) putAway(row);
    show();
}

void ListView::Clear() {
    for (auto* rows : {&shown_, &spare_})
        for (auto& row : std::exchange(*rows, {})) Destroy(row->object);
    provider_ = nullptr;
    expectedSize = nullptr;
    starts_ = {0};
    letGo();
}

Shared<ListRow> ListView::NewRow(const std::string& name, const Function<Shared<ListRow>()>& make) {
    Shared<ListRow> row;
    auto spare = std::ranges::find_if(spare_, [&](auto& r) { return r->templateName == name; });
    if (spare != spare_.end()) {
        row = spare_.Take(static_cast<size_t>(spare - spare_.begin()));
    } else if (make) {
        row = make();
        row->object->SetParent(content->object);
    } else {
        auto from = templates.Find(name);
        if (!from || !from->object) throw Error(object->name + " has no row template " + name);
        row = Shared<ListRow>::Make();
        row->object = Clone(from->object, content->object);
    }
    row->templateName = name;
    row->length = 0;
    lent_.push_back(row);
    row->object->SetActive(true);
    return row;
}

Shared<ListRow> ListView::RowAt(int index) const {
    for (auto& row : shown_)
        if (row->index == index) return row;
    return nullptr;
}

void ListView::putAway(const Shared<ListRow>& row) {
    row->object->SetActive(false);
    spare_.push_back(row);
}

Shared<ListRow> ListView::take(int index) {
    Shared<ListRow> row;
    engine::guard("row", [&] { row = provider_(*this, index); }, &object->name);
    for (auto& unused : std::exchange(lent_, {}))
        if (unused != row) putAway(unused);
    if (!row) return nullptr;
    row->index = index;

    Vector2 size = SizeOfRow(row->object);
    if (row->length > 0) OnAxis(size, axis()) = row->length;
    Ref<Rect> rect = row->object->Get<Rect>();
    if (auto layout = row->object->Get<LayoutGroup>()) {  // it takes all the breadth of the list
        row->object->GetOrAdd<LayoutElement>()->sizedOutside = true;
        rect->SetAnchors({horizontal ? .5f : 0, .5f}, {horizontal ? .5f : 1, .5f});
        rect->size = {0, size.y};
        row->object->position = {};
    }
    rect->SetInset(horizontal ? Rect::Left : Rect::Top, start(index), OnAxis(size, axis()));

    float whole = OnAxis(size, axis()) + templates[row->templateName].padding;
    if (defaultSize_ <= 0 && !expectedSize) {  // the first row stands for all
        defaultSize_ = whole;
        for (size_t i = 0; i < starts_.size(); ++i) starts_[i] = whole * static_cast<float>(i);
    }
    setSize(index, whole);
    return row;
}

// Rows go and come until those on screen are there, and no others.
void ListView::fill() {
    auto isSeen = [this](int i) { return start(i + 1) > at() && start(i) < at() + length(); };
    for (auto& row : List<Shared<ListRow>>(shown_))
        if (!isSeen(row->index)) {
            shown_.Remove(row);
            putAway(row);
        }

    int stays = shown_.empty() ? 0 : shown_[0]->index;
    float stood = start(stays);
    for (int i = indexAt(at()); i < Count() && start(i) < at() + length(); ++i) {
        if (RowAt(i) || !isSeen(i)) continue;
        if (auto row = take(i)) shown_.push_back(row);
    }
    std::ranges::sort(shown_, {}, &ListRow::index);
    shiftContent(start(stays) - stood);  // a row above was not as long as expected: what is in view does not jump
}

void ListView::show() {
    if (!provider_) return;
    fill();
    for (auto& row : shown_) {
        Ref<Rect> rect = row->object->Get<Rect>();
        rect->SetInset(horizontal ? Rect::Left : Rect::Top, start(row->index), OnAxis(rect->size, axis()));
    }
    Vector2 size = content->Size();
    OnAxis(size, axis()) = start(Count());
    content->SetSize(size);
}

// ---- measures ----
void ListView::expectSizes(int count) {
    constexpr float guess = 100;
    if (expectedSize) starts_ = {0};
    starts_.resize(static_cast<size_t>(std::min(count, Count())) + 1);
    for (int i = Count(); i < count; ++i)
        starts_.push_back(starts_.back() + (expectedSize ? expectedSize(i) : defaultSize_ > 0 ? defaultSize_ : guess));
}

void ListView::setSize(int index, float size) {
    float more = size - SizeOf(index);
    if (std::fabs(more) < 0.5f) return;  // far down, sums are no finer than that
    for (auto later = starts_.begin() + index + 1; later != starts_.end(); ++later) *later += more;
}

float ListView::start(int index) const { return starts_[static_cast<size_t>(std::clamp(index, 0, Count()))]; }

int ListView::indexAt(float place) const {
    auto behind = std::ranges::upper_bound(starts_, place) - starts_.begin();
    return std::max(0, std::min(static_cast<int>(behind), Count()) - 1);
}

float ListView::length() const { return OnAxis(ViewRect()->Size(), axis()); }
float ListView::at() const { return horizontal ? -content->object->position.x : content->object->position.y; }

// ---- movement ----
void ListView::moveContent(float to) {
    to = std::clamp(to, 0.f, std::max(0.f, start(Count()) - length()));
    OnAxis(content->object->position, axis()) = horizontal ? -to : to;
}

void ListView::shiftContent(float by) {
    if (horizontal) by = -by;
    OnAxis(content->object->position, axis()) += by;
    OnAxis(contentStartPosition, axis()) += by;
    OnAxis(prevPosition, axis()) += by;
}

float ListView::placeFor(const Aim& aim) const {
    if (!aim.centered) return start(aim.index) - aim.offset;
    Shared<ListRow> row = RowAt(aim.index);
    float size = row ? OnAxis(row->object->Get<Rect>()->size, axis()) : SizeOf(aim.index);
    return start(aim.index) - (length() - size) / 2;
}

void ListView::go(const Aim& aim, float seconds) {
    StopMovement();
    letGo();
    if (seconds > 0) {
        glide_ = Glide{aim, at(), seconds};
        return;
    }
    // Rows that come into view tell their sizes, and so where the aim is.
    constexpr int leastPasses = 2, mostPasses = 8;
    float expected = 0;
    for (int pass = 0; pass < leastPasses || (pass < mostPasses && expected != start(Count())); ++pass) {
        expected = start(Count());
        moveContent(placeFor(aim));
        show();
    }
}

void ListView::letGo() {
    glide_.reset();
    hasSnapped_ = false;
}

void ListView::OnBeginDrag(const Pointer& p) {
    letGo();
    ScrollRect::OnBeginDrag(p);
}

void ListView::OnScroll(const Pointer& p, float wheel) {
    letGo();
    ScrollRect::OnScroll(p, wheel);
}

void ListView::glide() {
    glide_->since += Clock::realDelta;
    float left = 1 - Clamp01(glide_->since / glide_->seconds);
    if (left > 0) return moveContent(Lerp(glide_->from, placeFor(glide_->aim), 1 - left * left));
    const Glide over = *glide_;
    go(over.aim, 0);
    hasSnapped_ = over.snaps;
}

void ListView::snap() {
    constexpr float slow = 60, seconds = 0.25f;
    if (hasSnapped_ || velocity.Length() > slow) return;
    Center(indexAt(at() + length() / 2), seconds);
    glide_->snaps = true;
}

// Its own moves come first: who hears of the position hears of them in the same frame.
void ListView::LateFrame() {
    if (dragging)
        letGo();
    else if (glide_)
        glide();
    else if (snapping && Count() > 0)
        snap();
    if (gone()) return;
    ScrollRect::LateFrame();
    if (!gone()) show();
}
