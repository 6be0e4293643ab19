// Nothing to see: holds the home screen's popups back while something flies across it. CloseDialogEmpty ends it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VCommonEmptyDialog : public VGameDialogBase {
public:
    // Lets an object from that template fly from a place in the world to the target, and closes after it.
    void Init(const std::string& pathName, const Ref<SceneObject>& targetObj, Vector3 startPos,
              Callback<> callBack = {});
    void TurnOnBlockClick();  // no touch gets through

    void OnClose() override;
    float Disappear(Callback<> callback = {}, bool needDestroy = true) override;

private:
    void Wake() override { isIgnoreMask = true; }
    void Start() override;  // only from then on it hears CloseDialogEmpty: what ends one flight may begin the next
    void CloseSoon();

    Hold _screen;
};
