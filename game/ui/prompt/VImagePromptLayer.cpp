#include "game/ui/prompt/VImagePromptLayer.h"

#include "game/level/VEraseManager.h"

using VMatch3::VEraseManager;

TYPE_NAME(VImagePromptLayer, "Image_Prompt_Layer");

void VImagePromptLayer::Wake() {
    for (auto& child : object->Children()) child->SetActive(false);
}

void VImagePromptLayer::Start() {
    Listen<GameEvents::PromptShowImage>([this](auto& e) { _promptTextQueue.push_back({e.text, e.callback}); });
}

void VImagePromptLayer::Frame() {
    if (_promptTextQueue.empty() || (target && target->ActiveItself())) return;
    auto oldest = std::move(_promptTextQueue.front());
    _promptTextQueue.pop_front();
    ShowText(oldest);
}

void VImagePromptLayer::ShowText(const VCommonPromptLayer::PromptUnit& promptUnit) {
    StopRoutines();
    target = object->Find(promptUnit.text);
    if (!target) return;  // an unknown word is skipped, and calls nobody back
    target->SetActive(true);
    Ref<Animation> animation = target->Get<Animation>();
    if (!animation) return;
    VEraseManager::PlayAnimationIgnoreTimeScale(animation, "Image_Prompt");
    Delay(VEraseManager::InGameTime(1), [this, promptUnit] {
        target->SetActive(false);
        promptUnit.callback(promptUnit.text);
    });
}
