/*
 * Sets the scene that the prompt tests share: a home dialog with four counters, the prompt layer
 * in front, and a record of the sounds played. The constructor makes home before any widget, since
 * Widget falls back to it when no parent is given.
 */
#include "tests/game/ui/Prompts.h"

#include "tests/Finger.h"
#include "tests/Templates.h"

Prompts::Prompts() {
    AddEmptyDialogs({"Home", "Shop"});
    LoadTexts();
    _items = *Resources::Text("Tables/0/item_0");

    struct Home : VGameDialogBase {
        Home() { openAnimName = ""; }
    };
    Ref<SceneObject> dialog = VUIManager::PushDialog<Home>("Home")->object;
    home = SceneObject::Make("home", dialog);
    const Box room = Rect::AreaOf(dialog.get());  // beside a notch
    home->Add<Rect>()->size = {room.w, room.h};
    // The background is only there for pictures, when SHOTS is set in the environment.
    if (std::getenv("SHOTS")) home->Add<Image>()->sprite = "@garden";
    energy = Widget("Energy_Counter", {-600, 450});
    coins = Widget("Coin_Counter", {-260, 450});
    gems = Widget("Gem_Counter", {80, 450});
    tickets = Widget("Ticket_Counter", {420, 450});
    layer = VUIManager::LoadTemplateToFront("Dialogs/Common_Prompt_Layer")->Get<VCommonPromptLayer>();
    VEventManager::Instance()->Listen<GameEvents::PlaySound>([this](auto& e) {
        // Other sounds are ignored; each name ends with a space, so a test can compare the whole
        // sequence as one string.
        if (e.audioName.starts_with("ui_") || e.audioName.starts_with("palace_")) heard += e.audioName + " ";
    });
}

Ref<SceneObject> Prompts::Widget(const std::string& name, Vector2 at, Ref<SceneObject> parent) {
    auto widget = VResourceManager::CreateSync<SceneObject>("Widgets/" + name, parent ? parent : home);
    widget->position = at;
    return widget;
}

void Prompts::AddItem(int id, const std::string& type, const std::string& param, const std::string& icon) {
    // Rows are added to the full text and the whole table is loaded again, so earlier items stay.
    // The text must end with a line break, or the new row would join the last one.
    _items += Format("{0}\titem\t{1}\t{2}\t{3}\tTID_ITEM_COIN\n", id, type, param, icon);
    VTableManager::GetItem().LoadTable(_items);
}

void Prompts::Tap(Vector2 world) {
    Finger::Tap(world);
    World::Frame();
}
