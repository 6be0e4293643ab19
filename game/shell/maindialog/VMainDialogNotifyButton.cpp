#include "game/shell/maindialog/VMainDialogNotifyButton.h"

TYPE_NAME(VMainDialogNotifyButton, "VMainDialogNotifyButton");

void VMainDialogNotifyButton::Wake() {
    if (auto button = object->Get<Button>()) Listen(button->onClick, [this] { OnButtonClick(); });
    VMenuButtonManager::Instance().RegisterButton(id, this);
}

void VMainDialogNotifyButton::SetNotify(bool val) {
    if (goRedmark) goRedmark->SetActive(val);
}

void VMainDialogNotifyButton::SetNewFeature(bool val, const Ref<SceneObject>& mark) {
    if (!val) return Destroy(_newFeatureObj);
    if (_newFeatureObj || !mark) return;
    _newFeatureObj = Clone(mark, object);
    _newFeatureObj->SetActive(true);
    _newFeatureObj->scale = {newFeatureScale, newFeatureScale, newFeatureScale};
}
