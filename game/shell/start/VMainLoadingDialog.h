// A bar that closes with its dialog once it is full.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainLoadingDialog : public VGameDialogBase {
public:
    void OnProgress(float progress) { slider->fill = progress; }

private:
    void Wake() override { slider->fill = 0; }
    void Frame() override {
        if (isDone) OnClose();
        isDone = slider->fill > 0.99f;
    }
    NODE(Image, slider);
    bool isDone = false;  // since the last frame: players see the full bar
};
