// A screen with the currency bar and the prompt layer on it, and the game's own tables.
#pragma once
#include "game/resources/VResourceManager.h"
#include "game/ui/VUIManager.h"
#include "game/ui/prompt/VCommonPromptLayer.h"
#include "tests/Looks.h"

struct Prompts : Game {
    Prompts();
    Ref<SceneObject> Widget(const std::string& name, Vector2 at, Ref<SceneObject> parent = nullptr);
    void AddItem(int id, const std::string& type, const std::string& param, const std::string& icon = "gift");
    List<Ref<VFlyResIcon>> Flying() const { return layer->object->GetBelow<VFlyResIcon>(); }
    static void Tap(Vector2 world);

    // The sounds since the last time, and whatever else a test notes.
    std::string Heard() { return std::exchange(heard, ""); }
    Callback<> Note(const char* what) {
        return loose([this, what] { heard += std::string(what) + " "; });
    }
    template <class E> void Hear(const char* what) {
        VEventManager::Instance()->Listen<E>([note = Note(what)](E&) { note(); });
    }

    std::string heard;
    Ref<SceneObject> home, energy, coins, gems, tickets;
    Ref<VCommonPromptLayer> layer;

private:
    std::string _items;  // the table's text
};
