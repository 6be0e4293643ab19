// Writes templates as pictures. Their classes check them but never wake, so every node shows as it is written.
#include <cstdio>

#include "engine/host/Host.h"
#include "engine/scene/TemplateNode.h"
#include "engine/ui/SafeArea.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Slider.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Screen.h"
#include "engine/view/SpriteRenderer.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/VLocalizationManager.h"
#include "standin/device/Device.h"
#include "standin/device/PhoneScreen.h"

template <class... Kinds> static bool isOneOf(Component* component) { return (dynamic_cast<Kinds*>(component) || ...); }

// Leaves what is seen and what places it. Empty texts show the names of their nodes, and empty pictures a gift.
static void keepOnlyLooks(const Ref<SceneObject>& node, bool withSamplePictures) {
    for (Component* component : std::vector(node->Components())) {
        const bool isLook =
            isOneOf<Rect, Renderer, Surrounding, LayoutGroup, LayoutElement, Toggle, Slider, Scrollbar>(component);
        if (!isLook) Destroy(component);
    }
    if (auto text = node->Get<Text>(); text && text->text.empty() && node->name != "txtInput")
        text->text = node->name.substr(0, 8);
    auto image = node->Get<Image>();
    const bool wantsPicture = node->written && node->written->kind == "image" && !node->Get<Button>();
    if (image && image->sprite.empty() && wantsPicture && withSamplePictures) image->sprite = "gift";
    for (const Ref<SceneObject>& child : node->Children()) keepOnlyLooks(child, withSamplePictures);
}

// Rooms/winter@2 is that room with the second look of everything, @0 as it was found, @half with every other thing new.
static void furnish(const Ref<SceneObject>& room, const std::string& folder, const std::string& look) {
    int count = 0;
    for (const Ref<VFurnitureGroupView>& spot : room->GetBelow<VFurnitureGroupView>(true)) {
        const std::string lookOfThis = look == "half" ? (count++ % 2 == 0 ? "1" : "0") : look;
        const Ref<SceneObject> place = spot->object->Find("furniture");
        for (const Ref<SceneObject>& icon : spot->object->Children()) icon->SetActive(icon == place);
        Instantiate(Format("{0}/{1}_{2}", folder, spot->object->name, lookOfThis), place);
    }
}

static void show(const std::string& nameAndLook, const std::string& file) {
    const size_t mark = nameAndLook.find('@');
    const std::string folder = nameAndLook.substr(0, mark);
    const std::string name = mark == nameAndLook.npos ? nameAndLook : folder + "/RoomDialog";
    Ref<SceneObject> stage = SceneObject::Make("stage");
    stage->SetActive(false);
    stage->Add<Rect>()->Fill();
    if (nameAndLook.find("Dialogs/") != nameAndLook.npos) stage->Add<SafeArea>();
    auto ground = SceneObject::Make("ground", stage)->Add<SpriteRenderer>();
    ground->sprite = "@fill.track";
    ground->size = Screen::world.Size();
    ground->order = -1000;
    const engine::TemplateNode& root = engine::compiledTemplate(name);
    const bool hasClass = root.hasClass || IsTypeName(name.substr(name.rfind('/') + 1));
    const bool isPlainDialog = !hasClass && root.kind != "node" && name.find("Dialogs/") != name.npos;
    const Ref<SceneObject> shown =
        isPlainDialog ? Instantiate<VGameDialogBase>(name, stage)->object : Instantiate(name, stage);
    const bool isFurnished = mark != nameAndLook.npos;
    if (isFurnished) furnish(shown, folder, nameAndLook.substr(mark + 1));
    keepOnlyLooks(shown, !isFurnished);
    stage->SetActive(true);
    World::Run(0.1);
    Host::Shot(file);
    Destroy(stage);
}

int main(int count, char** arguments) {
    const auto screen = standin::PhoneScreen::Read(count > 1 ? arguments[1] : "");
    const int first = screen ? 2 : 1;
    if (count < first + 2 || (count - first) % 2 != 0) {
        std::fputs("usage: show [WIDTH,HEIGHT,NOTCH] TEMPLATE FILE.png ...\n", stderr);
        return 2;
    }
    auto* device = new standin::Device;
    NativeLayer::Use(Own<NativeLayer>(device));
    if (screen) screen->PutInto(*device);
    VTableManager::LoadTableConfig("Tables");
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    VLocalizationManager::Instance()->Init();
    Host::OpenMemory();
    for (int i = first; i < count; i += 2) engine::guard("show", [&] { show(arguments[i], arguments[i + 1]); });
    World::Reset();
    Host::Close();
    return Log::errors > 0;
}
