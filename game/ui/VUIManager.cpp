#include "game/ui/VUIManager.h"

Ref<VGameDialogBase> VUIManager::Push(const std::string& name, engine::AddComponent expected) {
    auto registered = [](SceneObject& o) { return AddByName(o, o.name).get(); };
    Ref<SceneObject> o = engine::instantiate("Dialogs/" + name, nullptr, IsTypeName(name) ? +registered : expected);
    Ref<VGameDialogBase> dialog = o->Get<VGameDialogBase>();
    if (!dialog) return nullptr;
    dialog->dialogName = name;
    dialogs.push_back(dialog);
    return dialog;
}

bool VUIManager::PopDialog(Ref<VGameDialogBase> dialog) {
    if (!dialogs.Remove(dialog)) return false;
    dialog->ClosedEvent();
    Destroy(dialog->object);
    return true;
}
