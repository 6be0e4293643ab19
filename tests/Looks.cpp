#include "tests/Looks.h"

#include "engine/host/Host.h"
#include "engine/ui/layout/Layout.h"
#include "engine/view/Screen.h"
#include "engine/view/Surroundings.h"

namespace {
struct Thing {
    std::string what;
    Box area;
    Ref<SceneObject> object;
};

// All texts and buttons that a player sees.
List<Thing> onScreen() {
    List<Thing> all;
    for (auto& s : engine::everythingSeen()) {
        Ref<SceneObject> o = s.renderer->object;
        Box area = s.in.world.Around(Rect::AreaOf(o.get()));
        if (auto text = o->Get<Text>(); text && !text->Shown().empty()) all.push_back({text->Shown(), area, o});
        auto layout = o->Get<Layout>();
        if (o->Get<Button>() && layout && !layout->Pieces().empty()) all.push_back({"button " + o->name, area, o});
        if (layout)
            for (auto& d : layout->Pieces())
                if (d.piece.kind == layout::Piece::Words) all.push_back({d.piece.name, s.in.world.Around(d.area), o});
    }
    return all;
}

}  // namespace

void ExpectTidy() {
    List<Thing> all = onScreen();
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

void Shot(const std::string& name) {
    const char* folder = std::getenv("SHOTS");
    if (!folder) return;
    Host::OpenMemory();
    EXPECT_TRUE(Host::Shot(Format("{0}/{1}.png", folder, name)));
    Host::Close();
}
