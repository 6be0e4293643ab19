#include "game/ui/effects/VShownWhole.h"

#include "engine/core/Clock.h"
#include "engine/ui/Image.h"
#include "engine/view/Painters.h"
#include "engine/view/PicturesMissing.h"

TYPE_NAME(VShownWhole, "VShownWhole");

void VShownWhole::Begin(const Ref<SceneObject>& dialog, double patience) {
    if (!Painters::AreStarted()) return;
    auto isMissing = [](const Ref<Image>& image) {
        return !image->texture && !image->Shown().empty() && !engine::isPainted(image->Shown());
    };
    if (std::ranges::none_of(dialog->GetBelow<Image>(), isMissing)) return;
    auto veil = dialog->GetOrAdd<VShownWhole>();
    veil->SetEnabled(true);
    veil->_alpha = unseen;
    veil->_begun = Clock::frame;
    veil->_latest = Clock::realTime + patience;
}

void VShownWhole::WhenShown(Action action) {
    if (!IsEnabled()) return action();
    _whenShown = std::move(action);
}

void VShownWhole::LateFrame() {
    constexpr float seconds = 0.08f;  // of its fading in
    const bool isPainted = Clock::frame > _begun + 1 && engine::lastFrameWithMissingPictures() < Clock::frame - 1;
    if (_alpha <= unseen && !isPainted && Clock::realTime < _latest) return;
    _alpha = std::min(1.f, _alpha + Clock::realDelta / seconds);
    if (_alpha < 1) return;
    SetEnabled(false);
    if (_whenShown) std::exchange(_whenShown, nullptr)();
}
