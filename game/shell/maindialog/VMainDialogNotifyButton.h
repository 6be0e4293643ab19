// Shows on a menu entry what the VMenuButtonManager knows of its id. It is hidden until a feature makes that visible.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/shell/maindialog/VMenuButtonManager.h"

class VMainDialogNotifyButton : public VComponentBase {
public:
    void SetNotify(bool val);
    void SetVisible(bool val) { object->SetActive(val); }
    void SetNewFeature(bool val, const Ref<SceneObject>& mark);
    void OnButtonClick() { VMenuButtonManager::Instance().SetNewFeature(id, false); }

    OPTIONAL_NODE(SceneObject, goRedmark);
    PROP(VMenuButtonId, id) = VMenuButtonId::MONTHLY;
    PROP(float, newFeatureScale) = 1;

private:
    void Wake() override;
    void Removed() override { VMenuButtonManager::Instance().UnregisterButton(id, this); }

    Ref<SceneObject> _newFeatureObj;
};
