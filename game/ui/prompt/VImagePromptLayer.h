// Shows the board's words of praise, one after the other: each is a child of the layer, asked for by its name.
#pragma once
#include "game/ui/prompt/VCommonPromptLayer.h"

class VImagePromptLayer : public VComponentBase {
public:
    void ShowText(const VCommonPromptLayer::PromptUnit& promptUnit);

private:
    void Wake() override;
    void Start() override;
    void Frame() override;

    std::deque<VCommonPromptLayer::PromptUnit> _promptTextQueue;
    Ref<SceneObject> target;  // shown now, or last
};
