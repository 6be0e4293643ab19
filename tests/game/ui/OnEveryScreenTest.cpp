// Templates on phones and tablets of other shapes.
#include <filesystem>

#include "engine/scene/TemplateNode.h"
#include "engine/ui/Button.h"
#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"
#include "engine/view/Surroundings.h"
#include "game/ui/VGameDialogBase.h"
#include "standin/device/PhoneScreen.h"
#include "tests/Looks.h"

namespace {
// Holds plain values and no references to nodes, so a list of places outlives the stage it was
// measured on.
struct Place {
    std::string name;  // file, line and name of the node
    Box area;          // in the world
    bool isButton, isDrawing;
};

// Goes depth first, parent before children, so the same template gives the same order on each
// screen and places can be compared by index. A node without a Rect is left out, but its children
// are still visited.
void addPlaces(const SceneObject& node, List<Place>& all) {
    if (node.Get<Rect>()) {
        const auto image = node.Get<Image>();
        all.push_back({.name = Format("{0} \"{1}\"", node.written ? node.written->at : "", node.name),
                       .area = engine::surroundingsOf(node).world.Around(Rect::AreaOf(&node)),
                       .isButton = bool(node.Get<Button>()),
                       .isDrawing = image && Pictures::HasOwnSize(image->sprite)});
    }
    for (const Ref<SceneObject>& child : node.Children()) addPlaces(*child, all);
}

struct OnEveryScreen : Game {
    OnEveryScreen() { LoadTexts(); }

    // The order matters: the test compares with >=, so a node may go from Width to All but not
    // back.
    enum class Filled { Neither, Width, All };
    static Filled FilledBy(const Place& place, const Box& screen) {
        constexpr float margin = 24;
        // An edge may fall short by the margin: on a screen 1000 wide, a centred area of 952 still
        // counts as full width.
        const Box most = place.area.Grown(margin);
        if (most.Contains(screen)) return Filled::All;
        const bool isWide = most.x <= screen.x && most.Max().x >= screen.Max().x;
        return isWide && !place.isDrawing ? Filled::Width : Filled::Neither;  // a drawn dialog may just be as large
    }
    // Of the template as it is written: on an inactive stage no component wakes and changes it.
    static List<Place> PlacesOf(const std::string& name) {
        const Ref<SceneObject> stage = SceneObject::Make("stage");
        stage->SetActive(false);
        stage->Add<Rect>()->Fill();
        // Shrinks the stage from the whole screen to the safe area. If the world spans 0 to 2000
        // and the safe area 90 to 1910, the offsets are 90 and -90.
        stage->Get<Rect>()->SetOffsets(Screen::safeArea.Min() - Screen::world.Min(),
                                       Screen::safeArea.Max() - Screen::world.Max());
        const engine::TemplateNode& root = engine::compiledTemplate(name);
        // A template that brings no class of its own is given the plain dialog base. The last part
        // of the name decides, "Shop" for "Dialogs/Shop"; without a slash, rfind gives npos, and
        // adding 1 wraps to 0, the whole name.
        const bool hasClass = root.hasClass || root.kind == "node" || IsTypeName(name.substr(name.rfind('/') + 1));
        const Ref<SceneObject> shown =
            hasClass ? Instantiate(name, stage) : Instantiate<VGameDialogBase>(name, stage)->object;
        List<Place> all;
        addPlaces(*shown, all);
        Destroy(stage);
        return all;
    }
};

List<std::string> dialogs() {
    List<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("content")) {
        std::filesystem::path path = entry.path().lexically_relative("content");
        // Only files directly inside a folder called Dialogs count, at whatever depth that folder
        // lies; "content/Dialogs/Shop.yaml" becomes "Dialogs/Shop".
        if (path.extension() != ".yaml" || path.parent_path().filename() != "Dialogs") continue;
        names.push_back(path.replace_extension().generic_string());
    }
    return names;
}
}  // namespace

TEST_F(OnEveryScreen, DialogsKeepToItsEdges) {
    standin::PhoneScreen::Read("1920,1080")->PutInto(Device());
    const List<std::string> names = dialogs();
    Dict<std::string, List<Place>> usual;
    for (const std::string& name : names) usual[name] = PlacesOf(name);
    // A copy, because the world's box changes once the next device is put in.
    const Box usualScreen = Screen::world;
    for (const char* screen : {"2340,1080,90", "1920,1440"}) {
        SCOPED_TRACE(screen);
        standin::PhoneScreen::Read(screen)->PutInto(Device());
        for (const std::string& name : names) {
            const List<Place> places = PlacesOf(name);
            // The loop below pairs places by index, so a differing count has to end the test here.
            ASSERT_EQ(places.size(), usual[name].size());
            for (size_t i = 0; i < places.size(); ++i) {
                const Place& before = usual[name][i];
                EXPECT_GE(FilledBy(places[i], Screen::safeArea), FilledBy(before, usualScreen))
                    << before.name << " no longer fills the screen";
                // A button that already reached over the edge on the usual screen is not held to
                // this.
                if (before.isButton && usualScreen.Contains(before.area))
                    EXPECT_TRUE(Screen::safeArea.Contains(places[i].area)) << before.name << " is off the screen";
            }
        }
    }
}
