#include "game/ui/VDialogTapBankAreaClose.h"

#include "engine/ui/layout/LayoutElement.h"
#include "engine/view/Screen.h"

TYPE_NAME(VDialogTapBankAreaClose, "VDialogTapBankAreaClose");

void VDialogTapBankAreaClose::Wake() {
    _dialog = object->Get<VGameDialogBase>();
    if (!_dialog) Log::Error("VDialogTabBankAreaClose not found VGameDialogBase");
}

void VDialogTapBankAreaClose::Start() {
    if (!_dialog) return;
    Ref<SceneObject> area = SceneObject::Make("tap_area", object);
    area->SetSiblingIndex(object->Find("shade") ? 1 : 0);             // in front of the shade, which keeps touches off
    area->Add<Image>()->Rectangle().size = Screen::world.Size() * 4;  // also while the dialog is small or far aside
    area->Add<LayoutElement>()->ignoreLayout = true;
    _tapBtn = area->Add<Button>();
    Listen(_tapBtn->onClick, [this] {
        if (isClickClose && _dialog) _dialog->OnClose();
    });
}
