// What stands behind a level, and behind its dialogs.
#pragma once
#include "engine/view/Camera.h"
#include "game/runtime/Singleton.h"
#include "game/runtime/VComponentBase.h"

class SpriteRenderer;

namespace VMatch3 {
// It dims when the level is complete.
class VEraseMapBackground : public VComponentBase {
public:
    MEMBER_ENUM(FitMode, SHOW_ALL, REAL_SIZE)
    PROP(FitMode, fitMode) = FitMode::SHOW_ALL;

    void FitImage();

private:
    ON(VUIEvents::DialogPush, e);
    void Enabled() override;
    void Frame() override;

    Ref<SpriteRenderer> _picture;
    bool _isDarkening = false;
    float _curAlpha = 1;  // how bright it is
};

// Makes the image beside it cover the screen, in its own proportions.
class VEraseMapUIBackground : public Component {
public:
    void FitImage();

private:
    void Start() override { FitImage(); }
};

// Nobody needs it yet: the camera that shows a level is VEraseManager::match3Camera.
class VEraseCamera : public Singleton<VEraseCamera> {
public:
    Ref<Camera> eraseCamera() const { return object->GetOrAdd<Camera>(); }
    void SetEnable(bool value) { object->SetActive(value); }
};
}  // namespace VMatch3
