#include "game/shell/AddFaceElement.h"

#include "engine/ui/Button.h"
#include "game/events/Ask.h"
#include "game/resources/VResourceManager.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"

void AddFaceElement(FaceElementTypes kind, const std::string& templatePath) {
    if (Ask<VUIEvents::CheckFaceElementExist>(kind)) return;
    auto counter = VResourceManager::CreateSync<VMainDialogUiElement>(templatePath);
    if (!counter) return Log::Error("can not load:{0}", templatePath);
    if (auto button = counter->object->Get<Button>()) button->interactable = false;  // above a popup it only counts
    auto placed = loose([kind](const Dict<FaceElementTypes, bool>& states) {
        Log::Info("face element {0}: {1}", NameOf(kind), states.Get(kind) ? "placed" : "no layer for it");
    });
    Send(VUIEvents::DynamicSetFaceElementRes::Create({{kind, counter}}, placed, true, {{kind, true}}));
}
