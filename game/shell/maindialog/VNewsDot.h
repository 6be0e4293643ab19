// On the button of a timed event: it wears a dot from the event's first day until he touches it, since only one window
// announces something when he comes home. The next period has a dot of its own.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/runtime/VTimerManager.h"

class VNewsDot : public VComponentBase {
    void Start() override;
    void Removed() override { _looking.Stop(); }
    void Look();
    std::string News() const;
    std::string KeyOfTouched() const { return "news_touched_" + _button->name; }

    NODE(SceneObject, news);
    Ref<SceneObject> _button;
    VelSDK::LoopedCallback _looking;  // not its own: the button may be folded away
};
