/*
 * Finds what is on screen by walking everything the engine reports as seen, and lets tests ask for
 * a text or tap on it. Taps go through Finger, so they take the way of a player's input and let
 * frames pass. Pictures go to the gallery and, if SHOTS is set, to its folder.
 */
#include "tests/Looks.h"

#include <filesystem>

#include "engine/host/Host.h"
#include "engine/view/Device.h"
#include "engine/view/Surroundings.h"
#include "game/ui/VLocalizationManager.h"
#include "tests/Finger.h"
#include "tests/Gallery.h"

namespace {
struct ShownText {
    std::string text;
    Box area;
};

List<ShownText> textsOnScreen() {
    List<ShownText> all;
    for (auto& seen : engine::everythingSeen()) {
        auto* text = dynamic_cast<Text*>(seen.renderer);
        if (!text || text->text.empty() || seen.in.clip.w <= 0) continue;
        Box area = seen.in.world.Around(text->Rectangle().Area());
        // The area is cut to its visible part, so a tap hits what can be seen: a text from 0 to
        // 100 that is clipped at 60 is tapped at 30.
        if (seen.in.clip.Overlaps(area.Grown(0.5f))) all.push_back({text->text, seen.in.clip.Common(area)});
    }
    return all;
}
}  // namespace

void LoadTexts() {
    VTableManager::LoadTableConfig("Tables");
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    VLocalizationManager::Instance()->Init();
}

bool IsShown(const std::string& text) {
    List<ShownText> all = textsOnScreen();
    return std::any_of(all.begin(), all.end(), [&](auto& shown) { return shown.text == text; });
}

void TapOn(const std::string& text) {
    List<ShownText> all = textsOnScreen();
    // Searched from the back: of several equal texts the last one seen is tapped.
    auto topmost = std::find_if(all.rbegin(), all.rend(), [&](auto& shown) { return shown.text == text; });
    // A failed ASSERT leaves only this function; the test itself goes on without the tap.
    ASSERT_NE(topmost, all.rend()) << text << " is not shown";
    Finger::Tap(topmost->area.Center());
}

void TapOn(const Ref<SceneObject>& object) { Finger::Tap(object->World().Around(Rect::AreaOf(object.get())).Center()); }

void Shot(const std::string& name) {
    ShowInGallery(name);
    const char* folder = std::getenv("SHOTS");
    if (!folder) return;
    std::filesystem::create_directories(folder);
    // A device that is already open is used and left open; otherwise one is opened just for this
    // picture.
    const bool isDrawn = Device::IsOpen();
    if (!isDrawn) Host::OpenMemory();
    EXPECT_TRUE(Host::Shot(Format("{0}/{1}.png", folder, name)));
    if (!isDrawn) Host::Close();
}
