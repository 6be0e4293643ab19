#include "game/ui/VDialogTapBankAreaClose.h"

#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Screen.h"

TYPE_NAME(VDialogTapBankAreaClose, "VDialogTapBankAreaClose");

namespace {
// The panel that a dialog's own layout draws lies behind all its children: taps on that are not outside.
class TapArea : public Image {
    bool Hit(Vector2 point) const override {
        Ref<SceneObject> dialog = object->Parent();
        Ref<Layout> panel = dialog->Get<Layout>();
        return !panel || !panel->Hit(dialog->World().Inverse() * (object->World() * Vector3(point)));
    }
};
}  // namespace

void VDialogTapBankAreaClose::Wake() {
    _dialog = object->Get<VGameDialogBase>();
    if (!_dialog) Log::Error("VDialogTabBankAreaClose not found VGameDialogBase");
}

void VDialogTapBankAreaClose::Start() {
    if (!_dialog) return;
    Ref<SceneObject> area = SceneObject::Make("tap_area", object);
    area->SetSiblingIndex(0);
    area->Add<TapArea>()->Rectangle().size = Screen::world.Size() * 4;  // also while the dialog is small or far aside
    area->Add<LayoutElement>()->ignoreLayout = true;
    _tapBtn = area->Add<Button>();
    Listen(_tapBtn->onClick, [this] {
        if (isClickClose && _dialog) _dialog->OnClose();
    });
}
