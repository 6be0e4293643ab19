#include "tests/Looks.h"

#include "engine/host/Host.h"
#include "engine/ui/layout/AutoLayout.h"
#include "engine/view/Screen.h"
#include "engine/view/Surroundings.h"
#include "game/ui/VLocalizationManager.h"
#include "tests/Finger.h"

namespace {
struct Thing {
    std::string what;
    Box area;
    Ref<SceneObject> object;
};

// All texts and buttons that a player sees; `inFront` leaves out what a dialog's own shade darkens.
List<Thing> onScreen(bool inFront = false) {
    List<Thing> all;
    for (auto& s : engine::everythingSeen()) {
        if (auto* panel = dynamic_cast<AutoLayout*>(s.renderer); inFront && panel && panel->shaded) all.clear();
        Ref<SceneObject> o = s.renderer->object;
        auto add = [&](const std::string& what, const Box& own) {
            Box area = s.in.clip.Common(s.in.world.Around(own));
            if (s.in.clip.Overlaps(s.in.world.Around(own).Grown(0.5f)) && s.in.clip.w > 0)
                all.push_back({what, area, o});
        };
        if (auto text = o->Get<Text>(); text && !text->Shown().empty()) add(text->Shown(), Rect::AreaOf(o.get()));
        auto layout = o->Get<Layout>();
        bool isDrawn = (layout && !layout->Pieces().empty()) || (o->Get<Image>() && !o->Get<Image>()->Shown().empty());
        if (o->Get<Button>() && isDrawn) add("button " + o->name, Rect::AreaOf(o.get()));
        if (layout)
            for (auto& d : layout->Pieces())
                if (d.piece.kind == layout::Piece::Words) add(d.piece.name, d.area);
    }
    return all;
}

}  // namespace

void LoadTexts() {
    VTableManager::LoadTableConfig("Tables");
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    VLocalizationManager::Instance()->Init();
}

void ExpectTidy() {
    List<Thing> all = onScreen(true);
    for (size_t i = 0; i < all.size(); ++i) {
        EXPECT_TRUE(Screen::world.Contains(all[i].area)) << all[i].what << " leaves the screen";
        for (size_t j = 0; j < i; ++j) {
            const Thing &a = all[j], &b = all[i];
            bool belong = a.object == b.object || a.object->IsBelow(b.object) || b.object->IsBelow(a.object);
            EXPECT_TRUE(belong || !a.area.Grown(-1).Overlaps(b.area.Grown(-1))) << a.what << " lies on " << b.what;
        }
    }
}

bool IsShown(const std::string& text) {
    List<Thing> all = onScreen();
    return std::any_of(all.begin(), all.end(), [&](auto& t) { return t.what == text; });
}

void TapOn(const std::string& text) {
    List<Thing> all = onScreen();
    auto topmost = std::find_if(all.rbegin(), all.rend(), [&](auto& t) { return t.what == text; });
    ASSERT_NE(topmost, all.rend()) << text << " is not shown";
    Finger::Tap(topmost->area.Center());
}

void TapOn(const Ref<SceneObject>& object) { Finger::Tap(object->World().Around(Rect::AreaOf(object.get())).Center()); }

void Shot(const std::string& name) {
    const char* folder = std::getenv("SHOTS");
    if (!folder) return;
    Host::OpenMemory();
    EXPECT_TRUE(Host::Shot(Format("{0}/{1}.png", folder, name)));
    Host::Close();
}
